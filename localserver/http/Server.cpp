#include "http/Server.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <iostream>
#include <thread>

namespace http = boost::beast::http;
using boost::asio::ip::tcp;

struct Server::Port {
    explicit Port(int number) : acceptor(context, {boost::asio::ip::address_v4::loopback(), uint16_t(number)}) {}
    boost::asio::io_context context;
    tcp::acceptor acceptor;
};

Server::Server(int port) : _port(std::make_unique<Port>(port)) {}
Server::~Server() = default;

std::string Server::Address() const {
    return "http://127.0.0.1:" + std::to_string(_port->acceptor.local_endpoint().port());
}

static Request Translate(const http::request<http::string_body>& message) {
    std::string target(message.target());
    size_t end = std::min(target.find('?'), target.size());
    return {std::string(message.method_string()), target.substr(0, end),
        end < target.size() ? target.substr(end + 1) : "", message.body()};
}

static Answer Ask(const Server::Handler& handler, const Request& request) {
    try {
        return handler(request);
    } catch (const std::exception& error) {
        std::cerr << request.path << ": " << error.what() << std::endl;
        return {500, "text/plain", ""};
    }
}

// Until the other side closes the connection, or asks for that.
static void Serve(tcp::socket socket, const Server::Handler& handler) {
    boost::beast::flat_buffer buffer;
    boost::system::error_code error;
    socket.set_option(tcp::no_delay(true), error);
    for (bool isKept = true; isKept && !error;) {
        http::request<http::string_body> message;
        http::read(socket, buffer, message, error);
        if (error) break;
        Answer answer = Ask(handler, Translate(message));
        if (answer.status == 0) { // with a beginning, or the client would ask again by itself
            boost::asio::write(
                socket, boost::asio::buffer(std::string_view("HTTP/1.1 200 OK\r\nContent-Length: 1\r\n\r\n")), error);
            break;
        }
        http::response<http::string_body> reply(http::status(answer.status), message.version(), std::move(answer.body));
        reply.set(http::field::content_type, answer.type);
        reply.keep_alive(isKept = message.keep_alive());
        reply.prepare_payload();
        if (message.method() == http::verb::head) reply.body().clear();
        http::write(socket, reply, error);
    }
    socket.shutdown(tcp::socket::shutdown_both, error);
}

void Server::Run(const Handler& handler) {
    while (true) {
        tcp::socket socket = _port->acceptor.accept();
        std::thread([socket = std::move(socket), &handler]() mutable { Serve(std::move(socket), handler); }).detach();
    }
}
