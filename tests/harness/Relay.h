#pragma once
#include <atomic>
#include <boost/asio.hpp>
#include <memory>
#include <mutex>
#include <random>
#include <string>
#include <thread>
#include <vector>

// Stands between battle clients and their server. A bad one does as a bad network: once a battle runs, it holds back
// what is sent, lets it through in bursts, and now and then a connection is lost.
class Relay {
public:
    explicit Relay(const std::string& address, bool isBad = true); // "ws://127.0.0.1:8391/battle"
    ~Relay();

    std::string address;      // for the clients
    void Cut(size_t visitor); // loses the connection of the first one, 0, or of a later one

private:
    using Socket = boost::asio::ip::tcp::socket;
    struct Line {
        explicit Line(boost::asio::io_context& context) : client(context), server(context) {}
        void Cut();
        Socket client, server;
        std::atomic<int> starts = 0;        // "delay_start" that the client has got
        bool isBad = false, isLost = false; // at times; in the end
    };
    void Accept();
    static void Pass(const std::shared_ptr<Line>& line, Socket& from, Socket& to, uint32_t seed);

    boost::asio::io_context _context;
    boost::asio::ip::tcp::acceptor _acceptor;
    boost::asio::ip::tcp::endpoint _server;
    bool _isBad;
    std::mutex _lock; // of the lines
    std::vector<std::weak_ptr<Line>> _lines;
    std::vector<std::thread> _threads;
    std::thread _host;
};
