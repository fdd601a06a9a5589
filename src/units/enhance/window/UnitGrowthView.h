#pragma once
#include "engine/text/Text.h"
#include "ui/layout/HorizontalGauge.h"

namespace Game {
struct MasterCharacterCardData;

// What a unit is with some experience: a part of the windows that compare before and after.
struct UnitGrowthView {
    Ref<Text> level, next;
    Ref<Text> hp, atk; // may be missing
    Ref<HorizontalGauge> gauge;
    FIELDS(NoBase, level, next, hp, atk, gauge)

    static constexpr Color up{0.616f, 1, 0.706f, 1}, down{1, 0.56f, 0.525f, 1}; // what grows is green

    void Show(const MasterCharacterCardData& master, int exp, int comparedExp) const;
    // A level with the highest one; a value in the colour of its change.
    static void ShowLevel(const Ref<Text>& text, int lv, int lvMax, Color color = {});
    static void ShowValue(const Ref<Text>& text, int value, int compared);
};

} // namespace Game
