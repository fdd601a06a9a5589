/*
 * Shares numbered pieces among sleeping threads and the caller. Run sets the work and the
 * counters, wakes the threads, helps, then waits for pieces still in progress; the counters serve
 * one Run at a time.
 */
#include "engine/draw/Crew.h"

Crew::Crew(int threads) {
    for (int i = 1; i < threads; ++i)
        _threads.emplace_back([this] {
            for (uint32_t seen = 0; !_isOver; Help()) {
                _job.wait(seen);
                seen = _job;
            }
        });
}

Crew::~Crew() {
    // Set before the counter moves, so that a woken thread sees it.
    _isOver = true;
    ++_job;
    _job.notify_all();
    for (auto& thread : _threads) thread.join();
}

void Crew::Run(int pieces, const std::function<void(int)>& work) {
    _work = &work;
    _open = pieces;
    _left = pieces; // from here on also a thread that comes late from the job before takes part
    ++_job;
    _job.notify_all();
    Help();
    while (int open = _open) _open.wait(open);
}

void Crew::Help() {
    for (int piece; (piece = _left.fetch_sub(1)) > 0;) {
        (*_work)(piece - 1);
        if (_open.fetch_sub(1) == 1) _open.notify_one();
    }
}
