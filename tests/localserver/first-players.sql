-- A player's file as the first version of the server left it.
CREATE TABLE account (account_id INTEGER PRIMARY KEY, user_unique_name TEXT NOT NULL UNIQUE, uuid TEXT NOT NULL,
    pass_code TEXT UNIQUE, is_pass_code_used INTEGER NOT NULL DEFAULT 0, tutorial_no INTEGER NOT NULL DEFAULT 1,
    user_name TEXT NOT NULL, user_comment TEXT NOT NULL, user_region INTEGER NOT NULL DEFAULT 0, user_level INTEGER NOT
    NULL DEFAULT 1, user_experience INTEGER NOT NULL DEFAULT 0, ap_full_at INTEGER NOT NULL DEFAULT 0, ap_extra INTEGER
    NOT NULL DEFAULT 0, user_gold INTEGER NOT NULL DEFAULT 0, user_stone_charge INTEGER NOT NULL DEFAULT 0,
    user_stone_free INTEGER NOT NULL DEFAULT 0, user_char_card_charge_add INTEGER NOT NULL DEFAULT 0,
    favorite_character_card_id INTEGER NOT NULL DEFAULT 0, user_title_id INTEGER NOT NULL DEFAULT 0, total_play_days
    INTEGER NOT NULL DEFAULT 0, continuation_play_days INTEGER NOT NULL DEFAULT 0, last_play_day TEXT NOT NULL DEFAULT
    '', last_stamp_day TEXT NOT NULL DEFAULT '', total_matching_win INTEGER NOT NULL DEFAULT 0, total_matchings INTEGER
    NOT NULL DEFAULT 0, age_type INTEGER NOT NULL DEFAULT 0, pending_quest TEXT NOT NULL DEFAULT '', pending_match TEXT
    NOT NULL DEFAULT '', last_matching TEXT NOT NULL DEFAULT '');
INSERT INTO account
    VALUES(1,'FirstPlayersName','0123456789abcdef0123456789abcdef',NULL,0,1,'Kaede','よろしくお願いします',2,1,0,1558353600,0,5500,0,14,0,1,1,1,1,'2019-05-20','',0,0,0,'','','');
CREATE TABLE unit (user_character_card_id INTEGER PRIMARY KEY AUTOINCREMENT, account_id INTEGER NOT NULL,
    character_card_id INTEGER NOT NULL, is_lock INTEGER NOT NULL DEFAULT 0, total_experience INTEGER NOT NULL DEFAULT 0,
    skill1_level INTEGER NOT NULL DEFAULT 1, skill2_level INTEGER NOT NULL DEFAULT 1, skill3_level INTEGER NOT NULL
    DEFAULT 1, skill4_level INTEGER NOT NULL DEFAULT 1);
INSERT INTO unit VALUES(1,1,2001,0,0,1,1,1,1);
INSERT INTO unit VALUES(2,1,2002,0,0,1,1,1,1);
INSERT INTO unit VALUES(3,1,2003,0,0,1,1,1,1);
INSERT INTO unit VALUES(4,1,2004,0,0,1,1,1,1);
INSERT INTO unit VALUES(5,1,2005,0,0,1,1,1,1);
INSERT INTO unit VALUES(6,1,3005,0,0,1,1,1,1);
CREATE TABLE album (account_id INTEGER, character_card_id INTEGER, PRIMARY KEY (account_id, character_card_id))
    WITHOUT ROWID;
CREATE TABLE friendship (account_id INTEGER, character_personal_id INTEGER, experience INTEGER NOT NULL, PRIMARY KEY
    (account_id, character_personal_id)) WITHOUT ROWID;
CREATE TABLE item (account_id INTEGER, item_id INTEGER, item_num INTEGER NOT NULL, PRIMARY KEY (account_id,
    item_id)) WITHOUT ROWID;
INSERT INTO item VALUES(1,101,2);
CREATE TABLE title (account_id INTEGER, user_title_id INTEGER, PRIMARY KEY (account_id, user_title_id)) WITHOUT
    ROWID;
