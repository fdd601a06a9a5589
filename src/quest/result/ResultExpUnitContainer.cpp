/*
 * Shows one unit of the deck with its closeness to the player, and animates the gain. SetUnit
 * turns level and experience into running totals, before and after; CountDownFriendly tweens
 * between them, and SetFriendlyExp derives level, numbers and effects from each total on the way.
 */
#include "quest/result/ResultExpUnitContainer.h"
#include "engine/data/Format.h"
#include "server/masters/FriendlyConst.h"

namespace Game {
CLASS(ResultExpUnitContainer)

void ResultExpUnitContainer::SetUnit(const UserCharacterCardData& userChara, const DeckFriendlyDataResponse* friendly) {
    _unitIcon->SetStatus(userChara);
    _unitIcon->SwitchUnderStatus(UnitIcon::StatusType::NONE);
    _unitIcon->InitIcon();
    _friendlyView->SetActive(friendly != nullptr);
    if (!friendly) return;
    // Totals run on across levels, so a single tween can pass several level-ups.
    _calcFriendlyExp =
        FriendlyConst::GetTotalExp(friendly->friendly_level_before, friendly->friendly_experience_before);
    _targetFriendlyExp = FriendlyConst::GetTotalExp(friendly->friendly_level, friendly->friendly_experience);
    // Set before the first display, which would otherwise take the starting level for a rise and
    // play the effect.
    _lastFriendlyLv = friendly->friendly_level_before;
    SetFriendlyExp(_calcFriendlyExp);
}

void ResultExpUnitContainer::SetFriendlyExp(int totalExp) {
    const int level = FriendlyConst::GetLvFromTotalExp(totalExp);
    const bool isHighest = level >= FriendlyConst::MaxFriendlyLv;
    _lvText->text = std::to_string(level);
    // At the highest level the table of next steps is not asked, and the maximum sign replaces the
    // numbers.
    if (!isHighest)
        _friendlyExpNumText->text = Format(
            "{0}/{1}", FriendlyConst::GetNowLvExp(totalExp), FriendlyConst::_frinedlyLvNextExpTable.at(size_t(level)));
    _friendlyExpNumText->Object()->SetActive(!isHighest);
    _friendlyMax->SetActive(isHighest);
    // The effect plays once for each newly shown level: from 3 to 5 it plays at 4 and again at 5,
    // or only at 5 if a step jumps over 4.
    if (level <= _lastFriendlyLv) return;
    _lastFriendlyLv = level;
    _friendlyLvUp->SetActive(true);
    Tween::Punch(_heart, {0.5f, 0.5f, 0}, 0.5f, 3);
}

void ResultExpUnitContainer::CountDownFriendly(float countDownTime) {
    _friendlyTweener = Tween::Whole(Ref(this), "closeness", _calcFriendlyExp, _targetFriendlyExp, countDownTime,
        [this](int64_t totalExp) { SetFriendlyExp(int(totalExp)); });
    _friendlyTweener.SetEase(Ease::linear);
}

} // namespace Game
