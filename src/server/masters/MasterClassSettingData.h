/*
 * Holds the classes of the class match and finds one by its id, or by rank and group, which are
 * first combined into an id. Rows arrive as MasterClassSettingDataResponse and are kept as
 * MasterClassSettingData in a table keyed by classId. The names of ranks and groups do not come
 * from these rows but from ClassMatchConst.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"
#include "server/records/match/ClassMatchConst.h"

namespace Game {

struct MasterClassSettingDataResponse {
    int class_id = 0, is_classup = 0;
    std::string class_name;
    int class_point = 0;
    FIELDS(NoBase, class_id, is_classup, class_name, class_point)
};
// As it has no count, FetchTable expects this list in one reply instead of pages.
struct MasterClassSettingResponse : ServerApiResponseBase {
    int total = 0;
    std::vector<MasterClassSettingDataResponse> master_classmatch_setting_list;
    FIELDS(ServerApiResponseBase, total, master_classmatch_setting_list)
};

// A class of the class match: one group of one rank.
struct MasterClassSettingData {
    int classId = 0, isClassup = 0;
    std::string className;
    int classPoint = 0; // the points that the group takes

    MasterClassSettingData() = default;
    explicit MasterClassSettingData(const MasterClassSettingDataResponse& reply)
        : classId(reply.class_id), isClassup(reply.is_classup), className(reply.class_name),
          classPoint(reply.class_point) {}

    // Empty for a rank without a name, even when the suffix is asked for.
    static std::string GetClassRankName(int classRank, bool isSuffix);
    // Group 0 gets no suffix.
    static std::string GetClassGroupName(int classGroup, bool isSuffix);
};
struct MasterClassSettingListData {
    MasterTable<MasterClassSettingData, &MasterClassSettingData::classId> classSettingList;

    const MasterClassSettingData* GetClassSetting(int classId) const { return classSettingList.Find(classId); }
    const MasterClassSettingData* GetClassSetting(int classRank, int classGroup) const {
        return GetClassSetting(ClassMatchConst::GetClassId(classRank, classGroup));
    }
};

} // namespace Game
