#include "harness/Desktop.h"
#include "engine/core/Screen.h"

#include <gtest/gtest.h>

// GNOME tells of one free place for all displays together, which may leave out the first.
TEST(Desktop, HasRoomForTheWindowWhereGnomeTellsOfNone) {
    const Desktop desktop;
    ASSERT_EQ(std::system("xprop -root -format _NET_WORKAREA 32c -set _NET_WORKAREA 5000,0,1920,1080"), 0);
    const Window another("test", {720, 1280}, DrawWith::cpu);
    EXPECT_EQ(Screen::Size(), (Vector2{720, 1280}));
}
