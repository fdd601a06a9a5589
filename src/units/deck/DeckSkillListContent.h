#pragma once
#include "engine/draw/CanvasGroup.h"
#include "engine/text/Text.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// A unit with its four skills.
class DeckSkillListContent : public Component {
public:
    FIELDS(Component, _unitIcon, _skillSlots, _skillNameTexts, _skillLvNumTexts)

    void InitContent(const UserCharacterCardData& userChara);

private:
    Ref<UnitIcon> _unitIcon;
    std::vector<Ref<CanvasGroup>> _skillSlots; // pale without a skill
    std::vector<Ref<Text>> _skillNameTexts, _skillLvNumTexts;
};

} // namespace Game
