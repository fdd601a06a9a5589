#pragma once
#include <string>
#include <sys/types.h>

// The program that stands at the other end of the game's wire, on a port of its own.
class LocalServer {
public:
    explicit LocalServer(const std::string& content); // the folder of the content host
    ~LocalServer();
    std::string address; // "http://127.0.0.1:8390"

private:
    pid_t _process = 0;
};
