#pragma once

// Whether the player wants messages while the game is closed. No service sends any to a desktop; the choice is kept.
class PushNotifications {
public:
    static bool IsOn(); // on until the player says otherwise
    static void SetOn(bool on);
};
