#pragma once
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <functional>

// Lets in each client that comes to a port of the loopback address.
class Port {
public:
    Port(boost::asio::io_context& context, int number); // 0 takes any free one

    // Each socket has a strand of its own, for contexts with several threads.
    void Open(std::function<void(boost::asio::ip::tcp::socket)> welcome);
    std::string Address() const; // "127.0.0.1:8390"

private:
    void Accept();

    boost::asio::ip::tcp::acceptor _acceptor;
    boost::asio::steady_timer _rest;
    std::function<void(boost::asio::ip::tcp::socket)> _welcome;
};
