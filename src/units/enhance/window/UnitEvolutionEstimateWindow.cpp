/*
 * Sets a unit's present form beside its next one and lists the items that the change needs.
 * SetEstimateStatus leads the way: it fills both forms through Form, then hands the item table of
 * the present form to ShowMaterials. The gold comes separately through SetMoney.
 */
#include "units/enhance/window/UnitEvolutionEstimateWindow.h"
#include "engine/draw/CanvasGroup.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "units/enhance/window/UnitGrowthView.h"
#include "units/item/ItemIcon.h"

namespace Game {
CLASS(UnitEvolutionEstimateWindow)

void UnitEvolutionEstimateWindow::Form::Show(const MasterCharacterCardData& master, int lv) const {
    const UnitStatus values = master.GetUnitStatus(lv);
    UnitGrowthView::ShowLevel(level, lv, master.maxLv);
    // Compared with itself, so the value keeps the neutral colour.
    UnitGrowthView::ShowValue(hp, values.hpMax, values.hpMax);
    UnitGrowthView::ShowValue(atk, values.atk, values.atk);
}

void UnitEvolutionEstimateWindow::Form::ShowSkills(
    const std::array<int, 4>& skills, const std::array<int, 4>& known) const {
    for (size_t i = 0; i < skillNames.size(); ++i) {
        const auto* skill = MasterDataManager::GetSkillData(skills.at(i));
        // New means that the other form doesn't have the same skill in any place, so one that only
        // moved to another slot isn't marked.
        const bool isNew = skill && std::ranges::count(known, skill->skillId) == 0;
        skillNames[i]->text = skill ? skill->skillName : "";
        skillNames[i]->color = isNew ? UnitGrowthView::up : Color{};
        // The frame is the parent of the name and fades together with it.
        skillNames[i]->Object()->Parent()->Get<CanvasGroup>()->alpha = skill ? 1 : 0.45f;
    }
}

void UnitEvolutionEstimateWindow::SetEstimateStatus(const UserCharacterCardData& beforeUserChara) {
    const auto* master = beforeUserChara.GetMasterCharacterData();
    if (!master) return;
    const int lv = beforeUserChara.unitLv();
    _before.Show(*master, lv);
    // Its own skills are passed as the known ones, so none is marked as new.
    _before.ShowSkills(master->skillId, master->skillId);
    // Writes the level again in the warning colour while it is below the highest: 39 of 40 is
    // marked, 40 of 40 stays neutral.
    if (lv < master->maxLv) UnitGrowthView::ShowLevel(_before.level, lv, master->maxLv, UnitGrowthView::down);

    const auto* next = MasterDataManager::GetMasterCharacterData(master->nextEvolutionId);
    if (!next) return;
    // The next form is shown at level 1, whatever level the unit has now.
    _after.Show(*next, 1);
    _after.ShowSkills(next->skillId, master->skillId);
    ShowMaterials(master->evolutionItemTableId);
}

void UnitEvolutionEstimateWindow::ShowMaterials(int tableId) {
    // Emptied before the table is looked up, so no icons of an earlier unit stay when there is
    // none.
    for (auto& slot : _evolutionMaterialSlot) Kesh::Util::DestroyAllChildren(slot);
    const auto* table = MasterDataManager::GetEvolutionItemTable(tableId);
    if (!table) return;
    for (size_t i = 0; i < _evolutionMaterialSlot.size(); ++i) {
        const int itemId = table->itemId.at(i);
        // The place stays empty, and later items keep their own places instead of moving up.
        if (!MasterDataManager::GetItemData(itemId)) continue;
        const auto icon = _itemIconTemplate->Make<ItemIcon>(_evolutionMaterialSlot[i]);
        icon->InitIconOld(itemId, -1);
        icon->SetNeedItemNum(UserDataManager::Get()->GetUserItemNum(itemId), table->itemNum[i]);
        icon->SetDefaultTapItemDetail();
        icon->SetDefaultLongTapItemDetail();
    }
}

void UnitEvolutionEstimateWindow::SetMoney(int costMoney, int possessionMoney) {
    _moneyWindow->SetNeedMoneyMode(true);
    _moneyWindow->SetMoney(costMoney, possessionMoney, true, "進化に必要なゴールド");
}

} // namespace Game
