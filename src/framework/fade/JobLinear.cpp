#include "framework/fade/JobLinear.h"
#include "framework/log/Log.h"

namespace Kesh {

void JobLinear::Clear() {
    if (mNowBusy) Skip();
    RemoveAll();
}

void JobLinear::Start() {
    Log::Assert(!mNowBusy, "すでにスタートしている");
    nowStarting = mNowBusy = true;
    if (jobList.empty()) Log::Warning("登録されたジョブの数が0");
    Ref<JobLinear> self = this;
    NextJob();
    if (self) nowStarting = false; // the end may have come already, and dropped this sequence
}

void JobLinear::NextJob() {
    if (jobList.empty()) {
        mNowBusy = false;
        return InvokeEndCallback();
    }
    auto job = currentJob = std::move(jobList.front());
    jobList.pop_front();
    job->endCallback = {this, &JobLinear::OnEndJob};
    job->Start();
}

void JobLinear::OnEndJob() {
    currentJob = nullptr;
    NextJob();
}

void JobLinear::Skip() {
    if (!mNowBusy) return Log::Warning("動作していないときにSkipしています");
    Log::Assert(!nowStarting, "Start中にSkipしている");
    if (currentJob) std::exchange(currentJob, nullptr)->Skip();
    while (!jobList.empty()) {
        auto job = std::move(jobList.front());
        jobList.pop_front();
        job->endCallback = nullptr;
        job->Start();
        job->Skip();
    }
    mNowBusy = false;
}

} // namespace Kesh
