#pragma once
#include "engine/core/Shared.h"
#include "framework/task/TreeNode.h"

#include <any>

namespace Kesh {

class TaskNode;
class TaskRootNode;
struct TaskTransitionInfo;

class TaskNodeList : public TreeNodeList<TaskNode> {
public:
    template <class T> Ref<T> GetTask(bool force = true) const {
        return As<T>(GetTaskFromType(NodeType::Of<T>(), force));
    }
    Ref<TaskNode> GetTaskFromType(const NodeType& type, bool force = true) const { return Find(type, force); }
};

// A screen or another thing that the application can be busy with. Tasks stand in a tree; moving from one to another
// calls those that end and those that begin. What takes several frames begins in OnReady, OnOpening, OnClosing or
// OnLeave, and reports its end with the operation of that name.
class TaskNode : public TreeNode<TaskNode, TaskNodeList> {
public:
    using Info = Shared<const TaskTransitionInfo>; // may be kept after the transition

    Ref<TaskRootNode> rootNode();
    void SetCurrent(std::any param = {}); // after the running transition, if there is one

    void ReadyEnd() { EndPhase(_readyEnd, "ReadyEnd"); }
    void OpeningEnd() { EndPhase(_openingEnd, "OpeningEnd"); }
    void ClosingEnd() { EndPhase(_closingEnd, "ClosingEnd"); }
    void LeaveEnd() { EndPhase(_leaveEnd, "LeaveEnd"); }
    void ResetEndFlg() { _readyEnd = _openingEnd = _closingEnd = _leaveEnd = false; }
    bool readyEnd() const { return _readyEnd; }
    bool openingEnd() const { return _openingEnd; }
    bool closingEnd() const { return _closingEnd; }
    bool leaveEnd() const { return _leaveEnd; }

    virtual Ref<TaskNode> OnForwardCurrentTask(Info) { return nullptr; } // another task to go to in place of this one
    virtual void OnActive(Info) {}
    virtual void OnReady(Info) { ReadyEnd(); }
    virtual void OnOpening(Info) { OpeningEnd(); } // while the old tasks close
    virtual void OnSwitched(Info) {}
    virtual void OnDeactive(Info) {}
    virtual void OnClosing(Info) { ClosingEnd(); }
    virtual void OnLeave(Info) { LeaveEnd(); }
    virtual void OnExit(Info) {}
    virtual void OnEnterCurrent(Info) {}
    virtual void OnLeaveCurrent(Info) {}
    virtual void OnQuit(Info info) { OnExit(std::move(info)); } // without a transition the record is none

private:
    void EndPhase(bool& flag, std::string_view name);
    bool _readyEnd = false, _openingEnd = false, _closingEnd = false, _leaveEnd = false;
};

} // namespace Kesh
