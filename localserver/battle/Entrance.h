#pragma once
#include "battle/Packet.h"
#include "game/Matches.h"

// What a match has to do with the accounts of its players.
namespace Entrance {
// A player at the door, with what the opponent may know of the deck.
struct Ticket {
    int64_t account = 0;
    const MatchMode* mode = nullptr;
    int64_t match = 0, deck = 0;
    std::string name;
    Packet matching;     // the packet for the opponent
    std::string waiting; // how the account says that the player waits
};

// None without a session and a matching of the account's own, which counts once.
std::optional<Ticket> Admit(World& world, const Packet& login);
void BreakOff(World& world, const Ticket& ticket);   // the search was broken off: it counts as none
void Meet(World& world, Ticket& one, Ticket& other); // they need not wait any more, and share one place
void Charge(World& world, const Ticket& ticket);
Packet Book(World& world, const Ticket& ticket, Matches::Result result); // the result packet
} // namespace Entrance
