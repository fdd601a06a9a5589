#pragma once
#include "game/Player.h"

// The three kinds of matches against other players.
struct MatchMode {
    std::string table;            // "classmatch"
    std::string idName, nameName; // "class_match_id", "class_match_name"
    DeckKind deck;
    int unknown;             // the code for a match that does not exist; the next is for one outside its time
    bool hasClasses = false; // that players rise through by their wins
    bool hasStages = false;  // qualifiers and finals
    bool hasRanking = true;
    int consolation = 0; // percent of a win's points, for a player who does not win
};
extern const MatchMode classMode, cupMode, rewardMode;

namespace Matches {
const Json& Running(const World& world, const MatchMode& mode, int64_t id); // refuses any other
Json Progress(const Player& player, const MatchMode& mode, int64_t id); // the player's row, also before the first match

int64_t FoughtToday(const World& world, const Json& progress);
void CountToday(Player& player, const MatchMode& mode, int64_t id); // a cup may have a limit

enum Result { lost, won, drawn };
Json Book(Player& player, const MatchMode& mode, int64_t id, int64_t deck, Result result); // what the player is shown

Json Class(const World& world, const Json& progress); // of a player or a record: its number, name, rank and group
Json Standing(const Player& player, const MatchMode& mode, const Json& progress); // what a player reached so far
bool TookPart(const Player& player, const MatchMode& mode, int64_t id);
int64_t Place(const Player& player, const Json& ranks); // 0: none
// The best first: as of now, at the latest as of the match's end.
Json Ranks(const Player& player, const MatchMode& mode, const Json& match, bool atItsEnd = false);
} // namespace Matches
