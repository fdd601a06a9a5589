/*
 * Hands each text to the current listener, or to the console while none is set; the mutex guards
 * that variable alone.
 */
#include "engine/core/Report.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace {
std::mutex listening;
Report::Listener listener;
} // namespace

void Report::Say(Severity severity, std::string_view text) {
    Listener current;
    {
        // The copy is called after the lock is released, so a listener may call Say or Listen
        // itself without a deadlock.
        std::lock_guard guard(listening);
        current = listener;
    }
    if (current)
        current(severity, std::string(text));
    else
        ToConsole(severity, std::string(text));
}

Report::Listener Report::Listen(Listener next) {
    std::lock_guard guard(listening);
    return std::exchange(listener, std::move(next));
}

void Report::ToConsole(Severity severity, const std::string& text) {
    // In the order of Severity, whose value is the index.
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    std::FILE* out = severity == Severity::plain ? stdout : stderr;
    std::fprintf(out, "%s%s\n", marks[int(severity)], text.c_str());
    std::fflush(out); // a crash must not take the last lines with it
}
