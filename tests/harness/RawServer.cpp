/*
 * Listens on a free loopback port, with one thread that accepts and one more for each connection.
 * Serve collects bytes until a request is whole, then lets the handler answer through a function
 * that sends them unchanged. The list of connections is shared with the test's thread under a
 * lock, and its descriptors stay open until the destructor has joined all threads.
 */
#include "harness/RawServer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

RawServer::RawServer(Handler handler) : _handler(std::move(handler)) {
    _listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(_listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(_listener, 64) != 0)
        throw std::runtime_error("no port for the test's server");
    // The address asked for port 0, which lets the system choose; this tells which one it took.
    getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
    _port = ntohs(address.sin_port);
    _accepting = std::thread([this] {
        for (int connection; (connection = accept(_listener, nullptr, nullptr)) >= 0;) {
            std::lock_guard guard(_lock);
            _connections.push_back(connection);
            _threads.emplace_back([this, connection] { Serve(connection); });
        }
    });
}

RawServer::~RawServer() {
    // Makes the waiting accept fail, which ends its loop. Once that thread is joined, the lists
    // can't grow any more and need no lock.
    shutdown(_listener, SHUT_RDWR);
    _accepting.join();
    for (int connection : _connections) shutdown(connection, SHUT_RDWR);
    for (auto& thread : _threads) thread.join();
    // Not before the joins: a number closed earlier could be given to another file while a thread
    // still reads from it.
    for (int connection : _connections) close(connection);
    close(_listener);
}

std::string RawServer::Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + path;
}

int RawServer::Connections() {
    std::lock_guard guard(_lock);
    // Connections that have ended stay in the list, so they count too.
    return int(_connections.size());
}

std::string RawServer::Whole(const std::string& status, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

void RawServer::Serve(int connection) {
    auto sendAll = [&](const std::string& bytes) { send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL); };
    ++_open;
    std::string received;
    char part[4096];
    for (ssize_t count; (count = recv(connection, part, sizeof part, 0)) > 0;) {
        received.append(part, count);
        size_t head = received.find("\r\n\r\n");
        if (head == received.npos) continue;
        size_t length = received.find("Content-Length: ");
        // Without the header, length is npos, which is never below head, and the body counts as
        // empty. The 16 is the length of the searched text.
        size_t body = length < head ? std::stoul(received.substr(length + 16)) : 0;
        // The 4 is the blank line: with head at 100 and a body of 20, it waits for 124 bytes.
        if (received.size() < head + 4 + body) continue;
        if (!_handler(received, sendAll)) break;
        received.clear();
    }
    shutdown(connection, SHUT_RDWR);
    --_open;
}
