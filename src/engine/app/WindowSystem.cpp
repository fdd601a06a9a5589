#include "engine/app/WindowSystem.h"
#include "engine/core/Report.h"

#include <SDL.h>
#include <X11/Xlib.h>
#include <algorithm>
#include <csignal>
#include <cstdlib>

// Where a Wayland desktop runs programs of X, too, SDL looks for ibus below a mixture of both displays' names. It finds
// it below the one of X.
static int Begin() {
    const char *name = "XDG_SESSION_TYPE", *session = SDL_getenv(name);
    const bool isMixed = session && std::string_view(session) == "wayland" && SDL_getenv("DISPLAY");
    if (isMixed) SDL_setenv(name, "x11", true);
    const int failed = SDL_InitSubSystem(SDL_INIT_VIDEO);
    if (isMixed) SDL_setenv(name, "wayland", true); // the browser that the game opens asks for it
    return failed;
}

// SDL hears SIGINT and SIGTERM only. A terminal that closes ends the game as they do, unless nohup is to prevent it.
static void HearTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

WindowSystem::WindowSystem() {
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // else KDE has no effects as long as the game runs
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // else the click that comes from another window is lost
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");       // else every touch comes a second time as a mouse
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // else composing text is cut at ten characters
    if (Begin() != 0) throw FatalError(std::string("There is no display to open a window on: ") + SDL_GetError());
    HearTerminal();
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!SDL_getenv("SDL_VIDEODRIVER") && driver == "offscreen") { // what SDL falls back to shows nothing
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw FatalError("There is no display to open a window on");
    }
    // X takes the pixels that we draw ourselves as they are. By itself SDL would bring them there through OpenGL, in
    // software.
    if (driver == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
}

WindowSystem::~WindowSystem() {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// How large the player wants all that he sees: 2 at 200 %. On X, each program sees to that itself, and finds it in the
// resolution of letters, which is 96 at 100 %. Wayland does it for us.
static float Scale() {
    Display* display = SDL_GetCurrentVideoDriver() == std::string_view("x11") ? XOpenDisplay(nullptr) : nullptr;
    if (!display) return 1;
    const char* resolution = XGetDefault(display, "Xft", "dpi");
    const float scale = resolution ? std::atoi(resolution) / 96.f : 1;
    XCloseDisplay(display);
    return std::clamp(scale, 1.f, 4.f);
}

// In the middle of what the desktop's panels leave free, with the title bar that comes above it. A phone's upright
// screen is often higher than that: there it becomes smaller and keeps its shape. GNOME tells of one free place for all
// displays together, which may leave out a small first one: then it is on the next.
SDL_Rect WindowSystem::PlaceFor(Vector2 size) const {
    constexpr int titleBar = 40, middle = SDL_WINDOWPOS_CENTERED;
    const float scale = Scale();
    size = size * scale;
    SDL_Rect room{};
    for (int display = 0; SDL_RectEmpty(&room); ++display)
        if (SDL_GetDisplayUsableBounds(display, &room) != 0) return {middle, middle, int(size.x), int(size.y)};
    room.h -= int(titleBar * scale);
    size = size * std::min({1.f, room.w / size.x, room.h / size.y});
    const int width = int(size.x), height = int(size.y);
    return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}
