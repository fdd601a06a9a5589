#pragma once
#include "battle/skills/SkillBase.h"

#include <algorithm>

namespace Game {

// What a kind of skill does to the odds of special cards: of one type, or of all when `type` is 0.
struct OddsSkill {
    static constexpr int types = 6; // that skills change; a release has its own odds

    enum Way {
        none,
        raises, // used up only by what it helps to draw; the others by every draw
        adds,   // a roll of its own before the usual one
        raisesAlways,
        lowers
    } way = none;
    int type = 0;

    explicit OddsSkill(SkillBase::SKILL_ID kind) {
        using enum SkillBase::SKILL_ID;
        static constexpr struct {
            SkillBase::SKILL_ID first; // one for each type, then one for all
            int count;
            Way way;
        } families[] = {
            {ACTIVE_PROBABILITYUP1, 7, raises},
            {ACTIVE_PROBABILITYADD1, 6, adds},
            {ACTIVE_PROBABILITYDOWN1, 7, lowers},
            {PASSIVE_PROBABILITYUP1, 7, raisesAlways},
            {PASSIVE_PROBABILITYDOWN1, 7, lowers},
        };
        for (auto& family : families)
            if (const int place = int(kind) - int(family.first); place >= 0 && place < family.count) {
                way = family.way;
                type = (place + 1) % (types + 1);
            }
    }
    bool Concerns(int drawn) const { return type == 0 || type == drawn; }
    // Of what is meant for all, each type in turn gets a step, for as long as something is left.
    int Share(int param, int drawn) const {
        constexpr int step = 100; // of 100000
        if (type != 0) return type == drawn ? param : 0;
        const int steps = std::max(0, (param + step - 1) / step);
        return (steps / types + (drawn <= steps % types)) * step;
    }
};

} // namespace Game
