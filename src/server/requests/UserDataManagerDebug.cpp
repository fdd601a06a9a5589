/*
 * Sends the four changes that developers make to an account: a unit, gold, free stones or an item.
 * Each builds a query, marks the request with Changing and hands it to Send. The callback goes
 * along as it is, not through IfAccepted as in RequestSetDeck.
 */
#include "server/requests/UserDataManager.h"

// What developers change on the server. The stores learn of it when they ask again.
namespace Game {

Routine UserDataManager::RequestDebugGetCharacter(int masterCharacterId, Action<bool> completedCallback) {
    return Send(Changing({"/debug/charactercard", {"character_card_id", masterCharacterId}}), completedCallback);
}
Routine UserDataManager::RequestDebugSetGold(int gold, Action<bool> completedCallback) {
    return Send(Changing({"/debug/gold", {"user_gold", gold}}), completedCallback);
}
Routine UserDataManager::RequestDebugSetFreeStone(int stoneNum, Action<bool> completedCallback) {
    return Send(Changing({"/debug/stone", {"user_stone", stoneNum}}), completedCallback);
}
Routine UserDataManager::RequestDebugSetItem(int itemId, int itemNum, Action<bool> completedCallback) {
    // Two values need a chained ServerApiQuery, where a single pair fits in the braces.
    return Send(Changing({"/debug/item", ServerApiQuery("item_id", itemId)("item_num", itemNum)}), completedCallback);
}

} // namespace Game
