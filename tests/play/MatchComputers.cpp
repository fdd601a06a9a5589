// Matches against the computer, when nobody else comes: what each kind counts for, and the way up the ranks.
#include "MatchPlayer.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/core/Background.h"
#include "engine/scene/Scenes.h"
#include "framework/log/Log.h"

using namespace Game;
using enum MATCH_TYPE;

using MatchComputers = MatchPlayer;

// After so many matches: what the windows of a victory say one after the other, and the entrance after them.
TEST_F(MatchComputers, CountInAllKindsOfMatches) {
    struct Kind {
        MATCH_TYPE type;
        bool isWon;
        std::vector<std::string> windows;
        const char* entrance;
    };
    // The rows build on each other. The second cup row follows the victory of the first: 100 and
    // 20 points make 120pt, and a victory and a defeat give 2戦1勝1敗.
    const Kind kinds[] = {
        {CLASS_MATCH, true, {"現在：リーフランク Bクラス", "残り<color=#FFCF00FF>100pt</color>", "2勝達成！"},
            "あと100"},
        {CUP_MATCH, true, {">100pt</color>獲得", "1勝達成！", "3勝達成"}, "1戦1勝0敗"},
        {CUP_MATCH, false, {">20pt</color>獲得", "120pt"}, "2戦1勝1敗"},
        {REWARD_MATCH, true, {"1勝達成！", "プレゼントに届いています", "2勝達成"}, "2勝目"},
    };
    HasFought(CLASS_MATCH, 10002, "1");
    OpenTypes();
    for (auto& kind : kinds) {
        OpenEntrance(kind.type);
        MeetComputer();
        EndBattle(kind.isWon);
        for (auto& words : kind.windows) GoOnTo(words);
        ReturnToEntrance();
        EXPECT_TRUE(Shows(kind.entrance)) << kind.entrance;
        Choose("もどる");
        Settle();
        if (kind.type != CLASS_MATCH) Choose("もどる"); // out of the list
        Step(30);
    }
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(MatchComputers, GoOnAfterAnError) {
    Kesh::Log::HearEngine();
    Background::SetThreaded(true); // the time runs ahead of what is read
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    Choose("対戦");
    ASSERT_TRUE(Reads("対戦相手が見つかりました"));
    MeetError();
    WaitForOpening();
    EndBattle(true);
    ReturnToEntrance();
}

TEST_F(MatchComputers, LeadToAHigherRank) {
    // Each victory brings 100 points, and the S class takes 400 of them. Nine victories leave him
    // at 300 there, so the tenth opens the promotion matches.
    HasFought(CLASS_MATCH, 10002, std::string(9, '1')); // up to the last match of the highest class
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    EXPECT_TRUE(Shows("リーフランク Sクラス"));
    MeetComputer();
    EndBattle(true);
    GoOnTo("300pt");
    GoOnTo("昇格戦");
    GoOnTo("10勝達成！");
    ReturnToEntrance();
    EXPECT_TRUE(Shows("リーフランク 昇格戦"));

    // A defeat and a victory are entered behind the open entrance. With the next victory that
    // makes two out of three. Three out of five are needed, so two matches remain and one more
    // victory is enough.
    HasFought(CLASS_MATCH, 10002, "01");
    MeetComputer();
    EndBattle(true);
    GoOnTo("3戦 <color=#FFCF00FF>2</color>勝");
    EXPECT_TRUE(Shows("残り2戦中<color=#FFCF00FF>1</color>勝で昇格"));
    ReturnToEntrance();

    MeetComputer();
    EndBattle(true);
    // The third victory settles it in the fourth promotion match. This only waits for the dialog;
    // ReturnToEntrance closes it, as GoOnUntil falls back to a tap on Window/Touch.
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("RankUpDialog/Window/Touch")); }));
    ReturnToEntrance();
    EXPECT_TRUE(Shows("ブロンズランク Cクラス"));
}

