#pragma once
#include "battle/rules/unit/DeckCharacter.h"

class Slider;
class Text;

namespace Game {

// A unit's skill gauge: at 100 a skill is fired one level stronger.
class DeckCharacter::SkillGauge : public Component {
public:
    void Init(); // finds what shows it, if there is anything
    int SetVal(int val, int maxval);
    int AddVal(int val); // gives the new value
    int currentVal = 0, maxVal = 0;

private:
    Ref<Text> val_text;
    Ref<Slider> val_slider;
    Ref<SceneObject> full;
};

} // namespace Game
