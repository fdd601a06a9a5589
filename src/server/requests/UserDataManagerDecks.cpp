/*
 * Fetches the player's decks and supporters, and sends decks and their names to the server. Both
 * ways of saving decks go through SendDeck, which alone knows how a deck is laid out in a query:
 * RequestSetDeck sends one, RequestSetDeckFromType all of a kind, one after the other.
 */
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine UserDataManager::RequestDeckListData(Action<bool> completedCallback) {
    return Fetch<UserDeckListResponse>(deckListData, {"/deck/list"}, completedCallback);
}

Routine UserDataManager::SendDeck(const DeckData& deckData, ServerApiCallback completedCallback) {
    // This is a plain function and no coroutine: the query is complete before it returns, so the
    // deck need not outlive the call. With a co_await in here, the reference could dangle.
    ServerApiQuery query("deck_type", int(deckData.deckType));
    query("deck_no", deckData.deckNo)("leader_no", deckData.leaderNo())("support_no", deckData.supporterNo());
    const auto addRow = [&query](const std::string& name, const DeckData::Row& row) {
        // The server's names count from 1: the first member goes out as user_character_card_id1,
        // the second as user_character_card_id2.
        for (size_t i = 0; i < row.size(); ++i) query(name + std::to_string(i + 1), row[i]);
    };
    addRow("user_character_card_id", deckData.members);
    addRow("user_character_card_id_assist_hp", deckData.hpAssist);
    addRow("user_character_card_id_assist_atk", deckData.atkAssist);
    return Change({"/deck/set", query}, std::move(completedCallback));
}

Routine UserDataManager::RequestSetDeck(Shared<DeckData> deckData, Action<bool> completedCallback) {
    return SendDeck(*deckData, IfAccepted(completedCallback));
}

Routine UserDataManager::RequestSetDeckFromType(DECK_TYPE deckType, Action<bool> completedCallback) {
    bool isAccepted = true;
    const auto decks = GetDeckList(deckType); // the list may be fetched anew meanwhile
    for (auto& deck : decks) {
        // Each deck waits for the one before it. A refusal does not stop the rest, but &= keeps
        // it: accepted, refused, accepted gives false. Without any decks the answer is true. The
        // callback may refer to isAccepted because the routine, and with it the variable, lasts
        // until the call is over.
        co_await SendDeck(
            *deck, {this, [&](const Shared<ServerApiData>& call) { isAccepted &= call->ClientCode() == "0"; }});
    }
    completedCallback(isAccepted);
}

Routine UserDataManager::RequestDeckNameChange(Shared<DeckData> deckData, std::string newDeckName,
    Action<const Shared<ServerApiData>&, const std::string&> completedCallback) {
    // The callback gets the new name together with the call, whatever its code, so it has to read
    // the code before it shows the name.
    return Send(Changing({"/deck/name", ServerApiQuery("deck_type", int(deckData->deckType))(
                                            "deck_no", deckData->deckNo)("deck_name", newDeckName)}),
        ServerApiCallback(holdsAll, [=](const Shared<ServerApiData>& call) { completedCallback(call, newDeckName); }));
}

Routine UserDataManager::RequestSupportListData(Action<bool> completedCallback) {
    return FetchList(supporterListData, &SupporterListData::supporterList, &SupporterListResponse::support_list,
        {"/deck/support"}, completedCallback);
}

} // namespace Game