INSERT INTO title VALUES(1,1);
CREATE TABLE deck (account_id INTEGER, deck_type INTEGER, deck_no INTEGER, deck_name TEXT NOT NULL, leader_no
    INTEGER NOT NULL DEFAULT 1, support_no INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (account_id, deck_type, deck_no))
    WITHOUT ROWID;
CREATE TABLE deck_unit (account_id INTEGER, deck_type INTEGER, deck_no INTEGER, assist_target INTEGER, slot INTEGER,
    user_character_card_id INTEGER NOT NULL, PRIMARY KEY (account_id, deck_type, deck_no, assist_target, slot)) WITHOUT
    ROWID;
CREATE TABLE section (account_id INTEGER, quest_id INTEGER, quest_section_id INTEGER, status INTEGER NOT NULL,
    complete1_clear INTEGER NOT NULL DEFAULT 0, complete2_clear INTEGER NOT NULL DEFAULT 0, complete3_clear INTEGER NOT
    NULL DEFAULT 0, PRIMARY KEY (account_id, quest_id, quest_section_id)) WITHOUT ROWID;
CREATE TABLE match (account_id INTEGER, mode TEXT, match_id INTEGER, class_rank INTEGER NOT NULL DEFAULT 6,
    class_group INTEGER NOT NULL DEFAULT 4, classup_match_state TEXT NOT NULL DEFAULT '', user_point INTEGER NOT NULL
    DEFAULT 0, total_win INTEGER NOT NULL DEFAULT 0, continuation_win INTEGER NOT NULL DEFAULT 0, total_lose INTEGER NOT
    NULL DEFAULT 0, total_draw INTEGER NOT NULL DEFAULT 0, finals_total_win INTEGER NOT NULL DEFAULT 0,
    finals_continuation_win INTEGER NOT NULL DEFAULT 0, finals_total_lose INTEGER NOT NULL DEFAULT 0, finals_total_draw
    INTEGER NOT NULL DEFAULT 0, last_day TEXT NOT NULL DEFAULT '', match_num_oneday INTEGER NOT NULL DEFAULT 0,
    final_ranking INTEGER, PRIMARY KEY (account_id, mode, match_id)) WITHOUT ROWID;
INSERT INTO match VALUES(1,'classmatch',10001,5,2,'',120,4,0,3,1,0,0,0,0,'2019-01-20',0,7);
CREATE TABLE present (user_present_box_id INTEGER PRIMARY KEY AUTOINCREMENT, account_id INTEGER NOT NULL,
    present_title TEXT NOT NULL, item_type INTEGER NOT NULL, item_id INTEGER NOT NULL, item_num INTEGER NOT NULL,
    updated_at TEXT NOT NULL, is_taken INTEGER NOT NULL DEFAULT 0);
CREATE TABLE counter (account_id INTEGER, name TEXT, value INTEGER NOT NULL, PRIMARY KEY (account_id, name)) WITHOUT
    ROWID;
CREATE TABLE goal (account_id INTEGER, kind TEXT, goal_id INTEGER, PRIMARY KEY (account_id, kind, goal_id)) WITHOUT
    ROWID;
CREATE TABLE stamp (account_id INTEGER, stamp_book_id INTEGER, card INTEGER, stamp_num INTEGER NOT NULL, PRIMARY KEY
    (account_id, stamp_book_id, card)) WITHOUT ROWID;
CREATE TABLE purchase (purchase_token TEXT PRIMARY KEY, account_id INTEGER NOT NULL, charge_article_item_id TEXT NOT
    NULL, portal_point INTEGER NOT NULL, bought_at TEXT NOT NULL);
CREATE TABLE last_reply (account_id INTEGER, path TEXT, query TEXT NOT NULL, reply TEXT NOT NULL, PRIMARY KEY
    (account_id, path)) WITHOUT ROWID;
CREATE INDEX unit_account ON unit (account_id, user_character_card_id);
CREATE INDEX present_account ON present (account_id, is_taken, user_present_box_id);
PRAGMA user_version = 116146916;
