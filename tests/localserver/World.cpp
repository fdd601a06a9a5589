/*
 * Walks new players through the content as a client would, on a server that each test starts for
 * itself: they choose a region, draw, play quests and log in day after day. Where possible the
 * replies are checked against each other, such as drawn cards against the odds on the offer's
 * page; other numbers are fixed and have to follow the content when it changes. The tests that
 * change settings do so before the client enters, so the player is created under them.
 */
#include "localserver/ServerTest.h"

#include <cmath>
#include <map>
#include <set>
#include <span>

// The game's own data, not the small ones that the other tests use.
TEST(World, LetsNewPlayersBeginInEachCountry) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    server.Change(R"({"now": "2019-05-20 12:00:00"})");
    for (const char* country : {"1", "2", "3", "4", "5"}) {
        SCOPED_TRACE(country);
        // A fresh client makes each country begin with a new player, while the server goes on from
        // one round to the next.
        Client client(server.address);
        client.Enter();
        EXPECT_EQ(client.Ask("/user/region/change", "user_region=" + std::string(country)).code, "0");
        EXPECT_EQ(client.Ask("/gacha/roll", "character_gacha_id=1001&shot_type=10&cost_type=1").code, "0")
            << "the gift does not pay for the first draw";
        // The second start comes without an end of the first and has to be accepted all the same.
        // The one end below follows both.
        for (const char* quest : {"quest_id=1&quest_section_id=1&quest_deliver_id=0&deck_no=1",
                 "quest_id=10001&quest_section_id=1&quest_deliver_id=1&deck_no=1"})
            EXPECT_EQ(client.Ask("/quest/start", quest).code, "0") << quest;
        EXPECT_EQ(
            client.Ask("/quest/end", "is_clear=1&complete1_clear=1&complete2_clear=1&complete3_clear=1").code, "0");

        std::set<int64_t> kinds;
        for (Value present : client.Ask("/present/list", "offset=0")["present_list"])
            kinds.insert(present.Find("item_type").Integer());
        // The sets must be equal, so a kind that is missing fails here as well as one that is
        // added. How many presents there are of a kind does not matter.
        EXPECT_EQ(kinds, (std::set<int64_t>{1, 2, 3, 4, 9}));
        EXPECT_EQ(client.Ask("/present/get", "present_get_all=1")["rest_count"].Integer(), 0);
        EXPECT_GE(client.Ask("/home/info")["announce_message_count"].Integer(), 18) << "the news";
    }
}

TEST(World, LendsGreatUnitsToThoseWhoKnowTheGame) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    server.Change(R"({"skip_tutorial": true})");
    Client client(server.address);
    client.Enter();
    std::set<int64_t> skillsOfFour;
    for (Value skill : client.Ask("/master/skill", "offset=0")["master_skill_list"])
        if (skill.Find("skill_activate_card").Text().size() > 3) skillsOfFour.insert(skill.Find("skill_id").Integer());
    std::map<int64_t, Value> kinds;
    const auto masters = client.Ask("/master/charactercard", "offset=0");
    for (Value kind : masters["master_character_card_list"]) kinds[kind.Find("character_card_id").Integer()] = kind;

    const auto first = client.Ask("/deck/support")["support_list"];
    EXPECT_GE(first.Size(), 5u) << "a choice";
    for (Value lent : first) {
        // A lent unit that is not in the master list makes at() throw, which fails the test too.
        const Value kind = kinds.at(lent.Find("character_card_id").Integer());
        SCOPED_TRACE(kind.Find("character_name").Text());
        // The names in the test of the draws make 2 an R, so a beginner is lent nothing above
        // that.
        EXPECT_LE(kind.Find("character_rarity").Integer(), 2);
        for (const char* slot : {"skill_id1", "skill_id2", "skill_id3", "skill_id4"})
            EXPECT_FALSE(skillsOfFour.contains(kind.Find(slot).Integer())) << "nobody has explained it yet";
    }
    // Each start is paired with its end, as only finished quests are meant to count. The number of
    // units on offer has to grow past the first choice.
    for (int quest = 0; quest < 5; ++quest) {
        client.Ask("/quest/start", "quest_id=10001&quest_section_id=1&quest_deliver_id=1&deck_no=1");
        client.Ask("/quest/end", "is_clear=1&complete1_clear=1&complete2_clear=1&complete3_clear=1");
    }
    EXPECT_GT(client.Ask("/deck/support")["support_list"].Size(), first.Size());
}

