#include "server/player/UserInfoData.h"
#include "engine/data/TakeFields.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/SecondsSince.h"

#include <algorithm>

namespace Game {

UserInfoData::UserInfoData(const UserInfoResponse& reply)
    : userCharacterBoxMax(reply.user_char_card_max), userCharacterBoxChargeAdd(reply.user_char_card_charge_add),
      userStoneTotal(reply.user_stone), _lastUpdateTime(Clock::Now()) {
    TakeFields(reply, *this);
}

int UserInfoData::GetNowAp() const {
    if (userApNow >= userApMax) return userApNow;
    int secondsForOne = MasterDataManager::Get()->masterSettingData->apRecoveryAmount;
    if (secondsForOne < 1) secondsForOne = 180;
    // A point that has begun to grow back still counts as missing.
    const int64_t missing = (secondsForOne + int(userApMaxRemain) - 1 - SecondsSince(_lastUpdateTime)) / secondsForOne;
    return int(std::min<int64_t>(userApMax, userApMax - missing));
}

float UserInfoData::GetRestApRecoverSec() const {
    return std::max(userApMaxRemain - float(SecondsSince(_lastUpdateTime)), 0.0f);
}

float UserInfoData::GetExperienceRatio() const {
    return userExperienceNext < 1 ? 1 : float(userExperience) / float(userExperience + userExperienceNext);
}

std::string UserInfoData::GetUserTitleName() const {
    return MasterDataManager::GetUserTitleName(userTitleId);
}

const UserItemData* UserInfoData::GetUserItemData(int itemId) const {
    auto found = std::ranges::find(userItemList, itemId, &UserItemData::itemId);
    return found == userItemList.end() ? nullptr : &*found;
}

} // namespace Game
