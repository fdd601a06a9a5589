/*
 * Plays the effects that hang below a unit's skill panel, looked up by place, side and name. The
 * constructor resolves panel and object once, and either is null when there is no scene or unit.
 * The playing methods then run their callback at once, so game flow does not depend on visuals.
 */
#include "battle/rules/card/FieldEffect.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

Ref<DeckCharacter> FieldEffect::ShownUnit(int pos, bool enemy) {
    return BattleScene::GetScene() ? BattleScene::Unit(pos, enemy) : nullptr;
}

void FieldEffect::HideAfter(float seconds, const Ref<SceneObject>& object) {
    // The callback holds its own handle, as the caller's may be gone by the time the number
    // reaches 0.
    Tween::Number(object, "shown", 1, 0, seconds, [object](float rest) {
        if (rest <= 0) object->SetActive(false);
    });
}

static Ref<SceneObject> PanelOf(int pos, bool enemy) {
    const auto unit = FieldEffect::ShownUnit(pos, enemy);
    return unit ? Util::Find(unit->Object(), "Effect_skill/Panel_skill") : nullptr;
}

// `panel` is declared before `object` and so is set first, which the second initializer relies on.
FieldEffect::FieldEffect(int pos, bool enemy, std::string_view name)
    : panel(PanelOf(pos, enemy)), object(panel ? Util::Find(panel, name) : nullptr) {}

Ref<Animator> FieldEffect::GetAnimator() const {
    return Util::GetCompontInChildren<Animator>(object, true);
}

bool FieldEffect::IsIn(std::string_view state) const {
    return object && GetAnimator()->State() == state;
}

void FieldEffect::Show() const {
    if (!object) return;
    panel->SetActive(true);
    object->SetActive(true);
}

void FieldEffect::Hide() const {
    if (object) object->SetActive(false);
}

void FieldEffect::Play(std::string_view state, Action<> played) const {
    if (!object) return played();
    Show();
    const auto animator = GetAnimator();
    animator->SetEnabled(true);
    if (!state.empty()) animator->Play(state);
    BattleScene::GetScene()->WaitAnime(animator, std::move(played));
}

void FieldEffect::PlayAndHide(std::string_view state, Action<> played) const {
    // Effect and name are copied, since the caller's may not outlive the animation. `played` runs
    // even if another state has taken over and the object stays visible.
    Play(state, Action(holdsAll, [effect = *this, state = std::string(state), played] {
        if (effect.IsIn(state)) effect.Hide();
        played();
    }));
}

} // namespace Game
