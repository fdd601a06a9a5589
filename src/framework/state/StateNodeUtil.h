#pragma once
#include "framework/state/StateNode.h"

namespace Kesh {

using StateTreeBFS = TreeBFS<StateNode>;

class StateNodeUtil : public TreeNodeUtil<StateNode> {
public:
    static Ref<StateRootNode> GetRoot(const Ref<StateNode>& node); // none for none
    static bool IsActive(Ref<StateNode> node);
    static Ref<StateNode> GetCurrent(Ref<StateNode> node); // the last active one below an active one
};

} // namespace Kesh
