#pragma once
#include "engine/files/Asset.h"

// The resources that ship with the client, and every asset that is loaded now, each once.
class Resources {
public:
    // By path without ending, as the asked kind; none when it is missing or of another kind.
    template <class T> static Shared<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(Load(path, typeid(T)));
    }
    static Shared<Asset> Load(std::string_view path, std::type_index kind);

    // Out of one source, which keeps it for others. The same path asked for as two kinds gives two assets. A damaged
    // file is a FatalError with its name.
    static Shared<Asset> LoadFrom(const Shared<AssetSource>& source, std::string_view path, std::type_index kind);

    // What a file of the source names: a file beside it, else a built-in one. A FatalError when there is none.
    static Shared<Asset> LoadNamed(const Shared<AssetSource>& source, std::string_view path, std::type_index kind);

    // The source keeps nothing any more; what is used elsewhere lives on, and can still load what belongs to it.
    static void Close(AssetSource& source);

    static void SetBuiltIn(Shared<AssetSource> source);
    static const Shared<AssetSource>& BuiltIn();
    static void FreeUnused();             // drops what nothing else holds
    static void Free(const Asset& asset); // this one alone: it lives as long as it is used, and is read anew after that
};

// A folder of the device as a source. It refuses paths that lead out of it.
class FolderSource : public AssetSource {
public:
    explicit FolderSource(std::string folder) : _folder(std::move(folder)) {}
    std::optional<std::string> Read(const std::string& path) override;
    bool Has(const std::string& path) override;

private:
    std::string _folder;
};
