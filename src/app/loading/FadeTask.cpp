/*
 * Fades the screen to black, makes the next task current, and fades back in on closing. Each fade
 * reports its end through a callback, without which the transition would not go on. nextTask must
 * be set before OnSwitched.
 */
#include "app/loading/FadeTask.h"
#include "framework/fade/JobFadeInOut.h"
#include "framework/fade/JobLinear.h"
#include "framework/fade/JobWaitFrame.h"
#include "framework/task/TaskTransitionInfo.h"

using Kesh::JobFadeInOut, Kesh::JobLinear, Kesh::JobWaitFrame;

FadeTask::FadeTask(FadeTimeType type) {
    switch (type) {
    case FadeTimeType::Default: fadeTime = 0.2f; break;
    case FadeTimeType::Long: fadeTime = 0.5f; break;
    // fadeTime keeps its initial 0 for such a type.
    default: Kesh::Log::Error("type:{0}", type);
    }
}

void FadeTask::OnOpening(Info) {
    fade = std::make_shared<JobFadeInOut>(JobFadeInOut::FadeType::FadeOut, fadeTime);
    fade->endCallback = {this, &FadeTask::OpeningEnd};
    fade->Start();
}

void FadeTask::OnSwitched(Info info) {
    nextTask->SetCurrent(info->param);
}

void FadeTask::OnClosing(Info) {
    const auto jobs = std::make_shared<JobLinear>();
    // The black stays for five more frames before it lifts. fadeTime plays no part on this way
    // back.
    jobs->Add(std::make_shared<JobWaitFrame>(5));
    jobs->Add(std::make_shared<JobFadeInOut>(JobFadeInOut::FadeType::FadeIn));
    fade = jobs;
    fade->endCallback = {this, &FadeTask::ClosingEnd};
    fade->Start();
}
