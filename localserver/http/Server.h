#pragma once
#include <chrono>
#include <functional>
#include <memory>
#include <string>

struct Request {
    std::string method;
    std::string path; // without the query
    std::string query;
    std::string body;
};

struct Answer {
    int status = 200; // 0 breaks the connection off at the answer's beginning
    std::string type; // "text/html"
    std::string body = {};
    std::string file = {}; // what it holds follows the body
};

// HTTP/1.1 on the loopback address, with connections that stay open. An answer may take its time.
class Server {
public:
    static constexpr int answersAtOnce = 4;
    using Handler = std::function<Answer(const Request&)>;

    // 0 takes any free port. Who neither asks nor reads for so long is hung up on.
    Server(int port, std::chrono::milliseconds patience);
    ~Server();

    std::string Address() const;      // "http://127.0.0.1:8080"
    void Run(const Handler& handler); // until the process is told to end

private:
    struct Entry;
    std::unique_ptr<Entry> _entry;
    std::chrono::milliseconds _patience;
};
