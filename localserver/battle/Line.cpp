/*
 * Carries texts over one websocket: one read is always followed by the next, and texts to send
 * queue up for one write at a time. Handlers hold a shared pointer, so the line must belong to one
 * before Open and lives while anything is pending. Close lets the queue go out first, Cut does
 * not; the pending operations then fail, and End tells the owner once.
 */
#include "battle/Line.h"

namespace websocket = boost::beast::websocket;
using Failure = boost::system::error_code;

Line::Line(boost::asio::ip::tcp::socket socket) : _stream(std::move(socket)), _lastCall(_stream.get_executor()) {}

void Line::Open() {
    Failure ignored;
    _stream.next_layer().socket().set_option(boost::asio::ip::tcp::no_delay(true), ignored);
    _stream.set_option(websocket::stream_base::timeout::suggested(boost::beast::role_type::server));
    _stream.read_message_max(1 << 16);
    _stream.async_accept([self = shared_from_this()](Failure failure) {
        if (failure) return self->End();
        self->_isOpen = true;
        self->Read();
        // Texts sent before the handshake was done have waited in the queue.
        if (!self->_unsent.empty()) self->Write();
    });
}

void Line::Read() {
    _stream.async_read(_received, [self = shared_from_this()](Failure failure, size_t) {
        if (failure) return self->End();
        const std::string text = boost::beast::buffers_to_string(self->_received.data());
        self->_received.clear();
        if (self->onText) self->onText(text);
        self->Read();
    });
}

void Line::Send(std::string text) {
    if (_isClosing) return;
    _unsentBytes += text.size();
    // Cuts off a peer that reads too slowly: more than 1 MiB waits, with the text being written.
    if (_unsentBytes > 1 << 20) return Cut();
    _unsent.push_back(std::move(text));
    // With more than one in the queue a write is running, and its handler takes the next.
    if (_isOpen && _unsent.size() == 1) Write();
}

void Line::Write() {
    _stream.async_write(boost::asio::buffer(_unsent.front()), [self = shared_from_this()](Failure failure, size_t) {
        if (failure) return self->End();
        self->_unsentBytes -= self->_unsent.front().size();
        self->_unsent.pop_front();
        if (!self->_unsent.empty())
            self->Write();
        else if (self->_isClosing)
            self->_stream.async_close(websocket::close_code::normal, [self](Failure) {});
    });
}

void Line::Close() {
    if (std::exchange(_isClosing, true)) return;
    if (!_isOpen) return Cut();
    _lastCall.expires_after(std::chrono::seconds(5));
    _lastCall.async_wait([self = shared_from_this()](Failure failure) {
        if (!failure) self->Cut();
    });
    if (_unsent.empty()) _stream.async_close(websocket::close_code::normal, [self = shared_from_this()](Failure) {});
}

// Whatever the line waits for fails then, which ends it.
void Line::Cut() {
    _isClosing = true;
    boost::beast::get_lowest_layer(_stream).close();
}

// Forgets its callbacks, as they may own this line.
void Line::End() {
    _isClosing = true;
    _lastCall.cancel();
    onText = nullptr;
    // Moved out first, as the callback may drop the owner's pointer to this line, and a second End
    // must find none.
    if (auto tell = std::exchange(onEnd, nullptr)) tell();
}
