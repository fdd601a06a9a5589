#pragma once
#include "http/Server.h"

// Serves the packed files: bundles with their table, pages, and the address of the game server.
class ContentHost {
public:
    ContentHost(std::string folder, std::string gameServer)
        : _folder(std::move(folder)), _gameServer(std::move(gameServer)) {}
    Answer Serve(const Request& request) const;

private:
    std::string _folder;
    std::string _gameServer;
};
