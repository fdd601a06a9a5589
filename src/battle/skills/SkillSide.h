#pragma once
#include "battle/skills/SkillBase.h"

namespace Game {

// One side of a battle as skills see and change it. It has no HP while no battle is shown.
class SkillSide {
public:
    using State = Shared<SkillBase::SkillState>;
    const bool enemy;

    explicit SkillSide(bool enemy) : enemy(enemy) {}
    SkillSide Other() const { return SkillSide(!enemy); }

    std::vector<Ref<DeckCharacter>> Units() const; // those that stand on the field, by position
    Ref<DeckCharacter> Unit(int pos) const;        // none for an empty place, or none at all

    // ---- HP
    int Life() const;
    int MaxLife() const;
    void Damage(int damage, GameSocket::DamageAttribute attribute) const;
    void Heal(int life) const;
    void Drain(int life) const; // from the other side

    // ---- what skills have left here
    // Those of a position and of the whole side, as they are now: an effect may change the list while they are walked.
    SkillBase::StateList StatesAt(int pos) const;
    bool Has(std::function<bool(const SkillBase::SkillState&)> fits) const;
    bool Take(const State& state) const;  // off the list; false when it has gone already
    bool UseUp(const State& state) const; // once; true when that was the last time, and it has gone

    void ShowAura(int pos, bool up) const; // of a stronger or weaker attack
    void ShowHealBlock() const; // at the HP bar, with its uses; a side that draws no releases has the same sign
    void AddWall(int pos, int hits) const; // in front of a unit
};

} // namespace Game
