/*
 * Answers the calls for master data by handing out content tables, either a page at a time or
 * whole with a total. Articles are the exception: their rows are built for each call, since the
 * time left and the player's own purchases go into them.
 */
#include "game/Call.h"

// What is the same for every player. The client reads all of it after each login.

static Json Setting(Call& call) {
    return call.world.content.Table("setting");
}

static Json Articles(Call& call) {
    Json rows = Json::array();
    for (const Json& article : call.world.content.Table("article")) {
        Json& row = rows.emplace_back(Content::Sent(article));
        row["term_datetime_remain"] = call.world.rules.SecondsUntil(row.at("term_datetime"));
        row["purchase_num"] = call.player.Purchases(row.at("charge_article_item_id"));
    }
    return call.Page("master_article_list", rows);
}

// Lets a string literal be a template argument. The array must stay public, or the type could not
// be used that way.
template <size_t size> struct Name {
    constexpr Name(const char (&text)[size]) { std::copy_n(text, size, this->text); }
    char text[size];
};

// Table and list name are template arguments, not captures, so each use is a plain function that
// fits into the table of paths.
template <Name table, Name listName> static Json Paged(Call& call) {
    return call.Page(listName.text, call.world.content.Table(table.text));
}

template <Name table, Name listName> static Json Whole(Call& call) {
    const Json& rows = call.world.content.Table(table.text);
    return {{"total", rows.size()}, {listName.text, rows}};
}

const Paths masterPaths = {{"/master/setting", Setting}, {"/master/article", Articles},
    {"/master/usertitle", Paged<"usertitle", "master_user_title_list">},
    {"/master/item", Paged<"item", "master_item_list">}, {"/master/skill", Paged<"skill", "master_skill_list">},
    {"/master/skilleffect", Paged<"skilleffect", "master_skill_effect_list">},
    {"/master/skilllevelup", Paged<"skilllevelup", "master_skill_levelup_list">},
    {"/master/charactercard", Paged<"charactercard", "master_character_card_list">},
    {"/master/evolutionitem", Paged<"evolutionitem", "master_evolution_item_list">},
    {"/master/userlevel", Whole<"userlevel", "master_user_level_list">},
    {"/master/classsetting", Whole<"classsetting", "master_classmatch_setting_list">}};
