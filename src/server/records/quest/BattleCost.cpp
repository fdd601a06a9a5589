/*
 * Translates the cost of a quest section into one form, an item id and a number, so that checking
 * and showing it need to tell only AP from items.
 */
#include "server/records/quest/BattleCost.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/quest/QuestListData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

BattleCost BattleCost::Of(const QuestSectionData& section) {
    switch (section.costItemType) {
    case 1: return {0, section.itemNum};
    case 2: return {section.itemId, section.itemNum};
    // Gold and stones are looked up like any item, with their ITEM_TYPE value as the id.
    case 3: return {int(ITEM_TYPE::GOLD), section.itemNum};
    case 4: return {int(ITEM_TYPE::MAGIC_STONE), section.itemNum};
    // Nothing becomes 0 AP, which IsHeld accepts at any AP from 0 up.
    default: return {}; // nothing
    }
}

bool BattleCost::IsHeld() const {
    const auto player = UserDataManager::Get();
    return (itemId == 0 ? player->userInfoData->GetNowAp() : player->GetUserItemNum(itemId)) >= num;
}

std::string BattleCost::Text() const {
    return itemId == 0 ? Format("消費AP{0}", num) : Format("{0}×{1}", MasterDataManager::GetItemName(itemId), num);
}

} // namespace Game
