#include "app/scene/TaskSet.h"
#include "app/title/TitleSceneTask.h"
#include "battle/scene/BattleSceneTask.h"
#include "home/announce/InformationSceneTask.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "home/top/HomeTopSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/result/QuestResultSceneTask.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

using namespace Game;

template <class... Tasks> static void Add(const Ref<Kesh::TaskRootNode>& root) {
    (root->AddChildNode(std::make_shared<Tasks>()), ...);
}

void TaskSet::InitializeTask(const Ref<Kesh::TaskRootNode>& root) {
    rootTask = root;
    Add<BattleSceneTask, TitleSceneTask, TutorialAdvSceneTask, TutorialSelectCountrySceneTask, HomeTopSceneTask,
        HomeDeckSettingSceneTask, HomeUnitMenuSceneTask, HomeUnitAlbumSceneTask, HomeUnitSelectCountrySceneTask,
        HomeUnitUserInfoSceneTask, QuestModeSelectSceneTask, QuestStageSelectSceneTask, QuestSupporterSelectSceneTask,
        QuestResultSceneTask, MatchEntranceSceneTask, MatchingWaitSceneTask, RankFinalResultSceneTask,
        ShopEntranceSceneTask, HomeUnitSelectGachaSceneTask, HomeUnitSelectMatchTypeSceneTask, InformationSceneTask,
        AdvSceneTask, SelectMissionSceneTask, SelectPastRecordSceneTask>(root);
}

Ref<Kesh::TaskNode> TaskSet::StartTask() {
    return (*rootTask)->GetChild<TitleSceneTask>();
}
