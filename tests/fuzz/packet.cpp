#include "../harness/OwnBattle.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"

#include <thread>

using namespace Game;

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

// One battle for all inputs: it takes a while to load.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Report::Listen([](Severity, const std::string&) {});
    Kesh::Log::showErrorMessage = false;
    Background::SetThreaded(false);
    Screen::SetSize({90, 160});
    GameLoop::Start("build/content/builtin", "");
    Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
    static OwnBattle field("build/sanitize/fuzz/bundles");
    for (int frame = 0; frame < 100'000 && !field.IsOpen(); ++frame) {
        GameLoop::Advance(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::microseconds(100)); // for what loads
    }
    Expect(field.IsOpen());
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING; // from now on the other player moves
    return 0;
}

// Whatever the battle server sends, the battle goes on.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Guard([&] { (*BattleScene::clientSocket)->SetRecvData(std::string(reinterpret_cast<const char*>(data), size)); });
    for (int frame = 0; frame < 5; ++frame) GameLoop::Advance(0.2f);
    const auto battle = BattleScene::GetScene();
    Expect(bool(battle));
    battle->winnerState = BattleScene::WINNER_STATE::NON; // it may have ended
    for (auto& hp : {battle->UserHp, battle->EnemyHp}) {
        Expect(hp->GetCurrentLife() >= 0 && hp->GetCurrentLife() <= hp->GetMaxLife());
        hp->InitHpInfo(1000, 1000);
    }
    return 0;
}
