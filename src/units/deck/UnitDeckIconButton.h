#pragma once
#include "engine/core/PerRun.h"
#include "units/icon/UnitDeckIcon.h"
#include "units/icon/UnitIconDragButton.h"

namespace Game {

// On a place of a deck. A drag turns the page, unless the members are to change places: then it carries the unit to
// another place, whose icon hears of it.
class UnitDeckIconButton : public UnitIconDragButton {
public:
    enum class SETTING_MODE : int { DECK, POSITION, LEADER };
    SETTING_MODE settingMode = SETTING_MODE::DECK;

    void InitTriggerEvent() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event);
    void OnEndDrag(const PointerEvent& event) override;
    void OnDrop(const PointerEvent& event);
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnAppPause(bool paused) override;

private:
    Ref<UnitDeckIcon> Icon() const { return Object()->Get<UnitDeckIcon>(); }
    Ref<UnitDeckIcon> DroppedOnThis(const PointerEvent& event) const; // the one that is carried here, if any

    Ref<SceneObject> draggingObject; // follows the finger
};

} // namespace Game
