#pragma once
#include "units/enhance/window/UnitConsumeDialog.h"
#include "units/enhance/window/UnitTrainingMoneyWindow.h"

namespace Game {

// The question before a training, a skill up or an evolution. Without enough gold it can only be closed.
class TrainingConfirmDialog : public UnitConsumeDialog {
public:
    FIELDS(UnitConsumeDialog, _levelGoes, _moneyWindow, _itemIconPrefab)

    enum class TrainingType : int { TRAINING, SKILL_UP, EVOLUTION };

    void SetTrainingMaterial(const std::vector<int64_t>& selectedUIdList, const std::vector<int>& selectedItemIdList,
        int cost, TrainingType trainingType); // an entry for each piece of an item

private:
    void ShowMoney(const std::string& name, int cost);
    void AddItems(const std::vector<int>& selectedItemIdList);

    Ref<SceneObject> _levelGoes; // an evolution's question has it
    Ref<UnitTrainingMoneyWindow> _moneyWindow;
    Shared<Template> _itemIconPrefab;
};

} // namespace Game
