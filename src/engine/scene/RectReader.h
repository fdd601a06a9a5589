#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
// An object's place in a scene file. "anchor" names a point of the parent ("center", "top", "upper left" ...), all of
// it ("fill"), one edge from end to end ("fill top" ...), or gives four numbers. "size" adds to what is filled.
void ReadRect(Value from, SceneObject& object);
} // namespace engine
