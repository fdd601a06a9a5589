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
    for (int i = 0; i < 100; ++i) Background::Finish();
    other = {};
    Background::Finish();
    Background::Deliver();
}
