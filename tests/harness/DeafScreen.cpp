/*
 * Finds the moments when buttons look usable but none can be reached. DeafButton walks through the
 * graphics of the roots that have no target, collects the buttons and marks those that something
 * later in the walk lies over without being seen. Look calls it at intervals and fails the test
 * once this has lasted too long; _next and _deafSince carry the time from one frame to the next.
 */
#include "harness/DeafScreen.h"
#include "engine/core/Screen.h"
#include "engine/draw/SceneWalk.h"
#include "engine/input/Send.h"
#include "engine/time/Clock.h"
#include "ui/button/PushAnimationButtonBase.h"

#include <gtest/gtest.h>

namespace {
struct SeenButton {
    const SceneObject* object;
    Vector2 middle; // in the frame, y downwards
    bool isDeaf;
    std::string obstacle;
};
} // namespace

std::string DeafScreen::DeafButton() {
    std::vector<SeenButton> seen;
    bool canTap = false;
    const auto look = [&](Graphic& graphic, const View& view) {
        const bool isVisible = view.alpha * graphic.color->a > 0.1f;
        const SceneObject& object = *graphic.Object();
        const Matrix toOwn = view.toFrame.Inverse();
        // What belongs to the button itself, such as its label, is no obstacle.
        const auto covers = [&](const SeenButton& button) {
            return graphic.takesTouches && !object.IsBelow(*button.object) && view.clip.Contains(button.middle) &&
                   view.rectangle.Contains(toOwn(button.middle));
        };
        // Buttons under a visible cover are dropped here, so the loop below meets only covers that
        // can't be seen.
        if (graphic.takesTouches && isVisible) std::erase_if(seen, covers); // it is seen that nobody can tap them
        for (auto& button : seen)
            if (view.takesTouches && covers(button)) {
                // If the unseen cover handles presses itself, a tap does something, and the screen
                // isn't deaf.
                canTap |= bool(engine::Taker<PressHandler>(graphic.Object()));
                button.isDeaf = true;
                button.obstacle = object.Path();
            }
        // Comes after the check for covers, so a button isn't compared with its own graphic.
        const auto push = object.Get<Game::PushAnimationButtonBase>();
        const Vector2 middle = view.toFrame(view.rectangle.Center());
        if (push && push->Enable() && push->onClickAction.IsHeard() && isVisible && view.clip.Contains(middle))
            seen.push_back({&object, middle, !view.takesTouches, "a locked canvas"});
    };
    for (auto& root : SceneWalk::Roots())
        if (!root.Target()) SceneWalk::Through(root, Screen::Size(), look);
    // One button within reach is enough, and a screen without buttons is no failure.
    if (canTap || seen.empty() || !std::ranges::all_of(seen, &SeenButton::isDeaf)) return "";
    return seen.front().object->Path() + " lies behind " + seen.front().obstacle;
}

void DeafScreen::Look() {
    constexpr double glance = 0.1, longest = 0.7; // seconds; a screen that waits darkens within 0.7
    const double now = Clock::GameSeconds();
    if (isExpected || now < _next) return;
    _next = now + glance;
    const std::string button = DeafButton();
    if (button.empty()) {
        _deafSince = -1;
    } else if (_deafSince < 0) {
        _deafSince = now;
    } else if (now - _deafSince > longest) {
        ADD_FAILURE() << "the screen looks free and takes no tap: " << button;
        // The difference stays negative for 1000 seconds, unless a button gets free and resets it
        // to -1.
        _deafSince = now + 1000; // once is enough
    }
}
