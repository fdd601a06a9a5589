#include "battle/BattleTest.h"
#include "battle/rules/unit/SkillGauge.h"
#include "engine/data/EnumNames.h"
#include "server/save/UserSaveData.h"

#include <fmt/ranges.h>
#include <ranges>

using namespace Game;

namespace {
std::vector<std::string> Split(std::string_view text, char at) {
    std::vector<std::string> parts;
    for (auto part : std::views::split(text, at))
        if (std::string found(part.begin(), part.end()); !found.empty()) parts.push_back(found);
    return parts;
}

std::string Joined(const std::vector<std::string>& parts, const char* between = " ") {
    return fmt::format("{}", fmt::join(parts, between));
}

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
} // namespace

void BattleTest::SetUp() {
    UserSaveData::Get().userUniqueName = "me";
    BattleScene::clientSocket = std::make_shared<GameSocket>(
        Action(this, [this](const std::string& text, const Action<>&) { _packets.push_back(text); }), nullptr);
    BattleScene::enemyLogic = std::make_shared<EnemyLogic>(*BattleScene::clientSocket);
    for (bool enemy : {false, true}) Place(enemy, {"red", "blue", "yellow", "green", "purple"});
}

// ---- the decks
void BattleTest::Place(bool enemy, const std::vector<std::string>& units) {
    auto& mine = *BattleScene::character_list;
    auto& others = *BattleScene::enemy_list;
    enemy ? others.clear() : mine.clear();
    for (int pos = 0; pos < 5; ++pos) {
        const std::string& text = units.at(size_t(pos));
        const bool isEmpty = text == "-", isLeader = text.find('*') != text.npos;
        auto object = SceneObject::Make(fmt::format("{}Monster{}", enemy ? "Enemy" : "Card", pos + 1));
        Ref<DeckCharacter> unit;
        if (enemy)
            unit = others.emplace_back(isEmpty ? nullptr : object->Add<EnemyCharacter>());
        else
            unit = mine.emplace_back(isEmpty ? nullptr : object->Add<BattleCharacter>());
        if (unit) unit->SetDeckCard(MakeUnit(text), pos, isLeader, 0);
    }
}

Shared<GameSocket::UserCardData> BattleTest::MakeUnit(const std::string& text) {
    auto parts = Split(text, '+');
    std::string colour = parts.at(0);
    const bool isFriend = std::erase(colour, '^') > 0;
    std::erase(colour, '*');
    std::ranges::transform(colour, colour.begin(), [](char letter) { return char(std::toupper(letter)); });

    const int id = ++_rows;
    MasterCharacterCardResponse row{.character_card_id = id,
        .image_id = id,
        .character_region = EnumFromName<ATTRIBUTE>(colour).value(),
        .character_hp_max = 1000,
        .character_atk_max = 100,
        .character_level_max = 1};
    int* skills[] = {&row.skill_id1, &row.skill_id2, &row.skill_id3, &row.skill_id4};
    for (size_t i = 1; i < parts.size(); ++i) {
        const int skill = MakeSkill(parts[i]);
        const bool isOfLeader = MasterDataManager::GetSkillData(skill)->skillKind % 1000 > 900;
        (isOfLeader ? row.skill_id_leader : *skills[i - 1]) = skill;
    }
    AddKind(row);
    auto unit = std::make_shared<GameSocket::UserCardData>(id, 1);
    unit->friendlyLv = isFriend ? 10 : 0;
    return unit;
}

// "1001:200:3@0357"
int BattleTest::MakeSkill(const std::string& text) {
    const auto parts = Split(text, '@');
    const std::string hand = parts.size() > 1 ? parts[1] : "0357";
    const auto numbers = Split(parts.at(0), ':');
    auto number = [&](size_t i) { return i < numbers.size() ? std::stoi(numbers[i]) : 0; };
    const int id = ++_rows;
    AddSkill({.skill_id = id,
        .skill_type = number(0) % 1000 < 100 ? 1 : 2,
        .skill_kind = number(0),
        .skill_activate_color = hand.at(0) - '0',
        .skill_activate_card = hand.substr(1),
        .skill_level_max = 1,
        .skill_effect_id = id});
    std::vector<MasterSkillEffectList> effects{{id, 1, number(1), number(2)}, {id, 2, 2 * number(1), number(2)}};
    Masters().masterSkillEffectData->skillEffectList.Add(std::move(effects));
    return id;
}

