/*
 * Accepts clients one after another: each accept starts the next once the socket has been handed
 * to the welcome function, so one accept at most is pending.
 */
#include "http/Port.h"

#include <boost/asio/strand.hpp>

using boost::asio::ip::tcp;
using Failure = boost::system::error_code;

Port::Port(boost::asio::io_context& context, int number)
    : _acceptor(context, {boost::asio::ip::address_v4::loopback(), uint16_t(number)}), _rest(context) {}

void Port::Open(std::function<void(tcp::socket)> welcome) {
    _welcome = std::move(welcome);
    Accept();
}

std::string Port::Address() const {
    return "127.0.0.1:" + std::to_string(_acceptor.local_endpoint().port());
}

void Port::Accept() {
    _acceptor.async_accept(make_strand(_acceptor.get_executor()), [this](Failure failure, tcp::socket socket) {
        if (!failure) {
            _welcome(std::move(socket));
            return Accept();
        }
        _rest.expires_after(std::chrono::milliseconds(100)); // all sockets are in use, until a client goes
        // The outcome of the wait doesn't matter; without this call nobody would be let in again
        // after a failure.
        _rest.async_wait([this](Failure) { Accept(); });
    });
}
