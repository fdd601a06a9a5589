/*
 * Draws a unit and its circle: pictures, texts, animations and the label of a hand. The methods
 * reach parts of the look by path through Part, which gives none for a unit without
 * Combinations4Base, so that Show, Write, Paint and Play then do nothing. SetLook has to run
 * before the circle is used, as it finds the floor and the glow and sets up the gauge. Pictures
 * are shared by all units, from Initialize until Release.
 */
#include "app/scene/SceneBaseTask.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

// SetPartsAnime takes an index into this list, so the order must stay. Put passes 1, 2 or 3 for
// the card's slot, 7 when a third card begins a hand of four and 12 when the fourth completes it;
// 0 resets.
static constexpr const char* mc_anime_list[] = {"Start", "McParts1", "McParts2", "McParts3", "McParts2_right",
    "McParts3_right", "McParts2_to04_bottom", "McParts3_to04", "McParts3_bottom_right", "McParts3_to04_right",
    "McParts4", "McParts4_right", "McParts4_complete"};
// Also used by index: Join plays 2, BeginFour 4, and SetReachAnime 9 to start the glow and 10 to
// end it.
static constexpr const char* effect_anime_list[] = {"Start", "Accessory1", "Accessory1_end", "Accessory2",
    "Accessory2_end", "Accessory1_right", "Accessory1_right_end", "Accessory2_right", "Accessory2_right_end",
    "Accessary_reach", "Accessary_reach_end"};

void DeckCharacter::Initialize(const AssetResourceManager& assets) {
    // unit_image_list must be filled by now, as it is handed to the loading.
    pictures->Load(assets, BattleScene::unit_image_list);
}

void DeckCharacter::Release() {
    pictures = UnitPictures();
}

// ---- parts of the look
Ref<SceneObject> DeckCharacter::Part(std::string_view path) const {
    return Combinations4Base ? Util::Find(Object(), path) : nullptr;
}

void DeckCharacter::Show(std::string_view path, bool flag) const {
    if (auto part = Part(path)) part->SetActive(flag);
}

void DeckCharacter::Write(std::string_view path, std::string text) const {
    if (auto part = Part(path)) Util::GetComponent<Text>(part)->text = std::move(text);
}

void DeckCharacter::Paint(std::string_view path, const Shared<Sprite>& sprite) const {
    if (auto part = Part(path)) Util::GetComponent<Image>(part)->sprite = sprite;
}

void DeckCharacter::Play(const Ref<SceneObject>& part, std::string_view state, Action<> end) const {
    // Without a part `end` is dropped, not called, so nothing essential may depend on it.
    if (!part) return;
    auto animator = Util::GetComponent<Animator>(part);
    // Some animations switch their animator off when they end, so it is switched on again for each
    // play.
    animator->SetEnabled(true);
    animator->Play(state);
    if (end) BattleScene::GetScene()->WaitAnime(animator, std::move(end));
}

// ---- the unit takes its place
void DeckCharacter::OnCreated() {
    if (!Combinations4Base) return;
    SetPartsAnime(0, nullptr);
    Combinations4Base->SetAngles({0, 0, -Object()->Angles().z}); // upright, whatever the place's tilt
}

int DeckCharacter::Colour() const {
    // Attributes count from 1: 1 gives 0 and 5 gives 4. A 6 would wrap to 0.
    return (int(spec->attribute) - 1) % 5;
}

void DeckCharacter::SetLook() {
    SetCharacter(spec->imageId);
    Paint("Monstarflame", AtOrNone(set_enemy ? pictures->enemy_flame_list : pictures->flame_list, Colour()));
    for (int rarity = 1; rarity <= 5; ++rarity) Show(Format("Rarity{0}", rarity), rarity == int(spec->rarity));
    // These two are found by path here; until then SetMagicCircleAnime and SetEffectCircle do
    // nothing.
    MagicCircleMat = Part("MagicCircleMat");
    Effect_circle = Part("Effect_circle_red");
    Paint("MagicCircleMat_design", AtOrNone(pictures->parts_icon_list, Colour()));

    auto gauge = set_enemy ? Effect_mc : Part("SPGauge");
    // The unit itself carries the gauge when there is no better place, so SetCard and
    // SetMagicalCircle can use spGauge without a test.
    spGauge = (gauge ? gauge : Object())->GetOrAdd<SkillGauge>();
    spGauge->Init();
    spGauge->SetVal(0, 100);
}

void DeckCharacter::SetCharacter(int character) {
    auto& sizes = set_enemy ? pictures->character_s_list : pictures->character_m_list;
    // An id of 0 or below leaves the old picture in place but is still recorded.
    if (character > 0 && MonsterIcon) MonsterIcon->sprite = pictures->At(sizes, character);
    character_id = character;
}

