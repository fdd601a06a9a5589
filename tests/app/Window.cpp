/*
 * Feeds SDL events to a Window and checks the inputs that Poll makes of them: pointers, text,
 * focus, size, pauses and the wish to quit. Events wait in SDL's queue until the next Poll, so
 * whatever is pushed between two polls belongs to one frame. TextEditing::place is shared by the
 * whole program, so the tests that set it also reset it.
 */
#include "engine/app/Window.h"

#include "engine/core/Screen.h"
#include "engine/input/Clipboard.h"

#include <SDL.h>
#include <csignal>
#include <gtest/gtest.h>
#include <sstream>

namespace {
// A window on SDL's dummy display, which takes events and shows nothing.
class WindowTest : public testing::Test {
protected:
    // SDL reads the variable when its video starts, so it has to be set before the window is made.
    // The Poll takes away the events of the window's creation, which a test would otherwise find
    // among its own.
    WindowTest() {
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        window = std::make_unique<Window>("test", Vector2{400, 300});
        window->Poll();
    }
    void Push(SDL_Event event) { SDL_PushEvent(&event); }
    void Touch(uint32_t type, SDL_FingerID id, float x, float y) {
        SDL_Event event{};
        event.tfinger = {.type = type, .fingerId = id, .x = x, .y = y};
        Push(event);
    }
    // Makes the event for one word of the typing cases below. For "(かな)" it copies the 6 bytes
    // between the parentheses, and for "()" none, which is an empty composition. The copy adds no
    // final zero; the zeroed event supplies it, so a text has to stay shorter than SDL's 32 byte
    // field.
    SDL_Event EventOf(const std::string& word) const {
        SDL_Event event{};
        if (word == "!") {
            event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT};
        } else if (word == "~") {
            event.window = {.type = SDL_WINDOWEVENT, .windowID = Id(), .event = SDL_WINDOWEVENT_FOCUS_LOST};
        } else if (word == "#") {
            event.key = {.type = SDL_KEYDOWN};
        } else if (word[0] == '(') {
            event.edit = {.type = SDL_TEXTEDITING};
            word.copy(event.edit.text, word.size() - 2, 1);
        } else {
            event.text = {.type = SDL_TEXTINPUT};
            word.copy(event.text.text, word.size());
        }
        return event;
    }
    // Polls once and keeps one kind of input. The others of that frame are lost, so a second Take
    // cannot find them.
    template <class Input> std::vector<Input> Take() {
        std::vector<Input> found;
        for (auto& input : window->Poll())
            if (auto* one = std::get_if<Input>(&input)) found.push_back(*one);
        return found;
    }
    uint32_t Id() const {
        uint32_t id = 1;
        while (!SDL_GetWindowFromID(id)) ++id;
        return id;
    }
    std::unique_ptr<Window> window;
};

TEST_F(WindowTest, CountsPixelsUpwardsAndOnlyThePrimaryButton) {
    SDL_Event event{};
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT, .x = 10, .y = 0};
    Push(event);
    event.button.button = SDL_BUTTON_LEFT;
    Push(event);
    auto pointers = Take<PointerInput>();
    ASSERT_EQ(pointers.size(), 1u);
    EXPECT_EQ(pointers[0].phase, PointerInput::Phase::down);
    // SDL counts rows from the top: row 0 of 300 is 299 from below.
    EXPECT_EQ(pointers[0].position, (Vector2{10, 299}));
}

// Id 0 gets number 1 and id 77 number 2. When 0 goes up, 1 is free again and goes to id 5, while
// 77 keeps its 2 as it moves. The unknown id 9 yields nothing, which leaves five inputs.
TEST_F(WindowTest, AFingerThatComesTakesTheLowestFreeNumber) {
    Touch(SDL_FINGERDOWN, 0, 0, 0);
    Touch(SDL_FINGERDOWN, 77, 1, 1);
    Touch(SDL_FINGERUP, 0, 0, 0);
    Touch(SDL_FINGERDOWN, 5, 0, 0);
    Touch(SDL_FINGERMOTION, 77, 1, 0);
    Touch(SDL_FINGERUP, 9, 0, 0); // never came down
    std::vector<int> numbers;
    auto pointers = Take<PointerInput>();
    for (auto& pointer : pointers) numbers.push_back(pointer.finger);
    EXPECT_EQ(numbers, (std::vector{1, 2, 1, 1, 2}));
    // Touches are given as fractions of the window, so 1, 1 is the bottom right corner. It has to
    // stay on the last pixel, 399, and not become 400.
    EXPECT_EQ(pointers[1].position, (Vector2{399, 0}));
}

