/*
 * Keeps a table from sound id to clip on one object that stays through scene changes, and plays
 * from it. The static calls reach that object through Get, which makes it at first use, and find
 * the clip with GetSe. LoadSe fills the table from the client's own list, while SetSe replaces it
 * with the sounds of an asset group.
 */
#include "ui/sound/SoundUISE.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/data/CSVUtil.h"
#include "framework/sound/SoundUtil.h"

using Kesh::SoundUtil;
using Kesh::Asset::AssetPathUtil;

namespace Game {
CLASS(SoundUISE)

static Ref<SoundUISE> instance;

Ref<SoundUISE> SoundUISE::Get() {
    if (!instance) {
        auto object = SceneObject::Make("SoundUISE");
        instance = object->Add<SoundUISE>();
        object->Persist();
    }
    return instance;
}

void SoundUISE::PlaySe(std::string_view id) {
    if (auto clip = Get()->GetSe(id)) SoundUtil::PlaySE(clip);
}

// The id is held by value because the action outlives this call. The sound starts before `then`
// runs.
Action<> SoundUISE::With(std::string id, Action<> then) {
    return Action<>(holdsAll, [id = std::move(id), then] {
        PlaySe(id);
        then();
    }).While([then] { return then.IsHeard(); });
}

int SoundUISE::PlayLoopSe(std::string_view id) {
    auto clip = Get()->GetSe(id);
    return clip ? SoundUtil::PlayLoopSE(clip) : -1;
}

Shared<SoundClip> SoundUISE::GetSe(std::string_view id) const {
    auto found = seList.find(id);
    return found == seList.end() ? nullptr : found->second;
}

// A group without a list leaves the table empty. _isBuilt is not touched, so a first LoadSe after
// this adds to the table and throws on an id that is already there.
void SoundUISE::SetSe(const AssetResourceManager& assets, const std::string& group) {
    seList.clear();
    if (auto* list = assets.GetAssetList(group))
        for (auto& [id, path] : *list) seList[id] = assets.GetAsset<SoundClip>(id, group);
}

void SoundUISE::LoadSe(Action<> end) {
    if (!std::exchange(_isBuilt, true)) Build(); // one that failed is not tried again
    end();
}

// A row without an id names the folder of those below it; a path that begins with "/" stands for itself.
void SoundUISE::Build() {
    const AssetResourceManager manager(nullptr); // all of them ship with the client
    auto list = manager.GetResourcePath<TextFile>("/Archive/_Sound/se_list.csv.txt");
    if (!list) throw FatalError("the list of sounds is missing");

    const std::string sounds = "/Archive/Sound/";
    std::string folder = sounds;
    for (auto& [id, path] : Kesh::CSVUtil::ToObject<AssetResourceManager::Row>(list->text)) {
        if (id.empty() && path.empty()) continue;
        const bool isWhole = AssetPathUtil::IsAbsolutePath(path);
        // Folder rows are joined to the root, not to the folder before, so they do not nest: after
        // "ui" and then "battle", a row with the path "hit" lies in /Archive/Sound/battle.
        const std::string whole = isWhole ? path : AssetPathUtil::Combine({id.empty() ? sounds : folder, path});
        if (id.empty()) {
            folder = whole;
            continue;
        }
        if (seList.contains(id)) throw FatalError("the list of sounds has " + id + " twice");
        seList[id] = manager.GetResourcePath<SoundClip>(whole);
    }
}

} // namespace Game
