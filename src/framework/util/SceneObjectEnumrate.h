#pragma once
#include "engine/scene/SceneObject.h"

namespace Kesh {

// Walks through a tree of objects, parents first. The callback says for each one how to go on.
class SceneObjectEnumrate {
public:
    enum class Status : int {
        Break,  // end the walk
        NoPush, // leave out what is below
        Push
    };
    using NodePreorderEnumrate = std::function<Status(const Ref<SceneObject>&)>;

    void Preorder(const Ref<SceneObject>& root, bool traverseroot, const NodePreorderEnumrate& traverse);

private:
    struct Node {
        Ref<SceneObject> transform;
        size_t childIndex = 0;
    };
    std::vector<Node> nodeStack; // empty unless a walk is running
};

} // namespace Kesh
