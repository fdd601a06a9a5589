#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the player's side. It tells more of itself.
class BattleCharacter : public DeckCharacter {
public:
    BattleCharacter() : DeckCharacter(false) {}
    void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) override;
    void ShowSkillHand() override;
    void SetAttackEffect(double atk_effect); // what its attack gains or loses

protected:
    void ShowHints(const Pattern& pattern) override;
    void ClearHint() override;

private:
    void SetSkillHand(const SkillBase::SkillData& skill); // the cards that fire it

    void SetHintAnime(int num);
    void SetHintNext(const std::vector<int>& nexts, int cc); // the numbers and the colour that would do; 0 for any
    std::vector<int> NextOfSkill() const;
    int ColourOfSkill(const CardData& card) const;
    Ref<SceneObject> hint; // that is shown now
};

} // namespace Game
