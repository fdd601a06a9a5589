/*
 * Runs all transfers on one thread with curl's multi interface. Callers only put a transfer into a
 * locked list and wake the thread, which starts and removes the curl handles and ends what is
 * done; so the map of running transfers needs no lock. Results pass to the reader through `done`,
 * which Finish sets after writing them. A null transfer in the list ends the thread.
 */
#include "engine/net/Transfer.h"

#include <csignal>
#include <curl/curl.h>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

static const std::shared_ptr<void> underWay = std::make_shared<char>();

// A status of 400 or more becomes the error and keeps `finish` from running, as does an error set
// before; the body stays as received.
void Transfer::Finish() {
    if (status >= 400) error = "HTTP status " + std::to_string(status);
    if (error.empty() && finish) {
        try {
            finish(body);
        } catch (const std::exception& failure) {
            error = failure.what();
        }
    }
    // Comes after status, body and error, which it publishes to the reader. The token goes later
    // still, so a transfer that no longer counts as busy is already done.
    done = true;
    underWay = nullptr;
}

namespace {
// One transfer at work. Its address goes to curl, so it never moves.
struct Running {
    std::shared_ptr<Transfer> transfer;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    size_t sent = 0; // bytes of the form
    char problem[CURL_ERROR_SIZE] = "";
};

constexpr curl_off_t mostReserved = 64 << 20; // a server can announce any length

size_t Receive(char* bytes, size_t, size_t count, void* data) {
    auto& running = *static_cast<Running*>(data);
    auto& transfer = *running.transfer;
    curl_off_t total = 0;
    curl_easy_getinfo(running.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    // Only a head start, made with the first bytes: a longer body still grows past it, and an
    // unknown length, which curl gives as -1, reserves nothing.
    if (transfer.body.empty() && total > 0) transfer.body.reserve(size_t(std::min(total, mostReserved)));
    transfer.body.append(bytes, count);
    float size = float(transfer.body.size());
    // Without a total, 1,000,000 bytes show as 0.5 and 3,000,000 as 0.75: it rises toward 1.
    transfer.progress = total > 0 ? size / float(total) : size / (size + 1'000'000);
    return count;
}

// The form is read from here, not handed over whole: curl sends a whole one again when a kept connection breaks, and
// the server may have acted on the first.
size_t SendForm(char* target, size_t, size_t room, void* data) {
    auto& running = *static_cast<Running*>(data);
    size_t count = running.transfer->form->copy(target, room, running.sent);
    running.sent += count;
    return count;
}

class Worker {
public:
    Worker() {
        std::signal(SIGPIPE, SIG_IGN); // an encrypted line that the other side has closed must not end the game
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = curl_multi_init();
        _thread = std::thread([this] { Run(); });
    }

    // A new transfer to start, or one to drop.
    void Tell(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard guard(_lock);
            _news.push_back(std::move(transfer));
        }
        curl_multi_wakeup(_multi);
    }

    void Stop() {
        Tell(nullptr);
        _thread.join();
    }

private:
    void Run() {
        while (TakeNews()) {
            int count = 0;
            curl_multi_perform(_multi, &count);
            while (CURLMsg* message = curl_multi_info_read(_multi, &count))
                if (message->msg == CURLMSG_DONE) End(RunningOf(message->easy_handle), message->data.result);
            // A wakeup that came before this call ends it at once, so news told since TakeNews
            // does not wait for the minute to pass.
            curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
        }
    }

    bool TakeNews() {
        std::vector<std::shared_ptr<Transfer>> news;
        {
            std::lock_guard guard(_lock);
            news.swap(_news);
        }
        for (auto& transfer : news) {
            if (!transfer) return false;
            // One dropped before the thread took its start is in the list twice, flagged both
            // times; neither finds an entry, and it is not begun.
            if (!transfer->dropped)
                Begin(transfer);
            else if (auto found = _running.find(transfer.get()); found != _running.end())
                Remove(found->second);
        }
        return true;
    }

    void Begin(const std::shared_ptr<Transfer>& transfer) {
        // curl keeps this address; an unordered_map leaves its elements in place when it grows.
        auto& running = _running[transfer.get()];
        CURL* handle = running.handle = curl_easy_init();
        running.transfer = transfer;
        long milliseconds = long(transfer->timeout * 1000);
        curl_easy_setopt(handle, CURLOPT_URL, transfer->url.c_str());
        curl_easy_setopt(handle, CURLOPT_PRIVATE, &running);
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, running.problem);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &running);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_BUFFERSIZE, 131072L);
        curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L); // dropping it does not wait for a look-up of its host
        if (transfer->form) {
            curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
            curl_easy_setopt(handle, CURLOPT_POST, 1L);
            if (!transfer->contentType.empty())
                running.headers = curl_slist_append(nullptr, ("Content-Type: " + transfer->contentType).c_str());
            curl_easy_setopt(handle, CURLOPT_HTTPHEADER, running.headers);
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer->form->size()));
            curl_easy_setopt(handle, CURLOPT_READFUNCTION, SendForm);
            curl_easy_setopt(handle, CURLOPT_READDATA, &running);
            curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, milliseconds);
        } else {
            curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https,file");
            // A redirect is followed, but not from the web to a file.
            curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
            curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
            curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, milliseconds);
            curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
            // A time of 0 would switch the check off, so a timeout of 0.5 seconds, 500 / 1000 = 0,
            // is raised to 1.
            curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, std::max(1L, milliseconds / 1000));
        }
        curl_multi_add_handle(_multi, handle);
    }

    static Running& RunningOf(CURL* handle) {
        char* running = nullptr;
        curl_easy_getinfo(handle, CURLINFO_PRIVATE, &running);
        return *reinterpret_cast<Running*>(running);
    }

    void End(Running& running, CURLcode result) {
        // A copy of its own: Remove destroys `running` and the pointer in it, and Finish comes
        // after.
        auto transfer = running.transfer;
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(running.handle, CURLINFO_RESPONSE_CODE, &status);
            transfer->status = status;
        } else {
            transfer->error = running.problem[0] ? running.problem : curl_easy_strerror(result);
        }
        Remove(running);
        if (!transfer->dropped) transfer->Finish();
    }

    // The header list goes after the handle that uses it, and the erase comes last, since it
    // destroys `running`.
    void Remove(Running& running) {
        curl_multi_remove_handle(_multi, running.handle);
        curl_easy_cleanup(running.handle);
        curl_slist_free_all(running.headers);
        _running.erase(running.transfer.get());
    }

    CURLM* _multi;
    std::thread _thread;
    std::unordered_map<Transfer*, Running> _running;
    std::mutex _lock;
    std::vector<std::shared_ptr<Transfer>> _news;
};

// The worker itself is never destroyed: handles kept in statics may go after it has stopped.
Worker& TheWorker() {
    static auto* worker = new Worker;
    static struct Stopper {
        // A request let go later may still call Tell, which then only adds to a list that nobody
        // reads.
        ~Stopper() { worker->Stop(); }
    } stopper;
    return *worker;
}
} // namespace

void HttpWorker::Start(std::shared_ptr<Transfer> transfer) {
    transfer->underWay = underWay;
    TheWorker().Tell(std::move(transfer));
}

void HttpWorker::Drop(const std::shared_ptr<Transfer>& transfer) {
    // The flag comes before the news, so that TakeNews sees it, and End skips Finish if the
    // transfer ends in the meantime.
    transfer->dropped = true;
    TheWorker().Tell(transfer);
}

bool HttpWorker::IsBusy() {
    // The static holds one count itself; two transfers at work make it 3.
    return underWay.use_count() > 1;
}
