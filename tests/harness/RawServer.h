#pragma once
#include <atomic>
#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <thread>

// An HTTP server on the loopback address that sends exactly the bytes that a test gives it.
class RawServer {
public:
    using Send = std::function<void(const std::string& bytes)>;
    // Gets a whole request, head and body. False closes the connection.
    using Handler = std::function<bool(const std::string& request, const Send& send)>;

    explicit RawServer(Handler handler);
    ~RawServer();

    std::string Url(const std::string& path) const;
    int Connections(); // how many there have been
    int Open() const { return _open; }

    static std::string Whole(const std::string& status, const std::string& body);

private:
    void Serve(int connection);

    Handler _handler;
    int _listener;
    int _port;
    std::atomic<int> _open = 0;
    std::mutex _lock;
    std::list<int> _connections;
    std::list<std::thread> _threads;
    std::thread _accepting;
};
