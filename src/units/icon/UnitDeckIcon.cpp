/*
 * Fills one place of a deck and wires its touches. SetUnit settles the kind of place first and
 * draws picture and values only for a real unit; the tap action reads that kind when the tap
 * comes, so it can be set before or after SetUnit.
 */
#include "units/icon/UnitDeckIcon.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(UnitDeckIcon)

void UnitDeckIcon::SetUnit(const Shared<UserCharacterCardData>& userChara, bool isSupporters) {
    Type = userChara ? IconType::MEMBER : isSupporters ? IconType::SUPPORTER : IconType::EMPTY;
    _iconContent->SetActive(bool(userChara));
    _overFrameImage->Object()->SetActive(!userChara);
    _overFrameImage->sprite = isSupporters ? _supporterFrameSprite : _emptyFrameSprite;
    Object()->Get<PushZoomButton>()->SetLongTapEnable(bool(userChara));
    // Status still holds the former unit after this return, so Type is what tells whether the
    // place is filled.
    if (!userChara) return;
    Status.SetStatus(*userChara);
    ShowUnit(CHARA_SIZE::M);
    RefreshStatus();
}

void UnitDeckIcon::RefreshStatus() {
    _costText->text = std::to_string(Status.cost);
    _lvNowText->text = Format("Lv.{0}", Status.lvNow);
    _hpText->text = Format("{0:#,0}", Status.hpMax);
    _atkText->text = Format("{0:#,0}", Status.atk);
}

void UnitDeckIcon::SetTapAction(Action<> tapped) {
    const auto button = Object()->Get<PushZoomButton>();
    button->onClickAction = Action(this, [this, tapped] {
        if (Type != IconType::SUPPORTER) tapped();
    });
    button->onLongTapAction = {this, [this] { OpenUnitDetail(nullptr); }};
}

} // namespace Game
