#pragma once
#include "app/scene/HomeSceneBase.h"
#include "units/picker/SupporterListWindow.h"

namespace Game {

// Who lends a unit for the quest. With the choice the quest begins.
class QuestSupporterSelectScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _supporterListWindow)

    void OnStart() override;

private:
    Routine RefreshSuppoter(); // other players
    void ShowSupporters();
    void OnPressSupporterContent(const Shared<SupporterData>& supporter);
    Routine MoveToBattleRoutine();
    void OpenTermOverDialog();

    Ref<PushZoomButton> _buttonReturn;
    Ref<SupporterListWindow> _supporterListWindow;
};

} // namespace Game
