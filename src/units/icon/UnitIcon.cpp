#include "units/icon/UnitIcon.h"
#include "app/media/GameResourceHelper.h"
#include "app/scene/HomeSceneBase.h"

namespace Game {
CLASS(UnitIcon)

void UnitIcon::InitIcon() {
    const auto* master = _status.GetMasterCharacterData();
    const size_t rarity = std::clamp<size_t>(size_t(_status.rarity), 1, _frames.size()) - 1;
    _frameImage->sprite = _frames[rarity];
    _rarityIcon->sprite = _rarities[rarity];
    _attributeIcon->Object()->SetActive(master);
    _faceImage->Object()->SetActive(master);
    if (!master) return; // nobody knows that unit
    _attributeIcon->sprite = _colours.at(size_t(_status.attribute) - 1);
    _faceImage->sprite = HomeSceneBase::scene()->GetAssetSprite(
        GameResourceHelper::GetCharacterImageAssetID(master->imageId, CHARA_SIZE::S), "character");
}

void UnitIcon::DisableIconTap() {
    Object()->Get<PushZoomButton>()->Enable(false);
}

} // namespace Game
