/*
 * Moves the current task through a chain of routines: Transit notifies both branches, then
 * ReadyPhase, CloseAndOpenPhase and LeavePhase follow as far as there are tasks for them, and
 * Switch ends the move. A phase begins a task's work with a callback and looks at its end flag
 * once a frame. The phases all read transitionInfo, which therefore stays set until Switch
 * finishes.
 */
#include "framework/task/TaskRootNode.h"

namespace Kesh {

void TaskRootNode::Transit() {
    InvokeTransitionEvent(true);
    CallOut([&] {
        auto previous = std::exchange(current, nullptr);
        previous->OnLeaveCurrent(transitionInfo);
        onChangeCurrentTask(nullptr);
    });
    for (auto& task : transitionInfo->deactiveReverseTaskList) {
        // A flag left over from an earlier transition would let the later waits pass at once.
        task->ResetEndFlg();
        CallOut([&] { task->OnDeactive(transitionInfo); });
    }
    for (auto& task : transitionInfo->activeTaskList) {
        task->ResetEndFlg();
        CallOut([&] { task->OnActive(transitionInfo); });
    }
    if (transitionInfo->activeTaskList.empty())
        frameCoroutine.Start(CloseAndOpenPhase());
    else
        frameCoroutine.Start(ReadyPhase());
}

// Each phase takes its first step in the frame routines' next pass, and starts the one that follows it.
Routine TaskRootNode::ReadyPhase() {
    // A child's OnReady waits until its parent has reported ReadyEnd.
    for (auto& task : transitionInfo->activeTaskList) {
        CallOut([&] { task->OnReady(transitionInfo); });
        while (!task->readyEnd()) co_await NextFrame();
    }
    frameCoroutine.Start(CloseAndOpenPhase());
}

Routine TaskRootNode::CloseAndOpenPhase() {
    auto& closing = transitionInfo->deactiveReverseTaskList;
    auto& opening = transitionInfo->activeTaskList;
    // Both sides start before the first wait, so the phase lasts as long as its slowest task,
    // whatever the order of the waits.
    CallOut([&] {
        for (auto& task : closing) task->OnClosing(transitionInfo);
        for (auto& task : opening) task->OnOpening(transitionInfo);
    });
    for (auto& task : opening)
        while (!task->openingEnd()) co_await NextFrame();
    for (auto& task : closing)
        while (!task->closingEnd()) co_await NextFrame();
    if (closing.empty())
        Switch();
    else
        frameCoroutine.Start(LeavePhase());
}

Routine TaskRootNode::LeavePhase() {
    for (auto& task : transitionInfo->deactiveReverseTaskList) {
        CallOut([&] { task->OnLeave(transitionInfo); });
        while (!task->leaveEnd()) co_await NextFrame();
    }
    Switch();
}

void TaskRootNode::Switch() {
    for (auto& task : transitionInfo->deactiveReverseTaskList) CallOut([&] { task->OnExit(transitionInfo); });
    for (auto& task : transitionInfo->activeTaskList) CallOut([&] { task->OnSwitched(transitionInfo); });
    CallOut([&] {
        current = transitionInfo->nextCurrentTask;
        current->OnEnterCurrent(transitionInfo);
        onChangeCurrentTask(current);
    });
    InvokeTransitionEvent(false);
    FinishTransition();
}

// The task `to` must be `from` itself or lie above it, since the climb stops nowhere else.
void TaskRootNode::QuitTasks(Ref<TaskNode> from, const Ref<TaskNode>& to) {
    for (;; from = from->parentNode()) {
        Guard([&] { from->OnQuit(transitionInfo); }); // the others quit all the same
        if (from == to) return;
    }
}

void TaskRootNode::Quit() {
    Log::Assert(!functionCallFlg, "遷移関数呼び出し中にQuitはできない");
    CallOut([&] {
        if (!transitionInfo) {
            QuitTasks(current, This());
        } else if (!transitionInfo->activeLastTask) {
            // The next task lies above the old one, so this single way up covers it too.
            QuitTasks(transitionInfo->deactiveLastTask, This());
        } else {
            // Moving from Root/A/B to Root/A/C, B quits here alone, then C, A and Root follow, so
            // the shared A quits once.
            if (transitionInfo->deactiveLastTask)
                QuitTasks(transitionInfo->deactiveLastTask, transitionInfo->deactiveFirstTask);
            QuitTasks(transitionInfo->activeLastTask, This());
        }
        Guard([&] { onQuit(); });
    });
    frameCoroutine.Clear();
    // The reserved move is dropped here, whereas FinishTransition would start it.
    reserveNextCurrent = nullptr;
    reserveNextParam.reset();
    transitionInfo = nullptr;
    current = This();
}

} // namespace Kesh
