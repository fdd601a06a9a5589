// Fights quests against the computer, as fast as this machine can: how many seconds of battle fit into one second of
// one core, without loading and drawing. --tell says how hard they are for an ordinary player with the units that he
// has by then, those of events and weekdays, too: for who has come to their level in the story. --quest 20001 tells of
// the sections of that area alone, --quest 20001/2 of one. --newcomer says how the first ones go for somebody who has
// just begun. --rounds 20 fights each so often.
#include "../tests/harness/BattlePlayer.h"
#include "Program.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Screen.h"
#include "engine/scene/SceneLoad.h"
#include "engine/storage/BundleCache.h"
#include "engine/storage/KeyValueStore.h"
#include "server/api/ServerApiManager.h"
#include "server/battle/GameSocketResults.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

#include <ctime>
#include <filesystem>
#include <fstream>
#include <thread>

namespace fs = std::filesystem;
using namespace Game;

namespace {
constexpr float frameLength = 1 / 60.f;

// What loads has a thousandth of a second in each frame to get on.
void StepUntil(const std::function<bool()>& isOver, bool isLoading = true) {
    for (int frame = 0; !isOver(); ++frame) {
        Check(frame < 100'000, "it never ends");
        GameLoop::Advance(frameLength);
        if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

void LogIn(const std::string& address, const fs::path& folder) {
    Settings::Read("", {"--content-host", address});
    KeyValueStore::Open(folder);
    BundleCache::Open(folder / "bundles");
    Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
    GameLoop::Start("build/content/builtin", "TitleScene");
    StepUntil([] { return bool(*SceneBase::scene); });
    Watched here;
    bool isIn = false;
    ServerApiManager::Get()->StartRoutine(ServerApiManager::Get()->TestLoginAndGetData({&here, [&] { isIn = true; }}));
    StepUntil([&] { return isIn && !Root::Get()->taskRootNode->nowTransition(); });
}

struct Quest {
    std::string name;
    int level = 0, skillLevel = 0;
    Shared<QuestSendData> data;
};

Quest ReadQuest(Value area, Value section) {
    const Shared<QuestSendData> data = std::make_shared<QuestSendData>();
    data->questAreaData = std::make_shared<QuestAreaData>(FromJson<QuestAreaDataResponse>(area));
    data->questSectionData = std::make_shared<QuestSectionData>(FromJson<QuestSectionDataResponse>(section));
    QuestStartResponse start;
    for (Value deck : section.Find("server").Find("enemy_deck_list"))
        start.enemy_deck_list.push_back(FromJson<QuestEnemyDeckDataResponse>(deck));
    start.enemy_deck_count = int(start.enemy_deck_list.size());
    data->questStartData = std::make_shared<QuestStartData>(start);
    const auto& leader = start.enemy_deck_list.at(0).enemy_card_list.at(0);
    return {fmt::format("{}/{}", data->GetQuestId(), data->GetQuestSectionId()), leader.character_level,
        leader.skill1_level, data};
}

// Every section of these lists, open or not.
std::vector<Quest> QuestsOf(const std::vector<const char*>& lists) {
    std::ifstream file("build/content/server/quest.json");
    const auto document = Document::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    std::vector<Quest> quests;
    for (const char* list : lists)
        for (Value area : document->Root().Find(list))
            for (Value section : area.Find("section_list")) quests.push_back(ReadQuest(area, section));
    return quests;
}

// What an ordinary player has when he comes to a quest of this level: the root of his units' HP times their ATK, with
// all that stands behind them. It was measured in whole lives, and moves little when a quest does.
double UsualForce(int level) {
    return 2200 + 48 * level;
}

// Five units of any kind, trained until they are as strong as that.
void MakeDeck(const Quest& quest) {
    static constexpr std::array rarities = {RARITY::SSR, RARITY::SSR, RARITY::SR, RARITY::SR, RARITY::SR};
    const auto& kinds = MasterDataManager::Get()->masterCharacterListData->cardList;
    const auto user = UserDataManager::Get();
    auto& units = user->characterListData->characterList;
    units.clear();
    const auto deck = user->GetCurrentDeck();
    deck->leaderIdx = 0;
    deck->supporterIdx = -1;
    std::vector<const MasterCharacterCardData*> chosen;
    while (chosen.size() < rarities.size()) {
        const auto& kind = kinds[size_t(Random::Range(0, int(kinds.size())))];
        if (kind.unitType == UNIT_TYPE::NORMAL_UNIT && kind.albumId > 0 && kind.evolutionLv == 0 &&
            kind.rarity == rarities[chosen.size()])
            chosen.push_back(&kind);
    }
    int level = 0;
    for (double force = 0; force < UsualForce(quest.level) && level < 60;) {
        ++level;
        double hp = 0, attack = 0;
        for (auto* kind : chosen) {
            const UnitStatus status = kind->GetUnitStatus(std::min(level, kind->maxLv));
            hp += status.hpMax, attack += status.atk;
        }
        force = std::sqrt(hp * attack);
    }
    for (auto* kind : chosen) {
        auto& unit = units.emplace_back(UserCharacterCardData::GetDummyData(*kind, std::min(level, kind->maxLv)));
        unit->skillLv.fill(quest.skillLevel);
        deck->members[units.size() - 1] = unit->userCharacterId = int64_t(units.size());
    }
}

// What the queen of a country gives, as it comes, and whoever lends a unit.
void MakeFirstDeck(int country) {
    std::ifstream file("build/content/server/account.json");
    const auto document = Document::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    const auto user = UserDataManager::Get();
    auto& units = user->characterListData->characterList;
    units.clear();
    const auto deck = user->GetCurrentDeck();
    for (Value id : document->Root().Find("first_gift").Find("character_card_list").Find(std::to_string(country))) {
        auto& unit = units.emplace_back(
            UserCharacterCardData::GetDummyData(*MasterDataManager::GetMasterCharacterData(int(id.Integer())), 1));
        deck->members[units.size() - 1] = unit->userCharacterId = int64_t(units.size());
    }
    const auto& others = user->supporterListData->supporterList;
    user->selectedSupporterData = others.at(size_t(Random::Range(0, int(others.size()))));
    deck->leaderIdx = 0;
    deck->supporterIdx = 4;
}

struct Fight {
    bool isWon = false;
    double seconds = 0, cost = 0; // of the battle, and of a core
    double unhurt = 0, left = 0;  // seconds until the player is hit, and what part of the HP is left at the end
};

Fight Play(const Quest& quest, int country) {
    Fight fight;
    country ? MakeFirstDeck(country) : MakeDeck(quest);
    const float practice = std::min(1.f, float(quest.level) / 40); // three seconds for a card at first
    BattlePlayer player(true, country ? 3.5f : 3 - 0.7f * practice);
    auto& result = *GameSocket::battleResultData;
    for (int wave = 0; wave < quest.data->questStartData->enemyDeckCount; ++wave) {
        quest.data->waveCount = wave;
        Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
        const auto before = BattleScene::GetScene();
        Root::Get()->LoadingMoveTask<BattleSceneTask>(quest.data);
        StepUntil([&] {
            return BattleScene::GetScene() && BattleScene::GetScene() != before &&
                   !Root::Get()->taskRootNode->nowTransition();
        });
        StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }, false);
        const std::clock_t start = std::clock();
        const double begin = Clock::GameSeconds();
        StepUntil(
            [&] {
                player.Play();
                const auto& hp = *BattleScene::GetScene()->UserHp;
                if (fight.unhurt == 0 && hp.GetCurrentLife() < hp.GetMaxLife())
                    fight.unhurt = fight.seconds + Clock::GameSeconds() - begin;
                fight.left = double(hp.GetCurrentLife()) / hp.GetMaxLife();
                return result->state != GameSocket::BattleState::NONE;
            },
            false);
        fight.cost += double(std::clock() - start) / CLOCKS_PER_SEC;
        fight.seconds += Clock::GameSeconds() - begin;
        fight.isWon = result->state == GameSocket::BattleState::WIN;
        if (!fight.isWon) break;
    }
    return fight;
}

struct Wish {
    int rounds = 1;
    bool isTold = false, isNewcomer = false;
    std::string quest; // "20001", "20001/2"; all without one
};

std::vector<Quest> QuestsFor(const Wish& wish) {
    if (!wish.isTold) return QuestsOf({"main_quest_list"}); // what is measured stays the same
    auto quests = QuestsOf({"main_quest_list", "event_quest_list", "week_quest_list"});
    if (wish.isNewcomer) quests.resize(6); // the tutorial's, the first area, and one more
    if (wish.quest.empty()) return quests;
    std::erase_if(quests, [&](auto& quest) { return !(quest.name + "/").starts_with(wish.quest + "/"); });
    Check(!quests.empty(), "there is no quest " + wish.quest);
    return quests;
}

Results Measure(const Wish& wish) {
    int battles = 0, won = 0;
    double seconds = 0, cost = 0;
    std::vector<double> lengths;
    auto quests = QuestsFor(wish);
    quests.resize(Enough(quests.size()));
    for (auto& quest : quests) {
        int wonHere = 0;
        std::vector<double> here, unhurt, left;
        for (int round = 0; round < wish.rounds; ++round) {
            const Fight fight = Play(quest, wish.isNewcomer ? 1 + round % 5 : 0);
            wonHere += fight.isWon;
            here.push_back(fight.seconds);
            unhurt.push_back(fight.unhurt > 0 ? fight.unhurt : fight.seconds);
            left.push_back(fight.left);
            seconds += fight.seconds;
            cost += fight.cost;
        }
        if (wish.isTold)
            fmt::print(stderr, "{:8} level {:2} won {:3}/{} in {:.0f} s, hit after {:.0f} s, {:.0f}% of the HP left\n",
                quest.name, quest.level, wonHere, wish.rounds, Median(here), Median(unhurt), 100 * Median(left));
        battles += wish.rounds;
        won += wonHere;
        lengths.insert(lengths.end(), here.begin(), here.end());
    }
    return {{"speed", seconds / cost}, {"battles", battles}, {"won", won}, {"median_length", Median(lengths)}};
}
} // namespace

int main(int count, char** arguments) {
    bool asJson = false;
    Wish wish;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--json") asJson = true;
        if (word == "--tell") wish.isTold = true;
        if (word == "--newcomer") wish.isNewcomer = wish.isTold = true;
        if (word == "--rounds" && i + 1 < count) wish.rounds = std::atoi(arguments[++i]);
        if (word == "--quest" && i + 1 < count) wish.isTold = true, wish.quest = arguments[++i];
    }
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    });
    setenv("TZ", "JST-9", 1);
    Screen::SetSize({90, 160}); // nobody looks: small pictures load sooner
    const fs::path programs = Program::Folder();
    std::string folder = fs::temp_directory_path() / "battle-XXXXXX";
    Results results;
    const bool isWell = Guard([&] {
        Check(mkdtemp(folder.data()), "no folder for the files");
        Program server({programs / "localserver", "--port", "0", "--change",
            R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})"});
        LogIn(server.LineWith("http://"), folder);
        Watched here;
        bool isAsked = false;
        ServerApiManager::Get()->StartRoutine(
            UserDataManager::Get()->RequestSupportListData({&here, [&](bool) { isAsked = true; }}));
        StepUntil([&] { return isAsked; });
        results = Measure(wish);
        GameLoop::End();
    });
    fs::remove_all(folder);
    if (isWell) Print(results, asJson);
    return isWell ? 0 : 1;
}
