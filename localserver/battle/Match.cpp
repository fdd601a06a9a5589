/*
 * Runs one match through phases that only move forward: loading, opening, playing, over. Receive
 * applies the players' packets at once, while Tick brings the clock and decides what depends on
 * time or lost connections. Receive and Leave stamp times with the _now of the latest Tick. Moves
 * go through Tell to both players, the sender included. Once the match is over, _closesAt says
 * when it may be closed.
 */
#include "battle/Match.h"

#include <algorithm>

// The clients get these numbers, 1 to 3, as "win_reason".
enum Reason { byHp = 1, byLeaving, byTime };

Match::Match(std::array<Player, 2> players, Stakes stakes, Seconds limits, double now)
    : _stakes(std::move(stakes)), _limits(limits), _now(now), _since(now) {
    for (int i : {0, 1}) {
        static_cast<Player&>(_seats[i]) = std::move(players[i]);
        _seats[i].hp = _seats[i].maxHp = std::max<int64_t>(_seats[i].maxHp, 1);
    }
}

void Match::Tell(const Packet& packet) {
    for (Seat& seat : _seats)
        if (!seat.leftAt) seat.send(packet);
}

void Match::Enter(Phase phase) {
    _phase = phase;
    _since = _now;
}

void Match::Receive(int player, const Packet& packet) {
    Seat& from = _seats[player];
    if (_phase == over || from.leftAt) return;
    const std::string command = packet["command"];
    if (command == "json") {
        Move(from, packet["json"]);
    } else if (command == "ready") {
        from.isReady = true;
        // A "ready" repeated after loading stops here, so onStart runs once.
        if (_phase != loading || !BothAre(&Seat::isReady)) return;
        Enter(opening);
        _stakes.onStart();
        Tell({{"command", "start"}});
    } else if (_phase == loading) {
        return;
    } else if (command == "ground") {
        Tell({{"command", command}, {"user_unique_name", from.name}, {"ground_id", packet["ground_id"]},
            {"card_name", packet["card_name"]}});
    } else if (command == "damage") {
        Hit(player, packet);
    } else if (command == "timeup" && _phase == playing && !from.timeUpAt) {
        from.timeUpAt = _now;
    }
}

// A player may draw his first hand cards while the other one is still loading. What units can do from the start may
// come before both have opened.
void Match::Move(Seat& from, const std::string& text) {
    const auto move = Packets::ReadMove(text);
    if (!move) return;
    const std::string command = (*move)["command"];
    const bool isDraw = command == "deck", isOpening = isDraw || command == "skill" || command == "delay_start";
    // "time_sync" passes only while playing, because Earliest needs _since to be the start of that
    // phase.
    if ((_phase == loading && !isDraw) || (_phase == opening && !isOpening)) return;
    if (command == "time_sync") return SyncTime((*move)["remain_time"]);
    if (command == "delay_start" && std::exchange(from.isOpened, true)) return;
    Tell({{"command", "json"}, {"user_unique_name", from.name}, {"json", text}});
    if (_phase == opening && BothAre(&Seat::isOpened)) Enter(playing);
}

// The players' clocks start later than this one, at the end of the opening. A client whose clock is far ahead cheats.
double Match::Earliest(int64_t remaining) const {
    // With ahead = 5, second 290 is believed from _since + 300 - 290 - 5 = _since + 5 on.
    constexpr double battleSeconds = 300;
    return _since + battleSeconds - double(remaining) - _limits.ahead;
}

void Match::SyncTime(int64_t remaining) {
    if (remaining >= _remaining || _now < Earliest(remaining)) return;
    _remaining = remaining;
    Tell({{"command", "time_sync"}, {"remain_time", remaining}});
}

// Healing counts for the player himself, damage for his opponent. A side without HP can't be healed any more.
void Match::Hit(int player, const Packet& packet) {
    Packet echo = {{"command", "damage"}, {"user_unique_name", _seats[player].name}};
    for (const char* name :
        {"ground_id", "damage", "cure", "suit_color", "complete_card_num", "card_hands", "cutin_id", "cutin_monsters"})
        echo[name] = packet[name];
    // Told before the HP change, so that an "end" reaches the clients after the hit that caused
    // it.
    Tell(echo);
    const int64_t cure = packet["cure"], damage = packet["damage"];
    Seat& hit = _seats[cure > 0 ? player : 1 - player];
    // 90 of 100 HP and a cure of 30 give 100; 20 HP and a damage of 50 give 0. A cure leaves at
    // least 1, so 0 means that the sender has beaten his opponent.
    hit.hp = std::clamp<int64_t>(hit.hp + (cure > 0 ? cure : -damage), 0, hit.maxHp);
    if (hit.hp == 0) End(player, byHp);
}

void Match::Leave(int player) {
    // The first time stands, so a second call can't prolong the wait in CheckLeavers.
    if (!_seats[player].leftAt) _seats[player].leftAt = _now;
}

void Match::Tick(double now) {
    _now = now;
    if (_phase == loading && (_seats[0].leftAt || _seats[1].leftAt || now - _since > _limits.loading)) Abort();
    // Who hasn't opened in time is treated as gone; the other one wins once the leaving limit has
    // passed too.
    if (_phase == opening && now - _since > _limits.opening)
        for (int i : {0, 1})
            if (!_seats[i].isOpened) Leave(i);
    if (_phase == playing) CheckTime();
    if (_phase == opening || _phase == playing) CheckLeavers();
}

void Match::Abort() {
    Tell({{"command", "disconnect"}});
    Enter(over);
    _closesAt = _now;
}

void Match::CheckTime() {
    const auto &one = _seats[0].timeUpAt, &other = _seats[1].timeUpAt;
    // The earlier report counts, but not from before a clock can have run down. With ahead = 5 and
    // timeUp = 10, a report at _since + 100 counts from _since + 295, and the match ends after
    // _since + 305. Without a report, first is at least _now, which leaves the end to the battle
    // limit.
    const double first = std::max(std::min(one.value_or(_now), other.value_or(_now)), Earliest(0));
    if ((one && other) || _now - first > _limits.timeUp || _now - _since > _limits.battle) EndByTime();
}

// When both lose their connections at once, nobody has lost.
void Match::CheckLeavers() {
    if (_seats[0].leftAt && _seats[1].leftAt) {
        Enter(over);
        _closesAt = _now;
        return;
    }
    for (int i : {0, 1})
        if (_seats[i].leftAt && _now - *_seats[i].leftAt >= _limits.leaving) return End(1 - i, byLeaving);
}

void Match::EndByTime() {
    // Compares the shares of HP left without dividing: 50 of 100 against 60 of 200 gives 50 * 200
    // = 10000 against 60 * 100 = 6000, so seat 0 wins.
    const int64_t first = _seats[0].hp * _seats[1].maxHp, second = _seats[1].hp * _seats[0].maxHp;
    End(first == second ? std::nullopt : std::optional(first > second ? 0 : 1), byTime);
}

void Match::End(std::optional<int> winner, int reason) {
    Enter(over);
    _closesAt = _now + _limits.closing;
    // Asked for even when a player has left; he just isn't sent his result.
    const auto results = _stakes.onEnd(winner);
    for (int i : {0, 1}) {
        if (_seats[i].leftAt) continue;
        if (!results[i].is_null()) _seats[i].send(results[i]);
        _seats[i].send(
            {{"command", "end"}, {"winner_unique_name", winner ? _seats[*winner].name : ""}, {"win_reason", reason}});
    }
}
