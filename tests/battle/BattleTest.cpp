/*
 * Plays a battle that is written as text, frame by frame on the real field. A line of the table
 * either fills a side with units or, at its second, drops cards, sets HP or compares a short text
 * of the present state with the expected one. Packets that arrive during the steps are noted as
 * lines in sent, and looking at them empties the list. The table's clock moves on in Run alone, so
 * lines have to stand in the order of their seconds. The first line that is no deck also opens the
 * battle.
 */
#include "battle/BattleTest.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/FieldEffect.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/rules/unit/SkillGauge.h"
#include "engine/data/EnumNames.h"
#include "engine/text/Text.h"
#include "engine/time/Random.h"
#include "framework/util/Util.h"

#include <fmt/ranges.h>
#include <ranges>

using namespace Game;
using Kesh::Util;
using ATTACK_TYPE = GameSocket::SendDataAttack::ATTACK_TYPE;

namespace {
// Serves as the maximum of both sides and as what they start with; "me hp < 500" lowers what is
// left and keeps this maximum.
constexpr int fullHp = 10000;
constexpr double frame = 1 / 60.;
// Put hides these and Signs lists them in this order, so an expected text must name them in the
// same order, with "aura" at the end.
constexpr std::array effects = {"Lock_card", "Lock_character", "Skill_wall", "Skill_trap", "Skill_bom"}; // of a place

// Empty parts are dropped, so indentation and runs of blanks do not count. An omitted number does
// not keep its place either: "1001::3" gives "1001" and "3".
std::vector<std::string> Split(std::string_view text, char at) {
    std::vector<std::string> parts;
    for (auto part : std::views::split(text, at))
        if (std::string found(part.begin(), part.end()); !found.empty()) parts.push_back(found);
    return parts;
}

std::string Joined(const std::vector<std::string>& parts, const char* between = " ") {
    return fmt::format("{}", fmt::join(parts, between));
}

// Writes a card as Card reads it: suit 2, number 5 and type 1 become "b5_1", and without a special
// type just "b5". Suits count from 1, so a card of suit 0 makes at() throw.
std::string TextOfCard(const CardData& card) {
    std::string name = fmt::format("{}{}", CardDeck::color_pre.at(size_t(card.suit - 1)), card.no);
    return card.SpecialType() == SpecialCard::SpecialCardType::None
               ? name
               : fmt::format("{}_{}", name, int(card.SpecialType()));
}

template <class List, class Text> std::string TextOf(const List& list, Text text) {
    std::vector<std::string> parts;
    for (auto& element : list) parts.push_back(text(*element));
    return Joined(parts);
}

Ref<HpInfo> HpOf(bool enemy) {
    return enemy ? BattleScene::GetScene()->EnemyHp : BattleScene::GetScene()->UserHp;
}
} // namespace

void BattleTest::SetUp() {
    _field.emplace("build/bundles");
    // Place writes into the lists with at(), which throws while they are empty, so the field must
    // have filled them first.
    ASSERT_TRUE(StepUntil([] { return !BattleScene::enemy_list->empty(); }, 10000));
    Random::Seed(1); // the battle took its own from the time, which depends on how soon all was read
    *BattleScene::onPacket += {this, [this](const std::string& packet) { Note(packet); }};
    // A table that leaves out the line of a side plays with these five.
    for (bool enemy : {false, true}) Place(enemy, {"red", "blue", "yellow", "green", "purple"});
}

void BattleTest::TearDown() {
    // The field has to go first, while what GameData has set up still stands.
    _field.reset();
    GameData::TearDown();
}

void BattleTest::Begin() {
    auto& computer = **BattleScene::enemyLogic;
    // Each timed line calls this, and the first call does the work. The flag is set before the
    // waiting, so an opening that fails is not tried again.
    if (std::exchange(_hasBegun, true)) return;
    computer.SetWaitTime(1'000'000); // it never stops thinking
    BattleScene::now_remain = 1'000'000;
    ASSERT_TRUE(StepUntil([&] { return computer.GetPlaying(); }));
    // What was sent during the opening is dropped, so the first comparison of sent shows the
    // table's own moves.
    sent.clear();
}

void BattleTest::StartSkills() {
    SkillBase::PassiveSkill();
    // This makes two steps, because after the first one 0.0167 is still below 0.019; the checks of
    // the single places follow after them.
    Run(0.02);
    for (bool enemy : {false, true})
        for (int pos = 0; pos < 5; ++pos) {
            SkillBase::SkillSpChargeUpCheck(pos, enemy);
            SkillBase::SkillStartPassiveCheck(pos, enemy);
        }
}

