#pragma once
#include "engine/scene/Component.h"

class Animator;
class Slider;
class Text;

namespace Game {

// The HP of a side, and their bar.
class HpInfo : public Component {
public:
    void InitHpInfo(int max_life, int current_life);
    int SetUserDamage(int damage); // below 0 heals; gives what is left
    int GetCurrentLife() const { return currentLife; }
    int GetMaxLife() const { return maxLife; }

    void OnCreated() override;

private:
    float Part(int life) const; // of the most; 0 for a side without HP

    Ref<Slider> lifeSlider, lifeSliderDelayed;
    Ref<Text> counterText;
    Ref<Animator> hpAnimator;
    int maxLife = 0, currentLife = 0;
};

} // namespace Game
