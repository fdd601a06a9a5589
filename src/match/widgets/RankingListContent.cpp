/*
 * Fills one row of a ranking in two ways: from a server record for a player who has a place, or
 * from the player's own stored data when there is no place to show. Both set the unit's status, if
 * a unit is found, before they let the icon draw itself.
 */
#include "match/widgets/RankingListContent.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/ClassMatchData.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(RankingListContent)

void RankingListContent::SetRankingContent(const RankingDataResponse& rankData, bool isMyRank) {
    _playerTitleText->text = MasterDataManager::GetUserTitleName(rankData.user_title_id);
    _playerNameText->text = rankData.user_name;
    _lvNumText->text = std::to_string(rankData.user_level);
    _pointNumText->text = Format("{0:#,0}", rankData.point);
    _rankNumText->text = Format("{0:#,0}位", rankData.ranking);
    _myRankFrame->SetActive(isMyRank);
    // The record has only the unit's id and level, so the icon gets dummy data made from the
    // master record. For an unknown id the icon is drawn without a new status.
    if (const auto* unit = MasterDataManager::GetMasterCharacterData(rankData.character_card_id))
        _unitIcon->SetStatus(*UserCharacterCardData::GetDummyData(*unit, rankData.character_level));
    _unitIcon->InitIcon();
}

void RankingListContent::SetOutOfRankingMyContent() {
    const auto player = UserDataManager::Get();
    const auto& info = *player->classMatchInfoData;
    // Group 0 is the promotion matches, where wins are counted and not points, so the number shown
    // below changes its meaning with it.
    const bool isPromotion = info.classGroup == 0;
    _playerTitleText->text = player->userInfoData->GetUserTitleName();
    _playerNameText->text = UserDataManager::GetUserName();
    _lvNumText->text = std::to_string(player->userInfoData->userLevel);
    _pointNumText->text =
        Format("{0:#,0}", isPromotion ? ClassMatchConst::GetPromotionWins(info.classupMatchState) : info.userPoint);
    // Two lines, the rank above the class, stand where other rows have their place.
    _rankNumText->text = MasterClassSettingData::GetClassRankName(info.classRank, false) + "\n" +
                         MasterClassSettingData::GetClassGroupName(info.classGroup, true);
    // This row is the player's by definition, so the frame needs no condition.
    _myRankFrame->SetActive(true);
    // The favourite unit represents the player; without one, the icon is still initialised.
    if (const auto unit = player->GetFavoriteCharacter()) _unitIcon->SetStatus(*unit);
    _unitIcon->InitIcon();
}

} // namespace Game
