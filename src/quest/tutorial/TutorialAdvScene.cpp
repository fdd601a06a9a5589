/*
 * Decides where each tutorial story leads by its label. The step is saved first, and the move to
 * the next screen waits in the callback of that save.
 */
#include "quest/tutorial/TutorialAdvScene.h"
#include "app/loading/AssetBundleCachingTask.h"
#include "quest/story/AdvScene.h"
#include "server/records/quest/TutorialNo.h"

namespace Game {
CLASS(TutorialAdvScene)
SCREEN(TutorialAdvSceneTask)

void TutorialAdvScene::OnTalkEnd(const std::string& startScenario) {
    if (startScenario == "Tutorial0")
        return SaveTutorial(TUTORIAL_NO::TutorialBattle1, [] {
            // Takes this story's record off the stack, so that going back later does not lead to
            // it.
            sceneStacks->pop_back();
            AdvScene::TutorialBatleStart();
        });
    if (startScenario == "Tutorial1")
        return SaveTutorial(TUTORIAL_NO::TutorialCountry, {this, [this] { OnPressBackScene(); }});
    if (startScenario == "Tutorial2")
        return SaveTutorial(TUTORIAL_NO::Tutorial3, [] {
            sceneStacks->pop_back();
            const auto& tasks = Root::Get()->taskRootNode;
            tasks->FindChild<AssetBundleCachingTask>()->SetCurrentTo(tasks->FindChild<AdvSceneTask>());
        });
    // Any other label saves no step.
    OnPressBackScene();
}

void TutorialAdvScene::TutorialBatleEnd() {
    SaveTutorial(TUTORIAL_NO::Tutorial1, [] { Root::Get()->LoadingMoveTask<TutorialAdvSceneTask>(); });
}

} // namespace Game
