/*
 * Turns an amount of experience into level, remaining experience, gauge and values, coloured by
 * comparison with another amount. Equal amounts leave all of it neutral, which is how a view of
 * the present state is made.
 */
#include "units/enhance/window/UnitGrowthView.h"
#include "engine/data/Format.h"
#include "server/masters/MasterCharacterCardData.h"

namespace Game {

static Color ColorOf(int value, int compared) {
    return value > compared ? UnitGrowthView::up : value < compared ? UnitGrowthView::down : Color{};
}

void UnitGrowthView::ShowLevel(const Ref<Text>& text, int lv, int lvMax, Color color) {
    text->text = Format("{0}<size=26> <color=#C9BDF0>/{1}</color></size>", lv, lvMax);
    text->color = color;
}

void UnitGrowthView::ShowValue(const Ref<Text>& text, int value, int compared) {
    if (!text) return;
    text->text = Format("{0:#,0}", value);
    text->color = ColorOf(value, compared);
}

void UnitGrowthView::Show(const MasterCharacterCardData& master, int exp, int comparedExp) const {
    const int lv = master.GetUnitLv(exp), comparedLv = master.GetUnitLv(comparedExp);
    ShowLevel(level, lv, master.maxLv, ColorOf(lv, comparedLv));
    // The need is a total, so the present experience is taken off: 1,200 for the next level and
    // 1,150 gained leaves 50.
    next->text = lv < master.maxLv ? Format("{0:#,0}", master.GetNeedExpFromUnitLv(lv + 1) - exp) : "---";
    gauge->SetGaugeRatio(master.GetExperienceRatio(exp));

    // Values depend on the level alone; experience that doesn't reach a new level leaves them
    // uncoloured.
    const UnitStatus now = master.GetUnitStatus(lv), compared = master.GetUnitStatus(comparedLv);
    ShowValue(hp, now.hpMax, compared.hpMax);
    ShowValue(atk, now.atk, compared.atk);
}

} // namespace Game
