/*
 * Fills one podium place from a ranking record. The unit's master record is looked up first and
 * decides both the background and the portrait; the strip, region symbol, name and points then
 * come straight from the record.
 */
#include "match/season/RankerField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/data/AtOrFirst.h"
#include "engine/data/Format.h"
#include "engine/files/Resources.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(RankerField)

void RankerField::SetRankingData(
    const RankingDataResponse& rankData, const std::vector<Shared<Sprite>>& rankStripSpriteList) {
    SetUnit(rankData.character_card_id);
    // Rankings count from 1 and the strips from 0, so ranking 1 takes strip 0.
    _rankStrip->sprite = AtOrNone(rankStripSpriteList, rankData.ranking - 1);
    _regionSymbol->sprite = _commonUIAtlas->Find(Format("i_country0{0}", rankData.user_region));
    // Region 0 stands for none: the symbol is hidden, whatever the search above gave.
    _regionSymbol->Object()->SetActive(rankData.user_region > 0);
    _userNameText->text = rankData.user_name;
    _pointNumText->text = Format("{0:#,0}pt", rankData.point);
}

void RankerField::SetUnit(int unitMasterId) {
    const auto* unit = MasterDataManager::GetMasterCharacterData(unitMasterId);
    _bgImage->sprite = Resources::Load<Sprite>(AtOrFirst(_countryBgSprite, unit ? int(unit->attribute) : 0));
    // Hidden for an unknown unit, so that no earlier portrait stays in view.
    _charaImage->Object()->SetActive(unit);
    if (unit)
        _charaImage->sprite = HomeSceneBase::scene()->GetAssetSprite(
            GameResourceHelper::GetCharacterImageAssetID(unit->imageId, CHARA_SIZE::L), "character", false);
}

} // namespace Game
