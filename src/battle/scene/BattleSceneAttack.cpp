/*
 * Turns an attack packet into a change of HP. RecvAttack works out the damage; Attack plays the
 * arrow and, at the impact, lets the skills of the struck side reduce it and hands the rest to
 * SetDamage. From there ApplyDamage changes the HP at once or, between two players, when the
 * server's packet comes in through UserDamage. AddDamage takes a shorter way through Hit. Up to
 * that point `enemy` tells who attacks; SetDamage and ApplyDamage take the side whose HP change,
 * hence the `!enemy` in between.
 */
#include "app/scene/SceneBaseTask.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleVoice.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "framework/util/Util.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;
using ATTACK_TYPE = Game::GameSocket::SendDataAttack::ATTACK_TYPE;

namespace Game {

static constexpr float untilImpact = 0.3f; // seconds from the beginning of an attack

// ---- an attack arrives
// The factors are doubles, multiplied in this order: both players must come to the same damage.
void BattleScene::RecvAttack(const GameSocket::SendDataAttack& packet) {
    const bool enemy = packet.player_no != player_no;
    const int pos = packet.pos;
    if (!Unit(pos, enemy)) return;
    // A normal attack sends this type itself when it is through. It has to return here: further
    // down it would be played as another attack.
    if (packet.attack_type == ATTACK_TYPE::AFTER_ATTACK) return SkillBase::AttackAfterCheck(pos, packet.damage, enemy);

    // param holds thousandths, first up, then down; with fewer than two values both count as 1.
    // With {1500, 800}, skill factors of 1 and a damage of 1000, up is 1.5, down is 0.8, and
    // ToDamage gets about 1200.
    const bool isNormal = packet.attack_type == ATTACK_TYPE::NORMAL_ATTACK, hasFactors = packet.param.size() >= 2;
    const double up =
        (hasFactors ? packet.param[0] / 1000.0 : 1) * SkillBase::AttackEffectCheck(pos, true, enemy, isNormal);
    const double down =
        (hasFactors ? packet.param[1] / 1000.0 : 1) * SkillBase::AttackEffectCheck(pos, false, enemy, isNormal);
    const int damage = ToDamage(down * (up * packet.damage));
    SpecialObject::SetAura(pos, up, down, enemy, false);
    SpecialObject::SetAmplification(pos, up, down, enemy);
    Attack(pos, damage, enemy, isNormal ? Attribute::NONE : Attribute::ADD_DAMAGE,
        {this, [=] {
             if (isNormal) (*clientSocket)->SendAttack(pos, damage, int(ATTACK_TYPE::AFTER_ATTACK), {}, enemy ? -1 : 0);
             SpecialObject::SetAura2(pos, enemy);
         }});
}

void BattleScene::Attack(int pos, int damage, bool enemy, Attribute attribute, Action<> end) {
    AttackAnime(pos, enemy, Action(this, [=, this] {
        // The limit is applied to what the reduction has left, so the order matters. Hit passes
        // false where this passes true: here protection can be used up.
        int left = SkillBase::SkillDamageReduceCheck(pos, damage, !enemy, true, int(attribute));
        left = SkillBase::SkillDamageLimitCheck(pos, left, !enemy);
        SpecialObject::SetEffectAttack(left, !enemy);
        SetDamage(left, !enemy, attribute);
        BattleVoice::PlayDamageVoice(!enemy);
        end();
    }));
}

// ---- what is seen of it
void BattleScene::AttackAnime(int pos, bool enemy, Action<> end) {
    // The own places come first in the list, then those of the other side: with `enemy` set, pos 2
    // is entry places + 2.
    const auto arrow = effect_attack_list.at(size_t(enemy ? pos + places : pos));
    if (!arrow) return;
    SoundUISE::PlaySe(SEID::ATTACK_1);
    arrow->Object()->SetActive(true);
    arrow->Play("lightarrow");
    WaitAnime(arrow, Action(arrow, [arrow] { arrow->Object()->SetActive(false); }));
    ShowHit("ID_ATK_BOMB", "battle", pos, enemy);
    // Runs beside the arrow's animation, so the damage doesn't wait for the arrow to finish.
    WaitSecond(untilImpact, Action(this, [end] {
        SoundUISE::PlaySe(SEID::DAMAGE_S);
        end();
    }));
}

// Something that a side does is seen for a moment, counted from the middle of its field.
Ref<SceneObject> BattleScene::ShowEffect(const std::string& id, const std::string& group, bool enemy, float y) {
    // The effect hangs below the side that acts, and y is mirrored for the other one, 500 becoming
    // -500. The caller has to destroy it.
    const auto effect = Assets().Instantiate<SceneObject>(id, group);
    Util::AddChildIdentity(enemy ? EnemyObject : UserObject, effect);
    effect->SetPosition({0, enemy ? -y : y, 0});
    return effect;
}

void BattleScene::ShowInColour(const Ref<SceneObject>& effect, int colour) {
    for (int no = 0; no <= 5; ++no)
        if (const auto look = Util::Find(effect, Format("Colour{0}", no), false)) look->SetActive(no == colour);
}

// On the other side, which shakes.
void BattleScene::ShowHit(const std::string& id, const std::string& group, int pos, bool enemy) {
    const auto hit = ShowEffect(id, group, enemy, 500);
    ShowInColour(hit, int(GetAttribute(pos, enemy)));
    Tween::Delay(hit, 0.8f, [hit] { hit->Destroy(); });
    const auto side = (enemy ? CardGround : EnemyObject)->Get<Animator>();
    side->SetEnabled(true);
    side->Play(enemy ? "hit_monstercard" : "hit_enemy");
    WaitAnime(side, Action(side, [side] { side->SetEnabled(false); }));
}

// ---- more damage after an attack, by the attacker's skills
void BattleScene::AddDamage(int pos, int damage, bool enemy) {
    // HP are touched 0.5 + 0.3 = 0.8 seconds after the call.
    constexpr float untilHit = 0.5f;
    WaitSecond(untilHit, Action(this, [=, this] {
        ShowHit("ID_ATK_BOMB", "battle", pos, enemy);
        SoundUISE::PlaySe(SEID::DAMAGE_M);
        WaitSecond(untilImpact, Action(this, [=, this] { Hit(pos, damage, enemy, Attribute::ADD_DAMAGE); }));
    }));
}

// Reduced by what protects the other side, none of which is used up.
void BattleScene::Hit(int pos, int damage, bool enemy, Attribute attribute) {
    const int left = SkillBase::SkillDamageReduceCheck(pos, damage, !enemy, false, int(attribute));
    SpecialObject::SetEffectAttack(left, !enemy);
    SetDamage(left, !enemy, attribute);
}

// ---- HP
// Between two players, each announces the damage that it deals and what it heals; HP change when the server says so.
void BattleScene::SetDamage(int damage, bool enemy, Attribute attribute) {
    const auto blocksHealing = [](auto& state) { return state->skill_kind == SkillBase::SKILL_ID::ACTIVE_INVALIDHEAL; };
    if (attribute == Attribute::CURE && std::ranges::any_of(GetSkillState(enemy), blocksHealing)) return;
    if (!GameSocket::IsNetworkMatch()) return ApplyDamage(damage, enemy, attribute);
    // Each client speaks for damage to the other side and for healing of its own. The remaining
    // cases end here, since the other client announces them; sent by both, they would count twice.
    if (enemy && damage > 0) (*clientSocket)->SendDamage(damage, 0, int(attribute));
    if (!enemy && damage < 0) (*clientSocket)->SendCure(-damage);
}

void BattleScene::UserDamage(const GameSocket::RecvDamageData& packet) {
    const bool isOwn = packet.user_unique_name == UserSaveData::Get().userUniqueName;
    const auto attribute = Attribute(packet.card_hands);
    // Damage strikes the side opposite the sender, a cure helps the sender: own damage of 500
    // gives ApplyDamage(500, true), the other player's cure of 300 gives ApplyDamage(-300, true).
    packet.cure > 0 ? ApplyDamage(-packet.cure, !isOwn, attribute) : ApplyDamage(packet.damage, isOwn, attribute);
}

void BattleScene::ApplyDamage(int damage, bool enemy, Attribute attribute) {
    const auto hp = enemy ? EnemyHp : UserHp;
    const int before = hp->GetCurrentLife();
    if (winnerState != WINNER_STATE::NON || (damage < 0 && before < 1)) return; // too late
    // Keeps only the hit that takes HP from above 0 to below 1, for ShowDecision; later hits on a
    // fallen side don't replace it.
    if (hp->SetUserDamage(damage) < 1 && before > 0) lastHit[enemy] = {damage, attribute};
    if (damage < 0) {
        SpecialObject::SetGaugeAnime(damage, enemy, nullptr, 1);
        BattleVoice::PlayHealVoice(enemy);
    }
    if (damage > 0) {
        SkillBase::SkillDamageHealCheck(0, damage, enemy, int(attribute));
        SkillBase::SkillHpHealCheck(0, enemy);
    }
    DispHpAdvance();
}

// Marks the side that would win now.
void BattleScene::DispHpAdvance() {
    // Shares are compared, not points: 500 of 1000 leads over 800 of 2000. With equal shares
    // neither mark is shown.
    const auto part = [](const HpInfo& hp) { return float(hp.GetCurrentLife()) / float(std::max(1, hp.GetMaxLife())); };
    const float own = part(*UserHp), other = part(*EnemyHp);
    Util::Find(UICanvas, "Gauge_base/gauge_vs1")->SetActive(own > other);
    Util::Find(UICanvas, "Gauge_base/gauge_vs2")->SetActive(own < other);
}

} // namespace Game
