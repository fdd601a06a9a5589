// How a battle goes on and ends, whatever comes in.
#include "BattleField.h"
#include "app/scene/Root.h"
#include "engine/core/Screen.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "server/battle/GameSocketResults.h"
#include "server/records/match/ClassMatchData.h"

using namespace Game;
using State = BattleScene::WINNER_STATE;

// Play tests that push HP changes and raw server packets into a running battle, then read back
// what the scene shows and stores.
struct BattleCourse : BattleField {
    // SetDamage is called directly, without cards or animation, so a test can set exact HP;
    // `enemy` names the side that loses them.
    static void Hurt(bool enemy, int damage) { Battle()->SetDamage(damage, enemy, GameSocket::DamageAttribute::OTHER); }
    // Who stands on one side, as the player reads it there.
    static std::string NameAt(const Ref<SceneObject>& place) {
        // A missing or inactive place gives "nobody", so a comparison with a real name fails as an
        // expectation instead of crashing.
        return place && place->IsActive() ? *place->GetBelow<Text>()->text : "nobody";
    }
    // The text goes in as if the server had sent it and may hold several packets joined without a
    // separator. Two steps then let the scene act on it before the caller looks.
    void Receive(const std::string& packets) {
        (*BattleScene::clientSocket)->SetRecvData(packets);
        Step(2);
    }
};

// Plays two waves to the end. The player's HP and the clock must carry over, while the opponent's
// HP and a sealed place must start afresh.
TEST_F(BattleCourse, WavesShareOneClockAndThePlayersDamage) {
    StartQuest(2);
    const std::string player = UserDataManager::Get()->userLoginData->userName, opponent = *BattleScene::enemy_name;
    EXPECT_EQ(NameAt(Battle()->UserHp->Object()->Find("User_name")), player);
    EXPECT_EQ(NameAt(Battle()->EnemyHp->Object()->Find("User_name")), opponent);
    const int hp = Battle()->UserHp->GetMaxLife(), other = Battle()->EnemyHp->GetMaxLife();
    Hurt(false, 100);
    // Twenty steps of half a second take ten seconds off the clock, hence the 289 or so expected
    // further down.
    Step(20, 0.5f);
    // Read before the seal is added, so that the second wave can be compared with it.
    const auto open = SkillBase::CheckMagicSeal(false);
    const auto seal = std::make_shared<SkillBase::SkillState>();
    seal->skill_kind = SkillBase::SKILL_ID::ACTIVE_HANDPREVENT1;
    seal->options = {open.at(0)};
    BattleScene::user_skill_state->push_back(seal);
    Hurt(true, other);
    Step();
    EXPECT_EQ(Battle()->winnerState, State::USER);
    EXPECT_TRUE(Shows(std::to_string(other)) && !Shows("次へ")) << "the last hit is seen first";
    // The winner is already set, so these 50 must not count: the player stays at hp - 100, not hp
    // - 150.
    Hurt(false, 50);
    EXPECT_EQ(Battle()->UserHp->GetCurrentLife(), hp - 100) << "what comes too late changes nothing";
    ASSERT_TRUE(Reads("次へ"));
    EXPECT_EQ(NameAt(Scenes::Find("Battleend/Names/Player")), player);
    EXPECT_EQ(NameAt(Scenes::Find("Battleend/Names/Enemyplayer")), opponent);
    // A higher sibling index is drawn later and so lies on top.
    EXPECT_GT(Find("Battleend/Leaders/Player")->SiblingIndex(), Find("Battleend/Leaders/Enemyplayer")->SiblingIndex())
        << "the winner stands before the other";
    EXPECT_GT(Find("Battleend/Names")->SiblingIndex(), Find("Battleend/Leaders")->SiblingIndex())
        << "a wide leader hides no name";
    // Copied now, because the next wave goes on counting in the same static value.
    const int left = BattleScene::now_remain;
    EXPECT_NEAR(left, 289, 1);
    Choose("次へ");

    // The old scene has to be gone first; otherwise WaitForOpening could find it still there and
    // take it for the next wave.
    ASSERT_TRUE(WaitUntil([] { return !Battle(); }));
    WaitForOpening();
    EXPECT_EQ(*BattleScene::now_wave, 1);
    EXPECT_EQ(Battle()->UserHp->GetCurrentLife(), hp - 100);
    EXPECT_EQ(Battle()->EnemyHp->GetCurrentLife(), other);
    // With 289 seconds left this looks for "4:49", as 289 / 60 is 4 and 289 % 60 is 49.
    EXPECT_TRUE(Shows(Format("{0}:{1:00}", left / 60, left % 60)));
    EXPECT_TRUE(Shows("優勢")) << "the other one leads";
    EXPECT_EQ(SkillBase::CheckMagicSeal(false), open) << "a place that was sealed takes cards again";
    Hurt(true, other);
    Step();
    Choose("次へ");
    EXPECT_TRUE(IsHome());
}

