/*
 * Climbs to the top of a task's tree and insists that it is a TaskRootNode.
 */
#include "framework/task/TaskNodeUtil.h"
#include "framework/task/TaskRootNode.h"

namespace Kesh {

Ref<TaskRootNode> TaskNodeUtil::GetRoot(const Ref<TaskNode>& node) {
    auto root = As<TaskRootNode>(GetTop(node));
    Log::Assert(!node || root, "ルートがTaskRootNodeではない");
    return root;
}

} // namespace Kesh
