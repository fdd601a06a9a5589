/*
 * Spreads a few row objects over a long scrolled list. Show() measures the first row, sizes the
 * content for all `count` rows and derives from the scroll position which place each row takes. A
 * row is filled only when its place changes.
 */
#include "ui/layout/LongList.h"
#include "engine/ui/LayoutPart.h"

#include <cmath>

namespace Game {

float LongList::HeightIn(float view) const {
    view -= _gap; // above the first one
    const float height = _rows.front().object->Size().y + _gap;
    const float wholeRows = std::floor(view / height), rest = view - wholeRows * height; // of the last one to be seen
    const auto [from, to] = _uncut;
    if (wholeRows < 1 || rest <= from || rest >= to) return height;
    // With 530 units for rows of 120 and an uncut part from 30 to 100, four rows leave 50. The
    // edge at 30 is nearer, so the height becomes (530 - 30) / 4 = 125.
    return (view - (rest - from < to - rest ? from : to)) / wholeRows;
}

void LongList::AddRow() {
    SceneObject& row = *_rows.emplace_back(_make()).object;
    row.SetAnchors({row.AnchorMin().x, 1}, {row.AnchorMax().x, 1}); // counted from above, as the content grows
}

void LongList::Show(SceneObject& content, int count) {
    // Even an empty list makes one row, since HeightIn() measures it.
    if (_rows.empty()) {
        for (auto& layout : content.GetAll<LayoutPart>()) layout->Destroy(); // it knows only the rows that are there
        AddRow();
    }
    const float view = content.Parent()->Size().y, height = _height = HeightIn(view);
    content.SetSizeDelta({content.SizeDelta().x, float(count) * height + _gap});
    while (int(_rows.size()) < std::min(count, int(view / height) + 2)) AddRow();

    const int first = std::max(0, int(content.At().y / height)), rows = int(_rows.size());
    for (int i = 0; i < rows; ++i) {
        Row& row = _rows[size_t(i)];
        // A row keeps its place while that stays in the window: with 5 rows and `first` 7, row 2
        // stands at 7 and row 0 at 10.
        const int place = first + ((i - first) % rows + rows) % rows;
        const float toPivot = row.object->Size().y * (1 - row.object->Pivot().y);
        row.object->SetAt({0, -float(place) * height - _gap - toPivot});
        if (std::exchange(row.place, place) == place) continue;
        row.object->SetActive(place < count);
        if (place < count) _fill(size_t(i), place);
    }
}

void LongList::Refresh() {
    // No place is -1, so the next Show() fills each row in the list again.
    for (auto& row : _rows) row.place = -1;
}

} // namespace Game
