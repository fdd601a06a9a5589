#pragma once
#include "battle/rules/unit/EnemyCharacter.h"
#include "engine/time/Clock.h"

namespace Game {

// The computer as an opponent. It plays by the same packets as a player would.
class EnemyLogic : public Watched {
public:
    explicit EnemyLogic(Shared<GameSocket> socket);

    void SetWaitTime(int wtime); // how long it thinks, in milliseconds
    void Init();                 // with a new hand
    void PlayStart();
    void PlayEnd() { isPlaying = false; }
    bool GetPlaying() const { return isPlaying; }
    void PlayAuto(bool effect_flag); // in every frame

    std::string GetNextCard();
    Shared<CardData> GetCardData(int pos) const; // its hand, slots 0 to 2
    void SetCardData(int pos, const CardData& card);

private:
    int SetGroundCardOnAutoPlay(); // the hand slot that it has played; -1 for none
    void DrawCard(int slot);

    Shared<GameSocket> clientSocket;
    bool isPlaying = false;
    Clock::Time progress_time;
    std::vector<std::string> deckCard;
    std::vector<int> groundID;
    int wait_time = 1000, wait_min = 5000, wait_max = 5000;
};

} // namespace Game
