#include "harness/Desktop.h"
#include "engine/core/Screen.h"
#include "harness/Files.h"
#include "harness/Patience.h"

#include <gtest/gtest.h>

// What the Compose key's file names is an input method to X, which takes keys for itself until they make a text.
TEST(Desktop, LeavesAnInputMethodItsKeys) {
    const TestFolder folder;
    WriteFile(folder.path / "compose", "<k> <a> <BackSpace> <a> <Return> : \"か\"\n");
    setenv("XCOMPOSEFILE", (folder.path / "compose").c_str(), 1);
    setenv("LC_ALL", "C.UTF-8", 1);
    const Desktop desktop;
    TextEditing::place = Rect{10, 20, 100, 30};
    desktop.window->Poll();
    Desktop::Do("key k a BackSpace a Return BackSpace Return");

    std::string heard;
    auto isOver = [&] {
        for (auto& input : desktop.window->Poll()) {
            if (auto* text = std::get_if<TextInput>(&input)) heard += text->text + " ";
            if (auto* key = std::get_if<KeyInput>(&input); key && key->down) heard += key->name + " ";
        }
        return heard.ends_with("Return ");
    };
    EXPECT_TRUE(WaitFor(isOver));
    EXPECT_EQ(heard, "か Backspace Return ");
    TextEditing::place.reset();
}

TEST(Desktop, TakesTheClickThatComesFromAnotherWindow) {
    const Desktop desktop;
    desktop.window->Poll();
    Desktop::Do("windowfocus 1 search --class test_app windowfocus " + desktop.Click({100, 100}));
    auto isPress = [](const RawInput& input) {
        auto* pointer = std::get_if<PointerInput>(&input);
        return pointer && pointer->phase == PointerInput::Phase::down;
    };
    EXPECT_TRUE(WaitFor([&] { return std::ranges::any_of(desktop.window->Poll(), isPress); }));
}

// GNOME tells of one free place for all displays together, which may leave out the first; this desktop has no other.
TEST(Desktop, HasRoomForTheWindowWhereGnomeTellsOfNone) {
    const Desktop desktop;
    ASSERT_EQ(std::system("xprop -root -format _NET_WORKAREA 32c -set _NET_WORKAREA 5000,0,1920,1080"), 0);
    const Window another("test", {720, 1280}, DrawWith::cpu);
    EXPECT_EQ(Screen::Size(), (Vector2{720, 1280}));
}

TEST(Desktop, MakesTheWindowAsLargeAsAllElse) {
    const Desktop desktop;
    ASSERT_EQ(std::system("xprop -root -format RESOURCE_MANAGER 8s -set RESOURCE_MANAGER 'Xft.dpi: 192'"), 0);
    const Window another("test", {200, 300}, DrawWith::cpu);
    EXPECT_EQ(Screen::Size(), (Vector2{400, 600}));
}
