#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/PreparedPicture.h"
#include "engine/draw/Texture.h"

// Shows a texture, once or repeated. Its material's "_MainTex" shifts it, in whole pictures.
class RawImage : public Graphic {
public:
    FIELDS(Graphic, texture, repeat)

    Shown<Shared<Texture>> texture; // without one a plain rectangle
    Shown<Vector2> repeat = Vector2(1, 1);

    void Draw(Painter& painter) override;
    Vector2 PreferredSize(float width) override;

private:
    PreparedPicture _picture;
};