// ---- the decks
template <class Unit>
static void Put(std::vector<Ref<Unit>>& side, int pos, Shared<GameSocket::UserCardData> data, bool isLeader) {
    // The type of the unit alone tells the side, so the list that is passed decides which objects
    // and effects are touched.
    constexpr bool enemy = std::is_same_v<Unit, EnemyCharacter>;
    // Places count from 0 and the names of the objects from 1: place 0 of the foe is
    // "EnemyMonster1".
    const auto unit = Util::FindAndGetComponent<Unit>(
        BattleScene::GetScene()->Object(), Format(enemy ? "EnemyMonster{0}" : "CardMonster{0}", pos + 1));
    // An empty place is a null in the list, although its object stays in the scene and is still
    // told of the missing card.
    side.at(size_t(pos)) = data ? unit : nullptr;
    unit->Object()->SetActive(true);
    unit->SetDeckCard(data, pos, isLeader, 0);
    if (!data) return;
    // A later deck takes over a battle that runs, so the hand, states, lock and effects of the
    // unit that stood here must not pass to the new one.
    unit->ClearHand();
    unit->specialStateList.clear();
    SpecialObject::LockCard(pos, enemy, 0, nullptr);
    for (const char* effect : effects) FieldEffect(pos, enemy, effect).Hide();
    SpecialObject::SetAura2(pos, enemy);
    SpecialObject::SetStateIcon(pos, enemy);
}

void BattleTest::Place(bool enemy, const std::vector<std::string>& units) {
    // Skills left over from the earlier deck would otherwise act for the new one, so the side is
    // emptied before its units are placed.
    BattleScene::GetSkillState(enemy).clear();
    CardDeck::SpecialCardMarkCheck(CardData(), enemy, true);
    using enum SpecialCard::SpecialCardType;
    for (auto type : {Poison, InvalidHeal, InvalidRelease}) SpecialObject::SetGaugeState(type, false, enemy, 0);
    HpOf(enemy)->InitHpInfo(fullHp, fullHp);
    for (int pos = 0; pos < 5; ++pos) {
        // There must be five entries, with "-" for an empty place; at() throws if one is missing.
        const std::string& text = units.at(size_t(pos));
        const auto data = text == "-" ? nullptr : MakeUnit(text);
        // The star is read here because it goes to Put; MakeUnit merely strips it from the colour.
        const bool isLeader = text.find('*') != text.npos;
        enemy ? Put(*BattleScene::enemy_list, pos, data, isLeader)
              : Put(*BattleScene::character_list, pos, data, isLeader);
    }
}

Shared<GameSocket::UserCardData> BattleTest::MakeUnit(const std::string& text) {
    auto parts = Split(text, '+');
    std::string colour = parts.at(0);
    // Counting what was erased finds the mark and removes it in one go: "blue^" leaves "blue" and
    // true.
    const bool isFriend = std::erase(colour, '^') > 0;
    std::erase(colour, '*');
    std::ranges::transform(colour, colour.begin(), [](char letter) { return char(std::toupper(letter)); });

    // Units and skills draw from one counter that starts at 1000. The ten units of SetUp take 1001
    // to 1010; a blue unit with one skill placed next is 1011 and its skill 1012.
    const int id = ++_rows;
    // The enumerators are matched in capitals, and value() throws if no colour has this name.
    const auto region = EnumFromName<ATTRIBUTE>(colour).value();
    MasterCharacterCardResponse row{.character_card_id = id,
        .image_id = OwnBattle::PictureOf(region),
        .voice_id = OwnBattle::voice,
        .character_region = region,
        .character_hp_max = 1000,
        .character_atk_max = 100,
        .character_level_max = 1};
    int* skills[] = {&row.skill_id1, &row.skill_id2, &row.skill_id3, &row.skill_id4};
    for (size_t i = 1; i < parts.size(); ++i) {
        const int skill = MakeSkill(parts[i]);
        // The kind decides whose skill it is: 1901 leaves 901 and goes to the leader's field,
        // while 1900 and 1001 do not. The others take the field of their position in the text, so
        // they must stand among the first four, and a leader's skill before them leaves its own
        // field unused.
        const bool isOfLeader = MasterDataManager::GetSkillData(skill)->skillKind % 1000 > 900;
        (isOfLeader ? row.skill_id_leader : *skills[i - 1]) = skill;
    }
    // The row is added once its skills are filled in, and before the unit below refers to it by
    // its id.
    AddKind(row);
    auto unit = std::make_shared<GameSocket::UserCardData>(id, 1);
    unit->friendlyLv = isFriend ? 10 : 0;
    return unit;
}

