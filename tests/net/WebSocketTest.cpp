/*
 * Lets a WebSocket talk to small servers on the loopback address and checks which handlers it
 * calls, in what order, and what the server received. BattleServer plays one connection on its own
 * thread, and Told collects the handlers' calls under a lock, so that a test can wait for a
 * certain line. The tests declare a Told before the socket that reports to it, because the
 * handlers point to it and it has to be destroyed later.
 */
#include "engine/net/WebSocket.h"

#include "harness/Patience.h"
#include "harness/RawServer.h"

#include <boost/asio.hpp>
#include <boost/beast.hpp>
#include <condition_variable>
#include <gmock/gmock.h>
#include <mutex>
#include <semaphore>
#include <thread>

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::StartsWith;
namespace asio = boost::asio;
using Peer = boost::beast::websocket::stream<asio::ip::tcp::socket>;

namespace {
// Accepts one connection on the loopback address and plays the server's part in it.
class BattleServer {
public:
    explicit BattleServer(std::function<void(Peer&)> play) {
        // The acceptor is a member with an initializer, so it is listening before this thread
        // starts, and Url() is valid as soon as the object exists. A play that loops forever ends
        // by the exception its read or write throws once the client has left.
        _thread = std::thread([this, play] {
            Peer peer(_context);
            try {
                _acceptor.accept(peer.next_layer());
                peer.accept();
                play(peer);
            } catch (const boost::system::system_error&) {
                // the client has gone
            }
        });
    }
    ~BattleServer() {
        // Wakes a thread that still waits in accept, which the join below would otherwise wait for
        // without end.
        shutdown(_acceptor.native_handle(), SHUT_RDWR); // in case nobody came
        _thread.join();
    }
    std::string Url() { return "ws://127.0.0.1:" + std::to_string(_acceptor.local_endpoint().port()) + "/room?id=1"; }

private:
    asio::io_context _context;
    // Port 0 lets the system pick a free one, which Url() then asks for.
    asio::ip::tcp::acceptor _acceptor{_context, {asio::ip::address_v4::loopback(), 0}};
    std::thread _thread;
};

// What a socket told, in order.
class Told {
public:
    WebSocket::Handlers Handlers() {
        return {[this] { Add("open"); }, [this](auto& text) { Add(text); },
            [this](auto& problem) { Add("error " + problem); }, [this] { Add("close"); }};
    }
    void Add(std::string text) {
        std::lock_guard guard(_lock);
        _lines.push_back(std::move(text));
        _changed.notify_all();
    }
    std::vector<std::string> Until(const std::string& last) {
        std::unique_lock guard(_lock);
        // Looks at the newest line alone, so it serves for a line that nothing follows until the
        // test acts again. When patience runs out the test is marked as failed, but the lines so
        // far are still returned for comparison.
        bool came = _changed.wait_for(guard, patience, [&] { return !_lines.empty() && _lines.back() == last; });
        EXPECT_TRUE(came) << "never told: " << last;
        return _lines;
    }

private:
    std::mutex _lock;
    std::condition_variable _changed;
    std::vector<std::string> _lines;
};

std::string Read(Peer& peer) {
    boost::beast::flat_buffer buffer;
    peer.read(buffer);
    return boost::beast::buffers_to_string(buffer.data());
}
void Write(Peer& peer, const std::string& text) {
    peer.write(asio::buffer(text));
}
} // namespace

TEST(WebSocket, SendsFromBothThreadsInOrderAndClosesAfterTheLastText) {
    // Filled on the server's thread. It is read after the inner block, whose end destroys the
    // server and so joins that thread.
    std::vector<std::string> received;
    {
        BattleServer server([&](Peer& peer) {
            received.push_back(Read(peer));
            Write(peer, "match");
            for (;;) received.push_back(Read(peer));
        });
        Told told;
        std::unique_ptr<WebSocket> socket;
        auto handlers = told.Handlers();
        // Replaces the handler that would note "open", so that word is missing from the list
        // below. The handler uses the pointer assigned on the next line, which is why connecting
        // is a separate, later step.
        handlers.onOpen = [&] { socket->Send("login"); };
        socket = std::make_unique<WebSocket>(handlers);
        socket->Send("too early");
        socket->Connect(server.Url());
        told.Until("match");
        EXPECT_EQ(socket->GetState(), WebSocket::State::open);
        for (int i = 0; i < 500; ++i) socket->Send(std::to_string(i));
        // Close must not overtake the 500 texts queued before it. What was sent before Connect or
        // after Close is dropped, which leaves "login" and the numbers, 501 in all.
        socket->Close();
        socket->Send("too late");
        EXPECT_THAT(told.Until("close"), ElementsAre("match", "close"));
        EXPECT_EQ(socket->GetState(), WebSocket::State::closed);
    }
    ASSERT_EQ(received.size(), 501u);
    EXPECT_EQ(received[0], "login");
    for (int i = 0; i < 500; ++i) ASSERT_EQ(received[i + 1], std::to_string(i));
}

