/*
 * Fills the shared picture lists from the asset groups by building ids or matching their
 * beginnings. Load wraps the asset manager in a Loader for the length of the call, then fills the
 * vectors and the four maps by image number. Users find a picture by its position, so the order of
 * loading matters.
 */
#include "battle/rules/unit/UnitPictures.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/AnimationClip.h"
#include "framework/asset/AssetResourceManager.h"

namespace Game {

namespace {
struct Loader {
    const AssetResourceManager& assets;

    // Both ends are included, so 1 to 5 gives five entries and number 1 sits at index 0. The lists
    // that start from 0 have index and number equal.
    UnitPictures::Sprites Numbered(std::string_view id, int from, int to, const std::string& group) const {
        UnitPictures::Sprites list;
        for (int i = from; i <= to; ++i) list.push_back(assets.GetAsset<Sprite>(Format(id, i), group));
        return list;
    }

    // Those whose ids begin alike, in the order of the asset list.
    template <class T> std::vector<Shared<T>> Named(std::string_view beginning, const std::string& group) const {
        // A group without an asset list gives an empty result.
        std::vector<Shared<T>> list;
        if (auto* all = assets.GetAssetList(group))
            for (auto& [id, path] : *all)
                if (id.starts_with(beginning)) list.push_back(assets.GetAsset<T>(id, group));
        return list;
    }
};
} // namespace

void UnitPictures::Load(const AssetResourceManager& assets, const std::vector<int>& images) {
    const Loader loader{assets};
    const std::string common = "default";
    // The three variants of a colour lie side by side: colour 2 with "_01" is at (2 - 1) * 3 + 1 =
    // 4. These are appended, unlike the lists assigned below, so a second Load on the same object
    // would double them.
    for (int colour = 1; colour <= 5; ++colour) {
        for (const char* id : {"ID_MC_PARTS_{0:00}", "ID_MC_PARTS_{0:00}_01", "ID_MC_PARTS_{0:00}_02"})
            mc_parts.push_back(assets.GetAsset<Sprite>(Format(id, colour), common));
    }
    parts_icon_list = loader.Numbered("ID_PART_{0:00}", 1, 5, common);
    mc_list = loader.Numbered("ID_MC_{0}", 0, 10, common);
    mc_hint_list = loader.Numbered("ID_MC_HINT_{0}", 0, 9, common);
    comp3_mc_list = loader.Named<Sprite>("ID_CP3", common);
    comp4_mc_list = loader.Named<Sprite>("ID_CP4", common);
    suit_list = loader.Named<Sprite>("ID_SUIT", common);
    reach_clip_list = loader.Named<AnimationClip>("ID_EFFECT_REACH", common);
    clip_list = loader.Named<AnimationClip>("", "anime_complete");
    hand_spr_list = loader.Numbered("ID_SPR_HND_{0:00}", 1, 5, "effect");
    flame_list = loader.Numbered("ID_FLM_01_{0:00}", 1, 5, "frame");
    enemy_flame_list = loader.Numbered("ID_EFLM_01_{0:00}", 1, 5, "frame");
    making_skill_list = loader.Numbered("ID_MAKING_SKILL_{0:00}", 1, 6, "makingskill");
    making_sign_list = loader.Numbered("ID_MAKING_SIGN_{0:00}", 1, 6, "makingskill");
    // Image 7 in size S has the id "ID_CHR_07_S". An image that occurs twice just sets the same
    // map entry again.
    for (int image : images)
        for (auto [list, size] : {std::pair(&character_s_list, "S"), std::pair(&character_m_list, "M"),
                 std::pair(&character_l_list, "L"), std::pair(&character_c_list, "C")})
            (*list)[image] = assets.GetAsset<Sprite>(Format("ID_CHR_{0:00}_{1}", image, size), "character");
    for (auto* list : {&character_l_list, &character_c_list}) // of the opening, the cut-ins and the end
        for (auto& [image, picture] : *list)
            if (picture) picture->Rest();
}

} // namespace Game