// "1001:200:3@0357"
int BattleTest::MakeSkill(const std::string& text) {
    // From "1001:200:3@11234" come the numbers 1001, 200 and 3 and the hand "11234": its first
    // digit is the colour, "1234" are the cards. Without "@" the hand is 3, 5, 7 with colour 0,
    // which stands for any colours.
    const auto parts = Split(text, '@');
    const std::string hand = parts.size() > 1 ? parts[1] : "0357";
    const auto numbers = Split(parts.at(0), ':');
    // Numbers left out at the end count as 0, so "1001" alone is a skill without parameters.
    auto number = [&](size_t i) { return i < numbers.size() ? std::stoi(numbers[i]) : 0; };
    const int id = ++_rows;
    // The type follows from the last three digits of the kind: 1001 leaves 1 and gives type 1,
    // 6101 leaves 101 and gives type 2.
    AddSkill({.skill_id = id,
        .skill_type = number(0) % 1000 < 100 ? 1 : 2,
        .skill_kind = number(0),
        .skill_activate_color = hand.at(0) - '0',
        .skill_activate_card = hand.substr(1),
        .skill_level_max = 1,
        .skill_effect_id = id});
    // One effect gets two rows that differ in the second number and the first parameter: "200:3"
    // becomes 200 and 3, then 400 and 3.
    std::vector<MasterSkillEffectList> effects{{id, 1, number(1), number(2)}, {id, 2, 2 * number(1), number(2)}};
    Masters().masterSkillEffectData->skillEffectList.Add(std::move(effects));
    return id;
}

// ---- the table
void BattleTest::Play(std::string_view table) {
    // Seconds count from this call, so a second table in the same test starts at 0 again.
    const double begun = _time;
    for (auto& line : Split(table, '\n')) {
        SCOPED_TRACE(line + (isMirrored ? " (mirrored)" : ""));
        auto words = Split(line, ' ');
        if (words.empty()) continue;
        // Sides are swapped word by word before anything is read, also in the expected part, so a
        // mirrored "sent = me attack" waits for the foe's attack.
        for (auto& word : words)
            if (isMirrored && (word == "me" || word == "foe")) word = word == "me" ? "foe" : "me";
        const std::string first = words.front();
        words.erase(words.begin());
        if (first == "me" || first == "foe") {
            Place(first == "foe", words);
            continue;
        }
        Begin();
        // A line whose second has already passed takes no step. Each dropped card costs one frame,
        // so after three cards at 0 the clock stands at about 0.05, and the next line at 0 follows
        // at once.
        Run(begun + std::stod(first) - _time);
        // The sign has to stand alone between blanks; "hp<500" is not split.
        auto sign = std::ranges::find_if(words, [](auto& word) { return word == "<" || word == "="; });
        ASSERT_NE(sign, words.end());
        const std::vector<std::string> subject(words.begin(), sign), rest(sign + 1, words.end());
        const bool enemy = subject[0] == "foe";
        // Both texts are joined with single blanks, so columns may be aligned freely. With nothing
        // after the sign, nothing may be shown.
        if (*sign == "=")
            EXPECT_EQ(Shown(Joined(subject)), Joined(rest));
        else if (subject.at(1) == "hp")
            HpOf(enemy)->InitHpInfo(fullHp, std::stoi(rest.at(0)));
        else
            for (auto& name : rest) Drop(enemy, std::stoi(subject[1]), *Card(name));
    }
}

void BattleTest::Run(double seconds) {
    // Time passes in whole frames. The margin of 0.001 keeps rounding in the sum from adding one
    // more: 0.5 seconds are 30 steps. Zero or less does nothing.
    for (const double end = _time + seconds; _time < end - 0.001; _time += frame) Step();
}

