/*
 * Carries out a move between states within one call, guided by the transition record: states are
 * left from the leaf up and entered from the top down. OnDeactive and OnActive still see the old
 * activeChildNode links; OnExit and OnSwitched run while these change.
 */
#include "framework/state/StateRootNode.h"
#include "framework/state/StateNodeUtil.h"

namespace Kesh {

void StateRootNode::Transit() {
    const auto info = transitionInfo;
    const bool onlyJoins = info->transitionType == StateTransitionInfo::TransitionType::Active;
    InvokeTransitionEvent(true);
    info->prevCurrent->OnLeaveCurrent(info);
    CallLeafUp(&StateNode::OnDeactive, false);
    Log::Assert(!info->activeFirst || !info->activeFirst->isActive());
    for (auto& state : info->activeList) state->OnActive(info);
    if (!onlyJoins) current = nullptr;
    CallLeafUp(&StateNode::OnExit, true);
    for (auto& state : info->activeList) {
        state->parentNode()->activeChildNode = state;
        state->OnSwitched(info);
    }
    current = info->nextCurrent;
    current->OnEnterCurrent(info);
    onChangeCurrentState(current);
    if (onlyJoins) CheckCurrent();
    InvokeTransitionEvent(false);
    if (!onlyJoins) CheckCurrent();
    FinishTransition();
}

// The list is turned round meanwhile, so that its next state is the one above.
void StateRootNode::CallLeafUp(void (StateNode::*call)(Info), bool unlinks) {
    auto& list = transitionInfo->deactiveList;
    std::ranges::reverse(list);
    for (auto& state : list) {
        // Unlinking comes first, so isActive is already false for the state in its own OnExit,
        // while its parent is still active.
        if (unlinks) state->parentNode()->activeChildNode = nullptr;
        ((*state).*call)(transitionInfo);
    }
    std::ranges::reverse(list);
}

void StateRootNode::CheckCurrent() {
    // The links followed down from the root must end at current.
    auto deepest = StateNodeUtil::GetCurrent(This());
    Log::Assert(current == deepest, "currentNode:{0} c:{1}", StateNodeUtil::GetFullPath(current), deepest->ToString());
}

} // namespace Kesh
