/*
 * Gathers attacks of one colour into chains and lets finished chains strike as combinations.
 * AddComboList fills a side's open chain in comboWait; EndCombo closes it, moves its places to
 * `closed` and sends it off. RecvCombination takes the announcement into `announced`, and after
 * the wait a second packet makes it hit through CombinationAttack, unless a combination of the
 * other side has met it before. The lit units are worked out anew from these three stores, so
 * CombinationAttackChance has to follow a change to them.
 */
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleVoice.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "ui/sound/SoundUISE.h"

using Kesh::Util;

namespace Game {

// ---- who can join a chain
ATTRIBUTE BattleScene::GetAttribute(int pos, bool enemy) const {
    const auto unit = Unit(pos, enemy);
    return unit ? unit->spec->attribute : ATTRIBUTE::NONE;
}

// 0: nothing happens; 1: it begins a chain; 2: it joins; 3: and completes it; -1: it ends the open one.
int BattleScene::CheckCombo(int pos, bool enemy) const {
    // With three red units on a side, the first gives 1, the second 2 (3 is not 1 + 1) and the
    // third 3 (3 is 2 + 1). With just two, the second gives 3 at once. A unit alone in its colour
    // gives 0 while no chain is open and -1 otherwise. One of another colour that has a partner
    // gives 1 and so replaces the open chain.
    const auto& chain = comboWait[enemy];
    const auto attribute = GetAttribute(pos, enemy);
    int count = 0; // of the side's units in this colour
    for (int other = 0; other < places; ++other) count += GetAttribute(other, enemy) == attribute;
    const int chained = int(chain.monster_list.size());
    if (chained == 0) return count > 1 ? 1 : 0;
    if (chain.attribute != attribute) return count > 1 ? 1 : -1;
    // A unit that attacks again while it is in the chain neither adds damage nor prolongs the
    // time.
    if (std::ranges::count(chain.monster_list, pos)) return 0;
    return count == chained + 1 ? 3 : 2;
}

void BattleScene::RecvAddCombination(const GameSocket::SendDataAddCombination& packet) {
    const bool enemy = packet.player_no != player_no;
    const int pos = packet.pos;
    if (!Unit(pos, enemy) || winnerState != WINNER_STATE::NON) return;
    int value = packet.damage;
    // effect_up and effect_down are thousandths: with 1200 and 900, skill factors of 1 and a
    // damage of 1000, about 1080 goes to ToDamage. Without the flag the packet's damage is taken
    // as it is.
    if (MasterDataManager::Get()->masterSettingData->combinationSkillFlag > 0) {
        const double up = double(packet.effect_up) * SkillBase::AttackEffectCheck(pos, true, enemy, false);
        const double down = double(packet.effect_down) * SkillBase::AttackEffectCheck(pos, false, enemy, false);
        value = ToDamage(up / 1000 * packet.damage * (down / 1000));
    }
    AddComboList(pos, value, enemy);
}

// ---- the chains
// Each one that joins keeps it open for three seconds more, unless nobody is left to join.
void BattleScene::AddComboList(int pos, int value, bool enemy) {
    const int step = CheckCombo(pos, enemy);
    if (step == 0) return;
    if (step == -1) return EndCombo(enemy);
    auto& chain = comboWait[enemy];
    if (step == 1) chain = ComboWait(); // one of another colour is given up
    chain.damage += value;
    chain.monster_list.push_back(pos);
    chain.attribute = GetAttribute(pos, enemy);
    chain.until = *dateTimeNow + std::chrono::seconds(3);
    // The last possible unit has been added above, so its damage is in the chain that is sent.
    if (step == 3) return EndCombo(enemy);
    CombinationAttackChance(enemy);
    if (!enemy) SetComboNum();
}

// Between two players, each client announces the chains of its own player. The other one's copy may close a moment
// earlier or later, and waits a second for the announcement.
void BattleScene::EndCombo(bool enemy) {
    // The open chain is emptied first, so that the displays below no longer count it. A chain of a
    // single unit ends without being sent.
    const auto chain = std::exchange(comboWait[enemy], ComboWait());
    if (!enemy) SetComboNum();
    if (const auto& slots = chain.monster_list; slots.size() > 1) {
        closed[enemy].insert(closed[enemy].end(), slots.begin(), slots.end());
        (*clientSocket)->SendCombination(slots, chain.damage, enemy ? -1 : 0, 1);
        // The action holds its own copy of the slots, as the chain is gone by the time it runs.
        // RecvCombination usually has taken them out of `closed` by then; this clears what no
        // announcement has fetched, or the units would stay lit.
        WaitSecond(1, Action(this, [=, this] {
            std::erase_if(closed[enemy], [&](int pos) { return std::ranges::count(slots, pos) > 0; });
            CombinationAttackChance(enemy);
        }));
    }
    CombinationAttackChance(enemy);
}

void BattleScene::DropChains() {
    // Nothing is sent for what is dropped. When EndPlay calls this, winnerState is set already, so
    // that RecvCombination and RecvAddCombination can't fill the stores again.
    comboWait = {};
    closed = {};
    announced.clear();
    for (const bool enemy : {false, true}) CombinationAttackChance(enemy);
    SetComboNum();
}

void BattleScene::PollingTimer() {
    for (const bool enemy : {false, true})
        if (*dateTimeNow >= comboWait[enemy].until) EndCombo(enemy);
    if (!comboWait[false].monster_list.empty()) SetComboRemain();
}

// ---- what the player sees of an own chain
void BattleScene::SetComboNum() {
    const size_t count = comboWait[false].monster_list.size();
    const auto window = Util::Find(UICanvas, "Effect_chance"), chain = Util::Find(UICanvas, "Effect_chain");
    window->SetActive(count > 0);
    Util::Find(window, "Invitation")->SetActive(count == 1);
    chain->SetActive(count > 1);
    Util::FindAndGetComponent<Text>(chain, "Chain_num")->text = std::to_string(count);
    if (count > 1) chain->Get<Animator>()->Play("effect_chain");
    // Comes before the return, so that the marks are renewed when the chain has ended, too.
    AttackChance();
    if (count == 0) return;
    window->GetBelow<Animator>()->Play("Chain_chance");
    SetComboRemain();
}

// The seconds in which others can join, a little rounded up.
void BattleScene::SetComboRemain() {
    // The division cuts off the fraction: 3 seconds become 3.9 and show 3, 2.1 still show 3, and
    // 2.0 show 2. In the last tenth of a second it shows 0.
    const auto left = comboWait[false].until - *dateTimeNow + std::chrono::milliseconds(900);
    const int seconds = int(left / std::chrono::seconds(1));
    if (std::exchange(dispComboRemain, seconds) == seconds) return;
    Util::FindAndGetComponent<Text>(UICanvas, "Effect_chance/Text_countdown")->text =
        Format("残り<b><size=56>{0}</size>秒</b>", seconds);
}

// Marks the places whose units have its colour.
void BattleScene::AttackChance() {
    // Places count from 0, the objects' names from 1. An empty place has the attribute NONE, so
    // the unit is asked for as well.
    for (int pos = 0; pos < places; ++pos)
        Util::Find(UICanvas, Format("CardSetBase{0}/AttackChance", pos + 1))
            ->SetActive(Unit(pos, false) && GetAttribute(pos, false) == comboWait[false].attribute);
}

// ---- what is seen of both sides' chains
// Chained units are lit and grow until they have hit; those side by side grow less, so that they don't hide each
// other's numbers.
void BattleScene::CombinationAttackChance(bool enemy) {
    // Place 0 is entry 1, so that both neighbours can be read without a check at the ends. With
    // places 0 and 1 chained, each grows to 1.125; a chained unit with no chained neighbour grows
    // to 1.25.
    std::array<bool, places + 2> isChained{}; // with room at both ends
    const auto mark = [&](const std::vector<int>& slots) {
        for (int slot : slots) isChained.at(size_t(slot + 1)) = true;
    };
    mark(comboWait[enemy].monster_list);
    mark(closed[enemy]);
    bool willHit = false;
    for (auto& [combination, isResolved] : announced) {
        // Skips the other side's combinations, and those that have already fought.
        if (isResolved || (combination.player_no != player_no) != enemy) continue;
        mark(combination.attack_list);
        willHit = true;
    }
    combination_bom[enemy]->SetActive(willHit);
    for (int pos = 0; pos < places; ++pos) {
        const auto unit = Unit(pos, enemy);
        if (!unit) continue;
        const size_t i = size_t(pos + 1);
        const float scale = !isChained[i] ? 1 : isChained[i - 1] || isChained[i + 1] ? 1.125f : 1.25f;
        unit->IconMonster->SetScale({scale, scale, 1});
        Util::Find(unit->Object(), "Chara_collabo")->SetActive(isChained[i]);
    }
}

// ---- a combination is announced, and hits some time later; two that meet fight it out
void BattleScene::RecvCombinationWait(const GameSocket::SendDataCombinationWait& packet) {
    // In milliseconds; it holds for the combinations announced from now on.
    combination_wait = packet.wait_time;
}

void BattleScene::RecvCombination(const GameSocket::SendDataCombination& packet) {
    const bool enemy = packet.player_no != player_no;
    const auto isMissing = [&](int pos) { return !Unit(pos, enemy); };
    if (packet.attack_list.empty() || std::ranges::any_of(packet.attack_list, isMissing)) return;
    if (winnerState != WINNER_STATE::NON) return; // the result is shown

    const bool isHit = packet.wait < 1;
    if (!isHit) {
        const auto hasLeft = [&](int pos) { return std::ranges::count(packet.attack_list, pos) > 0; };
        std::erase_if(closed[enemy], hasLeft);
        // Our copy of the other player's chain may still be open when the announcement comes. Its
        // units leave it, or they would be announced a second time when it closes.
        if (enemy && GameSocket::IsNetworkMatch()) std::erase_if(comboWait[enemy].monster_list, hasLeft);
    }
    // A hit looks for its own side's announcement, fought out or not; an announcement looks for
    // one of the other side that is still waiting. The search starts with the oldest.
    const auto isMet = [&](const Announced& other) {
        const bool isSameSide = other.combination.player_no == packet.player_no;
        return isHit ? isSameSide : !isSameSide && !other.isResolved;
    };
    const auto met = std::ranges::find_if(announced, isMet);
    if (isHit && met != announced.end()) {
        // Read before erase, which makes `met` invalid. A hit whose combination has already fought
        // only clears the entry away.
        const bool isResolved = met->isResolved;
        announced.erase(met);
        if (!isResolved) CombinationAttack(packet, true);
    } else if (!isHit && met != announced.end()) {
        // The entry stays until its own hit packet arrives, and is marked before the attacks so
        // that its units are no longer lit. With 900 against 700 the 900 strikes in full and the
        // other breaks; with equal damage both break. The newcomer is never stored and so gets no
        // hit later.
        met->isResolved = true;
        CombinationAttack(packet, packet.damage > met->combination.damage);
        CombinationAttack(met->combination, met->combination.damage > packet.damage);
    } else if (!isHit) {
        announced.push_back({packet});
        // The end of the wait only sends the hit; the damage comes when that packet is received.
        CombinationAttackWait(packet.attack_list, enemy, Action(this, [packet] {
            (*clientSocket)->SendCombination(packet.attack_list, packet.damage, packet.player_no, 0);
        }));
    }
}

void BattleScene::CombinationAttackWait(const std::vector<int>& slots, bool enemy, Action<> end) {
    CombinationAttackChance(enemy);
    SoundUISE::PlaySe(SEID::COOP_CUTIN_2);
    // With a wait of 2000 the voice comes after 1.5 seconds and the end after 2. A wait of half a
    // second or less leaves no room, and both come together.
    const float seconds = float(combination_wait) / 1000, untilHit = 0.5f;
    WaitSecond(seconds > untilHit ? seconds - untilHit : seconds, Action(this, [=, this] {
        if (winnerState == WINNER_STATE::NON) BattleVoice::PlayCombinationVoice(slots, enemy);
    }));
    WaitSecond(seconds, std::move(end));
}

void BattleScene::CombinationAttack(const GameSocket::SendDataCombination& combination, bool success) {
    const bool enemy = combination.player_no != player_no;
    CombinationAttackChance(enemy);
    // Relies on RecvCombination, which turns away empty lists and empty places when a combination
    // arrives.
    for (int slot : combination.attack_list) Unit(slot, enemy)->AttackAnime(nullptr, nullptr);
    const auto arrow = ShowEffect("ID_ATK_COMBINATION", "combination", enemy, 0);
    arrow->SetAngles({0, 0, enemy ? 180.f : 0});
    const int first = combination.attack_list.front();
    ShowInColour(arrow, int(GetAttribute(first, enemy)));
    SoundUISE::PlaySe(SEID::ATTACK_2);
    if (!success) return BreakCombination(arrow, enemy);

    const auto animator = arrow->GetBelow<Animator>(true);
    animator->Play("lightarrow");
    WaitAnime(animator, Action(arrow, [arrow] { arrow->Destroy(); }));
    ShowHit("ID_ATK_COMBINATION_BOMB", "combination", first, enemy);
    SoundUISE::PlaySe(SEID::DAMAGE_M);
    constexpr float untilImpact = 0.3f;
    WaitSecond(untilImpact,
        Action(this, [this, enemy, damage = combination.damage] { Hit(0, damage, enemy, Attribute::COMBO); }));
}

// It comes to nothing.
void BattleScene::BreakCombination(const Ref<SceneObject>& arrow, bool enemy) {
    constexpr float onItsWay = 0.1f, seen = 0.8f;
    // A broken combination never gets to Hit, so no HP change.
    WaitSecond(onItsWay, Action(this, [=, this] {
        arrow->Destroy();
        const auto light =
            ShowEffect(enemy ? "ID_ATK_COMBINATION_OFFSET_1" : "ID_ATK_COMBINATION_OFFSET_0", "combination2", enemy, 0);
        Tween::Delay(light, seen, [light] { light->Destroy(); });
    }));
}

} // namespace Game
