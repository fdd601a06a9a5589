#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the player's side. It tells more of itself.
class BattleCharacter : public DeckCharacter {
public:
    BattleCharacter() : DeckCharacter(false) {}
    void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) override;
    void SetAttackEffect(double atk_effect); // what its attack gains or loses

private:
    void SetSkillHand(const SkillBase::SkillData& skill); // the cards that fire it
};

} // namespace Game
