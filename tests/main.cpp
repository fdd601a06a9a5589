#include <gtest/gtest.h>
#include <malloc.h>

// The thread sanitiser does not see how this library locks what its own threads share.
extern "C" const char* __tsan_default_suppressions() {
    return "called_from_lib:libSDL2-2";
}

int main(int count, char** arguments) {
    mallopt(M_MMAP_THRESHOLD, 128 * 1024); // many run side by side: what is free goes back, though that takes time
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
