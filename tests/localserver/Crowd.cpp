/*
 * Runs 200 threads against one server, each with its own account, random numbers and books. A
 * player reads gold, stones, room and units once at the start, then changes these numbers only by
 * what his actions cost and what the replies report. When the time is up, he reads them again and
 * compares. An action that the server refuses must leave the books as they were, so each one
 * checks the code before it writes anything down.
 */
#include "localserver/ServerTest.h"

#include <random>
#include <set>
#include <thread>

// Many players at once, each doing whatever comes to mind. Each keeps its own books of what the replies say, and at the
// end the server's must be the same. CROWD_SECONDS=60 lets them play for a minute.
class CrowdPlayer {
public:
    CrowdPlayer(const std::string& address, unsigned seed) : _client(address), _random(seed) {}

    void Play(std::chrono::steady_clock::time_point end) {
        _client.Enter();
        Ask("/user/region/change", "user_region=" + std::to_string(Pick(5) + 1));
        ReadBooks();
        static constexpr void (CrowdPlayer::* actions[])() = {&CrowdPlayer::Draw, &CrowdPlayer::Sell,
            &CrowdPlayer::Train, &CrowdPlayer::Quest, &CrowdPlayer::Match, &CrowdPlayer::TakePresents,
            &CrowdPlayer::TakeMission, &CrowdPlayer::BuyRoom, &CrowdPlayer::Recover, &CrowdPlayer::LookAround,
            &CrowdPlayer::Cheat};
        // The time is checked only between actions, so a quest or battle that was begun is also
        // ended, and the books are complete for the comparison.
        while (std::chrono::steady_clock::now() < end) {
            (this->*actions[Pick(std::size(actions))])();
            calls++;
        }
        Compare();
    }
    int calls = 0;

private:
    // The count must be at least 1, because 0 - 1 would wrap to the largest number. Callers with a
    // list that may be empty check it first.
    size_t Pick(size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(_random); }

    // Now and then the answer gets lost on the way, and the same question comes again.
    Client::Reply Ask(const std::string& path, const std::string& query = "") {
        Client::Reply reply = _client.Ask(path, query);
        static const std::set<std::string> usual = {"0", "204", "302", "320", "462", "800", "852"};
        EXPECT_TRUE(usual.contains(reply.code)) << path << " " << query << ": " << reply.code;
        // The repeat must succeed too, but only the first reply goes back to the caller. So the
        // books count the action once, and a server that carried it out twice would fail the
        // comparison.
        if (!query.empty() && reply.code == "0" && Pick(4) == 0) EXPECT_EQ(_client.AskAgain().code, "0") << path;
        return reply;
    }

    void ReadBooks() {
        Client::Reply info = Ask("/user/info");
        _gold = info["user_gold"].Integer();
        _stones = info["user_stone"].Integer();
        _room = info["user_char_card_max"].Integer() + info["user_char_card_charge_add"].Integer();
        _units.clear();
        const Client::Reply list = Ask("/charcard/list", "offset=0");
        for (Value unit : list["charcard_list"]) _units.push_back(unit.Find("user_character_card_id").Text());
        // These units are used for training but never sold or used up, so their numbers stay valid
        // for the whole run.
        _kept = _units;
    }

    void Compare() {
        // ReadBooks overwrites the books, so the player's own numbers are put aside first.
        const int64_t gold = _gold, stones = _stones;
        const size_t units = _units.size();
        ReadBooks();
        EXPECT_EQ(_gold, gold);
        EXPECT_EQ(_stones, stones);
        EXPECT_EQ(_units.size(), units);
    }

    void Note(Value reward) {
        int64_t number = reward.Find("item_num").Integer();
        switch (reward.Find("item_type").Integer()) {
        // Rewarded units count only as far as there is room: with 98 units and room for 100, a
        // reward of 5 makes 100. The outer max keeps a number already above the room, say 103,
        // from shrinking.
        case 1: _units.resize(std::max(_units.size(), std::min(_units.size() + size_t(number), size_t(_room)))); break;
        case 3: _gold += number; break;
        case 9: _stones += number; break;
        }
    }
    void NoteAll(Value rewards) {
        for (Value reward : rewards) Note(reward);
    }

