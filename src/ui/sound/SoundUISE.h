#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundClip.h"
#include "ui/sound/SEID.h"

#include <map>

class AssetResourceManager;

namespace Game {

// The short sounds of the interface and the battle, by the ids in SEID: SoundUISE::PlaySe(SEID::DECIDE);
class SoundUISE : public Component {
public:
    static void PlaySe(std::string_view id); // an unknown one is silent, as are all before LoadSe
    // For a button: _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, &Window::Close});
    static Action<> With(std::string id, Action<> then);
    static int PlayLoopSe(std::string_view id); // for SoundUtil::Stop; -1 when nothing plays

    static Ref<SoundUISE> Get(); // stays through all scenes
    void LoadSe(Action<> end);   // all of them, once; later calls only call back
    void SetSe(const AssetResourceManager& assets, const std::string& group); // in place of them
    Shared<SoundClip> GetSe(std::string_view id) const;

private:
    void Build();

    std::map<std::string, Shared<SoundClip>, std::less<>> seList;
    bool _isBuilt = false;
};

} // namespace Game
