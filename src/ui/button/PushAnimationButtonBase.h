#pragma once
#include "engine/core/PerRun.h"
#include "engine/draw/Image.h"
#include "engine/input/EventTrigger.h"

#include <limits>

class Selectable;

namespace Game {

// Everything on a screen that can be pressed:
//
//     _buttonMenu->onClickAction = {this, [this] { OpenMenu(); }};
//     _buttonMenu->Enable(false);
//
// Take it from a template below "Push/": its object needs an event trigger, and a control to be switched off by.
class PushAnimationButtonBase : public Component {
public:
    FIELDS(Component, _frameImage, _disableMask, _disableMaskColor, _enableLongTap, _enableRepeatableTap,
        _createDisableMask, _disableShortIntervalBlock, _longTapTime, _repeatableTapTime)

    Action<> onClickAction;
    Action<> onButtonDownAction, onButtonUpAction;
    Action<> onLongTapAction;       // held for half a second; no click follows
    Action<> onRepeatableTapAction; // again and again while it is held; no click follows

    bool Enable() const { return _enable && IsIntaractable(); }
    void Enable(bool enable);
    void SetLongTapEnable(bool enable) { _enableLongTap = enable; }
    bool IsHeld() const { return _isDown; }
    bool isDrag() const { return _isDrag; }
    bool isLongTapped() const { return _isLongTapped; }
    const Ref<Image>& frameImage() const { return _frameImage; }
    void CopyThis(PushAnimationButtonBase& dst) const; // the settings, not the actions

    // ---- for derived buttons
    void OnBegin() override;
    void OnFrame() override { UpdateEnable(); }
    void OnDisabled() override;

    virtual void InitTriggerEvent();
    virtual void OnPointerClick(const PointerEvent&);
    virtual void OnPointerDown(const PointerEvent&);
    virtual void OnPointerUp(const PointerEvent&);
    virtual void OnPointerExit(const PointerEvent&);
    virtual void OnPointerEnter(const PointerEvent&);
    virtual void OnUpdateSelected(const PointerEvent&);
    virtual void ButtonDownAnimation() { onButtonDownAction(); }
    virtual void ButtonUpAnimation() { onButtonUpAction(); }

    static void AddTriggerEvent(EventTriggerBase& trigger, PointerEventType type, Action<const PointerEvent&> callBack);
    void CreateDisableMask();
    void UpdateEnable();
    void SetEnable(bool enable); // for this frame: then the control decides again
    bool IsIntaractable() const;
    bool IsClickInterval() const; // some button was clicked just now
    static void SetLastClickTime();

protected:
    static constexpr int _minimumClickIntervalMs = 80;

    Ref<Image> _frameImage;
    Ref<Image> _disableMask; // lies over the frame while the button is off
    Color _disableMaskColor{0, 0, 0, 0.5f};
    bool _enableLongTap = false, _enableRepeatableTap = false;
    bool _createDisableMask = false;
    bool _disableShortIntervalBlock = false;
    bool _enable = false;
    bool _isEnter = false; // the pointer of the last press is over the button
    bool _isDown = false, _isDrag = false, _isLongTapped = false;
    float _longTapTime = 0.5f, _longTapCount = 0;
    float _repeatableTapTime = 0.1f;

private:
    void LetGo();              // a press that ends without a word from the pointer
    bool Counts(float period); // true when the hold has lasted so long
    Ref<Selectable> Control() const;

    mutable Ref<Selectable> _control;
    static inline PerRun<double> _lastClickTime{-std::numeric_limits<double>::infinity()}; // of all buttons
};

} // namespace Game
