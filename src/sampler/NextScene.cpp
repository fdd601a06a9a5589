/*
 * Starts loading the scene named in its field when Open is called.
 */
#include "sampler/NextScene.h"
#include "engine/scene/SceneLoad.h"

CLASS(NextScene)

void NextScene::Open() {
    SceneLoad::Start(scene);
}
