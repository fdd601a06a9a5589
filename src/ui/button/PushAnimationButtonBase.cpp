/*
 * Turns the pointer's events into clicks, long taps, repeated taps and the animations of a press.
 * OnPointerDown starts a press and clears the marks of the last one; the later handlers change
 * those marks, and OnPointerClick judges by them whether the press was a click. Each frame the
 * button compares itself with its control and ends a running press when it is switched off. The
 * time of the last click is shared by all buttons.
 */
#include "ui/button/PushAnimationButtonBase.h"
#include "engine/time/Clock.h"
#include "engine/ui/Selectable.h"
#include "framework/log/Log.h"

namespace Game {
CLASS(PushAnimationButtonBase)

void PushAnimationButtonBase::OnBegin() {
    InitTriggerEvent();
    CreateDisableMask();
    // Comes last, because it shows or hides the mask that was just made.
    SetEnable(IsIntaractable());
}

// The handlers are virtual, so an override in a derived button is reached through these same
// entries. A derived button with more events extends this method.
void PushAnimationButtonBase::InitTriggerEvent() {
    using Type = PointerEventType;
    using Button = PushAnimationButtonBase;
    auto trigger = Object()->Get<EventTriggerBase>();
    if (!trigger) return;
    AddTriggerEvent(*trigger, Type::click, {this, &Button::OnPointerClick});
    AddTriggerEvent(*trigger, Type::up, {this, &Button::OnPointerUp});
    AddTriggerEvent(*trigger, Type::down, {this, &Button::OnPointerDown});
    AddTriggerEvent(*trigger, Type::exit, {this, &Button::OnPointerExit});
    AddTriggerEvent(*trigger, Type::enter, {this, &Button::OnPointerEnter});
    AddTriggerEvent(*trigger, Type::updateSelected, {this, &Button::OnUpdateSelected});
}

void PushAnimationButtonBase::AddTriggerEvent(
    EventTriggerBase& trigger, PointerEventType type, Action<const PointerEvent&> callBack) {
    trigger.Add(type, std::move(callBack));
}

// The mask's settings are read when dst makes its mask; a mask that already exists does not
// change.
void PushAnimationButtonBase::CopyThis(PushAnimationButtonBase& dst) const {
    dst._frameImage = _frameImage;
    dst._disableMaskColor = _disableMaskColor;
    dst._enableLongTap = _enableLongTap;
    dst._createDisableMask = _createDisableMask;
}

// ---- on and off
Ref<Selectable> PushAnimationButtonBase::Control() const {
    // A control that was not found is looked for again at the next call, so one added later still
    // counts.
    if (!_control) _control = Object()->Get<Selectable>();
    return _control;
}

bool PushAnimationButtonBase::IsIntaractable() const {
    auto control = Control();
    return !control || control->IsInteractable();
}

void PushAnimationButtonBase::Enable(bool enable) {
    // The control has to change too: UpdateEnable follows it in each frame and would undo
    // SetEnable alone.
    if (auto control = Control()) control->SetInteractable(enable);
    SetEnable(enable);
}

void PushAnimationButtonBase::SetEnable(bool enable) {
    _enable = enable;
    // OnPointerUp ignores a button that is off, so the press has to end here or _isDown would stay
    // set.
    if (!enable) LetGo();
    if (_disableMask) _disableMask->Object()->SetActive(!enable);
}

void PushAnimationButtonBase::OnDisabled() {
    if (!IsDestroyed()) LetGo();
}

void PushAnimationButtonBase::LetGo() {
    // Clearing _isDown first makes a second call do nothing. If the pointer had already left,
    // OnPointerExit has played the release.
    if (std::exchange(_isDown, false) && _isEnter) ButtonUpAnimation();
}

void PushAnimationButtonBase::UpdateEnable() {
    if (bool enable = IsIntaractable(); enable != _enable) SetEnable(enable);
}

// A dark copy of the frame, above all that lies on the frame and beside it.
void PushAnimationButtonBase::CreateDisableMask() {
    if (!_frameImage || !_createDisableMask || _disableMask) return;
    auto frame = _frameImage->Object();
    // A frame on the button's own object gets the mask as a child that fills it. Any other frame
    // gets it as a sibling, which needs the frame's whole placement copied.
    bool isWholeButton = frame == Object();
    auto mask = SceneObject::Make("DisableMask", isWholeButton ? frame : frame->Parent());
    if (isWholeButton) {
        mask->FillParent();
    } else {
        mask->SetAnchors(frame->AnchorMin(), frame->AnchorMax());
        mask->SetPivot(frame->Pivot());
        mask->SetSizeDelta(frame->SizeDelta());
        mask->SetAt(frame->At());
        mask->SetAngles(frame->Angles());
        mask->SetScale(frame->Scale());
    }
    _disableMask = mask->Add<Image>();
    _disableMask->sprite = _frameImage->sprite;
    _disableMask->color = _disableMaskColor;
    _disableMask->takesTouches = false;
}

// ---- the minimum interval between two clicks, whichever buttons they are on
bool PushAnimationButtonBase::IsClickInterval() const {
    // A click 50 ms after the last is blocked, one after 100 ms passes. The first ever passes too,
    // since the time starts at minus infinity. A button exempt from the block still sets the time
    // for the others.
    return !_disableShortIntervalBlock && (Clock::RealSeconds() - _lastClickTime) * 1000 < _minimumClickIntervalMs;
}

void PushAnimationButtonBase::SetLastClickTime() {
    _lastClickTime = Clock::RealSeconds();
}

// ---- the pointer
void PushAnimationButtonBase::OnPointerDown(const PointerEvent&) {
    if (!Enable() || IsClickInterval()) return;
    _isDown = _isEnter = true;
    _isDrag = _isLongTapped = false;
    _longTapCount = 0;
    ButtonDownAnimation();
}

void PushAnimationButtonBase::OnPointerUp(const PointerEvent&) {
    if (!Enable()) return;
    _isDown = false;
    // _isEnter stays as it is, because a click that follows still asks for it.
    if (_isEnter) ButtonUpAnimation();
}

void PushAnimationButtonBase::OnPointerExit(const PointerEvent&) {
    if (!Enable() || !_isDown) return;
    // A hold counts from zero again when the pointer comes back.
    _longTapCount = 0;
    _isEnter = false;
    ButtonUpAnimation();
}

void PushAnimationButtonBase::OnPointerEnter(const PointerEvent&) {
    if (!Enable() || !_isDown) return;
    _isEnter = true;
    ButtonDownAnimation();
}

void PushAnimationButtonBase::OnPointerClick(const PointerEvent&) {
    // A press that ended outside, became a drag or was held long is no click. A button without an
    // action stops here as well, so it does not hold up the others.
    if (!Enable() || !_isEnter || _isDrag || _isLongTapped || IsClickInterval() || !onClickAction) return;
    SetLastClickTime();
    Kesh::Log::Info("Push {0}", Object()->Name()); // a player's log tells what he did
    onClickAction();
}

void PushAnimationButtonBase::OnUpdateSelected(const PointerEvent& event) {
    if (!Enable() || !_isDown || !_isEnter || _isDrag) return;
    // A long tap goes before repeating if both are on. The exit after its action plays the release
    // and stops the count until the pointer enters again.
    if (_enableLongTap) {
        if (!Counts(_longTapTime)) return;
        _isLongTapped = true;
        onLongTapAction();
        OnPointerExit(event);
    } else if (_enableRepeatableTap) {
        // With the default times, 0.5 s of holding only sets the mark, which rules out a click.
        // The first action follows about 0.1 s later, then one after each further 0.1 s.
        if (!Counts(_isLongTapped ? _repeatableTapTime : _longTapTime)) return;
        _longTapCount = 0;
        if (std::exchange(_isLongTapped, true)) onRepeatableTapAction();
    }
}

bool PushAnimationButtonBase::Counts(float period) {
    // Adds a whole frame at each call, so it may be called once a frame at most. With frames of
    // 0.04 s, a period of 0.1 s is reached at the third call.
    _longTapCount += Clock::FrameSeconds();
    return _longTapCount >= period;
}

} // namespace Game
