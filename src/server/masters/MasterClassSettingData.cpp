#include "server/masters/MasterClassSettingData.h"

#include <span>

namespace Game {

namespace {
// Ranks and groups come from the server; one that there is no name for stays empty.
std::string NameFrom(std::span<const std::string_view> names, int index, std::string_view suffix) {
    if (size_t(index) >= names.size()) return {};
    return std::string(names[size_t(index)]).append(suffix);
}
} // namespace

std::string MasterClassSettingData::GetClassRankName(int classRank, bool isSuffix) {
    return NameFrom(ClassMatchConst::RankName, classRank, isSuffix ? ClassMatchConst::rankSuffix : "");
}

std::string MasterClassSettingData::GetClassGroupName(int classGroup, bool isSuffix) {
    return NameFrom(
        ClassMatchConst::GroupName, classGroup, isSuffix && classGroup >= 1 ? ClassMatchConst::groupSuffix : "");
}

} // namespace Game