TEST_F(MatchComputers, LeadBackAfterThreePromotionMatchesWithoutAVictory) {
    // Ten victories lead to the promotion matches. A draw and two victories follow, then a defeat
    // as the fourth match: a fifth can still bring the third victory. Its defeat is the third
    // match without one and ends the series.
    HasFought(CLASS_MATCH, 10002, std::string(10, '1') + "211"); // a draw counts, too
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    EXPECT_TRUE(Shows("リーフランク 昇格戦"));
    const std::string end = "今回の昇格戦は、ここまでです。";
    MeetComputer();
    EndBattle(false);
    ASSERT_TRUE(Reads("獲得経験値")) << "at once";
    // It stops at whichever comes first. Waiting for the last button alone could tap the closing
    // words away unseen, and the check below would prove nothing.
    GoOnUntil([&] { return Shows(end) || Reachable("とじる"); });
    EXPECT_FALSE(Shows(end)) << "there is a fifth one";
    ReturnToEntrance();
    MeetComputer();
    EndBattle(false);
    GoOnTo(end);
    EXPECT_TRUE(Shows("Sクラスで400ポイント"));
    ReturnToEntrance();
    EXPECT_TRUE(Shows("リーフランク Sクラス"));
    EXPECT_TRUE(Shows("あと400"));
}

TEST_F(MatchComputers, AreFoughtOnceTheyArePaidFor) {
    server.Change(R"({"battle_server": "", "next": {"/classmatch/cpu/start": {"delay": 1}}})");
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    Choose("対戦");
    // Going back is tried only when the server has been asked. Before that it would be an ordinary
    // way out, and the battle need not come.
    ASSERT_TRUE(WaitUntil([this] { return std::ranges::count(ServerCalls(), "/classmatch/cpu/start") > 0; }));
    Tap("Footer/Back");
    Key("Escape");
    EXPECT_TRUE(WaitUntil([] { return bool(Battle()); }));
}

TEST_F(MatchComputers, WaitForWhoIsCutOff) {
    server.Change(R"({"battle_server": "", "next": {"/classmatch/cpu/start": {"status": 0}}})");
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    Choose("対戦");
    ASSERT_TRUE(Reads("リトライ"));
    Step(40, 1);
    EXPECT_FALSE(Shows("もう一度対戦相手を探しますか?"));
    Choose("リトライ");
    EXPECT_TRUE(WaitUntil([] { return bool(Battle()); }));
    // The AP are fetched again first, so that the server's count is checked: 30 less 3 for one
    // match. A retry that paid again would leave 24.
    Run(UserDataManager::Get()->RequestUserInfo(nullptr));
    EXPECT_EQ(Ap(), 27) << "paid once";
}

// A download fails while a quest loads, and the player does not try again. The quest's second opponent must not come
// after the match.
TEST_F(MatchComputers, EndWithTheirResultAfterAQuestThatNeverBegan) {
    Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    Root::Get()->WaitMoveTask<BattleSceneTask>(PayForQuest(2));
    ASSERT_TRUE(WaitUntil([] { return bool(*BattleScene::clientSocket); }));
    Root::ReturnToTitle();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    Settle();
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    MeetComputer();
    EndBattle(true);
    GoOnTo("1勝達成！");
    ReturnToEntrance();
}

TEST_F(MatchComputers, KeepToTheRulesOfACup) {
    const auto user = UserDataManager::Get();
    // A refusal must come before the AP are looked at. The zero is only in the game's own copy,
    // and stays until RequestUserInfo brings the server's count.
    const auto refused = [&](const char* reason) {
        auto& info = *user->userInfoData;
        info.userApNow = 0, info.userApMaxRemain = 1e6f; // no AP are sold for a match that there isn't
        Choose("対戦");
        EXPECT_TRUE(Reads(reason));
        Choose("閉じる");
        Step(30);
    };
    const auto lead = [&](int64_t unit) {
        const auto deck = user->GetDeckList(DECK_TYPE::CUP_MATCH).at(0);
        deck->ChangeDeckCharacter(ASSIST_TYPE::MAIN, 0, unit);
        deck->CheckAndResetLeader();
        Run(user->RequestSetDeck(deck, nullptr));
    };
    server.Change(R"({"debug_paths": true})");
    Run(user->RequestDebugGetCharacter(1007, nullptr)); // of a higher rarity
    Run(user->RequestUserCharacterListData(nullptr));
    lead(user->GetUserCharacterList().back()->userCharacterId);
    OpenTypes();
    OpenEntrance(CUP_MATCH, 2);
    EXPECT_TRUE(Shows("今日はあと5戦できます。"));
    refused("カップ戦のルール条件に適合しませんでした");

    lead(0);
    // HasFought looks at Ap(), which is still the zero from refused, and would spend a recovery
    // without need.
    Run(user->RequestUserInfo(nullptr));
    // Five results use up the five matches of the day. They go past the screen, so the entrance is
    // left and opened again to show it.
    HasFought(CUP_MATCH, 3, "11111");
    Choose("もどる");
    Settle();
    Tap(*Find("Matches/List/View/Content")->Child(2));
    ASSERT_TRUE(Reads("今日はもう戦えません。"));
    Settle();
    refused("該当カップ戦は対戦回数の上限に達しました");

    server.Change(R"({"now": "2019-05-21 12:00:00"})");
    // Server and game each have a clock, and both must move. The entrance stays open and has to
    // notice the new day itself.
    SetNow("2019-05-21 12:00:00");
    EXPECT_TRUE(Reads("今日はあと5戦できます。")) << "each day has its own matches";
    Run(user->RequestUserInfo(nullptr));
    MeetComputer();
}

