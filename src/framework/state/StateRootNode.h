#pragma once
#include "framework/state/StateTransitionInfo.h"
#include "framework/task/TreeRoot.h"

namespace Kesh {

// The top of a state tree. A request runs the whole move inside the call.
class StateRootNode : public TreeRoot<StateNode, StateTransitionInfo> {
public:
    Event<Ref<StateNode>> onChangeCurrentState;

    const Ref<StateNode>& currentState() const { return current; }
    Info stateTransitionInfo() const { return transitionInfo; }

private:
    void Transit() override;
    void CallLeafUp(void (StateNode::*call)(Info), bool unlinks);
    void CheckCurrent();
};

} // namespace Kesh
