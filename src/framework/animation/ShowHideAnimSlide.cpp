/*
 * Adds a share of the direction to the remembered position: for {0, 20}, an away of 0.5 adds {0,
 * 10}.
 */
#include "framework/animation/ShowHideAnimSlide.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {
CLASS(ShowHideAnimSlide)

void ShowHideAnimSlide::Remember() {
    startAnchordPosition = Object()->At();
}

void ShowHideAnimSlide::Place(bool shows, float away) {
    Object()->SetAt(startAnchordPosition + (shows ? showDirection : hideDirection) * away);
}

} // namespace Kesh
