#include <vector>

// How the players' file came to its tables. A change to them is a new step at the end: the files of players have been
// through some of the steps, and go on from there. So never change one that is there, but for its comments.
//
// Only what a player has or did is stored, nothing that can be worked out from it or is the same for everybody.
extern const std::vector<const char*> databaseSteps;
const std::vector<const char*> databaseSteps = {
    R"(
CREATE TABLE account (
    account_id INTEGER PRIMARY KEY,
    user_unique_name TEXT NOT NULL UNIQUE,
    uuid TEXT NOT NULL,                        -- the device that may log in
    pass_code TEXT UNIQUE,                     -- the hash of the transfer code
    is_pass_code_used INTEGER NOT NULL DEFAULT 0,
    tutorial_no INTEGER NOT NULL DEFAULT 1,
    user_name TEXT NOT NULL,
    user_comment TEXT NOT NULL,
    user_region INTEGER NOT NULL DEFAULT 0,
    user_level INTEGER NOT NULL DEFAULT 1,
    user_experience INTEGER NOT NULL DEFAULT 0, -- within the level
    ap_full_at INTEGER NOT NULL DEFAULT 0,
    ap_extra INTEGER NOT NULL DEFAULT 0,       -- above the maximum, spent first
    user_gold INTEGER NOT NULL DEFAULT 0,
    user_stone_charge INTEGER NOT NULL DEFAULT 0,
    user_stone_free INTEGER NOT NULL DEFAULT 0,
    user_char_card_charge_add INTEGER NOT NULL DEFAULT 0,
    favorite_character_card_id INTEGER NOT NULL DEFAULT 0,
    user_title_id INTEGER NOT NULL DEFAULT 0,
    total_play_days INTEGER NOT NULL DEFAULT 0,
    continuation_play_days INTEGER NOT NULL DEFAULT 0,
    last_play_day TEXT NOT NULL DEFAULT '',
    last_stamp_day TEXT NOT NULL DEFAULT '',   -- and the time of the first visit then
    total_matching_win INTEGER NOT NULL DEFAULT 0,
    total_matchings INTEGER NOT NULL DEFAULT 0,
    age_type INTEGER NOT NULL DEFAULT 0,
    pending_quest TEXT NOT NULL DEFAULT '',    -- what was started and has no end yet
    pending_match TEXT NOT NULL DEFAULT '',
    last_matching TEXT NOT NULL DEFAULT ''
);
CREATE TABLE unit (
    user_character_card_id INTEGER PRIMARY KEY AUTOINCREMENT,
    account_id INTEGER NOT NULL,
    character_card_id INTEGER NOT NULL,
    is_lock INTEGER NOT NULL DEFAULT 0,
    total_experience INTEGER NOT NULL DEFAULT 0,
    skill1_level INTEGER NOT NULL DEFAULT 1,
    skill2_level INTEGER NOT NULL DEFAULT 1,
    skill3_level INTEGER NOT NULL DEFAULT 1,
    skill4_level INTEGER NOT NULL DEFAULT 1
);
CREATE INDEX unit_account ON unit (account_id, user_character_card_id);
CREATE TABLE album (account_id INTEGER, character_card_id INTEGER,
    PRIMARY KEY (account_id, character_card_id)) WITHOUT ROWID;
CREATE TABLE friendship (account_id INTEGER, character_personal_id INTEGER, experience INTEGER NOT NULL,
    PRIMARY KEY (account_id, character_personal_id)) WITHOUT ROWID;
CREATE TABLE item (account_id INTEGER, item_id INTEGER, item_num INTEGER NOT NULL,
    PRIMARY KEY (account_id, item_id)) WITHOUT ROWID;
CREATE TABLE title (account_id INTEGER, user_title_id INTEGER,
    PRIMARY KEY (account_id, user_title_id)) WITHOUT ROWID;
CREATE TABLE deck (account_id INTEGER, deck_type INTEGER, deck_no INTEGER, deck_name TEXT NOT NULL,
    leader_no INTEGER NOT NULL DEFAULT 1, support_no INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (account_id, deck_type, deck_no)) WITHOUT ROWID;
CREATE TABLE deck_unit (account_id INTEGER, deck_type INTEGER, deck_no INTEGER,
    assist_target INTEGER,                     -- 0: the deck itself, 1: its HP row, 2: its ATK row
    slot INTEGER, user_character_card_id INTEGER NOT NULL,
    PRIMARY KEY (account_id, deck_type, deck_no, assist_target, slot)) WITHOUT ROWID;
CREATE TABLE section (account_id INTEGER, quest_id INTEGER, quest_section_id INTEGER,
    status INTEGER NOT NULL, complete1_clear INTEGER NOT NULL DEFAULT 0, complete2_clear INTEGER NOT NULL DEFAULT 0,
    complete3_clear INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (account_id, quest_id, quest_section_id)) WITHOUT ROWID;
CREATE TABLE match (account_id INTEGER, mode TEXT, match_id INTEGER,
    class_rank INTEGER NOT NULL DEFAULT 6, class_group INTEGER NOT NULL DEFAULT 4,
    classup_match_state TEXT NOT NULL DEFAULT '',
    user_point INTEGER NOT NULL DEFAULT 0,
    -- A cup counts its finals apart.
    total_win INTEGER NOT NULL DEFAULT 0, continuation_win INTEGER NOT NULL DEFAULT 0,
    total_lose INTEGER NOT NULL DEFAULT 0, total_draw INTEGER NOT NULL DEFAULT 0,
    finals_total_win INTEGER NOT NULL DEFAULT 0, finals_continuation_win INTEGER NOT NULL DEFAULT 0,
    finals_total_lose INTEGER NOT NULL DEFAULT 0, finals_total_draw INTEGER NOT NULL DEFAULT 0,
    last_day TEXT NOT NULL DEFAULT '', match_num_oneday INTEGER NOT NULL DEFAULT 0,
    final_ranking INTEGER,                     -- set when the season's rewards were sent
    PRIMARY KEY (account_id, mode, match_id)) WITHOUT ROWID;
CREATE TABLE present (
    user_present_box_id INTEGER PRIMARY KEY AUTOINCREMENT,
    account_id INTEGER NOT NULL,
    present_title TEXT NOT NULL,
    item_type INTEGER NOT NULL, item_id INTEGER NOT NULL, item_num INTEGER NOT NULL,
    updated_at TEXT NOT NULL,
    is_taken INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX present_account ON present (account_id, is_taken, user_present_box_id);
CREATE TABLE counter (account_id INTEGER, name TEXT, value INTEGER NOT NULL,
    PRIMARY KEY (account_id, name)) WITHOUT ROWID;
CREATE TABLE goal (account_id INTEGER, kind TEXT, goal_id INTEGER, -- missions whose reward was taken
    PRIMARY KEY (account_id, kind, goal_id)) WITHOUT ROWID;
CREATE TABLE stamp (account_id INTEGER, stamp_book_id INTEGER, card INTEGER, stamp_num INTEGER NOT NULL,
    PRIMARY KEY (account_id, stamp_book_id, card)) WITHOUT ROWID;
CREATE TABLE purchase (purchase_token TEXT PRIMARY KEY, account_id INTEGER NOT NULL,
    charge_article_item_id TEXT NOT NULL, portal_point INTEGER NOT NULL, bought_at TEXT NOT NULL);
CREATE TABLE last_reply (account_id INTEGER, path TEXT, query TEXT NOT NULL, reply TEXT NOT NULL,
    PRIMARY KEY (account_id, path)) WITHOUT ROWID;
)",

    // The last answers are kept with the session now.
    "DROP TABLE last_reply",

    // Up to when the player was told of seasons that ended or began.
    "ALTER TABLE account ADD COLUMN last_season_news TEXT NOT NULL DEFAULT ''",

    // A device that has shown the transfer code takes the account over with its first login.
    "ALTER TABLE account ADD COLUMN next_uuid TEXT",

    // The last answer that nothing but its path tells apart, until the client is known to have it.
    "ALTER TABLE account ADD COLUMN unheard TEXT NOT NULL DEFAULT ''",

    // What was paid for the battle that has no end yet, and when.
    "ALTER TABLE account ADD COLUMN battle_fee TEXT NOT NULL DEFAULT ''",

    // The rule of that name at the last login; none before the first. And the matches of the rounds that are over.
    R"(
CREATE TABLE calendar (days_before INTEGER);
INSERT INTO calendar VALUES (NULL);
CREATE TABLE past_match AS SELECT *, 0 AS days_ago FROM match WHERE false;
)",

    // The latest day that has begun; and how each player's matches ended, in this round and in those before.
    R"(
ALTER TABLE calendar ADD COLUMN latest_day TEXT NOT NULL DEFAULT '';
UPDATE calendar SET latest_day = (SELECT ifnull(max(last_play_day), '') FROM account);
CREATE TABLE record (account_id INTEGER NOT NULL, mode TEXT NOT NULL, match_id INTEGER NOT NULL,
    class_rank INTEGER NOT NULL, class_group INTEGER NOT NULL, ranking INTEGER NOT NULL,
    days_ago INTEGER NOT NULL DEFAULT 0);      -- so much longer than its dates say
INSERT INTO record SELECT account_id, mode, match_id, class_rank, class_group, final_ranking, days_ago FROM past_match;
INSERT INTO record SELECT account_id, mode, match_id, class_rank, class_group, final_ranking, 0 FROM match
    WHERE final_ranking IS NOT NULL;
DROP TABLE past_match;
)",

    // Of the neighbours that the computer plays, in percent of the player's own.
    "ALTER TABLE account ADD COLUMN rival_strength INTEGER NOT NULL DEFAULT 70",
};
