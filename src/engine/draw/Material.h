#pragma once
#include "engine/draw/Quads.h"
#include "engine/files/Asset.h"

#include <map>

// How a picture is put on the screen, when it is more than a copy. Code changes one by numbers that have a name:
// "_TopEnd", "_TopStart", "_BottomStart" and "_BottomEnd" are heights in the picture, from 0 at its bottom to 1,
// between which it fades out.
class Material : public Asset {
public:
    Shared<Material> Copy() const;

    float Number(std::string_view name) const; // 0 when it was never set
    void SetNumber(std::string_view name, float value);

    // How far a repeated picture is shifted, in whole pictures.
    Vector2 Offset(std::string_view name) const;
    void SetOffset(std::string_view name, Vector2 offset);

    Blend HowToBlend() const { return _blend; }
    // Fades the quads from `first` on, which show a picture of the given height.
    void Fade(QuadList& list, size_t first) const;

private:
    friend struct MaterialFile;
    std::map<std::string, float, std::less<>> _numbers;
    std::map<std::string, Vector2, std::less<>> _offsets;
    Blend _blend = Blend::over;
};
