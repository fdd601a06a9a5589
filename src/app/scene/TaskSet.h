#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/ClassInfo.h"
#include "framework/task/TaskRootNode.h"

// Lists a screen in its .cpp, by its task.
#define SCREEN(Task) static const bool JOIN_WORDS(listed, __COUNTER__) = TaskSet::List<Task>();

// The screens of the game.
class TaskSet {
public:
    static inline PerRun<Ref<Kesh::TaskRootNode>> rootTask; // of the tree that was filled last

    static void InitializeTask(const Ref<Kesh::TaskRootNode>& root); // adds all of them
    static Ref<Kesh::TaskNode> StartTask();                          // the title
    template <class Task> static bool List() {
        Makers().push_back([]() -> Shared<Kesh::TaskNode> { return std::make_shared<Task>(); });
        return true;
    }

private:
    static std::vector<Shared<Kesh::TaskNode> (*)()>& Makers();
};
