#pragma once
#include "engine/core/Action.h"
#include "engine/core/Geometry.h"
#include "engine/motion/Ease.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class Component;
class Graphic;
class SceneObject;

enum class Snap : uint8_t { none, units }; // to whole units, at every step

// Takes a value to another one over time, from what it is when the tween is made. The last step sets exactly the end
// value; then the completion runs. It goes on while its target is hidden, and ends without a word with its target.
//
// Of several on one property only the one made last writes; the others still complete. Kill what must not.
class Tween {
public:
    static Tween Move(Ref<SceneObject> object, Vector3 to, float seconds, Snap snap = Snap::none);
    static Tween MoveBy(Ref<SceneObject> object, Vector3 by, float seconds, Snap snap = Snap::none);
    static Tween MoveAt(Ref<SceneObject> object, Vector2 to, float seconds); // counted from the anchors
    static Tween Scale(Ref<SceneObject> object, Vector3 to, float seconds);
    static Tween Scale(Ref<SceneObject> object, float to, float seconds);
    static Tween Turn(Ref<SceneObject> object, Vector3 to, float seconds); // in degrees; 360 is once around
    static Tween Alpha(Ref<Component> target, float to, float seconds);    // of a graphic or a canvas group
    static Tween Tint(Ref<Graphic> graphic, Color to, float seconds);
    // Swings the scale by so much and back to where it was; elasticity 0 lets it swing to one side only.
    static Tween Punch(Ref<SceneObject> object, Vector3 by, float seconds, int swings = 10, float elasticity = 1);

    // Any other value. The owner and the property's name tell which tweens are on the same one.
    static Tween Number(Ref<Watched> owner, std::string_view property, float from, float to, float seconds,
        std::function<void(float)> set);
    static Tween Whole(Ref<Watched> owner, std::string_view property, int64_t from, int64_t to, float seconds,
        std::function<void(int64_t)> set); // cut toward zero at each step

    // A call after some time, dropped without a word with its owner. Completing it early runs it at once.
    static Tween Delay(Ref<Watched> owner, float seconds, Action<> then);
    static Tween RealDelay(Ref<Watched> owner, float seconds, Action<> then); // free of the time scale
    template <std::invocable F> static Tween Delay(Ref<Watched> owner, float seconds, F then) {
        return Delay(owner, seconds, Action<>(owner, std::move(then)));
    }
    template <std::invocable F> static Tween RealDelay(Ref<Watched> owner, float seconds, F then) {
        return RealDelay(owner, seconds, Action<>(owner, std::move(then)));
    }

    Tween& SetEase(Ease ease); // quadOut when none is set
    Tween& OnComplete(Action<> then);
    void Complete(); // end value and completion, inside the call
    void Kill();     // the value stays where it is, and nothing is called
    bool IsRunning() const;

    static void Pass(); // the frame loop alone
    static size_t Count();

private:
    friend class Sequence;
    struct State;
    static Tween Start(
        const Ref<Watched>& target, std::string_view property, float seconds, std::function<void(double part)> apply);
    static std::vector<std::shared_ptr<State>> _running; // in the order in which they were made
    std::shared_ptr<State> _state;
};
