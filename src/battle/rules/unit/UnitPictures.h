#pragma once
#include "engine/core/Shared.h"

#include <map>
#include <vector>

class AnimationClip;
class AssetResourceManager;
class Sprite;

namespace Game {

// The pictures and clips that all units of a battle share.
struct UnitPictures {
    using Sprites = std::vector<Shared<Sprite>>;

    Sprites mc_parts;                                // three for each colour: a card in a circle
    Sprites mc_list, mc_hint_list;                   // by number: on such a card, and of the next one
    Sprites comp3_mc_list, comp4_mc_list, suit_list; // a completed circle of three or four cards, and its colour
    Sprites hand_spr_list;                           // what its hand is called
    Sprites flame_list, enemy_flame_list;            // by colour
    Sprites parts_icon_list;                         // the same: the floor of a circle
    Sprites making_skill_list, making_sign_list;     // the same: for the cards of a skill
    std::vector<Shared<AnimationClip>> clip_list, reach_clip_list;
    std::map<int, Shared<Sprite>> character_s_list, character_m_list, character_l_list, character_c_list; // by imageId

    void Load(const AssetResourceManager& assets, const std::vector<int>& images);

    // None where there is no picture.
    static Shared<Sprite> At(const std::map<int, Shared<Sprite>>& list, int image) {
        auto found = list.find(image);
        return found == list.end() ? nullptr : found->second;
    }
};

} // namespace Game
