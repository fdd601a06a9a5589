#pragma once
#include "framework/animation/ShowHideAnim.h"

namespace Kesh {

// An animation of a set length: the object fades while it moves between the place where it rests and one away from it.
class ShowHideAnimTimed : public ShowHideAnim {
public:
    FIELDS(ShowHideAnim, showDuration, hideDuration, ignoreTimeScale)
    float showDuration = 0.15f, hideDuration = 0.15f; // seconds
    bool ignoreTimeScale = true;

protected:
    virtual void Remember() = 0;                    // where it rests
    virtual void Place(bool shows, float away) = 0; // from 0, at rest, to 1
    float startAlpha = 0;                           // when it comes

private:
    void OnShowStart() override { Start(); }
    void OnHideStart() override { Start(); }
    void OnShowProgress() override { Progress(true); }
    void OnHideProgress() override { Progress(false); }
    void OnShowEnd() override { Finish(true); }
    void OnHideEnd() override { Finish(false); }

    void Start();
    void Progress(bool shows);
    void Finish(bool shows);
    float progressTime = 0;
};

} // namespace Kesh
