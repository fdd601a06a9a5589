#pragma once
#include "engine/core/Shared.h"
#include "framework/task/TreeNode.h"

#include <any>

namespace Kesh {

class StateNode;
class StateRootNode;
class StateTransitionInfo;

class StateNodeList : public TreeNodeList<StateNode> {
public:
    template <class T> Ref<T> GetState(bool force = true) const {
        return As<T>(GetStateFromType(NodeType::Of<T>(), force));
    }
    Ref<StateNode> GetStateFromType(const NodeType& type, bool force = true) const { return Find(type, force); }
    void Clear() { nodeList.clear(); }
};

// A state of something that is in one state at a time, together with all states above it. Unlike a task's, its moves
// are over when the call returns.
class StateNode : public TreeNode<StateNode, StateNodeList> {
public:
    using Info = Shared<const StateTransitionInfo>;

    Ref<StateNode> activeChildNode; // the one through which the active states go on

    Ref<StateRootNode> rootNode();
    bool isActive();
    void SetCurrent(std::any param = {});
    void ClearAllChildNode() { _childNodeList.Clear(); } // they can't be added again

    virtual Ref<StateNode> OnForwardCurrentTask(Info) { return nullptr; }
    virtual void OnActive(Info) {}
    virtual void OnSwitched(Info) {}
    virtual void OnDeactive(Info) {}
    virtual void OnExit(Info) {}
    virtual void OnEnterCurrent(Info) {}
    virtual void OnLeaveCurrent(Info) {}
};

} // namespace Kesh
