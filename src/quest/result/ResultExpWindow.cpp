/*
 * Fills the experience screen after a battle and runs its two counts. SetResult shows the state
 * before the battle: rewards, level, gauge and the units of the current deck. The counting
 * routines then move the gauge and the units' closeness, each waiting on a tween that the matching
 * skip method can complete.
 */
#include "quest/result/ResultExpWindow.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "quest/result/ResultExpUnitContainer.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/LoopSe.h"
#include "ui/sound/SEID.h"

#include <algorithm>

namespace Game {
CLASS(ResultExpWindow)

static Until IsOver(Tween tween) {
    // The condition keeps its own copy of the tween, as it is asked again long after this call has
    // returned.
    return {[tween] { return !tween.IsRunning(); }};
}

void ResultExpWindow::SetResult(const QuestResultData& resultData) {
    SetUnit(resultData);
    for (auto* rewards :
        {&resultData.questFirstRewardList, &resultData.questCompleteRewardList, &resultData.questClearRewardList})
        _rewards->Add(*rewards);
    // Counted only after all three lists have been added. Six fit in one row; with a seventh the
    // closeness window below is set to a height of 300.
    const size_t number = _rewards->Object()->ChildCount();
    _rewardWindow->SetActive(resultData.isQuestRewardView && number > 0); // a defeat brings none
    constexpr size_t inARow = 6; // a second row takes its room from what stands below
    if (number > inARow) _friendlyWindow->SetSize({_friendlyWindow->Size().x, 300});
    _userLvNowText->text = std::to_string(resultData.beforeLv);
    _userLvMaxText->text = Format("/{0}", MasterDataManager::Get()->masterUserLevelData->GetMaxLv());
    _userGetExpNumText->text = Format("+{0:#,0}", resultData.getExp);
    // Done and missing experience together make the scale: with 30 done and 70 missing it is 100,
    // and the gauge starts at 0.3.
    _dispExpNext = resultData.beforeExp + resultData.beforeExpNext;
    UpdateExp(resultData.beforeExpNext);
}

void ResultExpWindow::SetUnit(const QuestResultData& resultData) {
    const auto player = UserDataManager::Get();
    const auto deck = player->GetCurrentDeck();
    for (size_t slot = 0; slot < _unitContainers.size(); ++slot) { // without a supporter
        // Without a current deck each place counts as empty and is hidden.
        const auto unit = deck ? player->GetUserCharacterData(deck->members.at(slot)) : nullptr;
        _unitContainers[slot]->Object()->SetActive(bool(unit));
        if (!unit) continue;
        // The response carries the card's id as text, so it is turned into a number before
        // comparing.
        const auto friendly = std::ranges::find_if(resultData.friendlyList, [&](auto& each) {
            return TextTools::ToNumber<int64_t>(each.user_character_card_id) == unit->userCharacterId;
        });
        // The pointer leads into the result's own list; SetUnit reads it during the call and does
        // not keep it.
        _unitContainers[slot]->SetUnit(*unit, friendly == resultData.friendlyList.end() ? nullptr : &*friendly);
    }
}

// ---- experience
void ResultExpWindow::UpdateExp(int rest) {
    _userNextExpNumText->text = Format("{0:#,0}", rest);
    // A scale of 0 would divide by zero, so the gauge is simply full then.
    _userExpGauge->SetGaugeRatio(_dispExpNext > 0 ? float(_dispExpNext - rest) / float(_dispExpNext) : 1);
}

Routine ResultExpWindow::CountDownExpRoutine(int startExp, int targetExp, int nextExp, int targetLv) {
    // The scale must change before the first update, or the gauge would be measured against the
    // previous level.
    _dispExpNext = nextExp;
    UpdateExp(startExp);
    if (startExp != targetExp) {
        const LoopSe counting(SEID::GAUGE_UP);
        _expTweener = Tween::Whole(Ref(this), "experience", startExp, targetExp, _expCountDownTime,
            [this](int64_t rest) { UpdateExp(int(rest)); });
        _expTweener.SetEase(Ease::linear);
        co_await IsOver(_expTweener);
    }
    // Reaching 0 completes a level. A count that ends above 0 leaves the level text alone.
    if (targetExp == 0 && targetLv > 0) _userLvNowText->text = std::to_string(targetLv);
}

// ---- closeness
Routine ResultExpWindow::CountDownFriendlyRoutine() {
    SoundUISE::PlaySe(SEID::FRIENDLY_CHARGE);
    for (auto& unit : _unitContainers) unit->CountDownFriendly(_friendlyCountDownTime);
    // One empty delay, as long as the units' own tweens, stands for all of them, so a single wait
    // is enough.
    _friendlyTweener = Tween::Delay(Ref(this), _friendlyCountDownTime, nullptr);
    co_await IsOver(_friendlyTweener);
}

void ResultExpWindow::SkipCountDownFriendly() {
    // Both parts are needed: the delay releases the waiting routine, the units' tweens bring the
    // numbers to their end.
    _friendlyTweener.Complete();
    for (auto& unit : _unitContainers) unit->SkipCountDownFriendly();
}

} // namespace Game
