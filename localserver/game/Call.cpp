/*
 * Holds what several calls share: checking typed text, cutting lists into pages, repeating an
 * answer that may have got lost, and using up units. GiveOnce and MarkAsHeard work together
 * through the account's "unheard" column, which holds answers by path.
 */
#include "game/Call.h"

#include <algorithm>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

// The upper limit counts all code points, the lower one only those that show: "a b" has 3 letters,
// of which 2 are seen. So a name can't consist of spaces.
std::string Call::FreeText(const char* name, int64_t fewest, int64_t most) const {
    const std::string& text = query.Text(name);
    int64_t letters = 0, seen = 0;
    for (int32_t at = 0, end = int32_t(text.size()); at < end; letters++) {
        UChar32 letter;
        U8_NEXT(text.data(), at, end, letter);
        if (letter < 0) throw Refusal{}; // no UTF-8, which no reply could show
        const uint32_t kind = U_GET_GC_MASK(letter);
        if (kind & (U_GC_C_MASK | U_GC_ZL_MASK | U_GC_ZP_MASK)) throw Refusal{"103"}; // breaks or reverses a line
        seen += !(kind & U_GC_ZS_MASK) && !u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    }
    if (seen < fewest || letters > most) throw Refusal{"103"};
    for (const Json& word : world.rules["refused_words"])
        if (text.find(word.get<std::string>()) != text.npos) throw Refusal{"103"};
    return text;
}

Json Call::Page(const char* listName, const Json& rows) const {
    return Page(listName, rows, world.rules["page_size"]);
}

Json Call::Page(const char* listName, const Json& rows, int64_t mostRows) const {
    // An offset past the end is cut to total, or total - first would wrap around. Of 25 rows,
    // offset 20 with mostRows 10 gives 5.
    size_t total = rows.size(), first = std::min(size_t(query.Number("offset", 0, INT32_MAX)), total);
    size_t size = std::min(total - first, size_t(mostRows));
    Json page = Json::array();
    std::copy_n(rows.begin() + int64_t(first), size, std::back_inserter(page));
    return {{"total", total}, {"count", size}, {listName, std::move(page)}};
}

Json Call::GiveOnce(Json (*give)(Call&)) {
    const std::string text = player.Text("unheard");
    const Json unheard = text.empty() ? Json::object() : Json::parse(text);
    if (unheard.contains(path)) return unheard.at(path);
    const int64_t changes = world.database.AllChanges();
    Json answer = give(*this);
    // An answer is kept only if something was changed; otherwise a repetition may simply run
    // again. It replaces one kept for another path.
    if (world.database.AllChanges() != changes) player.Set("unheard", Json{{path, answer}}.dump());
    return answer;
}

void Call::MarkAsHeard() {
    // The second condition avoids changing a row for nothing, which would make Transaction::Keep
    // save the file.
    world.database.Run("UPDATE account SET unheard = '' WHERE account_id = ? AND unheard != ''", player.id);
}

Json Call::TakeUnits(int64_t except) {
    Json units = Json::array();
    for (int64_t id : query.List("card_count", "text_data")) {
        Json unit = player.Unit(id); // refused when the list names it twice
        if (id == except || unit.at("is_lock") != 0 || id == player.Get("favorite_character_card_id") ||
            world.database.Number(
                "SELECT count(*) FROM deck_unit WHERE account_id = ? AND user_character_card_id = ?", player.id, id))
            throw Refusal{};
        // Deleted within the loop, so that Unit no longer finds an id that comes again. A refusal
        // further on relies on the transaction to bring these rows back.
        world.database.Run("DELETE FROM unit WHERE user_character_card_id = ?", id);
        units.push_back(std::move(unit));
    }
    return units;
}

Json Call::Gone(const Json& units) {
    Json ids = Json::array();
    for (const Json& unit : units) ids.push_back(std::to_string(unit.at("user_character_card_id").get<int64_t>()));
    return {{"card_count", ids.size()}, {"character_card_list", ids}};
}
