/*
 * Hands a task's requests to its root and records the ended phases, whose flags the root's
 * routines poll.
 */
#include "framework/task/TaskNode.h"
#include "framework/task/TaskNodeUtil.h"
#include "framework/task/TaskRootNode.h"

namespace Kesh {

Ref<TaskRootNode> TaskNode::rootNode() {
    return TaskNodeUtil::GetRoot(this);
}

void TaskNode::SetCurrent(std::any param) {
    rootNode()->CurrentTo(this, std::move(param));
}

// Reporting an end while no transition runs is an error.
void TaskNode::EndPhase(bool& flag, std::string_view name) {
    Log::Assert(rootNode()->nowTransition(), "{0}のタイミングが異常", name);
    flag = true;
}

} // namespace Kesh
