#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/SceneObject.h"

class Image;
class ReadAhead;

// Fills a unit's icon, or the plain image beside it, with a unit out of the packed downloads.
class SampleUnit : public Component {
public:
    FIELDS(Component, unit, size, rarity, status, cost)

    int unit = 2001;
    std::string size = "s"; // s: the face, m: the card, l: the figure, c: the cut-in
    std::string rarity, status;
    int cost = 0;

    void OnCreated() override;

private:
    void Show(Ref<Image> image); // as soon as the picture is read

    Shared<ReadAhead> _picture;
};
