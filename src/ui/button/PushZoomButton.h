#pragma once
#include "ui/button/PushAnimationButtonBase.h"

namespace Game {

// The usual button: it grows a little while it is pressed.
class PushZoomButton : public PushAnimationButtonBase {
public:
    FIELDS(PushAnimationButtonBase, _xZoom, _yZoom, _zoomTarget, _zoomScale, _zoomTime)

    const Ref<SceneObject>& zoomTarget() const { return _zoomTarget; }
    void ZoomReset(); // at once
    void CopyThis(PushZoomButton& dst) const;

    void OnCreated() override;
    void ButtonDownAnimation() override;
    void ButtonUpAnimation() override;

protected:
    bool _xZoom = true, _yZoom = true;
    Ref<SceneObject> _zoomTarget;
    float _zoomScale = 1.2f;
    float _zoomTime = 0.1f;

private:
    Vector3 _restScale{1, 1, 1}; // that of the template, to which it comes back
};

} // namespace Game
