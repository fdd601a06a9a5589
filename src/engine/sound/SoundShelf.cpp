/*
 * Invokes CLASS for SoundShelf, which adds just a list of clips.
 */
#include "engine/sound/SoundShelf.h"

CLASS(SoundShelf)
