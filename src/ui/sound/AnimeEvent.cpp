/*
 * Holds the CLASS line of AnimeEvent, whose Event method is inline.
 */
#include "ui/sound/AnimeEvent.h"
#include "engine/scene/ClassInfo.h"

namespace Game {
CLASS(AnimeEvent)
}
