#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "home/records/AchievementListData.h"
#include "home/records/HomeInfoData.h"
#include "home/records/MissionListData.h"
#include "home/records/PresentListData.h"
#include "match/records/ClassMatchData.h"
#include "match/records/CupMatchData.h"
#include "match/records/RewardMatchData.h"
#include "quest/records/QuestEndData.h"
#include "quest/records/QuestListData.h"
#include "server/player/AlbumListData.h"
#include "server/player/EpisodeListData.h"
#include "server/player/ExtendCharCardData.h"
#include "server/player/UserInfoData.h"
#include "server/player/UserLoginData.h"
#include "server/player/UserTitleListData.h"
#include "shop/records/GachaListData.h"
#include "shop/records/GachaRollListData.h"
#include "units/records/DeckData.h"
#include "units/records/SupporterData.h"

namespace Game {

// A record that is there from the start, empty.
template <class Record> struct Kept : std::shared_ptr<Record> {
    Kept() : std::shared_ptr<Record>(std::make_shared<Record>()) {}
    using std::shared_ptr<Record>::operator=;
};

// The player as the game server last reported it. A fetch puts a new record in the place of the old one; who holds the
// old one keeps it as it was.
class UserDataManager : public Component {
public:
    static Ref<UserDataManager> Get();

    bool isLogin() const { return userLoginData->isLogin(); }
    static const std::string& GetSessionKey() { return Get()->userLoginData->sessionKey; }
    static const std::string& GetCommonKey() { return Get()->userLoginData->commonKey; }
    static const std::string& GetUserName() { return Get()->userLoginData->userName; }

    const std::vector<std::shared_ptr<UserCharacterCardData>>& GetUserCharacterList() const;
    std::shared_ptr<UserCharacterCardData> GetUserCharacterData(int64_t userCharacterId) const; // null for none
    int64_t GetFavoriteCharacterId() const { return userInfoData->favoriteCharacterCardId; }
    void SetFavoriteUnit(int64_t userCharacterId) { userInfoData->favoriteCharacterCardId = userCharacterId; }
    const std::vector<UserItemData>& GetUserItemList() const { return userInfoData->userItemList; }
    int GetUserItemNum(int itemId) const; // also of gold and stones; -1 for what has no number

    const DeckListData::Decks& GetDeckList(DECK_TYPE deckType) const;
    std::shared_ptr<DeckData> GetDeck(DECK_TYPE deckType, int deckId) const; // the first for a place that is not there
    bool CheckDeckInCharacter(int64_t userCharacterId) const;
    std::vector<int64_t> GetDeckInUnitList(const std::vector<int64_t>* userCharacterIdList) const;

    std::shared_ptr<QuestAreaData> GetQuestAreaData(int questId) const;
    std::shared_ptr<ClassMatchData> GetClassMatchData(int classMatchId) const;

    Kept<UserLoginData> userLoginData;
    Kept<UserInfoData> userInfoData;
    Kept<UserTitleListData> userTitleListData;
    Kept<HomeInfoData> homeInfoData;
    Kept<PresentListData> presentListData;
    Kept<UserCharacterListData> characterListData;
    Kept<AlbumListData> albumListData;
    Kept<EpisodeListData> episodeListData;
    Kept<DeckListData> deckListData;
    Kept<SupporterListData> supporterListData;
    std::shared_ptr<SupporterData> selectedSupporterData; // the choice before a quest
    Kept<QuestListData> questListData;
    Kept<QuestStartData> questStartData;
    Kept<QuestEndData> questEndData;
    Kept<ClassMatchListData> classMatchListData;
    Kept<ClassMatchInfoData> classMatchInfoData;
    Kept<ClassMatchMatchingData> classMatchMatchingData;
    Kept<ClassMatchRankingData> classMatchRankingData;
    Kept<ClassMatchHistoryListData> classMatchHistoryListData;
    Kept<ClassMatchMatchingCpuEndData> classMatchMatchingCpuEndData;
    Kept<CupMatchListData> cupMatchListData;
    Kept<CupMatchInfoData> cupMatchInfoData;
    Kept<CupMatchMatchingData> cupMatchMatchingData;
    Kept<CupMatchRankingData> cupMatchRankingData;
    Kept<CupMatchHistoryListData> cupMatchHistoryListData;
    Kept<CupMatchMatchingCpuEndData> cupMatchMatchingCpuEndData;
    Kept<RewardMatchListData> rewardMatchListData;
    Kept<RewardMatchInfoData> rewardMatchInfoData;
    Kept<RewardMatchMatchingData> rewardMatchMatchingData;
    Kept<MatchingCpuStartData> matchingCpuStartData;
    Kept<RewardMatchMatchingCpuEndData> rewardMatchMatchingCpuEndData;
    Kept<GachaListData> gachaListData;
    Kept<GachaRollListData> gachaRollListData;
    Kept<ExtendCharCardData> extendCharCardData;
    Kept<MissionListData> missionListData;
    Kept<MissionRewardData> missionRewardData;
    Kept<AchievementListData> achievementListData;
    Kept<AchievementRewardData> achievementRewardData;

    void OnCreated() override { _instance = Ref<UserDataManager>(this); }

private:
    static inline PerRun<Ref<UserDataManager>> _instance;
};

} // namespace Game
