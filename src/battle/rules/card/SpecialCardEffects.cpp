/*
 * Shows what special cards do: a cut-in for the card and an effect at the unit's place for bomb,
 * wall, trap and release. The rules pick a step through `anime`, and each function maps it to an
 * animator state, a sound and a moment for `end`. Where no battle or effect is there to be seen,
 * the playing steps call `end` at once so that the rules go on; steps that merely hide an effect
 * do not call it. `Load` must have registered the cut-ins before `SpecialCardAnim` makes one.
 */
#include "battle/rules/card/FieldEffect.h"
#include "battle/rules/card/SpecialCard.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "framework/asset/AssetResourceManager.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- the cut-in that tells what a card does
void SpecialCard::Load(AssetResourceManager& assets) {
    // The order follows the enum from Bomb to Release, as the type picks the name: type 3 is
    // registered as ID_USER_SPECIAL_3 with the template User_Specialcard_wall. A name out of order
    // would show the wrong cut-in.
    static constexpr const char* names[] = {"_bom", "", "_wall", "_trap", "_powerup", "_powerdown", "_holylight"};
    for (int type = 1; type <= int(std::size(names)); ++type) {
        const auto add = [&](const char* id, const char* side) {
            assets.AddAsset(Format(id, type),
                Format("/Archive/Battle/@Prefab/Special/{0}_Specialcard{1}.template", side, names[type - 1]),
                "special_card");
        };
        add("ID_USER_SPECIAL_{0}", "User");
        add("ID_ENEMY_SPECIAL_{0}", "Enemy");
    }
}

// Several cards of a circle act at once, and each cut-in covers the one before, which can be read until then.
static Routine ShowInTurn(Ref<SceneObject> cutin) {
    // The neighbour just before this one in the area is the cut-in that was made before it. It is
    // looked up ahead of the wait, while the order still stands.
    const size_t no = cutin->SiblingIndex();
    const auto last = no > 0 ? cutin->Parent()->Child(no - 1) : nullptr;
    co_await BattleScene::CouldBeRead(last);
    // The battle can be decided during the wait; then this cut-in goes without having been shown.
    if (BattleScene::GetScene()->winnerState != BattleScene::WINNER_STATE::NON) co_return cutin->Destroy();
    cutin->SetActive(true);
    co_await Seconds(2);
    cutin->Destroy();
}

void SpecialCard::SpecialCardAnim(SpecialCardType stype, bool enemy, Action<> end) {
    const auto scene = BattleScene::GetScene();
    if (!scene) return end();
    const auto area = Util::Find(enemy ? scene->EnemyObject : scene->UserObject, "Effect_skill_area");
    const auto id = Format(enemy ? "ID_ENEMY_SPECIAL_{0}" : "ID_USER_SPECIAL_{0}", stype);
    scene->StartRoutine(ShowInTurn(SpecialObject::Make(id, "special_card", area)));
    scene->WaitSecond(2, std::move(end));
}

// ---- the bomb: it comes up at the unit whose circle has set it, flies over to its target and waits there
static void Throw(const FieldEffect& bomb, int pos, bool enemy, const Action<>& end) {
    const Vector3 atPlayer(0, 228), atOpponent(0, -370);
    const FieldEffect opposite(pos, !enemy, "Skill_bom");
    if (!opposite.object) return end();
    // The two places belong to different panels, so the target is converted into the space of the
    // bomb's own parent, in which the move runs.
    const auto target =
        Util::LocalToLocal(opposite.object->Parent(), enemy ? atPlayer : atOpponent, bomb.object->Parent());
    bomb.object->SetPosition(enemy ? atOpponent : atPlayer);
    SoundUISE::PlaySe(SEID::TRAP_SET);
    Tween::Move(bomb.object, target, 0.5f).SetEase(Ease::sineInOut).OnComplete(Action(holdsAll, [end] {
        SoundUISE::PlaySe(SEID::TRAP_SET);
        end();
    }));
}

