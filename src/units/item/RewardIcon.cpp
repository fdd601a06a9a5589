/*
 * Makes the icon of a reward in a small place of its own under the given parent. Units go through
 * AddUnit and get a UnitIcon, the other known kinds an ItemIcon. Both ask ShownNumber whether a
 * number is worth showing, and both open the detail on a tap or a long tap.
 */
#include "units/item/RewardIcon.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/UserCharacterCardData.h"
#include "units/icon/UnitIcon.h"
#include "units/item/ItemIcon.h"

namespace Game {

// A place of its own in a layout, which would stretch the icon.
static Ref<SceneObject> PlaceIn(const Ref<SceneObject>& parent) {
    constexpr float size = 104; // of all of them
    const auto place = SceneObject::Make("Reward", parent);
    place->SetSize({size, size});
    place->SetAt({}); // in the middle, wherever the parent's pivot lies
    return place;
}

static void AddUnit(const Shared<Template>& prefab, const ItemTypeDataResponse& reward, const Ref<SceneObject>& place) {
    const auto icon = prefab->Make<UnitIcon>(place);
    // Without master data the status is left out, but the icon is still made.
    if (auto* master = MasterDataManager::GetMasterCharacterData(reward.item_id))
        icon->SetStatus(*UserCharacterCardData::GetDummyData(*master, 1));
    icon->InitIcon();
    // One unit gives -1 and shows no number; three give 3.
    if (const int number = RewardIcon::ShownNumber(reward.item_type, reward.item_num); number >= 0)
        icon->SetItemNum(number);
    icon->SetDefaultTapUnitDetail();
    icon->SetDefaultLongTapUnitDetail();
}

void RewardIcon::Add(const ItemTypeDataResponse& reward, const Ref<SceneObject>& parent) const {
    switch (reward.item_type) {
    case ITEM_TYPE::CHARACTER: return AddUnit(unitIcon, reward, PlaceIn(parent));
    case ITEM_TYPE::ITEM:
    case ITEM_TYPE::GOLD:
    case ITEM_TYPE::USER_TITLE:
    case ITEM_TYPE::STAMP_CARD:
    case ITEM_TYPE::MAGIC_STONE: break;
    // Leaves before PlaceIn, so that an unknown kind doesn't take up an empty place in the layout.
    default: return;
    }
    const auto icon = itemIcon->Make<ItemIcon>(PlaceIn(parent));
    icon->InitIcon(reward.item_type, reward.item_id, ShownNumber(reward.item_type, reward.item_num));
    icon->SetDefaultTapItemDetail();
    icon->SetDefaultLongTapItemDetail();
}

} // namespace Game
