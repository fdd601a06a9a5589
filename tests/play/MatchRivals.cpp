// Two players on one server, each with a game of his own: they fight, and they lose each other at any moment.
#include "MatchPlayer.h"
#include "engine/app/Settings.h"
#include "engine/scene/Scenes.h"
#include "framework/log/Log.h"
#include "harness/BattlePlayer.h"
#include "harness/Client.h"
#include "harness/OtherTest.h"
#include "harness/Patience.h"
#include "harness/Relay.h"
#include "harness/SharedTime.h"
#include "match/entrance/MatchingWaitScene.h"

using namespace Game;
using namespace std::chrono;
using enum MATCH_TYPE;
using State = BattleScene::WINNER_STATE;

namespace {
// Lives through a match frame by frame, as the other player is a process of his own with its own
// pace. PlayOn is the way from the button to the entrance again. The type must be the one whose
// entrance is open, since GoTo finds its way back by it.
struct Contender : MatchPlayer {
    MATCH_TYPE type = CLASS_MATCH;
    std::optional<SharedTime> battle; // while there is one

    // Asked from the end backwards, as the battle object is there from loading to result. An empty
    // string means neither battle nor search, and loading is what is left when nothing else fits.
    static std::string Moment() {
        const auto battle = Battle();
        if (!battle) return IsSearching() ? "search" : "";
        if (battle->winnerState != State::NON) return "result";
        return Scenes::Find("PlayStart") ? "opening" : BattlePlayer::TakesCards(*battle) ? "battle" : "loading";
    }
    // A battle passes more quickly than for a player, and the search more slowly: the other one may be late.
    void Live(double speed = 20) {
        // The time of a battle begins with the first frame that sees it and goes with it, so the
        // next battle starts afresh. While searching, a thousand frames are only 3 seconds of the
        // game.
        if (!Battle()) battle.reset();
        if (Battle() && !battle) battle.emplace(speed);
        Step(1, battle ? battle->NextFrame() : MatchingWaitScene::scene() ? 0.003f : pace);
        RestAMoment();
    }
    void LiveFor(double seconds) { // as a player does
        // Live sets the speed only for a new SharedTime. Without the resets, a battle already
        // running would stay at 20 here, and at 1 afterwards.
        battle.reset();
        for (const auto end = steady_clock::now() + duration<double>(seconds); steady_clock::now() < end;) Live(1);
        battle.reset();
    }
    bool LiveUntil(const std::function<bool()>& reached) {
        return WaitFor(reached, [this] { Live(); });
    }

    // After the button for a match, up to the entrance again: what he has read on the way.
    std::string PlayOn(const std::function<void()>& act) {
        std::string read;
        const auto isOver = [&] {
            act();
            // There is no break, as the second words contain the first: when 通信が切断されました。 is shown,
            // both fit, and the later one has to win.
            for (const char* words : {"切断されました", "通信が切断されました。", "対戦相手が見つかりませんでした"})
                if (Shows(words)) read = words;
            return !read.empty() || Moment() == "result";
        };
        if (!LiveUntil(isOver)) return "it never ends";
        Film(read.empty() ? "result" : read);
        // Only a lost connection leads him home, so he has to walk to the entrance again. The
        // other two messages leave him at the entrance once they are answered.
        if (read.starts_with("通信")) {
            Choose("もどる");
            EXPECT_TRUE(IsHome());
            Settle();
            OpenTypes();
            OpenEntrance(type);
        } else if (!read.empty()) {
            Choose(read.starts_with("切断") ? "戻る" : "いいえ");
            EXPECT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
            Settle();
        } else {
            const State winner = Battle()->winnerState;
            read = winner == State::USER ? "won" : winner == State::ENEMY ? "lost" : "drawn";
            Choose("次へ");
            ReturnToEntrance();
        }
        return read;
    }

    // What the server has written down: matches, victories and AP.
    std::string Books() {
        const auto user = UserDataManager::Get();
        Run(user->RequestUserInfo(nullptr));
        return Format("{0} {1} {2}", user->userInfoData->totalMatchings, user->userInfoData->totalMatchingWin, Ap());
    }
    void GoTo(MATCH_TYPE wanted) {
        if (wanted == type) return;
        Choose("もどる");
        Settle();
        if (type != CLASS_MATCH) Choose("もどる"); // out of the list
        Step(30);
        OpenEntrance(type = wanted);
    }
    void DragACardEachSecond() {
        if (Moment() != "battle") return;
        DragACard();
        Step(60);
    }
};

// The other player. He does what he is told, and tells what he sees.
struct DISABLED_Rival : Contender {
    const std::filesystem::path shared = OtherTest::Told("RIVAL_FOLDER"), device = shared / "rival";
    std::string told;

    void SetUp() override {
        const bool isNew = !exists(device);
        Settings::Read("", {"--content-host", OtherTest::Told("RIVAL_SERVER")});
        PlayTest::Start(device);
        if (isNew)
            Enter("まめた");
        else
            Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
        OpenTypes();
        OpenEntrance(CLASS_MATCH);
    }
    void Tell(const std::string& news) { // whole or not at all
        if (news == told) return;
        WriteFile(shared / "news", told = news);
        rename(shared / "news", shared / "rival.txt");
    }
};

struct Rivals : Contender {
    std::unique_ptr<OtherTest> rival;

