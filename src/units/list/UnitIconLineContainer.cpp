/*
 * Holds the object under which UnitListView hangs a line's icons.
 */
#include "units/list/UnitIconLineContainer.h"

namespace Game {
CLASS(UnitIconLineContainer)
}