// What opens by itself, as the client goes through its lists: cards with a new stamp, news, the beginning of a season.
TEST(World, GreetsAPlayerWithFewWindowsAndAllGifts) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    Client client(server.address);
    std::set<int64_t> seasons;
    // The highest news id seen so far, which stands for what the client remembers between two
    // days.
    int64_t lastNews = 0, presents = 7; // for a new player
    for (int day = 1; day <= 28; ++day) {
        SCOPED_TRACE(day);
        server.Change(
            R"({"now": "2019-05-)" + std::string(day < 10 ? "0" : "") + std::to_string(day) + R"( 08:30:00"})");
        // Both arms of the conditional have to be void, hence the cast. Only the first day creates
        // the player.
        day == 1 ? client.Enter() : void(client.Login());
        const auto home = client.Ask("/home/info");
        int64_t greetings = 0, news = 0, banners = 0;
        for (Value book : home["stamp_book_list"]) {
            const int64_t type = book.Find("stamp_book_type").Integer();
            // A book of this type sets the memory back, so that day's news counts as a window even
            // if its id was seen before.
            if (type == 1) lastNews = 0;
            for (Value card : book.Find("stamp_card_list")) greetings += type != 9 && card.Find("is_new").Integer();
        }
        for (Value message : home["announce_message_list"]) {
            // Kind 10 is only counted as a banner. Kind 21 greets on the first day its id turns
            // up, which insert tells by its second value. Of all other kinds only the highest id
            // is kept, so several new messages make one window.
            const int64_t kind = message.Find("announce_kind").Integer(),
                          id = message.Find("announce_message_id").Integer();
            if (kind == 10)
                ++banners;
            else if (kind == 21)
                greetings += seasons.insert(id).second;
            else
                news = std::max(news, id);
        }
        // This has to come before lastNews is raised, or no news would ever be newer than it.
        greetings += news > lastNews;
        lastNews = std::max(lastNews, news);
        EXPECT_GE(greetings, 1);
        EXPECT_LE(greetings, day == 1 ? 3 : 2);
        EXPECT_GE(banners, 6) << "also on the first morning";
        // Nothing is taken out of the box, so the sum only grows: 7 + 6 = 13 on day 1, 13 + 6 + 1
        // = 20 on day 2, 55 on day 7, and 55 + 5 + 1 = 61 on day 8.
        presents += day <= 7 ? 6 : 5; // the card of the first week is full then
        presents += day > 1;          // the reward of yesterday's mission
        EXPECT_EQ(home["present_box_num"].Integer(), presents);
    }
    EXPECT_EQ(seasons.size(), 2u);
}

TEST(World, ShowsPicturesAndPagesOfItsOffers) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    Client client(server.address);
    client.Enter();
    const auto reply = client.Ask("/gacha/list");
    const Value offer = reply["gacha_list"].At(0);
    const std::string picture(offer.Find("gacha_mount_url").Text()), page(offer.Find("gacha_table_url").Text());
    // A WebP file begins with "RIFF" and four bytes of size, so its own mark stands at offset 8.
    EXPECT_EQ(Fetch(picture).substr(8, 4), "WEBP") << picture;
    EXPECT_EQ(Fetch(page).substr(0, 9), "<!DOCTYPE") << page;
}

// Ten thousand of them, by rarity, beside what the page of the offer tells.
TEST(World, DrawsAsOftenAsItTells) {
    LocalServer server("build/content/host", {"--tables", "build/content/server"});
    server.Change(R"({"debug_paths": true, "skip_tutorial": true})");
    Client client(server.address);
    client.Enter();
    std::map<int64_t, std::string> rarities;
    constexpr const char* names[] = {"", "N", "R", "SR", "SSR", "UR"};
    // The list comes in pages. The total of 1 only lets the loop begin; the first reply puts the
    // real one in its place, and count moves the offset on.
    for (int64_t offset = 0, total = 1; offset < total;) {
        const auto page = client.Ask("/master/charactercard", "offset=" + std::to_string(offset));
        total = page["total"].Integer();
        offset += page["count"].Integer();
        for (Value kind : page["master_character_card_list"])
            rarities[kind.Find("character_card_id").Integer()] = names[kind.Find("character_rarity").Integer()];
    }
    constexpr int draws = 10000;
    // This gives 500000 stones for 1000 rolls of ten cards, which is 500 for each roll.
    EXPECT_EQ(client.Ask("/debug/stone", "user_stone=" + std::to_string(draws * 50)).code, "0");
    std::map<std::string, int> drawn;
    for (int i = 0; i < draws / 10; ++i)
        for (Value kind :
            client.Ask("/gacha/roll", "character_gacha_id=1006&shot_type=10&cost_type=1")["character_card_list"])
            ++drawn[rarities.at(kind.Integer())];

    const auto offers = client.Ask("/gacha/list");
    std::string table;
    for (Value offer : offers["gacha_list"])
        if (offer.Find("character_gacha_id").Integer() == 1006) table = offer.Find("gacha_table_url").Text();
    const std::string page = Fetch(table);
    for (auto& name : std::span(names).subspan(1)) {
        // The tags on both sides belong to the label, so that "R" is not found inside "SR" or
        // "SSR".
        const std::string label = std::string("<b>") + name + "</b>";
        const size_t row = page.find(label);
        // An assertion that ends the test, because the position is used for the arithmetic below.
        ASSERT_NE(row, std::string::npos) << name;
        // Reads the first number behind the label; stod stops at the first character that does not
        // belong to it. A told "12.5%" becomes 0.125.
        const double told = std::stod(page.substr(page.find_first_of("0123456789", row + label.size()))) / 100;
        // The standard deviation of a share among that many draws. For a told share of 0.1 it is
        // 0.003, so the result may be off by 0.015; five deviations make a failure by chance very
        // rare.
        const double spread = std::sqrt(told * (1 - told) / draws);
        EXPECT_NEAR(double(drawn[name]) / draws, told, 5 * spread) << name;
    }
}
