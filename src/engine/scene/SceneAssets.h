#pragma once
#include "engine/scene/LayoutFile.h"

#include <set>

// The pictures, sounds and other files that the objects of a scene name, also those of its templates. Read in the
// background, they hold up no frame when the objects are made. Whoever drops it leaves out what has not begun.
class SceneAssets : public std::enable_shared_from_this<SceneAssets> {
public:
    static Shared<SceneAssets> Read(const Shared<const LayoutFile>& scene);
    bool AreRead() const { return _missing == 0; }

private:
    using Named = std::tuple<const AssetSource*, std::string, std::type_index>;

    void AddFile(const LayoutFile& file);
    void AddObject(Value object, const LayoutFile& file);
    void Add(Value path, const std::type_info& kind, const LayoutFile& file); // or a list of them
    void Take(const Shared<Asset>& asset);

    std::set<Named> _named;
    std::vector<Shared<Asset>> _read; // held, for nothing else may use them yet
    int _missing = 0;
};
