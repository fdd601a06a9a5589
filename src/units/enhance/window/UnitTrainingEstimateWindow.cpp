/*
 * Compares a unit before and after training, and later plays the gain as a running gauge with
 * sound. SetTrainingResult starts a tween whose steps go through ShowProgress, which redraws the
 * estimate and celebrates new levels. The looping sound ends with the tween or when the window is
 * disabled.
 */
#include "units/enhance/window/UnitTrainingEstimateWindow.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(UnitTrainingEstimateWindow)

void UnitTrainingEstimateWindow::SetEstimateStatus(const UnitIconStatus& baseUnit, int addExp) {
    const auto* master = baseUnit.GetMasterCharacterData();
    if (!master) return;
    _before.Show(*master, baseUnit.exp, baseUnit.exp);
    _after.Show(*master, baseUnit.exp + addExp, baseUnit.exp);
}

void UnitTrainingEstimateWindow::SetMoney(int costMoney, int possessionMoney) {
    _moneyWindow->SetNeedMoneyMode(true);
    _moneyWindow->SetMoney(costMoney, possessionMoney, true, "強化に必要なゴールド");
}

void UnitTrainingEstimateWindow::SetTrainingResult(
    const UnitIconStatus& baseUnit, int addExp, Action<> completedCallback) {
    constexpr float seconds = 5;
    Kesh::Util::DestroyAllChildren(_lvUpContainer);
    // Kept as a member because the steps of the tween need it after this call has returned.
    _baseUnit = baseUnit;
    _lastLv = baseUnit.lvNow;
    SetEstimateStatus(baseUnit, 0);
    // A loop still playing must end before its serial is overwritten, or nothing could stop it any
    // more.
    StopGaugeSound();
    _gaugeSeSerial = SoundUISE::PlayLoopSe(SEID::GAUGE_UP);
    _progressTweener =
        Tween::Whole(Ref(this), "result", 0, addExp, seconds, [this](int64_t exp) { ShowProgress(int(exp)); });
    _progressTweener.SetEase(Ease::linear).OnComplete(Action(this, [this, completedCallback] {
        StopGaugeSound();
        completedCallback();
    }));
}

void UnitTrainingEstimateWindow::ShowProgress(int exp) {
    SetEstimateStatus(_baseUnit, exp);
    const auto* master = _baseUnit.GetMasterCharacterData();
    const int reached = master ? master->GetUnitLv(_baseUnit.exp + exp) : 0;
    // One step can pass several levels: from 3 to 6 gives a single effect and sound, and later
    // steps at 6 give none.
    if (reached <= _lastLv) return;
    _lastLv = reached;
    Kesh::SoundUtil::Stop(_levelSeSerial); // low levels follow each other faster than it ends
    _levelSeSerial = Kesh::SoundUtil::PlaySE(SoundUISE::Get()->GetSe(SEID::LV_UP));
    Kesh::Util::DestroyAllChildren(_lvUpContainer);
    _lvUpObject->Make(_lvUpContainer);
}

void UnitTrainingEstimateWindow::StopGaugeSound() {
    // The serial is given up at once, so a second call, as on disabling after completion, doesn't
    // stop the same one again.
    Kesh::SoundUtil::Stop(std::exchange(_gaugeSeSerial, -1));
}

} // namespace Game
