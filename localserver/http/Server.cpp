/*
 * Answers HTTP requests by turning each into a Request, calling the handler and sending its
 * Answer. Server::Run opens the port and lets several threads run one context. Each accepted
 * socket becomes a Connection that goes from Listen to Send to SendOn and back to Listen while the
 * client keeps it open. No list holds the connections: the pending step's callback owns its
 * connection, which ends when no further step is started.
 */
#include "http/Server.h"

#include "http/Port.h"

#include <boost/asio/signal_set.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <csignal>
#include <fstream>
#include <iostream>
#include <thread>

namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using Failure = boost::system::error_code;

static Request Translate(const http::request<http::string_body>& message) {
    std::string target(message.target());
    // Without a question mark, find gives npos, and the smaller size makes the whole target the
    // path. "/a?b=1" becomes "/a" and "b=1".
    size_t end = std::min(target.find('?'), target.size());
    return {std::string(message.method_string()), target.substr(0, end),
        end < target.size() ? target.substr(end + 1) : "", message.body()};
}

static Answer Ask(const Server::Handler& handler, const Request& request) {
    try {
        return handler(request);
    } catch (const std::exception& error) {
        std::cerr << request.path << ": " << error.what() << std::endl;
        return {500, "text/plain"};
    }
}

namespace {
// Each step starts the next one, so that a client who does nothing costs a socket and no thread.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(tcp::socket socket, const Server::Handler& handler, std::chrono::milliseconds patience)
        : _stream(std::move(socket)), _handler(handler), _patience(patience) {
        Failure ignored;
        _stream.socket().set_option(tcp::no_delay(true), ignored);
    }

    void Listen() {
        // The parser fills this message, so nothing of the previous request may remain in it.
        _message = {};
        _stream.expires_after(_patience);
        http::async_read(_stream, _buffer, _message, [self = shared_from_this()](Failure failure, size_t) {
            // The handler runs on the context's thread, which serves no other client until it
            // returns.
            if (!failure) self->Send(Ask(self->_handler, Translate(self->_message)));
        });
    }

private:
    static constexpr size_t partSize = 1 << 17;

    void Send(Answer answer) {
        if (answer.status == 0) { // it needs a beginning: a client that has got nothing asks again by itself
            // The promised byte never follows: the connection is shut down after these lines, so
            // the client sees a broken answer.
            _part = "HTTP/1.1 200 OK\r\nContent-Length: 1\r\n\r\n";
            _message.keep_alive(false);
            return SendOn();
        }
        if (!answer.file.empty()) {
            // Opened at its end, so that the position is the file's size; reading then starts from
            // the beginning.
            _file = std::ifstream(answer.file, std::ios::binary | std::ios::ate);
            if (_file)
                _unread = size_t(_file.tellg());
            else
                answer = {500, "text/plain"};
            _file.seekg(0);
        }
        http::response<http::empty_body> head(http::status(answer.status), _message.version());
        head.set(http::field::content_type, answer.type);
        head.keep_alive(_message.keep_alive());
        // A HEAD request gets the same length as a GET, though neither body nor file follows.
        head.content_length(answer.body.size() + _unread);
        std::ostringstream text;
        text << head;
        _part = text.str();
        if (_message.method() == http::verb::head)
            _unread = 0;
        else
            _part += answer.body;
        SendOn();
    }

    // In parts: a client who reads slowly, or not at all, holds no more than one.
    void SendOn() {
        // The first part also carries the head and the body. A file of 300,000 bytes goes out as
        // 131,072, 131,072 and 37,856.
        const size_t said = _part.size(), read = std::min<size_t>(_unread, partSize);
        _part.resize(said + read);
        if (read > 0 && !_file.read(_part.data() + said, std::streamsize(read)))
            return; // the client sees that the rest is missing
        _unread -= read;
        if (_unread == 0) _file.close();
        // The time starts anew with each part, so a long file may take longer than the patience in
        // all.
        _stream.expires_after(_patience);
        boost::asio::async_write(
            _stream, boost::asio::buffer(_part), [self = shared_from_this()](Failure failure, size_t) {
                if (failure) return;
                self->_part.clear();
                if (self->_unread > 0) return self->SendOn();
                // A connection that waits for its next request needn't keep the memory of a whole
                // part.
                self->_part.shrink_to_fit();
                if (self->_message.keep_alive()) return self->Listen();
                self->_stream.socket().shutdown(tcp::socket::shutdown_both, failure);
            });
    }

    boost::beast::tcp_stream _stream;
    boost::beast::flat_buffer _buffer;
    http::request<http::string_body> _message;
    std::string _part;
    std::ifstream _file;
    size_t _unread = 0;
    // Only a reference: the handler given to Run must live as long as the connections do.
    const Server::Handler& _handler;
    std::chrono::milliseconds _patience;
};
} // namespace

struct Server::Entry {
    explicit Entry(int number) : port(context, number) {}
    // Comes first, because the signals and the port are built on it and must be gone before it is.
    boost::asio::io_context context;
    boost::asio::signal_set ends{context, SIGTERM, SIGINT};
    Port port;
};

Server::Server(int port, std::chrono::milliseconds patience)
    : _entry(std::make_unique<Entry>(port)), _patience(patience) {}
Server::~Server() = default;

std::string Server::Address() const {
    return "http://" + _entry->port.Address();
}

void Server::Run(const Handler& handler) {
    // Stopping the context lets every thread's run return, and with them Run itself.
    _entry->ends.async_wait([this](Failure, int) { _entry->context.stop(); });
    _entry->port.Open(
        [&](tcp::socket socket) { std::make_shared<Connection>(std::move(socket), handler, _patience)->Listen(); });
    std::vector<std::thread> threads(answersAtOnce);
    // The pending accept gives the context work, so these calls don't return at once for lack of
    // it.
    for (std::thread& thread : threads) thread = std::thread([this] { _entry->context.run(); });
    for (std::thread& thread : threads) thread.join();
}
