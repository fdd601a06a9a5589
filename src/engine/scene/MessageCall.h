#pragma once
#include "engine/scene/SceneObject.h"

// A method of another object that a scene file binds to an event of a control:
// "clicked": { "target": "../..", "method": "OnStart" }
struct MessageCall {
    Ref<SceneObject> target;
    std::string method;
    FIELDS(NoBase, target, method)

    void Send(const MessageArgument& argument = {}) const {
        if (target) target->CallMethod(method, argument);
    }
};
