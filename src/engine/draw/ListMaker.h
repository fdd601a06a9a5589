#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/View.h"

// Lets one graphic after the other add its quads to the frame's list.
class ListMaker {
public:
    ListMaker(QuadList& list, Vector2 frameSize);
    void operator()(Graphic& graphic, const View& view);

private:
    float PreparedScale(Graphic& graphic, const Matrix& toFrame) const;
    uint16_t IndexOf(const Box& clip);

    QuadList& _list;
    Painter _painter;
    Box _frame;
    float _canvasScale;
};
