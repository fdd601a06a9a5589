#include "app/scene/Root.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenPlayer.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- a frame
void BattleScene::OnFrame() {
    dateTimeNow = Clock::Now();
    if (!isStart) return;
    if (!GameSocket::IsNetworkMatch()) (*enemyLogic)->PlayAuto(false);
    if (winnerState == WINNER_STATE::NON) {
        PollingTimer();
        DispTimeRemain(-1);
        DispWarning();
    }
    SpecialObject::RenewAuras();
    CheckHandHint();
}

// The hand asks to be taken when nobody has touched it for a while.
void BattleScene::CheckHandHint() {
    const bool isBusy = std::ranges::any_of(deck_list, [](auto& card) { return card->checkTouchCard(); });
    for (auto& card : deck_list) card->moveTouchCard(!isBusy);
}

// ---- the clock
void BattleScene::DispTimeRemain(int time) {
    const Clock::Time now = *dateTimeNow;
    if (time >= 0) {
        start_timer = now;
        game_timer = now + std::chrono::seconds(time);
        last_time = time;
        Util::Find(UICanvas, "TimeRemain")->SetActive(true);
        SetTimeClockHands(time, time);
    }
    const int seconds = std::max(0, int(std::chrono::duration_cast<std::chrono::seconds>(game_timer - now).count()));
    if (seconds != dispTimeRemain) {
        ShowTime(seconds);
        TurnClockRing(seconds);
        dispTimeRemain = seconds;
    }
    if (seconds >= last_time) return;
    last_time = seconds;
    (*clientSocket)->SendTimeSync(last_time);
    if (last_time == 0) (*clientSocket)->SendTimeUp();
}

// The last seconds are counted aloud.
void BattleScene::ShowTime(int seconds) {
    constexpr int hurry = 30, countdown = 10;
    const auto text = Util::FindAndGetComponent<Text>(UICanvas, "TimeRemain/TimeText");
    text->text = Format("{0}:{1:00}", seconds / 60, seconds % 60);
    const bool isShort = seconds <= countdown;
    text->color = isShort ? Color{1, 0.45f, 0.4f} : Color();
    if (seconds == hurry) SoundUISE::PlaySe("ID_SE_055");
    if (!isShort || seconds == 0) return;
    SoundUISE::PlaySe("ID_SE_054");
    text->Object()->SetScale({1.5f, 1.5f, 1});
    Tween::Scale(text->Object(), 1, 0.3f);
}

// The hand goes round once in `duration` seconds; with 0 it goes on as it does.
void BattleScene::SetTimeClockHands(int remain, int duration) {
    const auto hands = Util::Find(UICanvas, "TimeRemain/OverLayer_effect");
    hands->SetActive(remain > 0);
    Util::Find(hands, "gauge_clockhands2")->SetActive(false);
    if (duration <= 0) return;
    const auto hand = Util::FindAndGetComponent<TweenPlayer>(hands, "gauge_clockhands1");
    time_limit = duration;
    hand->seconds = float(duration);
    hand->loops = 0;
    hand->Play();
}

// It consists of two halves, of which the right one empties last.
void BattleScene::TurnClockRing(int seconds) {
    const float angle = 360 * std::min(1.f, float(seconds) / float(time_limit));
    const auto turn = [&](std::string_view half, float by) {
        Util::Find(UICanvas, Format("TimeRemain/OverLayer_effect/{0}/Arc", half))->SetAngles({0, 0, by});
    };
    turn("Right", 180 - std::min(angle, 180.f));
    turn("Left", 360 - std::max(angle, 180.f));
}

// The other player's clock is ahead, and has just come to this second. Ours comes there, too, and has nearly all of it
// left: else the next frame would show one less, and put the other clock forward in its turn.
void BattleScene::RecvTimeSync(const GameSocket::SendDataTimeSync& packet) {
    if (packet.remain_time >= last_time) return;
    constexpr auto restOfSecond = std::chrono::microseconds(999'999);
    game_timer = *dateTimeNow + std::chrono::seconds(packet.remain_time) + restOfSecond;
    DispTimeRemain(-1);
    SetTimeClockHands(last_time, 0);
}

static float PartOf(const HpInfo& hp) {
    return hp.GetMaxLife() < 1 ? 0 : float(hp.GetCurrentLife()) / float(hp.GetMaxLife());
}

// Between two players the server decides.
void BattleScene::RecvTimeUp(const GameSocket::ClientDataBase&) {
    if (GameSocket::IsNetworkMatch()) return;
    const float own = PartOf(*UserHp), other = PartOf(*EnemyHp);
    own > other ? DispWinnerDialog() : own < other ? DispLoserDialog() : DispDrawDialog();
    (*enemyLogic)->PlayEnd();
}

// ---- few HP
void BattleScene::ShowWarning(bool enemy) {
    const auto& hp = enemy ? *EnemyHp : *UserHp;
    const int now = hp.GetCurrentLife(), most = hp.GetMaxLife();
    const int level = most < 1 || now * 4 > most ? 0 : now * 6 > most ? 1 : now * 10 > most ? 2 : 3;
    if (std::exchange(warning[enemy], level) == level) return;
    floors[enemy]->SetActive(level > 0);
    for (int i = 1; i <= 3; ++i) Util::Find(floors[enemy], Format("bg_floorgauge{0}", i))->SetActive(i == level);
}

// A side without HP has lost, as long as the computer plays.
void BattleScene::DispWarning() {
    ShowWarning(false);
    ShowWarning(true);
    if (!(*enemyLogic)->GetPlaying()) return;
    if (UserHp->GetCurrentLife() < 1)
        DispLoserDialog();
    else if (EnemyHp->GetCurrentLife() < 1)
        DispWinnerDialog();
    else
        return;
    (*enemyLogic)->PlayEnd();
}

} // namespace Game
