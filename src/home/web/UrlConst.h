#pragma once
#include <string>

namespace Game {

// Web pages around the game.
struct UrlConst {
    static std::string URL_OfficialSite();
    static std::string URL_SocialMedia();
};

} // namespace Game
