/*
 * Registers the prefabs and pictures of card and skill effects, builds them once the scene stands,
 * and hands out small sprites by card type. Load has to come first, since it keeps the asset
 * manager that Make draws on. Initialize then fills the sprite lists and, for both sides, the
 * gauges and the damage number that later gets copied; Release empties them again. The setters for
 * each place hang hidden objects under a unit and give them fixed names, by which they can be
 * found when an effect is to play.
 */
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Sprite.h"
#include "framework/asset/AssetResourceManager.h"

using Kesh::Util;

namespace Game {

// ---- what it needs
void SpecialObject::Load(AssetResourceManager& assets) {
    // Make asks by id and group, so both have to match the literals at its calls. The file becomes
    // a path: "Skill_bom" gives "/Archive/Battle/@Prefab/Skill/Skill_bom.template".
    static constexpr struct {
        const char *group, *id, *file;
    } templates[] = {
        {"gauge_item", "ID_GAUGE_01", "Effect_icon_gauge"},
        {"gauge_item", "ID_GAUGE_02", "Effect_poison_gauge"},
        {"gauge_item", "ID_GAUGE_03", "Effect_delete_gauge"},
        {"gauge_item", "ID_GAUGE_04", "Effect_cure_gauge"},
        {"gauge_item", "ID_GAUGE_05", "Effect_blood_gauge"},
        {"bomb_item", "ID_BOMB_01", "Skill_bom"},
        {"bomb_item", "ID_BOMB_02", "Skill_bom_enemy"},
        {"count_item", "ID_COUNT_01", "EffectSkillCounter"},
        {"special_item", "ID_WALL_01", "Effect_wall"},
        {"special_item", "ID_TRAP_01", "Effect_trap"},
        {"special_item", "ID_REFRESH_01", "Effect_deletesmoke"},
        {"skill_item", "ID_LOCK_01", "effect_lock_card"},
        {"skill_item", "ID_LOCK_02", "effect_lock_charactor"},
        {"emphasize_item", "ID_EMPHASIZE_01", "Effect_partsaura_red"},
        {"effect_item", "ID_EFFECT_01", "effect_attackPoint"},
    };
    for (auto& [group, id, file] : templates)
        assets.AddAsset(id, Format("/Archive/Battle/@Prefab/Skill/{0}.template", file), group);
    // Counted up before use, so the three get ID_AURA_01 to ID_AURA_03. SetAura picks by this
    // order: up, down, both.
    int no = 0;
    for (const char* aura : {"aura_atkup", "aura_atkdown", "aura_atkup_down"})
        assets.AddAsset(
            Format("ID_AURA_{0:00}", ++no), Format("/Archive/Battle/@Atlas/aura/{0}.png", aura), "aura_item");
    battleAssets = &assets;
}

// The ids count from 1, so picture n ends up at index n - 1. Entry and SetAura subtract that 1
// again.
static std::vector<Shared<Sprite>> Sprites(
    const AssetResourceManager& assets, std::string_view ids, int count, const std::string& group) {
    std::vector<Shared<Sprite>> list;
    for (int no = 1; no <= count; ++no) list.push_back(assets.GetAsset<Sprite>(Format(ids, no), group));
    return list;
}

void SpecialObject::Initialize(AssetResourceManager& assets) {
    icon_list = Sprites(assets, "ID_STATE_ICON{0:00}", 10, "default");
    mark_list = Sprites(assets, "ID_SPC_{0:00}", 8, "default");
    aura_list = Sprites(assets, "ID_AURA_{0:00}", 3, "aura_item");
    const auto scene = BattleScene::GetScene();
    for (bool enemy : {false, true}) {
        auto& gauges = *(enemy ? enemy_gauge_list : user_gauge_list);
        const auto holder = Util::Find(scene->UICanvas, enemy ? "EffectGauge_enemy" : "EffectGauge_user");
        // SetGaugeAnime and SetGaugeState pick from these lists by index, 0 to 4, so the gauges
        // have to come in the order of their ids. They are appended: without a Release before a
        // second run, the indices would still lead to the old objects.
        for (auto& [id, path] : *assets.GetAssetList("gauge_item")) gauges.push_back(Make(id, "gauge_item", holder));
        (*effect_obj)[enemy] =
            Make("ID_EFFECT_01", "effect_item", Util::Find(scene->Object(), enemy ? "EnemyNumbers" : "UserNumbers"));
        // Needs the gauges and icon_list from above. The panel is still hidden here, so no cure
        // animation plays; the call hides the poison icon and then shows the panel itself.
        SetGaugeState(SpecialCardType::Poison, false, enemy, 0);
    }
}

// Empty lists and a null effect_obj are what SetGaugeAnime, SetGaugeState and SetEffectAttack test
// for, so after this they do nothing but call `end` where they have one.
void SpecialObject::Release() {
    for (auto* list : {&icon_list, &mark_list, &aura_list}) (*list)->clear();
    for (auto* list : {&user_gauge_list, &enemy_gauge_list}) (*list)->clear();
    *effect_obj = {};
    *hits = *bars = {};
}

// Hidden, and in its parent's layer.
Ref<SceneObject> SpecialObject::Make(const std::string& id, const std::string& group, const Ref<SceneObject>& parent) {
    const auto made = (*battleAssets)->GetAsset<Template>(id, group)->Make(parent);
    made->SetLayerOfAll(parent->Layer());
    // Callers that want it seen at once must activate it themselves, as SetEmphasis and
    // SetEffectCount do.
    made->SetActive(false);
    return made;
}

// ---- small pictures; 0 for a type without one
static Shared<Sprite> Entry(const std::vector<Shared<Sprite>>& list, std::initializer_list<int> numbers, int type) {
    // The type is the index into `numbers`, and the number found there counts from 1. A type
    // outside the table, or a list that is still empty, gives null instead of reading past the
    // end.
    const int number = type >= 0 && type < int(numbers.size()) ? numbers.begin()[type] : 0;
    return number > 0 && number <= int(list.size()) ? list[number - 1] : nullptr;
}

// Type 1 leads to number 5, which is ID_STATE_ICON05 at index 4. A new type needs its number added
// at the end here.
Shared<Sprite> SpecialObject::GetStateImage(SpecialCardType type) {
    return Entry(icon_list, {0, 5, 4, 6, 7, 1, 2, 8, 9, 10}, int(type));
}

// Has its own numbering, apart from the state icons: type 3 gives ID_SPC_07. Types 8 and 9 have a
// state icon but no mark, so they give null.
Shared<Sprite> SpecialObject::CardMarkGet(SpecialCardType cardtype) {
    return Entry(mark_list, {0, 1, 2, 7, 4, 5, 6, 8}, int(cardtype));
}

// ---- what stands ready at each place
void SpecialObject::SetBombObj(Ref<SceneObject> obj, int no, bool enemy) {
    // The first row is the player's, the second the opponent's. `no` is used as an index
    // unchecked, so it must lie from 0 to places - 1.
    static constexpr float tilts[2][SpecialCard::places] = {{0, -2.6f, 0, 2.6f, 0}, {-9.5f, -3, 0, 3, 9.5f}};
    const auto bomb =
        Make(enemy ? "ID_BOMB_02" : "ID_BOMB_01", "bomb_item", Util::Find(obj, "Effect_skill/Panel_skill"));
    // Both sides get the same name though their prefabs differ, so a search needs no side.
    bomb->SetName("Skill_bom");
    bomb->SetPosition(BombPlace(enemy));
    bomb->SetAngles({0, 0, tilts[enemy][no]});
    if (enemy) bomb->SetScale({1.6f, 1.6f, 1});
}

namespace {
struct Spot {
    Vector2 at, scale;
};
} // namespace

// The name replaces the prefab's own. SetLock looks for "Lock_card" and "Lock_character", so a
// change there has to be made in both places.
static void PutInFront(const Ref<SceneObject>& unit, const char* id, const char* group, const char* name, Spot spot) {
    const auto made = SpecialObject::Make(id, group, Util::Find(unit, "Effect_skill/Panel_skill/Canvas_fronteffect"));
    made->SetName(name);
    made->SetPosition(spot.at);
    made->SetScale({spot.scale.x, spot.scale.y, 1});
}

void SpecialObject::SetLockCard(Ref<SceneObject> obj, int no, bool enemy) {
    PutInFront(obj, "ID_LOCK_01", "skill_item", "Lock_card",
        enemy ? Spot{{0, -228}, {1.7f, 1.7f}} : Spot{{0, 108}, {1.2f, 1.2f}});
}

void SpecialObject::SetWallObj(Ref<SceneObject> obj, int no, bool enemy) {
    PutInFront(obj, "ID_WALL_01", "special_item", "Skill_wall",
        enemy ? Spot{{-3, -356}, {1.7f, 1.7f}} : Spot{{1.2f, 222.5f}, {1.2f, 1.2f}});
}

void SpecialObject::SetTrapObj(Ref<SceneObject> obj, int no, bool enemy) {
    PutInFront(obj, "ID_TRAP_01", "special_item", "Skill_trap",
        enemy ? Spot{{0, -225.5f}, {1.7f, 1.7f}} : Spot{{0, 108}, {1.2f, 1.2f}});
}

void SpecialObject::SetLockCharacter(Ref<SceneObject> obj, int no, bool enemy) {
    PutInFront(obj, "ID_LOCK_02", "skill_item", "Lock_character",
        enemy ? Spot{{0, -9}, {1.43f, 1.33f}} : Spot{{0, -64.5f}, {1, 1}});
}

void SpecialObject::SetRefresh(Ref<SceneObject> obj, int no, bool enemy) {
    // Keeps the position and scale of its prefab, unlike the others.
    Make("ID_REFRESH_01", "special_item", Util::Find(obj, "Effect_skill/Panel_skill"))->SetName("Skill_refresh");
}

} // namespace Game