TEST(WebSocket, TellsTheServersCloseWithoutAnError) {
    BattleServer server([](Peer& peer) {
        Write(peer, "end");
        peer.close(boost::beast::websocket::close_code::normal);
    });
    Told told;
    WebSocket socket(told.Handlers());
    socket.Connect(server.Url());
    EXPECT_THAT(told.Until("close"), ElementsAre("open", "end", "close"));
}

TEST(WebSocket, AnErrorIsFollowedByAClose) {
    // The handshake succeeds, and then the connection breaks without a closing message, so "open"
    // comes before the error.
    BattleServer broken([](Peer& peer) { peer.next_layer().close(); });
    RawServer refusing([](auto&, auto& send) {
        send(RawServer::Whole("404 Not Found", ""));
        return true;
    });
    // The first address swaps "http" for "ws" and reaches a server that answers the handshake with
    // 404. The others have a port where no server is expected, the wrong scheme and no address at
    // all. None of them may tell "open".
    std::string urls[] = {"ws" + refusing.Url("/").substr(4), "ws://127.0.0.1:1/", refusing.Url("/"), "no address"};
    {
        Told told;
        WebSocket socket(told.Handlers());
        socket.Connect(broken.Url());
        EXPECT_THAT(told.Until("close"), ElementsAre("open", StartsWith("error "), "close"));
    }
    for (auto& url : urls) {
        Told told;
        WebSocket socket(told.Handlers());
        socket.Connect(url);
        EXPECT_THAT(told.Until("close"), ElementsAre(StartsWith("error "), "close")) << url;
    }
}

TEST(WebSocket, ClosesWhileItStillConnects) {
    asio::io_context context;
    // It listens but does not accept: the system completes the connection, and the handshake stays
    // unanswered.
    asio::ip::tcp::acceptor silent(context, {asio::ip::address_v4::loopback(), 0});
    Told told;
    WebSocket socket(told.Handlers());
    socket.Connect("ws://127.0.0.1:" + std::to_string(silent.local_endpoint().port()));
    std::this_thread::sleep_for(5ms);
    socket.Close();
    // Giving up on request is not a failure, so no error is told before the close.
    EXPECT_THAT(told.Until("close"), ElementsAre("close"));
}

// The battle drains its queue under a lock that the socket's handlers take too.
TEST(WebSocket, NothingWaitsForARunningHandler) {
    BattleServer server([](Peer& peer) {
        for (;;) Write(peer, Read(peer));
    });
    std::recursive_mutex queue;
    std::binary_semaphore inHandler(0);
    // The count is shared with the handler by value, so it lives as long as whichever of the two
    // goes last.
    auto calls = std::make_shared<std::atomic<int>>(0);
    auto socket = std::make_unique<WebSocket>(WebSocket::Handlers{.onMessage = [&, calls](auto&) {
        ++*calls;
        inHandler.release();
        std::lock_guard guard(queue);
    }});
    socket->Connect(server.Url());
    while (socket->GetState() != WebSocket::State::open) std::this_thread::yield();
    {
        // From here on the echo of "first" holds its handler at this lock. Sending, closing and
        // destroying the socket must all return meanwhile. If one of them waited for the handler,
        // neither thread could go on.
        std::lock_guard guard(queue);
        socket->Send("first");
        inHandler.acquire();
        socket->Send("second");
        socket->Close();
        socket = nullptr;
    }
    Told told; // a later socket's calls come after all of the first one's
    WebSocket next(told.Handlers());
    next.Connect("none");
    told.Until("close");
    // The echo of "second" must not be delivered: the socket was closed and destroyed while the
    // first call was still running.
    EXPECT_EQ(*calls, 1);
}
