#pragma once
#include <string_view>

class SceneObject;

// Finds live objects by name without walking through the scenes.
class NameIndex {
public:
    static void Add(SceneObject& object);
    static void Remove(SceneObject& object);
    // The first of that name for which `fits` holds, in the order in which they were made or named.
    template <class Fits> static SceneObject* Find(std::string_view name, Fits&& fits) {
        for (auto* object = First(name); object; object = Next(*object))
            if (HasName(*object, name) && fits(*object)) return object;
        return nullptr;
    }

private:
    static SceneObject* First(std::string_view name);
    static SceneObject* Next(const SceneObject& object);
    static bool HasName(const SceneObject& object, std::string_view name);
};
