#pragma once
#include "battle/rules/unit/DeckCharacter.h"

class Image;
class Slider;
class Sprite;
class Text;

namespace Game {

// A unit's skill gauge: at 100 a skill is fired one level stronger.
class DeckCharacter::SkillGauge : public Component {
public:
    void Init();
    int SetVal(int val, int maxval);
    int AddVal(int val); // gives the new value
    int currentVal = 0, maxVal = 0;

private:
    Ref<Text> val_text;
    Ref<Slider> val_slider;
};

// The icons of the special cards that lie on a unit's position.
class DeckCharacter::StateIcon : public Component {
public:
    static void InitStete(AssetResourceManager& assets);
    void SetState(const SpecialCard::StateList& states);
    void UpdateState(const SpecialCard::StateList& states);

private:
    std::vector<Ref<Image>> icon_list;
    static inline PerRun<std::vector<Shared<Sprite>>> state_icon_list;
};

// The floor of a unit's magic circle in the unit's colour.
class DeckCharacter::CharacterParts : public Component {
public:
    static void InitParts(AssetResourceManager& assets);
    void SetParts(int kind, int type);

private:
    static inline PerRun<std::vector<Shared<Sprite>>> parts_icon_list;
};

} // namespace Game
