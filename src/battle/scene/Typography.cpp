#include "battle/scene/Typography.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/Animator.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

static constexpr auto group = "typography_item", id = "ID_TYPO_{0:00}";

void Typography::Load(AssetResourceManager& assets) {
    const std::string folder = "/Archive/Battle/@Prefab/Skill/Effect_typography/";
    assets.AddAsset(Format(id, 0), folder + "Skill_arrow.prefab", group);
    for (auto& [no, kind] : SkillBase::skill_func_list)
        if (kind.words != SkillBase::Words::none)
            assets.AddAsset(
                Format(id, kind.words), folder + Format("Skill_typography{0:00}.prefab", kind.words), group);
}

void Typography::SetTypoItem(SkillBase::SKILL_ID no, int suit, bool enemy, Action<> end) {
    const auto told = SkillBase::KindOf(no).words;
    const auto scene = BattleScene::GetScene();
    if (told == SkillBase::Words::none || !scene) return;
    const auto& assets = *scene->task->assetResourceManager;
    const auto made = assets.Instantiate<SceneObject>(Format(id, told), group);
    const auto arrow = assets.Instantiate<SceneObject>(Format(id, 0), group);
    auto& last = (*words)[enemy];
    if (last) last->Destroy(); // there is room for one
    last = made;
    Util::AddChildKeepLocalParam(Util::Find(scene->SkillCanvas, enemy ? "Enemy" : "User"), made);
    Util::AddChildKeepLocalParam(Util::Find(made, "Arrow"), arrow);
    arrow->Get<Animator>()->Play(enemy ? "Skill_low" : "Skill_high");
    BattleScene::ShowInColour(made, suit);
    const auto animator = made->Get<Animator>();
    animator->Play("Skill_typography");
    scene->WaitAnime(animator, Action(holdsAll, [made, end] {
        if (made) made->Destroy();
        end();
    }));
}

void Typography::MoveOnto(const Ref<SceneObject>& place, bool enemy) {
    const auto last = std::exchange((*words)[enemy], nullptr); // they stay there when the next ones come
    if (!last) return;
    Util::AddChildKeepLocalParam(place, last);
    Util::Find(last, "Arrow")->SetActive(false); // there are larger ones
}

} // namespace Game
