/*
 * Makes a Ref usable as a field that is read from files and copied along with its object. Read
 * hands the path, the address of the field and a binding function for its type to Refer, so that
 * Refer itself needs no template. Copy decides whether the new Ref points into the copy or stays
 * with the original.
 */
#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Fields.h"

class SceneObject;

// Fields that point at objects and components: a file names their place, a copy points into itself.
namespace engine {
using Bind = bool (*)(void* field, SceneObject& found);
void Refer(Value path, void* field, Bind bind, ReadContext& context);
template <class T> T* FindIn(SceneObject& object);
} // namespace engine

template <class T> struct FieldCodec<Ref<T>> {
    static void Read(Value from, Ref<T>& field, ReadContext& context) {
        engine::Refer(
            from, &field,
            [](void* place, SceneObject& found) {
                auto& target = *static_cast<Ref<T>*>(place);
                if constexpr (std::is_same_v<T, SceneObject>)
                    target = &found;
                else
                    target = engine::FindIn<T>(found);
                // False when the object was found but has no such component.
                return bool(target);
            },
            context);
    }
    static void Write(const Ref<T>&, JsonWriter& to) { to.Null(); }
    static void Copy(const Ref<T>& from, Ref<T>& to, const Copies& copies) {
        // A target that was copied too is replaced by its copy. One outside of the copied part
        // stays the target of both, and an empty Ref stays empty.
        const Watched* original = from.Get();
        auto copy = original ? copies.find(original) : copies.end();
        if (copy == copies.end())
            to = from;
        else
            to = dynamic_cast<T*>(copy->second);
    }
};
