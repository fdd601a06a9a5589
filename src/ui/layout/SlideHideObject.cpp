/*
 * Slides a panel between its start position and a place beyond an edge, over time or at once. A
 * request that finds the panel not yet initialized waits in `_reserveSlideAction` for OnBegin();
 * others go straight to SlideOut() or SlideIn(), which stop the running slide, choose the
 * direction and start the new one. The list functions move several panels with one callback, and
 * TurnPage() lets a clone leave while its page comes in.
 */
#include "ui/layout/SlideHideObject.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/input/Input.h"
#include "engine/ui/ScrollView.h"
#include "ui/layout/SafeAreaFitter.h"

namespace Game {
CLASS(SlideHideObject)

using Direction = SlideHideObject::SlideOutDirection;

Direction SlideHideObject::GetReverseDirection(Direction baseDir) {
    switch (baseDir) {
    case Direction::UP: return Direction::DOWN;
    case Direction::DOWN: return Direction::UP;
    case Direction::LEFT: return Direction::RIGHT;
    case Direction::RIGHT: return Direction::LEFT;
    default: return Direction::NONE;
    }
}

void SlideHideObject::OnBegin() {
    // This comes before the reserved slide, which needs the start position.
    Initilze();
    std::exchange(_reserveSlideAction, nullptr)();
}

void SlideHideObject::Initilze() {
    // A second run would take the place to which the panel has slid as the one to come back to.
    if (std::exchange(_initialized, true)) return;
    auto object = Object();
    _startPosition = object->At();
    if (_hide) object->SetAt(GetEndPosition());
    object->SetActive(!_hide);
}

// ---- where to
Vector2 SlideHideObject::GetSlideOffset() const {
    return _slideOffset + (_targetRect ? _targetRect->Size() : Vector2());
}

Vector2 SlideHideObject::GetEndPosition() const {
    const Vector2 way = GetSlideOffset();
    Vector2 low, high; // what a notch covers at each edge
    if (_addSafeAreaOffset) {
        const Rect safe = SafeAreaFitter::GetViewSafeAreaRect(_screenReferenceRect);
        low = safe.Min();
        // In a view 800 high with a safe area from 30 to 760, low.y is 30 and high.y is 40. A way
        // of 200 then leads up by 240, or down by 230.
        high = SafeAreaFitter::GetViewScreenRect(_screenReferenceRect).Size() - safe.Max();
    }
    switch (_slideOutDirection) {
    case Direction::UP: return _startPosition + Vector2{0, way.y + high.y};
    case Direction::DOWN: return _startPosition - Vector2{0, way.y + low.y};
    case Direction::LEFT: return _startPosition - Vector2{way.x + low.x, 0};
    case Direction::RIGHT: return _startPosition + Vector2{way.x + high.x, 0};
    default: return _startPosition;
    }
}

void SlideHideObject::Turn(Direction direction) {
    // A direction given here stays for later slides, and NONE keeps the one that is set.
    if (direction != Direction::NONE && !_fixedDirection) _slideOutDirection = direction;
}

// ---- the slides
void SlideHideObject::SetHide(bool hideMode, bool instant, Direction direction) {
    hideMode ? SetSlideOut(instant, direction) : SetSlideIn(instant, direction);
}

void SlideHideObject::SetSlideOut(bool instant, Direction direction) {
    if (_initialized) return SlideOut(instant, direction);
    _reserveSlideAction = {this, [=, this] { SlideOut(instant, direction); }};
}

void SlideHideObject::SetSlideIn(bool instant, Direction direction) {
    // A slide-out that still waits must not run after this request.
    _reserveSlideAction = nullptr;
    if (_hide) Initilze(); // it must not be seen in its place before it slides there
    if (_initialized) return SlideIn(instant, direction);
    _reserveSlideAction = {this, [=, this] { SlideIn(instant, direction); }};
    Object()->SetActive(true);
}

void SlideHideObject::SlideOut(bool instant, Direction direction) {
    // Set before StopSlide(), which may end the old slide and run its callbacks: these already see
    // the new state.
    _isLeaving = true;
    StopSlide(instant);
    // GetEndPosition() reads the direction, so the turn comes before it.
    Turn(direction);
    Slide(instant, GetEndPosition(), _slideOutEasingMode, {this, &SlideHideObject::FinishSlideOut});
}

void SlideHideObject::FinishSlideOut() {
    if (_hideFinishedInactive) Object()->SetActive(false);
    // Set only at the end: a slide-in that interrupts the way out starts from where the panel is,
    // not from the end position.
    _hide = true;
}

void SlideHideObject::SlideIn(bool instant, Direction direction) {
    _isLeaving = false;
    // Completing a slide-out runs FinishSlideOut(), which sets `_hide` and may switch the object
    // off. So this stands before the lines that read `_hide` and switch the object on.
    StopSlide(instant);
    Turn(direction);
    if (_hide) Object()->SetAt(GetEndPosition()); // it may come from another side than it went to
    Object()->SetActive(true);
    // Cleared before the slide, so that another slide-in halfway doesn't jump back to the end
    // position.
    _hide = false;
    Slide(instant, _startPosition, _slideInEasingMode, nullptr);
}

// With `instant`, the running slide ends where it leads, and its callback comes. Else another slide goes on from there.
void SlideHideObject::StopSlide(bool instant) {
    instant ? _slideTween.Complete() : _slideTween.Kill();
}

void SlideHideObject::Slide(bool instant, Vector2 to, Ease ease, Action<> then) {
    if (instant) {
        Object()->SetAt(to);
        // An instant slide runs `then` alone, without slideEndCallback.
        return then();
    }
    _slideTween = Tween::MoveAt(Object(), to, _slideDuration).SetEase(ease).OnComplete(Action(this, [this, then] {
        // `then` goes first, so that slideEndCallback finds `_hide` and the active state as the
        // finished slide leaves them.
        then();
        slideEndCallback();
    }));
}

void SlideHideObject::TurnPage(bool isNext) {
    // The clone is taken before the page's lists go to their tops, so that it can keep the old
    // look.
    const auto page = Object(), old = page->Clone(page->Parent());
    old->SetSiblingIndex(page->SiblingIndex());
    const auto lists = page->GetAllBelow<ScrollView>(), oldLists = old->GetAllBelow<ScrollView>();
    // The lists are matched by their order, which has to be the same in page and clone.
    for (size_t i = 0; i < lists.size(); ++i) oldLists.at(i)->SetVerticalPosition(lists[i]->VerticalPosition());
    ScrollView::ShowTops(*page);
    old->GetOrAdd<CanvasGroup>()->takesInput = false;
    const auto leaving = GetSlide(old);
    // Initialized by hand, so that the slide-out below starts at once instead of waiting for the
    // clone's first frame.
    leaving->Initilze();
    leaving->slideEndCallback = {leaving, [old] { old->Destroy(); }};
    leaving->SetSlideOut(false, isNext ? Direction::LEFT : Direction::RIGHT);
    const Direction from = isNext ? Direction::RIGHT : Direction::LEFT;
    // The page first jumps beyond the edge from which it is to come, then slides in from there.
    SetSlideOut(true, from);
    SetSlideIn(false, from);
}

// ---- several
void SlideHideObject::SlideOutFromList(const List& slideList, Direction direction, Action<> completedCallback) {
    SetHideFromList(slideList, true, direction, completedCallback);
}

void SlideHideObject::SlideInFromList(const List& slideList, Direction direction, Action<> completedCallback) {
    SetHideFromList(slideList, false, direction, completedCallback);
}

// Who has tapped on a panel that leaves, and taps once more, doesn't mean what passes below his finger or comes there.
static void SpareSecondTap() {
    const auto pressed = Input::Selected();
    const auto panel = pressed ? pressed->GetAbove<SlideHideObject>() : nullptr;
    if (panel && panel->IsLeaving()) Input::AwaitGlance();
}

void SlideHideObject::SetHideFromList(
    const List& slideList, bool hideMode, Direction direction, const Action<>& completedCallback) {
    Action<> callback = completedCallback;
    bool isFirst = true;
    for (auto& panel : slideList) {
        if (!panel) continue;
        // The first panel that isn't null carries the callback, and the others lose any older one.
        // It is set before the slide starts.
        panel->slideEndCallback = std::exchange(isFirst, false) ? callback : nullptr;
        panel->SetHide(hideMode, false, direction);
    }
    // Asked after the loop, when panels that have just been called back no longer count as
    // leaving.
    if (!hideMode) SpareSecondTap();
    // Still true when the list was empty or held only nulls.
    if (isFirst) callback();
}

} // namespace Game
