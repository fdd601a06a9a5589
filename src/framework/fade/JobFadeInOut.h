#pragma once
#include "framework/fade/FadeInOutDrawer.h"
#include "framework/fade/Job.h"

namespace Kesh {

// Fades the whole screen with the one drawer that all fade jobs share.
class JobFadeInOut : public Job {
public:
    using FadeType = FadeInOutDrawer::FadeType;

    explicit JobFadeInOut(FadeType type = FadeType::FadeIn, float fadetime = 0); // 0 or less: the default time
    static void Initialize(Ref<FadeInOutDrawer> drawer) { mDrawer = drawer; }
    static Ref<FadeInOutDrawer> fadeInOutDrawer() { return mDrawer; }

    FadeType fadeType;
    float fadeTime;
    void SetFadeIn() { fadeType = FadeType::FadeIn; }
    void SetFadeOut() { fadeType = FadeType::FadeOut; }
    bool nowBusy() const { return mNowBusy; }

    void Start() override;
    void Skip() override;

private:
    void StopListening();
    void OnEndFade();

    static inline Ref<FadeInOutDrawer> mDrawer;
    Ref<FadeInOutDrawer> usedDrawer; // by the running fade
    bool mNowBusy = false;
};

} // namespace Kesh
