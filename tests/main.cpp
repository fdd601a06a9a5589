#include <gtest/gtest.h>
#include <malloc.h>

int main(int count, char** arguments) {
    mallopt(M_MMAP_THRESHOLD, 128 * 1024); // many run side by side: what is free goes back, though that takes time
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
