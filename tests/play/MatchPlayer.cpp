/*
 * Plays through matches by what is on the screen, from the home screen to a battle and back to the
 * entrance. A step expects the screen that the one before it has left, so they have to be called
 * in that order. The windows after a battle go through one loop, which taps the next button until
 * a given sight is reached. Matches of the past skip the screen and go to the server as requests.
 */
#include "MatchPlayer.h"
#include "engine/scene/Scenes.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/battle/GameSocket.h"

using namespace Game;

void MatchPlayer::OpenTypes() {
    Choose("対戦");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Types/List/View/Content")); }));
    Settle();
    Step(30);
    if (Reachable("閉じる")) Choose("閉じる"); // about assist decks, once
    Step(30);
}

void MatchPlayer::OpenEntrance(MATCH_TYPE type, size_t row) {
    constexpr size_t places[] = {1, 0, 2}; // of the types on the screen
    Tap(*Find("Types/List/View/Content")->Child(places[int(type)]));
    Step(30);
    if (type != MATCH_TYPE::CLASS_MATCH) Tap(*Find("Matches/List/View/Content")->Child(row));
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
    Settle();
}

bool MatchPlayer::IsSearching() {
    const auto& socket = *BattleScene::clientSocket;
    return MatchingWaitScene::scene() && socket && socket->IsConnected();
}

void MatchPlayer::MeetComputer() {
    Choose("対戦");
    WaitForOpening();
}

void MatchPlayer::EndBattle(bool isWon) {
    const auto& hp = isWon ? Battle()->EnemyHp : Battle()->UserHp;
    Battle()->SetDamage(hp->GetCurrentLife(), isWon, GameSocket::DamageAttribute::OTHER);
    Step();
    Choose("次へ");
}

void MatchPlayer::GoOnUntil(const std::function<bool()>& reached) {
    const auto goOn = [this] {
        const auto next = [] {
            for (const char* button : {"スキップ", "次へ", "閉じる"})
                if (const auto object = Reachable(button)) return object;
            return Scenes::Find("Window/Touch"); // a great moment closes with a tap anywhere
        };
        if (!next()) return;
        Step(15); // windows grow
        // Looked up a second time, since the button may have moved or gone while the window grew.
        const auto object = next();
        if (!object) return;
        Film(object->Name());
        Tap(*object);
    };
    // What is wanted is asked for before each tap, so its window stays open. The false keeps the
    // waiting going after a tap.
    ASSERT_TRUE(WaitUntil([&] { return reached() || (goOn(), false); }));
}

void MatchPlayer::GoOnTo(const std::string& words) {
    SCOPED_TRACE(words);
    GoOnUntil([&] { return Shows(words); });
    Film(words);
}

void MatchPlayer::ReturnToEntrance() {
    GoOnTo("獲得経験値");
    GoOnUntil([] { return bool(Reachable("とじる")); });
    Choose("とじる");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
    Settle();
}

void MatchPlayer::HasFought(MATCH_TYPE type, int match, const std::string& results) {
    const auto user = UserDataManager::Get();
    for (char result : results) {
        // A match costs 3 AP. The count is fetched again after a recovery and after each match, or
        // Ap() would still give the old one.
        if (Ap() < 3) Run(user->RequestRecoveryAp(1, 0, nullptr)), Run(user->RequestUserInfo(nullptr));
        if (type == MATCH_TYPE::CLASS_MATCH) {
            Run(user->RequestClassMatchCpuStart(match, 1, nullptr));
            Run(user->RequestClassMatchCpuEnd(result - '0', 1, nullptr));
        } else {
            Run(user->RequestCupMatchCpuStart(match, 1, 1, nullptr));
            Run(user->RequestCupMatchCpuEnd(result - '0', 1, nullptr));
        }
        Run(user->RequestUserInfo(nullptr));
    }
}
