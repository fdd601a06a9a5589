/*
 * Handles drags on a deck place according to settingMode. In POSITION a copy of the icon follows
 * the finger, while the place under it learns from event.dragged who is carried, flashes, and on a
 * drop calls its onDropAction with both icons. DECK leaves the drag to the base class, and LEADER
 * starts none.
 */
#include "units/deck/UnitDeckIconButton.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/input/Input.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(UnitDeckIconButton)

using enum UnitDeckIconButton::SETTING_MODE;

void UnitDeckIconButton::InitTriggerEvent() {
    UnitIconDragButton::InitTriggerEvent();
    auto& trigger = *Object()->Get<EventTriggerBase>();
    AddTriggerEvent(trigger, PointerEventType::drag, {this, &UnitDeckIconButton::OnDrag});
    AddTriggerEvent(trigger, PointerEventType::drop, {this, &UnitDeckIconButton::OnDrop});
}

void UnitDeckIconButton::OnBeginDrag(const PointerEvent& event) {
    if (settingMode == LEADER) return;
    UnitIconDragButton::OnBeginDrag(event);
    // The base call above has to run first, as isDrag() is asked right after it. Without a copy
    // the other places ignore the finger, because DroppedOnThis looks for draggingObject.
    if (settingMode != POSITION || !isDrag()) return;
    SoundUISE::PlaySe(SEID::CHOICE);
    draggingObject = SceneObject::Make("Dragging Object", HomeSceneBase::DialogCanvas()->Object());
    draggingObject->Add<CanvasGroup>()->takesInput = false; // the places below hear of the finger
    const auto copy = Object()->Clone(draggingObject);
    copy->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    copy->SetPivot({0.5f, 0.5f});
    copy->SetAt({});
    copy->SetScale({0.9f, 0.9f, 1});
    // Puts the copy under the finger at once instead of waiting for the next movement.
    OnDrag(event);
}

void UnitDeckIconButton::OnDrag(const PointerEvent& event) {
    if (draggingObject) draggingObject->SetPosition(Input::PointOn(*draggingObject->Parent(), event.position));
}

void UnitDeckIconButton::OnEndDrag(const PointerEvent& event) {
    if (draggingObject) draggingObject->Destroy();
    // Only DECK passes the end on to the base, so the flag is cleared here for the other modes as
    // well.
    if (settingMode == DECK) UnitIconDragButton::OnEndDrag(event);
    _isDrag = false;
}

Ref<UnitDeckIcon> UnitDeckIconButton::DroppedOnThis(const PointerEvent& event) const {
    // A unit let go over its own place counts as no drop.
    if (settingMode != POSITION || !event.dragged || event.dragged == Object()) return nullptr;
    const auto carried = event.dragged->Get<UnitDeckIconButton>();
    return carried && carried->draggingObject ? carried->Icon() : nullptr;
}

void UnitDeckIconButton::OnDrop(const PointerEvent& event) {
    Icon()->SetFlash(false);
    if (const auto dropped = DroppedOnThis(event)) Icon()->onDropAction(dropped, Icon());
}

void UnitDeckIconButton::OnPointerEnter(const PointerEvent& event) {
    UnitIconDragButton::OnPointerEnter(event);
    if (DroppedOnThis(event)) Icon()->SetFlash(true);
}

void UnitDeckIconButton::OnPointerExit(const PointerEvent& event) {
    UnitIconDragButton::OnPointerExit(event);
    Icon()->SetFlash(false);
}

void UnitDeckIconButton::OnAppPause(bool paused) {
    if (paused) return;
    Icon()->SetFlash(false);
    if (_isDrag) OnEndDrag({}); // nobody will tell of the finger any more
}

} // namespace Game
