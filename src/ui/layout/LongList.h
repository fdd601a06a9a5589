#pragma once
#include "engine/scene/SceneObject.h"

#include <functional>

namespace Game {

// The rows of a list that may grow long. Only those exist that can be seen: one that leaves the view comes back at its
// other end, and shows something else. All are as high as the first one. The list places them by itself: it takes away
// the layout of the content that holds them.
class LongList {
public:
    using Make = std::function<Ref<SceneObject>()>;          // one more row
    using Fill = std::function<void(size_t row, int place)>; // with what stands there in the list
    // A part of each row that is not to be cut, such as its figures. Where the view would end in the middle of it, the
    // rows move a little apart, or together, until the last one shows none of it, or all.
    struct Uncut {
        float from, to; // below the row's upper edge
    };
    LongList(Make make, Fill fill, float gap = 0, Uncut uncut = {})
        : _make(std::move(make)), _fill(std::move(fill)), _gap(gap), _uncut(uncut) {}

    void Show(SceneObject& content, int count); // in every frame
    void Refresh();                             // something else stands in the list
    void Clear() { _rows.clear(); }             // the rows have been destroyed
    float RowHeight() const { return _height; } // with the gap

private:
    struct Row {
        Ref<SceneObject> object;
        int place = -1;
    };
    float HeightIn(float view) const;
    void AddRow();

    const Make _make;
    const Fill _fill;
    const float _gap; // above, below and between them
    const Uncut _uncut;
    float _height = 0;
    std::vector<Row> _rows;
};

} // namespace Game
