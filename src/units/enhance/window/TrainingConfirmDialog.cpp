/*
 * Fills the question with the units and items that will be used up and with the gold it costs. The
 * gold decides the wording and whether yes can be pressed. Units and items share one container,
 * and this sets the order of the calls.
 */
#include "units/enhance/window/TrainingConfirmDialog.h"
#include "engine/data/Format.h"
#include "server/requests/UserDataManager.h"
#include "units/item/ItemIcon.h"

namespace Game {
CLASS(TrainingConfirmDialog)

void TrainingConfirmDialog::SetTrainingMaterial(const std::vector<int64_t>& selectedUIdList,
    const std::vector<int>& selectedItemIdList, int cost, TrainingType trainingType) {
    // Indexed by TrainingType, so both must keep the same order.
    static constexpr const char* names[] = {"強化", "鍛錬", "進化"};
    const std::string name = names[size_t(trainingType)];
    _moneyWindow->SetNeedMoneyMode(true);
    ShowOwned({this, [this, name, cost] { ShowMoney(name, cost); }});
    ShowUnits(selectedUIdList);
    // After ShowUnits, which empties the container and would remove these icons.
    AddItems(selectedItemIdList);
}

void TrainingConfirmDialog::ShowMoney(const std::string& name, int cost) {
    const int gold = UserDataManager::Get()->userInfoData->userGold;
    // Having exactly the cost is enough.
    const bool isEnough = gold >= cost;
    SetConfirmDialog(name, isEnough ? Format("この素材を使用して{0}を行いますか ?", name) : "ゴールドが足りません");
    SetYesButtonEnable(isEnough);
    SetNoButtonText(isEnough ? "いいえ" : "とじる");
    if (_levelGoes) _levelGoes->SetActive(isEnough);
    _moneyWindow->SetMoney(cost, gold, true, Format("{0}に必要なゴールド", name));
}

void TrainingConfirmDialog::AddItems(const std::vector<int>& selectedItemIdList) {
    std::vector<int> shown;
    for (const int id : selectedItemIdList) {
        // One icon for each kind, with its count: 5, 5, 7 gives 5 with 2 and 7 with 1.
        if (std::ranges::count(shown, id) > 0) continue;
        shown.push_back(id);
        const auto icon = _itemIconPrefab->Make<ItemIcon>(_iconContainer);
        icon->InitIconOld(id, int(std::ranges::count(selectedItemIdList, id)));
        icon->SetDefaultLongTapItemDetail();
    }
}

} // namespace Game
