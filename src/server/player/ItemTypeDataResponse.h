#pragma once
#include "engine/data/Fields.h"

namespace Game {

enum class ITEM_TYPE : int {
    CHARACTER = 1, // the id is that of a unit kind
    ITEM = 2,
    GOLD = 3,
    USER_TITLE = 4,
    STAMP_CARD = 5,
    MAGIC_STONE = 9
};

// One reward, as every list of rewards has it.
struct ItemTypeDataResponse {
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    FIELDS(NoBase, item_type, item_id, item_num)
};

} // namespace Game
