/*
 * Makes its loading screen in one step, and on closing also lifts the black that an earlier fade
 * has left.
 */
#include "app/loading/NowLoadingBlackTask.h"
#include "framework/fade/JobFadeInOut.h"

using Kesh::JobFadeInOut;

void NowLoadingBlackTask::OnReady(Info) {
    loadingUI = LoadingUI::Make("UI/Dialog/LoadingDialog4");
    ReadyEnd();
}

void NowLoadingBlackTask::OnClosing(Info info) {
    const auto drawer = JobFadeInOut::fadeInOutDrawer();
    if (drawer && drawer->nowFadeType() == JobFadeInOut::FadeType::FadeOut) { // the last screen has left it so
        // Nothing here waits for this fade; ClosingEnd comes from the fade of the loading screen.
        fade = std::make_shared<JobFadeInOut>(JobFadeInOut::FadeType::FadeIn);
        fade->Start();
    }
    CoverTask::OnClosing(std::move(info));
}
