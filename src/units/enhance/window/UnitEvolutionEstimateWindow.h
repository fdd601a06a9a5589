#pragma once
#include "engine/scene/LayoutFile.h"
#include "units/enhance/window/UnitTrainingMoneyWindow.h"

#include <array>

namespace Game {
struct MasterCharacterCardData;
struct UserCharacterCardData;

// A unit beside the form that it can take, and what that needs.
class UnitEvolutionEstimateWindow : public Component {
public:
    FIELDS(Component, _before, _after, _evolutionMaterialSlot, _moneyWindow, _itemIconTemplate)

    struct Form {
        Ref<Text> level, hp, atk;
        std::vector<Ref<Text>> skillNames; // each in its frame, which is pale without a skill
        FIELDS(NoBase, level, hp, atk, skillNames)

        void Show(const MasterCharacterCardData& master, int lv) const;
        void ShowSkills(const std::array<int, 4>& skills, const std::array<int, 4>& known) const; // new ones are green
    };

    void SetEstimateStatus(const UserCharacterCardData& beforeUserChara);
    void SetMoney(int costMoney, int possessionMoney);

private:
    void ShowMaterials(int tableId);

    Form _before, _after;
    std::vector<Ref<SceneObject>> _evolutionMaterialSlot;
    Ref<UnitTrainingMoneyWindow> _moneyWindow;
    Shared<Template> _itemIconTemplate;
};

} // namespace Game
