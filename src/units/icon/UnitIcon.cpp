/*
 * Draws the small icon of a unit from Status and lays two separate marks over it, the member tag
 * and the protection tag. Status has to be filled before InitIcon, which draws the picture and
 * values and resets the member tag but leaves a protection tag as it was. Both tags end in
 * ShowWhetherFree, which pales the content when either one rules the unit out. A new choice for
 * the value below is drawn only when RefreshStatus runs.
 */
#include "units/icon/UnitIcon.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(UnitIcon)

void UnitIcon::InitIcon() {
    ShowUnit(CHARA_SIZE::S);
    RefreshStatus();
    SwitchUpperStatus(_upperStatusViewType);
    SetMemberTag(IconType::NORMAL, false);
}

void UnitIcon::RefreshStatus() {
    const StatusType type = _underStatusViewType;
    const bool isLevel = type == StatusType::LV_NOW, isHp = type == StatusType::HP_MAX, isAtk = type == StatusType::ATK;
    const bool isCount = type == StatusType::ITEM_NUM, isNumber = isLevel || isHp || isAtk;
    _costNumText->text = std::to_string(Status.cost);
    _lvIcon->SetActive(isLevel);
    _hpIcon->SetActive(isHp);
    _atkIcon->SetActive(isAtk);
    _underStatusNumText->Object()->SetActive(isNumber);
    if (isLevel) _underStatusNumText->text = Format("{0}/{1}", Status.lvNow, Status.lvMax);
    if (isHp || isAtk) _underStatusNumText->text = Format("{0:#,0}", isHp ? Status.hpMax : Status.atk);
    _underItemNumText->Object()->SetActive(isCount);
    _underItemNumText->text = Format("×{0:#,0}", _itemNum);
    // Set before the rarity is placed, since the placing reads this flag back.
    _underStatusView->SetActive(isNumber || isCount);

    // The rarity stands at the lower edge or, as it would cover an eye above a plate, beside the colour.
    _rarityIcon->Object()->SetAt(_underStatusView->IsActiveSelf() ? Vector2{35, 89} : Vector2{9, 7});

    if (!_underTypeNameText) return;
    // Null when no master record is found; the type name then stays hidden.
    const auto* master = Status.GetMasterCharacterData();
    const bool isMaterial = master && master->unitType == UNIT_TYPE::MATERIAL_UNIT;
    _underTypeNameText->text = isMaterial ? _materialTypeString : _unitTypeString;
    _underTypeNameText->Object()->SetActive(master && !isNumber && !isCount && type != StatusType::NONE);
}

void UnitIcon::SwitchUpperStatus(StatusType statusType) {
    // Kept so that a later InitIcon applies the same choice again.
    _upperStatusViewType = statusType;
    _rarityIcon->Object()->SetActive(statusType == StatusType::RARITY);
    _costView->SetActive(statusType == StatusType::COST);
}

void UnitIcon::SetItemNum(int itemNum) {
    _itemNum = itemNum;
    // The number and the choice are both stored before the refresh, which reads them.
    SwitchUnderStatus(StatusType::ITEM_NUM);
    RefreshStatus();
}

void UnitIcon::SetFrame(bool isEnable) {
    _frameBgImage->SetEnabled(isEnable);
    _frameImage->Object()->SetActive(isEnable);
}

// ---- marks

