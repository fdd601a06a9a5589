#include "game/Call.h"
#include "game/Goals.h"
#include "game/Seasons.h"

#include <algorithm>

static constexpr int64_t dailyBook = 1, startDashBook = 4, passportBook = 9;

static int64_t Stamps(Call& call, int64_t book, int64_t card) {
    return call.world.database.Number(
        "SELECT stamp_num FROM stamp WHERE account_id = ? AND stamp_book_id = ? AND card = ?", call.player.id, book,
        card);
}

// A time of day may reach over midnight: from 18 to 5.
static bool IsItsTime(const Call& call, const Json& card) {
    if (card.at("time_specify") == 0) return true;
    int64_t hour = std::stoi(Rules::Text(call.world.rules.Now()).substr(11, 2));
    int64_t start = card.at("time_specify_start"), end = card.at("time_specify_term");
    return start < end ? hour >= start && hour < end : hour >= start || hour < end;
}

// A full card begins again.
static void Stamp(Call& call, const Json& book, int64_t number, const Json& card) {
    const Json& squares = card.at("stamp_square_list");
    int64_t id = book.at("stamp_book_id"), square = Stamps(call, id, number) % int64_t(squares.size());
    call.world.database.Run("REPLACE INTO stamp VALUES (?, ?, ?, ?)", call.player.id, id, number, square + 1);
    call.player.Send(squares.at(size_t(square)), book.at("server").at("present_title"));
}

// What greets new players comes only once.
static bool IsFull(Call& call, const Json& book) {
    return Stamps(call, book.at("stamp_book_id"), 0) ==
           int64_t(book.at("stamp_card_list").at(0).at("stamp_square_list").size());
}

// ---- What opens by itself at home: a card that was stamped today, the news, and how a season ended or began. The
// first day brings all three, a later one two at most. The gifts of the other cards lie in the present box.

static bool IsSeason(const Json& announcement) {
    return announcement.at("announce_kind") == 21 || announcement.at("jump_id") == "14" ||
           announcement.at("jump_id") == "16";
}

static bool HasNews(const Call& call, const std::string& lastVisit) {
    return std::ranges::any_of(call.world.content.Table("announcement"), [&](const Json& announcement) {
        const int64_t kind = announcement.at("announce_kind"); // 10 and 20 are banners
        return kind % 10 != 0 && !IsSeason(announcement) && call.world.rules.IsRunning(announcement) &&
               announcement.at("start_datetime") > lastVisit;
    });
}

// The results of a season concern only those who fought in it, and an offer only those who may still take it.
static bool IsFor(const Player& player, const Json& announcement) {
    const Content& content = player.world.content;
    const int64_t target = std::stoll(announcement.at("jump_param").get<std::string>());
    switch (std::stoi(announcement.at("jump_id").get<std::string>())) {
    case 2: {
        const Json* article = content.Find("article", target); // none: the banner is for the whole shop
        return !article || player.MayBuy(*article);
    }
    case 13: return player.MayDraw(content.At("gacha", target));
    case 14: return Matches::TookPart(player, classMode, target);
    case 16: return Matches::TookPart(player, cupMode, target);
    default: return true;
    }
}

static void TellOfSeason(Call& call) {
    std::string last = call.player.Text("last_season_news"), next;
    for (const Json& announcement : call.world.content.Table("announcement")) {
        const std::string start = announcement.at("start_datetime");
        if (IsSeason(announcement) && IsFor(call.player, announcement) && call.world.rules.IsRunning(announcement) &&
            start > last && (next.empty() || start < next))
            next = start;
    }
    if (!next.empty()) call.player.Set("last_season_news", next);
}

// In the first week the one for new players, then each in its turn.
static int64_t BookOfToday(Call& call, const Json& books) {
    std::vector<int64_t> turns;
    for (const Json& book : books) {
        if (book.at("stamp_book_type") == startDashBook) return book.at("stamp_book_id");
        if (book.at("stamp_book_type") != passportBook) turns.push_back(book.at("stamp_book_id"));
    }
    return turns.empty() ? 0 : turns[size_t(call.player.Get("total_play_days")) % turns.size()];
}

// Midnight may pass between the login and the home screen. The visit still counts for the day of the login then, and
// the new day begins with the next visit.
static std::string TimeOfVisit(const Call& call, const std::string& lastVisit) {
    const Rules& rules = call.world.rules;
    const std::string now = rules.Today() + Rules::Text(rules.Now()).substr(10),
                      login = Rules::Text(call.world.sessions.Find(call.sessionKey)->openedAt);
    return login.substr(0, 10) > lastVisit.substr(0, 10) ? std::min(login, now) : now;
}

static Json StampBooks(Call& call) {
    const std::string lastVisit = call.player.Text("last_stamp_day"), visit = TimeOfVisit(call, lastVisit);
    const bool isFirstToday = visit.substr(0, 10) > lastVisit.substr(0, 10);
    if (isFirstToday) call.player.Set("last_stamp_day", visit);
    Json running = call.world.content.Table("stampbook"), shown = Json::array();
    std::erase_if(running.get_ref<Json::array_t&>(),
        [&](const Json& book) { return book.at("stamp_book_type") == startDashBook && IsFull(call, book); });
    const int64_t bookOfToday = isFirstToday ? BookOfToday(call, running) : 0;
    bool bringsNews = false;
    for (Json& book : running) {
        const int64_t id = book.at("stamp_book_id"), type = book.at("stamp_book_type");
        int64_t number = 0;
        for (Json& card : book["stamp_card_list"]) {
            const bool isNew = isFirstToday && IsItsTime(call, card);
            if (isNew) Stamp(call, book, number, card);
            card["is_new"] = int(isNew);
            card["stamp_num"] = Stamps(call, id, number++);
        }
        if (id != bookOfToday && type != passportBook) continue;
        bringsNews |= type == dailyBook; // the client opens its announcements after it
        shown.push_back(Content::Sent(book));
    }
    if (isFirstToday && (lastVisit.empty() || !(bringsNews || HasNews(call, lastVisit)))) TellOfSeason(call);
    return shown;
}

static Json HomeInfo(Call& call) {
    Seasons::Close(call.player);
    Goals::BeginAnew(call.player);
    const Rules& rules = call.world.rules;
    Json books = Json::array(), messages = Json::array();
    if (rules["greets"] == true) {
        books = StampBooks(call); // puts presents into the box
        const std::string lastSeason = call.player.Text("last_season_news");
        for (const Json& announcement : call.world.content.Table("announcement")) {
            if (!IsFor(call.player, announcement) || !rules.IsRunning(announcement)) continue;
            if (IsSeason(announcement) && announcement.at("start_datetime") > lastSeason) continue;
            Json& message = messages.emplace_back(announcement);
            message["term_remain"] = rules.SecondsUntil(announcement.at("term_datetime"));
        }
    }
    return {{"announce_message_list", messages}, {"stamp_book_list", books},
        {"present_box_num", call.world.database.Number(
                                "SELECT count(*) FROM present WHERE account_id = ? AND is_taken = 0", call.player.id)}};
}

const Paths homePaths = {{"/home/info", [](Call& call) { return call.GiveOnce(HomeInfo); }}};