// ---- the table
void BattleTest::Play(std::string_view table) {
    for (auto& line : Split(table, '\n')) {
        SCOPED_TRACE(line);
        auto words = Split(line, ' ');
        if (words.empty()) continue;
        const std::string first = words.front();
        words.erase(words.begin());
        if (first == "me" || first == "foe") {
            Place(first == "foe", words);
            continue;
        }
        Run(std::stod(first) - _time);
        auto sign = std::ranges::find_if(words, [](auto& word) { return word == "<" || word == "="; });
        ASSERT_NE(sign, words.end());
        const std::vector<std::string> subject(words.begin(), sign), rest(sign + 1, words.end());
        if (*sign == "=") {
            EXPECT_EQ(Shown(Joined(subject)), Joined(rest));
            continue;
        }
        auto unit = BattleScene::Unit(std::stoi(subject.at(1)), subject[0] == "foe");
        for (auto& name : rest) {
            unit->SetCard(Card(name));
            Deliver();
        }
    }
}

Shared<CardData> BattleTest::Card(const std::string& name) {
    auto card = std::make_shared<CardData>();
    card->suit = int(CardDeck::color_pre.find(name.at(0))) + 1;
    card->no = name.at(1) - '0';
    card->specialCardParam = std::make_shared<SpecialCard::SpecialCardParam>();
    if (name.size() > 3) card->specialCardParam->type = SpecialCard::SpecialCardType(name[3] - '0');
    return card;
}

//     sent             the units' moves since the last look, with their places
//     me skills        what skills have left on a side, as kind@place:parameter:uses
//     me 1 circle      the cards of a unit's circle
//     me 1 gauge       its skill gauge
//     me 1 states      what special cards have left on its place, as type:count:effect
//     me 1 up, down    what its side's skills make of its attack, per mille
std::string BattleTest::Shown(const std::string& what) {
    if (what == "sent") return Joined(std::exchange(sent, {}), ", ");
    const auto words = Split(what, ' ');
    const bool enemy = words.at(0) == "foe";
    if (words.at(1) == "skills")
        return TextOf(BattleScene::GetSkillState(enemy), [](auto& state) {
            const std::string place = state.pos < 0 ? "" : fmt::format("@{}", state.pos);
            return fmt::format("{}{}:{}:{}", int(state.skill_kind), place, state.param0, state.count);
        });
    const int pos = std::stoi(words[1]);
    auto unit = BattleScene::Unit(pos, enemy);
    const std::string& value = words.at(2);
    if (value == "circle") return TextOf(unit->Cards(), TextOfCard);
    if (value == "gauge") return std::to_string(unit->spGauge->currentVal);
    if (value == "states")
        return TextOf(unit->specialStateList,
            [](auto& state) { return fmt::format("{}:{}:{}", NameOf(state.type), state.count, state.effect); });
    if (value == "up" || value == "down")
        return std::to_string(std::lround(1000 * SkillBase::AttackEffectCheck(pos, value == "up", enemy, false)));
    ADD_FAILURE() << "nothing shows " << what;
    return "";
}

void BattleTest::Run(double seconds) {
    for (const double end = _time + seconds; _time < end - 0.001; _time += 1 / 60.) {
        BattleScene::dateTimeNow = Clock::Now();
        Step();
        Deliver();
    }
}

// ---- the packets
void BattleTest::Deliver() {
    while (!_packets.empty()) {
        const std::string text = std::move(_packets.front());
        _packets.pop_front();
        Receive(text);
    }
}

void BattleTest::Receive(const std::string& text) {
    const auto packet = FromJson<GameSocket::RecvDataJson>(text);
    const bool enemy = packet.user_unique_name != "me";
    const auto side = enemy ? "foe" : "me";
    if (packet.command == "ground") {
        const auto move = FromJson<GameSocket::RecvGroundCardData>(text);
        BattleScene::Unit(move.ground_id, enemy)->SetCard(CardDeck::GetCardData(move.card_name));
        return;
    }
    const std::string command = FromJson<GameSocket::ClientDataBase>(packet.json).command;
    if (command == "skill") {
        const auto move = FromJson<GameSocket::SendDataSkill>(packet.json);
        const int kind = MasterDataManager::GetSkillData(move.skill_no)->skillKind;
        sent.push_back(fmt::format("{} skill {} {}{}", side, move.pos, kind, move.skill_up ? " up" : ""));
        SkillBase::SkillFunc(move.pos, move.suit, move.skill_no, move.skill_param, move.skill_up > 0, enemy);
        SkillBase::SkillSpChargeCheck(move.pos, enemy);
        SkillBase::SkillHealCheck(move.pos, enemy);
    } else if (command == "attack") {
        const auto move = FromJson<GameSocket::SendDataAttack>(packet.json);
        sent.push_back(fmt::format("{} attack {} {} {}", side, move.pos, move.damage, fmt::join(move.param, " ")));
    } else if (command == "add_combination") {
        const auto move = FromJson<GameSocket::SendDataAddCombination>(packet.json);
        sent.push_back(
            fmt::format("{} chain {} {} {} {}", side, move.pos, move.damage, move.effect_up, move.effect_down));
    }
}
