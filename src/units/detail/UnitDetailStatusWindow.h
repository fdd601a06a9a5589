#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/layout/HorizontalGauge.h"
#include "units/detail/UnitDetailSkillWindow.h"

namespace Game {
struct MasterCharacterCardData;
struct UnitIconStatus;

// What a unit can do: its values, how close it is to the player, and its skills.
class UnitDetailStatusWindow : public Component {
public:
    FIELDS(Component, _lvNumText, _expGauge, _nextExpLayout, _nextExpNumText, _nextExpMax, _friendlyElement,
        _friendlyGauge, _nextFriendlyLayout, _nextFriendlyNumText, _nextFriendlyMax, _hpNumText, _atkNumText,
        _costNumText, _skillWindowTemplate)

    void SetStatus(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit);

private:
    void ShowExperience(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit);
    void ShowFriendship(const MasterCharacterCardData& masterChara, const UnitIconStatus& unit);
    void AddSkill(int idx, int skillId, int skillLv);

    Ref<Text> _lvNumText, _nextExpNumText, _nextFriendlyNumText, _hpNumText, _atkNumText, _costNumText;
    Ref<HorizontalGauge> _expGauge;
    std::vector<Ref<HorizontalGauge>> _friendlyGauge; // one for each level
    Ref<SceneObject> _nextExpLayout, _nextExpMax; // what is missing to the next level, or the word that none is left
    Ref<SceneObject> _friendlyElement, _nextFriendlyLayout, _nextFriendlyMax;
    Shared<Template> _skillWindowTemplate;
    std::vector<Ref<UnitDetailSkillWindow>> skillWindowList;
};

} // namespace Game
