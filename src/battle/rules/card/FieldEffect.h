#pragma once
#include "engine/core/Action.h"
#include "engine/scene/SceneObject.h"

class Animator;

namespace Game {
class DeckCharacter;

// One of the effects that stand ready at each place of the field, hidden until they play. Rules also run while no
// battle is shown. Then there is no effect, and what waits for its end goes on at once.
class FieldEffect {
public:
    FieldEffect(int pos, bool enemy, std::string_view name);

    // The unit of that place, if it can be seen.
    static Ref<DeckCharacter> ShownUnit(int pos, bool enemy);
    static void HideAfter(float seconds, const Ref<SceneObject>& object); // counted from the last call for it

    bool IsIn(std::string_view state) const; // nothing else has begun to play there
    void Show() const;
    void Hide() const;
    void Play(std::string_view state, Action<> played) const;        // without a name the one that it begins with
    void PlayAndHide(std::string_view state, Action<> played) const; // stays when something else plays by then

    const Ref<SceneObject> panel, object; // with all effects of the place, and this one

private:
    Ref<Animator> GetAnimator() const;
};

} // namespace Game
