#pragma once
#include "app/loading/CoverTask.h"
#include "framework/fade/Job.h"

// The black loading screen, between all screens outside the battle.
class NowLoadingBlackTask : public CoverTask {
public:
    void OnReady(Info info) override;
    void OnClosing(Info info) override;

private:
    Shared<Kesh::Job> fade;
};
