/*
 * Holds what the icons of units share: choosing pictures from Status, opening the detail, and
 * comparing units for a sorted list. ShowUnit reads Status, so that has to be filled first. A
 * TouchBlocker goes up before the detail opens and is taken down when it closes; meanwhile it is
 * also the sign that a detail is open.
 */
#include "units/icon/UnitIconBase.h"
#include "app/scene/HomeSceneBase.h"
#include "ui/sound/SoundUISE.h"
#include "units/detail/HomeUnitDetailScene.h"
#include "units/icon/UnitIconSupport.h"

namespace Game {

const Shared<Sprite>& UnitIconBase::GetFrameSprite(RARITY rarity) const {
    switch (rarity) {
    case RARITY::R: return _frameSpriteR;
    case RARITY::SR: return _frameSpriteSR;
    case RARITY::SSR: return _frameSpriteSSR;
    case RARITY::UR: return _frameSpriteUR;
    // N and any rarity without a case of its own share this frame, so the icon is not left without
    // one.
    default: return _frameSpriteN;
    }
}

const Shared<Sprite>& UnitIconBase::GetFrameBgSprite(RARITY rarity) const {
    switch (rarity) {
    case RARITY::R: return _frameBgSpriteR;
    case RARITY::SR: return _frameBgSpriteSR;
    case RARITY::SSR: return _frameBgSpriteSSR;
    case RARITY::UR: return _frameBgSpriteUR;
    default: return _frameBgSpriteN;
    }
}

const MasterCharacterCardData* UnitIconBase::ShowUnit(CHARA_SIZE size) {
    const auto* master = Status.GetMasterCharacterData();
    // A UnitIconSupport has to stand on the icon's own object.
    const auto marks = Object()->Get<UnitIconSupport>();
    _attributeIcon->sprite = marks->GetAttributeIconSprite(Status.attribute);
    _rarityIcon->sprite = marks->GetRarityIconSprite(Status.rarity, Status.evolution);
    _frameImage->sprite = GetFrameSprite(Status.rarity);
    _frameBgImage->sprite = GetFrameBgSprite(Status.rarity);
    // Cleared for an unknown unit, so that a reused icon does not keep the former face.
    _faceImage->sprite = master ? HomeSceneBase::scene()->GetAssetSprite(
                                      GameResourceHelper::GetCharacterImageAssetID(master->imageId, size), "character")
                                : nullptr;
    return master;
}

void UnitIconBase::OpenUnitDetail(Action<> closedCallback) {
    // No sound while a detail is open, as the call below then does nothing.
    if (!_detailBlocker) SoundUISE::PlaySe(SEID::DECIDE);
    ShowUnitDetail(std::move(closedCallback));
}

// A call while a detail is open is dropped together with its callback.
void UnitIconBase::ShowUnitDetail(Action<> closedCallback) {
    if (_detailBlocker) return; // it is open
    const auto& dialogs = HomeSceneBase::DialogCanvas();
    const auto blocker = TouchBlocker::AttachTouchBlocker((dialogs ? dialogs : HomeSceneBase::RootCanvas())->Object())
                             ->Get<TouchBlocker>();
    blocker->SetBlock(true);
    // Not reset in this class: the check at the top counts on the reference testing false once the
    // blocker is destroyed.
    _detailBlocker = blocker;
    // The list may be made anew before the end, without this icon.
    HomeUnitDetailScene::Open(Status, Object()->WorldPosition(), Action(blocker, [blocker, closedCallback] {
        blocker->CloseAndDestroy();
        closedCallback();
    }));
}

// ---- the order of a list
static int64_t ValueFor(SortType type, const UnitIconStatus& unit) {
    switch (type) {
    case SortType::UNIT_LV_NOW: return unit.lvNow;
    case SortType::UNIT_LV_MAX: return unit.lvMax;
    case SortType::UNIT_HP: return unit.hpMax;
    case SortType::UNIT_ATK: return unit.atk;
    case SortType::UNIT_COST: return unit.cost;
    case SortType::UNIT_ATTRIBUTE: return int(unit.attribute);
    // Evolution decides only within one rarity, as long as it stays below 10: rarity 3 at
    // evolution 1 gives 31, still under the 40 of rarity 4.
    case SortType::UNIT_RARITY: return 10 * int(unit.rarity) + unit.evolution;
    case SortType::UNIT_SPEC_ID: return unit.masterCharacterId;
    case SortType::UNIT_UNIQUE_ID: return unit.userCharacterId;
    case SortType::UNIT_ALBUM_ID: {
        const auto* master = unit.GetMasterCharacterData();
        return master ? master->albumId : 0;
    }
    // The same for every unit, so the next value in the list decides.
    case SortType::NONE:
    case SortType::PLAYER_LV:
    case SortType::IS_FRIEND: return 0; // nothing that a unit has
    }
    return 0; // saved by another version of the game
}

int UnitIconBase::CompareByStatusTypeList(
    const UnitIconStatus& a, const UnitIconStatus& b, const std::vector<SortType>& sortTypeList) {
    // With rarity and then cost, two units of 31 and 31 go on to their costs, and 5 against 8
    // gives -1. Units equal in everything give 0, and as std::ranges::sort is not stable, their
    // order is then open; UNIT_UNIQUE_ID at the end settles it where those ids differ.
    for (const SortType type : sortTypeList) {
        const int64_t first = ValueFor(type, a), second = ValueFor(type, b);
        if (first != second) return first < second ? -1 : 1;
    }
    return 0;
}

} // namespace Game
