/*
 * Walks the object tree of a layout and hands the file paths that component fields name to one
 * ReadAhead, which calls back with what it has read. Layouts among those are walked in turn, so
 * the files of nested templates join the same ReadAhead.
 */
#include "engine/scene/SceneAssets.h"

SceneAssets::SceneAssets(const LayoutFile& scene) {
    _files = std::make_shared<ReadAhead>([this](const Shared<Asset>& asset) {
        if (auto* part = dynamic_cast<const LayoutFile*>(asset.get())) AddObject(part->Content()->Root(), *part);
    });
    AddObject(scene.Content()->Root(), scene);
}

void SceneAssets::AddObject(Value object, const LayoutFile& file) {
    auto addComponent = [&](Value component, const FieldTable& fields) {
        for (Value member : component)
            if (auto* field = fields.Find(member.Name()); field && field->type->fileKind)
                Add(member, *field->type->fileKind, file);
    };
    for (Value member : object)
        if (member.Name() == "children")
            for (Value child : member) AddObject(child, file);
        else if (auto* info = ClassInfo::Find(member.Name()); info && info->make) {
            // A class that stands once in an object has its fields right there; several of one
            // class come as a list of such values.
            if (member.Kind() != ValueKind::list)
                addComponent(member, info->fields());
            else
                for (Value one : member) addComponent(one, info->fields());
        }
}

void SceneAssets::Add(Value path, const std::type_info& kind, const LayoutFile& file) {
    if (path.Kind() == ValueKind::list)
        for (Value one : path) Add(one, kind, file);
    else
        _files->Add(file.Source(), path.Text(), kind);
}
