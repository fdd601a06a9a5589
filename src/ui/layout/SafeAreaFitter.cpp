/*
 * Centres its object on a reference view or on that view's safe area, anew in each frame. The
 * static functions turn screen pixels into units of the view by the ratio of their sizes, and
 * Fit() sets size and position.
 */
#include "ui/layout/SafeAreaFitter.h"
#include "engine/core/Screen.h"

namespace Game {
CLASS(SafeAreaFitter)

void SafeAreaFitter::OnFrame() {
    if (_fittingMode == FittingMode::SCREEN_AREA) Fit(_referenceRT->Size(), {});
    if (_fittingMode == FittingMode::SAFE_AREA) {
        Rect safe = GetViewSafeAreaRect(_referenceRT);
        // The offset leads from the view's middle to that of the safe area: in a view 800 high
        // with 40 covered at the top, it is 380 - 400 = -20.
        Fit(safe.Size(), safe.Center() - GetViewScreenRect(_referenceRT).Center());
    }
}

void SafeAreaFitter::Fit(Vector2 size, Vector2 offset) {
    auto object = Object();
    constexpr Vector2 middle{0.5f, 0.5f};
    // With both anchors in one point, the size delta is the whole size.
    object->SetAnchors(middle, middle);
    object->SetSizeDelta(size);
    Vector2 view;
    if (_referenceRT) view = object->Parent()->ToLocal(_referenceRT->WorldPosition());
    object->SetPosition(view + offset);
}

Rect SafeAreaFitter::GetScreenSafeAreaRect() {
    return Screen::SafeArea();
}

Vector2 SafeAreaFitter::GetViewScreenRatio(const Ref<SceneObject>& referenceRT) {
    // A view 1000 wide on a screen of 2000 pixels gives 0.5, so 100 pixels are 50 units.
    Vector2 screen = Screen::Size(), view = referenceRT ? referenceRT->Size() : screen;
    return {view.x / screen.x, view.y / screen.y};
}

Rect SafeAreaFitter::GetViewScreenRect(const Ref<SceneObject>& referenceRT) {
    Vector2 ratio = GetViewScreenRatio(referenceRT), screen = Screen::Size();
    return {0, 0, ratio.x * screen.x, ratio.y * screen.y};
}

Rect SafeAreaFitter::GetViewSafeAreaRect(const Ref<SceneObject>& referenceRT) {
    Vector2 ratio = GetViewScreenRatio(referenceRT);
    Rect safe = GetScreenSafeAreaRect();
    return {ratio.x * safe.x, ratio.y * safe.y, ratio.x * safe.width, ratio.y * safe.height};
}

} // namespace Game