    // Units whose numbers the player knows and that stand in no deck.
    std::string Spare(size_t count) {
        std::string query = "card_count=" + std::to_string(count);
        for (size_t i = 0; i < count; i++)
            query += "&text_data" + std::to_string(i) + "=" + _spare[_spare.size() - 1 - i];
        return query;
    }
    void Lose(size_t count) {
        _spare.resize(_spare.size() - count);
        _units.resize(_units.size() - count);
    }

    void Draw() {
        bool isGold = Pick(2) == 0, isTen = !isGold && Pick(3) == 0;
        Client::Reply reply =
            Ask("/gacha/roll", std::string("character_gacha_id=") + (isGold ? "1002" : "1001") +
                                   "&shot_type=" + (isTen ? "10" : "1") + "&cost_type=" + (isGold ? "2" : "1"));
        if (reply.code != "0") return;
        (isGold ? _gold : _stones) -= isGold ? 300 : isTen ? 10 : 1;
        for (Value unit : reply["user_character_card_list"]) {
            // The unit goes into both lists: one is for counting, the other makes it available to
            // Sell and Train.
            _units.push_back(unit.Text());
            _spare.push_back(unit.Text());
        }
    }

    void Sell() {
        if (_spare.empty()) return;
        size_t count = Pick(std::min<size_t>(_spare.size(), 3)) + 1;
        Client::Reply reply = Ask("/charcard/sell", Spare(count));
        ASSERT_EQ(reply.code, "0");
        EXPECT_EQ(reply["user_gold_before"].Integer(), _gold);
        EXPECT_GT(reply["user_gold"].Integer(), _gold);
        // The player does not know the price, so he takes the new sum from the reply, after
        // checking that it started from his own and has grown.
        _gold = reply["user_gold"].Integer();
        Lose(count);
    }

    void Train() {
        if (_spare.empty()) return;
        // A kept unit is trained and one spare unit is used up for it, so the two can't be the
        // same.
        Client::Reply reply = Ask(
            "/charcard/strengthen/composition", "user_character_card_id=" + _kept[Pick(_kept.size())] + "&" + Spare(1));
        if (reply.code != "0") return; // too little gold
        EXPECT_EQ(reply["user_gold_before"].Integer(), _gold);
        EXPECT_LT(reply["user_gold"].Integer(), _gold);
        _gold = reply["user_gold"].Integer();
        Lose(1);
    }

    void Quest() {
        bool isPaidInStones = Pick(5) == 0;
        if (Ask("/quest/start", std::string("quest_id=") + (isPaidInStones ? "30001" : "10001") +
                                    "&quest_section_id=1&quest_deliver_id=0&deck_no=1")
                .code != "0")
            return;
        // The bool counts as 1: only quest 30001 costs a stone.
        _stones -= isPaidInStones;
        bool isWon = Pick(3) != 0;
        Client::Reply end =
            Ask("/quest/end", std::string("is_clear=") + (isWon ? "1" : "0") +
                                  "&complete1_clear=1&complete2_clear=1&complete3_clear=" + (Pick(2) ? "1" : "0"));
        ASSERT_EQ(end.code, "0");
        // Each level gained brings room for one more unit. This has to be noted before the reward
        // lists, as Note limits units by the room.
        _room += end["user_level"].Integer() - end["user_level_before"].Integer();
        _gold += end["quest_reward_gold"].Integer();
        for (const char* list :
            {"first_reward_list", "complete_reward_list", "clear_reward_list", "deck_friendly_list"})
            NoteAll(end[list]);
        // The reward lists may contain gold as well, so the sum is right only after all of them
        // are noted.
        EXPECT_EQ(end["user_gold"].Integer(), _gold);
    }

