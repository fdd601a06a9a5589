/*
 * Fetches the gachas on offer and sends what the player pays for: rolls, AP and room for more
 * units. The payments go out through Change, and their replies pass through IsPaid, which logs the
 * code and tells whether the server agreed. Rolls and extensions then keep their result in a new
 * record, for the screens to read.
 */
#include "framework/log/Log.h"
#include "server/player/ExtendCharCardData.h"
#include "server/records/shop/GachaListData.h"
#include "server/records/shop/GachaRollListData.h"
#include "server/requests/UserDataManager.h"

using Kesh::Log;

namespace Game {

// Leaves a trace of every payment in the log. False when the server refused it.
static bool IsPaid(const char* request, const ServerApiResponseBase& reply) {
    // This comes before the test, so a success leaves one line in the log and a refusal two, both
    // with the code.
    Log::Info("{0} resData.client_code:{1}", request, reply.client_code);
    if (reply.client_code == "0") return true;
    Log::Info("{0} エラー client_code:{1}", request, reply.client_code);
    return false;
}

Routine UserDataManager::RequestGachaList(Action<bool> completedCallback) {
    return Send<GachaListResponse>(
        {.apiName = "/gacha/list", .needsLogin = true}, completedCallback, [this](auto& reply) {
            // The new record takes its place before the code is looked at, so a refused reply
            // replaces the list too, with whatever rows it brings.
            gachaListData = std::make_shared<GachaListData>();
            AddRows(gachaListData->gachaList, reply.data.gacha_list);
            if (reply.client_code == "0")
                Log::Info("RequestGachaList 成功 gachaList.Count:{0}", gachaListData->gachaList.size());
            else
                Log::Info("RequestGachaList 通信エラー code:{0}", reply.client_code);
        });
}

Routine UserDataManager::RequestGachaRoll(
    int character_gacha_id, int shot_type, int cost_type, ServerApiCallback completedCallback) {
    return Change<GachaRollResponse>({"/gacha/roll", ServerApiQuery("character_gacha_id", character_gacha_id)(
                                                         "shot_type", shot_type)("cost_type", cost_type)},
        completedCallback, [this](auto& reply) {
            // After a refusal the record still holds the roll before it. A screen has to read the
            // code of the call before it shows gachaRollListData.
            if (IsPaid("RequestGachaRoll", reply)) gachaRollListData = std::make_shared<GachaRollListData>(reply.data);
        });
}

Routine UserDataManager::RequestRecoveryAp(int recoveryType, int itemId, ServerApiCallback completedCallback) {
    // Nothing is kept from this reply. IsPaid is called for its lines in the log, and its answer
    // is dropped.
    return Change<RecoveryApResponse>(
        {"/user/recovery/ap", ServerApiQuery("recovery_type", recoveryType)("item_id", itemId)}, completedCallback,
        [](auto& reply) { IsPaid("RequestRecoveryAp", reply); }); // the screen asks for the new AP itself
}

Routine UserDataManager::RequestExtendCharCard(ServerApiCallback completedCallback) {
    // The server needs no query, but without one it could not tell a retry from a second extension.
    return Change<ExtendCharCardResponse>(
        {"/user/extend/charcard", ServerApiQuery("count", 1)}, completedCallback, [this](auto& reply) {
            // As with a roll, a refusal leaves the former record in place.
            if (IsPaid("RequestExtendCharCard", reply))
                extendCharCardData = std::make_shared<ExtendCharCardData>(reply.data);
        });
}

} // namespace Game
