#pragma once
#include <functional>
#include <string>

// Text that is copied from one place to another. The window connects it with other programs; without a window it stays
// inside the game.
class Clipboard {
public:
    static std::string Text() { return read ? read() : _text; }
    static void SetText(std::string text) {
        if (write) write(text);
        _text = std::move(text);
    }

    static inline std::function<std::string()> read;
    static inline std::function<void(const std::string&)> write;

private:
    static inline std::string _text;
};
