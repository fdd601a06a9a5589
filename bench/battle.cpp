// Fights quests against the computer, as fast as this machine can: how many seconds of battle fit into one second of
// one core, without loading and drawing. --tell says how hard they are for an ordinary player with the units that he
// has by then: in events and the clock tower, when he has come to their level in the story. --quest 20001 tells of the
// sections of that area alone, --quest 20001/2 of one. --newcomer says how the first ones go for somebody who has just
// begun. --rounds 20 fights each so often.
#include "Battles.h"

#include <fstream>

using namespace Game;
using namespace Game::Battles;

namespace {
Quest ReadQuest(Value area, Value section) {
    const Shared<QuestSendData> data = std::make_shared<QuestSendData>();
    data->questAreaData = std::make_shared<QuestAreaData>(FromJson<QuestAreaDataResponse>(area));
    data->questSectionData = std::make_shared<QuestSectionData>(FromJson<QuestSectionDataResponse>(section));
    QuestStartResponse start;
    for (Value deck : section.Find("server").Find("enemy_deck_list"))
        start.enemy_deck_list.push_back(FromJson<QuestEnemyDeckDataResponse>(deck));
    start.enemy_deck_count = int(start.enemy_deck_list.size());
    data->questStartData = std::make_shared<QuestStartData>(start);
    const auto& leader = start.enemy_deck_list.at(0).enemy_card_list.at(0);
    return {fmt::format("{}/{}", data->GetQuestId(), data->GetQuestSectionId()), leader.character_level,
        leader.skill1_level, data};
}

// Every section of these lists, open or not.
std::vector<Quest> QuestsOf(const std::vector<const char*>& lists) {
    std::ifstream file("build/content/server/quest.json");
    const auto document = Document::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    std::vector<Quest> quests;
    for (const char* list : lists)
        for (Value area : document->Root().Find(list))
            for (Value section : area.Find("section_list")) quests.push_back(ReadQuest(area, section));
    return quests;
}

// With the units that the queen of a country gives, and that of a supporter.
Fight PlayAsNewcomer(const Quest& quest, int country) {
    std::ifstream file("build/content/server/account.json");
    const auto document = Document::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    const auto user = UserDataManager::Get();
    auto& units = user->characterListData->characterList;
    units.clear();
    const auto deck = user->GetCurrentDeck();
    for (Value id : document->Root().Find("first_gift").Find("character_card_list").Find(std::to_string(country))) {
        auto& unit = units.emplace_back(
            UserCharacterCardData::GetDummyData(*MasterDataManager::GetMasterCharacterData(int(id.Integer())), 1));
        deck->members[units.size() - 1] = unit->userCharacterId = int64_t(units.size());
    }
    const auto& others = user->supporterListData->supporterList;
    user->selectedSupporterData = others.at(size_t(Random::Range(0, int(others.size()))));
    deck->leaderIdx = 0;
    deck->supporterIdx = 4;
    return Play(quest, 3.5f);
}

struct Wish {
    int rounds = 1;
    bool isTold = false, isNewcomer = false;
    std::string quest; // "20001", "20001/2"; all without one
};

std::vector<Quest> QuestsFor(const Wish& wish) {
    if (!wish.isTold) return QuestsOf({"main_quest_list"}); // what is measured stays the same
    auto quests = QuestsOf({"main_quest_list", "event_quest_list", "week_quest_list"});
    if (wish.isNewcomer) quests.resize(6); // the tutorial's, the first area, and one more
    if (wish.quest.empty()) return quests;
    std::erase_if(quests, [&](auto& quest) { return !(quest.name + "/").starts_with(wish.quest + "/"); });
    Check(!quests.empty(), "there is no quest " + wish.quest);
    return quests;
}

Results Measure(const Wish& wish) {
    int battles = 0, won = 0;
    double seconds = 0, cost = 0;
    std::vector<double> lengths;
    auto quests = QuestsFor(wish);
    quests.resize(Enough(quests.size()));
    for (auto& quest : quests) {
        int wonHere = 0;
        std::vector<double> here, unhurt, left;
        for (int round = 0; round < wish.rounds; ++round) {
            const Fight fight = wish.isNewcomer ? PlayAsNewcomer(quest, 1 + round % 5) : PlayAsUsual(quest);
            wonHere += fight.isWon;
            here.push_back(fight.seconds);
            unhurt.push_back(fight.unhurt > 0 ? fight.unhurt : fight.seconds);
            left.push_back(fight.left);
            seconds += fight.seconds;
            cost += fight.cost;
        }
        if (wish.isTold)
            fmt::print(stderr, "{:8} level {:2} won {:3}/{} in {:.0f} s, hit after {:.0f} s, {:.0f}% of the HP left\n",
                quest.name, quest.level, wonHere, wish.rounds, Median(here), Median(unhurt), 100 * Median(left));
        battles += wish.rounds;
        won += wonHere;
        lengths.insert(lengths.end(), here.begin(), here.end());
    }
    return {{"speed", seconds / cost}, {"battles", battles}, {"won", won}, {"median_length", Median(lengths)}};
}
} // namespace

int main(int count, char** arguments) {
    bool asJson = false;
    Wish wish;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        if (word == "--json") asJson = true;
        if (word == "--tell") wish.isTold = true;
        if (word == "--newcomer") wish.isNewcomer = wish.isTold = true;
        if (word == "--rounds" && i + 1 < count) wish.rounds = std::atoi(arguments[++i]);
        if (word == "--quest" && i + 1 < count) wish.isTold = true, wish.quest = arguments[++i];
    }
    Results results;
    const bool isWell = Run([&] { results = Measure(wish); });
    if (isWell) Print(results, asJson);
    return isWell ? 0 : 1;
}
