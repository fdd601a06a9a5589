#pragma once
#include "engine/motion/Animator.h"
#include "shop/gacha/GachaCutInChara.h"

namespace Game {

// The presentation of a draw. Its clip tells the story; who comes, and what the light promises of them, is filled in:
// at each call "Promise" the light rises to the next rarity, as long as one of those who come is worth it.
class GachaCutIn : public Component {
public:
    FIELDS(Component, _timeline, _lights, _heart, _rarityColors, _allColors, _charaContainers, _allOpen, _best)
    MESSAGES(Component, Promise, HoldBreath, Breathe, Open, Reveal, PlaySe)

    static constexpr int voiceType = 1; // what units say at home

    void PlayCutIn(const std::vector<GachaUnit>& drawn); // at least one
    bool IsDone() const { return _timeline->NormalizedTime() >= 1; }

    void Promise();
    void HoldBreath(); // the music, too
    void Breathe();
    void Open();   // the next place
    void Reveal(); // the best one is seen
    void PlaySe(const std::string& id);

    void OnDisabled() override { Breathe(); } // also when it is cut short

private:
    Color LightOf(RARITY rarity) const;
    void ShowLight(float seconds); // takes its time

    Ref<Animator> _timeline;
    std::vector<Ref<Graphic>> _lights;
    Ref<SceneObject> _heart;                            // of the light: it beats when that rises
    std::vector<Color> _rarityColors;                   // from N on
    std::vector<Color> _allColors;                      // UR has them all
    std::vector<Ref<GachaCutInChara>> _charaContainers; // a place for each, in the order in which they come
    float _allOpen = 0;                                 // when the last place has opened, in seconds
    Ref<GachaCutInChara> _best;                         // in person; may be missing

    RARITY _bestRarity = RARITY::UR, _promised = RARITY::N;
    int _bestVoiceId = 0;
    size_t _opened = 0;                // places
    std::optional<float> _musicVolume; // as it was
};

} // namespace Game
