#pragma once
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
    std::string body;
};

// HTTP/1.1 on the loopback address, with connections that stay open. Each has a thread of its own, so an answer may
// take its time.
class Server {
public:
    using Handler = std::function<Answer(const Request&)>;

    explicit Server(int port); // 0 takes any free one
    ~Server();

    std::string Address() const; // "http://127.0.0.1:8080"
    [[noreturn]] void Run(const Handler& handler);

private:
    struct Port;
    std::unique_ptr<Port> _port;
};