    void Match() {
        if (Ask("/classmatch/cpu/start", "class_match_id=10002&deck_no=1").code != "0") return;
        Client::Reply end = Ask("/classmatch/cpu/end", "is_win=" + std::to_string(Pick(3)) + "&win_reason=1");
        ASSERT_EQ(end.code, "0");
        _room += end["user_level"].Integer() - end["user_level_before"].Integer();
        _gold += end["reward_gold"].Integer();
        NoteAll(end["deck_friendly_list"]);
        EXPECT_EQ(end["user_gold"].Integer(), _gold);
    }

    void TakePresents() {
        // Asks for the home page first, as a player would, and then takes what waits for him.
        Ask("/home/info");
        NoteAll(Ask("/present/get", "present_get_all=1")["get_present_list"]);
    }

    void TakeMission() {
        Client::Reply missions = Ask("/mission/list");
        // Status 2 means earned but not yet taken. The mission itself carries the type and number
        // of its reward, so it can be noted like one.
        for (Value mission : missions["mission_list"])
            if (mission.Find("status").Integer() == 2 &&
                Ask("/mission/reward", "user_mission_id=" + mission.Find("user_mission_id").Text()).code == "0")
                Note(mission);
    }

    void BuyRoom() {
        if (Ask("/user/extend/charcard", "count=1").code != "0") return;
        _stones--;
        _room += 5;
    }

    void Recover() { _stones -= Ask("/user/recovery/ap", "recovery_type=1&item_id=0").code == "0"; }

    void LookAround() {
        for (const char* path : {"/deck/list", "/quest/list", "/classmatch/list", "/gacha/list", "/achievement/list"})
            EXPECT_EQ(Ask(path).code, "0");
    }

    // The unit with the number before this player's first one is somebody else's.
    void Cheat() {
        // All three requests must be refused with 204, and nothing is written into the books. If
        // one of them took effect, the comparison at the end would show it: selling a unit of
        // someone else, selling the same unit twice in one call, or drawing a negative number,
        // which could pay out stones.
        const std::string other = std::to_string(std::stoll(_kept[0]) - 1);
        EXPECT_EQ(Ask("/charcard/sell", "card_count=1&text_data0=" + other).code, "204");
        if (!_spare.empty())
            EXPECT_EQ(
                Ask("/charcard/sell", "card_count=2&text_data0=" + _spare[0] + "&text_data1=" + _spare[0]).code, "204");
        EXPECT_EQ(Ask("/gacha/roll", "character_gacha_id=1001&shot_type=-10&cost_type=1").code, "204");
    }

    Client _client;
    std::mt19937 _random;
    int64_t _gold = 0, _stones = 0, _room = 0;
    std::vector<std::string> _units; // only the number of them counts: rewards come without their own
    std::vector<std::string> _kept, _spare;
};

TEST_F(ServerTest, KeepsTheBooksOfManyPlayers) {
    const char* seconds = getenv("CROWD_SECONDS");
    // Without the variable they play for 4 seconds. All threads share this end, and the time they
    // need to enter counts towards it.
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? atoi(seconds) : 4);
    std::vector<std::thread> threads;
    std::atomic<int> calls = 0;
    for (unsigned i = 0; i < 200; i++)
        threads.emplace_back([&, i] {
            // The seed is the thread's number, so each player makes his own choices, though the
            // order in which the calls of all of them meet differs between runs.
            CrowdPlayer player(server.address, i);
            player.Play(end);
            calls += player.calls;
        });
    // Each thread refers to the server, the end and the counter here, so all must be finished
    // before the total is read and these go away.
    for (std::thread& thread : threads) thread.join();
    EXPECT_GT(calls, 50); // also on a busy machine
    RecordProperty("actions", calls);
    std::cout << calls << " actions\n";
}
