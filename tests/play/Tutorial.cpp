// The road of a new player: two stories around the choice of a country, a draw, a deck, a battle, and home.
#include "BattleField.h"
#include "engine/scene/Scenes.h"
#include "engine/story/StoryPlayer.h"
#include "framework/sound/SoundUtil.h"
#include "harness/BattlePlayer.h"

using namespace Game;

namespace {
// Walks through the whole tutorial. WalkHome strings the screens together, and Arrive, Read, Draw
// and Fight each handle one kind. With leavesAtEveryStep set, the same walk also restarts the game
// along the way, to show that progress is kept.
struct TutorialTest : BattleField {
    void SetUp() override {
        bundles = folder.path / "bundles";
        PlayTest::SetUp();
        // Must come before Enter, or the new player would be sent past the tutorial.
        server.Change(R"({"skip_tutorial": false})");
        Enter("すすまる");
        Choose("はい"); // the download
    }

    bool leavesAtEveryStep = false;

    void ComeBack() {
        Start();
        Choose("タップしてスタート");
    }
    // The next screen says so. Who leaves the game there finds it again.
    void Arrive(const std::string& words) {
        ASSERT_TRUE(Reads(words)) << words;
        Settle();
        EXPECT_TRUE(Kesh::SoundUtil::GetSoundPlayer()->IsPlayingAnyBGM()) << words;
        // When leaving, the words are checked twice: on arrival and after a restart, which must
        // lead to the same screen.
        if (!leavesAtEveryStep) return;
        ComeBack();
        ASSERT_TRUE(Reads(words)) << words;
        Settle();
    }
    // Gives the first answer to every question.
    void Read(const std::string& firstWords) {
        Arrive(firstWords);
        std::string last;
        // The condition does the work: on each call it films a text that is fully typed and new,
        // then taps, and it is met once the story has gone. Answers are tried before the touch
        // area, since a question needs a choice to go on.
        ASSERT_TRUE(WaitUntil([&] {
            const auto window = Scenes::Find("Story/Window");
            if (window && !window->Get<StoryWindow>()->IsTyping())
                if (const std::string words = window->Find("Words")->Get<Text>()->text;
                    words != std::exchange(last, words))
                    Film(words);
            if (const auto answer = Scenes::Find("Answers/List/Button"))
                Tap(*answer);
            else if (Scenes::Find("Story/Touch"))
                Tap("Story/Touch");
            return !Scenes::Find("Story");
        }));
    }
    void Draw() {
        Arrive("×500"); // all that the queen gave
        EXPECT_FALSE(Shows("もどる"));
        Choose("10回");
        Choose("はい");
        Choose("スキップ");
        Choose("次へ");
    }
    void Fight() {
        WaitForOpening();
        if (leavesAtEveryStep) { // the other test fights to the end
            ComeBack();
            WaitForOpening();
            // Damage of the enemy's full life ends the battle without playing it out.
            Battle()->SetDamage(Battle()->EnemyHp->GetMaxLife(), true, GameSocket::DamageAttribute::OTHER);
        }
        // Steps in rounds of 60 and gives up after 310 of them, so a battle that never ends fails
        // at the Choose below.
        for (int second = 0; second < 310 && !Reachable("次へ"); ++second) {
            if (BattlePlayer::TakesCards(*Battle())) DragACard();
            Film("battle");
            Step(60);
        }
        Choose("次へ");
    }
    void WalkHome() {
        Read("ねてくるね");
        Arrive("デライラ");
        EXPECT_FALSE(Shows("もどる"));
        // One place to the right of デライラ stands レギーナ, whose country is region 2, as is checked
        // after the choice.
        Tap("Middle/Right");
        Step(20);
        EXPECT_TRUE(Shows("レギーナ"));
        Choose("この国に決める");
        ASSERT_TRUE(Reads("に決めますか？"));
        Choose("はい");
        ASSERT_TRUE(Reads("魔女王からの贈り物"));
        if (leavesAtEveryStep)
            ComeBack(); // the choice is made for good
        else
            Choose("決定");
        Read("いい国を選びましたね!");
        const auto player = UserDataManager::Get();
        EXPECT_EQ(player->userInfoData->userRegion, 2);
        // The five that a player begins with. The draw comes later.
        EXPECT_EQ(player->GetUserCharacterList().size(), 5u);
        Read("海は、ふきました");
        Draw();
        Read("来てくれましたね!");
        Arrive("◆クエストデッキ");
        EXPECT_FALSE(Shows("の効果")) << "a skill without its text";
        Choose("決定");
        Read("ネムイ");
        Fight();
        Read("目がさめたみたい");
        ASSERT_TRUE(IsHome());
        ComeBack();
        EXPECT_TRUE(IsHome()) << "for good";
    }
};
} // namespace

TEST_F(TutorialTest, LeadsHome) {
    WalkHome();
}

TEST_F(TutorialTest, GoesOnWhereItWasLeft) {
    leavesAtEveryStep = true;
    WalkHome();
}

TEST_F(TutorialTest, KeepsADrawWhoseAnswerWasLost) {
    ASSERT_TRUE(Reads("ねてくるね"));
    // Choice and progress are sent to the server directly, which skips the stories. The restart is
    // needed for the game to take up the new state, at the draw.
    Run(UserDataManager::Get()->RequestUserRegionChange(2, nullptr));
    Run(UserDataManager::Get()->RequestTutorialSave(12, nullptr));
    ComeBack();
    ASSERT_TRUE(Reads("×500"));
    Settle();
    Choose("10回");
    // The server carries out the draw and only its answer is lost. The game must go on behind the
    // draw instead of offering it again.
    server.Change(R"({"next": {"/gacha/roll": {"status": 0}}})");
    Choose("はい");
    Choose("タイトルへ"); // he could not pay for another one
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("来てくれましたね!"));
    // The five of the beginning and the ten drawn, each counted once.
    EXPECT_EQ(UserDataManager::Get()->GetUserCharacterList().size(), 15u);
}
