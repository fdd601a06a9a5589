#include "ui/small/CountText.h"
#include "engine/data/Format.h"
#include "engine/scene/SceneObject.h"

namespace Game {
CLASS(CountText)

void CountText::SetNumber(int64_t number) {
    if (!_shown) return Show(number);
    if (*_shown == number) return;
    Tween::Whole(Ref(this), "number", *_shown, number, seconds, [this](int64_t now) { Show(now); });
}

void CountText::Show(int64_t number) {
    _shown = number;
    Object()->Get<Text>()->text = Format(format, number);
}

} // namespace Game
