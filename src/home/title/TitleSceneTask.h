#pragma once
#include "app/scene/SceneBaseTask.h"

// The title, where every start and every return begins.
class TitleSceneTask : public SceneBaseTask {};
