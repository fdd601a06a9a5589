#pragma once
#include "engine/files/ReadAhead.h"
#include "engine/scene/LayoutFile.h"

// The pictures, sounds and other files that the objects of a scene name, also those of its templates, on their way.
class SceneAssets {
public:
    explicit SceneAssets(const LayoutFile& scene);
    bool AreRead() const { return _files->IsDone(); }

private:
    void AddObject(Value object, const LayoutFile& file);
    void Add(Value path, const std::type_info& kind, const LayoutFile& file); // or a list of them

    Shared<ReadAhead> _files;
};
