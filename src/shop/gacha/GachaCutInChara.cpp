/*
 * Fills in one unit of the presentation, with the same code for an icon and for the unit in
 * person. Which parts are set decides what SetChara does: lights, the new mark and the icon are
 * each optional, and all that follows needs a character image. StayClosed comes after SetChara and
 * covers the place.
 */
#include "shop/gacha/GachaCutInChara.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/data/AtOrFirst.h"
#include "units/icon/UnitIcon.h"

namespace Game {
CLASS(GachaCutInChara)

void GachaCutInChara::SetChara(const GachaUnit& drawn, Color light) {
    for (auto& each : _lights) each->color = light;
    if (_newIcon) _newIcon->SetActive(drawn.isNew);
    if (_unitIcon) {
        _unitIcon->SetStatus(*drawn.unit);
        _unitIcon->InitIcon();
    }
    const auto* master = drawn.unit->GetMasterCharacterData();
    if (!master || !_charaImage) return;
    _charaImage->sprite = HomeSceneBase::scene()->GetAssetSprite(
        GameResourceHelper::GetCharacterImageAssetID(master->imageId, CHARA_SIZE::L), "character");
    _nameText->text = master->unitName;
    // Evolved units have marks of their own. Rarity counts from 1, so it is lowered by one to
    // index the list.
    const auto& marks = master->evolutionLv > 0 ? _evolRaritySprites : _raritySprites;
    _rarityIcon->sprite = AtOrFirst(marks, int(master->rarity) - 1);
    // An attribute of 0 wraps round to a huge number and fails the test below, which leaves the
    // light's colour as it was.
    const size_t colour = size_t(master->attribute) - 1;
    if (colour < _attributeColors.size()) _attributeLight->color = _attributeColors[colour];
}

void GachaCutInChara::StayClosed() {
    for (auto& each : _open) each->SetActive(false);
    _closed->SetActive(true);
    Object()->SetLast(); // before the others when it comes
}

bool GachaCutInChara::IsClosed() const {
    return _closed && _closed->IsActiveSelf();
}

} // namespace Game
