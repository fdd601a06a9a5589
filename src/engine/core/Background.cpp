#include "engine/core/Background.h"
#include "engine/core/Report.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace {
struct Job {
    std::function<void()> work, then;
};
std::mutex lock;
std::condition_variable_any news;
std::deque<Job> waiting;
std::vector<std::function<void()>> done;
std::atomic<bool> isSomethingDue = false; // so that most frames need no lock
std::jthread worker;
bool threaded = true;

void Work(std::stop_token stop) {
    std::unique_lock guard(lock);
    for (;;) {
        if (!news.wait(guard, stop, [] { return !waiting.empty(); })) return;
        Job job = std::move(waiting.front());
        waiting.pop_front();
        guard.unlock();
        Guard(job.work);
        job.work = nullptr;
        guard.lock();
        done.push_back(std::move(job.then));
        isSomethingDue = true;
    }
}
} // namespace

void Background::Run(std::function<void()> work, std::function<void()> then) {
    {
        std::lock_guard guard(lock);
        waiting.push_back({std::move(work), std::move(then)});
        if (threaded && !worker.joinable()) worker = std::jthread(Work);
    }
    news.notify_one();
}

void Background::Deliver() {
    if (threaded && !isSomethingDue.exchange(false)) return;
    std::unique_lock guard(lock);
    std::deque<Job> here;
    if (!threaded) here.swap(waiting);
    auto finished = std::exchange(done, {});
    guard.unlock();
    for (auto& job : here) {
        Guard(job.work);
        finished.push_back(std::move(job.then));
    }
    for (auto& then : finished) Guard(then);
}

void Background::SetThreaded(bool on) {
    threaded = on;
}

void Background::Finish() {
    worker = {};
    std::lock_guard guard(lock);
    waiting.clear();
    done.clear();
}
