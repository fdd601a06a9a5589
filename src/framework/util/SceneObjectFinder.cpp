/*
 * Finds the first object, parents before children, whose path ends in the given names, so the
 * pattern may begin at any depth.
 */
#include "framework/util/SceneObjectFinder.h"
#include "framework/util/Split.h"

namespace Kesh {

bool SceneObjectFinder::MatchNamePattern() const {
    if (stackPointer < namePattern.size()) return false;
    // For "B/C" and the path R, A, B, C, stackPointer is 4 and the comparison starts at index 2,
    // with B.
    const Node* node = &nodeStack[stackPointer - namePattern.size()];
    return std::ranges::all_of(namePattern, [&](auto name) { return (node++)->transform->Name() == name; });
}

Ref<SceneObject> SceneObjectFinder::Find(const Ref<SceneObject>& root, std::string_view namepattern) {
    if (!root || namepattern.empty()) return nullptr;
    namePattern = Split(namepattern, '/');
    stackPointer = 0;
    Push(*root);
    if (MatchNamePattern()) return root;
    while (stackPointer > 0) {
        auto& [object, childIndex] = nodeStack[stackPointer - 1];
        if (childIndex >= object->ChildCount()) {
            // Lowering the count is enough to leave an object, since matching reads just the
            // entries below it.
            --stackPointer;
            continue;
        }
        auto child = object->Child(childIndex++);
        if (!child) continue; // destroyed in this frame
        Push(*child);
        if (MatchNamePattern()) return child;
    }
    return nullptr;
}

} // namespace Kesh
