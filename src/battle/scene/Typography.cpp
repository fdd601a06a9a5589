/*
 * Shows the words of a skill on the scene's skill canvas, in turn for each side. Load names the
 * prefabs; SetTypoItem makes the words and their arrow, hangs them in the side's place and leaves
 * the waiting, showing and destroying to ShowInTurn. MoveOnto may take the newest words elsewhere
 * meanwhile, which ShowInTurn notices by their being active already.
 */
#include "battle/scene/Typography.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/Animator.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

// Number 0 is the arrow. For words numbered 7 the id would be ID_TYPO_07 and the file
// Skill_typography07.prefab.
static constexpr auto group = "typography_item", id = "ID_TYPO_{0:00}";

void Typography::Load(AssetResourceManager& assets) {
    const std::string folder = "/Archive/Battle/@Prefab/Skill/Effect_typography/";
    assets.AddAsset(Format(id, 0), folder + "Skill_arrow.prefab", group);
    for (auto& [no, kind] : SkillBase::skill_func_list)
        if (kind.words != SkillBase::Words::none)
            assets.AddAsset(
                Format(id, kind.words), folder + Format("Skill_typography{0:00}.prefab", kind.words), group);
}

static Ref<SceneObject> PlaceOf(bool enemy) {
    return Util::Find(BattleScene::GetScene()->SkillCanvas, enemy ? "Enemy" : "User");
}

static Ref<SceneObject> LastIn(const Ref<SceneObject>& place) {
    return place->ChildCount() > 0 ? place->Child(place->ChildCount() - 1) : nullptr;
}

// There is room for one: the next words wait until the last ones could be read, unless a cut-in shows them.
static Routine ShowInTurn(Ref<SceneObject> words, Ref<SceneObject> last, Action<> end) {
    co_await BattleScene::CouldBeRead(last);
    // Words that are active by now found the place empty or were shown by MoveOnto; `last` is then
    // left alone.
    if (words && !words->IsActiveSelf()) {
        if (last) last->Destroy();
        words->SetActive(true);
    }
    // The words may be destroyed during the wait, so they are tested each time, and `end` is
    // called even if they have gone.
    co_await Until{[=] { return !words || !words->Get<Animator>()->IsPlaying(); }};
    if (words) words->Destroy();
    end();
}

void Typography::SetTypoItem(SkillBase::SKILL_ID no, int suit, bool enemy, Action<> end) {
    const auto told = SkillBase::KindOf(no).words;
    const auto scene = BattleScene::GetScene();
    // Nothing is made in this case, and `end` is not called.
    if (told == SkillBase::Words::none || !scene) return;
    const auto& assets = *scene->task->assetResourceManager;
    const auto made = assets.Instantiate<SceneObject>(Format(id, told), group);
    const auto arrow = assets.Instantiate<SceneObject>(Format(id, 0), group);
    // Looked up before the new words are added, or LastIn would find those.
    const auto place = PlaceOf(enemy), last = LastIn(place);
    made->SetActive(!last);
    Util::AddChildKeepLocalParam(place, made);
    Util::AddChildKeepLocalParam(Util::Find(made, "Arrow"), arrow);
    arrow->Get<Animator>()->Play(enemy ? "Skill_low" : "Skill_high");
    BattleScene::ShowInColour(made, suit);
    made->Get<Animator>()->Play("Skill_typography");
    scene->StartRoutine(ShowInTurn(made, last, std::move(end)));
}

void Typography::MoveOnto(const Ref<SceneObject>& place, bool enemy) {
    const auto words = LastIn(PlaceOf(enemy));
    if (!words) return;
    // Takes the words out of the side's place, where LastIn no longer finds them.
    Util::AddChildKeepLocalParam(place, words);
    Util::Find(words, "Arrow")->SetActive(false); // there are larger ones
    words->SetActive(true);
}

} // namespace Game
