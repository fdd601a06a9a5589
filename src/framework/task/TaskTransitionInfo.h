#pragma once
#include "engine/core/Shared.h"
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
    template <class T> Shared<T> Param() const { // as such a record; null for anything else
        const auto* record = std::any_cast<Shared<T>>(&param);
        return record ? *record : nullptr;
    }

    void Initialize(const Ref<TaskNode>& prevcurrent, const Ref<TaskNode>& nextcurrent, std::any tparam);
};

} // namespace Kesh
