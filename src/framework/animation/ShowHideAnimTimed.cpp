/*
 * Turns the time since the start into a distance from rest and an alpha, and sets the exact end
 * values in Finish, also after a Skip.
 */
#include "framework/animation/ShowHideAnimTimed.h"
#include "framework/fade/Lerp.h"
#include "framework/util/Util.h"

namespace Kesh {

void ShowHideAnimTimed::Start() {
    // Play has skipped the former animation and its Finish has put the object at rest, so no
    // halfway place is remembered.
    Remember();
    progressTime = 0;
}

void ShowHideAnimTimed::Progress(bool shows) {
    const float duration = shows ? showDuration : hideDuration;
    progressTime += Util::DeltaTime(ignoreTimeScale);
    // The lower bound keeps a duration of 0 from dividing by zero.
    const float t = progressTime / std::max(duration, 0.01f);
    Place(shows, shows ? Lerp::EaseIn(1, 0, t) : Lerp::EaseIn(0, 1, t));
    SetAlpha(shows ? Lerp::EaseIn(startAlpha, 1, t) : Lerp::EaseIn(1, 0, t));
    if (duration <= progressTime) EndAnimation();
}

void ShowHideAnimTimed::Finish(bool shows) {
    Place(shows, 0);
    SetAlpha(shows ? 1 : 0);
}

} // namespace Kesh
