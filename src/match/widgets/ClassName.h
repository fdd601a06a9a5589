#pragma once
#include "server/masters/MasterClassSettingData.h"

namespace Game {

// "ブロンズランク Bクラス"; the highest rank has no classes.
inline std::string ClassName(int classRank, int classGroup) {
    const std::string rank = MasterClassSettingData::GetClassRankName(classRank, true);
    return classRank > 1 ? rank + " " + MasterClassSettingData::GetClassGroupName(classGroup, true) : rank;
}

} // namespace Game
