#pragma once
#include "engine/core/Ref.h"
#include "engine/data/ForEach.h"

#include <string>
#include <variant>

class SceneObject;

// What can travel with a message to a method that is called by its name.
using MessageArgument = std::variant<std::monostate, std::string, bool, float, Ref<SceneObject>>;

// Methods that can be called by name, with no or one argument: MESSAGES(HomeSceneBase, OnStart, OnOpening).
#define MESSAGES(Base, ...)                                                            \
    bool Receive(std::string_view message, const MessageArgument& argument) override { \
        using Self = std::remove_cvref_t<decltype(*this)>;                             \
        FOR_EACH(RECEIVE_MESSAGE, __VA_ARGS__)                                         \
        return Base::Receive(message, argument);                                       \
    }
#define RECEIVE_MESSAGE(name) \
    if (message == #name) return engine::CallWith(this, &Self::name, argument);

namespace engine {
template <class C, class D, class Result> bool CallWith(C* self, Result (D::*method)(), const MessageArgument&) {
    (self->*method)();
    return true;
}
template <class C, class D, class Result, class A>
bool CallWith(C* self, Result (D::*method)(A), const MessageArgument& argument) {
    using Plain = std::remove_cvref_t<A>;
    if (auto* value = std::get_if<Plain>(&argument))
        (self->*method)(*value);
    else if (argument.index() == 0)
        (self->*method)(Plain());
    else
        throw FatalError("a message came with a wrong argument");
    return true;
}
} // namespace engine
