#include "engine/draw/CutOut.h"

#include <algorithm>
#include <cmath>

CLASS(CutOut)

CutOut::Span CutOut::Row(float y, int width) const {
    float from = 1, to = 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector2 a = corners[i], b = corners[(i + 1) % corners.size()];
        if ((a.y < y) == (b.y < y)) continue;
        const float x = a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y);
        from = std::min(from, x), to = std::max(to, x);
    }
    return {int(std::lround(from * width)), int(std::lround(to * width))};
}

// In strips of the rows that are alike.
void CutOut::Draw(Painter& painter) {
    const uint32_t tint = painter.Tint(color);
    const int width = int(std::lround(painter.Size().x)), height = int(std::lround(painter.Size().y));
    if (!sprite || tint == 0 || width < 1 || height < 1) return;
    const Picture& picture = _picture.InSize(sprite->Pixels(), width, height);
    const float x = float(picture.Width()) / width, y = float(picture.Height()) / height;
    const auto rowAt = [&](int row) { return Row(1 - (row + 0.5f) / height, width); };
    for (int top = 0, bottom = 0; top < height; top = bottom) {
        const Span span = rowAt(top);
        while (++bottom < height && rowAt(bottom) == span) {
        }
        if (span.from >= span.to) continue;
        const Box part{int(span.from * x), int(top * y), int(std::ceil(span.to * x)), int(std::ceil(bottom * y))};
        painter.Stretch(picture, part, {span.from, top, span.to, bottom}, tint);
    }
}
