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

// The server may send a time that is too long for the game's numbers, or none at all, which counts as 0.
static float Within(float seconds, float most) {
    return std::min(std::max(0.0f, seconds), most);
}

int UserInfoData::GetNowAp() const {
    if (userApNow >= userApMax) return userApNow;
    int64_t secondsForOne = MasterDataManager::Get()->masterSettingData->apRecoveryAmount;
    if (secondsForOne < 1) secondsForOne = 180;
    // A point that has begun to grow back still counts as missing.
    const int64_t remain = int64_t(Within(userApMaxRemain, 1e15f)) - SecondsSince(_lastUpdateTime);
    const int64_t missing = (secondsForOne + remain - 1) / secondsForOne;
    return int(std::max<int64_t>(0, std::min<int64_t>(userApMax, userApMax - missing)));
}

float UserInfoData::GetRestApRecoverSec() const {
    return Within(userApMaxRemain - float(SecondsSince(_lastUpdateTime)), 1e9f);
}

float UserInfoData::GetExperienceRatio() const {
    return userExperienceNext < 1 ? 1 : float(userExperience) / (float(userExperience) + float(userExperienceNext));
}

std::string UserInfoData::GetUserTitleName() const {
    return MasterDataManager::GetUserTitleName(userTitleId);
}

const UserItemData* UserInfoData::GetUserItemData(int itemId) const {
    auto found = std::ranges::find(userItemList, itemId, &UserItemData::itemId);
    return found == userItemList.end() ? nullptr : &*found;
}

} // namespace Game
