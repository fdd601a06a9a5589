/*
 * Replaces the icons in the container with one for each selected unit that the user data still
 * has, and passes the same selection to the warnings.
 */
#include "units/enhance/window/UnitConsumeDialog.h"
#include "framework/util/Util.h"
#include "server/requests/UserDataManager.h"

namespace Game {

void UnitConsumeDialog::ShowUnits(const std::vector<int64_t>& selectedUIdList) {
    Kesh::Util::DestroyAllChildren(_iconContainer);
    for (const int64_t id : selectedUIdList) {
        const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
        // An unknown id gets no icon; the warnings pass over it as well.
        if (!unit) continue;
        const auto icon = _unitIconPrefab->Make<UnitIcon>(_iconContainer);
        icon->SetStatus(*unit);
        icon->SwitchUnderStatus(UnitIcon::StatusType::LV_NOW);
        icon->InitIcon();
        const auto button = icon->Object()->Get<PushZoomButton>();
        // The callback is looked up when the tap comes, not copied here.
        button->onLongTapAction = Action(this, [this, icon] { _unitLongTapCallback(icon); });
        button->SetLongTapEnable(true);
    }
    _warnings->Show(selectedUIdList);
}

} // namespace Game
