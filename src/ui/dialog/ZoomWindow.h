#pragma once
#include "engine/core/Shared.h"
#include "engine/motion/Tween.h"
#include "engine/ui/ScrollView.h"
#include "ui/dialog/TouchBlocker.h"
#include "ui/sound/SEID.h"

namespace Game {
struct UserCharacterListData;
struct UserInfoData;

// What all windows share that grow out of the point that was tapped and shrink back into it. Derive ZoomDialog, below.
class ZoomWindow : public Component {
public:
    FIELDS(Component, _touchBlocker, _dialogWindowTf, _scrollRect, _destroy, enableDefaultOpenSE, openDialogSEID)

    bool enableDefaultOpenSE = true;
    std::string openDialogSEID = SEID::DIALOG_OPEN;

    // For all in the window that tells what the player has. `show` runs now, and again whenever the server has told
    // something new while the window stands there:
    //
    //     dialog->ShowOwned({dialog, [dialog] { dialog->SetConfirmDialog({}, StonesText()); }});
    void ShowOwned(Action<> show);

    // An open or close that was asked for earlier waits until here, for the place in which the window stands. A derived
    // window sets up its buttons first, then calls this.
    void OnBegin() override;
    void OnLateFrame() override; // what changes in a frame is seen in the same one
    void ReserveAction();        // does now what waits, when it can

protected:
    void ZoomIn(Vector2 targetPos); // a point in the world
    void ZoomOut(Action<> closed);  // takes no more taps; then calls, and destroys or hides the window
    void Reserve(Action<> action);  // in place of what waits

    virtual void OnOpening() {} // begins to grow: fill it
    virtual void OnOpened() {}  // has grown
    virtual void OnKept();      // has closed without being destroyed; it is hidden then

    Ref<TouchBlocker> _touchBlocker;  // none where the screen has its own
    Ref<SceneObject> _dialogWindowTf; // what grows
    Ref<ScrollView> _scrollRect;      // rests meanwhile; may be missing
    bool _destroy = true;             // at the end of a close
    bool _initilized = false;         // has begun
    Vector2 _windowStartPos;          // where it stands
    Vector2 _windowZoomPos;           // where it comes from

private:
    void Grow();
    Vector2 PlaceBesideFinger(Vector2 place) const; // near this one, without an answer below the finger
    void Shrink(const Action<>& closed);
    void ComeToFront(); // the window above it closes
    Tween Zoom(Vector2 place, float scale);

    Action<> _reserveAction;
    Action<> _showOwned;
    std::pair<Shared<UserInfoData>, Shared<UserCharacterListData>> _shown; // what it has shown
    Tween _zoom;
};

// A window of that kind and what it answers:
//
//     class AgeVerificationDialog : public ZoomDialog<int> {
//         void OnBegin() override {
//             _buttonAdult->onClickAction = {this, [this] { CloseWindow(3); }};
//             ZoomDialog::OnBegin();
//         }
//     };
//
//     dialog->OpenWindow(button->Object()->WorldPosition(), {this, [this](int age) { SaveAge(age); }});
template <class... Answer> class ZoomDialog : public ZoomWindow {
public:
    void OpenWindow(Vector2 targetPos, Action<Answer...> closedCallback) {
        _closedCallback = std::move(closedCallback);
        OpenWindow(targetPos);
    }
    virtual void OpenWindow(Vector2 targetPos) { ZoomIn(targetPos); }
    virtual void CloseWindow(Answer... answer) {
        ZoomOut({this, [=, this] { _closedCallback(answer...); }});
    }

protected:
    Action<Answer...> _closedCallback;
};

} // namespace Game
