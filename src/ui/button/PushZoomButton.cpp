/*
 * Scales its target up during a press and back on release, on the axes that are switched on; the
 * base class decides when.
 */
#include "ui/button/PushZoomButton.h"
#include "engine/motion/Tween.h"

namespace Game {
CLASS(PushZoomButton)

void PushZoomButton::OnCreated() {
    if (_zoomTarget) _restScale = _zoomTarget->Scale();
}

void PushZoomButton::ButtonDownAnimation() {
    PushAnimationButtonBase::ButtonDownAnimation();
    // An axis that is off keeps its present scale. The others are reckoned from the rest scale, so
    // a quick second press does not add up: from rest 1 the goal is 1.2, even if the target still
    // stands at 1.1.
    Vector3 scale = _zoomTarget->Scale();
    if (_xZoom) scale.x = _restScale.x * _zoomScale;
    if (_yZoom) scale.y = _restScale.y * _zoomScale;
    Tween::Scale(_zoomTarget, scale, _zoomTime);
}

void PushZoomButton::ButtonUpAnimation() {
    PushAnimationButtonBase::ButtonUpAnimation();
    Tween::Scale(_zoomTarget, _restScale, _zoomTime);
}

void PushZoomButton::ZoomReset() {
    Tween::Scale(_zoomTarget, _restScale, 0);
}

void PushZoomButton::CopyThis(PushZoomButton& dst) const {
    PushAnimationButtonBase::CopyThis(dst);
    dst._xZoom = _xZoom;
    dst._yZoom = _yZoom;
    dst._zoomTarget = _zoomTarget;
    dst._zoomScale = _zoomScale;
    dst._zoomTime = _zoomTime;
}

} // namespace Game
