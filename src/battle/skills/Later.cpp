/*
 * Gives operations of SkillBase bodies that do nothing, so that code which calls them can be built
 * and run. The void ones change neither their arguments nor the battle, and the others return
 * `{}`, the empty value of their result type: null, false, zero or an empty list. None of them
 * reads an argument, calls another or shares state, so here the order of calls makes no
 * difference. What a caller has to know is how it will take each empty value, as zero or an empty
 * list is not a neutral answer everywhere.
 */
#include "battle/scene/BattleScene.h"
#include "battle/skills/SkillBase.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

// Both arguments are dropped, so a fresh record keeps the defaults of its members: id 0, the name
// "NO SKILL", SKILL_NONE and an empty list of hands.
void SkillBase::SkillData::SkillIdSet(int id, int skill_level) {}
// For a pointer `{}` is null. That is also the answer for a level that no row fits, so a caller
// tests the result before it reads from the row.
auto SkillBase::SkillSetLevel(const SkillData& data) -> const MasterSkillEffectList* {
    return {};
}
// The result is an empty pointer and no state is put on either side. With the return type after
// the name, SkillState is looked up inside SkillBase and needs no prefix.
auto SkillBase::AddState(const SkillData& data, int pos, bool enemy) -> Shared<SkillState> {
    return {};
}
// Answers false for any card at any index, so no hand ever matches through it.
auto SkillBase::HandCheck(const std::string& skill_hand, int idx, const CardData& card, const CardData& card0) -> bool {
    return {};
}
// Zero cards means that no hand of the skill fits, whatever lies in card_list.
auto SkillBase::SkillHandCheck(const SkillData& skill, const CardList& card_list) -> int {
    return {};
}
// The form for several skills does not ask the one for a single skill. It gives zero for an empty
// skill_list and for a filled one alike.
auto SkillBase::SkillHandCheck(const SkillList& skill_list, const CardList& card_list) -> int {
    return {};
}
// Hands back a new, empty CardList and not card_list itself, so a caller that shows hints has none
// to show.
auto SkillBase::SkillHandHint(const SkillData& skill, const CardList& card_list) -> CardList {
    return {};
}
auto SkillBase::SkillHandHint(const SkillList& skill_list, const CardList& card_list) -> CardList {
    return {};
}
// False tells the caller that no skill has fired. The character is not looked at, and neither its
// gauge nor its skills change.
auto SkillBase::SkillCheck(Ref<DeckCharacter> character, const CardList& card_list, bool skill_up) -> bool {
    return {};
}
// The skill comes in by reference and could be written to, but it stays as it was, with its
// val_param and skill_up.
auto SkillBase::SkillCheck(SkillData& skill, const CardList& card_list, bool skill_up, int pos, bool enemy) -> bool {
    return {};
}
void SkillBase::PassiveSkill() {}
void SkillBase::PassiveSkillCheck(Ref<DeckCharacter> dc) {}
// skill_param is taken by value: the call owns its own vector and drops it on return, so the
// caller's values cannot change.
void SkillBase::SkillFunc(int pos, int suit, int skill_no, std::vector<int> skill_param, bool skill_up, bool enemy) {}
void SkillBase::SkillEffect(int pos, bool enemy) {}
// The result is zero even when there is something to add up: an assist_hp of 500 gives 0, not 500.
auto SkillBase::CalcMaxHp(const std::vector<Shared<GameSocket::UserCardData>>& unit_list, int assist_hp) -> int {
    return {};
}
// The caller's arithmetic decides what 0.0f means: added to an attack of 300 it leaves 300, but as
// a factor it makes it 0.
auto SkillBase::AttackEffectCheck(int pos, bool up, bool enemy, bool count) -> float {
    return {};
}
// The damage is only passed in and there is no result, so an attack of any size ends here without
// a further effect.
void SkillBase::AttackAfterCheck(int pos, int damage, bool enemy) {}
// With `count` set, no state is used up either, so asking twice gives 0.0f twice.
auto SkillBase::SpecialBombEffectCheck(int pos, bool enemy, bool count) -> float {
    return {};
}
auto SkillBase::SpecialPoisonEffectCheck(int pos, bool enemy, bool count) -> float {
    return {};
}
// This returns zero and not the damage it was given: 120 goes in and 0 comes out, for each
// attribute and either side.
auto SkillBase::SkillDamageReduceCheck(int pos, int damage, bool enemy, bool count, int attribute) -> int {
    return {};
}
// As above, the damage is not passed through, so a chain of both checks ends at zero too.
auto SkillBase::SkillDamageLimitCheck(int pos, int damage, bool enemy, bool count, int attribute) -> int {
    return {};
}
void SkillBase::SkillHealCheck(int pos, bool up, bool enemy, bool count) {}
// The 0.0f is returned to the caller, and no gauge is changed on the way.
auto SkillBase::SkillSpChargeCheck(int pos, bool enemy, bool count) -> float {
    return {};
}
void SkillBase::SkillDamageHealCheck(int pos, int damage, bool enemy, bool count, int attribute) {}
void SkillBase::SkillHpHealCheck(int pos, int damage, bool enemy, bool count) {}
void SkillBase::SkillSpChargeUpCheck(int pos, bool enemy, bool count) {}
void SkillBase::SkillStartPassiveCheck(int pos, bool enemy, bool count) {}
// False means that the character is not sealed, so a caller goes on as it would without any seal.
auto SkillBase::SkillSealCharacterCheck(int pos, bool enemy, bool count) -> bool {
    return {};
}
// The same answer for cards: no position is reported as sealed, on either side.
auto SkillBase::SkillSealCardCheck(int pos, bool enemy, bool count) -> bool {
    return {};
}
void SkillBase::SkillHandChangeCheck(int pos, bool enemy, bool count) {}
void SkillBase::SkillSealInvokeCheck(int pos, bool enemy, bool count) {}
// The list holds the positions that still take cards. An empty one therefore says that no position
// is open, not that no position is sealed.
auto SkillBase::CheckMagicSeal(bool side) -> std::vector<int> {
    return {};
}
// The type and the colour are not read, and the cards of the circle stay where they are.
void SkillBase::SkillChangeHand(int pos, bool side, int type, int color) {}
// From here on the functions have one signature: the skill's record, the position of the casting
// unit and its side. That lets a pointer to any of them be kept in one table and called in the
// same way. The parameters have no names because the bodies do not use them.
void SkillBase::ActiveAttackUp1(SkillData&, int, bool) {}
void SkillBase::ActiveAttackUp3(SkillData&, int, bool) {}
void SkillBase::ActiveAttackUp5(SkillData&, int, bool) {}
void SkillBase::ActiveAttackUp7(SkillData&, int, bool) {}
void SkillBase::ActiveAddDamage1(SkillData&, int, bool) {}
void SkillBase::ActiveAddDamage3(SkillData&, int, bool) {}
void SkillBase::ActiveCounter1(SkillData&, int, bool) {}
void SkillBase::ActiveCounter2(SkillData&, int, bool) {}
void SkillBase::ActiveDouble(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp1(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp2(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp3(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp4(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp5(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUp6(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityUpAll(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd1(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd2(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd3(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd4(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd5(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityAdd6(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown1(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown2(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown3(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown4(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown5(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDown6(SkillData&, int, bool) {}
void SkillBase::ActiveProbabilityDownAll(SkillData&, int, bool) {}
void SkillBase::ActiveSpecialProtect(SkillData&, int, bool) {}
void SkillBase::ActiveHeal1(SkillData&, int, bool) {}
void SkillBase::ActiveHeal2(SkillData&, int, bool) {}
void SkillBase::ActiveDrain1(SkillData&, int, bool) {}
void SkillBase::ActiveDamageProtect(SkillData&, int, bool) {}
void SkillBase::ActiveDamageLimit(SkillData&, int, bool) {}
void SkillBase::ActiveAddDamageProtect(SkillData&, int, bool) {}
void SkillBase::ActiveCharge1(SkillData&, int, bool) {}
void SkillBase::ActiveChargeAttack(SkillData&, int, bool) {}
void SkillBase::ActiveAttackDown5(SkillData&, int, bool) {}
void SkillBase::ActiveDamageDown2(SkillData&, int, bool) {}
void SkillBase::ActiveHeal3(SkillData&, int, bool) {}
void SkillBase::ActivePrevent3(SkillData&, int, bool) {}
void SkillBase::ActiveAddDamage(SkillData&, int, bool) {}
void SkillBase::ActiveAttackUp8(SkillData&, int, bool) {}
void SkillBase::ActiveInvalidHeal(SkillData&, int, bool) {}
void SkillBase::ActiveAddDamage4(SkillData&, int, bool) {}
void SkillBase::ActiveComboDown(SkillData&, int, bool) {}
void SkillBase::ActiveAttackUp2(SkillData&, int, bool) {}
void SkillBase::ActiveSkillSeal1(SkillData&, int, bool) {}
void SkillBase::ActiveSkillSeal2(SkillData&, int, bool) {}
void SkillBase::ActiveMagicSeal1(SkillData&, int, bool) {}
void SkillBase::ActiveMagicSeal2(SkillData&, int, bool) {}
void SkillBase::ActiveMagicChange1(SkillData&, int, bool) {}
void SkillBase::ActiveMagicChange2(SkillData&, int, bool) {}
void SkillBase::ActiveMagicChange3(SkillData&, int, bool) {}
void SkillBase::ActiveDrain2(SkillData&, int, bool) {}
void SkillBase::ActiveAttackDown1(SkillData&, int, bool) {}
void SkillBase::ActiveAttackDown4(SkillData&, int, bool) {}
void SkillBase::ActiveCharge2(SkillData&, int, bool) {}
void SkillBase::ActiveHandChange4(SkillData&, int, bool) {}
void SkillBase::ActiveHandChange5(SkillData&, int, bool) {}
void SkillBase::ActiveReverseWall(SkillData&, int, bool) {}
// A pre-function is there to choose values before the skill is sent, and val_param holds them.
// With an empty body val_param stays as the caller left it, which is empty in a fresh record.
void SkillBase::PreActiveAttackUp2(SkillData&, int, bool) {}
void SkillBase::PreActiveSkillSeal1(SkillData&, int, bool) {}
void SkillBase::PreActiveSkillSeal2(SkillData&, int, bool) {}
void SkillBase::PreActiveMagicSeal1(SkillData&, int, bool) {}
void SkillBase::PreActiveMagicSeal2(SkillData&, int, bool) {}
void SkillBase::PreActiveMagicChange1(SkillData&, int, bool) {}
void SkillBase::PreActiveMagicChange2(SkillData&, int, bool) {}
void SkillBase::PreActiveMagicChange3(SkillData&, int, bool) {}
void SkillBase::PreActiveDrain2(SkillData&, int, bool) {}
void SkillBase::PreActiveAttackDown1(SkillData&, int, bool) {}
void SkillBase::PreActiveAttackDown4(SkillData&, int, bool) {}
void SkillBase::PreActiveCharge2(SkillData&, int, bool) {}
void SkillBase::PreActiveHandChange4(SkillData&, int, bool) {}
void SkillBase::PreActiveHandChange5(SkillData&, int, bool) {}
void SkillBase::PreActiveReverseWall(SkillData&, int, bool) {}
// These keep the signature of the fired ones, so the caller needs no second kind of call for
// skills that act from the start.
void SkillBase::PassiveAttackUp1(SkillData&, int, bool) {}
void SkillBase::PassiveAttackUp2(SkillData&, int, bool) {}
void SkillBase::PassiveAddDamage(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp1(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp2(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp3(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp4(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp5(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUp6(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityUpAll(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown1(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown2(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown3(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown4(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown5(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDown6(SkillData&, int, bool) {}
void SkillBase::PassiveProbabilityDownAll(SkillData&, int, bool) {}
void SkillBase::PassiveSpecialEffectUp1(SkillData&, int, bool) {}
void SkillBase::PassiveSpecialEffectUp2(SkillData&, int, bool) {}
void SkillBase::PassiveSkillSeal1(SkillData&, int, bool) {}
void SkillBase::PassiveSkillSeal2(SkillData&, int, bool) {}
void SkillBase::PassiveHandSeal1(SkillData&, int, bool) {}
void SkillBase::PassiveHandSeal2(SkillData&, int, bool) {}
void SkillBase::PassiveHeal1(SkillData&, int, bool) {}
void SkillBase::PassiveHeal2(SkillData&, int, bool) {}
void SkillBase::PassiveHpMaxUp1(SkillData&, int, bool) {}
void SkillBase::PassiveHpMaxUp2(SkillData&, int, bool) {}
void SkillBase::PassiveDrain1(SkillData&, int, bool) {}
void SkillBase::PassiveDrain2(SkillData&, int, bool) {}
void SkillBase::PassiveHeal3(SkillData&, int, bool) {}
void SkillBase::PassiveAttackDown(SkillData&, int, bool) {}
void SkillBase::PassiveDamageDown(SkillData&, int, bool) {}
void SkillBase::PassiveChargeUp(SkillData&, int, bool) {}
void SkillBase::PassiveDeckSpecial(SkillData&, int, bool) {}
void SkillBase::PassiveRandomWall(SkillData&, int, bool) {}
void SkillBase::PassiveHeal4(SkillData&, int, bool) {}
void SkillBase::PassiveAttackUp3(SkillData&, int, bool) {}
void SkillBase::PassiveAddDamage2(SkillData&, int, bool) {}
void SkillBase::PassiveAttackGuard(SkillData&, int, bool) {}
void SkillBase::PassiveAttackDown2(SkillData&, int, bool) {}
void SkillBase::PassiveDamageDown2(SkillData&, int, bool) {}
void SkillBase::PassiveAddDamage4(SkillData&, int, bool) {}
void SkillBase::PassiveComboDown(SkillData&, int, bool) {}
void SkillBase::PassiveInvalidRelease(SkillData&, int, bool) {}
void SkillBase::LeaderAttackUp(SkillData&, int, bool) {}
void SkillBase::PrePassiveSkillSeal1(SkillData&, int, bool) {}
void SkillBase::PrePassiveSkillSeal2(SkillData&, int, bool) {}
void SkillBase::PrePassiveHandSeal1(SkillData&, int, bool) {}
void SkillBase::PrePassiveHandSeal2(SkillData&, int, bool) {}
void SkillBase::PrePassiveDeckSpecial(SkillData&, int, bool) {}
void SkillBase::PrePassiveRandomWall(SkillData&, int, bool) {}
// Both maps are empty, as no initialiser is given. A `find` in them ends at `end()` for any id,
// `at` throws, and `[]` does not compile on a const map.
const std::map<SkillBase::SKILL_ID, SkillBase::SKILL_FUNC*> SkillBase::skill_func_list, SkillBase::skill_prefunc_list;

} // namespace Game
