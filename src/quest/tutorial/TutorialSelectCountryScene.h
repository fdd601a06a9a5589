#pragma once
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/CountryPages.h"

namespace Game {

// A new player chooses a country, and its queen sends a gift.
class TutorialSelectCountryScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _pages, _buttonDecide, _buttonReturn, _commonConfirmDialogPrefab)

    void OnStart() override;

private:
    static bool IsTutorial();
    Routine RequestUserRegionChangeRoutine();
    Routine endCallback_RequestTutorialSave();
    void OpenCommonConfirmDialog();
    static void OnPressBackScene();

    Ref<CountryPages> _pages;
    Ref<PushZoomButton> _buttonDecide, _buttonReturn;
    Shared<Template> _commonConfirmDialogPrefab;
};

} // namespace Game
