/*
 * Turns what a graphic draws in its own upright pixels into quads of the frame. For a graphic that
 * can be seen, the call operator picks a scale, sets the painter's matrix, size, clip and blend
 * anew, lets the graphic draw, and has its material fade only the quads that were added.
 */
#include "engine/draw/ListMaker.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/SceneObject.h"

ListMaker::ListMaker(QuadList& list, Vector2 frameSize)
    : _list(list), _frame{0, 0, int(frameSize.x), int(frameSize.y)},
      _canvasScale(Canvas::Scale() * frameSize.y / Screen::Size().y) {
    _painter._list = &list;
}

void ListMaker::Prepare(Graphic& graphic) {
    QuadList list;
    Painter painter;
    painter._list = &list;
    painter._scale = Canvas::Scale();
    painter._size = graphic.Object()->Size() * painter._scale;
    Guard([&] { graphic.Draw(painter); });
}

// A graphic that is scaled to another size and stays there gets pictures and glyphs for that size. While the scale
// changes they are stretched.
float ListMaker::PreparedScale(Graphic& graphic, const Matrix& toFrame) const {
    float& prepared = graphic._preparedScale;
    if (prepared == 0) prepared = _canvasScale;
    // One that is turned, mirrored or stretched unevenly keeps its old scale. An even scale has d
    // = -a, since y changes from upwards to downwards.
    if (toFrame.b != 0 || toFrame.c != 0 || toFrame.a <= 0 || toFrame.a != -toFrame.d) return prepared;
    const float scale = toFrame.a;
    if (scale == _canvasScale || scale == graphic._lastScale) {
        // With a canvas scale of 2, frames at 2, 2.5, 3 and 3 are prepared for 2, 2, 2 and 3.
        prepared = scale;
    } else {
        Changes::drawing = true; // the next frame sees whether the size has stayed
    }
    graphic._lastScale = scale;
    return prepared;
}

uint16_t ListMaker::IndexOf(const Box& clip) {
    // Index 0 stands for the whole frame. Others are compared with the last entry only, so the
    // list must already have one, and a clip that returns later is entered again.
    if (clip == _frame) return 0;
    if (_list.clips.back() != clip) _list.clips.push_back(clip);
    return uint16_t(_list.clips.size() - 1);
}

void ListMaker::operator()(Graphic& graphic, const View& view) {
    if (view.alpha <= 0 || view.clip.IsEmpty()) return;
    const float scale = PreparedScale(graphic, view.toFrame);
    const Matrix& m = view.toFrame;
    const Vector2 corner = m({view.rectangle.x, view.rectangle.y + view.rectangle.height});
    // The painter counts in prepared pixels from the upper left corner: prepared for 2 and shown
    // at 3, a width of 100 is 200 of them, each 1.5 wide in the frame.
    _painter._corner = {m.a / scale, m.b / scale, -m.c / scale, -m.d / scale, corner.x, corner.y};
    _painter._size = view.rectangle.Size() * scale;
    _painter._scale = scale;
    _painter._alpha = view.alpha;
    _painter._clip = IndexOf(view.clip);
    _painter._seen = view.clip;
    const Material* material = graphic.material->get();
    _painter._blend = material ? material->HowToBlend() : Blend::over;
    const size_t first = _list.quads.size();
    Guard([&] { graphic.Draw(_painter); });
    if (material) material->Fade(_list, first);
}
