#include "shop/gacha/GachaResultIconContainer.h"
#include "engine/motion/Tween.h"

namespace Game {
CLASS(GachaResultIconContainer)

void GachaResultIconContainer::SetIcon(const GachaUnit& drawn, bool isGreat) {
    const auto icon = _unitIconPrefab->Make<UnitIcon>(_unitIconParent);
    icon->SetStatus(*drawn.unit);
    icon->InitIcon();
    icon->SetDefaultTapUnitDetail();
    icon->SetDefaultLongTapUnitDetail();
    _newIcon->SetActive(drawn.isNew);
    _light->SetActive(isGreat);
}

void GachaResultIconContainer::Appear(float delay) {
    const auto face = _unitIconParent->Parent(); // its place in the window stays free
    face->SetActive(false);
    Tween::Delay(face, delay, [face] { face->SetActive(true); });
}

} // namespace Game
