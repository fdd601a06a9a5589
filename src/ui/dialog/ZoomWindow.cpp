#include "ui/dialog/ZoomWindow.h"
#include "framework/util/Touchable.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

void ZoomWindow::OnBegin() {
    _windowStartPos = _dialogWindowTf->Position();
    _initilized = true;
    ReserveAction();
}

void ZoomWindow::Reserve(Action<> action) {
    _reserveAction = std::move(action);
    ReserveAction();
}

void ZoomWindow::ReserveAction() {
    if (_initilized) std::exchange(_reserveAction, nullptr)();
}

void ZoomWindow::ZoomIn(Vector2 targetPos) {
    _windowZoomPos = targetPos;
    if (!_initilized) _dialogWindowTf->SetScale({0, 0, 0}); // not to be seen at full size before it grows
    Object()->SetActive(true);
    Reserve({this, &ZoomWindow::Grow});
}

void ZoomWindow::ZoomOut(Action<> closed) {
    Kesh::Touchable::AttachTouchableObject(Object());
    Reserve({this, [this, closed = std::move(closed)] { Shrink(closed); }});
}

void ZoomWindow::Grow() {
    Object()->SetActive(true);
    Kesh::Touchable::DetachTouchableObject(Object()); // it may have been closing
    if (_scrollRect) _scrollRect->SetEnabled(false);
    OnOpening();
    if (_touchBlocker) _touchBlocker->SetBlock(true);
    _dialogWindowTf->SetPosition(_dialogWindowTf->Parent()->ToLocal(_windowZoomPos));
    _dialogWindowTf->SetScale({0, 0, 0});
    _zoom = Zoom(_windowStartPos, 1).OnComplete({this, [this] {
                                                     if (_scrollRect) _scrollRect->SetEnabled(true);
                                                     OnOpened();
                                                 }});
    if (enableDefaultOpenSE) SoundUISE::PlaySe(openDialogSEID);
}

void ZoomWindow::Shrink(const Action<>& closed) {
    if (_touchBlocker) _touchBlocker->SetBlock(false);
    _zoom = Zoom(_dialogWindowTf->Parent()->ToLocal(_windowZoomPos), 0).OnComplete(Action(this, [this, closed] {
        auto object = Object();
        Guard([&] { closed(); }); // whatever happens there, nothing of the window stays in the way
        if (_destroy) return object->Destroy();
        Kesh::Touchable::DetachTouchableObject(object);
        OnKept();
    }));
}

void ZoomWindow::OnKept() {
    Object()->SetActive(false);
}

Tween ZoomWindow::Zoom(Vector2 place, float scale) {
    constexpr float seconds = 0.2f;
    _zoom.Kill(); // what it would have called at its end is out of date
    Tween::Move(_dialogWindowTf, place, seconds);
    return Tween::Scale(_dialogWindowTf, scale, seconds);
}

} // namespace Game