    void SetUp() override {
        MatchPlayer::SetUp();
        server.Change(R"({"battle_seconds": {"ahead": 300}})");
        OpenTypes();
        OpenEntrance(CLASS_MATCH);
    }
    std::string News() const { return ReadFile(folder.path / "rival.txt"); }
    // His own game goes on while he listens. False means that the rival has ended, even if his
    // last news would fit, so that nobody waits for a dead process.
    bool Hears(const std::string& news) {
        return LiveUntil([&] { return News().starts_with(news) || rival->IsOver(); }) && !rival->IsOver();
    }
    // The other player is new at first. Later he comes back with the account that he has left.
    void Invite() {
        // Emptied first, or the last news of an earlier rival would pass for the arrival of the
        // new one.
        WriteFile(folder.path / "rival.txt", "");
        rival = std::make_unique<OtherTest>(
            "DISABLED_Rival.Obeys", std::map<std::string, std::string>{{"RIVAL_FOLDER", folder.path},
                                        {"RIVAL_SERVER", server.address}, {"TMPDIR", folder.path}});
        ASSERT_TRUE(Hears("entrance"));
    }
    // Returns only when the rival is searching. By then the old entrance news is gone too, so a
    // later Hears for it means the end of this match.
    void LetHimSearch(MATCH_TYPE wanted, const char* how) {
        WriteFile(folder.path / "order", Format("{0} {1}", int(wanted), how));
        rename(folder.path / "order", folder.path / "order.txt");
        ASSERT_TRUE(Hears("search"));
    }
};
} // namespace

TEST_F(DISABLED_Rival, Obeys) {
    for (std::string end;;) {
        // The first time the end is empty. Later it is what PlayOn has read, so a line may be:
        // entrance 1 0 27 lost.
        Tell("entrance " + Books() + " " + end);
        ASSERT_TRUE(LiveUntil([&] { return exists(shared / "order.txt"); }));
        std::istringstream order(ReadFile(shared / "order.txt"));
        remove(shared / "order.txt");
        int wanted = 0;
        std::string how;
        order >> wanted >> how;
        GoTo(MATCH_TYPE(wanted));
        const auto matches = [] { return UserDataManager::Get()->userInfoData->totalMatchings; };
        const int before = matches();
        Choose("対戦");
        end = PlayOn([&] {
            if (const std::string moment = Moment(); !moment.empty()) Tell(moment);
            if (how == "fights") DragACardEachSecond();
        });
        // Who has lost his connection knows it a second before the server gives the match up, and writes it down.
        if (end.starts_with("通信")) LiveUntil([&] { return Books(), matches() > before; });
    }
}

// Both see what the match was worth, each his own.
TEST_F(Rivals, FightInAllKindsOfMatches) {
    struct Kind {
        MATCH_TYPE type;
        const char *won, *lost;
    };
    // A class victory shows the larger number: its 100 points fill the first class, and the next
    // one takes 200. A defeat leaves all 100 of the first to go.
    const Kind kinds[] = {
        {CLASS_MATCH, "あと200", "あと100"}, {CUP_MATCH, "1戦1勝0敗", "1戦0勝1敗"}, {REWARD_MATCH, "2勝目", "1勝目"}};
    Invite();
    int fought = 0, won = 0;
    for (auto& kind : kinds) {
        GoTo(kind.type);
        LetHimSearch(kind.type, "fights");
        Choose("対戦");
        const std::string end = PlayOn([this] { DragACardEachSecond(); });
        ASSERT_TRUE(end == "won" || end == "lost") << end;
        EXPECT_TRUE(Shows(end == "won" ? kind.won : kind.lost));
        ++fought, won += end == "won";
        EXPECT_TRUE(Books().starts_with(Format("{0} {1} ", fought, won)));
        ASSERT_TRUE(Hears(Format("entrance {0} {1} ", fought, fought - won))) << News();
        EXPECT_TRUE(News().ends_with(end == "won" ? "lost" : "won"));
    }
}

// After an error, the game leads a player to the title who can't tap anything. One who waits for the other player
// stays.
TEST_F(Rivals, WaitForEachOtherAfterAnError) {
    Kesh::Log::HearEngine();
    Invite();
    LetHimSearch(CLASS_MATCH, "stands");
    Choose("対戦");
    bool hasWaited = false;
    const std::string end = PlayOn([&] {
        if (!hasWaited && Shows("対戦相手が見つかりました")) {
            hasWaited = true;
            // The rival stands still before the battle, so this game has to wait for him with its
            // error. Thirty frames of half a second pass, and it must not go to the title
            // meanwhile.
            rival->Freeze();
            EXPECT_TRUE(LiveUntil([] { return bool(Battle()); }));
            MeetError();
            Step(30, 0.5f);
            rival->Thaw();
        }
        if (Moment() == "battle")
            Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
    });
    EXPECT_EQ(end, "won");
    EXPECT_TRUE(Hears("entrance"));
}

