/*
 * Holds only the class entry; the methods stand in the header.
 */
#include "ui/small/CommonAnimationEvent.h"

namespace Game {
CLASS(CommonAnimationEvent)
}
