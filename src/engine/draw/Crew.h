#pragma once
#include <atomic>
#include <functional>
#include <thread>
#include <vector>

// Threads that share out numbered pieces of work. They sleep between two jobs.
class Crew {
public:
    explicit Crew(int threads); // the caller of Run counts as one
    ~Crew();

    // Runs `work` for 0 to pieces - 1, on any thread and in any order, and returns when all are done.
    void Run(int pieces, const std::function<void(int)>& work);

private:
    void Help();
    std::vector<std::thread> _threads;
    const std::function<void(int)>* _work = nullptr;
    std::atomic<int> _left = 0; // pieces that nobody has taken
    std::atomic<int> _open = 0; // pieces that are not done
    std::atomic<uint32_t> _job = 0;
    std::atomic<bool> _isOver = false;
};
