#pragma once
#include "engine/draw/Image.h"

// A part of a picture, and one with slanting sides: of its rectangle only what lies between the corners is shown.
class CutOut : public Image {
public:
    FIELDS(Image, corners, along, across, middle)
    std::vector<Vector2> corners; // one after the other around it, as parts of the rectangle; [0, 0] is the lower left
    // It is cut along the slanting edge of that one, which fills the window from side to side: the wider, the flatter.
    Ref<SceneObject> along;
    float across = 0;           // so much of the picture's width is seen; 0 stretches all of it to the rectangle
    Vector2 middle{0.5f, 0.5f}; // where that part lies in the picture

    void Draw(Painter& painter) override;

private:
    struct Span {
        int from = 0, to = 0;
        bool operator==(const Span&) const = default;
    };
    std::vector<Vector2> ShownCorners() const;
    static Span Row(const std::vector<Vector2>& corners, float y, int width); // pixels that are shown at this height
    Rect WholePicture(float width, float height) const;

    PreparedPicture _picture;
};
