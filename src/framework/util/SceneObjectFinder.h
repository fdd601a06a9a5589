#pragma once
#include "engine/scene/SceneObject.h"

#include <array>

namespace Kesh {

// Finds an object below another one by the last names of its path: "Button" or "Panel/Button". The first one in depth
// first order wins, hidden or not.
class SceneObjectFinder {
public:
    Ref<SceneObject> Find(const Ref<SceneObject>& root, std::string_view namepattern);

private:
    struct Node {
        const SceneObject* transform = nullptr;
        size_t childIndex = 0;
    };
    void Push(const SceneObject& object) { nodeStack.at(stackPointer++) = {&object, 0}; }
    bool MatchNamePattern() const; // for the object on top

    std::array<Node, 128> nodeStack; // from the root down; a deeper tree is an error
    size_t stackPointer = 0;
    std::vector<std::string_view> namePattern;
};

} // namespace Kesh
