#pragma once
#include "server/save/UserLocalSetting.h"

namespace Game {

// What opens by itself until the player has seen it: the newest announcement, season and result, and an explanation.
struct SeenNews {
    using Kind = int UserLocalSetting::*; // where the device keeps its number

    static bool IsDue(Kind kind, int id);
    static void Seek(Kind kind, int id); // the way to its screen begins; that screen may never come
    static void Remember(Kind kind, int id);
    static void ForgetAfter(Kind kind, int id); // later ones come again
};

} // namespace Game
