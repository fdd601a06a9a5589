#pragma once
#include "framework/animation/ShowHideAnimTimed.h"

namespace Kesh {

// Shrinks into its place, and grows out of it.
class ShowHideAnimScale : public ShowHideAnimTimed {
public:
    FIELDS(ShowHideAnimTimed, showScale, hideScale)
    Vector3 showScale{1.5f, 1.5f, 1}, hideScale{1.5f, 1.5f, 1};

private:
    void Remember() override;
    void Place(bool shows, float away) override;
    Vector3 startLocalScale;
};

} // namespace Kesh
