/*
 * Runs jobs on worker threads in two lanes: one with a single thread, which keeps their order, and
 * one shared by up to eight. The work runs without the lock; what is to follow it is collected in
 * done and runs in the thread that calls Deliver. Without threads, Deliver does the waiting work
 * itself. The lock guards both lanes, done, atWork and isEnding.
 */
#include "engine/core/Background.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <sys/resource.h>
#include <thread>
#include <utility>
#include <vector>

namespace {
struct Job {
    std::function<void()> work, then;
};
// Jobs that wait for the same threads.
struct Lane {
    explicit Lane(size_t mostThreads) : mostThreads(mostThreads) {}
    size_t mostThreads;
    std::deque<Job> waiting;
    std::condition_variable_any news;
    std::vector<std::jthread> threads;
};
std::mutex lock;
size_t atWork = 0; // threads
std::vector<std::function<void()>> done;
std::atomic<bool> isSomethingDue = false; // so that most frames need no lock
std::atomic<bool> threaded = true;
bool isEnding = false;
thread_local bool isHere = false;
// hardware_concurrency may return 0 when the number is unknown, which becomes 1. The lanes stand
// last so that at exit their threads are joined while the lock and done still exist.
Lane single(1), shared(std::clamp(std::thread::hardware_concurrency(), 1u, 8u));

void Work(Lane& lane, std::stop_token stop) {
    isHere = true;
    setpriority(PRIO_PROCESS, 0, 5); // of this thread alone: the frames go first
    std::unique_lock guard(lock);
    for (;;) {
        // After a stop request this still returns true while jobs wait, so a thread ends only with
        // an empty queue.
        if (!lane.news.wait(guard, stop, [&] { return !lane.waiting.empty(); })) return;
        Job job = std::move(lane.waiting.front());
        lane.waiting.pop_front();
        ++atWork;
        guard.unlock();
        Guard(job.work);
        // What the work holds is released here, without the lock, because a destructor may add
        // jobs.
        job.work = nullptr;
        guard.lock();
        // The count falls and the follow-up is stored under one lock, so IsBusy sees no gap
        // between them.
        --atWork;
        if (!job.then) continue;
        done.push_back(std::move(job.then));
        isSomethingDue = true;
    }
}

void Add(Lane& lane, Job job) {
    {
        std::lock_guard guard(lock);
        lane.waiting.push_back(std::move(job));
        if (threaded && !isEnding && lane.threads.size() < lane.mostThreads)
            lane.threads.emplace_back([&lane](std::stop_token stop) { Work(lane, stop); });
    }
    lane.news.notify_one();
}
} // namespace

void Background::Run(std::function<void()> work, std::function<void()> then) {
    Add(single, {std::move(work), std::move(then)});
}

void Background::Share(std::function<void()> work, std::function<void()> then) {
    Add(shared, {std::move(work), std::move(then)});
}

void Background::ShareAll(size_t count, std::function<void(size_t)> work) {
    struct State {
        std::atomic<size_t> next = 0, done = 0;
        std::mutex lock;
        std::exception_ptr error;
    };
    // Helpers that start late may outlive this call, so they share the state.
    const auto state = std::make_shared<State>();
    const auto help = [state, count, work = std::move(work)] { // too late, it finds nothing to do
        // Each index is handed out once, and a failed one counts as done, too; otherwise the wait
        // below would never end.
        for (size_t i; (i = state->next++) < count; ++state->done, state->done.notify_all()) {
            try {
                work(i);
            } catch (...) {
                std::lock_guard guard(state->lock);
                if (!state->error) state->error = std::current_exception();
            }
        }
    };
    // The caller works as well: a count of 3 asks for 2 helpers. If all threads are busy, it does
    // everything alone.
    if (threaded)
        for (size_t i = 1; i < std::min(count, shared.mostThreads); ++i) Share(help);
    help();
    for (size_t done; (done = state->done) < count;) state->done.wait(done);
    if (state->error) std::rethrow_exception(state->error);
}

void Background::Deliver() {
    // The flag is cleared before done is taken, so a job that finishes in between sets it again
    // for the next call.
    if (threaded && !isSomethingDue.exchange(false)) return;
    std::unique_lock guard(lock);
    std::deque<Job> here;
    if (!threaded) {
        here.swap(single.waiting);
        std::ranges::move(std::exchange(shared.waiting, {}), std::back_inserter(here));
    }
    auto finished = std::exchange(done, {});
    // Jobs and follow-ups may call Run or Share, which take this lock.
    guard.unlock();
    for (auto& job : here) {
        Guard(job.work);
        if (job.then) finished.push_back(std::move(job.then));
    }
    for (auto& then : finished) Guard(then);
}

void Background::SetThreaded(bool on) {
    threaded = on;
}

bool Background::IsThreaded() {
    return threaded;
}

bool Background::IsBusy() {
    std::lock_guard guard(lock);
    return atWork > 0 || !done.empty() || !single.waiting.empty() || !shared.waiting.empty();
}

bool Background::IsHere() {
    return isHere;
}

// Other threads may go on adding work meanwhile, and work may add more.
void Background::Finish() {
    std::unique_lock guard(lock);
    isEnding = true;
    for (Lane* lane : {&single, &shared}) {
        // The threads are joined without the lock, which they need to finish. Meanwhile isEnding
        // keeps Add from starting others.
        auto threads = std::exchange(lane->threads, {});
        guard.unlock();
        threads.clear(); // each ends when nothing waits any more
        guard.lock();
        lane->waiting.clear();
    }
    done.clear();
    isEnding = false;
}
