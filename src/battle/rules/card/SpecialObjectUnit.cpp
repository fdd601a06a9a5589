/*
 * Shows what belongs to a single unit: state icons, the aura of its attack strength, locks,
 * flashes and lit cards. Methods look up the shown unit first and leave the display alone when
 * there is none. The aura keeps itself right: SetAura stores the unit's present worth, and
 * RenewAuras compares it each frame and calls SetAura2 when it has changed. Locks are played on
 * objects that were made beforehand, under the names given there.
 */
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/FieldEffect.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "framework/asset/AssetResourceManager.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- icons of what lies on the position
void SpecialObject::SetEffectCount(const Ref<SceneObject>& obj, int no) {
    // The badge is made at the first count above 0 and then kept, hidden or shown. It gets the
    // name searched for here, so that a second call finds it instead of adding another.
    auto badge = Util::Find(obj, "EffectSkillCounter", false);
    if (!badge && no < 1) return;
    if (!badge) {
        badge = Make("ID_COUNT_01", "count_item", obj);
        badge->SetName("EffectSkillCounter");
    }
    badge->SetActive(no > 0);
    // Counts above 10 share the last picture: 14 gives ID_MC_10.
    if (no > 0)
        Util::FindAndGetComponent<Image>(badge, "Counter_num")->sprite =
            (*battleAssets)->GetAsset<Sprite>(Format("ID_MC_{0}", std::min(no, 10)), "default");
}

// One for each type, with its highest count, in the order in which they came. The player doesn't see traps.
static std::vector<SpecialCard::SpecialCardState> ShownStates(const SpecialCard::StateList& states, bool enemy) {
    using Type = SpecialCard::SpecialCardType;
    // Holds copies, so raising a count here leaves the unit's own states as they are. Poison 2,
    // wall 1, poison 4 becomes poison 4, wall 1.
    std::vector<SpecialCard::SpecialCardState> shown;
    for (auto& state : states) {
        if (state->type == Type::AttackUp || (state->type == Type::Trap && !enemy)) continue;
        const auto found = std::ranges::find(shown, state->type, &SpecialCard::SpecialCardState::type);
        if (found == shown.end())
            shown.push_back(*state);
        else
            found->count = std::max(found->count, state->count);
    }
    return shown;
}

void SpecialObject::SetStateIcon(int pos, bool enemy) {
    const auto unit = FieldEffect::ShownUnit(pos, enemy);
    if (!unit || !unit->unitData) return;
    const auto panel = Util::Find(unit->Object(), "Panel_icon");
    const auto states = ShownStates(unit->specialStateList, enemy);
    // The panel has five icons, so a sixth type isn't shown. Slots beyond the states are hidden,
    // which also clears what an earlier call left there.
    for (size_t no = 0; no < 5; ++no) {
        const auto icon = Util::FindAndGetComponent<Image>(panel, Format("Icon_{0:00}", no + 1));
        icon->Object()->SetActive(no < states.size());
        if (no >= states.size()) continue;
        icon->sprite = GetStateImage(states[no].type);
        // Called for a count of 0 too: the slot may have belonged to another type, whose badge has
        // to go.
        SetEffectCount(icon->Object(), states[no].count);
    }
}

// ---- how strong its attack is
// The cards in a circle don't count yet: the opponent's are a secret.
static DeckCharacter::Factors WorthOf(int pos, bool enemy) {
    // Raising and lowering are kept as two factors, since their product could be 1 and hide that
    // both are at work.
    const auto factor = [=](bool up) {
        return SpecialCard::LastingEffect(pos, up, enemy) * SkillBase::AttackFactor(pos, up, enemy);
    };
    return {factor(true), factor(false)};
}

