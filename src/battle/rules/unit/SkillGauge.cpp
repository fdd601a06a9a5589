/*
 * Holds a gauge's value and maximum and mirrors them in a bar, a number and an object for the full
 * state. Init looks these up as optional parts, so the values work without a display. SetVal comes
 * before AddVal, since it sets the maximum that AddVal clamps to.
 */
#include "battle/rules/unit/SkillGauge.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(DeckCharacter::SkillGauge)

void DeckCharacter::SkillGauge::Init() {
    val_text = Util::FindAndGetComponent<Text>(Object(), "SP_num", false);
    val_slider = Util::FindAndGetComponent<Slider>(Object(), "SPSilder", false);
    full = Util::Find(Object(), "SP_full", false);
}

int DeckCharacter::SkillGauge::SetVal(int val, int maxval) {
    currentVal = val;
    // A maxval of 0 makes the value its own maximum, but at least 1 to keep the division valid:
    // SetVal(0, 0) gives 0 of 1, an empty bar.
    maxVal = maxval ? maxval : std::max(val, 1);
    if (val_text && val_slider) {
        val_slider->SetValue(float(currentVal) / float(maxVal));
        val_text->text = std::to_string(val);
    }
    if (full) full->SetActive(currentVal >= maxVal);
    return val;
}

// The bar jumps, the number counts.
int DeckCharacter::SkillGauge::AddVal(int val) {
    // From 90 of 100, adding 30 gives 100, returned at once while the number still counts up.
    const int old = std::exchange(currentVal, Util::Clamp(currentVal + val, 0, maxVal));
    if (currentVal != old && val_text && val_slider) {
        val_slider->SetValue(float(currentVal) / float(maxVal));
        Tween::Whole(
            this, "value", old, currentVal, 0.5f, [this](int64_t shown) { val_text->text = std::to_string(shown); });
    }
    if (full) full->SetActive(currentVal >= maxVal);
    return currentVal;
}

} // namespace Game
