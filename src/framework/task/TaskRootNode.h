#pragma once
#include "framework/frame/FrameCoroutine.h"
#include "framework/task/TaskTransitionInfo.h"
#include "framework/task/TreeRoot.h"

namespace Kesh {

// The top of the task tree. It moves the current task, phase by phase and frame by frame.
class TaskRootNode : public TreeRoot<TaskNode, TaskTransitionInfo> {
public:
    ~TaskRootNode() override { frameCoroutine.Clear(); }

    Event<Ref<TaskNode>> onChangeCurrentTask; // none while a transition runs
    Event<> onQuit;

    const Ref<TaskNode>& currentTask() const { return current; }
    Info taskTransitionInfo() const { return transitionInfo; } // none when no transition runs

    // Ends all running tasks and any transition at once. Not from inside a call of this root.
    void Quit();

private:
    void Transit() override;
    void Switch();
    Routine ReadyPhase();
    Routine CloseAndOpenPhase();
    Routine LeavePhase();
    void QuitTasks(Ref<TaskNode> from, const Ref<TaskNode>& to);

    FrameCoroutine frameCoroutine;
};

} // namespace Kesh
