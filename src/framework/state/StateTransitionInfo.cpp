/*
 * Compares the old and the new current state to find which states a move leaves and which it
 * enters.
 */
#include "framework/state/StateTransitionInfo.h"
#include "framework/state/StateNodeUtil.h"

namespace Kesh {

void StateTransitionInfo::Initialize(
    const Ref<StateNode>& prevcurrent, const Ref<StateNode>& nextcurrent, std::any tparam) {
    *this = {};
    prevCurrent = prevcurrent;
    nextCurrent = nextcurrent;
    param = std::move(tparam);
    const auto turning = StateNodeUtil::LeastCommonAncestor(prevcurrent, nextcurrent);
    const bool leaves = turning != prevcurrent, joins = turning != nextcurrent;
    if (leaves) {
        // The old state is the active leaf, so the link at the turning point already leads towards
        // it.
        deactiveFirst = turning->activeChildNode;
        deactiveLast = prevcurrent;
        deactiveList = StateNodeUtil::GetWay(deactiveFirst, deactiveLast);
    }
    if (joins) {
        activeFirst = StateNodeUtil::GetNextDepth(turning, nextcurrent, true);
        activeLast = nextcurrent;
        activeList = StateNodeUtil::GetWay(activeFirst, activeLast);
    }
    // Each flag adds its own bit: leaving alone gives 1, joining alone 2, and both give 3,
    // ActiveDeactive.
    transitionType = TransitionType(leaves + 2 * joins);
}

int StateTransitionInfo::IndexAfter(const List& list, const Ref<StateNode>& node) {
    auto found = std::ranges::find(list, node);
    Log::Assert(found != list.end());
    // In a list of three, index 1 is 2 from the end and gives 2; index 2 is 1 from the end and
    // gives -1.
    return list.end() - found > 1 ? int(found - list.begin()) + 1 : -1;
}

Ref<StateNode> StateTransitionInfo::After(const List& list, const Ref<StateNode>& node) {
    int index = IndexAfter(list, node);
    return index < 0 ? nullptr : list[size_t(index)];
}

} // namespace Kesh
