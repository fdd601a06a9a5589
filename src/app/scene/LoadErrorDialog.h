#pragma once
#include "engine/core/Action.h"

// Asks the player whether what failed to load is to be tried again, or the title to be opened. However much has failed,
// there is one window.
class LoadErrorDialog {
public:
    static void Open(Action<> retry);
    static bool IsOpen();
};
