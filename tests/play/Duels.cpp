#include "app/scene/HomeSceneBase.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/storage/BundleCache.h"
#include "harness/BattlePlayer.h"
#include "harness/BattleState.h"
#include "harness/Client.h"
#include "harness/Files.h"
#include "harness/LocalServer.h"
#include "harness/OtherTest.h"
#include "harness/Patience.h"
#include "harness/Relay.h"
#include "harness/SharedTime.h"
#include "harness/TestGame.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/api/ServerApiManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/ClassMatchData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

using namespace Game;

// Two players, each a process, over the real battle server and a bad network. After each packet both must hold the same
// HP, circles and special states. DUELS=500 ./test TwoPlayersAgree plays more of them.

static int Duels() {
    const std::string wanted = OtherTest::Told("DUELS");
    return wanted.empty() ? 15 : std::stoi(wanted);
}

// ---- one of the two, in a process of its own
struct DISABLED_Duelist : TestGame {
    static std::string Told(const char* name) { return OtherTest::Told(name); }

    // A hundred times as fast as it is, but for the wait: the other player may take a while to come.
    void Until(const std::function<bool()>& reached) {
        std::optional<SharedTime> battle;
        const auto live = [&] {
            if (BattleScene::GetScene()) {
                if (!battle) battle.emplace(100);
                GameLoop::Advance(battle->NextFrame());
            } else {
                battle.reset();
                const float seconds = MatchingWaitScene::scene() ? 0.005f : 0.1f;
                KeepPace(seconds);
                GameLoop::Advance(seconds);
                RestAMoment();
            }
        };
        if (!WaitFor(reached, live)) throw FatalError("it never ends");
    }
    void Run(Routine routine) {
        ServerApiManager::Get()->StartRoutine(routine);
        Until([&] { return routine.IsOver(); });
    }

    void Enter() {
        UserSaveData::Open(Told("DUEL_FOLDER"));
        BundleCache::Open(Told("DUEL_BUNDLES"));
        Settings::Read("", {"--content-host", Told("DUEL_SERVER")});
        Screen::SetSize({90, 160}); // small pictures load sooner
        Open("TitleScene");
        Run(ServerApiManager::Get()->TestLoginAndGetData(nullptr));
        UserSaveData::GetUserLocalSetting().currentDeckType = DECK_TYPE::CLASS_MATCH;
        const auto player = UserDataManager::Get();
        Run(player->RequestClassMatchList(nullptr));
        const auto& kinds = MasterDataManager::Get()->masterCharacterListData->cardList;
        for (int i = 0; i < 25; ++i) { // with their skills
            const auto& kind = kinds[size_t(Random::Range(0, int(kinds.size())))];
            if (kind.unitType == UNIT_TYPE::NORMAL_UNIT)
                Run(player->RequestDebugGetCharacter(kind.unitMasterId, nullptr));
        }
        Run(player->RequestUserCharacterListData(nullptr));
    }

    void MakeDeck() {
        const auto player = UserDataManager::Get();
        const auto& units = player->GetUserCharacterList();
        const auto deck = player->GetCurrentDeck();
        deck->members = {};
        for (int slot = 0; slot < 5; ++slot)
            deck->ChangeDeckCharacter(
                ASSIST_TYPE::MAIN, slot, units.at(size_t(Random::Range(0, int(units.size()))))->userCharacterId);
        Run(player->RequestSetDeck(deck, nullptr));
    }

