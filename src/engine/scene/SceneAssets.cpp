#include "engine/scene/SceneAssets.h"
#include "engine/files/Resources.h"

SceneAssets::SceneAssets(Shared<const LayoutFile> scene) : _scene(std::move(scene)) {
    AddObject(_scene->Content()->Root());
}

void SceneAssets::AddObject(Value object) {
    for (Value member : object)
        if (member.Name() == "children")
            for (Value child : member) AddObject(child);
        else if (auto* info = ClassInfo::Find(member.Name()); info && info->make) {
            if (member.Kind() != ValueKind::list)
                AddComponent(member, info->fields());
            else
                for (Value one : member) AddComponent(one, info->fields());
        }
}

void SceneAssets::AddComponent(Value component, const FieldTable& fields) {
    for (Value member : component)
        if (auto* field = fields.Find(member.Name()); field && field->type->fileKind)
            Add(member, field->type->fileKind);
}

void SceneAssets::Add(Value path, const std::type_info* kind) {
    if (path.Kind() == ValueKind::list)
        for (Value one : path) Add(one, kind);
    else if (!path.View().empty())
        _assets.push_back({path.View(), kind});
}

void SceneAssets::Load() const {
    for (auto& [path, kind] : _assets) {
        try {
            Resources::LoadNamed(_scene->Source(), path, *kind);
        } catch (const FatalError&) { // told later, with the name of the object that asks for it
        }
    }
}