// One story on both sides, and in the server's books.
TEST_F(Rivals, PartAtAnyMoment) {
    enum How { killed, frozen, frozenForLong, cutOff };
    static constexpr const char *gone = "切断されました", *cut = "通信が切断されました。",
                                *nobody = "対戦相手が見つかりませんでした";
    // The moment is where this player is when they part, except for search, where the rival is
    // lost before this one begins. What the others read is compared with the end of the rival's
    // news; for a killed one it is empty and fits anything.
    struct Parting {
        const char* moment;
        How how;
        const char *own, *others; // what they read at the end
        bool isUsual = false;
    };
    // A short freeze spoils nothing. A cut, a kill or a long freeze undoes the match up to
    // loading, without payment; from the opening on, whoever stays has won. The usual ones run
    // each time, the rest only with PARTINGS set to all.
    static constexpr Parting partings[] = {
        {"search", cutOff, nobody, gone, true},
        {"search", frozen, "won", "lost"},
        {"search", frozenForLong, nobody, gone},
        {"search", killed, nobody, ""},
        {"loading", cutOff, gone, gone},
        {"loading", frozen, "won", "lost"},
        {"loading", frozenForLong, gone, gone},
        {"loading", killed, gone, "", true},
        {"opening", cutOff, "won", cut},
        {"opening", frozen, "won", "lost"},
        {"opening", frozenForLong, "won", cut, true},
        {"opening", killed, "won", ""},
        {"battle", cutOff, "won", cut},
        {"battle", frozen, "won", "lost", true},
        {"battle", frozenForLong, "won", cut},
        {"battle", killed, "won", "", true},
        {"result", cutOff, "won", "lost", true},
        {"result", frozen, "won", "lost"},
        {"result", frozenForLong, "won", "lost"},
        {"result", killed, "won", ""},
    };
    const bool isAll = OtherTest::Told("PARTINGS") == "all";
    Client somebody(server.address);
    somebody.Enter();
    const std::string place =
        somebody.Ask("/classmatch/matching", "class_match_id=10002&deck_no=1")["path_name"].Text();
    // The address of the battle server comes from a matching request by a third player, as the
    // relay needs it before either of the two has searched.
    Relay relay(place, false); // the rival's
    size_t lines = 0;
    int hour = 13, fought = 0; // the clock only goes on

    for (auto& [moment, how, own, others, isUsual] : partings) {
        if (!isAll && !isUsual) continue;
        SCOPED_TRACE(Format("{0}, {1}", moment, int(how)));
        // Both have all their AP again.
        server.Change(Format(R"({{"now": "2019-05-{0} {1:00}:00:00", "battle_server": "{2}"}})", 20 + hour / 24,
            hour % 24, relay.address));
        ++hour;
        if (!rival || rival->IsOver()) Invite();
        const std::string before = Books();
        LetHimSearch(CLASS_MATCH, "stands");
        const size_t line = lines++;
        // The rival is connected through the relay by now. This player goes straight to the
        // server, so a cut meets only the rival.
        server.Change(Format(R"({{"battle_server": "{0}"}})", place));

        const auto part = [&] {
            rival->Freeze();
            if (moment == std::string("loading")) LiveUntil([] { return bool(Battle()); }), Step(30); // he has not
            if (how == killed) rival->Kill();
            if (how == frozen) LiveFor(isAll ? 5 : 1);
            if (how == frozenForLong) LiveFor(35); // the server hangs up on who is silent for 30 s
            if (how == cutOff) relay.Cut(line);
            rival->Thaw();
        };
        // Once both search they are matched and past this moment, so the rival is lost before the
        // button is pressed.
        bool isParted = moment == std::string("search");
        if (isParted) part();
        Choose("対戦");
        const std::string end = PlayOn([&] {
            const std::string now = Moment();
            // Moment() says loading only once the battle exists here. The words come earlier, in
            // time to stop the rival before he has loaded.
            const bool isNow = moment == std::string("loading") ? Shows("対戦相手が見つかりました") : now == moment;
            if (!isParted && isNow) isParted = true, part();
            // For result the victory has to come first and the parting after it; in the other
            // cases it is the other way round.
            if (now == "battle" && (isParted || moment == std::string("result")))
                Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
        });
        EXPECT_EQ(end, own);
        if (rival->IsOver()) {
            EXPECT_EQ(how, killed) << "he was not to end with " << rival->End();
            Invite();
        }
        ASSERT_TRUE(Hears("entrance"));
        EXPECT_TRUE(News().ends_with(others)) << News();
        const bool isFought = end == "won";
        fought += isFought;
        EXPECT_TRUE(Books().starts_with(Format("{0} {0} ", fought)));
        // A match costs 3 AP, so paying for one that was not fought would leave 27, which does not
        // begin with 3.
        EXPECT_TRUE(News().starts_with(Format("entrance {0} 0 {1}", fought, isFought ? "" : "3"))) << "30 AP are all";
        if (!isFought) EXPECT_EQ(Books(), before);
    }
}
