/*
 * Gathers assets as id and path per group, has a holder load them, and finds them again by id.
 * Paths come in singly through AddAsset or from CSV lists: SetAssetCSV notes a list, and LoadCSV
 * fetches the noted ones and turns their rows into assets. SetAsset or StartLoad then passes all
 * gathered paths to the holder, so a list must be applied before its assets can be requested.
 */
#include "framework/asset/AssetResourceManager.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/data/CSVUtil.h"

#include <algorithm>

using Kesh::Asset::AssetPathUtil;

void AssetResourceManager::Clear() {
    holder->Clear();
    item_list.clear();
    csv_list.clear();
    holder->progress = nullptr;
}

// ---- what is to be loaded
void AssetResourceManager::AddAsset(const std::string& id, const std::string& path, const std::string& group) {
    // Groups stay in the order of their first use, which GetPaths follows. The reference is good
    // only until another group is added, since the vector may then move.
    auto known = std::ranges::find(item_list, group, &std::pair<std::string, Group>::first);
    Group& target = known == item_list.end() ? item_list.emplace_back(group, Group()).second : known->second;
    // The size before the append is the index that the new asset gets: the third id of a group is
    // stored with 2. For a known id emplace fails, so neither container changes.
    if (target.places.emplace(id, target.assets.size()).second) target.assets.emplace_back(id, path);
}

void AssetResourceManager::SetAssetCSV(const std::string& csv_path, const std::string& group) {
    csv_list.emplace_back(group, csv_path);
}

void AssetResourceManager::AddAssetCSV(const std::string& base_path, std::string_view csv, const std::string& group) {
    std::string folder = base_path;
    for (auto& [id, path] : Kesh::CSVUtil::ToObject<Row>(csv)) {
        // A folder row starts again from base_path, not from the folder before it. With base
        // "/Archive/UI", a row without id and with path "icon" gives "/Archive/UI/icon", and a
        // later "menu" gives "/Archive/UI/menu". A row with neither id nor path is skipped.
        bool isAbsolute = AssetPathUtil::IsAbsolutePath(path);
        if (!id.empty())
            AddAsset(id, isAbsolute ? path : AssetPathUtil::Combine({folder, path}), group);
        else if (!path.empty())
            folder = isAbsolute ? path : AssetPathUtil::Combine({base_path, path});
    }
}

void AssetResourceManager::LoadCSV(Action<> end) {
    for (auto& [group, path] : csv_list) holder->AddLoadAsset(path);
    holder->StartLoadAsset(Action(this, [this, end] {
        // The rows become assets before the callback runs, so `end` can call SetAsset or StartLoad
        // at once. The lists stay noted, and applying one again adds nothing for ids already
        // known.
        ApplyCSV();
        end();
    }));
}

void AssetResourceManager::ApplyCSV() {
    for (auto& [group, path] : csv_list) {
        // What the holder has wins; the built-in text is looked up only when there is none.
        auto text = holder->GetString(path);
        if (!text)
            if (auto builtIn = GetResourcePath<TextFile>(path)) text = builtIn->text;
        std::string folder, name;
        SplitPath(path, folder, name);
        if (!text) Kesh::Log::Error("ToObject Failure e:{0} text:{1}", "there is no asset list " + path, "");
        AddAssetCSV(folder, *text, group);
    }
}

std::vector<std::string> AssetResourceManager::GetPaths() const {
    std::vector<std::string> paths;
    for (auto& [name, group] : item_list)
        for (auto& [id, path] : group.assets) paths.push_back(path);
    return paths;
}

void AssetResourceManager::SetAsset() {
    for (auto& path : GetPaths()) holder->AddLoadAsset(path);
}

void AssetResourceManager::StartLoad(Action<> end) {
    // The paths are collected now but added only at this load's turn. Assets added during the wait
    // are not part of it.
    holder->WhenIdle(Action(holdsAll, [holder = holder.get(), paths = GetPaths(), end] {
        for (auto& path : paths) holder->AddLoadAsset(path);
        holder->StartLoadAsset(end);
    }));
}

const AssetResourceManager::AssetList* AssetResourceManager::GetAssetList(const std::string& group) const {
    auto* found = FindGroup(group);
    // Points into item_list, so don't keep it while groups may still be added.
    return found ? &found->assets : nullptr;
}

// ---- look-ups
const AssetResourceManager::Group* AssetResourceManager::FindGroup(const std::string& name) const {
    auto found = std::ranges::find(item_list, name, &std::pair<std::string, Group>::first);
    return found == item_list.end() ? nullptr : &found->second;
}

const std::string* AssetResourceManager::FindPath(const std::string& id, const std::string& group) const {
    auto* found = FindGroup(group);
    if (!found) return nullptr;
    auto place = found->places.find(id);
    // The index leads from the id to its path without a search of the list. An unknown group and
    // an unknown id both give null.
    return place == found->places.end() ? nullptr : &found->assets[place->second].second;
}

// "/Archive/Text/skill_text.txt" is the resource "Text/skill_text".
std::string AssetResourceManager::BuiltInPath(std::string path) const {
    static constexpr std::string_view archive = "/Archive/";
    // The search goes on behind the inserted text, so a resources_path that itself contains
    // "/Archive/" can't be replaced endlessly. With "Base/", "/Archive/Text/a.txt" becomes
    // "Base/Text/a.txt".
    for (size_t at = 0; (at = path.find(archive, at)) != path.npos; at += resources_path.size())
        path.replace(at, archive.size(), resources_path);
    size_t dot = path.rfind('.');
    return dot == path.npos || dot == 0 ? path : path.substr(0, dot);
}