static void Explode(const FieldEffect& bomb, const Ref<SceneObject>& blast) {
    // Looping particles would still be running when the blast is hidden two seconds later.
    for (auto& particles : blast->GetAllBelow<ParticleSystem>(true)) particles->loops = false;
    // The blast is put where the drawn bomb is now, as the animation may have moved that part
    // within its object.
    blast->SetPosition(Util::Find(bomb.object, "Bom")->Position());
    blast->SetActive(true);
    FieldEffect::HideAfter(2, blast);
    SoundUISE::PlaySe(SEID::BOMB_ACTIVE);
}

void SpecialCard::BombSet(int pos, bool enemy, int anime, Action<> end) {
    const FieldEffect bomb(pos, enemy, "Skill_bom");
    if (!bomb.object) return end();
    const auto blast = Util::Find(bomb.object, "Effect_bom");
    // A blast left from an earlier bomb at this place must not show in the new step.
    blast->SetActive(false);
    switch (anime) {
    case 1:
        bomb.object->SetPosition(SpecialObject::BombPlace(enemy));
        return bomb.Play(enemy ? "Effect_bom_enemyemergence" : "Effect_bom_useremergence", end);
    case 2:
        if (bomb.IsIn("Effect_bom_delete")) return end(); // it was taken away while it came up
        bomb.Show();
        return Throw(bomb, pos, enemy, end);
    case 3:
        // The blast waits for the end of the ignition animation, and `end` follows in the same
        // moment, so damage hung on it comes with the explosion and not after it.
        return bomb.Play(
            enemy ? "Effect_bom_enemyinvocation" : "Effect_bom_userinvocation", Action(holdsAll, [bomb, blast, end] {
                Explode(bomb, blast);
                end();
            }));
    // If a new bomb comes up here before the deletion has ended, the object stays visible for it.
    case 4: return bomb.PlayAndHide("Effect_bom_delete", end);
    default: bomb.Hide();
    }
}

// ---- what stands before a unit
void SpecialCard::AttackWall(int pos, bool enemy, int anime, Action<> end, bool sound) {
    const FieldEffect wall(pos, enemy, "Skill_wall");
    if (sound && anime == 1) SoundUISE::PlaySe(SEID::WALL_SET);
    if (sound && anime == 2) SoundUISE::PlaySe(SEID::WALL_HIT);
    switch (anime) {
    case 1: return wall.Play("Wall", end);
    case 2: return wall.Play("Damage", end);
    case 3:
        // The last hit plays in full before the wall breaks. `end` does not wait for the breaking:
        // it runs as soon as that has been started.
        return wall.Play("Damage", Action(holdsAll, [wall, end] {
            SoundUISE::PlaySe(SEID::WALL_CLASH);
            if (wall.IsIn("Damage")) wall.PlayAndHide("Delete", nullptr); // else a new one stands there already
            end();
        }));
    case 4: return wall.PlayAndHide("Delete", end);
    default: wall.Hide();
    }
}

void SpecialCard::AttackTrap(int pos, bool enemy, int anime, Action<> end) {
    const FieldEffect trap(pos, enemy, "Skill_trap");
    const bool isSecret = anime == 1 && !enemy; // the player must not see where the opponent's lie
    // `enemy` is the side on which the trap lies, so one on the player's own side was laid by the
    // opponent and stays hidden when it is set. Steps 2 and up show it.
    if (anime < 1 || isSecret) return trap.Hide();
    if (anime == 1) {
        SoundUISE::PlaySe(SEID::TRAP_SET);
        trap.Play("Set", end);
    } else {
        if (anime == 2) SoundUISE::PlaySe(SEID::TRAP_ACTIVE);
        // Step 2 is a trap that goes off; any higher step removes it without a sound.
        trap.PlayAndHide(anime == 2 ? "Trap" : "Delete", end);
    }
}

void SpecialCard::AttackRefresh(int pos, bool enemy, int anime, Action<> end) {
    const FieldEffect light(pos, enemy, "Skill_refresh");
    if (anime < 1) return light.Hide();
    if (!light.object) return end();
    light.Show();
    if (anime == 1) SoundUISE::PlaySe(SEID::DISPEL);
    // Light and `end` are both timed at one second from here, and a repeated call for the same
    // light starts its hiding time anew.
    FieldEffect::HideAfter(1, light.object);
    BattleScene::GetScene()->WaitSecond(1, std::move(end));
}

} // namespace Game
