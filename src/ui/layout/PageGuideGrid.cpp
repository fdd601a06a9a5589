/*
 * Draws the page dots by changing only what differs from the page and count drawn last. Columns
 * are added or taken off the end, then the front column gets the sibling index of the current
 * page.
 */
#include "ui/layout/PageGuideGrid.h"
#include "framework/util/Util.h"

namespace Game {
CLASS(PageGuideGrid)

void PageGuideGrid::SetPage(int frontPage, int pageMax) {
    _frontPage = frontPage;
    _pageMax = pageMax;
    UpdateGrid();
}

void PageGuideGrid::UpdateGrid() {
    if (!_frontColumn || (_frontPage == _frontPageOld && _pageMax == _pageMaxOld)) return;
    auto grid = Object();
    if (_pageMax < _pageMaxOld) {
        // Columns are taken from the end and the first child always stays, so the front column
        // goes there to be spared.
        _frontColumn->SetFirst();
        for (int last = int(grid->ChildCount()) - 1; last >= std::max(1, _pageMax); --last)
            Kesh::Util::DestroyAndMoveRoot(grid->Child(size_t(last)));
    }
    if (_pageMax > _pageMaxOld)
        while (int(grid->ChildCount()) < _pageMax) _backColumnTemplate->Make(grid);
    _pageMaxOld = _pageMax;
    _frontColumn->SetSiblingIndex(size_t(_frontPage));
    _frontPageOld = _frontPage;
}

} // namespace Game
