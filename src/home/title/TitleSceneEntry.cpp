// Where a player goes on: at home, or in the tutorial.
#include "app/loading/AssetBundleCachingTask.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/Analytics.h"
#include "home/title/TitleScene.h"
#include "home/top/HomeTopSceneTask.h"
#include "quest/story/AdvScene.h"
#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "server/api/ServerApiManager.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "units/deck/HomeDeckSettingSceneTask.h"

using namespace Game;

// After the bulk download.
template <class Task> static void Enter() {
    // Both tasks are looked up by type below the root node, so a Task named here has to be
    // registered there.
    const auto& tasks = Root::Get()->taskRootNode;
    tasks->FindChild<AssetBundleCachingTask>()->SetCurrentTo(tasks->FindChild<Task>());
}

// All screens that are left of the tutorial, the next one on top.
static void PushTutorial(int step) {
    // A screen is pushed if its last step is not yet passed. The calls run against the order of
    // play, since the back of sceneStacks is the top: Tutorial6 goes in first and lies lowest,
    // Tutorial1 would go in last and lie on top. A new screen has to be inserted at its place in
    // this reversed order.
    const auto push = [step]<class Stack>(int last, Stack record) {
        if (step <= last) HomeSceneBase::sceneStacks->push_back(std::make_shared<Stack>(std::move(record)));
    };
    push(TUTORIAL_NO::Tutorial6, AdvSceneStack("Tutorial6", false));
    push(TUTORIAL_NO::Tutorial5, AdvSceneStack("Tutorial5", false));
    push(TUTORIAL_NO::TutorialDeck, HomeDeckSettingSceneStack());
    push(TUTORIAL_NO::Tutorial4, AdvSceneStack("Tutorial4", false));
    push(TUTORIAL_NO::TutorialGacha, HomeUnitSelectGachaSceneStack());
    push(TUTORIAL_NO::Tutorial3, AdvSceneStack("Tutorial3", false));
    push(TUTORIAL_NO::Tutorial2, TutorialAdvSceneStack("Tutorial2", false));
    push(TUTORIAL_NO::TutorialCountry, TutorialSelectCountrySceneStack());
    push(TUTORIAL_NO::Tutorial1, TutorialAdvSceneStack("Tutorial1", false));
}

void TitleScene::MoveToHomeTopScene() {
    if (ServerApiManager::HasHungUp()) return; // another title is on its way
    SetEnabled(false);                         // the back key does nothing from here on
    const auto player = UserDataManager::Get();
    // This is a reference, so each correction below is also written to the player's login data and
    // is seen by later readers.
    int& step = player->userLoginData->tutorialNo;
    // A step outside the known range counts as finished and leads home.
    if (step < TUTORIAL_NO::END || step > TUTORIAL_NO::Tutorial6) step = TUTORIAL_NO::END;
    // There is no screen to resume strictly between Tutorial2 and Tutorial3, so such a step moves
    // forward to Tutorial3.
    if (step > TUTORIAL_NO::Tutorial2 && step < TUTORIAL_NO::Tutorial3) step = TUTORIAL_NO::Tutorial3;
    if (step == TUTORIAL_NO::END) return Enter<HomeTopSceneTask>();

    // A region other than 0 means that the country is already chosen, so the player is not asked
    // again.
    if (step == TUTORIAL_NO::TutorialCountry && player->userInfoData->userRegion != 0) step = TUTORIAL_NO::Tutorial2;
    // This has to come before the next line, which can replace the step by Tutorial1 and so hide
    // that the tutorial is only starting.
    if (step == TUTORIAL_NO::Tutorial0) Analytics::Event("tutorial", "start");
    // Anything up to and including TutorialBattle1 begins again with the story of Tutorial1.
    if (step <= TUTORIAL_NO::TutorialBattle1) step = TUTORIAL_NO::Tutorial1;
    // The records are pushed before a task is entered, so the screen finds its own on top. The
    // switch must therefore choose the task that fits the top record. The default serves the steps
    // whose record is an AdvSceneStack, while TutorialBattle2 has no record of its own and starts
    // through AdvScene.
    PushTutorial(step);
    switch (step) {
    case TUTORIAL_NO::Tutorial1:
    case TUTORIAL_NO::Tutorial2: return Enter<TutorialAdvSceneTask>();
    case TUTORIAL_NO::TutorialCountry: return Enter<TutorialSelectCountrySceneTask>();
    case TUTORIAL_NO::TutorialGacha: return Enter<HomeUnitSelectGachaSceneTask>();
    case TUTORIAL_NO::TutorialDeck: return Enter<HomeDeckSettingSceneTask>();
    case TUTORIAL_NO::TutorialBattle2: return AdvScene::TutorialBatleStart();
    default: return Enter<AdvSceneTask>();
    }
}
