#include "game/Call.h"
#include "game/Seasons.h"

static constexpr int64_t startDashBook = 4, passportBook = 9;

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
static void Stamp(Call& call, int64_t book, int64_t number, const Json& card) {
    const Json& squares = card.at("stamp_square_list");
    int64_t square = Stamps(call, book, number) % int64_t(squares.size());
    call.world.database.Run("REPLACE INTO stamp VALUES (?, ?, ?, ?)", call.player.id, book, number, square + 1);
    call.player.Send(squares.at(size_t(square)), "ログインボーナス");
}

// What greets new players comes only once.
static bool IsFull(Call& call, const Json& book) {
    return Stamps(call, book.at("stamp_book_id"), 0) ==
           int64_t(book.at("stamp_card_list").at(0).at("stamp_square_list").size());
}

static Json StampBooks(Call& call) {
    const std::string today = call.world.rules.Today();
    bool isFirstToday = call.player.Text("last_stamp_day") != today;
    call.player.Set("last_stamp_day", today);
    Json books = Json::array();
    for (Json book : call.world.content.Table("stampbook")) {
        int64_t id = book.at("stamp_book_id"), number = 0;
        // The client would open its announcements at every return home for a daily book that it knows.
        if (!isFirstToday && book.at("stamp_book_type") != passportBook) continue;
        if (book.at("stamp_book_type") == startDashBook && IsFull(call, book)) continue;
        for (Json& card : book["stamp_card_list"]) {
            bool isNew = isFirstToday && IsItsTime(call, card);
            if (isNew) Stamp(call, id, number, card);
            card["is_new"] = int(isNew);
            card["stamp_num"] = Stamps(call, id, number++);
        }
        books.push_back(std::move(book));
    }
    return books;
}

// The results of a season concern only those who fought in it.
static bool IsFor(const Player& player, const Json& announcement) {
    const MatchMode* mode = announcement.at("jump_id") == "14"   ? &classMode
                            : announcement.at("jump_id") == "16" ? &cupMode
                                                                 : nullptr;
    return !mode || Matches::TookPart(player, *mode, std::stoll(announcement.at("jump_param").get<std::string>()));
}

static Json Info(Call& call) {
    Seasons::Close(call.player);
    const Rules& rules = call.world.rules;
    Json messages = Json::array();
    for (const Json& announcement : call.world.content.Table("announcement")) {
        if (!IsFor(call.player, announcement) || !rules.IsRunning(announcement) || rules["greets"] == false) continue;
        Json& message = messages.emplace_back(announcement);
        message["term_remain"] = rules.SecondsUntil(announcement.at("term_datetime"));
    }
    Json books = rules["greets"] == true ? StampBooks(call) : Json::array(); // puts presents into the box
    return {{"announce_message_list", messages}, {"stamp_book_list", books},
        {"present_box_num", call.world.database.Number(
                                "SELECT count(*) FROM present WHERE account_id = ? AND is_taken = 0", call.player.id)}};
}

const Paths homePaths = {{"/home/info", Info}};
