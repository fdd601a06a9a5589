#pragma once
#include "battle/skills/SkillBase.h"
#include "engine/scene/SceneObject.h"

class AssetResourceManager;

namespace Game {

// Tells in a few words what a skill does, at the moment in which it acts, beside the side that has fired it. Arrows fly
// up from the player's words, down from the opponent's.
class Typography {
public:
    static void Load(AssetResourceManager& assets); // names what it needs

    // In the colour of the circle that has fired the skill, 0 for none. Skills that act from the start say nothing.
    static void SetTypoItem(SkillBase::SKILL_ID no, int suit, bool enemy, Action<> end);
    static void MoveOnto(const Ref<SceneObject>& place, bool enemy); // the side's last words: they fill any place
};

} // namespace Game
