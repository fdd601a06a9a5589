// A week of a player's life in one process. LIFE=30 makes it a month, in which he plays until his AP are gone and tells
// of each day; LOOK=folder keeps a picture of all that he taps.
#include "Life.h"
#include "engine/data/Format.h"
#include "engine/motion/Tween.h"

#include <cstdio>
#include <malloc.h>

namespace {
// What must not grow from day to day, and what it may differ by.
struct Trace {
    const char* name;
    size_t slack, number;
};
std::vector<Trace> Traces() {
    const auto heap = mallinfo2(); // its large blocks are songs and pictures: how many depends on what he has met
    return {{"scene objects", 5, Life::SceneObjects()}, {"watched objects", 1000, size_t(Watched::Count())},
        {"routines", 2, size_t(RoutineRunner::Count())}, {"tweens", 2, size_t(Tween::Count())},
        {"KB in small blocks", 6000, heap.uordblks / 1024}, {"large blocks", 20, heap.hblks}};
}
} // namespace

TEST_F(Life, GoesOnDayByDay) {
    mallopt(M_MMAP_THRESHOLD, 128 * 1024); // else large blocks come to lie among the small ones
    struct {
        const char* name;
        Deed deed;
        int every, most; // days; times in one evening, when he has the whole of it
        int done = 0;
    } deeds[] = {{"takes presents", &Life::TakePresents, 1, 1}, {"draws units", &Life::Draw, 1, 3},
        {"changes his deck", &Life::SetDeck, 2, 1}, {"fights matches", &Life::FightMatch, 2, 3},
        {"fights quests", &Life::FightQuest, 2, 20}, {"trains", &Life::Train, 2, 1}, {"evolves", &Life::Evolve, 2, 1},
        {"buys stones", &Life::Buy, 5, 0}, {"sells units", &Life::MakeRoom, 1, 1},
        {"takes rewards", &Life::TakeRewards, 1, 1}};
    const char* wish = std::getenv("LIFE");
    const int days = wish ? std::atoi(wish) : 7;
    constexpr int first = 17, cycle = 28, settling = 3; // a season ends with the fifth day
    std::map<std::string, size_t> usual;
    for (int day = 0; day < days; ++day) {
        const int passed = first + day - 1;
        MoveClock(Format("2019-05-{0:00} 19:00:00", passed % cycle + 1), passed / cycle);
        SCOPED_TRACE(today);
        Arrive();
        if (day == 1 && !wish) ReceiveMaterials();
        int number = 0;
        for (auto& [name, deed, every, most, done] : deeds) {
            SCOPED_TRACE(name);
            int times = wish ? most : (day + number++) % every == 0;
            while (times-- > 0 && (this->*deed)()) ++done;
            ASSERT_FALSE(HasFailure());
        }
        const std::string standing = Standing();
        Leave(); // of the evening's pictures and songs, only some are kept at the title
        for (auto& [name, slack, now] : Traces()) {
            if (day < settling) usual[name] = std::max(usual[name], now);
            EXPECT_LE(now, usual[name] + slack) << name;
            if (wish) std::printf("%zu %s, ", now, name);
        }
        std::printf("%s\n", standing.c_str());
        std::fflush(stdout);
    }
    for (auto& each : deeds)
        EXPECT_TRUE(each.done > 0 || wish || each.deed == &Life::MakeRoom) << "he never " << each.name;
}