void SpecialObject::SetAura(int pos, double up, double down, bool enemy, bool trigger) {
    const auto unit = FieldEffect::ShownUnit(pos, enemy);
    if (!unit) return;
    // Stores the lasting worth and not `up` and `down`, because RenewAuras compares with WorthOf.
    // With the passed factors stored, a momentary aura could be replaced in the very next frame.
    unit->aura.worth = WorthOf(pos, enemy);
    const auto aura = Util::FindAndGetComponent<Image>(unit->Object(), "Skill_aura");
    // 1 for up, 2 for down, 3 for both, 0 for none. Factors of 1.5 and 0.8 give 3, so the picture
    // at index 2.
    const int look = (up > 1) + 2 * (down < 1);
    aura->Object()->SetActive(look > 0);
    if (look > 0) aura->sprite = aura_list->at(look - 1);
    if (look > 0 && trigger)
        BattleScene::GetScene()->WaitSecond(1, Action(unit, [=] {
            // Returns to the lasting look after a second, unless keptUntil still holds the aura.
            if (Clock::Now() > unit->aura.keptUntil) SetAura2(pos, enemy); // else its attack does, when it hits
        }));
    else if (const auto player = As<BattleCharacter>(unit))
        player->SetAttackEffect(look > 0 ? up * down : 1);
}

// Passes no trigger, so the call from the timer in SetAura doesn't start another timer.
void SpecialObject::SetAura2(int pos, bool enemy) {
    const auto worth = WorthOf(pos, enemy);
    SetAura(pos, worth.up, worth.down, enemy, false);
}

// What an attack is worth changes with cards, skills, HP and gauges, at any moment. Each unit's aura follows at once.
void SpecialObject::RenewAuras() {
    for (const bool enemy : {false, true})
        for (auto& unit : BattleScene::GetCharacter(enemy)) {
            // While an aura is held for an attack it stays as it is, even if the factors change
            // meanwhile.
            if (!unit || Clock::Now() <= unit->aura.keptUntil) continue;
            // An exact comparison will do, as both sides come from the same calculation. Without
            // it, each aura would be set anew in every frame.
            if (WorthOf(unit->set_pos, enemy) != unit->aura.worth) SetAura2(unit->set_pos, enemy);
        }
}

// A number that rises in front of the unit.
static void FloatFactor(const Ref<SceneObject>& aura, double factor, Color color, float above) {
    const auto text = Util::ResourceLoad<Template>("Text/Value")->Make<Text>(aura->Parent());
    // SetAmplification finds and removes earlier numbers by this name, under the same parent.
    text->Object()->SetName("Factor");
    text->Object()->SetLayer(aura->Layer());
    text->Object()->SetPosition(aura->Position() + Vector3(0, above));
    text->text = Format("x{0:0.00}", factor);
    text->size = 32;
    text->italic = true;
    text->wrap = false;
    text->color = color;
    text->edge = 0.12f;
    text->edgeColor = Color();
    Tween::MoveBy(text->Object(), {0, 40}, 1).OnComplete({text->Object(), &SceneObject::Destroy});
}

void SpecialObject::SetAmplification(int pos, double up, double down, bool enemy) {
    const auto unit = FieldEffect::ShownUnit(pos, enemy);
    // Factors that change nothing leave earlier numbers to finish rising.
    if (!unit || (up <= 1 && down >= 1)) return;
    const auto aura = Util::Find(unit->Object(), "Skill_aura");
    while (const auto last = aura->Parent()->Find("Factor")) last->Destroy(); // it attacks twice
    if (up > 1) FloatFactor(aura, up, {0.93f, 0.06f, 0.12f}, 0);
    // With both shown, the lowering factor stands 32 below the other, so that they don't overlap.
    if (down < 1) FloatFactor(aura, down, {0.08f, 0.3f, 0.95f}, up > 1 ? -32 : 0);
}

// ---- locks
static void SetLock(std::string_view name, int pos, bool enemy, int anime, Action<> end) {
    // Below 1 the lock is hidden and `end` isn't called. The sound belongs to step 1; later steps
    // play without it.
    const FieldEffect lock(pos, enemy, name);
    if (anime < 1) return lock.Hide();
    if (anime == 1) SoundUISE::PlaySe(SEID::SEAL);
    lock.Play("", std::move(end));
}

