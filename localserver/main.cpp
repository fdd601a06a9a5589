// The other end of the game's wire, on this machine alone.
#include "battle/BattleServer.h"
#include "content/ContentHost.h"
#include "game/GameServer.h"

#include <csignal>
#include <iostream>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

static constexpr const char* usage =
    R"(usage: localserver [--port N] [--content DIR] [--tables DIR] [--rules FILE] [--change RULES]
                   [--state FILE] [--log FILE] [--patience SECONDS]
  --port     8390; 0 is any free one
  --content  the packed downloads: build/content/host
  --tables   what is the same for every player: build/content/server
  --rules    numbers and switches of the game server: localserver/rules.json
  --change   other values for some of them, as JSON: {"now": "2019-05-20 12:00:00"}
  --state    where the players' data are kept; without it they end with the server
  --log      where each call is written down, without anything secret
  --patience how long a client may neither ask nor read before it is hung up on: 60
)";

// Each line is a part of the rules that a test wants to change.
static void ListenToTests(GameServer& game) {
    // Each line gets one answer, "ok" or what went wrong, flushed at once so that a test can wait
    // for it. The loop ends with the input.
    for (std::string line; std::getline(std::cin, line);) {
        try {
            game.Change(line);
            std::cout << "ok" << std::endl;
        } catch (const std::exception& error) {
            std::cout << error.what() << std::endl;
        }
    }
}

// Each visitor takes one, and the usual limit is 1,024.
static void AllowManyFiles() {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // A process may raise its own limit up to the hard one without special rights.
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

int main(int count, char** words) {
    // The defaults are also the list of known options: a name that isn't a key here is refused.
    std::map<std::string, std::string> options = {{"--port", "8390"}, {"--content", "build/content/host"},
        {"--tables", "build/content/server"}, {"--rules", "localserver/rules.json"}, {"--change", "{}"},
        {"--state", ":memory:"}, {"--log", "/dev/null"}, {"--patience", "60"}};
    for (int i = 1; i < count; i += 2) {
        // Options come as pairs of a name and a value, so "--port 0 --log" ends with the usage
        // text, as its last name has no value.
        if (!options.contains(words[i]) || i + 1 == count) {
            std::cerr << usage;
            return 1;
        }
        options[words[i]] = words[i + 1];
    }
    try {
        prctl(PR_SET_PDEATHSIG, SIGTERM); // it ends with whoever started it
        umask(077);                       // what it writes is for its owner alone
        AllowManyFiles();
        // The port is bound here, before the game server is made, because the addresses given to
        // clients contain its number, which is known only now if 0 was asked for. A number that
        // can't be read throws and ends in the catch below.
        Server server(std::stoi(options["--port"]), std::chrono::seconds(std::stoi(options["--patience"])));
        ContentHost content(options["--content"]);
        GameServer game({options["--rules"], options["--tables"], options["--state"], options["--log"]},
            server.Address() + "/assets");
        BattleServer battles(game);
        game.Change(Json{{"battle_server", battles.Address()}}.dump());
        // Comes after the battle server's address, so that --change may replace even that.
        game.Change(options["--change"]);
        // Whoever started the server can read its address here, with the port that was really
        // taken.
        std::cout << game.Clock() << "\n" << server.Address() << std::endl;
        // Only when the input is a pipe or a file; at a terminal nothing is read.
        if (!isatty(STDIN_FILENO)) std::thread(ListenToTests, std::ref(game)).detach();
        server.Run([&](Request request) {
            if (request.path.starts_with("/api/")) {
                // Four characters go and the second slash stays: "/api/charcard/list" becomes
                // "/charcard/list".
                request.path.erase(0, 4);
                return game.Serve(request);
            }
            // This one file is made up on the spot, since it must name the address of this very
            // server; other paths come from the packed content.
            const bool isAddress = request.path.ends_with("/apiurl.txt");
            return game.ServeFile(
                request.path, isAddress ? game.ServeAddress(server.Address() + "/api") : content.Serve(request));
        });
    } catch (const std::exception& error) {
        std::cerr << "localserver: " << error.what() << "\n";
        return 1;
    }
}
