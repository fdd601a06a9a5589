/*
 * Tells that a unit's friendly level has risen, with its portrait, its voice, both levels and the
 * reward. IsFor has to accept a record before it goes to AddAssets or SetDialog, as these two use
 * the unit found by UnitOf without a check. Both also have to name the same image, voice type and
 * variation, so that what is loaded first is what the window asks for.
 */
#include "quest/result/ClosenessUpDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/data/AtOrFirst.h"
#include "engine/data/TextTools.h"
#include "engine/files/Resources.h"
#include "framework/sound/SoundUtil.h"
#include "server/masters/FriendlyConst.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/icon/UnitIcon.h"
#include "units/item/ItemIcon.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(ClosenessUpDialog)

static constexpr int voiceType = 10;

static int VoiceVariation(int friendlyLevel) { // they speak differently at 4, 6, 8 and 10
    // Whole division pairs the levels: 4 and 5 give 1, 6 and 7 give 2, and 10 gives 4. Levels 2
    // and 3 give 0, and the limit keeps 0 and 1 from giving -1.
    return std::max(0, friendlyLevel / 2 - 1);
}

static const MasterCharacterCardData* UnitOf(const DeckFriendlyDataResponse& friendlyData) {
    // The id arrives as text. One that is no number is looked up as 0, and a unit that the player
    // doesn't have gives null.
    const auto id = TextTools::ToNumber<int64_t>(friendlyData.user_character_card_id);
    const auto unit = UserDataManager::Get()->GetUserCharacterData(id.value_or(0));
    return unit ? unit->GetMasterCharacterData() : nullptr;
}

bool ClosenessUpDialog::IsFor(const DeckFriendlyDataResponse& friendlyData) {
    // The levels are compared first, so a record without a rise costs no lookup.
    return friendlyData.friendly_level > friendlyData.friendly_level_before && UnitOf(friendlyData);
}

void ClosenessUpDialog::AddAssets(HomeSceneBaseTask& task, const DeckFriendlyDataResponse& friendlyData) {
    const auto& unit = *UnitOf(friendlyData);
    task.AddAssetUnitImage(unit.imageId, CHARA_SIZE::L);
    // The variation follows the new level, not the one before; SetDialog has to use the same.
    if (unit.voiceId > 0) task.AddAssetVoice(unit.voiceId, voiceType, VoiceVariation(friendlyData.friendly_level));
}

void ClosenessUpDialog::SetDialog(const DeckFriendlyDataResponse& friendlyData) {
    const auto& unit = *UnitOf(friendlyData);
    const auto screen = HomeSceneBase::scene();
    // A colour outside the list falls back to the first background.
    _placeImage->sprite = Resources::Load<Sprite>(AtOrFirst(_countryBgSprite, int(unit.attribute)));
    _charaImage->sprite =
        screen->GetAssetSprite(GameResourceHelper::GetCharacterImageAssetID(unit.imageId, CHARA_SIZE::L), "character");

    // At the highest level the mark takes the place of the new number, so just one of the two is
    // seen.
    const bool isHighest = friendlyData.friendly_level >= FriendlyConst::MaxFriendlyLv;
    _beforeLvNumText->text = std::to_string(friendlyData.friendly_level_before);
    _afterLvNumText->text = std::to_string(friendlyData.friendly_level);
    _afterLvNumText->Object()->SetActive(!isHighest);
    _lvMax->SetActive(isHighest);
    SetReward(friendlyData.GetItemTypeData());

    SoundUISE::PlaySe(SEID::FRIENDLY_OPEN);
    // Voices still playing end before the unit speaks; the opening sound above is a sound effect
    // and not a voice.
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(
        screen->task()->LoadAssetVoice(unit.voiceId, voiceType, VoiceVariation(friendlyData.friendly_level)));
    _buttonScreen->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(true); }});
}

void ClosenessUpDialog::SetReward(const ItemTypeDataResponse& reward) {
    _rewardNameText->text = MasterDataManager::GetItemTypeDataName(reward, true);
    // The frame depends on the name just written: a reward without a name shows none.
    _rewardFrame->SetActive(!_rewardNameText->text->empty());
    // Only a character with a master record gets a unit icon. Everything else goes on to the item
    // icon below, even a character that the master data lacks.
    if (const auto* unit = reward.item_type == ITEM_TYPE::CHARACTER
                               ? MasterDataManager::GetMasterCharacterData(reward.item_id)
                               : nullptr) {
        const auto icon = _unitIconTemplate->Make<UnitIcon>(_rewardIconContainer);
        // The reward names a kind of unit and not one of the player's own, so the icon shows dummy
        // data at level 1.
        icon->SetStatus(*UserCharacterCardData::GetDummyData(*unit, 1));
        icon->InitIcon();
        return;
    }
    const auto icon = _itemIconTemplate->Make<ItemIcon>(_rewardIconContainer);
    icon->InitIcon(reward.item_type, reward.item_id, -1);
    icon->SetFrame(false);
    icon->SetUnderTypeName(false);
}

} // namespace Game
