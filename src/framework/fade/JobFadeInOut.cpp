#include "framework/fade/JobFadeInOut.h"
#include "framework/log/Log.h"

namespace Kesh {

JobFadeInOut::JobFadeInOut(FadeType type, float fadetime)
    : fadeType(type), fadeTime(fadetime > 0 ? fadetime : FadeInOutDrawer::DefaultFadeTime) {}

void JobFadeInOut::Start() {
    Log::Assert(!mNowBusy, "すでに動作中");
    Log::Assert(bool(mDrawer), "fadeInOutDrawerが指定されていない");
    usedDrawer = mDrawer;
    usedDrawer->fadeTime = fadeTime;
    fadeType == FadeType::FadeOut ? usedDrawer->SetFadeOut() : usedDrawer->SetFadeIn();
    usedDrawer->onEndFade += {this, &JobFadeInOut::OnEndFade};
    mNowBusy = true;
}

void JobFadeInOut::Skip() {
    if (!mNowBusy) return Log::Warning("動作してないときにSkipした");
    StopListening();
    if (usedDrawer) usedDrawer->Skip();
}

void JobFadeInOut::OnEndFade() {
    StopListening();
    InvokeEndCallback();
}

void JobFadeInOut::StopListening() {
    if (usedDrawer) usedDrawer->onEndFade -= {this, &JobFadeInOut::OnEndFade};
    mNowBusy = false;
}

} // namespace Kesh
