/*
 * Tells where a state stands by following links, parentNode upwards and activeChildNode downwards.
 */
#include "framework/state/StateNodeUtil.h"
#include "framework/state/StateRootNode.h"

namespace Kesh {

Ref<StateRootNode> StateNodeUtil::GetRoot(const Ref<StateNode>& node) {
    auto root = As<StateRootNode>(GetTop(node));
    Log::Assert(!node || root);
    return root;
}

// Climbs while the parent points back at the node, so the root is reached just when the whole
// chain is active. The root itself counts as active.
bool StateNodeUtil::IsActive(Ref<StateNode> node) {
    Log::Assert(bool(node));
    while (node->parentNode() && node->parentNode()->activeChildNode == node) node = node->parentNode();
    return IsRoot(node);
}

Ref<StateNode> StateNodeUtil::GetCurrent(Ref<StateNode> node) {
    Log::Assert(IsActive(node), "nodeがactiveでない");
    while (node->activeChildNode) node = node->activeChildNode;
    return node;
}

} // namespace Kesh
