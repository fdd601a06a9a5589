#include <vector>

// How the players' file came to its tables. A change to them is a new step at the end: the files of players have been
// through some of the steps, and go on from there. So never change one that is there, but for its comments.
//
// Only what a player has or did is stored, nothing that can be worked out from it or is the same for everybody. A date
// in a new column has to move with the calendar: Days.cpp does that.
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

    // Some skills got fewer levels than five. A player who had paid for more gets back the secret scrolls that made
    // each of them certain, and the gold of these lessons.
    //
    // And two skills of ten characters had changed places a version earlier, but their levels hadn't. Nothing tells
    // which levels were reached before that and which since. So both skills get the higher one: nobody loses what he
    // has paid for.
    R"(
CREATE TEMP TABLE shorter (character, place, highest, gold);
INSERT INTO shorter VALUES
    (1005, 2, 3, 500), (1011, 4, 3, 8000), (2002, 2, 2, 1500), (2005, 2, 2, 500), (2008, 2, 3, 500), (2009, 2, 4, 8000), (2009, 3, 3, 8000),
    (2010, 1, 3, 4000), (2011, 1, 3, 500), (2011, 2, 3, 500), (2012, 2, 3, 1500), (2012, 3, 3, 1500), (2016, 3, 2, 500), (2018, 2, 3, 4000),
    (2018, 3, 3, 4000), (2019, 3, 2, 1500), (2020, 2, 4, 500), (3005, 3, 2, 500), (3006, 3, 3, 4000), (3010, 2, 2, 8000), (3010, 4, 3, 8000),
    (3012, 2, 3, 4000), (3012, 4, 3, 4000), (3013, 1, 4, 1500), (3013, 3, 3, 1500), (3015, 2, 3, 500), (3019, 1, 3, 1500), (3020, 2, 2, 500),
    (4003, 1, 3, 8000), (4005, 1, 2, 500), (4010, 1, 3, 500), (4010, 2, 3, 500), (4011, 1, 3, 1500), (4016, 1, 3, 4000), (4016, 4, 3, 4000),
    (4018, 1, 3, 500), (4018, 2, 2, 500), (4018, 3, 3, 500), (4019, 1, 3, 1500), (4020, 1, 3, 500), (5003, 4, 2, 4000), (5004, 2, 2, 500),
    (5009, 2, 4, 500), (5013, 1, 3, 1500), (5013, 2, 3, 1500), (5014, 3, 3, 500), (5024, 1, 3, 1500), (5024, 3, 2, 1500);
INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)
    SELECT account_id, '最大レベルが下がったスキルの、鍛錬のお返し', item_type, item_id,
        sum((level - highest + (level = 5)) * iif(item_type = 2, 1, gold)),
        (SELECT ifnull(datetime(latest_day), datetime('now')) FROM calendar)
    FROM (SELECT *, CASE place WHEN 1 THEN skill1_level WHEN 2 THEN skill2_level WHEN 3 THEN skill3_level
            ELSE skill4_level END AS level FROM unit JOIN shorter ON character_card_id IN (character, character + 100)),
        (SELECT 2 AS item_type, 203 AS item_id UNION SELECT 3, 0)
    WHERE level > highest GROUP BY account_id, item_type;
UPDATE unit SET skill1_level = max(skill1_level, skill2_level), skill2_level = max(skill1_level, skill2_level)
    WHERE character_card_id % 1000 % 100 + character_card_id / 1000 * 1000
        IN (1012, 1013, 2019, 3005, 3019, 4012, 4018, 4019, 5004, 5018);
UPDATE unit SET skill1_level = min(skill1_level, highest) FROM shorter
    WHERE place = 1 AND character_card_id IN (character, character + 100);
UPDATE unit SET skill2_level = min(skill2_level, highest) FROM shorter
    WHERE place = 2 AND character_card_id IN (character, character + 100);
UPDATE unit SET skill3_level = min(skill3_level, highest) FROM shorter
    WHERE place = 3 AND character_card_id IN (character, character + 100);
UPDATE unit SET skill4_level = min(skill4_level, highest) FROM shorter
    WHERE place = 4 AND character_card_id IN (character, character + 100);
DROP TABLE shorter;
)",

    // Before that, the fourth skill of セラフィオン had come down to one level. And of モルジョフ and サラフィ, the
    // first skill, which has fewer levels than five, had become the last one, and the others had moved up. Here, too,
    // each gets the higher level of both its places.
    R"(
INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)
    SELECT account_id, '最大レベルが下がったスキルの、鍛錬のお返し', item_type, item_id,
        sum((skill4_level - 1 + (skill4_level = 5)) * iif(item_type = 2, 1, 8000)),
        (SELECT ifnull(datetime(latest_day), datetime('now')) FROM calendar)
    FROM unit, (SELECT 2 AS item_type, 203 AS item_id UNION SELECT 3, 0)
    WHERE character_card_id = 5110 AND skill4_level > 1 GROUP BY account_id, item_type;
UPDATE unit SET skill4_level = 1 WHERE character_card_id = 5110;
UPDATE unit SET skill1_level = max(skill1_level, skill2_level), skill2_level = max(skill2_level, skill3_level),
        skill3_level = min(max(skill3_level, skill1_level), iif(character_card_id % 100 = 1, 3, 2))
    WHERE character_card_id IN (2016, 2116, 3001, 3101);
)",

    // Titles that came later, for whoever had all stars of a section already, or had been promoted.
    R"(
INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)
    SELECT account_id, '達成報酬に加わった称号', 4, title, 1,
        (SELECT ifnull(datetime(latest_day), datetime('now')) FROM calendar)
    FROM section JOIN (SELECT 10001 AS area, 4 AS number, 3 AS title UNION VALUES
        (10002, 4, 4), (10003, 4, 5), (10004, 1, 6), (10004, 4, 14), (10005, 4, 7), (10006, 2, 12), (10006, 3, 11),
        (20001, 1, 35), (20001, 3, 16), (30001, 6, 18)) ON quest_id = area AND quest_section_id = number
    WHERE complete1_clear AND complete2_clear AND complete3_clear;
INSERT OR REPLACE INTO counter SELECT account_id, 'promotions', 6 - min(class_rank) FROM match
    WHERE mode = 'classmatch' GROUP BY account_id HAVING min(class_rank) < 6;
)",

    // Two more, for whoever had already won as often in a season or in the 懸賞戦. Others have earned theirs since.
    R"(
INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)
    SELECT DISTINCT account_id, '達成報酬に加わった称号', 4, title, 1,
        (SELECT ifnull(datetime(latest_day), datetime('now')) FROM calendar)
    FROM match JOIN (SELECT 'classmatch' AS kind, 12 AS victories, 33 AS title UNION VALUES ('rewardmatch', 40, 10))
        ON mode = kind AND total_win >= victories
    WHERE (account_id, title) NOT IN (SELECT account_id, item_id FROM present WHERE item_type = 4);
)",

    // The game's font lacks the first heart: an empty box stood there.
    R"(
UPDATE account SET user_name = replace(user_name, '❤', '♥'), user_comment = replace(user_comment, '❤', '♥');
UPDATE deck SET deck_name = replace(deck_name, '❤', '♥');
)",
};
