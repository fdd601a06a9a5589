#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the opponent's side.
class EnemyCharacter : public DeckCharacter {
public:
    static constexpr int comboTimerWait = 3000; // how long a chain stays open, in milliseconds
    int now_type = 3;

    void SetCharacter(int character) override;
    void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) override;
    void AttackAnime(Action<> end, Action<> next) override;
    void SetCard(Shared<CardData> card) override;
    void CheckHand(Shared<CardData> card) override;

    void SetMagicalCircle(int suit, int kind, bool skill);
    void SetParts(int pos, const CardData& card);
    static void AddComboList(int monster_id, int damage, bool is_cutin); // a circle joins the opponent's chain
    int CheckHandPoint(const CardData& card) const; // what the computer thinks of a card for this unit
};

} // namespace Game