TEST_F(WindowTest, ListensToTheInputMethodOnlyWhileATextIsEdited) {
    EXPECT_FALSE(SDL_IsTextInputActive());
    TextEditing::place = Rect{10, 20, 100, 30};
    window->Poll();
    EXPECT_TRUE(SDL_IsTextInputActive());

    SDL_Event event{};
    // The receiver of this event frees its text with SDL_free, hence the SDL_strdup. At 39 bytes
    // the text is too long for the fixed field of a plain SDL_TEXTEDITING.
    event.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("にほんごのながいぶんしょう"), .start = 3};
    Push(event);
    auto composing = Take<ComposingInput>();
    ASSERT_EQ(composing.size(), 1u);
    EXPECT_EQ(composing[0].text, "にほんごのながいぶんしょう");
    EXPECT_EQ(composing[0].cursor, 3);

    TextEditing::place.reset();
    window->Poll();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

// What input methods send, frame by frame: "(かな)" is still underlined, "かな" is typed for good. "!" is a press, "~"
// the loss of the focus, "#" a key that is no business of theirs.
TEST_F(WindowTest, TypesWhatIsStillUnderlinedWhenThePlayerTurnsElsewhere) {
    // A press or the loss of the focus types the underlined text at once, and it is heard before
    // the press even if both come in one frame. If the input method then sends the same text,
    // whole or in pieces, it must not be heard twice; whatever comes after that is new. In the
    // last case the key ends this waiting: the n that follows is new, although "ni" begins with
    // it.
    const std::pair<const char*, const char*> cases[]{
        {"(か) | (かな) | かな () | !", "かな !"},
        {"(かな) | ! | () | (かな) | かな ()", "かな ! かな"},                           // one drops it
        {"(かな) | ! | () かな | (かな) | かな ()", "かな ! かな"},                      // another one brings it later,
        {"(かなかなかなかな) | ! | () かなかなかな かな | な", "かなかなかなかな ! な"}, // a long one in pieces
        {"(かな) | ~ () | () かな | (まる) | !", "かな ~ まる !"},
        {"! (かな) | ()", "かな !"}, // X tells of presses first
        {"(ni) | ! | # n", "ni ! n"},
    };
    TextEditing::place = Rect{10, 20, 100, 30};
    for (const auto& [sent, expected] : cases) {
        SCOPED_TRACE(sent);
        std::string heard;
        // The added bar ends the last frame, which would otherwise never be polled.
        std::istringstream words(std::string(sent) + " |");
        for (std::string word; words >> word;) {
            if (word != "|") {
                Push(EventOf(word));
                continue;
            }
            for (auto& input : window->Poll()) {
                if (auto* text = std::get_if<TextInput>(&input)) heard += text->text + " ";
                if (std::holds_alternative<PointerInput>(input)) heard += "! ";
                if (std::holds_alternative<FocusInput>(input)) heard += "~ ";
            }
        }
        EXPECT_EQ(heard, std::string(expected) + " ");
    }
    TextEditing::place.reset();
}

TEST_F(WindowTest, TheScreenFollowsTheWindow) {
    EXPECT_EQ(Screen::Size(), (Vector2{400, 300}));
    SDL_SetWindowSize(SDL_GetWindowFromID(Id()), 500, 600);
    auto sizes = Take<ResizeInput>();
    // One change of size may give several inputs, so only the last has to hold the final size.
    ASSERT_FALSE(sizes.empty());
    EXPECT_EQ(sizes.back().size, (Vector2{500, 600}));
    EXPECT_EQ(Screen::Size(), (Vector2{500, 600}));
}

TEST_F(WindowTest, PausesOnceWhileItIsHidden) {
    auto push = [&](uint8_t kind, uint32_t id) {
        SDL_Event event{};
        event.window = {.type = SDL_WINDOWEVENT, .windowID = id, .event = kind};
        Push(event);
    };
    // Minimized and hidden together make one pause, and shown ends it. The event with the other
    // window's id must not add a third input.
    for (uint8_t kind : {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_HIDDEN, SDL_WINDOWEVENT_SHOWN}) push(kind, Id());
    push(SDL_WINDOWEVENT_HIDDEN, Id() + 1); // another window
    auto pauses = Take<PauseInput>();
    ASSERT_EQ(pauses.size(), 2u);
    EXPECT_TRUE(pauses[0].paused);
    EXPECT_FALSE(pauses[1].paused);
}

TEST_F(WindowTest, EndsWithTheTerminalUnlessItIsToOutliveIt) {
    for (const bool isToOutlive : {true, false}) { // with nohup
        // This has to come before the window is made, which is to leave an ignored SIGHUP ignored.
        // With SIG_DFL the raise below would end the test program if the window did not catch the
        // signal and turn it into a QuitInput.
        std::signal(SIGHUP, isToOutlive ? SIG_IGN : SIG_DFL);
        window = std::make_unique<Window>("test", Vector2{400, 300});
        std::raise(SIGHUP);
        EXPECT_EQ(Take<QuitInput>().empty(), isToOutlive);
    }
}

TEST_F(WindowTest, SharesTheClipboardWithOtherPrograms) {
    Clipboard::SetText("招待コード");
    char* text = SDL_GetClipboardText();
    EXPECT_STREQ(text, "招待コード");
    SDL_free(text);
    SDL_SetClipboardText("他の文");
    EXPECT_EQ(Clipboard::Text(), "他の文");
}
} // namespace
