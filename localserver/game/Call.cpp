#include "game/Call.h"

#include <algorithm>

std::string Call::FreeText(const char* name, int64_t fewest, int64_t most) const {
    const std::string& text = query.Text(name);
    try {
        Json(text).dump();
    } catch (const Json::exception&) { // no UTF-8: no reply could show it
        throw Refusal{};
    }
    int64_t letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (letters < fewest || letters > most) throw Refusal{"103"};
    for (const Json& word : world.rules["refused_words"])
        if (text.find(word.get<std::string>()) != text.npos) throw Refusal{"103"};
    return text;
}

Json Call::Page(const char* listName, Json rows) const {
    size_t total = rows.size(), first = std::min(size_t(query.Number("offset", 0, INT32_MAX)), total);
    size_t size = std::min(total - first, world.rules["page_size"].get<size_t>());
    Json page = Json::array();
    std::move(rows.begin() + int64_t(first), rows.begin() + int64_t(first + size), std::back_inserter(page));
    return {{"total", total}, {"count", size}, {listName, std::move(page)}};
}
