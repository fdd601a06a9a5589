/*
 * Gives empty bodies to operations of the units, the computer opponent, the gauge and the HP
 * display, so that calls to them link. They touch no state and ignore their arguments; those with
 * a result return a value-initialised one, which is 0 for a number, an empty list or a null
 * pointer. A function may have only one such definition in the program, which is why a line has to
 * go when the real body arrives.
 */
#include "battle/rules/unit/BattleCharacter.h"
#include "battle/rules/unit/DeckCharacter.h"
#include "battle/rules/unit/DeckCharacterParts.h"
#include "battle/rules/unit/EnemyCharacter.h"
#include "battle/rules/unit/EnemyLogic.h"
#include "battle/rules/unit/HpInfo.h"
#include "battle/scene/BattleScene.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

void DeckCharacter::SetCharacter(int character) {}
// Neither `end` nor `next` is called, so a sequence that continues from one of them stops here.
// The same holds for the other bodies below that take an Action.
void DeckCharacter::AttackAnime(Action<> end, Action<> next) {}
void DeckCharacter::ClearHand() {}
auto DeckCharacter::CardDist(int c1, int c2, int dir) -> int {
    return {};
}
auto DeckCharacter::DistCard(int c, int dist) -> int {
    return {};
}
// The list is returned by value and is empty, so a loop over it does nothing.
auto DeckCharacter::Cards() const -> CardList {
    return {};
}
auto DeckCharacter::CheckSkill(Shared<CardData> card) const -> int {
    return {};
}
auto DeckCharacter::CheckSkillHint() const -> CardList {
    return {};
}
void DeckCharacter::CheckSpecialCard() {}
void DeckCharacter::Initialize(AssetResourceManager& assets) {}
void DeckCharacter::SetAnime(Ref<SceneObject> parts, int no, Action<> end) {}
void DeckCharacter::SetPartsAnime(int kind, Action<> end) {}
void DeckCharacter::SetMagicCircleMatAnime(int type, Action<> end) {}
void DeckCharacter::SetEffectAnime(int kind, Action<> end) {}
void DeckCharacter::SetReachAnime(int kind, Action<> end) {}
void DeckCharacter::SetMagicCircleAnime() {}
void DeckCharacter::SetEffectCircle(bool flag) {}
void DeckCharacter::OnCreated() {}
void DeckCharacter::SetUnit(Shared<GameSocket::UserCardData> data, int pos, bool isLeader, int assist_atk, bool enemy) {
}
void DeckCharacter::SkillGauge::Init() {}
// Returns 0 whatever `val` is, and leaves currentVal and maxVal as they were.
auto DeckCharacter::SkillGauge::SetVal(int val, int maxval) -> int {
    return {};
}
auto DeckCharacter::SkillGauge::AddVal(int val) -> int {
    return {};
}
void DeckCharacter::StateIcon::InitStete(AssetResourceManager& assets) {}
void DeckCharacter::StateIcon::SetState(const SpecialCard::StateList& states) {}
void DeckCharacter::StateIcon::UpdateState(const SpecialCard::StateList& states) {}
void DeckCharacter::CharacterParts::InitParts(AssetResourceManager& assets) {}
void DeckCharacter::CharacterParts::SetParts(int kind, int type) {}
void BattleCharacter::SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) {}
void BattleCharacter::SetCard(Shared<CardData> card) {}
void BattleCharacter::CheckHand(Shared<CardData> card) {}
void BattleCharacter::ClearHand() {}
void BattleCharacter::SetMagicalCircle(int suit, int kind, bool skill) {}
void BattleCharacter::SetHandAnime(int hand, Action<> end) {}
void BattleCharacter::SetAttackEffect(double atk_effect) {}
void BattleCharacter::SetParts(int pos, const CardData& card) {}
void EnemyCharacter::SetCharacter(int character) {}
void EnemyCharacter::SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool leader, int assist_atk) {}
void EnemyCharacter::AttackAnime(Action<> end, Action<> next) {}
void EnemyCharacter::SetCard(Shared<CardData> card) {}
void EnemyCharacter::CheckHand(Shared<CardData> card) {}
void EnemyCharacter::SetMagicalCircle(int suit, int kind, bool skill) {}
void EnemyCharacter::SetParts(int pos, const CardData& card) {}
void EnemyCharacter::AddComboList(int monster_id, int damage, bool is_cutin) {}
// A constant 0 still beats the starting -3 in EnemyLogic::SetGroundCardOnAutoPlay, and later zeros
// do not beat the first. The choice then falls on the first slot, at the first usable place in
// shuffled order.
auto EnemyCharacter::CheckHandPoint(const CardData& card) const -> int {
    return {};
}
EnemyLogic::EnemyLogic(Shared<GameSocket> socket) {}
void EnemyLogic::SetWaitTime(int wtime) {}
void EnemyLogic::Init(const std::vector<Ref<EnemyCharacter>>& enemy_list) {}
void EnemyLogic::PlayStart() {}
void EnemyLogic::PlayAuto(bool effect_flag) {}
auto EnemyLogic::GetNextCard() -> std::string {
    return {};
}
// The result is a null pointer, so it has to be tested before it is dereferenced.
auto EnemyLogic::GetCardData(int pos) const -> Shared<CardData> {
    return {};
}
void EnemyLogic::SetCardData(int pos, const CardData& card) {}
auto EnemyLogic::SetGroundCardOnAutoPlay() -> int {
    return {};
}
void HpInfo::InitHpInfo(int max_life, int current_life) {}
// A caller that reads the result as the life that is left sees 0, even after healing.
auto HpInfo::SetUserDamage(int damage) -> int {
    return {};
}
void HpInfo::OnCreated() {}

} // namespace Game
