/*
 * Brings visitors together for battles, on one thread. A socket becomes a visitor, a login packet
 * gets him a ticket, and two fitting tickets make a match, which receives his later packets. The
 * hall's lists have no lock, as after the start only handlers of its io_context touch them; what
 * concerns accounts goes through game.Do. A timer moves the matches on and closes the lines of
 * visitors who are late or silent. Visitors are removed in one place only, when their line reports
 * its end.
 */
#include "battle/BattleServer.h"

#include "battle/Entrance.h"
#include "battle/Line.h"
#include "battle/Match.h"
#include "http/Port.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <iostream>
#include <list>
#include <thread>

using boost::asio::ip::tcp;
using Entrance::Ticket;

static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Whatever goes wrong with one visitor must not reach the others.
template <class Work> static void Try(Work&& work) {
    try {
        work();
    } catch (const Refusal& refusal) {
        std::cerr << "battle: refused with " << refusal.code << "\n";
    } catch (const std::exception& error) {
        std::cerr << "battle: " << error.what() << "\n";
    }
}

struct BattleServer::Hall {
    struct Visitor {
        std::shared_ptr<Line> line;
        // In seconds of Now(): cameAt limits the wait for login and opponent, heardAt the silence,
        // and calledAt spaces the heartbeats.
        double cameAt, heardAt, calledAt;
        std::optional<Ticket> ticket = {};
        std::shared_ptr<Match> match = {};
        int seat = 0;
    };

    explicit Hall(GameServer& game) : game(game) {
        port.Open([this](tcp::socket socket) { Try([&] { Welcome(std::move(socket)); }); });
        Watch();
        thread = std::thread([this] { context.run(); }); // it would end at once with nothing to wait for
    }

    void Welcome(tcp::socket socket) {
        // Read again at each arrival, and the new limits then hold for all visitors. Limits are
        // asked for only when there are visitors, so they are filled by then.
        seconds = game.Do([](World& world) { return world.rules["battle_seconds"]; });
        // The callbacks keep a reference and an iterator to this element, which stay valid in a
        // list while others come and go.
        auto& visitor = visitors.emplace_back(Visitor{std::make_shared<Line>(std::move(socket)), Now(), Now(), Now()});
        const auto place = std::prev(visitors.end());
        visitor.line->onText = [this, &visitor](const std::string& text) { Try([&] { Hear(visitor, text); }); };
        visitor.line->onEnd = [this, place] {
            // With its own Try, the visitor is erased even if seeing him off throws.
            Try([&] { SeeOff(*place); });
            visitors.erase(place);
        };
        visitor.line->Open();
    }

    void SeeOff(const Visitor& visitor) {
        if (visitor.match) return visitor.match->Leave(visitor.seat);
        if (visitor.ticket && Now() - visitor.cameAt < Limit("search"))
            game.Do([&](World& world) { return Entrance::BreakOff(world, *visitor.ticket), true; });
    }

    void Hear(Visitor& visitor, const std::string& text) {
        visitor.heardAt = Now();
        const auto packet = Packets::Read(text);
        if (!packet) return;
        if (visitor.match) return visitor.match->Receive(visitor.seat, *packet);
        if (visitor.ticket || packet->at("command") != "login") return;
        // This inner Try lets a login that throws end like a refused one: the ticket stays empty
        // and the line is closed.
        Try([&] { visitor.ticket = game.Do([&](World& world) { return Entrance::Admit(world, *packet); }); });
        visitor.ticket ? FindOpponent(visitor) : visitor.line->Close();
    }

    // Goes through the visitors in order of arrival, so the one who has waited longest is taken
    // first. Without a fitting one the visitor just stays in the list, for a later arrival to
    // find.
    void FindOpponent(Visitor& visitor) {
        for (Visitor& other : visitors)
            if (other.ticket && !other.match && other.ticket->account != visitor.ticket->account &&
                other.ticket->mode == visitor.ticket->mode && other.ticket->match == visitor.ticket->match)
                return Pair(other, visitor);
    }

