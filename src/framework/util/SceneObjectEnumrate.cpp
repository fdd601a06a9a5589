/*
 * Walks depth first with its own stack instead of recursion; an entry remembers which child comes
 * next.
 */
#include "framework/util/SceneObjectEnumrate.h"
#include "framework/log/Log.h"

namespace Kesh {

void SceneObjectEnumrate::Preorder(
    const Ref<SceneObject>& root, bool traverseroot, const NodePreorderEnumrate& traverse) {
    Log::Assert(nodeStack.empty(), "すでに列挙中");
    // For the root, NoPush ends the walk just as Break does.
    if (traverseroot && traverse(root) != Status::Push) return;
    nodeStack.push_back({root});
    while (!nodeStack.empty()) {
        auto& [object, childIndex] = nodeStack.back();
        if (childIndex >= object->ChildCount()) {
            nodeStack.pop_back();
            continue;
        }
        // Copied out and counted before the callback, because a later push can move the entries
        // that these references point into.
        auto child = object->Child(childIndex++);
        Status answer = traverse(child);
        if (answer == Status::Break) nodeStack.clear();
        if (answer == Status::Push) nodeStack.push_back({child});
    }
}

} // namespace Kesh
