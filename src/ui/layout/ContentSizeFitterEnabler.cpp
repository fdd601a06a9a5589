/*
 * Two helpers for layouts: one switches on the fitter beside it when its object is created, the
 * other gives its object the size of a target, in each frame while `_update` is set.
 */
#include "ui/layout/ContentSizeFitterEnabler.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutElement.h"

namespace Game {
CLASS(ContentSizeFitterEnabler)
CLASS(TargetSizeGetter)

void ContentSizeFitterEnabler::OnCreated() {
    if (auto fitter = Object()->Get<ContentSizeFitter>(); fitter && _enable) fitter->SetEnabled(true);
}

void TargetSizeGetter::OnFrame() {
    if (_update) UpdateRect();
}

void TargetSizeGetter::UpdateRect() {
    if (!_targetRect) return;
    const Vector2 size = _targetRect->Size();
    Object()->SetSize(size);
    // A LayoutElement is optional; without one only the object's own size changes.
    if (auto element = Object()->Get<LayoutElement>()) {
        element->minWidth = element->flexibleWidth = size.x;
        element->minHeight = element->flexibleHeight = size.y;
    }
}

} // namespace Game
