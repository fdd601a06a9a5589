#pragma once
#include "engine/core/Action.h"

#include <string>

// What the game asks of the machine it runs on. All of it works without a window.
class Device {
public:
    static void Quit(); // the game ends after the running frame
    static bool IsQuitting();
    static Event<>& LowMemory(); // called on the main thread, if ever

    static void KeepAwake(bool awake); // false: the screen goes dark as the player set it

    // Opens a web page or a mail in the program that the player uses for it. Only http, https and mailto addresses;
    // false for others.
    static bool OpenAddress(const std::string& address);

    static const std::string& SystemName(); // "Debian GNU/Linux 12 (bookworm)"
    static const std::string& Model();
    static std::string VersionName();
    static std::string ContentFolder(); // what was packed for the game
    static std::string DataFolder();    // for saves and what was downloaded; made when it is missing
    static void SetDataFolder(std::string folder);
};
