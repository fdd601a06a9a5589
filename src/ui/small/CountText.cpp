/*
 * Shows the first number at once and lets later ones run there over `seconds`; the same number
 * again starts nothing.
 */
#include "ui/small/CountText.h"
#include "engine/data/Format.h"
#include "engine/scene/SceneObject.h"

namespace Game {
CLASS(CountText)

void CountText::SetNumber(int64_t number) {
    const auto last = std::exchange(_number, number);
    if (!last) return Show(number);
    if (*last == number) return;
    // Starts from what is shown, not from the last target, so a change halfway makes no jump.
    Tween::Whole(Ref(this), "number", _shown, number, seconds, [this](int64_t now) { Show(now); });
}

void CountText::Show(int64_t number) {
    _shown = number;
    Object()->Get<Text>()->text = Format(format, number);
}

} // namespace Game
