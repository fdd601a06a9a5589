#include "ui/sound/SoundUISE.h"
#include "framework/data/CSVUtil.h"
#include "framework/sound/SoundUtil.h"
#include "framework/util/Util.h"

using Kesh::SoundUtil;
using Kesh::Util;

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

int SoundUISE::PlayLoopSe(std::string_view id) {
    auto clip = Get()->GetSe(id);
    return clip ? SoundUtil::PlayLoopSE(clip) : -1;
}

Shared<SoundClip> SoundUISE::GetSe(std::string_view id) const {
    auto found = seList.find(id);
    return found == seList.end() ? nullptr : found->second;
}

void SoundUISE::LoadSe(Action<> end) {
    if (!std::exchange(_isBuilt, true)) Build(); // one that failed is not tried again
    end();
}

namespace {
struct Row {
    std::string ID, path;
    FIELDS(NoBase, ID, path)
};

// "/Archive/Sound/se/Decide.wav" ships with the client as Sound/se/Decide.
Shared<SoundClip> LoadBuiltIn(std::string_view path) {
    constexpr std::string_view archive = "/Archive/";
    if (path.starts_with(archive)) path.remove_prefix(archive.size());
    return Util::ResourceLoad<SoundClip>(path.substr(0, path.rfind('.')), false);
}
} // namespace

// A row without an id names the folder of those below it; a path that begins with "/" stands for itself.
void SoundUISE::Build() {
    const std::string sounds = "/Archive/Sound/";
    std::string folder = sounds;
    for (auto& [id, path] : Kesh::CSVUtil::ToObject<Row>(Util::ResourceLoadString("_Sound/se_list.csv"))) {
        if (id.empty() && path.empty()) continue;
        auto& above = id.empty() ? sounds : folder;
        std::string whole = path.starts_with('/') ? path : Util::AddSlashTail(above) + path;
        if (id.empty()) {
            folder = whole;
            continue;
        }
        if (seList.contains(id)) throw FatalError("the list of sounds has " + id + " twice");
        seList[id] = LoadBuiltIn(whole);
    }
}

} // namespace Game
