#pragma once
#include "engine/text/Text.h"

namespace Game {

// A skill of a unit: what it does, and which cards call it.
class UnitDetailSkillWindow : public Component {
public:
    FIELDS(Component, _skillTitleText, _skillNameText, _skillLvElement, _skillLvText, _skillEffectText,
        _skillConditionText, _leaderTitle)

    void SetSkill(int idx, int skillId, int skillLv); // its place from 0; below it is the leader's

private:
    Ref<SceneObject> _skillLvElement, _leaderTitle; // the latter lies behind the title of a leader's skill
    Ref<Text> _skillTitleText, _skillNameText, _skillLvText, _skillEffectText, _skillConditionText;
};

} // namespace Game
