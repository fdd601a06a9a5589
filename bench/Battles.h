#pragma once
#include "../tests/harness/BattlePlayer.h"
#include "Program.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Screen.h"
#include "engine/scene/SceneLoad.h"
#include "engine/storage/BundleCache.h"
#include "server/api/ServerApiManager.h"
#include "server/battle/GameSocketResults.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

#include <ctime>
#include <filesystem>
#include <thread>

// Battles against the computer, without a window and as fast as this machine can.
namespace Game::Battles {

// What loads has a thousandth of a second in each frame to get on.
inline void StepUntil(const std::function<bool()>& isOver, bool isLoading = true) {
    for (int frame = 0; !isOver(); ++frame) {
        Check(frame < 100'000, "it never ends");
        GameLoop::Advance(1 / 60.f);
        if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

inline void LogIn(const std::string& address, const std::filesystem::path& folder) {
    Settings::Read("", {"--content-host", address});
    UserSaveData::Open(folder);
    BundleCache::Open(folder / "bundles");
    Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
    GameLoop::Start("build/content/builtin", "TitleScene");
    StepUntil([] { return bool(*SceneBase::scene); });
    Watched here;
    bool isIn = false, isAsked = false;
    ServerApiManager::Get()->StartRoutine(ServerApiManager::Get()->TestLoginAndGetData({&here, [&] { isIn = true; }}));
    StepUntil([&] { return isIn && !Root::Get()->taskRootNode->nowTransition(); });
    ServerApiManager::Get()->StartRoutine(
        UserDataManager::Get()->RequestSupportListData({&here, [&](bool) { isAsked = true; }}));
    StepUntil([&] { return isAsked; });
}

// Logs in for this work; false when it or something else went wrong.
inline bool Run(const std::function<void()>& work) {
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    });
    setenv("TZ", "JST-9", 1);
    Screen::SetSize({90, 160}); // nobody looks: small pictures load sooner
    std::string folder = std::filesystem::temp_directory_path() / "battle-XXXXXX";
    const bool isWell = Guard([&] {
        Check(mkdtemp(folder.data()), "no folder for the files");
        Program server({Program::Folder() / "localserver", "--port", "0", "--change",
            R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})"});
        LogIn(server.LineWith("http://"), folder);
        work();
        GameLoop::End();
    });
    std::filesystem::remove_all(folder);
    return isWell;
}

struct Quest {
    std::string name;
    int level = 0, skillLevel = 0;
    Shared<QuestSendData> data;
};

// What an ordinary player has when he comes to a quest of this level: the root of his units' HP times their ATK, with
// all that stands behind them. It was measured in whole lives, and moves little when a quest does.
inline double UsualForce(int level) {
    return 2200 + 48 * level;
}

// A unit that somebody may have, before it evolves.
template <class Test> const MasterCharacterCardData* AnyKind(Test&& test) {
    const auto& kinds = MasterDataManager::Get()->masterCharacterListData->cardList;
    while (true) {
        const auto& kind = kinds[size_t(Random::Range(0, int(kinds.size())))];
        if (kind.unitType == UNIT_TYPE::NORMAL_UNIT && kind.albumId > 0 && kind.evolutionLv == 0 && test(kind))
            return &kind;
    }
}

// Five units of any kind, trained until they are as strong as that.
inline void MakeDeck(const Quest& quest) {
    static constexpr std::array rarities = {RARITY::SSR, RARITY::SSR, RARITY::SR, RARITY::SR, RARITY::SR};
    const auto user = UserDataManager::Get();
    auto& units = user->characterListData->characterList;
    units.clear();
    const auto deck = user->GetCurrentDeck();
    deck->leaderIdx = 0;
    deck->supporterIdx = -1;
    std::vector<const MasterCharacterCardData*> chosen;
    for (RARITY rarity : rarities) chosen.push_back(AnyKind([&](auto& kind) { return kind.rarity == rarity; }));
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

struct Fight {
    bool isWon = false;
    double seconds = 0, cost = 0;   // of the battle, and of a core
    double unhurt = 0;              // seconds until the player is hit
    double left = 0, leftToFoe = 0; // what part of the HP at the end
};

// An ordinary player with the deck that he has, who takes so many seconds for a card.
inline Fight Play(const Quest& quest, float pause) {
    Fight fight;
    BattlePlayer player(true, pause);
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
                const auto& foe = *BattleScene::GetScene()->EnemyHp;
                if (fight.unhurt == 0 && hp.GetCurrentLife() < hp.GetMaxLife())
                    fight.unhurt = fight.seconds + Clock::GameSeconds() - begin;
                fight.left = double(hp.GetCurrentLife()) / hp.GetMaxLife();
                fight.leftToFoe = double(foe.GetCurrentLife()) / foe.GetMaxLife();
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

// With any deck for this level, and some practice by then.
inline Fight PlayAsUsual(const Quest& quest) {
    MakeDeck(quest);
    return Play(quest, 3 - 0.7f * std::min(1.f, float(quest.level) / 40)); // three seconds for a card at first
}

} // namespace Game::Battles
