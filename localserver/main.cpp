// The other end of the game's wire, on this machine alone: localserver [--port N] [--content DIR]
#include "content/ContentHost.h"

#include <csignal>
#include <cstdio>
#include <iostream>
#include <map>
#include <sys/prctl.h>

int main(int count, char** words) {
    std::map<std::string, std::string> options = {{"--port", "8390"}, {"--content", "build/content/host"}};
    for (int i = 1; i < count; i += 2) {
        if (!options.contains(words[i]) || i + 1 == count) {
            std::cerr << "usage: localserver [--port N] [--content DIR]; port 0 is any free one\n";
            return 1;
        }
        options[words[i]] = words[i + 1];
    }
    try {
        prctl(PR_SET_PDEATHSIG, SIGTERM); // it ends with whoever started it
        Server server(std::stoi(options["--port"]));
        ContentHost content(options["--content"], server.Address() + "/api");
        std::cout << server.Address() << std::endl;
        server.Run([&](const Request& request) { return content.Serve(request); });
    } catch (const std::exception& error) {
        std::cerr << "localserver: " << error.what() << "\n";
        return 1;
    }
}