TEST_F(BattleCourse, AWaveThatTheClockHasWonLeavesTheNextOneAMinute) {
    StartQuest(2);
    // One lost HP puts the opponent behind, so the player wins when the clock runs out.
    Hurt(true, 1);
    Step(301, 1);
    ASSERT_EQ(Battle()->winnerState, State::USER);
    EXPECT_EQ(*BattleScene::now_remain, 0);
    Choose("次へ");
    ASSERT_TRUE(WaitUntil([] { return !Battle(); }));
    WaitForOpening();
    EXPECT_TRUE(Shows("1:00"));
    Hurt(true, 1);
    // After 59 of the 60 seconds nothing may be decided; the two that follow pass the minute.
    Step(59, 1);
    EXPECT_EQ(Battle()->winnerState, State::NON);
    Step(2, 1);
    EXPECT_EQ(Battle()->winnerState, State::USER);
}

TEST_F(BattleCourse, TimeRunsOnlyDownAndDecidesOnce) {
    StartQuest();
    Receive(R"({"command": "time_sync", "remain_time": 61})");
    // With a step of a sixtieth of a second, about 60.1 seconds are left here, and the display
    // rounds up to 1:01.
    Step(50);
    EXPECT_TRUE(Shows("1:01")) << "for the whole second";
    // A sync to a higher time must be ignored. The steps since the first one now add up to just
    // over a second, so 1:00 is due.
    Receive(R"({"command": "time_sync", "remain_time": 200})");
    Step(10);
    EXPECT_TRUE(Shows("1:00"));

    const auto shown = [](int level) { return bool(Scenes::Find(Format("bg_floorgauge{0}", level))); };
    const int hp = Battle()->UserHp->GetMaxLife();
    // Leaves a fifth of the HP: of 1000, 800 go and 200 stay, which is enough for level 1. The
    // next hit takes 199 more and leaves a single HP for level 3.
    Hurt(false, hp - hp / 5);
    Step();
    EXPECT_TRUE(shown(1) && !shown(2));
    Hurt(false, hp / 5 - 1);
    Step();
    EXPECT_TRUE(shown(3) && !shown(1));
    Hurt(true, Battle()->EnemyHp->GetMaxLife() - 1);
    Step();
    const float own = ScreenPointOf("Effect_floorgauge_user").y, other = ScreenPointOf("Effect_floorgauge_enemy").y;
    EXPECT_TRUE(0 < own && own < other && other < Screen::Size().y) << "each side glows at its edge of the screen";

    // The last HP of both sides go in the moment in which the time is up.
    Hurt(true, Battle()->EnemyHp->GetMaxLife());
    // No step lies between the two hits, so both sides are at zero before a winner is set. That
    // counts as the player's defeat.
    Hurt(false, 1);
    // Two packets in one text: the second must not decide the battle again.
    Receive(R"({"command": "timeup"}{"command": "timeup"})");
    EXPECT_EQ(Battle()->winnerState, State::ENEMY);
    const int seconds = BattleScene::totalTime;
    Step(120);
    // Asking for the dialog again must not add the battle's time to the total a second time.
    Battle()->DispWinnerDialog();
    EXPECT_EQ(*BattleScene::totalTime, seconds);
    EXPECT_EQ((*GameSocket::battleResultData)->state, GameSocket::BattleState::LOSE);
}

