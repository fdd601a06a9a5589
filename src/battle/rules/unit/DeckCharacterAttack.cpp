/*
 * Turns a complete circle into an attack. SetMagicalCircle shows the completion, settles what lies
 * on the place, works out the factors, fires the skill and announces the combination at once; the
 * attack itself is sent half a second later. The circle is emptied before that delay ends, so new
 * cards can already form the next one, and the delayed part checks hand_list before it touches the
 * look. Strength and factors are fixed at completion.
 */
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleVoice.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "framework/util/Util.h"
#include "ui/small/CommonAnimationEvent.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

static constexpr float untilAttack = 0.5f; // seconds after the circle

void DeckCharacter::SetMagicalCircle(int suit, int kind, bool skill) {
    SoundUISE::PlaySe("ID_SE_009");
    ShowCompletion(suit, kind);

    // What lies on the place strikes first, or is taken away.
    const CardList cards = Cards();
    SpecialCard::SpecialStateReleaseCheck(set_pos, set_enemy);
    SpecialCard::SpecialStateAttackCheck(set_pos, set_enemy);
    const double raised = SpecialCard::SpecialStateEffectCheck(set_pos, true, set_enemy) * CircleFactor(cards);
    const double lowered = SpecialCard::SpecialStateEffectCheck(set_pos, false, set_enemy);
    // Sent as whole thousandths with the rest cut off. As 1.4f is slightly below 1.4, a state
    // factor of 1 gives 1399 here, so changing the number type changes the result.
    const int up = int(raised * 1000), down = int(lowered * 1000), strength = attack;
    // A wall stops the attack and the combination, but not the skill, the voice or the animation.
    const bool success = !SpecialCard::SpecialStateCheck(set_pos, SpecialCard::SpecialCardType::Wall, set_enemy);
    if (success) SpecialCard::SpecialAttackCheck(set_pos, set_enemy);

    // A full gauge fires the skill one level stronger.
    const bool fires = skill && !SkillBase::SkillSealCharacterCheck(set_pos, set_enemy, false);
    // Decided once, before the gauge is emptied: a stronger skill costs 100 and forgoes the 10
    // points that any other circle earns after the delay.
    const bool isStronger = fires && spGauge->currentVal >= 100;
    if (isStronger) spGauge->AddVal(-100);
    if (fires) SkillBase::SkillCheck(this, cards, isStronger);
    if (fires && !set_enemy) ++*BattleScene::skill_count;
    SkillBase::SkillSealCardCheck(set_pos, set_enemy, true);
    SkillBase::SkillSealCharacterCheck(set_pos, set_enemy, true);

    BattleVoice::PlayAttackVoice(set_pos, set_enemy, fires);
    AttackAnime(nullptr, nullptr);
    const int player_no = set_enemy ? -1 : 0;
    Tween::Delay(this, untilAttack, [=, this] {
        if (!isStronger) spGauge->AddVal(10);
        if (hand_list.empty()) SetEffectCircle(false); // else the next circle has begun
        // Three waiting cards are a new hand of four that has set its own floor.
        if (hand_list.size() < 3) SetMagicCircleMatAnime(3);
        if (success)
            (*BattleScene::clientSocket)
                ->SendAttack(set_pos, strength, int(GameSocket::SendDataAttack::ATTACK_TYPE::NORMAL_ATTACK), {up, down},
                    player_no);
    });
    if (success) (*BattleScene::clientSocket)->SendAddCombination(set_pos, strength, up, down, player_no);

    // Emptied only now, after the checks and the skill, and specialParamList is rebuilt to match.
    hand_list.clear();
    CheckSpecialCard();
    SpecialCard::SpecialStateRemoveCheck(set_enemy);
    if (success) aura.keptUntil = Clock::Now() + std::chrono::seconds(1); // until it hits, with what it was worth here
}

// The numbers are single-precision ones: both players must come to the same result.
double DeckCharacter::CircleFactor(const CardList& cards) const {
    // A fourth card doesn't count. A run in the unit's own colour is worth 1.4 + 0.1, one colour
    // without a row 1 + 0.1, and a mixed row 1.2.
    const Pattern pattern = PatternOf({cards[0], cards[1], cards[2]});
    const bool isRow = pattern.same || pattern.straight;
    const double factor = isRow ? (pattern.flash ? 1.4f : 1.2f) : 1.f;
    const double bonus = pattern.flash && cards[0]->suit == int(spec->attribute) ? 0.1f : 0.f;
    return factor + bonus;
}

void DeckCharacter::ShowCompletion(int suit, int kind) {
    if (!Effect_mc) return;
    static constexpr const char* lights[] = {"common", "red", "blue", "yellow", "green", "purple"};
    for (int i = 0; i < 6; ++i) Show(Format("Effect_kirakira_{0}", lights[i]), i == suit);

    // Each kind has its own stretch of pictures, with the suit counted from 1: kind 2 in suit 3 is
    // picture 8. Mixed colours share picture 0.
    const int first = kind == 1 ? 0 : kind == 2 ? 5 : 11;
    auto& complete = now_type == 3 ? pictures->comp3_mc_list : pictures->comp4_mc_list;
    Paint("Mc_complete", AtOrNone(complete, suit > 0 ? first + suit : 0));
    if (suit > 0) Paint("Mc_suit", AtOrNone(pictures->suit_list, suit - 1));

    auto effect = Part("McComplete");
    // 0 and 1 are the player's clips, 2 and 3 the opponent's; the odd ones are for a single
    // colour.
    const int clip = (set_enemy ? 2 : 0) + (suit > 0 ? 1 : 0);
    Util::GetComponent<Animator>(effect)->ReplaceClip("Mc_Complete", AtOrNone(pictures->clip_list, clip));
    Play(effect, "Mc_Complete", nullptr);
}

void DeckCharacter::AttackAnime(Action<> end, Action<> next) {
    // Without the icon, neither action is ever called.
    if (!IconMonster) return;
    IconMonster->GetOrAdd<CommonAnimationEvent>()->OnNextStep = std::move(next);
    Play(IconMonster, set_enemy ? "attack_enemy" : "attack_monstercard", {this, [this, end] {
                                                                              IconMonster->Get<Animator>()->SetEnabled(
                                                                                  false);
                                                                              end();
                                                                          }});
}

} // namespace Game
