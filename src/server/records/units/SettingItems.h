#pragma once
#include "engine/data/TextTools.h"
#include "engine/data/Value.h"
#include "framework/log/Log.h"

namespace Game {

// The game's settings are texts in part. What can't be read counts as 0.
inline int NumberOfSetting(std::string_view text) {
    auto number = TextTools::ToNumber<int>(text);
    if (!number) Kesh::Log::Warning("A setting holds \"{0}\" where a number is wanted", text);
    return number.value_or(0);
}

// A setting that holds a table of items, as a JSON text of its own: {"id": value, ...}. Empty when it can't be read.
template <class Item, class Read> std::vector<Item> ItemsOfSetting(std::string_view jsonText, Read&& read) {
    std::vector<Item> items;
    try {
        auto document = Document::Parse(jsonText);
        if (document->Root().Kind() != ValueKind::record) throw FatalError("a record is wanted");
        for (Value member : document->Root()) items.push_back({NumberOfSetting(member.Name()), read(member)});
    } catch (const std::exception& error) {
        Kesh::Log::Warning("A setting holds no table of items: {0}", error.what());
        items.clear();
    }
    return items;
}

} // namespace Game
