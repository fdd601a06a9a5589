/*
 * An EventTriggerBase under its own type, which the buttons find by that base.
 */
#include "ui/button/EventTriggerWithoutDrag.h"

namespace Game {
CLASS(EventTriggerWithoutDrag)
}
