/*
 * Uses the desktop's clipboard while SDL's video part runs, and a variable of its own otherwise.
 */
#include "engine/input/Clipboard.h"
#include "engine/core/Report.h"

#include <SDL.h>
#include <memory>

static std::string own;

static bool HasDesktop() {
    return SDL_WasInit(SDL_INIT_VIDEO) != 0;
}

std::string Clipboard::Text() {
    if (!HasDesktop()) return own;
    // SDL allocates the text, so SDL_free must release it.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::SetText(std::string text) {
    // Kept in either case.
    own = std::move(text);
    if (HasDesktop() && SDL_SetClipboardText(own.c_str()) != 0)
        Report::Warning(std::string("The clipboard takes no text: ") + SDL_GetError());
}
