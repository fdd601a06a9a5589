#pragma once
#include "battle/Packet.h"

#include <array>
#include <functional>

// A match of two players. Each packet gets its place in one row and goes to both of them, so that both work out the
// same battle from it. The match itself keeps the HP and the time; it knows nothing of cards and skills.
class Match {
public:
    struct Player {
        std::string name; // the one that tells sides apart
        int64_t maxHp = 1;
        std::function<void(const Packet&)> send;
    };
    // What it is fought for.
    struct Stakes {
        std::function<void()> onStart;
        std::function<std::array<Packet, 2>(std::optional<int> winner)> onEnd; // gives each player's result
    };
    struct Seconds { // how long it waits for its players
        double loading, opening, battle, ahead, timeUp, leaving, closing;
    };

    Match(std::array<Player, 2> players, Stakes stakes, Seconds limits, double now);

    void Receive(int player, const Packet& packet);
    void Leave(int player);                                      // the connection is gone
    void Tick(double now);                                       // several times a second
    std::optional<double> ClosesAt() const { return _closesAt; } // none before its end

private:
    enum Phase { loading, opening, playing, over };
    struct Seat : Player {
        int64_t hp = 0;
        bool isReady = false, isOpened = false;
        std::optional<double> timeUpAt, leftAt;
    };

    void Move(Seat& from, const std::string& text);
    void Hit(int player, const Packet& packet);
    void SyncTime(int64_t remaining);
    double Earliest(int64_t remaining) const; // when a player's clock can have come to this second
    void Tell(const Packet& packet);
    void Enter(Phase phase);
    void Abort();
    void CheckTime();
    void CheckLeavers();
    void End(std::optional<int> winner, int reason);
    void EndByTime();
    bool BothAre(bool Seat::* state) const { return _seats[0].*state && _seats[1].*state; }

    std::array<Seat, 2> _seats;
    Stakes _stakes;
    Seconds _limits;
    Phase _phase = loading;
    double _now, _since; // when the phase began
    std::optional<double> _closesAt;
    int64_t _remaining = 301; // the lowest second that a clock has shown
};