void BattleTest::Drop(bool enemy, int pos, const CardData& card) {
    const auto battle = BattleScene::GetScene();
    // The foe's card arrives as a packet, the player's goes straight to the field. If the player's
    // place is not open, the card is dropped without a word, and the frame below passes all the
    // same.
    if (enemy)
        (*BattleScene::clientSocket)
            ->SetRecvData(GameSocket::CreatePacketGroundCard(pos, CardDeck::GetCardName(card), -1));
    else if (battle->dummyLine->IsOpen(pos))
        battle->SetCard(std::make_shared<CardData>(card), pos);
    Run(frame);
}

Shared<CardData> BattleTest::Card(const std::string& name) {
    auto card = std::make_shared<CardData>();
    // For "b5_1" the letter is found at index 1, which makes suit 2. An unknown letter gives suit
    // 0, because the failed search turns into -1. Number and type are one digit each.
    card->suit = int(CardDeck::color_pre.find(name.at(0))) + 1;
    card->no = name.at(1) - '0';
    card->specialCardParam = std::make_shared<SpecialCard::SpecialCardParam>();
    if (name.size() > 3) card->specialCardParam->type = SpecialCard::SpecialCardType(name[3] - '0');
    return card;
}

//     sent             the units' moves since the last look, with their places
//     me hp            what a side has left
//     me skills        what skills have left on it, as kind@place:parameter:uses
//     me signs         what its HP bar and its hand tell of that
//     me words         what it is told of its last skill
//     me hand          the special types of its cards
//     me 1 circle      the cards of a unit's circle
//     me 1 gauge       its skill gauge
//     me 1 states      what special cards have left on its place, as type:count:effect
//     me 1 signs       what is seen of all that there
//     me 1 up, down    what its side's skills make of its attack, per mille
//     me 1 hits 100    what the other side loses by an attack with this damage, and by all that follows it.
//     "ADD_DAMAGE"
//                      is one that a skill adds, "COMBO" one of several units.
std::string BattleTest::Shown(const std::string& what) {
    // This subject is a single word, so it must be answered before at(1) asks for a second one.
    if (what == "sent") return Joined(std::exchange(sent, {}), ", ");
    const auto words = Split(what, ' ');
    const bool enemy = words.at(0) == "foe";
    const std::string& about = words.at(1);
    if (about == "hp") return std::to_string(HpOf(enemy)->GetCurrentLife());
    if (about == "signs") return Signs(enemy);
    if (about == "words") return Words(enemy);
    if (about == "skills")
        return TextOf(BattleScene::GetSkillState(enemy), [](auto& state) {
            // A negative place means that the state is not tied to one unit, so the "@" part is
            // left out: "2001:500:2" against "1001@2:200:3".
            const std::string place = state.pos < 0 ? "" : fmt::format("@{}", state.pos);
            return fmt::format("{}{}:{}:{}", int(state.skill_kind), place, state.param0, state.count);
        });
    if (about == "hand") {
        std::vector<std::string> types;
        for (int slot = 0; slot < 3; ++slot) {
            const auto card = enemy ? (*BattleScene::enemyLogic)->GetCardData(slot)
                                    : BattleScene::GetScene()->deck_list.at(size_t(slot))->cardData;
            types.emplace_back(NameOf(card->SpecialType()));
        }
        return Joined(types);
    }
    // From here on the second word must be a place; stoi throws on anything else.
    const int pos = std::stoi(about);
    auto unit = BattleScene::Unit(pos, enemy);
    const std::string& value = words.at(2);
    if (value == "circle") return TextOf(unit->Cards(), TextOfCard);
    if (value == "gauge") return std::to_string(unit->spGauge->currentVal);
    if (value == "states")
        return TextOf(unit->specialStateList,
            [](auto& state) { return fmt::format("{}:{}:{}", NameOf(state.type), state.count, state.effect); });
    if (value == "signs") return Signs(pos, enemy);
    // The factor is given per mille and rounded, so 1.5 reads as 1500.
    if (value == "up" || value == "down")
        return std::to_string(std::lround(1000 * SkillBase::AttackEffectCheck(pos, value == "up", enemy, false)));
    // Unlike the other subjects this one changes the battle: the attack is really made, and time
    // goes on.
    if (value == "hits")
        return std::to_string(LostBy(pos, enemy, std::stoi(words.at(3)), words.size() > 4 ? words[4] : ""));
    ADD_FAILURE() << "nothing shows " << what;
    return "";
}

