// Whole battles, from their first card to the screen after them.
#include "BattleField.h"
#include "battle/scene/protocol/GameSocketResults.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "harness/BattlePlayer.h"

using namespace Game;
using State = GameSocket::BattleState;

struct Battles : BattleField {
    static State Result() { return (*GameSocket::battleResultData)->state; }
};

TEST_F(Battles, AreWonByDraggingCards) {
    StartQuest();
    StepUntil([] { return BattlePlayer::TakesCards(*Battle()); });
    const auto cards = [] {
        size_t count = 0;
        for (auto& unit : BattleScene::GetCharacter(false)) count += unit ? unit->Cards().size() : 0;
        return count;
    };
    DragACard();
    Step(2);
    EXPECT_EQ(cards(), 1u);
    int hits = 0, hp = Battle()->EnemyHp->GetMaxLife();
    for (int second = 0; second < 300 && Result() == State::NONE; ++second) {
        if (BattlePlayer::TakesCards(*Battle())) DragACard();
        Step(60);
        hits += std::exchange(hp, Battle()->EnemyHp->GetCurrentLife()) > hp;
    }
    EXPECT_GT(hits, 2);
    EXPECT_EQ(Battle()->EnemyHp->GetCurrentLife(), 0);
    EXPECT_EQ(Result(), State::WIN);
    Choose("次へ");
    EXPECT_TRUE(IsHome());
}

TEST_F(Battles, EndWithTheirTimeOrWhenThePlayerGivesUp) {
    StartQuest();
    Tap("UICanvas/ReturnMenu");
    Step(30);
    Tap("BattleMenuDialog/MenuDialogWindow/ButtonNo");
    Step(30);
    EXPECT_EQ(Result(), State::NONE);
    Tap("UICanvas/ReturnMenu");
    Step(30);
    Tap("BattleMenuDialog/MenuDialogWindow/ButtonOk");
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Result(), State::LOSE);

    Settle();
    StartQuest();
    Battle()->SetDamage(1, true, GameSocket::DamageAttribute::OTHER);
    Step(299, 1);
    EXPECT_EQ(Result(), State::NONE);
    Step(3, 1);
    EXPECT_EQ(Result(), State::WIN);
}

TEST_F(Battles, LeaveNothingBehind) {
    const auto fight = [this] {
        StartQuest();
        (*BattleScene::enemyLogic)->SetWaitTime(500);
        BattlePlayer player(true, 0.5f);
        while (Result() == State::NONE) {
            player.Play();
            Step();
        }
        Step(100);
        Battle()->ExitGame(false);
        IsHome();
        Settle();
    };
    const auto alive = [] { return std::tuple(Watched::Count(), RoutineRunner::Count(), Tween::Count()); };
    fight(), fight();
    const auto before = alive();
    for (int i = 0; i < 3; ++i) fight();
    EXPECT_EQ(alive(), before);
}

// ./play --battle
TEST_F(Battles, OpenRightAway) {
    for (std::string mode : {"quest", "computer", "match"}) {
        Settings::Read("", {"--battle", mode});
        GameLoop::End();
        GameLoop::Start("build/content/builtin", "DirectBattle");
        SetNow(today);
        for (int frame = 0; frame < 60 * 60 && !(Battle() && (*BattleScene::enemyLogic)->GetPlaying()); ++frame) {
            if (Reachable("はい")) Choose("はい"); // nobody else came to the match
            Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(Battle()) << mode;
        EXPECT_TRUE((*BattleScene::enemyLogic)->GetPlaying()) << mode;
    }
}
