/*
 * Moves a window between the tapped point and its place while it scales between 0 and 1. ZoomIn
 * and ZoomOut put Grow or Shrink into a single slot, which is emptied at once when the window has
 * begun, or else by OnBegin. Touches are held off while it grows and from the moment a close is
 * asked for. When the shrink ends, the callback runs and the window is destroyed or kept. The
 * tween in _zoom carries what follows a movement, so a new movement cancels the old one's end.
 */
#include "ui/dialog/ZoomWindow.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/StepAside.h"
#include "framework/util/Touchable.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

void ZoomWindow::OnBegin() {
    // Read before ReserveAction, since a waiting Grow moves the window at once.
    _windowStartPos = _dialogWindowTf->Position();
    _initilized = true;
    ReserveAction();
}

void ZoomWindow::ShowOwned(Action<> show) {
    _showOwned = std::move(show);
    // Forgets what was shown, so the check below finds a difference and runs show. If neither
    // record is there yet, it runs when the first one comes.
    _shown = {};
    OnLateFrame();
}

void ZoomWindow::OnLateFrame() {
    if (!_showOwned) return;
    const auto player = UserDataManager::Get();
    const decltype(_shown) known(player->userInfoData, player->characterListData);
    if (std::exchange(_shown, known) != known) _showOwned();
}

void ZoomWindow::Reserve(Action<> action) {
    // There is one slot: an open and then a close before OnBegin leave only the close.
    _reserveAction = std::move(action);
    ReserveAction();
}

void ZoomWindow::ReserveAction() {
    // Taken out before it runs, so that another call can't run it twice.
    if (_initilized) std::exchange(_reserveAction, nullptr)();
}

void ZoomWindow::ZoomIn(Vector2 targetPos) {
    _windowZoomPos = targetPos;
    if (!_initilized) _dialogWindowTf->SetScale({0, 0, 0}); // not to be seen at full size before it grows
    Object()->SetActive(true);
    Reserve({this, &ZoomWindow::Grow});
}

void ZoomWindow::ZoomOut(Action<> closed) {
    // At once, even if the close itself has to wait, so a second tap can't give another answer.
    Kesh::Touchable::AttachTouchableObject(Object());
    Reserve({this, [this, closed = std::move(closed)] { Shrink(closed); }});
}

void ZoomWindow::Grow() {
    Object()->SetActive(true);
    Kesh::Touchable::AttachTouchableObject(Object()); // while it grows, its buttons pass below the finger
    Input::AwaitGlance();
    if (_scrollRect) _scrollRect->SetEnabled(false);
    // Before the place is worked out, as filling the window may show or hide buttons.
    OnOpening();
    if (_touchBlocker) _touchBlocker->SetBlock(true);
    // Starts from the stored place, so steps aside don't add up over several openings. It leaves
    // the window there at full size, which is why the starting point and scale are set after it.
    const Vector2 place = PlaceBesideFinger(_windowStartPos);
    _dialogWindowTf->SetPosition(_dialogWindowTf->Parent()->ToLocal(_windowZoomPos));
    _dialogWindowTf->SetScale({0, 0, 0});
    _zoom = Zoom(place, 1).OnComplete({this, [this] {
                                           Kesh::Touchable::DetachTouchableObject(Object());
                                           if (_scrollRect) _scrollRect->SetEnabled(true);
                                           OnOpened();
                                       }});
    if (enableDefaultOpenSE) SoundUISE::PlaySe(openDialogSEID);
}

// Tries the window out at full size and leaves it where it ends up, so the caller has to put it
// back. The answers are the active buttons directly in the three rows; Close counts only when
// there are none, as when both Yes and No are hidden.
Vector2 ZoomWindow::PlaceBesideFinger(Vector2 place) const {
    _dialogWindowTf->SetPosition(place);
    _dialogWindowTf->SetScale({1, 1, 1});
    std::vector<Ref<SceneObject>> answers;
    for (const char* part : {"Body", "Buttons", "Window"})
        if (const auto row = _dialogWindowTf->Find(part); row && row->IsActive())
            for (size_t i = 0; i < row->ChildCount(); ++i)
                if (row->Child(i)->Get<Button>()) answers.push_back(row->Child(i));
    std::erase_if(answers, [](auto& answer) { return !answer->IsActive(); });
    if (const auto close = _dialogWindowTf->Find("Close"); close && answers.empty()) answers.push_back(close);
    StepAside(*_dialogWindowTf, answers);
    return _dialogWindowTf->Position();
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
    // Runs as the shrink starts. The closing window passes itself over, because its own _zoom is
    // already running.
    for (auto& other : Scenes::FindAll<ZoomWindow>()) other->ComeToFront();
}

// When the window above a question has closed, the question's yes may lie where the player has just tapped. So the
// question moves aside.
void ZoomWindow::ComeToFront() {
    if (!Object()->IsActive() || !_initilized || _zoom.IsRunning() || !_dialogWindowTf->Find("Buttons/Yes")) return;
    const Vector2 place = _dialogWindowTf->Position(), aside = PlaceBesideFinger(place);
    // Back to the old place, so that the window is seen to slide from there.
    _dialogWindowTf->SetPosition(place);
    if (aside != place) _zoom = Zoom(aside, 1);
}

void ZoomWindow::OnKept() {
    Object()->SetActive(false);
}

Tween ZoomWindow::Zoom(Vector2 place, float scale) {
    constexpr float seconds = 0.2f;
    _zoom.Kill(); // what it would have called at its end is out of date
    Tween::Move(_dialogWindowTf, place, seconds);
    // Both tweens take 0.2 seconds, so the end of the scaling stands for the end of the move as
    // well.
    return Tween::Scale(_dialogWindowTf, scale, seconds);
}

} // namespace Game
