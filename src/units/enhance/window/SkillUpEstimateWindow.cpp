/*
 * Shows a unit's skills with the chance that the chosen material gives each of them, then reveals
 * the results in the same slots. SetBaseUnit keeps a status from which RefreshSkillSlot reads the
 * skills and levels, so it comes before the rest. ShowResult still needs the levels from before
 * the skill up, to tell which skills could rise at all.
 */
#include "units/enhance/window/SkillUpEstimateWindow.h"
#include "engine/core/AtEnd.h"
#include "engine/data/Format.h"
#include "engine/time/Clock.h"
#include "server/masters/MasterDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/window/UnitGrowthView.h"

namespace Game {
CLASS(SkillUpEstimateWindow)

// In single precision, as the server counts. Every piece adds its share; of what the first of a kind adds beyond that,
// only the best counts.
int SkillUpEstimateWindow::GetSkillUpRate(
    int skillId, int skillLv, int masterCharaId, int sameCharaNum, const std::vector<int>& itemList) {
    const auto* row = MasterDataManager::GetSkillLevelUpData(skillId, skillLv);
    const auto* master = MasterDataManager::GetMasterCharacterData(masterCharaId);
    // Without data there is no chance, and a denominator of 0 must not reach the division at the
    // end.
    if (!row || !master || row->skillLevelUpDenominator == 0) return 0;
    const int whole = row->skillLevelUpDenominator;
    const float each = float(whole * master->skillUpRate2) / 1000;
    std::vector<float> bonuses;
    // Only what the first piece has beyond the common share, which is counted for it again below.
    if (sameCharaNum > 0) bonuses.push_back(float(whole * master->skillUpRate1) / 1000 - each);

    float sum = 0;
    const auto& settings = MasterDataManager::Get()->masterSettingData->itemSkillLevelUpList;
    for (const int item : itemList) {
        const auto setting = std::ranges::find(settings, item, &SkillLevelUpItemSetting::itemId);
        // Items without a setting add nothing.
        if (setting == settings.end()) continue;
        const auto& rates = setting->skillUpRateList;
        bonuses.push_back(float(rates.at(0)) - float(rates.at(1)));
        sum += float(rates.at(1));
    }
    const float best = bonuses.empty() ? 0 : std::ranges::max(bonuses);
    // With whole 1000, character rates 100 and 50, two same characters and one item with rates 120
    // and 40, the shares are 100 and 40 and the bonuses 50 and 80. Only 80 counts, so 220 of 1000
    // gives 22. Fractions of a percent are cut off.
    return int((float(sameCharaNum) * each + sum + best) * 100 / float(whole));
}

void SkillUpEstimateWindow::SetBaseUnit(const UserCharacterCardData& baseUnit, Action<> iconTapCallback) {
    _baseUnit.SetStatus(baseUnit);
    // Before the check for the icon, because the slots are filled even in a layout that shows
    // nothing else of the unit.
    RefreshSkillSlot(0, {});
    if (!_baseUnitIcon) return;
    _baseUnitIcon->SetStatus(baseUnit);
    _baseUnitIcon->InitIcon();
    if (iconTapCallback) {
        _baseUnitIcon->Object()->Get<PushZoomButton>()->onClickAction =
            SoundUISE::With(SEID::CANCEL, std::move(iconTapCallback));
        _baseUnitIcon->SetDefaultLongTapUnitDetail();
    } else {
        _baseUnitIcon->DisableIconTap();
    }
    _unitNameText->text = baseUnit.GetMasterCharacterData()->unitName;
    UnitGrowthView::ShowLevel(_lvText, _baseUnit.lvNow, _baseUnit.lvMax);
    _hpNumText->text = Format("{0:#,0}", _baseUnit.hpMax);
    _atkNumText->text = Format("{0:#,0}", _baseUnit.atk);
}

void SkillUpEstimateWindow::RefreshSkillSlot(int sameCharaNum, const std::vector<int>& itemList) {
    const auto* master = _baseUnit.GetMasterCharacterData();
    if (!master) return;
    for (size_t i = 0; i < _skillSlot.size(); ++i) {
        const int skill = master->skillId.at(i), lv = _baseUnit.skillLv.at(i);
        _skillSlot[i]->SetSkill(skill, lv, GetSkillUpRate(skill, lv, master->unitMasterId, sameCharaNum, itemList));
    }
}

void SkillUpEstimateWindow::SetMoney(int costMoney, int possessionMoney, bool instant) {
    _moneyWindow->SetNeedMoneyMode(true);
    _moneyWindow->SetMoney(costMoney, possessionMoney, instant, "鍛錬に必要なゴールド");
}

// ---- afterwards
void SkillUpEstimateWindow::SetSkillUpResult(std::vector<bool> skillUpSuccessList, Action<> completedCallback) {
    // Reset before the routine starts, or a skip from an earlier result would rush this one too.
    _isSkip = false;
    StartRoutine(ShowResult(std::move(skillUpSuccessList), std::move(completedCallback)));
}

// The parameters are taken by value, so they live in the coroutine while it waits; references
// could outlast what the caller passed.
Routine SkillUpEstimateWindow::ShowResult(std::vector<bool> skillUpSuccessList, Action<> completedCallback) {
    constexpr float seconds = 1;
    const AtEnd tell{this, completedCallback};
    const auto* master = _baseUnit.GetMasterCharacterData();
    for (size_t i = 0; i < skillUpSuccessList.size() && master; ++i) {
        const auto* skill = MasterDataManager::GetSkillData(master->skillId.at(i));
        // Skills that are missing or were already at their highest level get no stamp and cost no
        // waiting time.
        if (!skill || _baseUnit.skillLv.at(i) >= skill->skillLevelMax) continue;
        const double end = Clock::GameSeconds() + seconds;
        // A skip ends this wait and those that follow, but each remaining slot is still stamped.
        co_await Until{[this, end] { return _isSkip || Clock::GameSeconds() >= end; }};
        const auto& slot = _skillSlot.at(i);
        slot->SetStamp(skillUpSuccessList[i]);
        // Only after the stamp, which reads the old level: from 3 it shows 3 and 4, while the
        // other order would show 4 and 5.
        if (skillUpSuccessList[i]) slot->SetSkillText(skill->skillId, slot->dispLv() + 1);
    }
}

} // namespace Game