TEST_F(MatchComputers, CountWhenTheSeasonEndsMeanwhile) {
    const auto setTime = [this](const std::string& time) {
        server.Change(R"({"now": ")" + time + R"("})");
        SetNow(time);
    };
    setTime("2019-05-21 23:58:00");
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    MeetComputer();
    setTime("2019-05-22 00:01:00");
    EndBattle(true);
    GoOnTo("1勝達成！");
    // ReturnToEntrance would wait for the picker in vain, as the last button leads to the notice
    // that the season is over.
    GoOnUntil([] { return bool(Reachable("とじる")); });
    Choose("とじる");
    ASSERT_TRUE(Reads("このランク戦は開催期間外の為\n対戦できません")) << "back at its entrance";
    Choose("閉じる");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Types/List/View/Content")); }));
    Settle();
    OpenEntrance(CLASS_MATCH);
    EXPECT_TRUE(Shows("雨の灯環戦"));
}

TEST_F(MatchComputers, AreCountedOnceTheServerIsBack) {
    const auto winAndChoose = [this](const char* answer) { // it has counted, but what it says is lost
        // EndBattle is no use here: it presses 次へ, but the lost answer brings an error dialog
        // first. The failure is set once the battle runs, and holds for the next call of this
        // path.
        MeetComputer();
        server.Change(R"({"next": {"/classmatch/cpu/end": {"status": 500}}})");
        Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
        Choose(answer);
    };
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    winAndChoose("リトライ");
    Choose("次へ");
    GoOnTo("1勝達成！");
    ReturnToEntrance();
    // One victory of 100 leaves 200 to go; counted again by the retry, it would be 100.
    EXPECT_TRUE(Shows("あと200")) << "not twice";
    winAndChoose("タイトルへ");
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    Settle();
    OpenTypes();
    OpenEntrance(CLASS_MATCH);
    EXPECT_TRUE(Shows("あと100")) << "twice in all";
}

// The server does not hear of the end today: the game is closed, or the connection lost.
TEST_F(MatchComputers, CountAtTheNextLogin) {
    const auto begin = [this](bool isToldOfDefeat) {
        Choose("タップしてスタート");
        if (!isToldOfDefeat) return;
        EXPECT_TRUE(Reads("途中で終わったため\n負けになりました"));
        Choose("OK");
    };
    const auto comeBack = [&](bool isToldOfDefeat) {
        begin(isToldOfDefeat);
        ASSERT_TRUE(IsHome());
        Settle();
        OpenTypes();
        OpenEntrance(CUP_MATCH);
    };
    OpenTypes();
    OpenEntrance(CUP_MATCH);
    MeetComputer();
    Start();
    comeBack(true);
    EXPECT_TRUE(Shows("1戦0勝1敗")) << "who leaves in the middle has lost";
    MeetComputer();
    // The end is refused, and he goes to the title with a victory that the server has not booked.
    // The next login hands it in, so no defeat is announced.
    server.Change(R"({"next": {"/cupmatch/cpu/end": {"code": "110"}}})");
    Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
    Choose("タイトルへ");
    comeBack(false);
    EXPECT_TRUE(Shows("2戦1勝1敗")) << "who has won has won";
    Start();
    comeBack(false);
    EXPECT_TRUE(Shows("2戦1勝1敗")) << "once";
    // With 110 the report is kept: the next login announces the defeat again, and it is booked as
    // the third match. With 999 it is dropped, so the next login is silent and the count stays at
    // three.
    for (const std::string code : {"110", "999"}) { // at first the server only has no room for it
        MeetComputer();
        Start();
        server.Change(R"({"next": {"/cupmatch/cpu/end": {"code": ")" + code + R"("}}})");
        begin(true);
        Choose("タイトルへ");
        comeBack(code == "110");
        EXPECT_TRUE(Shows("3戦1勝2敗")) << "nobody is kept out by a match that the server doesn't know";
    }
}
