#include "battle/scene/Typography.h"
#include "app/asset/AssetResourceManager.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/Animator.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

static constexpr auto group = "typography_item", id = "ID_TYPO_{0:00}";

// Which skills have which words. The first ones have none.
static int WordsOf(SkillBase::SKILL_ID kind) {
    using enum SkillBase::SKILL_ID;
    static const std::vector<std::vector<SkillBase::SKILL_ID>> skill_typo_list = {
        {},
        {ACTIVE_HEAL1, ACTIVE_HEAL2, ACTIVE_HEAL3},
        {ACTIVE_DRAIN1, ACTIVE_DRAIN2},
        {ACTIVE_ATTACKUP1, ACTIVE_ATTACKUP2, ACTIVE_ATTACKUP3, ACTIVE_ATTACKUP5, ACTIVE_ATTACKUP7, ACTIVE_ATTACKUP8,
            ACTIVE_CHARGEUP3},
        {ACTIVE_DAMAGE1, ACTIVE_DAMAGE3, ACTIVE_ADDDAMAGE2, ACTIVE_ADDDAMAGE4},
        {ACTIVE_COUNTER1, ACTIVE_COUNTER2},
        {ACTIVE_DOUBLEATTACK},
        {ACTIVE_ATTACKDOWN1, ACTIVE_ATTACKDOWN4, ACTIVE_ATTACKDOWN5},
        {ACTIVE_DAMAGEDOWN, ACTIVE_DAMAGEDOWN2, ACTIVE_COMBODOWN},
        {ACTIVE_DAMAGELIMIT},
        {ACTIVE_DAMAGECUT},
        {ACTIVE_PROBABILITYUP1, ACTIVE_PROBABILITYUP2, ACTIVE_PROBABILITYUP3, ACTIVE_PROBABILITYUP4,
            ACTIVE_PROBABILITYUP5, ACTIVE_PROBABILITYUP6, ACTIVE_PROBABILITYADD1, ACTIVE_PROBABILITYADD2,
            ACTIVE_PROBABILITYADD3, ACTIVE_PROBABILITYADD4, ACTIVE_PROBABILITYADD5, ACTIVE_PROBABILITYADD6},
        {ACTIVE_PROBABILITYUP7},
        {ACTIVE_PROBABILITYDOWN1, ACTIVE_PROBABILITYDOWN2, ACTIVE_PROBABILITYDOWN3, ACTIVE_PROBABILITYDOWN4,
            ACTIVE_PROBABILITYDOWN5, ACTIVE_PROBABILITYDOWN6},
        {ACTIVE_PROBABILITYDOWN7},
        {ACTIVE_SPECIALINVALID},
        {ACTIVE_PREVENT1, ACTIVE_PREVENT2, ACTIVE_PREVENT3},
        {ACTIVE_HANDPREVENT1, ACTIVE_HANDPREVENT2},
        {ACTIVE_HANDCHANGE1, ACTIVE_HANDCHANGE2, ACTIVE_HANDCHANGE3, ACTIVE_HANDCHANGE4, ACTIVE_HANDCHANGE5},
        {ACTIVE_CHARGEUP1, ACTIVE_CHARGEUP2},
        {ACTIVE_INVALIDHEAL},
        {ACTIVE_REVERSEWALL},
    };
    const auto has = [&](auto& kinds) { return std::ranges::count(kinds, kind) > 0; };
    const auto found = std::ranges::find_if(skill_typo_list, has);
    return found == skill_typo_list.end() ? 0 : int(found - skill_typo_list.begin());
}

void Typography::Load(AssetResourceManager& assets) {
    const std::string folder = "/Archive/Battle/@Prefab/Skill/Effect_typography/";
    assets.AddAsset(Format(id, 0), folder + "Skill_arrow.prefab", group);
    for (int no = 1; no <= 21; ++no)
        assets.AddAsset(Format(id, no), folder + Format("Skill_typography{0:00}.prefab", no), group);
}

void Typography::SetTypoItem(SkillBase::SKILL_ID no, int suit, bool enemy, Action<> end) {
    const int number = WordsOf(no);
    const auto scene = BattleScene::GetScene();
    if (number == 0 || !scene) return;
    const auto& assets = *scene->task->assetResourceManager;
    const auto made = assets.Instantiate<SceneObject>(Format(id, number), group);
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
    const auto last = (*words)[enemy];
    if (!last) return;
    Util::AddChildKeepLocalParam(place, last);
    Util::Find(last, "Arrow")->SetActive(false); // there are larger ones
}

} // namespace Game
