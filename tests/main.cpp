#include <gtest/gtest.h>

// The thread sanitiser does not see how this library locks what its own threads share.
extern "C" const char* __tsan_default_suppressions() {
    return "called_from_lib:libSDL2-2";
}

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
