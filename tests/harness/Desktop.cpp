/*
 * Starts an Xvfb server, opens the game's window on it and works that window through xdotool.
 * Click and Type only build the text of a command, which Do carries out, while Compose puts its
 * event straight into SDL's queue.
 */
#include "harness/Desktop.h"
#include "engine/core/Screen.h"

#include <SDL.h>
#include <csignal>
#include <fmt/format.h>

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#else
static void __lsan_disable() {}
static void __lsan_enable() {}
#endif

// The shell prints its process number, and exec lets Xvfb keep that number. With -displayfd 1 the
// display's number follows as the second line.
Desktop::Desktop() : _server(popen("echo $$; exec Xvfb -displayfd 1 -screen 0 720x1320x24 2>/dev/null", "r")) {
    _process = std::stoi(ReadLine());
    const std::string display = ReadLine();
    if (display.empty()) throw FatalError("Xvfb does not start");
    // SDL reads both variables when its video starts, so they are set before the window is made.
    setenv("DISPLAY", (":" + display).c_str(), 1);
    setenv("SDL_VIDEODRIVER", "x11", 1);
    __lsan_disable(); // the desktop's libraries keep some memory for ever
    window = std::make_unique<Window>("グロームリフト", Vector2{720, 1280}, DrawWith::cpu);
}

Desktop::~Desktop() {
    // The window goes while its display still runs. The kill must come before pclose, which waits
    // for the process to end.
    window = nullptr;
    __lsan_enable();
    kill(_process, SIGTERM);
    pclose(_server);
}

std::string Desktop::ReadLine() {
    char line[64] = "";
    if (!fgets(line, sizeof line, _server)) return "";
    return std::string(line, strcspn(line, "\n"));
}

std::string Desktop::Click(Vector2 screenPoint) const {
    int x = 0, y = 0;
    SDL_GetWindowPosition(SDL_GetWindowFromID(1), &x, &y);
    // The point's y counts upwards, the mouse's downwards: on a screen 1280 high, y 100 lies 1180
    // below the top.
    return fmt::format("mousemove {} {} mousedown 1 sleep 0.05 mouseup 1", x + int(screenPoint.x),
        y + int(Screen::Size().y - screenPoint.y));
}

std::string Desktop::Type(const std::string& text) {
    return "type --delay 20 '" + text + "'";
}

void Desktop::Do(const std::string& command) {
    if (std::system(("xdotool " + command).c_str()) != 0) throw FatalError("xdotool does not work");
}

void Desktop::Compose(const std::string& text) {
    SDL_Event event{};
    event.edit = {.type = SDL_TEXTEDITING};
    text.copy(event.edit.text, sizeof event.edit.text - 1);
    SDL_PushEvent(&event);
}
