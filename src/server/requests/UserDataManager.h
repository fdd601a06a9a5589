#pragma once
#include "engine/core/PerRun.h"
#include "engine/core/Shared.h"
#include "server/api/ServerDataStore.h"
#include "server/player/UserInfoData.h"
#include "server/player/UserLoginData.h"
#include "server/records/Names.h"
#include "server/records/units/DeckData.h"

namespace Game {

// A record that is there from the start, empty.
template <class Record> struct Kept : Shared<Record> {
    Kept() : Shared<Record>(std::make_shared<Record>()) {}
    using Shared<Record>::operator=;

    // As a fetch does, it puts a new record in the place of the old one.
    template <class Value> void Set(Value Record::* field, std::type_identity_t<Value> value) {
        auto changed = std::make_shared<Record>(**this);
        (*changed).*field = std::move(value);
        *this = std::move(changed);
    }
};

// The player as the game server last reported it, and the requests that keep him so:
//
//     co_await UserDataManager::Get()->RequestQuestList(nullptr);
//     Show(*UserDataManager::Get()->questListData);
//
// A new call needs no line here, where most of the game would compile anew: use Send for it. Whatever is new comes in a
// new record, in the place of the old one. Code that holds the old one keeps it as it was, and sees by comparing the
// two that there is something new.
class UserDataManager : public ServerDataStore {
public:
    UserDataManager();
    ~UserDataManager();
    static Ref<UserDataManager> Get();

    bool isLogin() const { return userLoginData->isLogin(); }
    static const std::string& GetSessionKey() { return Get()->userLoginData->sessionKey; }
    static const std::string& GetCommonKey() { return Get()->userLoginData->commonKey; }
    static const std::string& GetUserName() { return Get()->userLoginData->userName; }

    const std::vector<Shared<UserCharacterCardData>>& GetUserCharacterList() const;
    Shared<UserCharacterCardData> GetUserCharacterData(int64_t userCharacterId) const; // null for none
    int64_t GetFavoriteCharacterId() const { return userInfoData->favoriteCharacterCardId; }
    Shared<UserCharacterCardData> GetFavoriteCharacter() const {
        return GetUserCharacterData(GetFavoriteCharacterId());
    }
    const std::vector<UserItemData>& GetUserItemList() const { return userInfoData->userItemList; }
    int GetUserItemNum(int itemId) const; // also of gold and stones; -1 for what has no number

    const DeckListData::Decks& GetDeckList(DECK_TYPE deckType) const;
    Shared<DeckData> GetDeck(DECK_TYPE deckType, int deckId) const; // the first for a place that is not there
    Shared<DeckData> GetCurrentDeck() const;                        // the player's last choice
    bool CheckDeckInCharacter(int64_t userCharacterId) const;
    std::vector<int64_t> GetDeckInUnitList(const std::vector<int64_t>* userCharacterIdList) const;

    Shared<QuestAreaData> GetQuestAreaData(int questId) const;
    Shared<ClassMatchData> GetClassMatchData(int classMatchId) const;

    // ---- requests. A callback with a bool learns whether all came that was asked for; the others read the code of the
    // call. Nobody is called back, and no routine goes on, once the player has given a call up. The callback may be
    // null.
    Routine RequestUserCreate(std::string passCode, ServerApiCallback completedCallback); // empty: a new account
    bool SaveAccount(const ServerApiData& created); // makes it this device's own; false when there is none
    Routine RequestUserLogin(ServerApiCallback completedCallback); // nobody is called back without a saved account
    Routine RequestSessionRefresh();
    Routine RequestAllUserData(Action<bool> completedCallback); // all that the game needs after a login
    Routine RequestPassCode(Action<bool, const std::string&> completedCallback); // for a move to another device
    Routine RequestTutorialSave(int tutorial_no, Action<bool> completedCallback);

    Routine RequestUserInfo(Action<bool> completedCallback);
    Routine RequestUserNameChange(std::string newName, ServerApiCallback completedCallback);
    Routine RequestUserCommentChange(std::string newComment, ServerApiCallback completedCallback);
    Routine RequestUserRegionChange(int newRegion, Action<bool> completedCallback); // false also when refused
    Routine RequestUserTitleChange(int newTitleId, Action<bool> completedCallback);
    Routine RequestUserTitleList(Action<bool> completedCallback);

