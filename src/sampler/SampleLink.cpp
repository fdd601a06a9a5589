/*
 * Starts loading the sampler page named in its field when opened.
 */
#include "sampler/SampleLink.h"
#include "engine/scene/SceneLoad.h"

CLASS(SampleLink)

void SampleLink::Open() {
    SceneLoad::Start(scene);
}
