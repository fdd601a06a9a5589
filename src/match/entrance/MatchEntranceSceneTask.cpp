/*
 * Fetches what the match entrance needs and registers its images before the scene is shown.
 * RequestMatch loads the list of the match type, then the match itself, and keeps the code of the
 * second answer in clientCode, where the scene reads it. Once the requests are done, ShownIn
 * collects the units from the loaded rewards and rankings, and OnReadyServerRequestFinish adds
 * their images along with the banner atlas and the deck.
 */
#include "match/entrance/MatchEntranceSceneTask.h"
#include "app/scene/HomeSceneBase.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"
#include "units/picker/BeforeBattle.h"

namespace Game {

Routine MatchEntranceSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await RequestMatch();
    co_await player->RequestUserInfo(nullptr);
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestAlbumListData(nullptr);
}

Routine MatchEntranceSceneTask::RequestMatch() {
    const auto player = UserDataManager::Get();
    const auto record = HomeSceneBase::GetNowSceneStackData<MatchEntranceSceneStack>();
    const MATCH_TYPE type = record->_matchType;
    const int id = record->_matchId;
    // Only the request for the single match gets this callback; the list request reports no code
    // here.
    const ServerApiCallback answered(
        this, [this](const Shared<ServerApiData>& call) { clientCode = call->ClientCode(); });
    // Cleared first, so that the code of an earlier request can't pass for the answer to this one.
    clientCode.clear();
    co_await (type == MATCH_TYPE::CLASS_MATCH ? player->RequestClassMatchList(nullptr)
              : type == MATCH_TYPE::CUP_MATCH ? player->RequestCupMatchList(nullptr)
                                              : player->RequestRewardMatchList(nullptr));
    co_await (type == MATCH_TYPE::CLASS_MATCH ? player->RequestClassMatchInfo(id, answered)
              : type == MATCH_TYPE::CUP_MATCH ? player->RequestCupMatchInfo(id, record->_deliverId, answered)
                                              : player->RequestRewardMatchInfo(id, answered));
}

// ---- all units that are shown: among the rewards, and for the players in a ranking
using Shown = HomeSceneBaseTask::RewardList;

// Ranked players are added as character items with a count of 1, so their pictures go through the
// same list as the rewards. Duplicates stay in: a unit that is a reward and also stands in a
// ranking appears twice.
static void AddRankings(Shown& shown, const RankingListData& info, const std::vector<RankingDataResponse>& best) {
    for (auto& reward : info.reachingRewardList) shown.push_back(reward.GetItemTypeData());
    for (auto& band : info.rankingRewardList) shown.insert(shown.end(), band.item_list.begin(), band.item_list.end());
    for (auto* players : {&info.ownRankingList, &best})
        for (auto& player : *players) shown.push_back({ITEM_TYPE::CHARACTER, player.character_card_id, 1});
}

static Shown ShownIn(MATCH_TYPE matchType) {
    const auto player = UserDataManager::Get();
    Shown shown;
    // The favourite is optional; without one the list starts with the rewards.
    if (const auto favourite = player->GetFavoriteCharacter())
        shown.push_back({ITEM_TYPE::CHARACTER, favourite->unitMasterId, 1});
    if (matchType == MATCH_TYPE::CLASS_MATCH) {
        const auto& info = *player->classMatchInfoData;
        AddRankings(shown, info, info.topRankingList);
        // Only the class match adds terminal rewards, and each entry can bring several items.
        for (auto& end : info.terminalRewardList) shown.insert(shown.end(), end.item_list.begin(), end.item_list.end());
    } else if (matchType == MATCH_TYPE::CUP_MATCH) {
        const auto& info = *player->cupMatchInfoData;
        AddRankings(shown, info, info.topRankingList);
    } else {
        for (auto& reward : player->rewardMatchInfoData->reachingRewardList) shown.push_back(reward.GetItemTypeData());
    }
    return shown;
}

void MatchEntranceSceneTask::OnReadyServerRequestFinish(Info info) {
    const auto record = HomeSceneBase::GetNowSceneStackData<MatchEntranceSceneStack>();
    // Clearing comes before the additions, so that only what this visit needs is registered.
    assetResourceManager->Clear();
    // ShowMatch fetches the atlas by the same two names, "QUEST_BANNER" and "atlas", so they must
    // change together.
    assetResourceManager->AddAsset(
        "QUEST_BANNER", "/Archive/Image/QuestBanner/SpriteAtlas_QuestBanner.spriteatlas", "atlas");
    AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(ShownIn(record->_matchType)), CHARA_SIZE::S);
    BeforeBattle::AddDeckImages(*this, record->DeckType());
    // The base goes last, after the images are registered; info is moved into it and can't be used
    // afterwards.
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
