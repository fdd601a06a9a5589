-- The same file as the seventh version left it, which kept the matches of earlier rounds apart.
DROP TABLE last_reply;
ALTER TABLE account ADD COLUMN last_season_news TEXT NOT NULL DEFAULT '';
ALTER TABLE account ADD COLUMN next_uuid TEXT;
ALTER TABLE account ADD COLUMN unheard TEXT NOT NULL DEFAULT '';
ALTER TABLE account ADD COLUMN battle_fee TEXT NOT NULL DEFAULT '';
CREATE TABLE calendar (days_before INTEGER);
INSERT INTO calendar VALUES (NULL);
CREATE TABLE past_match AS SELECT *, 28 AS days_ago FROM match;
PRAGMA user_version = 7;
