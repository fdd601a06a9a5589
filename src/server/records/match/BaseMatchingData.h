#pragma once
#include "server/records/match/MatchType.h"
#include "server/records/quest/QuestStartData.h"

namespace Game {

// The reply to each of the three matching requests.
struct MatchingResponse : ServerApiResponseBase {
    std::string battle_matching_id, global_host_name;
    int port_no = 0;
    std::string path_name;
    int cpu_flag = 0;
    FIELDS(ServerApiResponseBase, battle_matching_id, global_host_name, port_no, path_name, cpu_flag)
};

// Where a battle is fought.
struct BaseMatchingData {
    std::string battleMatchingId, globalHostName;
    int portNo = 0;
    std::string pathName; // the address that the battle connects to
    int cpuFlag = 0;      // above 0: against the computer
    FIELDS(NoBase, battleMatchingId, globalHostName, portNo, pathName, cpuFlag)

    BaseMatchingData() = default;
    explicit BaseMatchingData(const MatchingResponse& reply);
};

struct MatchingCpuStartResponse : ServerApiResponseBase {
    std::string battle_matching_id;
    int enemy_deck_count = 0;
    std::vector<QuestEnemyDeckDataResponse> enemy_deck_list;
    int user_title_id = 0, bgm_region = 0, background_region = 0;
    FIELDS(ServerApiResponseBase, battle_matching_id, enemy_deck_count, enemy_deck_list, user_title_id, bgm_region,
        background_region)
};

// The computer's deck in a match, its title and the place.
struct MatchingCpuStartData {
    MATCH_TYPE matchType = MATCH_TYPE::CLASS_MATCH;
    std::string battleMatchingId;
    int enemyDeckCount = 0;
    std::vector<QuestEnemyDeckData> enemyDeckList;
    int userTitleId = 0, bgmRegion = 0, backgroundRegion = 0;
    FIELDS(NoBase, battleMatchingId, enemyDeckCount, enemyDeckList, userTitleId, bgmRegion, backgroundRegion)

    MatchingCpuStartData() = default;
    explicit MatchingCpuStartData(const MatchingCpuStartResponse& reply);
};

} // namespace Game
