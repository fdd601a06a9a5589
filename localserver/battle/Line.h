#pragma once
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>
#include <functional>
#include <memory>

// The WebSocket of one client. It lives until its last step has run, and all of it belongs to the context's thread. A
// client that reads nothing is cut off when a megabyte waits for it.
class Line : public std::enable_shared_from_this<Line> {
public:
    explicit Line(boost::asio::ip::tcp::socket socket);

    std::function<void(const std::string&)> onText;
    std::function<void()> onEnd; // once

    void Open();
    void Send(std::string text);
    void Close(); // after what was sent, when the client reads it within some seconds

private:
    void Read();
    void Write();
    void Cut();
    void End();

    boost::beast::websocket::stream<boost::beast::tcp_stream> _stream;
    boost::beast::flat_buffer _received;
    boost::asio::steady_timer _lastCall;
    std::deque<std::string> _unsent;
    size_t _unsentBytes = 0;
    bool _isOpen = false, _isClosing = false;
};
