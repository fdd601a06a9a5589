// The ways between the screens: no button is there for nothing.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "home/announce/InformationSceneTask.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/button/FlickInput.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

using namespace Game;

namespace {
template <class Task> void GoTo() {
    HomeSceneBase::NextScene<Task>();
}

std::string ButtonsWithoutAWay() { // some areas only take swipes
    std::string paths;
    for (auto& button : Scenes::FindAll<PushAnimationButtonBase>())
        if (!button->onClickAction && !As<FlickInput>(button)) paths += button->Object()->Path() + "\n";
    return paths;
}
} // namespace

TEST_F(PlayTest, EveryButtonLeadsSomewhere) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    for (auto* open : {HomeSceneBase::BackToHomeScene, GoTo<InformationSceneTask>, GoTo<SelectMissionSceneTask>,
             GoTo<HomeUnitUserInfoSceneTask>, GoTo<HomeUnitSelectCountrySceneTask>, GoTo<HomeUnitMenuSceneTask>,
             GoTo<HomeUnitAlbumSceneTask>, GoTo<HomeDeckSettingSceneTask>, GoTo<QuestModeSelectSceneTask>,
             GoTo<QuestStageSelectSceneTask>, GoTo<QuestSupporterSelectSceneTask>,
             GoTo<HomeUnitSelectMatchTypeSceneTask>, GoTo<SelectPastRecordSceneTask>,
             GoTo<HomeUnitSelectGachaSceneTask>, GoTo<ShopEntranceSceneTask>}) {
        Settle();
        open();
        Settle();
        Step(30);
        EXPECT_EQ(ButtonsWithoutAWay(), "");
    }
}
