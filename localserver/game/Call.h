#pragma once
#include "game/Player.h"

#include <map>
#include <string_view>

// What a client asks, and who asks.
struct Call {
    World& world;
    Player player; // number 0 before the login
    const Query& query;
    std::string path;
    std::string sessionKey;

    // A name or comment that the player has typed. Refused with 103 when it is too long, can't be read by others or
    // holds one of the "refused_words".
    std::string FreeText(const char* name, int64_t fewest, int64_t most) const;

    // The part of a list from the row on that was asked for: "total", "count" and the rows.
    Json Page(const char* listName, const Json& rows) const;
    Json Page(const char* listName, const Json& rows, int64_t mostRows) const;

    // For a call that gives something and has no query: nothing tells its repetition from a new call. A client that has
    // got the answer asks for the achievements next. Until then the same call gets the same answer, on that day also
    // after another login.
    Json GiveOnce(Json (*give)(Call&));
    void MarkAsHeard();

    // The units that a client uses up: none that is locked, the favourite, in a deck, or the one they are used for.
    Json TakeUnits(int64_t except = 0);
    static Json Gone(const Json& units); // as the replies name them
};

// Each answers with the reply's data, or throws a Refusal, which takes back what it changed.
using Paths = std::map<std::string_view, Json (*)(Call&)>;
extern const Paths accountPaths, profilePaths, masterPaths, unitPaths, trainingPaths, deckPaths, questPaths, matchPaths,
    homePaths, goalPaths, presentPaths, gachaPaths, paymentPaths, debugPaths;
