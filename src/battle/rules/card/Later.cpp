/*
 * Holds bodies without any effect for operations of the special cards, their visuals and the deck.
 * Those with a result return a value-initialized one: a null pointer, false, zero, an empty
 * container or the enum's zero value. No body reads its arguments or touches shared state, so
 * these can be called in any order and before anything is loaded.
 */
#include "battle/rules/card/CardDeck.h"
#include "battle/rules/card/SpecialCard.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"

// What is declared and not written yet. Whoever writes an operation takes its line out.
namespace Game {

// The null pointer is the same answer that the interface gives for a place without a unit, so a
// caller has to test it before it reads the list.
auto SpecialCard::GetSpecialParamList(int pos, bool enemy) -> ParamList* {
    return {};
}
auto SpecialCard::GetSpecialStateList(int pos, bool enemy) -> StateList* {
    return {};
}
// False reads as "no state of this type has acted".
auto SpecialCard::SpecialStateCheck(int pos, SpecialCardType stype, bool enemy) -> bool {
    return {};
}
auto SpecialCard::SpecialStateCheckAll(bool enemy) -> bool {
    return {};
}
// The result is 0.0 and not the neutral factor 1, which matters to whoever multiplies by it.
auto SpecialCard::SpecialStateEffectCheck(int pos, bool up, bool enemy) -> double {
    return {};
}
void SpecialCard::SpecialAttackCheck(int pos, bool enemy, Action<> end) {}
void SpecialCard::SpecialStateMoveCheck(Ref<DeckCharacter> character) {}
void SpecialCard::SpecialStateAttackCheck(int pos, bool enemy, Action<> end) {}
void SpecialCard::SpecialStateReleaseCheck(int pos, bool enemy, Action<> end) {}
void SpecialCard::SpecialStateRemoveCheck(bool enemy) {}
void SpecialCard::Load(AssetResourceManager& assets) {}
// `end` is taken by value and dropped here without a call. The same holds for the other bodies
// that take an `end`, so nothing that hangs on such a callback is started from them.
void SpecialCard::SpecialCardAnim(SpecialCardType stype, bool enemy, Action<> end) {}
void SpecialCard::BombSet(int pos, bool enemy, int anime, Action<> end) {}
void SpecialCard::AttackWall(int pos, bool enemy, int anime, Action<> end, bool sound) {}
void SpecialCard::AttackTrap(int pos, bool enemy, int anime, Action<> end) {}
void SpecialCard::AttackRefresh(int pos, bool enemy, int anime, Action<> end) {}
void SpecialObject::Load(AssetResourceManager& assets) {}
void SpecialObject::Initialize(AssetResourceManager& assets) {}
void SpecialObject::Release() {}
// An empty handle, with no sprite behind it; test it before use.
auto SpecialObject::GetStateImage(SpecialCardType type) -> Shared<Sprite> {
    return {};
}
auto SpecialObject::CardMarkGet(SpecialCardType cardtype) -> Shared<Sprite> {
    return {};
}
void SpecialObject::SetBombObj(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetLockCard(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetWallObj(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetTrapObj(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetLockCharacter(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetRefresh(Ref<SceneObject> obj, int no, bool enemy) {}
void SpecialObject::SetStateIcon(int pos, bool enemy) {}
void SpecialObject::SetAura(int pos, double up, double down, bool enemy, bool trigger) {}
void SpecialObject::SetAura2(int pos, bool enemy) {}
void SpecialObject::SetAmplification(int pos, double up, double down, bool enemy) {}
void SpecialObject::LockCard(int pos, bool enemy, int anime, Action<> end) {}
void SpecialObject::LockCharacter(int pos, bool enemy, int anime, Action<> end) {}
void SpecialObject::SetMagicCircleChange(int pos, bool enemy, int color) {}
void SpecialObject::SetSpGaugeEffect(int pos, bool enemy) {}
// The vector is empty, so a caller may loop over it but must not index into it.
auto SpecialObject::GetEmphasis(int suit, bool enemy) -> std::vector<int> {
    return {};
}
auto SpecialObject::SetEmphasis(const std::vector<int>& param, int suit, bool enemy) -> int {
    return {};
}
void SpecialObject::SetGaugeAnime(int damage, bool enemy, Action<> end, int type) {}
void SpecialObject::SetGaugeState(SpecialCardType stype, bool flag, bool enemy, int count) {}
void SpecialObject::SetEffectAttack(int damage, bool enemy) {}
void SpecialObject::SetPurifyEffect(bool enemy, bool flag) {}
void SpecialObject::SetProbabilityEffect(bool enemy, int type, bool updown, bool onoff) {}
void CardDeck::SetCard(bool start) {}
// The zero value of this enum is `None`, so the roll in `special` has no influence and the answer
// is no special card.
auto CardDeck::SpecialCardDrawCheck(int special, bool enemy, bool start) -> SpecialCard::SpecialCardType {
    return {};
}
auto CardDeck::SpecialCardMarkCheck(const CardData& card, bool enemy, bool start) -> SpecialCard::SpecialCardType {
    return {};
}
auto CardDeck::GetCardName(const CardData& card) -> std::string {
    return {};
}
// Null for whatever name is asked, so the result must be tested before it is dereferenced.
auto CardDeck::GetCardData(const std::string& card_name) -> Shared<CardData> {
    return {};
}
void CardDeck::Init(AssetResourceManager& assets) {}
auto CardDeck::GetCardImage(const CardData* card) -> Shared<Sprite> {
    return {};
}
auto CardDeck::GetSpecialCardImage(const CardData* card) -> Shared<Sprite> {
    return {};
}
void CardDeck::SetCardImage(Ref<CardDeck> deck) {}
void CardDeck::ReleaseCard() {}
void CardDeck::forceEndDrag() {}
void CardDeck::UpdateProgressTime() {}
auto CardDeck::isNoTap() const -> bool {
    return {};
}
void CardDeck::moveTouchCard(bool flag) {}

} // namespace Game
