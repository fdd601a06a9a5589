#pragma once
#include "engine/scene/LayoutFile.h"

namespace Game {

// A row of dots below pages, one for each. It shows what its template holds until it is told otherwise.
class PageGuideGrid : public Component {
public:
    FIELDS(Component, _frontColumn, _backColumnTemplate, _pageMax)

    void SetPage(int frontPage) { SetPage(frontPage, _pageMax); } // the first one is 0
    void SetPage(int frontPage, int pageMax);
    void SetPageMax(int pageMax) { SetPage(_frontPage, pageMax); }
    void UpdateGrid();

private:
    Ref<SceneObject> _frontColumn; // the bright dot
    Shared<Template> _backColumnTemplate;
    int _frontPage = 0, _pageMax = 5;
    int _pageMaxOld = 0, _frontPageOld = 0; // as it is drawn
};

} // namespace Game
