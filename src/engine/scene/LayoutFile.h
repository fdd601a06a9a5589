#pragma once
#include "engine/files/AssetFields.h"
#include "engine/scene/SceneObject.h"

// What a scene or template file describes, with every "from" worked in.
class LayoutFile : public Asset {
public:
    std::unique_ptr<SceneObject> Read() const; // the objects, not yet in any scene; errors name file and object
    const std::shared_ptr<const Document>& Content() const { return _document; }
    const Shared<AssetSource>& Source() const { return _source; }

private:
    template <class T> friend Shared<Asset> ReadLayout(const AssetFile& file);
    std::shared_ptr<const Document> _document;
    Shared<AssetSource> _source;
};

class SceneFile : public LayoutFile {}; // NAME.scene

// A part that is made as often as it is needed. NAME.template
class Template : public LayoutFile {
public:
    ~Template() override;
    Ref<SceneObject> Make(Ref<SceneObject> parent = nullptr);           // with the template's own place and active flag
    template <class T> Ref<T> Make(Ref<SceneObject> parent = nullptr) { // none when it has no such component
        return Make(parent)->template Get<T>();
    }

private:
    std::unique_ptr<SceneObject> _original;
};
