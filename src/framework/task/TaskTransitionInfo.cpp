/*
 * Works out which tasks a move ends and which it begins from the point where their ways to the
 * root meet.
 */
#include "framework/task/TaskTransitionInfo.h"
#include "framework/task/TaskNodeUtil.h"

namespace Kesh {

// Forwarding can fill the same record repeatedly, so the assignment first clears what an earlier
// target left.
void TaskTransitionInfo::Initialize(
    const Ref<TaskNode>& prevcurrent, const Ref<TaskNode>& nextcurrent, std::any tparam) {
    *this = {.nextCurrentTask = nextcurrent, .prevCurrentTask = prevcurrent, .param = std::move(tparam)};
    // From Root/A/B to Root/A/C this is A: B ends, C begins, and A is in neither list.
    const auto turning = TaskNodeUtil::LeastCommonAncestor(prevcurrent, nextcurrent);
    if (turning != prevcurrent) {
        deactiveFirstTask = TaskNodeUtil::GetNextDepth(turning, prevcurrent, true);
        deactiveLastTask = prevcurrent;
        deactiveTaskList = TaskNodeUtil::GetWay(deactiveFirstTask, deactiveLastTask);
        deactiveReverseTaskList.assign(deactiveTaskList.rbegin(), deactiveTaskList.rend());
    }
    if (turning != nextcurrent) {
        activeFirstTask = TaskNodeUtil::GetNextDepth(turning, nextcurrent, true);
        activeLastTask = nextcurrent;
        activeTaskList = TaskNodeUtil::GetWay(activeFirstTask, activeLastTask);
    }
}

} // namespace Kesh
