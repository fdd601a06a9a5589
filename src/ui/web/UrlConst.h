#pragma once
#include <string>

namespace Game {

// The web pages of the game, by what they are for.
struct UrlConst {
    // ---- pages of the content host, shown inside the game
    static std::string URL_Help();
    static std::string URL_TermsOfService();
    static std::string URL_TransactionLaw();
    static std::string URL_FundSettlementLaw();
    static std::string URL_PrivacyPolicy();
    static std::string URL_CopyRight();
    static std::string URL_Credit();
    static std::string URL_Help_AssistDeck();
    static std::string URL_Help_BattleDeck();

    // ---- pages for the player's browser
    static std::string URL_OfficialSite();
    static std::string URL_SocialMedia();
};

} // namespace Game
