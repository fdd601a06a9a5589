#pragma once
#include "app/loading/CoverTask.h"
#include "app/loading/LoadProgressTask.h"

// Frees what nobody uses, then leads to a task whose loading it shows on the gauge.
class LoadingTask : public CoverTask {
public:
    void SetCurrentTo(const Ref<LoadProgressTask>& next, std::any param = {});
    float ProgressUpdateFunction(); // never goes back while a task loads

    void OnActive(Info info) override;
    void OnSwitched(Info info) override;
    void OnDeactive(Info info) override;

private:
    Ref<LoadProgressTask> loadingTask;
    float maxProgressValue = 0;
};
