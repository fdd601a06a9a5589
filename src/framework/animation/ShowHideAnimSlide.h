#pragma once
#include "framework/animation/ShowHideAnimTimed.h"

namespace Kesh {

// Slides into its place, and out of it.
class ShowHideAnimSlide : public ShowHideAnimTimed {
public:
    FIELDS(ShowHideAnimTimed, showDirection, hideDirection, startAlpha)
    Vector2 showDirection{0, 20}, hideDirection{0, 20}; // where it comes from, and goes to, as seen from its place

private:
    void Remember() override;
    void Place(bool shows, float away) override;
    Vector2 startAnchordPosition;
};

} // namespace Kesh
