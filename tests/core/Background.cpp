/*
 * Checks background work under strain: finishing while another thread keeps adding, and sharing
 * out a loop among threads, with errors and nested loops. Both tests depend on the global threaded
 * setting, so each sets it first.
 */
#include "engine/core/Background.h"

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

TEST(BackgroundTest, CanBeFinishedWhileOthersAddWork) {
    Background::SetThreaded(true);
    std::atomic<int> count = 0;
    std::jthread other([&](std::stop_token stop) {
        while (!stop.stop_requested()) {
            Background::Run([&] { ++count; }, [] { ADD_FAILURE() << "nothing follows any more"; });
            std::this_thread::sleep_for(std::chrono::microseconds(20));
        }
    });
    while (count == 0) std::this_thread::yield();
    // Finish is called while new work keeps arriving. What should follow that work must not run,
    // not even in the Deliver at the end.
    for (int i = 0; i < 100; ++i) Background::Finish();
    // Assigning an empty jthread asks the old one to stop and joins it. Only then can the last
    // Finish reach all work that still refers to count.
    other = {};
    Background::Finish();
    Background::Deliver();
}

TEST(BackgroundTest, SharesOutWhatSomebodyNeedsNow) {
    for (bool isThreaded : {true, false}) {
        Background::SetThreaded(isThreaded);
        std::vector<int> squares(1000);
        Background::ShareAll(squares.size(), [&](size_t i) { squares[i] = int(i * i); });
        for (size_t i = 0; i < squares.size(); ++i) ASSERT_EQ(squares[i], int(i * i));

        std::atomic<int> done = 0;
        const auto failing = [&] {
            Background::ShareAll(10, [&](size_t i) {
                if (i == 3) throw std::runtime_error("the fourth");
                ++done;
            });
        };
        EXPECT_THROW(failing(), std::runtime_error);
        // One of ten throws; the error reaches the caller only after the other nine have run.
        EXPECT_EQ(done, 9) << "all others are done all the same";
        Background::ShareAll(0, [](size_t) { FAIL(); });

        // From inside, while every thread is busy with the same.
        std::atomic<int> inner = 0;
        // 20 times 20 inner calls make 400. If an outer call only waited for a free thread, this
        // would hang.
        Background::ShareAll(20, [&](size_t) { Background::ShareAll(20, [&](size_t) { ++inner; }); });
        EXPECT_EQ(inner, 400);
    }
    Background::SetThreaded(true);
    Background::Finish();
}
