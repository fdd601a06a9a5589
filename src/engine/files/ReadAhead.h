#pragma once
#include "engine/files/Asset.h"

#include <set>

// Files that are read in the background, before anybody asks for them, so that they hold up no frame. It keeps them as
// long as it is held. When it is dropped, what has not begun is not read.
class ReadAhead : public std::enable_shared_from_this<ReadAhead> {
public:
    using Taken = std::function<void(const Shared<Asset>&)>;
    explicit ReadAhead(Taken taken = nullptr) : _taken(std::move(taken)) {} // told of each asset, none after an error

    // Each file once, from where Resources::LoadNamed finds it. Errors are left to those who ask for it later.
    void Add(const Shared<AssetSource>& source, const std::string& path, std::type_index kind);
    bool IsDone() const { return _missing == 0; }

private:
    void Take(const Shared<Asset>& asset);

    Taken _taken;
    std::set<std::tuple<const AssetSource*, std::string, std::type_index>> _asked;
    std::vector<Shared<Asset>> _assets;
    int _missing = 0;
};
