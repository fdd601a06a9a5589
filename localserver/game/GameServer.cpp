/*
 * Takes the calls of the clients and answers them. Serve holds the lock while Carry finds the
 * session and its key, decrypts the text and lets Run carry out the handler in a transaction. The
 * answer is encrypted, and bent as a test wishes, after the lock is released. Everything in the
 * world is shared by all calls and reached only under this lock.
 */
#include "game/GameServer.h"

#include "game/Fees.h"
#include "game/Secrets.h"

#include <chrono>
#include <iostream>
#include <thread>

// The initialisers in braces run from left to right, so Content still reads the address before it
// is moved into the last member.
GameServer::GameServer(const Files& files, std::string assetAddress)
    : _world{Rules(files.rules), Content(files.tables, assetAddress), Database(files.state), std::move(assetAddress)},
      _log(files.log, std::ios::app) {
    for (const Paths* paths : {&accountPaths, &profilePaths, &masterPaths, &unitPaths, &trainingPaths, &deckPaths,
             &questPaths, &matchPaths, &homePaths, &goalPaths, &presentPaths, &gachaPaths, &paymentPaths, &debugPaths})
        _paths.insert(paths->begin(), paths->end());
}

void GameServer::Change(const std::string& rules) {
    std::lock_guard lock(_lock);
    _world.rules.Change(Json::parse(rules));
}

// Do lets Days::Follow go first, so the time shown already takes into account an old round that
// goes on until midnight.
std::string GameServer::Clock() {
    return Do([](World& world) { return Rules::Text(world.rules.Now()); });
}

Answer GameServer::ServeAddress(const std::string& own) {
    std::lock_guard lock(_lock);
    const std::string other = _world.rules["api_address"];
    return {200, "text/plain", other.empty() ? own : other}; // the client uses it as it stands: so no line break
}

// When an answer is lost, the client sends the same text again. Then nothing is done, or paid, a second time.
Json GameServer::Run(Call& call, const std::string& text) {
    // The path belongs to the request: the same text sent to another path is another request.
    const std::string request = call.path + " " + text;
    if (const Json* answer = _world.sessions.AnswerTo(call.sessionKey, request)) return *answer;
    Transaction transaction(_world.database);
    Days::Follow(_world);
    // A player who left the game in a match against the computer tells its end with the first call after the login.
    // When that call is another one, his last battle had no end.
    const Sessions::Session* session = _world.sessions.Find(call.sessionKey);
    const bool begins = session && session->isNew && !call.path.ends_with("/cpu/end");
    if (begins) Fees::GiveBack(call.player);
    if (call.player.id) Days::Begin(call.player); // the player may have been logged in since yesterday
    // Read after the steps above, so that their own writes don't make a call that only reads look
    // like one that changes something.
    const int64_t changes = _world.database.AllChanges();
    Json data = _paths.at(call.path)(call);
    transaction.Keep();
    // Only after Keep: when the handler throws, the session is still new, and the next call tries
    // to give the fee back again.
    if (begins) _world.sessions.Begin(call.sessionKey);
    if (_world.database.AllChanges() == changes) return data;
    if (_world.rules["notes_changes"] == true) _log << call.path << " changes" << std::endl;
    // A call without a text can't be told from its repetition, so its answer is not remembered.
    if (!text.empty()) _world.sessions.Remember(call.sessionKey, request, data);
    return data;
}

// Turns every exception into a code for the client. Refusal, invalid_argument and DatabaseError
// must be caught before the general std::exception, or their own codes would be lost.
GameServer::Reply GameServer::Carry(const Request& request, const Json& wish) {
    Reply reply;
    try {
        if (_world.rules["maintenance"] == true) throw Refusal{"199"};
        Query form(request.body, Query::Plus::isSpace);
        std::string sessionKey;
        if (accountPaths.contains(request.path)) {
            reply.key = _world.rules["pre_login_key"];
        } else {
            sessionKey = form.Text("key");
            const Sessions::Session* session = _world.sessions.Call(sessionKey, _world.rules.Now());
            if (!session) throw Refusal{"202"};
            reply.key = session->commonKey;
            reply.account = session->account;
        }
        // Thrown only now, when reply.key is set, so that a refusal wished for by a test is
        // encrypted like a real one.
        if (wish.contains("code")) throw Refusal{wish["code"]};
        const std::string text = form.Has("e") ? form.Text("e") : "";
        Query query(form.Has("e") ? Secrets::Decrypt(text, reply.key) : "");
        Call call{_world, Player(_world, reply.account), query, request.path, std::move(sessionKey)};
        reply.data = Run(call, text);
        AddCounts(reply.data);
        // Read again after the handler, as a call before the login starts with account 0.
        reply.account = call.player.id;
    } catch (const Refusal& refusal) {
        reply.code = refusal.code;
    } catch (const std::invalid_argument&) {
        reply.code = "204";
    } catch (const DatabaseError& error) {
        std::cerr << request.path << ": " << error.what() << "\n";
        reply.code = "110";
    } catch (const std::exception& error) {
        std::cerr << request.path << ": " << error.what() << "\n";
        reply.code = "999";
    }
    return reply;
}

Answer GameServer::Serve(const Request& request) {
    if (request.method != "POST" || !_paths.contains(request.path)) return {404, "text/plain", ""};
    // Taken before the lock, so the time in the log includes the wait for other calls.
    auto start = std::chrono::steady_clock::now();
    Reply reply;
    Json wish;
    {
        std::lock_guard lock(_lock);
        // A wish for this very path goes first; one for "any" is used up only when there is none.
        wish = _world.rules.TakeNext(request.path);
        if (wish.empty()) wish = _world.rules.TakeNext("any");
        reply = Carry(request, wish);
        auto time = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
        _log.clear(); // the disk may have been full, and has room again
        _log << request.path << " " << reply.account << " " << reply.code << " " << time.count() << " ms" << std::endl;
    }
    // A text from a damaged page of the database may be no valid UTF-8.
    const std::string data = reply.data.dump(-1, ' ', false, Json::error_handler_t::replace);
    Json body = {{"code", "0"}, {"client_code", reply.code},
        {"data", reply.key.empty() ? "" : Secrets::Encrypt(data, reply.key)}};
    return Bend({200, "application/json", body.dump()}, wish);
}

Answer GameServer::ServeFile(const std::string& path, Answer answer) {
    std::unique_lock lock(_lock);
    const Json wish = _world.rules.TakeNext(path);
    // Released before Bend, which may sleep: a delay wished for one file must not hold up the
    // other players.
    lock.unlock();
    return Bend(std::move(answer), wish);
}

Answer GameServer::Bend(Answer answer, const Json& wish) {
    std::this_thread::sleep_for(std::chrono::duration<double>(wish.value("delay", 0.0)));
    answer.status = wish.value("status", answer.status);
    if (wish.contains("body")) return {answer.status, "text/plain", wish["body"]};
    return answer;
}
