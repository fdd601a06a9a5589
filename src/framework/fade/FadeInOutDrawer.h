#pragma once
#include "engine/scene/ClassInfo.h"

namespace Kesh {

// Covers the whole screen with one colour, and uncovers it. Base of those that do it.
class FadeInOutDrawer : public Component {
public:
    enum class FadeType : int { FadeIn, FadeOut }; // the screen is, or is becoming, seen; or covered
    static constexpr float DefaultFadeTime = 1;    // of a fade job that is given none

    Event<> onEndFade;
    float fadeTime = 0.5f; // seconds that the next fade takes

    FadeType nowFadeType() const { return mNowFadeType; } // of the last fade that was started

    virtual void SetFadeIn() { mNowFadeType = FadeType::FadeIn; }
    virtual void SetFadeOut() { mNowFadeType = FadeType::FadeOut; }
    virtual void Skip() {} // to the fade's end at once, without the event
    void OnEndFade() { onEndFade(); }

private:
    FadeType mNowFadeType = FadeType::FadeIn;
};

} // namespace Kesh
