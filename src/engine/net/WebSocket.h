#pragma once
#include <functional>
#include <memory>
#include <string>

// A WebSocket connection for text. Every operation returns at once and can be called from any thread, also while the
// caller holds a lock that a handler is waiting for.
class WebSocket {
public:
    enum class State { connecting, open, closing, closed };

    // They run on the sockets' own thread, one after another, with no lock held.
    struct Handlers {
        std::function<void()> onOpen;
        std::function<void(const std::string& text)> onMessage;
        std::function<void(const std::string& problem)> onError; // onClose always follows
        std::function<void()> onClose;                           // once, whoever closed it
    };

    explicit WebSocket(Handlers handlers);
    // Closes without a further call. One that runs at this moment is not waited for: handlers must own what they use.
    ~WebSocket();
    WebSocket(const WebSocket&) = delete;

    void Connect(const std::string& url); // once; keep the socket before it, for onOpen may run at any moment after it
    void Send(std::string text);          // does nothing unless the connection is open
    void Close();                         // what was sent before still goes out
    State GetState() const;

private:
    struct Connection;
    std::shared_ptr<Connection> _connection;
};