    void Pair(Visitor& one, Visitor& other) {
        // Must come before the copies below: it writes the common place into both tickets.
        game.Do([&](World& world) { return Entrance::Meet(world, *one.ticket, *other.ticket), true; });
        const std::array tickets = {*one.ticket, *other.ticket};
        std::array<Match::Player, 2> players;
        const std::array pair = {&one, &other};
        // Holds the line and not the visitor, who may be erased while the match still sends.
        for (int i : {0, 1})
            players[i] = {tickets[i].name, tickets[i].matching.at("max_hp"),
                [line = pair[i]->line](const Packet& packet) { line->Send(Packets::ToText(packet)); }};
        const auto match = std::make_shared<Match>(players, StakesOf(tickets), Limits(), Now());
        for (int i : {0, 1}) {
            const Packet& opponent = tickets[1 - i].matching;
            players[i].send(opponent);
            players[i].send({{"command", "match"}, {"player_no", 0}, {"enemy_name", opponent.at("user_name")}});
            pair[i]->match = match;
            pair[i]->seat = i;
        }
        matches.push_back(match);
    }

    // The callbacks own copies of the tickets, so a match can charge and book a player whose
    // visitor is gone. With winner 1, seat 0 has lost and seat 1 has won; without a winner both
    // have drawn. If booking throws, the packets stay as they were made.
    Match::Stakes StakesOf(const std::array<Ticket, 2>& tickets) {
        return {[this, tickets] {
                    game.Do([&](World& world) {
                        for (const Ticket& ticket : tickets) Entrance::Charge(world, ticket);
                        return true;
                    });
                },
            [this, tickets](std::optional<int> winner) {
                std::array<Packet, 2> results;
                Try([&] {
                    results = game.Do([&](World& world) {
                        std::array<Packet, 2> booked;
                        for (int i : {0, 1})
                            booked[i] = Entrance::Book(world, tickets[i],
                                !winner        ? Matches::drawn
                                : *winner == i ? Matches::won
                                               : Matches::lost);
                        return booked;
                    });
                });
                return results;
            }};
    }

    double Limit(const char* name) const { return seconds.at(name); }
    Match::Seconds Limits() const {
        return {Limit("loading"), Limit("opening"), Limit("battle"), Limit("ahead"), Limit("time_up"), Limit("leaving"),
            Limit("closing")};
    }

    void Watch() {
        timer.expires_after(std::chrono::milliseconds(100));
        timer.async_wait([this](boost::system::error_code) {
            for (auto& match : matches) Try([&] { match->Tick(Now()); });
            // A match with a closing time needs no more ticks; its visitors still hold it, and
            // Check reads that time.
            std::erase_if(matches, [](auto& match) { return match->ClosesAt().has_value(); });
            // Closing a line does not call onEnd at once but in a later handler, so nothing is
            // erased under this loop.
            for (Visitor& visitor : visitors) Check(visitor);
            Watch();
        });
    }

    void Check(Visitor& visitor) {
        const double now = Now(), waited = now - visitor.cameAt;
        const bool isLate = !visitor.match && waited > Limit(visitor.ticket ? "opponent" : "login");
        const bool isSilent = now - visitor.heardAt > Limit("silence");
        if (isSilent && visitor.match) visitor.match->Leave(visitor.seat);
        // A match without a closing time gives now < now, which is false, so the line stays open.
        if (isLate || isSilent || (visitor.match && visitor.match->ClosesAt().value_or(now) < now))
            return visitor.line->Close();
        if (!visitor.ticket || now - visitor.calledAt < Limit("heartbeat")) return;
        visitor.calledAt = now;
        visitor.line->Send(R"({"command":"heartbeat"})");
    }

    GameServer& game;
    Json seconds;
    boost::asio::io_context context;
    Port port{context, 0};
    boost::asio::steady_timer timer{context};
    std::list<Visitor> visitors;
    std::vector<std::shared_ptr<Match>> matches;
    std::thread thread;
};

BattleServer::BattleServer(GameServer& game) : _hall(std::make_unique<Hall>(game)) {}

BattleServer::~BattleServer() {
    // The thread has to be joined before the hall goes, as destroying a running std::thread
    // terminates the program.
    _hall->context.stop();
    _hall->thread.join();
}

std::string BattleServer::Address() const {
    return "ws://" + _hall->port.Address() + "/battle";
}
