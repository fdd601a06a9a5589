#pragma once
#include "PlayTest.h"
#include "harness/BattlePlayer.h"
#include "units/icon/UnitIcon.h"

// Somebody who comes back every day. He knows what he wants, taps what he reads, and passes whatever lies in his way.
struct Life : PlayTest {
    explicit Life(std::vector<std::string> options = {}) : PlayTest(std::move(options)) {} // for the server
    void SetUp() override;                                                                 // up to the title
    void MoveClock(const std::string& now, int round = 0);                                 // of the game and its server
    void Arrive();           // from the title to his home, past all that greets him
    void Leave();            // to the title
    void ReceiveMaterials(); // for an evolution, which others work for for weeks

    // What an evening has. Each begins and ends at home; false: there was nothing to do.
    bool FightQuest();
    bool FightMatch();
    bool Draw();
    bool Train();
    bool Evolve();
    bool SetDeck();
    bool MakeRoom(); // for new units
    bool TakePresents();
    bool TakeRewards();
    bool Buy();
    using Deed = bool (Life::*)();

    std::string Standing() const; // what he has, in one line
    int fought = 0, won = 0;

protected:
    bool PassUntil(const std::function<bool()>& reached);
    void GoHome();
    void Pass();
    void Look(const std::string& words);
    void Push(const std::string& words);
    void Push(const Ref<SceneObject>& object);
    void PushObject(const std::string& path);
    void Open(const std::string& words, const std::string& shows);

private:
    bool EndOfBattle(const std::function<bool()>& reached);
    static Ref<SceneObject> WayOn(std::string& words);
    static bool IsFree(const Game::UnitIcon& icon);
    static std::vector<Ref<Game::UnitIcon>> Icons(); // of the list that is open, as far as a finger reaches them

    BattlePlayer _hands{true, 0.5f};
    int _weaker = 0; // so many sections before the newest one he wins
    std::set<std::string> _seen;
};
