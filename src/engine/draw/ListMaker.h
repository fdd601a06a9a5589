#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/View.h"

// Lets one graphic after the other add its quads to the frame's list.
class ListMaker {
public:
    ListMaker(QuadList& list, Vector2 frameSize);
    void operator()(Graphic& graphic, const View& view);

    // Lets a graphic that nobody sees yet make its glyphs and pictures. It keeps them for its first frame.
    static void Prepare(Graphic& graphic);

private:
    float PreparedScale(Graphic& graphic, const Matrix& toFrame) const;
    uint16_t IndexOf(const Box& clip);

    QuadList& _list;
    Painter _painter;
    Box _frame;
    float _canvasScale;
};
