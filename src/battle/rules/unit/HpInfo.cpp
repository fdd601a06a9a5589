/*
 * Keeps one side's life and shows it as two bars and a number. OnCreated looks up the widgets that
 * the other methods use unchecked, so it has to come before InitHpInfo, which in turn sets the
 * maximum that SetUserDamage clamps to.
 */
#include "battle/rules/unit/HpInfo.h"
#include "engine/data/Format.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(HpInfo)

void HpInfo::OnCreated() {
    auto number = Util::Find(Util::Find(Object(), "OverLayer"), "effect_HP_text");
    if (auto label = Util::Find(number, "HP Text", false)) label->SetActive(false);
    lifeSlider = Util::FindAndGetComponent<Slider>(Object(), "HP Silder");
    lifeSliderDelayed = Util::FindAndGetComponent<Slider>(Object(), "HP Silder Delayed");
    counterText = Util::FindAndGetComponent<Text>(number, "HP_num");
    hpAnimator = Util::GetComponent<Animator>(number);
}

void HpInfo::InitHpInfo(int max_life, int current_life) {
    maxLife = max_life;
    currentLife = current_life;
    lifeSlider->SetValue(Part(currentLife));
    lifeSliderDelayed->SetValue(Part(currentLife));
    counterText->text = Format("{0:#,0}", currentLife);
}

int HpInfo::SetUserDamage(int damage) {
    // With 500 of 3000 left, a damage of 800 gives 0 and one of -200 gives 700. The old value is
    // kept as the start of the delayed bar.
    const int old = std::exchange(currentLife, Util::Clamp(currentLife - damage, 0, maxLife));
    // Healing at full life or hitting at 0 changes nothing, so no animation starts.
    if (currentLife == old) return currentLife;
    hpAnimator->Play("attack_HP");
    lifeSlider->SetValue(Part(currentLife));
    counterText->text = Format("{0:#,0}", currentLife);
    Tween::Number(this, "delayed", Part(old), Part(currentLife), 0.2f, [this](float part) {
        lifeSliderDelayed->SetValue(part);
    }).SetEase(Ease::linear);
    return currentLife;
}

float HpInfo::Part(int life) const {
    return maxLife > 0 ? float(life) / float(maxLife) : 0;
}

} // namespace Game
