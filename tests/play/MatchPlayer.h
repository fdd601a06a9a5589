#pragma once
#include "BattleField.h"
#include "server/records/match/MatchType.h"

// Somebody who goes to the matches, as far as he can by what he reads.
struct MatchPlayer : BattleField {
    void OpenTypes();                                         // from the home screen
    void OpenEntrance(Game::MATCH_TYPE type, size_t row = 1); // from there; cups have several rows
    void MeetComputer();                                      // from the entrance, as nobody else comes
    void EndBattle(bool isWon);                               // at once, up to the result screen
    void GoOnTo(const std::string& words);                    // through its windows, as far as the one with these
    void GoOnUntil(const std::function<bool()>& reached);
    void ReturnToEntrance(); // through all that are left

    // Matches that he has fought already, by their results: "110" are two victories and a defeat.
    void HasFought(Game::MATCH_TYPE type, int match, const std::string& results);

    static bool IsSearching(); // at the battle server's door
    static int Ap() { return Game::UserDataManager::Get()->userInfoData->GetNowAp(); }
};
