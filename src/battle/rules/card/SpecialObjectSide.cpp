/*
 * Shows what happens to a whole side: damage numbers, changes at the HP bars, the state icons on
 * the gauge panel, and signs for changed card odds. Numbers are clones of hidden patterns;
 * PlayOnce runs each one, gives it a free place in its side's row and destroys it at the end.
 * Panel icons and odds signs are lasting objects that get switched on and off, and their active
 * flags are the state that later calls read.
 */
#include "battle/rules/card/FieldEffect.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/scene/BattleScene.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- numbers that pop up
static void ShowNumber(const Ref<SceneObject>& popup, std::string_view text, int number) {
    Util::FindAndGetComponent<Text>(popup, text)->text = std::to_string(number);
}

// It is a copy, and goes when it has played. Returns its place in the row.
int SpecialObject::PlayOnce(const Ref<SceneObject>& popup, PopupRow& row, Action<> end) {
    // The popup is a clone of a hidden pattern, so it has to be switched on, and so does the child
    // that carries the animator, before the animation is waited for.
    popup->SetActive(true);
    const auto animator = Util::GetCompontInChildren<Animator>(popup, true);
    animator->Object()->SetActive(true);
    // The lowest free place: with 0, 1 and 2 taken and 1 gone again, the next number gets 1.
    const int place = row.Enter();
    BattleScene::GetScene()->WaitAnime(animator, Action(holdsAll, [popup, row = &row, place, end] {
        // The place is free before `end` runs, so a number started from there can take it.
        row->Leave(place);
        popup->Destroy();
        end();
    }));
    return place;
}

// Those that still stand there make room for the next one. They line up side by side: a second line would end behind
// the header.
static void MakeRoom(const Ref<SceneObject>& numbers, float height) {
    // `most` limits the whole line and also serves as the limit when a text is measured; `gap` is
    // added to each text before scaling.
    constexpr float seconds = 0.12f, usual = 0.55f, most = 940, gap = 90;
    std::vector<std::pair<Ref<SceneObject>, float>> row; // with the width of each
    float width = 0;
    for (size_t i = 0; i < numbers->ChildCount(); ++i)
        if (const auto number = numbers->Child(i); number && number->IsActiveSelf()) {
            row.emplace_back(number, Util::FindAndGetComponent<Text>(number, "HP Text")->PreferredSize(most).x + gap);
            width += row.back().second;
        }
    // Two numbers of 250 with their gaps make 500, and 275 at the usual size, which fits. Eight
    // make 2000, which would be 1100, so the size drops to 0.47 and the line is 940 wide. With
    // none, the width is 0 and the usual size is taken, so nothing is divided by zero.
    const float size = width * usual > most ? most / width : usual;
    // The line is centred on 0. For two of 250, the centres lie at -125 and 125 before scaling,
    // and at -68.75 and 68.75 after it.
    float left = -width / 2;
    for (auto& [number, own] : row) {
        Tween::Move(number, Vector2((left + own / 2) * size, height), seconds);
        Tween::Scale(number, size, seconds);
        left += own;
    }
}

void SpecialObject::SetEffectAttack(int damage, bool enemy) {
    const auto pattern = (*effect_obj)[enemy];
    if (!pattern) return;
    // Has to come before the clone is made, or the new number would be moved into the line as
    // well. The older ones go 150 further out than where the new one appears.
    MakeRoom(pattern->Parent(), enemy ? 650 : -500);
    const auto popup = pattern->Clone(pattern->Parent());
    for (const char* layer : {"HP Text", "Rim"}) ShowNumber(popup, layer, damage);
    const int place = PlayOnce(popup, (*hits)[enemy], nullptr);
    // Hits that run at once stand 20 apart; the eleventh starts over at 0.
    popup->SetPosition(Vector2(float(place % 10 * 20), enemy ? 500 : -350));
}

// ---- at the HP bars: a drain (type 2), healing, or else poison
void SpecialObject::PopUpAtBar(bool enemy, size_t kind, std::string_view text, int number, Action<> end) {
    const auto pattern = (enemy ? enemy_gauge_list : user_gauge_list)->at(kind);
    const auto popup = pattern->Clone(pattern->Parent());
    ShowNumber(popup, text, number);
    const int place = PlayOnce(popup, (*bars)[enemy], std::move(end)), room = enemy ? 3 : 5; // along the bar
    // Whole-number division picks the line. Place 5 of the player starts the second line, at 0 and
    // 34; place 4 of the opponent, with three to a line, lies at 96 and -34.
    const int line = place / room * (enemy ? -34 : 34); // the next one lies towards the field
    Util::Find(popup, "OverLayer")->SetPosition(Vector2(float(place % room * 96), float(line)));
}