    using Ids = std::vector<int64_t>;
    Routine RequestUserCharacterListData(Action<bool> completedCallback);
    Routine RequestAlbumListData(Action<bool> completedCallback);
    Routine RequestEpisodeListData(Action<bool> completedCallback);
    Routine RequestCharacterFavorite(int64_t userCharaId, ServerApiCallback completedCallback);
    Routine RequestCharacterLock(int64_t userCharaId, bool isLock, ServerApiCallback completedCallback);
    Routine RequestCharacterSell(Ids sellCharaList, ServerApiCallback completedCallback);
    Routine RequestCharacterStrengthenComposition(
        int64_t baseCharaId, Ids materialCharaList, ServerApiCallback completedCallback);
    Routine RequestCharacterStrengthenSkill(int64_t baseCharaId, Ids materialCharaList,
        std::vector<int> materialItemList, ServerApiCallback completedCallback); // an entry for each item used
    Routine RequestCharacterStrengthenEvolution(int64_t baseCharaId, ServerApiCallback completedCallback);

    Routine RequestDeckListData(Action<bool> completedCallback);
    Routine RequestSetDeck(Shared<DeckData> deckData, Action<bool> completedCallback); // false also when refused
    Routine RequestSetDeckFromType(DECK_TYPE deckType, Action<bool> completedCallback);
    Routine RequestDeckNameChange(Shared<DeckData> deckData, std::string newDeckName,
        Action<const Shared<ServerApiData>&, const std::string&> completedCallback);
    Routine RequestSupportListData(Action<bool> completedCallback);

    Routine RequestQuestList(ServerApiCallback completedCallback);
    Routine RequestQuestStart(
        int questId, int questSectionId, int questDeliverId, int deckNo, ServerApiCallback completedCallback);
    Routine RequestQuestEnd(
        bool isClear, bool isComplete1, bool isComplete2, bool isComplete3, ServerApiCallback completedCallback);

