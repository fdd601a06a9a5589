#include "engine/scene/SceneAssets.h"
#include "engine/core/Background.h"
#include "engine/files/Resources.h"

Shared<SceneAssets> SceneAssets::Read(const Shared<const LayoutFile>& scene) {
    auto assets = std::make_shared<SceneAssets>();
    assets->AddFile(*scene);
    return assets;
}

void SceneAssets::AddFile(const LayoutFile& file) {
    AddObject(file.Content()->Root(), file);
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
            if (member.Kind() != ValueKind::list)
                addComponent(member, info->fields());
            else
                for (Value one : member) addComponent(one, info->fields());
        }
}

void SceneAssets::Add(Value path, const std::type_info& kind, const LayoutFile& file) {
    if (path.Kind() == ValueKind::list) {
        for (Value one : path) Add(one, kind, file);
        return;
    }
    auto& source = file.Source();
    if (path.View().empty() || !_named.emplace(source.get(), path.View(), kind).second) return;
    ++_missing;
    auto read = std::make_shared<Shared<Asset>>();
    Background::Share(
        [read, source, name = path.Text(), &kind, self = weak_from_this()] {
            if (self.expired()) return;
            try {
                *read = Resources::LoadNamed(source, name, kind);
            } catch (const FatalError&) { // told later, with the name of the object that asks for it
            }
        },
        [read, self = weak_from_this()] {
            if (auto assets = self.lock()) assets->Take(*read);
        });
}

void SceneAssets::Take(const Shared<Asset>& asset) {
    _read.push_back(asset);
    if (auto* part = dynamic_cast<const LayoutFile*>(asset.get())) AddFile(*part);
    --_missing;
}
