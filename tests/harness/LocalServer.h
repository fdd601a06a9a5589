#pragma once
#include "engine/app/Device.h"

#include <string>
#include <sys/types.h>
#include <vector>

// The program that stands at the other end of the game's wire, on a port of its own.
class LocalServer {
public:
    explicit LocalServer(const std::string& content, std::vector<std::string> options = {}); // the folder of downloads
    ~LocalServer();

    // Any part of localserver/rules.json: R"({"maintenance": true})"
    void Change(const std::string& rules);

    pid_t Process() const { return _process; }

    std::string address; // "http://127.0.0.1:8390"

    // Where any content host tells the address of the game server.
    static inline const std::string addressFile = "/version_url/Android/" + Device::VersionName() + "/apiurl.txt";

private:
    std::string ReadLine();
    pid_t _process = 0;
    int _input = 0, _output = 0;
};
