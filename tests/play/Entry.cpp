// The screen on which a player goes on, by the step of the tutorial that the server tells.
#include "app/loading/AssetBundleCachingTask.h"
#include "app/scene/HomeSceneBase.h"
#include "harness/ClientTest.h"
#include "home/title/TitleScene.h"

using namespace Game;

// A saved step and region are written straight into the player's data, the title screen is told to
// move on, and the download task reveals which screen would follow it. No screen is played
// through.
TEST_F(ClientTest, TheTutorialGoesOnWhereItStopped) {
    Enter();
    Settle();
    const auto player = UserDataManager::Get();
    const auto tasks = Root::Get()->taskRootNode;
    const auto download = tasks->GetChild<AssetBundleCachingTask>();
    auto& title = *As<TitleScene>(*SceneBase::scene); // all within one frame
    // Step 4 stands here twice: with region 0 the country is still to be chosen and 8 screens are
    // left, with region 2 that screen falls away and 7 are left.
    const struct {
        int step, region;
        const char* task;
        size_t left; // screens of the tutorial
    } rows[] = {{0, 0, "HomeTopScene", 0}, {1, 0, "TutorialAdvScene", 9}, {3, 0, "TutorialAdvScene", 9},
        {4, 0, "TutorialSelectCountryScene", 8}, {4, 2, "TutorialAdvScene", 7}, {5, 2, "TutorialAdvScene", 7},
        {8, 2, "AdvScene", 6}, {11, 2, "AdvScene", 6}, {12, 2, "HomeUnitSelectGachaScene", 5}, {13, 2, "AdvScene", 4},
        {14, 2, "HomeDeckSettingScene", 3}, {15, 2, "AdvScene", 2}, {17, 2, "AdvScene", 1}, {18, 2, "HomeTopScene", 0},
        {-1, 2, "HomeTopScene", 0}};
    for (auto& [step, region, task, left] : rows) {
        SCOPED_TRACE(step);
        player->userLoginData->tutorialNo = step;
        player->userInfoData->userRegion = region;
        // The stacks are shared by the rows; screens left from the row before would be counted
        // below.
        HomeSceneBase::sceneStacks->clear();
        title.MoveToHomeTopScene();
        EXPECT_EQ(download->nextTask->ToString(), std::string("[Game.") + task + "Task]");
        EXPECT_EQ(HomeSceneBase::sceneStacks->size(), left);
        tasks->Quit();
    }
}
