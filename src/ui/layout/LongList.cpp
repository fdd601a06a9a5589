#include "ui/layout/LongList.h"

#include <cmath>

namespace Game {

float LongList::HeightIn(float view) const {
    const float height = _rows.front().object->Size().y + _gap;
    const float wholeRows = std::floor(view / height), rest = view - wholeRows * height; // of the last one to be seen
    const auto [from, to] = _uncut;
    if (wholeRows < 1 || rest <= from || rest >= to) return height;
    return (view - (rest - from < to - rest ? from : to)) / wholeRows;
}

void LongList::Show(SceneObject& content, int count) {
    if (_rows.empty()) _rows.push_back({_make()});
    const float view = content.Parent()->Size().y, height = _height = HeightIn(view);
    content.SetSizeDelta({content.SizeDelta().x, float(count) * height + _gap});
    while (int(_rows.size()) < std::min(count, int(view / height) + 2)) _rows.push_back({_make()});

    const int first = std::max(0, int(content.At().y / height)), rows = int(_rows.size());
    for (int i = 0; i < rows; ++i) {
        Row& row = _rows[size_t(i)];
        const int place = first + ((i - first) % rows + rows) % rows;
        row.object->SetAt({0, -float(place) * height - _gap});
        if (std::exchange(row.place, place) == place) continue;
        row.object->SetActive(place < count);
        if (place < count) _fill(size_t(i), place);
    }
}

void LongList::Refresh() {
    for (auto& row : _rows) row.place = -1;
}

} // namespace Game
