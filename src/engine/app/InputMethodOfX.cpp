#include <X11/Xlib.h>
#include <dlfcn.h>

// An input method that serves X itself, such as uim, sees each key first and keeps what it needs: the Enter that
// confirms かな, the Backspace that shortens it. SDL asks X whether it has kept one, and tells the game of it all the
// same: the text field would close. So this stands in for the function that SDL asks, and makes a press that was kept
// no event at all. One that the input method doesn't want comes once again, as if there were none.
extern "C" int XFilterEvent(XEvent* event, Window window) {
    static const auto isKept = reinterpret_cast<decltype(&XFilterEvent)>(dlsym(RTLD_NEXT, "XFilterEvent"));
    const bool isPress = event->type == KeyPress;
    if (!isKept(event, window)) return False;
    if (isPress) event->type = 0;
    return !isPress;
}