void UnitIcon::SetMemberTag(IconType iconType, bool isOuterFrame) {
    using enum IconType;
    Type = iconType;
    // Relies on the order of the enum: MEMBER (2) to MEMBER_COST_OVER (6) are in the deck,
    // COST_OVER (7) and SAME_NAME (8) are not.
    const bool isMember = iconType >= MEMBER && iconType <= MEMBER_COST_OVER;
    const bool isSelected = iconType == SELECTED_MEMBER || iconType == SELECTED_LEADER;
    if (isMember) _outerFrame->color = isSelected ? _selMemberFrameColor : _memberFrameColor;
    _outerFrame->Object()->SetActive(isMember && isOuterFrame);
    _unitRemoveIcon->SetActive(iconType == SELECTED_MEMBER);

    const auto show = [this](const std::string& words, Color color) {
        // Keeps the words readable on the tag. The default yellow of a leader sums to 2 and gets
        // dark brown words; the default red sums to 1 and gets the plain Color.
        const bool isBright = color.r + color.g + color.b > 1.5f;
        _memberTagText->text = words;
        _memberTagText->color = isBright ? Color{0.23f, 0.13f, 0, 1} : Color{};
        _memberTagView->color = color;
    };
    const bool isLeader = iconType == LEADER || iconType == SELECTED_LEADER;
    const bool isTooCostly = iconType == MEMBER_COST_OVER || iconType == COST_OVER;
    // At most one of these three applies to a type. For the rest the old words stay in the text,
    // but the tag is hidden.
    if (isLeader) show(_leaderTagString, isSelected ? _selLeaderTagColor : _leaderTagColor);
    if (isTooCostly) show(_costOverTagString, _costOverTagColor);
    if (iconType == SAME_NAME) show(_sameNameOrganizeTagString, _costOverTagColor);
    _memberTagView->Object()->SetActive(isLeader || isTooCostly || iconType == SAME_NAME);
    ShowWhetherFree();
}

void UnitIcon::SetProtectionTag(ProtectionTag protectionType) {
    static const std::string none;
    // Indexed by the value of the enum, so the order has to follow ProtectionTag: LV_MAX is 5 and
    // finds _lvMaxTagString. MATERIAL_MAX, the last one, has no words. A new tag needs its entry
    // here too.
    const std::string* const words[] = {&none, &_deckInTagString, &_favoriteTagString, &_protectTagString,
        &_sameCardTagString, &_lvMaxTagString, &_skillMaxTagString, &_evolutionDisableTagString, &none};
    protectionTag = protectionType;
    ShowProtection(*words[size_t(protectionType)], protectionType != ProtectionTag::NONE,
        protectionType == ProtectionTag::DECK_IN ? _deckInTagColor : _quietTagColor);
}

void UnitIcon::SetAlbumUnacquiredTag(bool unacquire) {
    // Uses the same view as SetProtectionTag, so the later call of the two is what shows;
    // protectionTag itself does not change.
    ShowProtection(_unacquiredTagString, unacquire, _quietTagColor);
}

void UnitIcon::ShowProtection(const std::string& words, bool isProtected, Color color) {
    _protectionTagText->text = words;
    _protectionTagView->color = color;
    // Without words, as for MATERIAL_MAX, only the plate's image is off. Its object stays active,
    // so the icon still turns pale.
    _protectionTagView->SetEnabled(!words.empty());
    _protectionTagView->Object()->SetActive(isProtected);
    ShowWhetherFree();
}

void UnitIcon::ShowWhetherFree() {
    // Compares by enum order: MEMBER_COST_OVER still counts as free, COST_OVER and SAME_NAME do
    // not. The protection half is read from the view's active flag, so that has to be set before
    // this runs.
    const bool isFree = Type < IconType::COST_OVER && !_protectionTagView->Object()->IsActiveSelf();
    _iconContent->alpha = isFree ? 1 : 0.45f;
}

void UnitIcon::SetSelectedIndex(int selectedIndex) {
    _selectedFrame->SetActive(selectedIndex >= 0);
    // Counted from 1 for the player: index 0 reads 1.
    _selectedIndexText->text = std::to_string(selectedIndex + 1);
}

void UnitIcon::OnFrame() {
    if (!_tagAlphaReference || !_outerFrame->Object()->IsActive()) return;
    // Only the alpha is replaced, so the colour that SetMemberTag chose stays.
    Color color = _outerFrame->color;
    color.a = _tagAlphaReference->alpha;
    _outerFrame->color = color;
}

// ---- touches

void UnitIcon::SetDefaultTapUnitDetail() {
    Button()->onClickAction = {this, [this] { OpenUnitDetail(nullptr); }};
}

void UnitIcon::SetDefaultLongTapUnitDetail() {
    // Also undoes an earlier DisableIconLongTap.
    Button()->SetLongTapEnable(true);
    Button()->onLongTapAction = {this, [this] { OpenUnitDetail(nullptr); }};
}

void UnitIcon::DisableIconTap() {
    Button()->Enable(false);
}
void UnitIcon::DisableIconLongTap() {
    Button()->SetLongTapEnable(false);
}

} // namespace Game
