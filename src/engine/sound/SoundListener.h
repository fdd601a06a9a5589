#pragma once
#include "engine/scene/ClassInfo.h"

// Marks where the game listens. Its sound has no direction, so this changes nothing; cameras carry it, find it and
// switch it.
class SoundListener : public Component {};
