#pragma once
#include "engine/core/Shared.h"

#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// Something loaded from a file: a picture, a sound, a template. What is still shown or played outlives the bundle that
// it came from.
class Asset {
public:
    virtual ~Asset() = default;
    std::string name; // its path without the ending

private:
    friend class Resources;
    std::weak_ptr<class AssetSource> _source; // which keeps it
};

// Where files come from: the folder of built-in resources, or a bundle. Paths use "/" and have no leading one.
class AssetSource {
public:
    virtual ~AssetSource() = default;
    virtual std::optional<std::string> Read(const std::string& path) = 0; // the whole file; none when there is none
    virtual bool Has(const std::string& path) = 0;

private:
    friend class Resources;
    struct Loaded {
        std::weak_ptr<Asset> asset;
        Shared<Asset> held; // as long as the source is open: assets may hold their source
    };
    std::mutex _lock;
    using Key = std::pair<std::string, std::type_index>;
    std::map<Key, Loaded, std::less<>> _loaded;
    std::map<Key, std::weak_ptr<Asset>> _builtIn; // what this source does not have, and the built-in resources have
    bool _isOpen = true;
};

// A file on its way to become an asset. `source` gives the files that belong to it.
struct AssetFile {
    std::string name;   // path without the ending
    std::string ending; // ".png"
    std::string bytes;
    Shared<AssetSource> source;
};

// Which files make an asset of a kind, and how. Each kind says it once, in its .cpp:
//     static const bool added = AssetKinds::Add<Sprite>({".png", ".jpg"}, ReadSprite);
// Reading may run on a worker thread; a damaged file is a FatalError. A later reader takes the place of an earlier one,
// as that of the tests does.
class AssetKinds {
public:
    using Reader = std::function<Shared<Asset>(const AssetFile&)>;
    struct Kind {
        std::vector<std::string> endings; // in the order in which they are tried
        Reader read;
    };
    template <class T> static bool Add(std::vector<std::string> endings, Reader read) {
        return Add(typeid(T), {std::move(endings), std::move(read)});
    }
    static bool Add(std::type_index type, Kind kind);
    static const Kind* Find(std::type_index type);
};
