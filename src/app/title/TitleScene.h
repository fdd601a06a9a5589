/*
 * An empty scene class that takes its behaviour from SceneBase.
 */
#pragma once
#include "app/scene/SceneBase.h"

class TitleScene : public SceneBase {};
