#pragma once
#include "engine/scene/LayoutFile.h"

// The pictures, sounds and other files that the objects of a scene name. Loaded in the background, they hold up no
// frame when the objects are made.
class SceneAssets {
public:
    explicit SceneAssets(Shared<const LayoutFile> scene);
    bool IsEmpty() const { return _assets.empty(); }
    void Load() const; // on any thread

private:
    struct Named {
        std::string_view path;
        const std::type_info* kind;
    };
    void AddObject(Value object);
    void AddComponent(Value component, const FieldTable& fields);
    void Add(Value path, const std::type_info* kind); // or a list of them

    Shared<const LayoutFile> _scene;
    std::vector<Named> _assets;
};
