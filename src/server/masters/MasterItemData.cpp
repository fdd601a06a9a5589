/*
 * Finds item descriptions by id and prepares the rows of text they come from.
 */
#include "server/masters/MasterItemData.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

std::string MasterItemData::GetItemDescription(int itemId) {
    auto* text = MasterDataManager::GetItemText(itemId);
    return text ? text->itemDescription : Format("ItemId:{0}の説明文(データ無し)", itemId);
}

// An item_id that isn't a number becomes 0. A backslash followed by n turns into a real line
// break.
MasterItemTextData::MasterItemTextData(const MasterItemTextDataSerilizer& row)
    : itemId(TextTools::ToNumber<int>(row.item_id).value_or(0)),
      itemDescription(TextTools::Replace(row.item_description, "\\n", "\n")) {}

} // namespace Game
