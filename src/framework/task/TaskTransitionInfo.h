#pragma once
#include "framework/task/TaskNode.h"

namespace Kesh {

// One move from a task to another: which tasks end, which begin, and what the caller hands over.
struct TaskTransitionInfo {
    Ref<TaskNode> activeFirstTask, activeLastTask; // ends of the way down to the next task; none when it lies above
    Ref<TaskNode> deactiveFirstTask, deactiveLastTask;
    Ref<TaskNode> nextCurrentTask, prevCurrentTask;
    std::vector<Ref<TaskNode>> deactiveTaskList, deactiveReverseTaskList; // from the top down, and from the leaf up
    std::vector<Ref<TaskNode>> activeTaskList;                            // from the top down
    std::any param;

    void Initialize(const Ref<TaskNode>& prevcurrent, const Ref<TaskNode>& nextcurrent, std::any tparam);
};

} // namespace Kesh
