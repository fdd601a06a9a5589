/*
 * Turns the settings reply into typed values: TakeFields handles the plain numbers, while lists
 * and pairs packed into text are parsed separately.
 */
#include "server/masters/MasterSettingData.h"
#include "engine/data/TakeFields.h"
#include "framework/util/Split.h"
#include "server/records/units/SettingItems.h"

namespace Game {

std::vector<CureApItemSetting> CureApItemSetting::ListFromJson(std::string_view jsonText) {
    return ItemsOfSetting<CureApItemSetting>(jsonText, [](Value value) { return int(value.Integer()); });
}

MasterSettingData::MasterSettingData(const MasterSettingResponse& reply)
    : itemCureApList(CureApItemSetting::ListFromJson(reply.item_cure_ap_list)),
      itemSkillLevelUpList(SkillLevelUpItemSetting::ListFromJson(reply.item_skill_levelup_list)) {
    TakeFields(reply, *this);
    // The cost comes first, then the maximum: "5,200" gives box[0] "5" and box[1] "200". With one
    // part, the maximum is read from an empty text.
    auto box = Kesh::Split(reply.charge_extend_character, ',');
    chargeExtendCharacterBoxCost = NumberOfSetting(box[0]);
    chargeExtendCharacterBoxMax = NumberOfSetting(box.size() > 1 ? box[1] : "");
}

} // namespace Game
