/*
 * Lays the chosen units and items into a row of places, units first, without gaps. The list of
 * icons also serves as the count of filled places, so each icon has to be added to it before the
 * next place is asked for. Buttons, caption and icons share one tap action.
 */
#include "units/enhance/window/UnitTrainingMaterialWindow.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemIcon.h"

namespace Game {
CLASS(UnitTrainingMaterialWindow)

void UnitTrainingMaterialWindow::OnBegin() {
    // The callback is read at the tap, so it may be set or changed after this.
    const Action<> tap = SoundUISE::With(SEID::DECIDE, {this, [this] { _materialTapCallback(); }});
    for (auto& button : _materialButtonList) button->onClickAction = tap;
    _captionFrame->onClickAction = tap;
}

void UnitTrainingMaterialWindow::ClearMaterialList() {
    for (auto& icon : _icons) icon->Destroy();
    _icons.clear();
}

Ref<SceneObject> UnitTrainingMaterialWindow::NextSlot() const {
    // With two icons placed, the next goes to index 2. More material than places makes at() throw.
    return _materialButtonList.at(_icons.size())->Object();
}

void UnitTrainingMaterialWindow::SetMaterialList(
    const std::vector<int64_t>& userCharaIdList, const std::vector<int>& itemIdList) {
    ClearMaterialList();
    // The icons sit inside the buttons and have buttons of their own, so they need the same
    // action.
    const Action<> tap = SoundUISE::With(SEID::DECIDE, {this, [this] { _materialTapCallback(); }});
    for (const int64_t id : userCharaIdList) {
        const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
        // Takes no place: if the second of three units is gone, the third moves into the second
        // place.
        if (!unit) continue;
        const auto icon = _unitIconTemplate->Make<UnitIcon>(NextSlot());
        icon->SetStatus(*unit);
        icon->SwitchUnderStatus(UnitIcon::StatusType::LV_NOW);
        icon->InitIcon();
        icon->SwitchUpperStatus(UnitIcon::StatusType::NONE);
        const auto button = icon->Object()->Get<PushZoomButton>();
        button->onClickAction = tap;
        button->onLongTapAction = Action(this, [this, icon] { _unitIconLongTapCallback(icon); });
        button->SetLongTapEnable(true);
        _icons.push_back(icon->Object());
    }
    for (const int id : itemIdList) {
        const auto icon = _itemIconTemplate->Make<ItemIcon>(NextSlot());
        icon->InitIconOld(id, -1);
        icon->SetDefaultLongTapItemDetail();
        icon->Object()->Get<PushZoomButton>()->onClickAction = tap;
        _icons.push_back(icon->Object());
    }
    _captionFrame->Object()->SetActive(_icons.empty());
}

} // namespace Game
