/*
 * Builds the icon of one drawn unit from a template and lets it appear after a delay. SetIcon
 * makes a new icon at each call and binds it to the unit's details.
 */
#include "shop/gacha/GachaResultIconContainer.h"
#include "engine/motion/Tween.h"

namespace Game {
CLASS(GachaResultIconContainer)

void GachaResultIconContainer::SetIcon(const GachaUnit& drawn, bool isGreat, Action<> detailClosed) {
    const auto icon = _unitIconPrefab->Make<UnitIcon>(_unitIconParent);
    icon->SetStatus(*drawn.unit);
    icon->InitIcon();
    const auto button = icon->Object()->Get<PushZoomButton>();
    button->SetLongTapEnable(true);
    // Tap and long tap share one action. It holds the icon and the callback by value, since both
    // are used long after SetIcon has returned.
    button->onClickAction = button->onLongTapAction =
        Action(this, [icon, detailClosed] { icon->OpenUnitDetail(detailClosed); });
    _newIcon->SetActive(drawn.isNew);
    _light->SetActive(isGreat);
}

// Only the child is hidden; this object stays active and so keeps its slot in the line.
void GachaResultIconContainer::Appear(float delay) {
    const auto face = _unitIconParent->Parent(); // its place in the window stays free
    face->SetActive(false);
    Tween::Delay(face, delay, [face] { face->SetActive(true); });
}

} // namespace Game
