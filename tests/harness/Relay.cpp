/*
 * Accepts clients on a loopback port and opens a connection to the server for each. Two threads
 * per visitor copy the bytes, one in each direction, and whichever ends first cuts both sockets,
 * so that the other ends too. A bad relay adds pauses and losses, but only after the client has
 * been sent its second "delay_start".
 */
#include "harness/Relay.h"

namespace asio = boost::asio;
using asio::ip::tcp;
using Failure = boost::system::error_code;

Relay::Relay(const std::string& server, bool isBad)
    : _acceptor(_context, {asio::ip::address_v4::loopback(), 0}), _isBad(isBad) {
    const size_t port = server.rfind(':') + 1, path = server.find('/', port);
    _server = {asio::ip::address_v4::loopback(), uint16_t(std::stoi(server.substr(port, path - port)))};
    address = server.substr(0, port) + std::to_string(_acceptor.local_endpoint().port()) + server.substr(path);
    _host = std::thread([this] { Accept(); });
}

Relay::~Relay() {
    shutdown(_acceptor.native_handle(), SHUT_RDWR);
    // After this no line or thread is added, so both lists can be walked without the lock.
    _host.join();
    for (auto& line : _lines)
        if (auto open = line.lock()) open->Cut();
    for (auto& thread : _threads) thread.join();
}

void Relay::Cut(size_t visitor) {
    std::lock_guard guard(_lock);
    if (auto open = _lines.at(visitor).lock()) open->Cut();
}

void Relay::Line::Cut() {
    // Shut down but not closed, as both threads may still be reading from these sockets; their
    // reads now end.
    for (Socket* socket : {&client, &server}) shutdown(socket->native_handle(), SHUT_RDWR);
}

void Relay::Accept() {
    for (uint32_t count = 0;; ++count) {
        const auto line = std::make_shared<Line>(_context);
        Failure failure;
        _acceptor.accept(line->client, failure);
        if (failure) return;
        // A failure here needs no branch: the first read from the server then fails, and Pass cuts
        // the client off.
        line->server.connect(_server, failure);
        for (Socket* socket : {&line->client, &line->server}) socket->set_option(tcp::no_delay(true), failure);
        line->isBad = _isBad;
        line->isLost = count % 20 == 6; // one of two players in one of ten battles
        {
            std::lock_guard guard(_lock);
            _lines.push_back(line);
        }
        // The copied pointer keeps the line alive while its thread runs. The list holds only weak
        // ones, which expire when both threads are done.
        _threads.emplace_back([=] { Pass(line, line->client, line->server, count); });
        _threads.emplace_back([=] { Pass(line, line->server, line->client, ~count); });
    }
}

void Relay::Pass(const std::shared_ptr<Line>& line, Socket& from, Socket& to, uint32_t seed) {
    std::minstd_rand random(seed);
    std::string bytes(1 << 16, '\0');
    for (Failure failure; !failure;) {
        const size_t size = from.read_some(asio::buffer(bytes), failure);
        const std::string_view text(bytes.data(), size);
        if (&from == &line->server)
            for (size_t at = 0; (at = text.find("delay_start", at)) != text.npos; ++at) ++line->starts;
        if (line->isBad && line->starts >= 2) {
            const auto dice = random() % 1000;
            // Rolled for each read, not each message: on a line to be lost, 10 in 1000 end it, and
            // the bytes just read are dropped.
            if (line->isLost && dice < 10) break;
            // In microseconds: below 20 a pause of up to 30 ms, below 200 up to 3 ms, otherwise
            // none. What arrives meanwhile piles up and goes out in one burst.
            const auto pause = dice < 20 ? random() % 30000 : dice < 200 ? random() % 3000 : 0;
            std::this_thread::sleep_for(std::chrono::microseconds(pause));
        }
        if (!failure) asio::write(to, asio::buffer(bytes, size), failure);
    }
    line->Cut();
}
