#pragma once
#include "battle/rules/unit/DeckCharacter.h"

namespace Game {

// A unit of the player's side.
class BattleCharacter : public DeckCharacter {
public:
    int now_type = 3; // cards of the circle: 4 once a hand of four has begun

    void SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) override;
    void SetCard(Shared<CardData> card) override;
    void CheckHand(Shared<CardData> card) override;
    void ClearHand() override;

    void SetMagicalCircle(int suit, int kind, bool skill); // the circle is complete
    void SetHandAnime(int hand, Action<> end);
    void SetAttackEffect(double atk_effect);
    void SetParts(int pos, const CardData& card);
};

} // namespace Game
