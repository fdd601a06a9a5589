#pragma once
#include "engine/draw/Quads.h"

// What a graphic draws itself with. All lengths are pixels of the frame, as they are on an object that is neither
// turned nor scaled, counted from the upper left corner of its rectangle, y downwards. There, pictures land on whole
// pixels and are copied, so make pictures and glyphs for `Scale`.
class Painter {
public:
    float Scale() const { return _scale; } // pixels for one unit of the canvas
    Vector2 Size() const { return _size; } // of the rectangle
    bool IsOnPixels() const { return _corner.a == 1 && _corner.d == 1 && _corner.b == 0 && _corner.c == 0; }
    uint32_t Tint(const Color& color) const; // as the quads want it, with the alpha of the groups above
    bool Shows(const Box& place) const;      // or is it cut off by a mask, or outside the window?

    // The pixels of a line, which is equally thick wherever it stands, and never gone; 0 for what is thicker than a
    // line.
    static int LineWidth(float exactly);

    void Widen(const SpriteBorder& by); // the rectangle, by so many units

    void Draw(const Picture& picture, Vector2 at, uint32_t tint);
    void Draw(const Picture& picture, const Box& part, Vector2 at, uint32_t tint);
    void Place(const Picture& picture, const Matrix& place, uint32_t tint); // stretched and turned by it
    void Stretch(const Picture& picture, const Box& part, const Box& place, uint32_t tint);
    void Fill(const Rect& place, uint32_t tint);
    void Fill(const Box& place, uint32_t tint);
    void SetBlend(Blend blend) { _blend = blend; } // until the graphic is done

private:
    friend class ListMaker;
    Quad& Add(const Picture* picture, const Box& part, Vector2 at, uint32_t tint);

    QuadList* _list = nullptr;
    Matrix _corner; // the place, and how the object is turned and scaled
    Vector2 _size;
    float _scale = 1, _alpha = 1;
    uint16_t _clip = 0;
    Box _seen; // what the clip leaves of the frame
    Blend _blend = Blend::over;
};
