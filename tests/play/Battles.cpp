// Whole battles, from their first card to the screen after them.
#include "BattleField.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "framework/log/Log.h"
#include "harness/BattlePlayer.h"
#include "harness/BattleStage.h"
#include "server/battle/GameSocketResults.h"
#include "server/save/UserSaveData.h"

using namespace Game;

// Plays battles from their start to the screen after them, and checks how they end and what they
// leave behind. Some tests tap and drag like a player, while others let BattlePlayer choose the
// cards or start the game with command line settings. The outcome is read from the shared battle
// result, which stays NONE until a battle is decided and can still be read at home.
struct Battles : BattleField {
    using State = GameSocket::BattleState;
    static State Result() { return (*GameSocket::battleResultData)->state; }
};

TEST_F(Battles, AreWonByDraggingCards) {
    StartQuest();
    StepUntil([] { return BattlePlayer::TakesCards(*Battle()); });
    const auto cards = [] {
        size_t count = 0;
        // A place on the field may have no unit; it counts as no cards.
        for (auto& unit : BattleScene::GetCharacter(false)) count += unit ? unit->Cards().size() : 0;
        return count;
    };
    DragACard();
    Step(2);
    EXPECT_EQ(cards(), 1u);
    int hits = 0, hp = Battle()->EnemyHp->GetMaxLife();
    // At most 300 rounds of 60 steps, so a battle that is never decided fails at the checks below
    // instead of running on.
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
    // Leaving the menu by its No button decides nothing. The second time, Ok gives the battle up,
    // and that counts as a defeat.
    EXPECT_EQ(Result(), State::NONE);
    Tap("UICanvas/ReturnMenu");
    Step(30);
    Tap("BattleMenuDialog/MenuDialogWindow/ButtonOk");
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Result(), State::LOSE);

    Settle();
    StartQuest();
    // One point of damage puts the player ahead, so the end of the time makes him the winner
    // although both sides still have HP.
    Battle()->SetDamage(1, true, GameSocket::DamageAttribute::OTHER);
    // Steps of a whole second: nothing is decided after 299 of them, and by 302 the battle is
    // over.
    Step(299, 1);
    EXPECT_EQ(Result(), State::NONE);
    Step(3, 1);
    EXPECT_EQ(Result(), State::WIN);
}

// As after an error in the middle of one.
TEST_F(Battles, TakeTheirMenuWithThemToTheTitle) {
    StartQuest();
    Tap("UICanvas/ReturnMenu");
    Step(30);
    Root::ReturnToTitle();
    ASSERT_TRUE(HasReturnedToTitle());
    // Nobody closed the menu, so the return to the title has to take it away.
    EXPECT_FALSE(Scenes::Find("BattleMenuDialog"));
}

// After an error, a window in front can still be closed, and the game goes on.
TEST_F(Battles, AndAllElseGoOnAfterAnError) {
    Kesh::Log::HearEngine();
    // Gives the error ten seconds, in twenty steps of half a second, before the next tap tries
    // what is still open.
    const auto readError = [this] {
        MeetError();
        Step(20, 0.5f);
        Settle();
    };
    for (const char* words : {"ガチャ", "10回", "はい"}) Choose(words);
    ASSERT_TRUE(WaitUntil([] { return bool(Reachable("スキップ")); }));
    // Without a pause, unlike readError: the very next tap has to work while the error is fresh.
    MeetError();
    Choose("スキップ");
    ASSERT_TRUE(Reads("ガチャ結果"));
    readError();
    Tap("First/ResultIcon/Face/Unit/UnitIcon");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Lock")); }));
    readError();
    Tap("Buttons/Close");
    Choose("ガチャへもどる");
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    Settle();
    StartQuest();
    Tap("UICanvas/ReturnMenu");
    readError();
    Choose("つづける");
    EXPECT_EQ(Result(), State::NONE);
    EXPECT_TRUE(Battle());
}

// BATTLES=200 ./test LeaveNothingBehind fights so many.
TEST_F(Battles, LeaveNothingBehind) {
    const BattleStage::Side heroes{
        "", {{"ポルカ+", 44}, {"ルネッタ+", 62}, {"ミルカ+", 52}, {"ホムラ+", 50}, {"ミスズ+", 51}}, 1};
    BattleStage::Take(heroes);
    const auto fight = [&] {
        BattleStage::Meet(heroes, 1);
        ASSERT_TRUE(WaitUntil(BattleStage::IsOpen));
        (*BattleScene::enemyLogic)->SetWaitTime(500);
        BattlePlayer player(true, 0.5f);
        while (Result() == State::NONE) {
            player.Play();
            Step();
        }
        Step(100);
        // The battle is left, home is reached and the screen comes to rest before anything is
        // counted; objects still on their way out would look like leftovers.
        Battle()->ExitGame(true);
        IsHome();
        Settle();
    };
    const auto alive = [] {
        return std::tuple(Watched::Count(), RoutineRunner::Count(), Tween::Count(),
            Scenes::FindAll<ParticleSystem>().size(), Scenes::FindAll<SoundSource>().size());
    };
    // Two battles come before the first count, so what they load once and keep isn't taken for
    // something left behind.
    fight(), fight();
    const auto before = alive();
    const char* wish = getenv("BATTLES");
    // Two battles are already fought, so the default of 5 compares after the third, fourth and
    // fifth. A wish of 2 or less compares nothing.
    for (int i = 2; i < (wish ? atoi(wish) : 5); ++i) {
        fight();
        ASSERT_EQ(alive(), before) << "after battle " << i + 1;
    }
}

// ./play --battle, for a player who has never played before
TEST_F(Battles, OpenRightAway) {
    server.Change(R"({"skip_tutorial": false, "battle_seconds": {"search": 0}})");
    for (std::string mode : {"quest", "computer", "match"}) {
        // The mode has to be read before the loop starts again, as the start scene acts on it.
        Settings::Read("", {"--battle", mode});
        GameLoop::End();
        GameLoop::Start("build/content/builtin", "DirectStart");
        SetNow(today);
        std::filesystem::create_directories(folder.path / mode);
        // A save folder of its own makes each mode begin with a new player.
        UserSaveData::Open(folder.path / mode);
        // Battle() is asked first, because the opponent's logic is only looked at once there is a
        // battle. The bound is 3600 frames.
        for (int frame = 0; frame < 60 * 60 && !(Battle() && (*BattleScene::enemyLogic)->GetPlaying()); ++frame) {
            if (Reachable("はい")) Choose("はい"); // nobody else came to the match
            Step();
            // Lets a little real time pass with each frame, for work that doesn't follow the
            // game's steps.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(Battle()) << mode;
        EXPECT_TRUE((*BattleScene::enemyLogic)->GetPlaying()) << mode;
        EXPECT_TRUE(BattleScene::Unit(0, false)) << mode;
    }
}