    Routine RequestClassMatchList(ServerApiCallback completedCallback);
    Routine RequestClassMatchInfo(int classMatchId, ServerApiCallback completedCallback);
    Routine RequestClassMatchMatching(int classMatchId, int deckId, ServerApiCallback completedCallback);
    Routine RequestClassMatchRanking(int classMatchId, ServerApiCallback completedCallback);
    Routine RequestClassMatchHistoryList(ServerApiCallback completedCallback);
    Routine RequestClassMatchCpuStart(int classMatchId, int deckId, ServerApiCallback completedCallback);
    Routine RequestClassMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback);
    Routine RequestCupMatchList(ServerApiCallback completedCallback);
    Routine RequestCupMatchInfo(int cupMatchId, int cupMatchDeliverId, ServerApiCallback completedCallback);
    Routine RequestCupMatchMatching(int cupMatchId, int deliverId, int deckId, ServerApiCallback completedCallback);
    Routine RequestCupMatchRanking(int cupMatchId, ServerApiCallback completedCallback);
    Routine RequestCupMatchHistoryList(ServerApiCallback completedCallback);
    Routine RequestCupMatchCpuStart(
        int cupMatchId, int cupMatchDeliverId, int deckId, ServerApiCallback completedCallback);
    Routine RequestCupMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback);
    Routine RequestRewardMatchList(ServerApiCallback completedCallback);
    Routine RequestRewardMatchInfo(int rewardMatchId, ServerApiCallback completedCallback);
    Routine RequestRewardMatchMatching(int rewardMatchId, int deckId, ServerApiCallback completedCallback);
    Routine RequestRewardMatchCpuStart(int rewardMatchId, int deckId, ServerApiCallback completedCallback);
    Routine RequestRewardMatchCpuEnd(int is_win, int win_reason, ServerApiCallback completedCallback);

    Routine RequestHomeInfo(Action<bool> completedCallback); // fetches missions and achievements too
    Routine RequestMissionList(Action<bool> completedCallback);
    Routine RequestGetMissionReward(int64_t user_mission_id, ServerApiCallback completedCallback);
    Routine RequestGetMissionAllReward(int mission_type, ServerApiCallback completedCallback);
    Routine RequestAchievementList(Action<bool> completedCallback);
    Routine RequestGetAchievementReward(int64_t user_achievement_id, ServerApiCallback completedCallback);
    Routine RequestGetAchievementAllReward(ServerApiCallback completedCallback);
    Routine RequestPresentList(Action<bool> completedCallback);
    Routine RequestGetPresent(int64_t presentId, ServerApiCallback completedCallback); // below 1: all of them
    Routine RequestPresentHistory(Action<bool, const PresentHistoryData&> completedCallback);

    Routine RequestGachaList(Action<bool> completedCallback);
    Routine RequestGachaRoll(int character_gacha_id, int shot_type, int cost_type, ServerApiCallback completedCallback);
    Routine RequestRecoveryAp(int recoveryType, int itemId, ServerApiCallback completedCallback);
    Routine RequestExtendCharCard(ServerApiCallback completedCallback);

    Routine RequestPayment_Android_Reserve(std::string charge_article_item_id, ServerApiCallback completedCallback);
    Routine RequestPayment_Android_Execute(int status, std::string charge_article_item_id, std::string receipt,
        std::string signature, int portal_point, ServerApiCallback completedCallback);
    Routine RequestPayment_iOS_Reserve(std::string charge_article_item_id, ServerApiCallback completedCallback);
    Routine RequestPayment_iOS_Execute(int status, std::string charge_article_item_id, std::string transaction_id,
        std::string receipt, int portal_point, ServerApiCallback completedCallback);
    Routine RequestPaymentAgeCheck(std::string charge_article_item_id, Action<bool> completedCallback);
    Routine RequestPaymentAgeSave(int age_type, Action<bool> completedCallback);

    // For developers; no screen sends them.
    Routine RequestDebugGetCharacter(int masterCharacterId, Action<bool> completedCallback);
    Routine RequestDebugSetGold(int gold, Action<bool> completedCallback);
    Routine RequestDebugSetFreeStone(int stoneNum, Action<bool> completedCallback);
    Routine RequestDebugSetItem(int itemId, int itemNum, Action<bool> completedCallback);

    std::string _uuid; // of the device, as the last new account has it

    // ---- what the server told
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
    Shared<SupporterData> selectedSupporterData; // the choice before a quest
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
    template <class Row, class Reply> static void AddRows(std::vector<Row>& rows, const std::vector<Reply>& replies) {
        for (auto& reply : replies) rows.emplace_back(reply);
    }
    template <class Row, class Reply>
    static void AddRows(std::vector<Shared<Row>>& rows, const std::vector<Reply>& replies) {
        for (auto& reply : replies) rows.push_back(std::make_shared<Row>(reply));
    }

    // Requests whose reply takes the place of a kept record: as a whole, row by row, and page by page.
    template <class Reply, class Record, class Callback>
    Routine Fetch(Kept<Record>& kept, ServerRequest request, Callback completedCallback) {
        return Send<Reply>(std::move(request), std::move(completedCallback),
            [&kept](auto& reply) { kept = std::make_shared<Record>(reply.data); });
    }
    template <class Record, class Row, class Reply, class ReplyRow, class Callback>
    Routine FetchList(Kept<Record>& kept, std::vector<Row> Record::* rows, std::vector<ReplyRow> Reply::* replyRows,
        ServerRequest request, Callback completedCallback) {
        return Send<Reply>(std::move(request), std::move(completedCallback), [=, &kept](auto& reply) {
            kept = std::make_shared<Record>();
            AddRows(kept.get()->*rows, reply.data.*replyRows);
        });
    }
    template <class Record, class Row, class Reply, class ReplyRow>
    Routine FetchPages(Kept<Record>& kept, std::vector<Row> Record::* rows, std::vector<ReplyRow> Reply::* replyRows,
        const char* apiName, Action<bool> completedCallback) {
        return SendPaged<Reply>({apiName}, std::move(completedCallback), kept, std::make_shared<Record>(),
            [=](Record& record, Reply& page) { AddRows(record.*rows, page.*replyRows); });
    }

    Routine SendDeck(const DeckData& deckData, ServerApiCallback completedCallback);
    Routine StartCpuMatch(MATCH_TYPE matchType, ServerRequest request, ServerApiCallback completedCallback);
    template <class Reply> Routine SendForGold(ServerRequest request, ServerApiCallback completedCallback);
    static ServerApiCallback IfAccepted(Action<bool> callback); // true for the code "0" alone

    static inline PerRun<Ref<UserDataManager>> _instance;
};

} // namespace Game
