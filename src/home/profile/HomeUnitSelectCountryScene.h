/*
 * Declares the screen that joins the country pages with a decide and a return button.
 */
#pragma once
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/CountryPages.h"

namespace Game {

// The player can move to another country.
class HomeUnitSelectCountryScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _pages, _buttonDecide, _buttonReturn)

    void OnStart() override;

private:
    Routine RequestUserRegionChangeCoroutine();
    // Static, so it can serve as a button action without a scene object.
    static void OnPressBackScene();

    Ref<CountryPages> _pages;
    Ref<PushZoomButton> _buttonDecide, _buttonReturn;
};

} // namespace Game
