#pragma once
#include "engine/scene/LayoutFile.h"

// Makes the objects that a scene or template file describes. Every error names the file and the object.
class SceneReader {
public:
    explicit SceneReader(const LayoutFile& file) : _file(file) {}
    std::unique_ptr<SceneObject> Read();

    // For the fields that are read on the way.
    void Refer(Value path, void* field, engine::Bind bind);
    const Shared<AssetSource>& Source() const { return _file.Source(); }

private:
    struct Reference { // bound when all objects are there
        Component* owner;
        std::string_view path;
        void* field;
        engine::Bind bind;
    };
    std::unique_ptr<SceneObject> ReadObject(Value node, SceneObject* parent);
    void ReadComponent(std::string_view name, Value from, SceneObject& object);
    void BindReferences();
    [[noreturn]] void Fail(const SceneObject& object, const std::string& what) const;

    const LayoutFile& _file;
    std::vector<Reference> _references;
    Component* _reading = nullptr;
};