std::string BattleTest::Signs(int pos, bool enemy) {
    std::vector<std::string> signs;
    for (const char* name : effects)
        if (FieldEffect(pos, enemy, name).object->IsActiveSelf()) signs.emplace_back(name);
    if (Util::Find(BattleScene::Unit(pos, enemy)->Object(), "Skill_aura")->IsActiveSelf()) signs.emplace_back("aura");
    return Joined(signs);
}

std::string BattleTest::Signs(bool enemy) {
    // The signs of the HP bar come before those of the hand, each under the name of its object,
    // and an expected text must keep that order.
    const auto canvas = BattleScene::GetScene()->UICanvas;
    const auto bar = Util::Find(canvas, enemy ? "EffectGauge_enemy" : "EffectGauge_user")->Child(0);
    const auto hand = Util::Find(canvas, enemy ? "CardDeck_enemy" : "CardDeck");
    std::vector<std::string> signs;
    for (auto& panel : {bar, Util::Find(hand, "SpecialCardOddsEffect")})
        for (size_t i = 0; i < panel->ChildCount(); ++i)
            if (panel->Child(i)->IsActiveSelf()) signs.emplace_back(panel->Child(i)->Name());
    return Joined(signs);
}

std::string BattleTest::Words(bool enemy) {
    const auto words = Util::Find(BattleScene::GetScene()->SkillCanvas, enemy ? "Enemy" : "User")->GetBelow<Text>();
    return words ? *words->text : "";
}

int BattleTest::LostBy(int pos, bool enemy, int damage, const std::string& attribute) {
    // The loss is the difference of the other side's HP before and after, so whatever else hits or
    // heals it in that time is counted too.
    const int before = HpOf(!enemy)->GetCurrentLife(), player = enemy ? -1 : 0;
    auto& socket = **BattleScene::clientSocket;
    if (attribute.empty())
        socket.SendAttack(pos, damage, int(ATTACK_TYPE::NORMAL_ATTACK), {}, player);
    else if (attribute == "ADD_DAMAGE")
        socket.SendAttack(pos, damage, int(ATTACK_TYPE::DOUBLE_ATTACK), {}, player);
    else if (attribute == "COMBO")
        socket.SendCombination({pos}, damage, player, 1);
    else
        BattleScene::GetScene()->SetDamage(
            damage, !enemy, EnumFromName<GameSocket::DamageAttribute>(attribute).value());
    // The damage does not arrive at once, so the HP are read after a wait, which is longer for a
    // combination.
    Run(attribute == "COMBO" ? 2.5 : 1.5);
    return before - HpOf(!enemy)->GetCurrentLife();
}

// ---- the packets
void BattleTest::Note(const std::string& text) {
    // The packet is JSON that carries the move as JSON text inside. That text is read twice: once
    // for its command, then as the type that belongs to the command. Other commands leave no line.
    const auto packet = FromJson<GameSocket::RecvDataJson>(text);
    if (packet.command != "json") return;
    const auto side = packet.user_unique_name == "me" ? "me" : "foe";
    const std::string command = FromJson<GameSocket::ClientDataBase>(packet.json).command;
    if (command == "skill") {
        const auto move = FromJson<GameSocket::SendDataSkill>(packet.json);
        const auto* skill = MasterDataManager::GetSkillData(move.skill_no);
        // The kind is noted instead of the id, because ids come from a counter and a table could
        // not know them. A skill that is not found is noted as 0.
        const int kind = skill ? skill->skillKind : 0;
        sent.push_back(fmt::format("{} skill {} {}{}", side, move.pos, kind, move.skill_up ? " up" : ""));
    } else if (command == "attack") {
        const auto move = FromJson<GameSocket::SendDataAttack>(packet.json);
        // Attacks of this type and, further below, combinations without a wait are left out, so a
        // table need not list them.
        if (move.attack_type != ATTACK_TYPE::AFTER_ATTACK)
            sent.push_back(fmt::format("{} attack {} {} {}", side, move.pos, move.damage, fmt::join(move.param, " ")));
    } else if (command == "add_combination") {
        const auto move = FromJson<GameSocket::SendDataAddCombination>(packet.json);
        sent.push_back(
            fmt::format("{} chain {} {} {} {}", side, move.pos, move.damage, move.effect_up, move.effect_down));
    } else if (command == "combination") {
        const auto move = FromJson<GameSocket::SendDataCombination>(packet.json);
        if (move.wait > 0)
            sent.push_back(fmt::format("{} together {} {}", side, fmt::join(move.attack_list, " "), move.damage));
    }
}
