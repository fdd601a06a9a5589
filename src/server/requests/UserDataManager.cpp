/*
 * Answers questions about the player from the records that the server's replies have filled, so an
 * answer is as new as the last fetch. Most lookups pass on to the record that holds the list in
 * question. For decks they build on each other: GetDeckList picks the list by kind, GetDeck takes
 * one place in it, and GetCurrentDeck supplies both from the settings saved on the device.
 */
#include "server/requests/UserDataManager.h"
#include "engine/scene/ClassInfo.h"
#include "framework/log/Log.h"
#include "server/api/ServerApiManager.h"
#include "server/player/AlbumListData.h"
#include "server/player/EpisodeListData.h"
#include "server/player/ExtendCharCardData.h"
#include "server/player/ItemTypeDataResponse.h"
#include "server/player/ProfileResponses.h"
#include "server/player/UserCharacterCardData.h"
#include "server/records/home/AchievementListData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/records/match/BaseMatchingData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/records/quest/QuestEndData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestStartData.h"
#include "server/records/shop/GachaListData.h"
#include "server/records/shop/GachaRollListData.h"
#include "server/records/units/SupporterData.h"
#include "server/save/UserSaveData.h"

namespace Game {

CLASS(UserDataManager)

UserDataManager::UserDataManager() = default;
// The constructor above makes an empty record for each Kept member, which needs the complete types
// of these records, hence the many includes.
UserDataManager::~UserDataManager() = default;

Ref<UserDataManager> UserDataManager::Get() {
    // OnCreated sets _instance, so it is read afresh after the managers are made.
    if (!*_instance) ServerApiManager::Get(); // makes all three
    return *_instance;
}

ServerApiCallback UserDataManager::IfAccepted(Action<bool> callback) {
    // A refusal also arrives as a call, with another code, and so reaches the callback as false.
    return {holdsAll, [callback](const Shared<ServerApiData>& call) { callback(call->ClientCode() == "0"); }};
}

const std::vector<Shared<UserCharacterCardData>>& UserDataManager::GetUserCharacterList() const {
    // The reference leads into the record kept at this moment. A fetch puts another in its place,
    // so do not hold the reference across a co_await.
    return characterListData->characterList;
}

Shared<UserCharacterCardData> UserDataManager::GetUserCharacterData(int64_t userCharacterId) const {
    return characterListData->GetUserCharacterData(userCharacterId);
}

int UserDataManager::GetUserItemNum(int itemId) const {
    // Gold and stones are counted in fields of their own and not looked up in the item list.
    switch (ITEM_TYPE(itemId)) { // these kinds serve as items too
    case ITEM_TYPE::GOLD: return userInfoData->userGold;
    case ITEM_TYPE::MAGIC_STONE: return userInfoData->userStoneTotal;
    case ITEM_TYPE::USER_TITLE:
    case ITEM_TYPE::STAMP_CARD: return -1;
    default: break;
    }
    auto* item = userInfoData->GetUserItemData(itemId);
    // An item that is not in the list counts as 0, which differs from the -1 of the kinds above.
    return item ? item->itemNum : 0;
}

const DeckListData::Decks& UserDataManager::GetDeckList(DECK_TYPE deckType) const {
    switch (deckType) {
    case DECK_TYPE::NORMAL_MATCH: return deckListData->normalMatchDeck;
    case DECK_TYPE::CLASS_MATCH: return deckListData->classMatchDeck;
    case DECK_TYPE::CUP_MATCH: return deckListData->cupMatchDeck;
    // Any other kind gets the quest decks.
    default: return deckListData->questDeck;
    }
}

Shared<DeckData> UserDataManager::GetDeck(DECK_TYPE deckType, int deckId) const {
    auto& decks = GetDeckList(deckType);
    // This has to come before the choice below, which falls back on place 0 and needs at least one
    // deck.
    if (decks.empty()) {
        Kesh::Log::Warning("There is no deck of kind {0}", deckType);
        return nullptr;
    }
    // deckId is a place counted from 0. With three decks, 2 gives the last, while 3 and -1 give
    // the first, since -1 becomes a huge number as size_t.
    return decks[size_t(deckId) < decks.size() ? size_t(deckId) : 0];
}

Shared<DeckData> UserDataManager::GetCurrentDeck() const {
    const auto& setting = UserSaveData::GetUserLocalSetting();
    const DECK_TYPE kind = setting.currentDeckType;
    // Each kind has its own saved place. The settings call class matches rank matches, and cup
    // matches event matches.
    return GetDeck(kind, kind == DECK_TYPE::NORMAL_MATCH  ? setting.currentNormalMatchDeckIdx
                         : kind == DECK_TYPE::CLASS_MATCH ? setting.currentRankMatchDeckIdx
                         : kind == DECK_TYPE::CUP_MATCH   ? setting.currentEventMatchDeckIdx
                                                          : setting.currentQuestDeckIdx);
}

bool UserDataManager::CheckDeckInCharacter(int64_t userCharacterId) const {
    return deckListData->CheckDeckInCharacter(userCharacterId);
}

std::vector<int64_t> UserDataManager::GetDeckInUnitList(const std::vector<int64_t>* userCharacterIdList) const {
    return deckListData->GetDeckInUnitList(userCharacterIdList);
}

Shared<QuestAreaData> UserDataManager::GetQuestAreaData(int questId) const {
    return questListData->GetQuestAreaData(questId);
}

Shared<ClassMatchData> UserDataManager::GetClassMatchData(int classMatchId) const {
    return classMatchListData->GetClassMatchData(classMatchId);
}

} // namespace Game
