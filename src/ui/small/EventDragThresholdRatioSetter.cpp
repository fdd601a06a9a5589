/*
 * Sets the drag threshold once, at the start, as a share of the screen's width.
 */
#include "ui/small/EventDragThresholdRatioSetter.h"
#include "engine/core/Screen.h"
#include "engine/input/DragThreshold.h"
#include "engine/scene/SceneObject.h"

namespace Game {
CLASS(EventDragThresholdRatioSetter)

void EventDragThresholdRatioSetter::OnBegin() {
    // Cut down to whole pixels: a width of 1080 gives 1080 * 0.015 = 16.2, so 16.
    if (auto threshold = Object()->Get<DragThreshold>())
        threshold->pixels = float(int(Screen::Size().x * _dragStartRatio));
}

} // namespace Game
