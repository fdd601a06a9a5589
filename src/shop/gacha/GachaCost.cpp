/*
 * Picks the one price that applies to an offer for the given number of shots, and puts it into
 * words for the buttons. The constructor settles type, num and itemId, and the other methods only
 * read them; Owned asks for the player's current stock at each call.
 */
#include "shop/gacha/GachaCost.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

GachaCost::GachaCost(const GachaData& offer, int shots) {
    const bool isTen = shots == 10;
    const std::pair<Type, int> prices[] = {{Type::STONE, isTen ? offer.cost_stone_10 : offer.cost_stone_1},
        {Type::GOLD, isTen ? offer.cost_gold_10 : offer.cost_gold_1},
        {Type::ITEM, isTen ? offer.cost_item_num_10 : offer.cost_item_num_1}};
    // The first price that is not 0 wins, in the order stone, gold, item. With stone 0, gold 3000
    // and item 1 the cost is 3000 gold, and the item is ignored.
    for (auto& [kind, price] : prices)
        if (type == Type::NONE && price != 0) {
            type = kind;
            num = price;
        }
    if (type == Type::ITEM) itemId = isTen ? offer.cost_item_id_10 : offer.cost_item_id_1;
}

// Without a price this is 0 and so is num, so IsEnough holds.
int GachaCost::Owned() const {
    const auto player = UserDataManager::Get();
    switch (type) {
    case Type::STONE: return player->userInfoData->userStoneTotal;
    case Type::GOLD: return player->userInfoData->userGold;
    case Type::ITEM: return player->GetUserItemNum(itemId);
    default: return 0;
    }
}

std::string GachaCost::Name() const {
    switch (type) {
    case Type::STONE: return "魔宝珠";
    case Type::GOLD: return "ゴールド";
    case Type::ITEM: return MasterDataManager::GetItemName(itemId);
    default: return "無料";
    }
}

// 3000 gold gives "×3,000". Only items show the stock as well.
std::string GachaCost::Amount() const {
    if (type == Type::NONE) return "";
    return type == Type::ITEM ? Format("×{0}（所持数:{1:#,0}）", num, Owned()) : Format("×{0:#,0}", num);
}

} // namespace Game
