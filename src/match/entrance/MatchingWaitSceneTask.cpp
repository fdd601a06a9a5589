/*
 * Closes the waiting screen, at once or through a fade. Without a battle that has reported,
 * OnClosing ends directly; otherwise it fades out, and OnDark either finishes there or reveals the
 * battle.
 */
#include "match/entrance/MatchingWaitSceneTask.h"
#include "framework/fade/JobLinear.h"
#include "framework/fade/JobWaitFrame.h"
#include "match/entrance/MatchingWaitScene.h"

using Kesh::JobFadeInOut, Kesh::JobLinear, Kesh::JobWaitFrame;

namespace Game {

static constexpr float fadeTime = 0.2f;

void MatchingWaitSceneTask::OnSwitched(Info info) {
    waiting = MatchingWaitScene::scene();
    HomeSceneBaseTask::OnSwitched(std::move(info));
}

void MatchingWaitSceneTask::OnClosing(Info) {
    if (!waiting || !waiting->matchingFlag) return ClosingEnd();
    fade = std::make_shared<JobFadeInOut>(JobFadeInOut::FadeType::FadeOut, fadeTime);
    fade->endCallback = {this, &MatchingWaitSceneTask::OnDark};
    fade->Start();
}

// When the player has left, it stays dark until the next screen comes.
void MatchingWaitSceneTask::OnDark() {
    if (waiting->cancelFlag) return ClosingEnd();
    // Hidden while the screen is dark, so the change isn't seen. Five frames pass before the
    // fade-in, and closing ends only after it.
    waiting->Object()->SetActive(false);
    const auto jobs = std::make_shared<JobLinear>();
    jobs->Add(std::make_shared<JobWaitFrame>(5));
    jobs->Add(std::make_shared<JobFadeInOut>(JobFadeInOut::FadeType::FadeIn, fadeTime));
    fade = jobs;
    fade->endCallback = {this, &MatchingWaitSceneTask::ClosingEnd};
    fade->Start();
}

} // namespace Game
