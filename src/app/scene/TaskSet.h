#pragma once
#include "engine/core/PerRun.h"
#include "framework/task/TaskRootNode.h"

// The screens of the game.
class TaskSet {
public:
    static inline PerRun<Ref<Kesh::TaskRootNode>> rootTask; // of the tree that was filled last

    static void InitializeTask(const Ref<Kesh::TaskRootNode>& root); // adds all of them
    static Ref<Kesh::TaskNode> StartTask();                          // the title
};