TEST_F(BattleCourse, PacketsThatCantBeChangeNothing) {
    StartQuest();
    const auto hp = [] { return std::pair(Battle()->UserHp->GetCurrentLife(), Battle()->EnemyHp->GetCurrentLife()); };
    const auto before = hp();
    // Each packet is wrong in its own way, such as a ground_id off either end of the places 0 to
    // 4, or a card whose colour, number or kind doesn't exist.
    for (const char* packet : {
             R"({"command": "ground", "ground_id": 5, "card_name": "r_1_0"})",
             R"({"command": "ground", "ground_id": -1, "card_name": "r_1_0"})",
             R"({"command": "ground", "ground_id": 0, "card_name": "x_1_0"})",
             R"({"command": "ground", "ground_id": 0, "card_name": "r_10_0"})",
             R"({"command": "ground", "ground_id": 0, "card_name": "r_1_8"})",
             R"({"command": "deck", "player_no": -1, "deck_id": 3, "card_name": "r_1_0"})",
             R"({"command": "attack", "player_no": -1, "pos": 9, "damage": 100, "attack_type": 1, "param": []})",
             // an empty place
             R"({"command": "attack", "player_no": 0, "pos": 4, "damage": 100, "attack_type": 1, "param": []})",
             R"({"command": "add_combination", "player_no": 0, "pos": 7, "damage": 100})",
             R"({"command": "combination", "player_no": 0, "attack_list": [], "damage": 100, "wait": 1})",
             R"({"command": "combination", "player_no": 0, "attack_list": [0, 8], "damage": 100, "wait": 1})",
             // never announced
             R"({"command": "combination", "player_no": 0, "attack_list": [0, 1], "damage": 100, "wait": 0})",
             R"({"command": "skill", "player_no": 0, "pos": 5, "suit": 1, "skill_no": 1})",
             R"({"command": "end", "winner_unique_name": "", "win_reason": 4})",
             R"({"command": "nothing"})",
             R"({"command": "timeup", "result": "InvalidOperation"})",
         }) {
        Receive(packet);
        // A full second, because a combination may land only after its wait.
        Step(60);
        EXPECT_EQ(hp(), before) << packet;
        EXPECT_EQ(Battle()->winnerState, State::NON) << packet;
        for (bool enemy : {false, true})
            for (auto& unit : BattleScene::GetCharacter(enemy)) EXPECT_TRUE(!unit || unit->Cards().empty()) << packet;
    }
    Receive("{ no packet");
    EXPECT_FALSE(Reports().empty());
    // Braces and an escaped quote inside the name must not be taken for the end of the packet,
    // though joined packets are split at their braces.
    Receive(R"({"command": "matching", "user_name": "}{\"}{", "enemy_card_list": [{"character_card_id": 99999}]})");
    EXPECT_EQ(*BattleScene::enemy_name, "}{\"}{");
    EXPECT_FALSE(BattleScene::enemy_unit_list->at(0)); // nobody whom the tables know

    // A move inside another packet acts before what comes after it.
    Receive(R"({"command": "json", "json": "{\"command\": \"deck\", \"deck_id\": 0, \"card_name\": \"r_1_0\"}"})"
            R"({"command": "deck", "player_no": -1, "deck_id": 0, "card_name": "b_2_0"})");
    // deck_id counts from 0 and the object names from 1, so deck_id 0 is CardDeckBase1.
    EXPECT_EQ(Find("CardDeck_enemy/CardDeckBase1")->Get<Image>()->sprite.Get(),
        CardDeck::GetCardImage(CardDeck::GetCardData("b_2_0").get()));

    // Receive steps only twice, so the button must be there almost at once, unlike after a last
    // hit.
    Receive(R"({"command": "end", "win_reason": 2})");
    EXPECT_TRUE(Shows("次へ")) << "nobody waits for one who has left";
}

TEST_F(BattleCourse, CombinationsHitInTheirOrderOrMeet) {
    StartQuest();
    const int player = 0, opponent = -1;
    struct Announcement {
        int side, damage;
    };
    // Sends the announcements half a second apart and returns the HP lost as (player, opponent).
    // HP are read anew on each call, so earlier cases don't matter.
    const auto lost = [this](std::vector<Announcement> all) {
        const auto hp = [](bool enemy) { return (enemy ? Battle()->EnemyHp : Battle()->UserHp)->GetCurrentLife(); };
        const std::pair before(hp(false), hp(true));
        for (auto [side, damage] : all) {
            (*BattleScene::clientSocket)->SendCombination({0, 1}, damage, side, 1);
            Step(30);
        }
        // Three more seconds let whatever is still waiting land before the HP are read.
        Step(180);
        return std::pair(before.first - hp(false), before.second - hp(true));
    };
    EXPECT_EQ(lost({{player, 30}, {player, 20}}), std::pair(0, 50));
    // When two sides meet, the stronger one hits in full: the opponent loses 30, not 30 - 20.
    EXPECT_EQ(lost({{player, 30}, {opponent, 20}}), std::pair(0, 30));
    // The 10 falls to the 20 before it, and the later 5 still lands: 20 + 5 = 25.
    EXPECT_EQ(lost({{opponent, 20}, {player, 10}, {opponent, 5}}), std::pair(25, 0));
    EXPECT_EQ(lost({{player, 20}, {opponent, 20}}), std::pair(0, 0));
}

TEST_F(BattleCourse, AMatchAgainstTheComputerIsPostedBeforeTheExit) {
    const auto user = UserDataManager::Get();
    // The list has to be loaded before the start request, which takes its id from the first match
    // in it.
    Run(user->RequestClassMatchList(nullptr));
    Run(user->RequestClassMatchCpuStart(user->classMatchListData->classMatchList.at(0)->classMatchId, 1, nullptr));
    Begin(Root::BATTLE_MODE::CPU_MATCHING, Shared<MatchingCpuStartData>(user->matchingCpuStartData));
    EXPECT_FALSE(Scenes::Find("UICanvas/ReturnMenu")); // a match can't be given up
    ServerCalls();
    // Holds back the answer to the closing request, so that the button below is chosen while it is
    // still pending.
    server.Change(R"({"next": {"/classmatch/cpu/end": {"delay": 3}}})");
    Hurt(false, Battle()->UserHp->GetMaxLife());
    // Kept in a local so that the result can still be read after the battle has been left.
    const auto result = *GameSocket::battleResultData;
    Choose("次へ"); // before the server has answered
    ASSERT_TRUE(Reads("+5"));
    Choose("とじる");
    EXPECT_TRUE(IsHome());
    EXPECT_THAT(ServerCalls(), testing::Contains("/classmatch/cpu/end"));
    // Checked with ASSERT, because std::get throws when the variant holds another type.
    ASSERT_TRUE(std::holds_alternative<GameSocket::ClassResultData>(result->resultData));
    EXPECT_GT(std::get<GameSocket::ClassResultData>(result->resultData).user_level, 0);
}