void SpecialObject::SetGaugeAnime(int damage, bool enemy, Action<> end, int type) {
    // Indices into the gauge lists. 0 and 2 are left out, as SetGaugeState uses those.
    enum { poison = 1, cure = 3, drain = 4 };
    // Both lists are filled and emptied together, so one test is enough. `end` is still called, so
    // that whoever waits for it goes on.
    if (user_gauge_list->empty()) return end();
    if (type == 2) {
        SoundUISE::PlaySe(SEID::HP_DRAIN);
        // A drain appears at the other side's bar. The sign is turned here and for healing, so a
        // damage of -120 reads 120.
        PopUpAtBar(!enemy, drain, "HPText_poison", -damage, std::move(end));
    } else if (damage < 0) {
        if (type == 1) SoundUISE::PlaySe(SEID::HP_UP);
        PopUpAtBar(enemy, cure, "HPText_cure", -damage, std::move(end));
    } else {
        // A damage of 0 also ends up here and shows as 0.
        SoundUISE::PlaySe(SEID::HP_DOWN);
        PopUpAtBar(enemy, poison, "HPText_poison", damage, std::move(end));
    }
}

void SpecialObject::SetGaugeState(SpecialCardType stype, bool flag, bool enemy, int count) {
    const auto& gauges = *(enemy ? enemy_gauge_list : user_gauge_list);
    if (gauges.empty()) return;
    const auto &panel = gauges[0], &purge = gauges[2];
    // Sets picture and visibility in one go and returns the icon's object, so that a count can be
    // put on it.
    const auto show = [&](std::string_view name) {
        const auto icon = Util::FindAndGetComponent<Image>(panel, name);
        icon->sprite = GetStateImage(stype);
        icon->Object()->SetActive(flag);
        return icon->Object();
    };
    switch (stype) {
    case SpecialCardType::InvalidRelease: show("Icon_03"); break;
    case SpecialCardType::InvalidHeal: SetEffectCount(show("Icon_02"), count); break;
    case SpecialCardType::Poison:
        // When poison ends, the cure animation plays once over the panel and is then hidden, not
        // destroyed, for the next time.
        if (!flag && panel->IsActiveSelf()) {
            purge->SetActive(true);
            const auto animator = Util::GetCompontInChildren<Animator>(purge, true);
            BattleScene::GetScene()->WaitAnime(animator, {holdsAll, [purge] { purge->SetActive(false); }});
        }
        show("Icon_01");
        break;
    default: return;
    }
    panel->SetActive(true);
}

// ---- the rest
void SpecialObject::SetPurifyEffect(bool enemy, bool flag) {
    const auto scene = BattleScene::GetScene();
    if (!scene) return;
    const auto light =
        enemy ? Util::Find(scene->EnemyObject, "EnemyPurify") : Util::Find(scene->UserObject, "UserPurify");
    // Switching off hides it at once; switching on also sets the time after which it goes by
    // itself.
    light->SetActive(flag);
    if (flag) FieldEffect::HideAfter(3, light);
}

// What skills have done to the odds of the special cards, beside the hand. One sign stands for all of them together.
void SpecialObject::SetProbabilityEffect(bool enemy, int type, bool updown, bool onoff) {
    static constexpr std::array names = {"Bomb", "Poison", "Wall", "Trap", "ATKup", "ATKdown"};
    const auto scene = BattleScene::GetScene();
    if (!scene || type < 1 || type > int(names.size())) return;
    const auto hand = Util::Find(scene->UICanvas, enemy ? "CardDeck_enemy" : "CardDeck");
    // Up and down have separate signs, so a change to one leaves the other as it is.
    const auto sign = [&](const char* name) {
        return Util::Find(hand, Format("SpecialCardOddsEffect/Odds{0}_{1}", updown ? "Up" : "Down", name));
    };
    const auto all = sign("All");
    // While the common sign is shown the single ones are hidden, so each type counts as on then.
    const auto isOn = [&](const char* name) { return all->IsActiveSelf() || sign(name)->IsActiveSelf(); };
    if (isOn(names[size_t(type - 1)]) == onoff) return;
    std::array<bool, names.size()> on;
    // All six are read before any sign is changed, since isOn looks at the signs themselves.
    std::ranges::transform(names, on.begin(), isOn);
    on[size_t(type - 1)] = onoff;
    // With five on, the sixth brings up "All" and hides the single signs. If Poison is then
    // switched off, "All" goes and the other five come back.
    const bool areAllOn = !std::ranges::count(on, false);
    all->SetActive(areAllOn);
    for (size_t i = 0; i < names.size(); ++i) sign(names[i])->SetActive(on[i] && !areAllOn);
}

} // namespace Game
