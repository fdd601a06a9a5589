#include <X11/Xlib.h>
#include <dlfcn.h>

// An input method that serves X itself, such as uim, sees each key first and keeps what it needs: the Enter that
// confirms かな, the Backspace that shortens it. SDL asks X whether a key was kept, but passes it on to the game all
// the same, and the Enter would close the text field. So this function stands in for the one that SDL asks, and turns a
// press that was kept into no event at all. A press that the input method doesn't want comes a second time, and is
// passed on then.
extern "C" int XFilterEvent(XEvent* event, Window window) {
    static const auto isKept = reinterpret_cast<decltype(&XFilterEvent)>(dlsym(RTLD_NEXT, "XFilterEvent"));
    const bool isPress = event->type == KeyPress;
    if (!isKept(event, window)) return False;
    if (isPress) event->type = 0;
    return !isPress;
}
