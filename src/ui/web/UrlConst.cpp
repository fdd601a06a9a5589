/*
 * Builds the addresses of the game's web pages. Pages of the content host go through Page, which
 * joins the host, a fixed folder and a file name, while the official site and the social network
 * come from settings. No result is stored, so the host or setting is read anew at each call.
 */
#include "ui/web/UrlConst.h"
#include "engine/app/Settings.h"
#include "framework/util/Util.h"
#include "server/api/ServerApiManager.h"

namespace Game {

static Setting<std::string> website("website", "https://gloamrift.example", "the address of the game's web site");
static Setting<std::string> socialMedia(
    "social-media", "https://social.example/gloamrift", "the address of the game's page at a social network");

// AddSlashTail sees to the slash after the host, so help_index.html becomes
// host/client/view/help_index.html.
static std::string Page(std::string_view name) {
    return Kesh::Util::AddSlashTail(ServerApiManager::ContentHost()).append("client/view/").append(name);
}

std::string UrlConst::URL_Help() {
    return Page("help_index.html");
}
std::string UrlConst::URL_TermsOfService() {
    return Page("terms_of_service.html");
}
std::string UrlConst::URL_TransactionLaw() {
    return Page("commerce_transaction_law.html");
}
std::string UrlConst::URL_FundSettlementLaw() {
    return Page("fund_settlement_law.html");
}
std::string UrlConst::URL_PrivacyPolicy() {
    return Page("privacy_policy.html");
}
std::string UrlConst::URL_CopyRight() {
    return Page("copyright.html");
}
std::string UrlConst::URL_Credit() {
    return Page("credit.html");
}
std::string UrlConst::URL_Help_AssistDeck() {
    return Page("A_Formation.html");
}
std::string UrlConst::URL_Help_BattleDeck() {
    return Page("B_Formation.html");
}

// The setting should have no slash at its end, as in its default, because one is added here.
std::string UrlConst::URL_OfficialSite() {
    return *website + "/";
}
std::string UrlConst::URL_SocialMedia() {
    return *socialMedia;
}

} // namespace Game
