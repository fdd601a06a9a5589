#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"

namespace Game {

// A skill before a skill up: how likely it rises, and to what. Afterwards it is stamped.
class SkillUpEstimateSlot : public Component {
public:
    FIELDS(Component, _content, _skillNameText, _skillEffectText, _beforeLvText, _afterLvText, _skillUpArrow,
        _stampContainer, _successEffect, _failureEffect)

    void SetSkill(int skillId, int beforeLv, int skillUpRate); // in percent; 0 for no skill
    void SetSkillText(int skillId, int skillLv);               // what it does at that level
    void SetStamp(bool isSuccess);
    int dispLv() const { return _dispLv; } // whose effect is shown

private:
    Ref<SceneObject> _content; // hidden without a skill
    Ref<Text> _skillNameText, _beforeLvText, _afterLvText;
    Ref<Text> _skillEffectText; // may be missing
    Ref<SceneObject> _skillUpArrow, _stampContainer;
    Shared<Template> _successEffect, _failureEffect;
    int _dispLv = 0, _mostLv = 0;
};

} // namespace Game
