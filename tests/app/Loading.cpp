// What the player sees while something loads.
#include "app/loading/LoadingTask.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"
#include "engine/text/Text.h"
#include "framework/task/TaskRootNode.h"
#include "harness/TestGame.h"

#include <set>

using Waiting = TestGame;

TEST_F(Waiting, TheTitleStandsReadyWhenTheSplashEnds) {
    Open("Splash");
    int frames = 0;
    for (; SceneLoad::ActiveName() == "Splash" && frames < 1000; ++frames) Step();
    // 1.5 seconds at 60 frames each are 90 frames, with 3 to spare either way. The bound of 1000
    // ends the loop should the title never come.
    EXPECT_NEAR(frames, 1.5 * 60, 3);
}

TEST_F(Waiting, EachTipIsToldOnceBeforeTheyBeginAgain) {
    const auto downloads = std::make_shared<FolderSource>("build/content/Archive");
    const auto tips = Resources::LoadFrom(downloads, "Battle/@Prefab/Home/TipsWindow", typeid(Template));
    const auto text = std::static_pointer_cast<Template>(tips)->Make()->Find("Text")->Get<Text>();
    std::set<std::string> seen;
    size_t shown = 0;
    // Goes on while each new tip is one not seen before. The first repeat raises shown but not
    // seen, 31 against 30, and ends the loop.
    for (std::string last; seen.size() == shown && shown < 1000;) {
        Step(1, 0.25f);
        // exchange gives the text of the step before and stores the present one, so neither a tip
        // that still stands nor the empty text between two tips is counted.
        if (std::exchange(last, *text->text) == *text->text || text->text->empty()) continue;
        ++shown;
        seen.insert(*text->text);
    }
    EXPECT_EQ(seen.size(), 30u);
    Resources::Close(*downloads);
}

TEST_F(Waiting, AGaugeNeverGoesBack) {
    struct Target : LoadProgressTask {
        float part = 0;
        bool isLoading = false;
        float loadProgress() const override { return part; }
        void OnReady(Info) override { isLoading = true; } // without an end
    };
    auto root = std::make_shared<Kesh::TaskRootNode>();
    const auto loading = std::make_shared<LoadingTask>();
    const auto target = std::make_shared<Target>();
    root->AddChildNode(loading);
    root->AddChildNode(target);
    loading->SetCurrentTo(target.get());
    ASSERT_TRUE(StepUntil([&] { return target->isLoading; }));

    const auto screen = Find("LoadingDialog")->Get<LoadingUI>();
    screen->ProgressVisible(true);
    // The gauge stays at 0.5 when the part falls to 0.3, and stops at 1 when the part is 1.7.
    for (auto [part, shown] : {std::pair(0.5f, 0.5f), {0.3f, 0.5f}, {1.7f, 1.f}}) {
        target->part = part;
        Step();
        EXPECT_EQ(screen->progress(), shown) << part;
    }
}
