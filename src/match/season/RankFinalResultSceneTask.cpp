/*
 * Prepares the ceremony before its scene appears. It requests the final ranking of the season or
 * cup named in the stack record, makes a FinalRanking of it, and then queues the character
 * pictures and the music that the scene needs.
 */
#include "match/season/RankFinalResultSceneTask.h"
#include "app/media/BgmManager.h"
#include "app/scene/HomeSceneBase.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/requests/UserDataManager.h"

namespace Game {

Routine RankFinalResultSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    const auto record = HomeSceneBase::GetNowSceneStackData<RankFinalResultSceneStack>();
    SeenNews::Seek(record->Kind(), record->_matchId);
    if (record->_matchType == MATCH_TYPE::CLASS_MATCH) {
        // The ranking data is read just after this wait, since the request is what fills it.
        co_await player->RequestClassMatchRanking(record->_matchId, nullptr);
        ranking = FinalRanking(*player->classMatchRankingData);
    } else {
        co_await player->RequestCupMatchRanking(record->_matchId, nullptr);
        ranking = FinalRanking(*player->cupMatchRankingData);
    }
}

void RankFinalResultSceneTask::OnReadyServerRequestFinish(Info info) {
    // Cleared before the new pictures are queued; later it would drop them too.
    assetResourceManager->Clear();
    RewardList best;
    // The best players are dressed up as rewards, one character card each, so the same helper
    // finds the pictures for both lists.
    for (auto& player : ranking.Best()) best.push_back({ITEM_TYPE::CHARACTER, player.character_card_id, 1});
    AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(best), CHARA_SIZE::L);
    AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(ranking.rewardList), CHARA_SIZE::S);
    BgmManager::Add("ID_BGM_CEREMONY");
    BgmManager::StartLoad();
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

} // namespace Game
