/*
 * Loads the .json files of a folder once, completes the addresses in them and indexes the rows of
 * the tables in idNames by number. The index holds pointers into _tables, so the tables must not
 * change after the constructor. Table gives a whole table, while Find and At go through the index.
 */
#include "game/Content.h"

#include <filesystem>
#include <stdexcept>

// Which member of its rows is their number.
static const std::pair<const char*, const char*> idNames[] = {{"article", "charge_article_id"},
    {"usertitle", "user_title_id"}, {"item", "item_id"}, {"skill", "skill_id"}, {"charactercard", "character_card_id"},
    {"evolutionitem", "evolution_item_id"}, {"userlevel", "user_level"}, {"classsetting", "class_id"},
    {"gacha", "character_gacha_id"}, {"classmatch", "class_match_id"}, {"cupmatch", "cup_match_id"},
    {"rewardmatch", "reward_match_id"}, {"mission", "user_mission_id"}, {"achievement", "user_achievements_id"}};

// Pictures lie in the folder of downloads, pages beside it.
static void CompleteAddresses(Json& value, const std::string& assetAddress) {
    // Walks down through arrays and objects and changes strings in place. With the asset address
    // "X/files", "/banner/a.png" becomes "X/files/banner/a.png" and "/client/a.html" becomes
    // "X/client/a.html".
    if (value.is_structured())
        for (Json& part : value) CompleteAddresses(part, assetAddress);
    else if (value.is_string() && value.get_ref<const std::string&>().starts_with("/banner/"))
        value = assetAddress + value.get<std::string>();
    else if (value.is_string() && value.get_ref<const std::string&>().starts_with("/client/"))
        value = assetAddress.substr(0, assetAddress.rfind('/')) + value.get<std::string>();
}

Content::Content(const std::string& folder, const std::string& assetAddress) : _folder(folder) {
    for (auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        Json& table = _tables[file.path().stem()] = ReadJson(file.path());
        CompleteAddresses(table, assetAddress);
    }
    // A table named in idNames but lacking its file throws here, at the start and not during a
    // call.
    for (auto& [table, idName] : idNames) {
        auto& rows = _rows[table];
        // emplace leaves an existing entry alone, so the first of several rows with one id stays.
        for (const Json& row : Table(table)) rows.emplace(row.at(idName), &row);
    }
}

const Json& Content::Table(const std::string& name) const {
    auto found = _tables.find(name);
    if (found == _tables.end())
        throw std::runtime_error(
            "there is no table " + _folder + "/" + name + ".json; content/server.files.js lists those of the game");
    return found->second;
}

const Json* Content::Find(const std::string& table, int64_t id) const {
    auto rows = _rows.find(table);
    // A table without an index is a mistake in the program and throws; an unknown id is an
    // ordinary result and gives null.
    if (rows == _rows.end())
        throw std::runtime_error(
            "nothing tells what numbers the rows of " + table + ": add it to idNames in localserver/game/Content.cpp");
    auto found = rows->second.find(id);
    return found == rows->second.end() ? nullptr : found->second;
}

const Json& Content::At(const std::string& table, int64_t id) const {
    if (const Json* row = Find(table, id)) return *row;
    throw std::runtime_error(table + ".json has no row " + std::to_string(id));
}

Json Content::Sent(const Json& row) {
    // Works on a copy, so the table keeps its "server" part. A row without one comes back
    // unchanged.
    Json sent = row;
    sent.erase("server");
    return sent;
}
