#pragma once
#include "engine/core/Shared.h"
#include "framework/fade/Job.h"

#include <deque>

namespace Kesh {

// Jobs one after another. Each gives up its own end callback when its turn comes.
class JobLinear : public Job, public IJobSet {
public:
    void Add(Shared<Job> job) override { jobList.push_back(std::move(job)); }
    int Count() const { return int(jobList.size()); } // of those that still wait
    void RemoveAll() { jobList.clear(); }
    void Clear() override;
    bool nowBusy() const { return mNowBusy; }

    void Start() override;
    void Skip() override;

private:
    void NextJob();
    void OnEndJob();

    std::deque<Shared<Job>> jobList;
    Shared<Job> currentJob;
    bool nowStarting = false, mNowBusy = false;
};

} // namespace Kesh
