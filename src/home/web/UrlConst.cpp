/*
 * Hands out web addresses, reading the setting at each call.
 */
#include "home/web/UrlConst.h"
#include "engine/app/Settings.h"

namespace Game {

static Setting<std::string> website("website", "https://gloamrift.example", "the address of the game's web site");
static Setting<std::string> socialMedia(
    "social-media", "https://social.example/gloamrift", "the address of the game's page at a social network");

std::string UrlConst::URL_OfficialSite() {
    // The slash is added here, so the setting goes without one.
    return *website + "/";
}
std::string UrlConst::URL_SocialMedia() {
    return *socialMedia;
}

} // namespace Game
