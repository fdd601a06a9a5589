/*
 * Blends between the remembered scale and showScale or hideScale: from 1 towards 1.5, an away of
 * 0.5 gives 1.25.
 */
#include "framework/animation/ShowHideAnimScale.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {
CLASS(ShowHideAnimScale)

void ShowHideAnimScale::Remember() {
    startLocalScale = Object()->Scale();
}

void ShowHideAnimScale::Place(bool shows, float away) {
    Object()->SetScale(startLocalScale + ((shows ? showScale : hideScale) - startLocalScale) * away);
}

} // namespace Kesh
