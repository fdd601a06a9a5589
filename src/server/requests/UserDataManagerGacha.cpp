#include "server/requests/UserDataManager.h"

namespace Game {

Routine UserDataManager::RequestGachaList(Action<bool> completedCallback) {
    return FetchList(gachaListData, &GachaListData::gachaList, &GachaListResponse::gacha_list,
        {.apiName = "/gacha/list", .needsLogin = true}, completedCallback);
}

Routine UserDataManager::RequestGachaRoll(
    int character_gacha_id, int shot_type, int cost_type, ServerApiCallback completedCallback) {
    return Send<GachaRollResponse>({"/gacha/roll", ServerApiQuery("character_gacha_id", character_gacha_id)(
                                                       "shot_type", shot_type)("cost_type", cost_type)},
        completedCallback, [this](auto& reply) {
            if (reply.client_code == "0") gachaRollListData = std::make_shared<GachaRollListData>(reply.data);
        });
}

Routine UserDataManager::RequestRecoveryAp(int recoveryType, int itemId, ServerApiCallback completedCallback) {
    return Send<RecoveryApResponse>(
        {"/user/recovery/ap", ServerApiQuery("recovery_type", recoveryType)("item_id", itemId)}, completedCallback);
}

Routine UserDataManager::RequestExtendCharCard(ServerApiCallback completedCallback) {
    return Send<ExtendCharCardResponse>({"/user/extend/charcard"}, completedCallback, [this](auto& reply) {
        if (reply.client_code == "0") extendCharCardData = std::make_shared<ExtendCharCardData>(reply.data);
    });
}

} // namespace Game
