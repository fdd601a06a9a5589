#pragma once
#include "framework/state/StateNode.h"

namespace Kesh {

// One move from a state to another.
class StateTransitionInfo {
public:
    enum class TransitionType : int {
        None,
        Deactive,      // up to a state above
        Active,        // down to a state below
        ActiveDeactive // into another branch
    };
    using List = std::vector<Ref<StateNode>>;

    Ref<StateNode> activeFirst, activeLast, deactiveFirst, deactiveLast;
    Ref<StateNode> nextCurrent, prevCurrent;
    List deactiveList; // from the top down; from the leaf up while the root walks it that way
    List activeList;
    TransitionType transitionType = TransitionType::None;
    std::any param;

    void Initialize(const Ref<StateNode>& prevcurrent, const Ref<StateNode>& nextcurrent, std::any tparam);

    // What follows a state in one of the lists; -1 and none behind the last.
    int GetNextDepthActiveStateIndex(const Ref<StateNode>& node) const { return IndexAfter(activeList, node); }
    Ref<StateNode> GetNextDepthActiveState(const Ref<StateNode>& node) const { return After(activeList, node); }
    int GetNextDepthDeactiveStateIndex(const Ref<StateNode>& node) const { return IndexAfter(deactiveList, node); }
    Ref<StateNode> GetNextDepthDeactiveState(const Ref<StateNode>& node) const { return After(deactiveList, node); }

private:
    static int IndexAfter(const List& list, const Ref<StateNode>& node);
    static Ref<StateNode> After(const List& list, const Ref<StateNode>& node);
};

} // namespace Kesh
