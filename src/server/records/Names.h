/*
 * Forward declarations that let a header mention these types in pointers, references and function
 * declarations without pulling in their definitions. Code that creates one of the structs or reads
 * its members must include the header that defines it.
 */
#pragma once

// The names of what the server's replies become, for headers that need no more than the names.
namespace Game {
// With its underlying type given, the enum can be stored and passed by value even here. The
// definition must name the same type.
enum class MATCH_TYPE : int;
struct AchievementListData;
struct AchievementRewardData;
struct AlbumListData;
struct ClassMatchData;
struct ClassMatchHistoryListData;
struct ClassMatchInfoData;
struct ClassMatchListData;
struct ClassMatchMatchingCpuEndData;
struct ClassMatchMatchingData;
struct ClassMatchRankingData;
struct CupMatchHistoryListData;
struct CupMatchInfoData;
struct CupMatchListData;
struct CupMatchMatchingCpuEndData;
struct CupMatchMatchingData;
struct CupMatchRankingData;
struct EpisodeListData;
struct ExtendCharCardData;
struct GachaListData;
struct GachaRollListData;
struct HomeInfoData;
struct MatchingCpuStartData;
struct MissionListData;
struct MissionRewardData;
struct PresentHistoryData;
struct PresentListData;
struct QuestAreaData;
struct QuestEndData;
struct QuestListData;
struct QuestStartData;
struct RewardMatchInfoData;
struct RewardMatchListData;
struct RewardMatchMatchingCpuEndData;
struct RewardMatchMatchingData;
struct SupporterData;
struct SupporterListData;
struct UserCharacterListData;
struct UserTitleListData;
} // namespace Game
