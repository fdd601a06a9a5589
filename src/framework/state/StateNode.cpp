/*
 * Lets a state find its root and work through it: the root carries out the move that SetCurrent
 * asks for.
 */
#include "framework/state/StateNode.h"
#include "framework/state/StateNodeUtil.h"
#include "framework/state/StateRootNode.h"

namespace Kesh {

Ref<StateRootNode> StateNode::rootNode() {
    return StateNodeUtil::GetRoot(this);
}

bool StateNode::isActive() {
    return StateNodeUtil::IsActive(this);
}

void StateNode::SetCurrent(std::any param) {
    rootNode()->CurrentTo(this, std::move(param));
}

} // namespace Kesh
