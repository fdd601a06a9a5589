#pragma once
#include "engine/data/Format.h"
#include "server/masters/MasterClassSettingData.h"

namespace Game {

// "ブロンズランク Bクラス"; the highest rank has no classes.
inline std::string ClassName(int classRank, int classGroup) {
    const std::string rank = MasterClassSettingData::GetClassRankName(classRank, true);
    return classRank > 1 ? rank + " " + MasterClassSettingData::GetClassGroupName(classGroup, true) : rank;
}

inline std::string PlaceName(int ranking) { // none before the first match
    return ranking < 1 ? "---位" : Format("{0:#,0}位", ranking);
}

} // namespace Game
