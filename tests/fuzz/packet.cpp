/*
 * Hands the bytes to a running battle as data received from the battle server, then checks that
 * the battle still stands. The game and its field are started once, so each input meets the state
 * that earlier ones left. The field is opened anew when a battle is decided or no longer open.
 */
#include "../harness/OwnBattle.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Background.h"

#include <thread>

using namespace Game;

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

static void StepUntilOpen(const OwnBattle& field) {
    // Loading takes real time, not frames, hence the sleep; the limit turns an endless wait into a
    // trap.
    for (int frame = 0; frame < 100'000 && !field.IsOpen(); ++frame) {
        GameLoop::Advance(1 / 60.f);
        std::this_thread::sleep_for(std::chrono::microseconds(100)); // for what loads
    }
    Expect(field.IsOpen());
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING; // from now on the other player moves
}

static OwnBattle& Begin() {
    Report::Listen([](Severity s, const std::string& t) { if (getenv("TELL")) puts(t.substr(0,200).c_str()); });
    Kesh::Log::showErrorMessage = false;
    Background::SetThreaded(false);
    GameLoop::Start("build/content/builtin", "");
    Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
    // Never deleted, as the static reference below uses it until the process ends.
    auto& field = *new OwnBattle("build/sanitize/fuzz/bundles");
    StepUntilOpen(field);
    return field;
}

// Whatever the battle server sends, the battle goes on.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static OwnBattle& field = Begin();
    Guard([&] { (*BattleScene::clientSocket)->SetRecvData(std::string(reinterpret_cast<const char*>(data), size)); });
    // Five steps of 0.2 make one second of game time.
    for (int frame = 0; frame < 5; ++frame) GameLoop::Advance(0.2f);
    const auto battle = BattleScene::GetScene();
    Expect(bool(battle));
    for (auto& hp : {battle->UserHp, battle->EnemyHp})
        Expect(hp->GetCurrentLife() >= 0 && hp->GetCurrentLife() <= hp->GetMaxLife());
    if (battle->winnerState != BattleScene::WINNER_STATE::NON || !field.IsOpen()) {
        // Solo while the field opens; StepUntilOpen switches back to the network mode.
        Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
        field.Close();
        GameLoop::Advance(0);
        field.Open();
        StepUntilOpen(field);
    }
    return 0;
}