    // False when the other player came too late, and the computer was the opponent. A long match goes on until its time
    // is up, as both think for a minute about each card.
    bool Fight(const std::string& file, bool isLong) {
        const auto player = UserDataManager::Get();
        Run(player->RequestDebugSetFreeStone(1000, nullptr));
        Run(player->RequestRecoveryAp(1, 0, nullptr));
        MakeDeck();
        const auto before = BattleScene::GetScene();
        const int match = player->classMatchListData->classMatchList.at(0)->classMatchId;
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
        std::string told;
        int starts = 0;
        bool isByTime = false;
        *BattleScene::onPacket += {this, [&](const std::string& packet) {
                                       const auto text = FromJson<GameSocket::RecvDataJson>(packet);
                                       if (text.command == "end")
                                           isByTime = FromJson<GameSocket::RecvEndData>(packet).win_reason == 3;
                                       if (text.json.find("delay_start") != text.json.npos) ++starts;
                                       if (starts < 2 || (text.user_unique_name.empty() && text.command != "time_sync"))
                                           return;
                                       const bool isFirst = Told("DUEL_PLAYER") == "1";
                                       told += text.command + " " + text.json + " / " + BattleState(!isFirst) + " / " +
                                               BattleState(isFirst) + "\n";
                                   }};
        BattlePlayer mind(Random::Range(0, 4) > 0, isLong ? 60 : 1);
        Until([&] {
            mind.Play();
            const auto battle = BattleScene::GetScene();
            return battle && battle != before && battle->winnerState != BattleScene::WINNER_STATE::NON;
        });
        WriteFile(file, told);
        if (isByTime) WriteFile(file + " seconds", std::to_string(*BattleScene::totalTime));
        BattleScene::onPacket->Clear();
        return GameSocket::IsNetworkMatch();
    }
};

TEST_F(DISABLED_Duelist, Plays) {
    Random::Seed(uint64_t(std::stoi(Told("DUEL_PLAYER"))));
    Enter();
    Background::SetThreaded(true); // or one frame reads a whole battle, and the server takes him for gone
    for (int i = 0; i < Duels();) i += Fight(Told("DUEL_FOLDER") + "/" + std::to_string(i), i % 5 == 4);
}

// ---- and who watches them
TEST(Duels, TwoPlayersAgree) {
    setenv("TZ", "JST-9", 1);
    const TestFolder folder;
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    server.Change(R"({"skip_tutorial": true, "debug_paths": true, "now": "2019-05-20 12:00:00", )"
                  R"("battle_seconds": {"ahead": 300}})");
    Client client(server.address);
    client.Enter();
    const auto matches = client.Ask("/classmatch/list");
    const std::string match = matches["classmatch_list"].At(0).Find("class_match_id").Text();
    const Relay relay(client.Ask("/classmatch/matching", "deck_no=1&class_match_id=" + match)["path_name"].Text());
    server.Change(R"({"battle_server": ")" + relay.address + R"("})");

    std::vector<std::unique_ptr<OtherTest>> players;
    for (const std::string number : {"1", "2"}) {
        const std::string own = folder.path / number;
        std::filesystem::create_directories(own);
        players.push_back(std::make_unique<OtherTest>(
            "DISABLED_Duelist.Plays", std::map<std::string, std::string>{{"DUEL_PLAYER", number}, {"DUEL_FOLDER", own},
                                          {"DUEL_BUNDLES", own + "/bundles"}, {"DUEL_SERVER", server.address}}));
    }
    for (auto& player : players) EXPECT_TRUE(player->HasPassed());
    int packets = 0;
    for (int i = 0; i < Duels(); ++i) {
        std::istringstream one(ReadFile(folder.path / "1" / std::to_string(i)));
        std::istringstream other(ReadFile(folder.path / "2" / std::to_string(i)));
        std::string before, mine, theirs;
        for (; std::getline(one, mine) && std::getline(other, theirs) && mine == theirs; ++packets) before = mine;
        if (one && other) EXPECT_EQ(mine, theirs) << "match " << i << " after " << before;

        // The player who opens first has all of the five minutes, and then waits for the server. At this speed, a tenth
        // of a second in which the machine was busy counts as ten.
        int longest = 0;
        for (const char* player : {"1", "2"})
            longest =
                std::max(longest, atoi(ReadFile(folder.path / player / (std::to_string(i) + " seconds")).c_str()));
        if (longest > 0) EXPECT_NEAR(longest, 500, 250) << "match " << i;
    }
    EXPECT_GT(packets, 100 * Duels());
}
