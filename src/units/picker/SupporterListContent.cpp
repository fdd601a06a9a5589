/*
 * Fills a row of the supporter list from a SupporterData and puts such rows in order. InitContent
 * must come first, since the comparison reads both the stored supporter and the status that was
 * given to the icon. All but the player's level is compared by UnitIconBase.
 */
#include "units/picker/SupporterListContent.h"
#include "engine/data/AtOrFirst.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(SupporterListContent)

void SupporterListContent::InitContent(const Shared<SupporterData>& supporter, Action<> tapCallback) {
    _supporterData = supporter;
    _unitIcon->SetStatus(*supporter->supporterCharacterData);
    _unitIcon->SwitchUnderStatus(UnitIcon::StatusType::NONE);
    _unitIcon->InitIcon();
    // The texts below read the status back from the icon, so SetStatus has to come before this.
    const UnitIconStatus& unit = _unitIcon->Status;
    _frameImage->sprite = AtOrFirst(_frameSprites, int(unit.attribute));
    _signImage->sprite = AtOrFirst(_signSprites, int(unit.attribute));
    _friendIcon->SetActive(supporter->isFriend);
    _rankNumText->text = Format("Lv.{0}", supporter->userLv);
    _playerNameText->text = supporter->userName;
    const auto* master = unit.GetMasterCharacterData();
    _unitNameText->text = master ? master->unitNameShort : "";
    _lvNumText->text = std::to_string(unit.lvNow);
    _lvMaxText->text = Format("/{0}", unit.lvMax);
    _hpNumText->text = Format("{0:#,0}", unit.hpMax);
    _atkNumText->text = Format("{0:#,0}", unit.atk);

    const auto button = Object()->Get<PushZoomButton>();
    button->onClickAction = std::move(tapCallback);
    button->SetLongTapEnable(true);
    button->onLongTapAction = {this, [this] { _unitIcon->OpenUnitDetail(nullptr); }};
}

// Negative when a stands first in ascending order. The player's level is no value of the unit, so
// it is compared here, and only as the first sort type; equal levels fall through to the unit's
// values. The list must not be empty.
int SupporterListContent::CompareBySortTypeList(
    const SupporterListContent& a, const SupporterListContent& b, const std::vector<SortType>& sortTypeList) {
    if (sortTypeList.front() == SortType::PLAYER_LV)
        if (const int difference = a._supporterData->userLv - b._supporterData->userLv) return difference;
    return UnitIconBase::CompareByStatusTypeList(a._unitIcon->Status, b._unitIcon->Status, sortTypeList);
}

void SupporterListContent::SortBySortTypeList(
    std::vector<Ref<SupporterListContent>>& rows, bool order, const std::vector<SortType>& sortTypeList) {
    std::ranges::sort(rows, [&](auto& a, auto& b) {
        // Descending swaps the rows instead of negating the result, so equal rows give false both
        // ways, as std::sort demands.
        return order ? CompareBySortTypeList(*a, *b, sortTypeList) < 0
                     : CompareBySortTypeList(*b, *a, sortTypeList) < 0;
    });
}

} // namespace Game
