/*
 * Converts between a class id and its rank and group, and counts the wins of a promotion match.
 */
#include "server/records/match/ClassMatchConst.h"

#include <algorithm>

namespace Game {

int ClassMatchConst::GetClassId(int classRank, int classGroup) {
    if (classRank == 1) return 1;
    const bool isOnLadder = classRank >= 2 && classRank <= 6 && classGroup >= 0 && classGroup <= 4;
    // Five ids per rank: rank 3 with group 2 gives 2 + 5 + 2 = 9, and 9 leads back to rank 3 and
    // group 2.
    return isOnLadder ? 2 + 5 * (classRank - 2) + classGroup : 0;
}

int ClassMatchConst::GetClassRank(int classId) {
    if (classId == 1) return 1;
    return classId >= 2 && classId <= 26 ? 2 + (classId - 2) / 5 : 0;
}

int ClassMatchConst::GetClassGroup(int classId) {
    // 0 is also a real group, so only GetClassRank tells whether the id exists.
    return classId >= 2 && classId <= 26 ? (classId - 2) % 5 : 0;
}

int ClassMatchConst::GetPromotionWins(std::string_view classupMatchState) {
    return int(std::ranges::count(classupMatchState, '1'));
}

} // namespace Game
