#pragma once
#include "engine/core/Shared.h"
#include "framework/task/TreeNode.h"

#include <any>

namespace Kesh {

// What both kinds of root share: they move from one current node to another in one transition at a time. A request
// that comes meanwhile is held until its end; the last one counts.
template <class Node, class Info> class TreeRoot : public Node {
public:
    Event<bool, Shared<const Info>> onTransition; // true at its start, false at its end

    void CurrentTo(const Ref<Node>& nextcurrent, std::any param) {
        Log::Assert(
            nextcurrent && Ref<Node>(nextcurrent->rootNode()) == this->This(), "指定されたノードは管理されていない");
        if (transitionInfo) {
            reserveNextCurrent = nextcurrent;
            reserveNextParam = std::move(param);
            return;
        }
        auto info = std::make_shared<Info>();
        auto target = Forward(info, nextcurrent, param);
        if (target == current) return;
        transitionInfo = info;
        Transit();
    }
    bool nowTransition() const { return bool(transitionInfo); }

protected:
    virtual void Transit() = 0; // runs transitionInfo, with FinishTransition as its last step

    void InvokeTransitionEvent(bool starts) {
        CallOut([&] { onTransition(starts, transitionInfo); });
    }
    void FinishTransition() {
        transitionInfo = nullptr;
        auto next = std::exchange(reserveNextCurrent, nullptr);
        auto param = std::exchange(reserveNextParam, {});
        if (next) CurrentTo(next, std::move(param));
    }
    // Every call to a node or a handler goes through here.
    template <class Call> void CallOut(Call&& call) {
        struct Flag {
            bool& flag;
            bool before = std::exchange(flag, true);
            ~Flag() { flag = before; }
        } flag{functionCallFlg};
        call();
    }

    Shared<Info> transitionInfo; // of the running transition
    Ref<Node> current = this->This();
    Ref<Node> reserveNextCurrent;
    std::any reserveNextParam;
    bool functionCallFlg = false;

private:
    // The asked node may name another one instead, which is asked in its turn.
    Ref<Node> Forward(const Shared<Info>& info, Ref<Node> next, const std::any& param) {
        for (int count = 1;; ++count) {
            info->Initialize(current, next, param);
            Ref<Node> other;
            CallOut([&] { other = next->OnForwardCurrentTask(info); });
            if (!other || other == next) return next;
            Log::Assert(count < 20, "ループ異常 loopcount:{0}", count);
            next = other;
        }
    }
};

} // namespace Kesh
