#pragma once
#include <array>
#include <string_view>

namespace Game {

// The ladder of the class match: rank 1 at the top, below it ranks 2 to 6 with a promotion match (group 0) and the
// groups 1 to 4 each. One class id names a rank with its group.
struct ClassMatchConst {
    static constexpr std::array<std::string_view, 7> RankName{
        "invalid", "レジェンド", "プラチナ", "ゴールド", "シルバー", "ブロンズ", "リーフ"};
    static constexpr std::array<std::string_view, 5> GroupName{"昇格戦", "S", "A", "B", "C"};
    static constexpr std::string_view rankSuffix = "ランク", groupSuffix = "クラス", pointSuffix = "pts.";

    // 0 for what the ladder does not have.
    static int GetClassId(int classRank, int classGroup);
    static int GetClassRank(int classId);
    static int GetClassGroup(int classId);

    // Promotion matches are told as a text with one letter each, "1" for a win.
    static int GetPromotionWins(std::string_view classupMatchState);
};

} // namespace Game