void DeckCharacter::ShowEmptyPlace() const {
    auto scene = BattleScene::GetScene();
    if (!scene) return;
    const char* mark =
        set_enemy ? "UI_BgDeco_enemy/UI_enemy_framedeco{0}/Empty" : "UI_BgDeco_user/UI_user_framedeco{0}/Empty";
    // The mark belongs to the scene and not to the unit, which SetDeckCard switches off next.
    // Places count from 1 there, so set_pos 0 is frame 1.
    Util::Find(scene->Object(), Format(mark, set_pos + 1))->SetActive(true);
}

// ---- the circle
void DeckCharacter::SetParts(int pos, const CardData& card) {
    const std::string slot = Format("McParts{0:00}", pos), colour = slot + "/" + slot;
    // Three pictures in a row for each suit: suit 2 uses 3, 4 and 5.
    const int first = 3 * (card.suit - 1);
    Paint(colour, AtOrNone(pictures->mc_parts, first));
    Paint(colour + "/Effect_lare1", AtOrNone(pictures->mc_parts, first + 1));
    Paint(colour + "/Effect_lare2", AtOrNone(pictures->mc_parts, first + 2));
    Paint(slot + "/McParts_num", AtOrNone(pictures->mc_list, card.no));
    // The loop ends only when Find gives none, so a destroyed light must no longer be found.
    if (const auto place = Part(colour)) // each skill that counted the last card has left its light
        while (const auto emphasis = place->Find("Emphasis")) emphasis->Destroy();

    // What the opponent's cards can do is a secret.
    const auto mark = set_enemy ? nullptr : SpecialObject::CardMarkGet(card.SpecialType());
    Show(slot + "/OverLayer_slill", bool(mark));
    if (mark) Paint(slot + "/OverLayer_slill/McParts_skill", mark);
}

void DeckCharacter::SetPartsAnime(int kind, Action<> end) {
    Play(McParts, mc_anime_list[kind], std::move(end));
}

void DeckCharacter::SetMagicCircleMatAnime(int type) {
    auto floor = Part("MagicCircleMatDeco");
    if (!floor) return;
    auto animator = Util::GetComponent<Animator>(floor);
    // The two flags are kept opposite, so both are written each time; whatever isn't 3 counts as
    // four.
    animator->SetBool("for3parts", type == 3);
    animator->SetBool("for4parts", type != 3);
}

void DeckCharacter::SetEffectAnime(int kind, Action<> end) {
    Play(Part("Effect_accessory"), effect_anime_list[kind], std::move(end));
}

// The glow of a circle that waits for its last card. A kind below 1 ends it.
void DeckCharacter::SetReachAnime(int kind) {
    auto effect = Part("Effect_accessory");
    if (effect && kind > 0) {
        // The glow takes the place of the plain circle light, and its clip has to be exchanged
        // before the state is played below.
        SetEffectCircle(false);
        Util::GetComponent<Animator>(effect)->ReplaceClip("Effect_reach01", AtOrNone(pictures->reach_clip_list, kind));
    }
    Play(effect, effect_anime_list[kind > 0 ? 9 : 10], nullptr);
}

void DeckCharacter::SetMagicCircleAnime() {
    if (!MagicCircleMat) return;
    auto animator = Util::GetComponent<Animator>(MagicCircleMat);
    animator->SetEnabled(true);
    // The animator runs once and is then switched off, until the next call enables it.
    BattleScene::GetScene()->WaitAnime(animator, Action(animator, [animator] { animator->SetEnabled(false); }));
}

void DeckCharacter::SetEffectCircle(bool flag) {
    if (Effect_circle) Effect_circle->SetActive(flag);
}

void DeckCharacter::SetHandAnime(int hand, Action<> end) {
    auto scene = BattleScene::GetScene();
    if (!scene) return;
    // Each hand gets a label of its own, so two in quick succession don't disturb each other. It
    // destroys itself after its animation, before `end` is called.
    auto label = scene->task->assetResourceManager->Instantiate<SceneObject>("ID_ATK_HAND", "battle");
    Util::AddChildIdentity(Object(), label);
    label->SetPosition({0, -57, 0});
    for (const char* picture : {"attack", "attack_light"})
        Util::FindAndGetComponent<Image>(label, picture)->sprite = AtOrNone(pictures->hand_spr_list, hand);
    Play(label, "attack_technicalname", {label, [label, end] {
                                             label->Destroy();
                                             end();
                                         }});
}

} // namespace Game
