#pragma once
#include "game/Query.h"
#include "game/World.h"

enum DeckKind : int64_t { classDeck = 2, cupDeck = 3, questDeck = 4 };
enum DeckRow : int64_t { members, hpAssist, attackAssist }; // who fights, and who adds HP or ATK

// One account: what it owns, earns and spends. A payment that is not possible refuses the whole call.
class Player {
public:
    static Player Create(World& world, const std::string& device);
    Player(World& world, int64_t id) : id(id), world(world) {}

    int64_t Get(const char* column) const;
    std::string Text(const char* column) const;
    void Set(const char* column, int64_t value);
    void Set(const char* column, std::string_view value);

    // Rewards: {"item_type", "item_id", "item_num"}.
    void Grant(const Json& reward, const std::string& title); // what has no room waits in the present box
    void GrantGold(int64_t amount, const std::string& title);
    bool GrantWhole(const Json& reward);                     // false: it has no room, and nothing was given
    void Send(const Json& reward, const std::string& title); // into the present box
    int64_t AddUnit(int64_t kind);
    void AddToAlbum(int64_t kind);

    int64_t Items(int64_t item) const;
    void PayItems(int64_t item, int64_t number, const char* refusal = "204");
    void PayGold(int64_t amount);
    void PayStones(int64_t amount, const char* refusal = "204");

    const Json& Level() const; // the row with the limits
    int64_t Ap() const;
    int64_t ApSeconds() const; // until full
    void PayAp(int64_t amount);
    void AddAp(int64_t amount);                                            // may pass the maximum
    Json Earn(int64_t experience, int64_t gold, const std::string& title); // what the player has now, and before

    void TakeFirstGift(int64_t region); // units of its colour, and the first decks

    // As replies show them.
    Json Stones() const;
    Json ApTimes() const;

    Json Unit(int64_t unit) const; // refuses one that is not this player's
    Json DeckUnits(int64_t kind, int64_t number, int64_t row = members) const;
    int64_t Leader(int64_t kind, int64_t number) const; // a slot from 1
    void NeedDeck(int64_t kind, int64_t number) const;  // refuses one without a unit
    void PutIntoDeck(int64_t kind, int64_t number, int64_t row, int64_t slot, int64_t unit);
    int64_t Purchases(const std::string& product) const;
    bool MayBuy(const Json& article) const; // some are sold only so many times to each player
    bool MayDraw(const Json& offer, int64_t shots = 1) const;
    void CountDraws(const Json& offer, int64_t shots);
    void Count(const std::string& what, int64_t number = 1); // for missions, limits and stories
    int64_t Counted(const std::string& what) const;

    int64_t id;
    World& world;

private:
    int64_t Room(const Json& reward) const; // so many more of it would fit
    void Add(const Json& reward, int64_t number);
};
