#pragma once
#include "framework/fade/Job.h"
#include "framework/task/TaskNode.h"

// Leads to another task while the whole screen is black.
class FadeTask : public Kesh::TaskNode {
public:
    enum class FadeTimeType : int { Default, Long };

    explicit FadeTask(FadeTimeType type = FadeTimeType::Default);

    Ref<Kesh::TaskNode> nextTask;
    float fadeTime = 0; // seconds until the screen is black

    void OnOpening(Info info) override;
    void OnSwitched(Info info) override;
    void OnClosing(Info info) override;

private:
    Shared<Kesh::Job> fade; // the running one
};
