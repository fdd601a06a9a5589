#pragma once
#include "framework/task/TaskNode.h"

// A task that can say how far it has got with its own loading.
class LoadProgressTask : public Kesh::TaskNode {
public:
    virtual float loadProgress() const = 0; // 0 to 1
};
