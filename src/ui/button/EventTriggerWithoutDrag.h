#pragma once
#include "engine/input/EventTrigger.h"

namespace Game {

// Under a button in a list: a press that turns into a drag scrolls the list.
class EventTriggerWithoutDrag : public EventTriggerBase {};

} // namespace Game
