#pragma once
#include "engine/draw/Image.h"

// A sprite in its own size about the place of its object, whatever the object's rectangle is.
class WorldPicture : public Graphic {
public:
    FIELDS(Graphic, sprite)

    Shown<Shared<Sprite>> sprite;

    void Draw(Painter& painter) override;

private:
    PreparedPicture _picture;
};
