#pragma once
#include "engine/core/Geometry.h"

#include <optional>
#include <string>
#include <variant>
#include <vector>

// What a player did since the last frame, in order. The window fills it; a test writes its own.
// Positions are window pixels, y upwards.

struct PointerInput {
    enum class Phase { down, move, up, cancelled };
    static constexpr int mouse = 0; // fingers on a touch screen count from 1, the lowest free number first

    Phase phase = Phase::move;
    int finger = mouse; // of the mouse only the primary button counts; it moves without a press too
    Vector2 position;
};

struct WheelInput {
    Vector2 position;
    Vector2 lines; // to the right and upwards
};

struct KeyInput {
    std::string name; // "Escape", "Return" (the keypad's too), "Backspace", "Left", "A"
    bool down = true;
    bool repeated = false; // held for a while
    bool control = false, shift = false;
};

// Text that is typed for good, in UTF-8.
struct TextInput {
    std::string text;
};

// Text that the input method still works on: shown at the caret, replaced by the next one, gone when it is empty. When
// the player presses somewhere or goes to another window, it comes as TextInput first.
struct ComposingInput {
    std::string text;
    int cursor = 0; // in characters from its start
};

struct FocusInput {
    bool focused = true;
};
struct PauseInput {
    bool paused = true;
};
struct ResizeInput {
    Vector2 size;
};
struct QuitInput {};

using RawInput = std::variant<PointerInput, WheelInput, KeyInput, TextInput, ComposingInput, FocusInput, PauseInput,
    ResizeInput, QuitInput>;

// Where on the window text is being edited; the input method shows its candidates beside it. None: keys are only keys,
// and no TextInput comes.
struct TextEditing {
    static inline std::optional<Rect> place;
};