// The player's place takes no cards then. An empty one never does.
void SpecialObject::LockCard(int pos, bool enemy, int anime, Action<> end) {
    SetLock("Lock_card", pos, enemy, anime, std::move(end));
    const auto scene = BattleScene::GetScene();
    if (!scene || enemy || !BattleScene::Unit(pos, false)) return;
    // The card base and the line are switched together and open again when the lock is hidden.
    // This happens right away, without waiting for the animation.
    scene->CardBaseList.at(pos)->SetActive(anime < 1);
    scene->dummyLine->SetOpen(pos, anime < 1);
}

void SpecialObject::LockCharacter(int pos, bool enemy, int anime, Action<> end) {
    SetLock("Lock_character", pos, enemy, anime, std::move(end));
}

// ---- the circle
void SpecialObject::SetMagicCircleChange(int pos, bool enemy, int color) {
    // These complete the names of objects in the scene, so the spelling must stay as it is there:
    // color 2 looks for "colorChange_bule".
    static constexpr const char* names[] = {"red", "bule", "yellow", "green", "purple"};
    const auto unit = FieldEffect::ShownUnit(pos, enemy);
    if (!unit || color < 1 || color > int(std::size(names))) return;
    const auto flashes = Util::Find(unit->Object(), "OverLayer/circleColorChange");
    const auto flash = Util::Find(flashes, Format("colorChange_{0}", names[color - 1]));
    // The parent has to be active for the flash to be seen. It stays on; HideAfter takes away just
    // the flash.
    flashes->SetActive(true);
    flash->SetActive(true);
    FieldEffect::HideAfter(0.2f, flash);
}

void SpecialObject::SetSpGaugeEffect(int pos, bool enemy) {
    // The opponent's side shows nothing here.
    const auto unit = enemy ? nullptr : FieldEffect::ShownUnit(pos, false);
    if (!unit) return;
    const auto light = Util::Find(unit->Object(), "OverLayer/skillCharge_effect");
    light->SetActive(true);
    BattleScene::GetScene()->WaitAnime(
        Util::GetCompontInChildren<Animator>(light, true), {light, [light] { light->SetActive(false); }});
}

// Gives a flat list that SetEmphasis can read: cards in slots 2 and 4 at position 0 and in slot 1
// at position 3 make 0, 2, 0, 4, 3, 1. Empty positions are passed over.
std::vector<int> SpecialObject::GetEmphasis(int suit, bool enemy) {
    std::vector<int> pairs;
    for (auto& unit : BattleScene::GetCharacter(enemy)) {
        if (!unit) continue;
        for (auto& [slot, card] : unit->hand_list)
            if (card->suit == suit) pairs.insert(pairs.end(), {unit->set_pos, slot});
    }
    return pairs;
}

// Lights up these cards, and tells how many they are. The list may come from the other player.
int SpecialObject::SetEmphasis(const std::vector<int>& param, int suit, bool enemy) {
    int count = 0;
    // Stops before a number without a partner, so an odd length isn't read past its end.
    for (size_t i = 0; i + 1 < param.size(); i += 2) {
        const int pos = param[i], slot = param[i + 1];
        // Pairs without a unit or with a slot outside 1 to 4 are skipped and not counted. With a
        // unit at position 0, the list 0, 2, 3, 5, 1 counts 1: slot 5 is out of range and the last
        // number stands alone.
        if (!BattleScene::Unit(pos, enemy) || slot < 1 || slot > 4) continue;
        // Counted before the shown unit is looked up, so the result doesn't depend on whether a
        // battle is displayed.
        ++count;
        const auto unit = FieldEffect::ShownUnit(pos, enemy);
        if (!unit) continue;
        const auto place = Util::Find(unit->Object(), Format("McParts{0:00}/McParts{0:00}", slot));
        const auto light = Make("ID_EMPHASIZE_01", "emphasize_item", place);
        light->SetActive(true);
        BattleScene::GetScene()->WaitSecond(1, {light, &SceneObject::Destroy});
    }
    return count;
}

} // namespace Game
