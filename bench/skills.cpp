// What skills are worth in the computer's hands, in the order of the table in localserver/game/Rivals.cpp, and how far
// chance may have moved each figure. Most are some 3 higher than in that table, which was measured against the
// neighbours. When skills have changed, add to the table what a figure has changed by. An ordinary player fights fives
// of one colour, as the neighbours have them, and least squares tell what each class of skills adds. --rounds 4000
// fights so often; the usual 2000 take a quarter of an hour, and leave about one percent to chance.
#include "Battles.h"

#include <fmt/ranges.h>

using namespace Game;
using namespace Game::Battles;

namespace {
constexpr int level = 50, skillLevel = 5; // of both sides
constexpr size_t families = 6, classes = 3;

// What is known of a fight: how many skills of each class the computer has, and these.
enum Column : size_t { force = families * classes, always, lead, columns };
using Row = std::array<double, columns>;

// Where Rivals.cpp finds it in the table.
size_t ClassOf(const MasterSkillData& skill) {
    enum { passive = 2 };
    const std::string& cards = skill.skillActivateCard;
    const bool isCommon = cards.size() == 1 && cards != "0" && skill.skillActivateColor == 0;
    return classes * size_t(skill.skillKind / 1000 - 1) + (skill.skillType == passive ? 0 : isCommon ? 1 : 2);
}

using Kinds = std::array<const MasterCharacterCardData*, 5>;

// Without skills, as Rivals.cpp reckons it. They evolve as soon as they can.
double ForceAt(int unitLevel, Kinds& kinds) {
    double hp = 0, attack = 0, attackSquares = 0;
    for (auto& kind : kinds) {
        while (unitLevel > kind->maxLv && kind->nextEvolutionId > 0)
            kind = MasterDataManager::GetMasterCharacterData(kind->nextEvolutionId);
        const UnitStatus status = kind->GetUnitStatus(unitLevel);
        hp += status.hpMax, attack += status.atk, attackSquares += double(status.atk) * status.atk;
    }
    return std::sqrt(hp * attackSquares / attack);
}

// Makes the quest one against somebody a little weaker or stronger than the player.
Row Meet(QuestSendData& quest) {
    const auto colour = ATTRIBUTE(Random::Range(int(ATTRIBUTE::RED), int(ATTRIBUTE::BLACK)));
    Kinds kinds;
    for (auto& each : kinds) each = AnyKind([&](auto& kind) { return kind.attribute == colour; });
    const int wanted = Random::Range(1500, 2250);
    int unitLevel = 1;
    while (ForceAt(unitLevel, kinds) < wanted) ++unitLevel;

    Row row{};
    row[force] = std::log(ForceAt(unitLevel, kinds)), row[always] = 1;
    QuestEnemyDeckDataResponse deck{.cpu_speed = 2200, .leader_id = 1};
    for (auto* kind : kinds) {
        deck.enemy_card_list.push_back({.character_card_id = kind->unitMasterId,
            .character_level = unitLevel,
            .skill1_level = skillLevel,
            .skill2_level = skillLevel,
            .skill3_level = skillLevel,
            .skill4_level = skillLevel});
        for (int id : kind->skillId)
            if (auto* skill = MasterDataManager::GetSkillData(id)) ++row[ClassOf(*skill)];
    }
    quest.questStartData =
        std::make_shared<QuestStartData>(QuestStartResponse{.enemy_deck_count = 1, .enemy_deck_list = {deck}});
    return row;
}

// The sums of the products of each two columns, over all fights.
using Sums = std::array<Row, columns>;

Sums FightOften(int rounds) {
    Sums sums{};
    for (size_t i = 0; i < lead; ++i) sums[i][i] = 1e-6; // for skills that nobody has
    const Quest quest{"", level, skillLevel, std::make_shared<QuestSendData>()};
    quest.data->questAreaData = std::make_shared<QuestAreaData>();
    quest.data->questSectionData = std::make_shared<QuestSectionData>();
    for (int round = 0; round < rounds; ++round) {
        Row row = Meet(*quest.data);
        const Fight fight = PlayAsUsual(quest);
        row[lead] = fight.leftToFoe - fight.left;
        for (size_t i = 0; i < columns; ++i)
            for (size_t j = 0; j < columns; ++j) sums[i][j] += row[i] * row[j];
    }
    return sums;
}

// Least squares, by Gauss and Jordan in place: the last column then says what each other one adds to the lead, its end
// what remains unexplained, and the rest is the inverse, which tells of chance.
void Solve(Sums& sums) {
    for (size_t pivot = 0; pivot < lead; ++pivot) {
        const double divisor = std::exchange(sums[pivot][pivot], 1);
        for (double& each : sums[pivot]) each /= divisor;
        for (size_t row = 0; row < columns; ++row) {
            if (row == pivot) continue;
            const double factor = std::exchange(sums[row][pivot], 0);
            for (size_t column = 0; column < columns; ++column) sums[row][column] -= factor * sums[pivot][column];
        }
    }
}
} // namespace

int main(int count, char** arguments) {
    int rounds = Enough(2000);
    bool asJson = false;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--json") asJson = true;
        if (word == "--rounds" && i + 1 < count) rounds = std::atoi(arguments[++i]);
    }
    Sums sums{};
    if (!Run([&] { sums = FightOften(rounds); })) return 1;
    Solve(sums);
    Results results = Results::array();
    for (size_t family = 0; family < families; ++family) {
        std::array<long, classes> worths, chances; // in percent of the side's force
        for (size_t i = 0; i < classes; ++i) {
            const size_t column = family * classes + i;
            const double percent = 100 / sums[force][lead];
            worths[i] = std::lround(percent * sums[column][lead]);
            chances[i] = std::lround(percent * std::sqrt(sums[lead][lead] / rounds * sums[column][column]));
        }
        results.push_back({{"worths", worths}, {"chances", chances}});
        if (!asJson) fmt::print("{{{}}}, // give or take {}\n", fmt::join(worths, ", "), fmt::join(chances, ", "));
    }
    if (asJson) Print(results, asJson);
    return 0;
}
