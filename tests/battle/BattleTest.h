#pragma once
#include "battle/scene/BattleScene.h"
#include "server/GameData.h"

#include <deque>

// The rules of a battle without its scene: two decks of five units, and what they send comes back as in every battle on
// one device. Nothing has HP, and nothing is seen.
class BattleTest : public GameData {
protected:
    void SetUp() override;

    // A battle as a table: two decks, then its moments in the order of their seconds.
    //
    //     me   red* blue+1001:200:3 - green^ purple
    //     foe  red blue yellow green purple
    //     0    me 1 < r3 b5_1 y7
    //     0    me 1 circle =
    //     0    sent = me skill 1 1001, me chain 1 100 1000 1000
    //     0.6  sent = me attack 1 100 1000 1000
    //
    // A unit is a colour, with * for the leader and ^ for the player's closest friend; "-" is an empty place, and a
    // side without a line has the five colours. Each has an attack of 100. "+1001:200:3" is a skill of the kind 1001
    // with these two parameters; with a full gauge the first one is doubled. The hand r3 b5 y7 fires it, in any
    // colours, unless another one follows: "+1001:200:3@11234" wants a red 1, 2, 3, 4.
    //
    // "<" drops cards on a unit; b5_1 is a blue 5 with the special type 1. "=" compares; see Shown for what there is.
    void Play(std::string_view table);

    virtual std::string Shown(const std::string& what);
    void Place(bool enemy, const std::vector<std::string>& units);
    void Run(double seconds); // of the battle
    double Time() const { return _time; }
    static Shared<Game::CardData> Card(const std::string& name);

    std::vector<std::string> sent; // what the units have sent since it was last compared

private:
    Shared<Game::GameSocket::UserCardData> MakeUnit(const std::string& text);
    int MakeSkill(const std::string& text);
    void Deliver();
    void Receive(const std::string& text);

    std::deque<std::string> _packets;
    int _rows = 0; // of the masters
    double _time = 0;
};
