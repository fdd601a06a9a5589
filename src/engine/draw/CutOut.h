#pragma once
#include "engine/draw/Image.h"

// A picture with slanting sides: of its rectangle only what lies between the corners is shown.
class CutOut : public Image {
public:
    FIELDS(Image, corners)
    std::vector<Vector2> corners; // one after the other around it, as parts of the rectangle; [0, 0] is the lower left

    void Draw(Painter& painter) override;

private:
    struct Span {
        int from = 0, to = 0;
        bool operator==(const Span&) const = default;
    };
    Span Row(float y, int width) const; // pixels that are shown at this height

    PreparedPicture _picture;
};
