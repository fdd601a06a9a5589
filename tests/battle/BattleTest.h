#pragma once
#include "battle/scene/BattleScene.h"
#include "harness/OwnBattle.h"
#include "server/GameData.h"

// A battle on the real field as a table: what both sides do, and what has become of it. All cards and moves take the
// way that they take in the game.
class BattleTest : public GameData {
protected:
    void SetUp() override;
    void TearDown() override;

    // Two decks, then what happens, in the order of its seconds.
    //
    //     me   red* blue+1001:200:3 - green^ purple
    //     foe  red blue yellow green purple
    //     0    me 1 < r3 b5_1 y7
    //     0    me 1 circle =
    //     0    sent = me skill 1 1001, me chain 1 100 1000 1000
    //     0.6  sent = me attack 1 100 1000 1000
    //     1    foe hp = 9880
    //
    // A unit is a colour, with * for the leader and ^ for the player's closest friend; "-" is an empty place, and a
    // side without a line has the five colours. Each has an attack of 100, and each side 10000 HP. "+1001:200:3" is a
    // skill of the kind 1001 with these two parameters; with a full gauge the first one is doubled. The hand r3 b5 y7
    // fires it, in any colours, unless another one follows: "+1001:200:3@11234" wants a red 1, 2, 3, 4. What acts from
    // the start does so when the table begins with its deck; later decks take over a battle that runs.
    //
    // "<" drops cards on a unit, where it takes any; b5_1 is a blue 5 with the special type 1. "me hp < 500" leaves a
    // side so many. "=" compares; see Shown for what there is.
    void Play(std::string_view table);
    bool isMirrored = false; // "me" and "foe" have changed places: both sides play by the same rules

    virtual std::string Shown(const std::string& what);
    void Place(bool enemy, const std::vector<std::string>& units);
    void Begin();             // the opening, unless it is over
    void StartSkills();       // of later decks, as the opening would
    void Run(double seconds); // of the battle
    static Shared<Game::CardData> Card(const std::string& name);

    std::vector<std::string> sent; // what the units have sent since it was last compared

private:
    Shared<Game::GameSocket::UserCardData> MakeUnit(const std::string& text);
    int MakeSkill(const std::string& text);
    void Drop(bool enemy, int pos, const Game::CardData& card);
    void Note(const std::string& packet);
    static std::string Signs(bool enemy);
    static std::string Signs(int pos, bool enemy);
    static std::string Words(bool enemy);
    int LostBy(int pos, bool enemy, int damage, const std::string& attribute);

    std::optional<OwnBattle> _field;
    int _rows = 1000; // of the masters
    double _time = 0;
    bool _hasBegun = false;
};
