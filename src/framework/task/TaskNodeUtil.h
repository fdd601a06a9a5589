#pragma once
#include "framework/task/TaskNode.h"

namespace Kesh {

using TaskTreeBFS = TreeBFS<TaskNode>;

class TaskNodeUtil : public TreeNodeUtil<TaskNode> {
public:
    static Ref<TaskRootNode> GetRoot(const Ref<TaskNode>& node); // none for none
};

} // namespace Kesh
