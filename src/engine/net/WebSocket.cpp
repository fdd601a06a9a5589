/*
 * Gives each WebSocket a Connection that works as a chain of asynchronous steps on one shared
 * thread: resolve, connect, handshake, then reads that each start the next. The public methods
 * only check or change the atomic state and post a step, so handlers run on that thread too.
 * Failures and closes come together in End, which acts once. Waiting steps hold the Connection, so
 * it can outlive its WebSocket.
 */
#include "engine/net/WebSocket.h"
#include "engine/core/Report.h"
#include "engine/net/Uri.h"

#include <atomic>
#include <boost/asio.hpp>
#include <boost/beast.hpp>
#include <deque>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
using Failure = boost::system::error_code;
using namespace std::chrono_literals;

// All sockets share one thread. It is stopped at the end of the process but never destroyed: sockets kept in statics
// may go later.
static asio::io_context& Context() {
    static auto* context = new asio::io_context(1);
    static struct Thread {
        // Keeps run() from returning while no socket has anything to do, and is made before the
        // thread for that reason.
        asio::executor_work_guard<asio::io_context::executor_type> work{context->get_executor()};
        std::thread thread{[] { context->run(); }};
        ~Thread() {
            context->stop();
            thread.join();
        }
    } thread;
    return *context;
}

// Lives until its last step has run. All but the atomics belongs to the sockets' thread.
struct WebSocket::Connection : std::enable_shared_from_this<Connection> {
    explicit Connection(Handlers handlers) : handlers(std::move(handlers)) {}

    // Runs one of the operations below on the sockets' thread.
    template <class... Arguments> auto Then(void (Connection::*step)(Arguments...)) {
        return [self = shared_from_this(), step](Arguments... arguments) { (self.get()->*step)(arguments...); };
    }

    void Connect(const std::string& url) {
        auto uri = Uri::Parse(url);
        if (!uri || uri->scheme != "ws") return End("this is no WebSocket address: " + url);
        host = uri->port.empty() ? uri->host : uri->host + ":" + uri->port;
        target = uri->query.empty() ? uri->path : uri->path + "?" + uri->query;
        // An IPv6 host comes in brackets, which the resolver must not get but the handshake's host
        // keeps.
        bool isSixth = uri->host.starts_with('[');
        resolver.async_resolve(isSixth ? uri->host.substr(1, uri->host.size() - 2) : uri->host,
            uri->port.empty() ? "80" : uri->port, Then(&Connection::OnResolved));
    }

    void OnResolved(Failure failure, asio::ip::tcp::resolver::results_type addresses) {
        if (IsOver(failure)) return;
        stream.next_layer().expires_after(30s);
        stream.next_layer().async_connect(
            addresses, [self = shared_from_this()](Failure failure, const auto&) { self->OnConnected(failure); });
    }

    void OnConnected(Failure failure) {
        if (IsOver(failure)) return;
        // The websocket layer has timeouts of its own from here on, and the stream's timer must
        // not run beside them.
        stream.next_layer().expires_never();
        stream.next_layer().socket().set_option(asio::ip::tcp::no_delay(true));
        // A peer that has vanished is noticed by its missing answers to pings.
        stream.set_option(beast::websocket::stream_base::timeout{30s, 30s, true});
        stream.async_handshake(host, target, Then(&Connection::OnAccepted));
    }

    void OnAccepted(Failure failure) {
        if (IsOver(failure)) return;
        accepted = true;
        State expected = State::connecting;
        // Fails when Close was called during the handshake: onOpen is then left out, but the read
        // still starts, as the goodbye needs it.
        if (state.compare_exchange_strong(expected, State::open)) Raise(handlers.onOpen);
        Read();
    }

    void Read() { stream.async_read(received, Then(&Connection::OnRead)); }

    void OnRead(Failure failure, size_t) {
        if (failure == beast::websocket::error::closed) return End("");
        if (IsOver(failure)) return;
        std::string text = beast::buffers_to_string(received.data());
        // The next message would otherwise be appended to this one.
        received.clear();
        Raise(handlers.onMessage, text);
        Read();
    }

    void Send(std::string text) {
        unsent.push_back(std::move(text));
        // One write at a time: with a size above 1 another is under way, and OnWritten goes on
        // with the rest. A text stays in the deque until it is written, because the write reads
        // from its memory.
        if (unsent.size() == 1) Write();
    }

    void Write() { stream.async_write(asio::buffer(unsent.front()), Then(&Connection::OnWritten)); }

    void OnWritten(Failure failure, size_t) {
        if (IsOver(failure)) return;
        unsent.pop_front();
        if (!unsent.empty())
            Write();
        else if (leaving)
            SayGoodbye();
    }

    // Texts sent before are still written: while some are left, OnWritten says goodbye after the
    // last. Before the handshake there is nobody to say it to, so the connection just ends.
    void Close() {
        leaving = true;
        if (!accepted)
            End("");
        else if (unsent.empty())
            SayGoodbye();
    }

    // The peer's answer ends the running read, and with it the connection.
    void SayGoodbye() {
        stream.async_close(beast::websocket::close_code::normal, [self = shared_from_this()](Failure) {});
    }

    // True also when the connection ended earlier. `closing` does not count, so that waiting texts
    // and the goodbye still get through.
    bool IsOver(Failure failure) {
        if (failure) End(failure.message());
        return state == State::closed;
    }

    void End(const std::string& problem) {
        // The exchange lets one caller through. Closing the stream below makes waiting steps come
        // back with a failure, which finds `closed` here and returns.
        State before = state.exchange(State::closed);
        if (before == State::closed) return;
        resolver.cancel();
        stream.next_layer().close();
        if (!problem.empty() && before != State::closing) Raise(handlers.onError, problem);
        Raise(handlers.onClose);
        handlers = {}; // they may own the socket
    }

    template <class Handler, class... Arguments> void Raise(const Handler& handler, const Arguments&... arguments) {
        if (handler && !abandoned) Guard([&] { handler(arguments...); });
    }

    Handlers handlers;
    std::atomic<State> state = State::connecting;
    std::atomic<bool> abandoned = false;

    asio::ip::tcp::resolver resolver{Context()};
    beast::websocket::stream<beast::tcp_stream> stream{Context()};
    beast::flat_buffer received;
    std::deque<std::string> unsent;
    std::string host, target;
    bool accepted = false, leaving = false;
};

WebSocket::WebSocket(Handlers handlers) : _connection(std::make_shared<Connection>(std::move(handlers))) {}

void WebSocket::Connect(const std::string& url) {
    asio::post(Context(), [connection = _connection, url] { connection->Connect(url); });
}

WebSocket::~WebSocket() {
    // Set before Close, so that the ending does not raise onClose; a handler already running goes
    // on to its end.
    _connection->abandoned = true;
    Close();
}

void WebSocket::Send(std::string text) {
    // A text sent before the connection is open or after Close is dropped.
    if (GetState() != State::open) return;
    asio::post(
        Context(), [connection = _connection, text = std::move(text)]() mutable { connection->Send(std::move(text)); });
}

void WebSocket::Close() {
    State before = _connection->state;
    // A failed exchange loads the current state into `before`, and the loop tests it again;
    // whoever moves it to closing posts the one Close. This needs connecting and open to stand
    // before closing in State.
    while (before < State::closing)
        if (_connection->state.compare_exchange_weak(before, State::closing))
            return asio::post(Context(), _connection->Then(&Connection::Close));
}

WebSocket::State WebSocket::GetState() const {
    return _connection->state;
}
