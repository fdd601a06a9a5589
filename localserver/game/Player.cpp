/*
 * Keeps one account in the database: its goods, payments, action points, levels, decks and
 * counters. A Player holds just an id and the world, so reads go to the database and changes are
 * written at once. Rewards pass through Room, which tells what fits, then Add, which books it, and
 * the rest goes to the present box. The Pay methods check the balance before they write and throw
 * a Refusal when it is too small. Action points are not stored as a number but follow from the
 * time at which they will be full.
 */
#include "game/Player.h"

#include "game/Growth.h"
#include "game/Secrets.h"

#include <algorithm>

// The kinds of a reward, as all tables write them.
enum Kind { unitKind = 1, itemKind = 2, goldKind = 3, titleKind = 4, stoneKind = 9 };

static constexpr const char* firstTitle = "旅立ちの支度";

// Goes round the table of kinds and spreads the levels from 1 to each kind's maximum. With a
// maximum of 20, i = 2 gives level 15 and i = 3 gives 1 + 21 % 20 = 2. AddUnit doesn't look at the
// room, so this may pass the player's limit.
static void AddMany(Player& player, int64_t number) {
    const Json& kinds = player.world.content.Table("charactercard");
    for (int64_t i = 0; i < number; i++) {
        const Json& kind = kinds.at(size_t(i) % kinds.size());
        int64_t level = 1 + i * 7 % kind.at("character_level_max").get<int64_t>();
        player.world.database.Run("UPDATE unit SET total_experience = ? WHERE user_character_card_id = ?",
            Growth::ExperienceAt(level), player.AddUnit(kind.at("character_card_id")));
    }
}

// Fills the present box for tests. Of each item the first present fills the bag, so the next ones can't be taken. One
// present of five is a unit, of a few kinds.
static void SendMany(Player& player, int64_t number) {
    const Content& content = player.world.content;
    const Json &items = content.Table("item"), &units = content.Table("charactercard");
    for (size_t i = 0; i < size_t(number); i++) {
        // Presents 4, 9, 14 and so on are units. As i % 20 can then only be 4, 9, 14 or 19, they
        // are of four kinds, and the table needs at least 20 rows.
        const bool isUnit = i % 5 == 4;
        const Json& kind = isUnit ? units.at(i % 20) : items.at(i % items.size());
        player.Send({{"item_type", int64_t(isUnit ? unitKind : itemKind)},
                        {"item_id", kind.at(isUnit ? "character_card_id" : "item_id")},
                        {"item_num", isUnit ? Json(1) : player.world.rules["item_max"]}},
            firstTitle);
    }
}

// The account's row has to come first, since everything after it reads and writes through the new
// id. Each of the three deck kinds gets five named decks without units; units enter the first ones
// only through TakeFirstGift, which runs here just when the tutorial is skipped.
Player Player::Create(World& world, const std::string& device) {
    const Json& start = world.content.Table("account");
    world.database.Run(
        "INSERT INTO account (user_unique_name, uuid, user_name, user_comment, user_title_id, ap_full_at)"
        " VALUES (?, ?, ?, ?, ?, ?)",
        Secrets::RandomText(16), device, start.at("user_name"), start.at("user_comment"), start.at("user_title_id"),
        world.rules.Now());
    // LastId belongs to the latest insert, so it is read before anything else is added.
    Player player(world, world.database.LastId());
    for (const Json& reward : start.at("reward_list")) player.Grant(reward, firstTitle);
    for (const Json& present : start.at("present_list")) player.Send(present, present.at("present_title"));
    const std::pair<int64_t, const char*> decks[] = {
        {classDeck, "通常デッキ"}, {cupDeck, "カップ戦デッキ"}, {questDeck, "クエストデッキ"}};
    for (auto& [kind, name] : decks)
        for (int64_t number = 1; number <= 5; number++)
            world.database.Run("INSERT INTO deck (account_id, deck_type, deck_no, deck_name, support_no)"
                               " VALUES (?, ?, ?, ?, ?)",
                player.id, kind, number, name + std::to_string(number), int64_t(kind == questDeck ? 5 : 0));
    if (world.rules["skip_tutorial"] == true) {
        player.Set("user_region", 1);
        player.Set("tutorial_no", 0);
        player.TakeFirstGift(1);
    }
    AddMany(player, world.rules["start_units"]);
    SendMany(player, world.rules["start_presents"]);
    return player;
}

// SQL can't bind a column's name as a parameter, so the name becomes part of the statement. Pass
// only names written in the code, not text from a call.
int64_t Player::Get(const char* column) const {
    return world.database.Number("SELECT " + std::string(column) + " FROM account WHERE account_id = ?", id);
}

std::string Player::Text(const char* column) const {
    return world.database.Row("SELECT " + std::string(column) + " AS text FROM account WHERE account_id = ?", id)
        .at("text");
}

void Player::Set(const char* column, int64_t value) {
    world.database.Run("UPDATE account SET " + std::string(column) + " = ? WHERE account_id = ?", value, id);
}

void Player::Set(const char* column, std::string_view value) {
    world.database.Run("UPDATE account SET " + std::string(column) + " = ? WHERE account_id = ?", value, id);
}

// May be negative, when a player owns more than the limit: with room for 50 + 10 units and 62
// owned it gives -2. Callers have to cope with that. Titles and stones have no limit.
int64_t Player::Room(const Json& reward) const {
    switch (reward.at("item_type").get<int>()) {
    case unitKind:
        return Level().at("user_char_card_max").get<int64_t>() + Get("user_char_card_charge_add") -
               world.database.Number("SELECT count(*) FROM unit WHERE account_id = ?", id);
    case itemKind: return world.rules["item_max"].get<int64_t>() - Items(reward.at("item_id"));
    case goldKind: return world.rules["gold_max"].get<int64_t>() - Get("user_gold");
    default: return INT64_MAX;
    }
}

// Doesn't check the room: GrantWhole and Grant do so first. For a unit, item_id is the kind of
// card and each one becomes a row of its own; a title the player already has changes nothing.
void Player::Add(const Json& reward, int64_t number) {
    int64_t item = reward.at("item_id");
    switch (reward.at("item_type").get<int>()) {
    case unitKind:
        while (number-- > 0) AddUnit(item);
        break;
    case itemKind:
        world.database.Run("INSERT INTO item VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET item_num = item_num + ?3",
            id, item, number);
        break;
    case goldKind: Set("user_gold", Get("user_gold") + number); break;
    case titleKind: world.database.Run("INSERT OR IGNORE INTO title VALUES (?, ?)", id, item); break;
    case stoneKind: Set("user_stone_free", Get("user_stone_free") + number); break;
    default: throw std::runtime_error("there is no reward of the kind " + reward.at("item_type").dump());
    }
}

bool Player::GrantWhole(const Json& reward) {
    int64_t number = reward.at("item_num");
    if (number > Room(reward)) return false;
    Add(reward, number);
    return true;
}

void Player::Grant(const Json& reward, const std::string& title) {
    // With 95 of 99 items in the bag, a reward of 10 puts 4 into the bag and sends 6 as a present.
    // The clamp turns negative room into 0, and it needs an item_num that is not negative.
    int64_t number = reward.at("item_num"), fitting = std::clamp<int64_t>(Room(reward), 0, number);
    if (fitting > 0) Add(reward, fitting);
    if (fitting == number) return;
    Json rest = reward;
    rest["item_num"] = number - fitting;
    Send(rest, title);
}

void Player::GrantGold(int64_t amount, const std::string& title) {
    Grant({{"item_type", goldKind}, {"item_id", 0}, {"item_num", amount}}, title);
}

void Player::Send(const Json& reward, const std::string& title) {
    world.database.Run("INSERT INTO present (account_id, present_title, item_type, item_id, item_num, updated_at)"
                       " VALUES (?, ?, ?, ?, ?, ?)",
        id, title, reward.at("item_type"), reward.at("item_id"), reward.at("item_num"), Rules::Text(world.rules.Now()));
}

int64_t Player::AddUnit(int64_t kind) {
    world.database.Run("INSERT INTO unit (account_id, character_card_id) VALUES (?, ?)", id, kind);
    // Has to be read before AddToAlbum, whose own insert could change the last id.
    int64_t unit = world.database.LastId();
    AddToAlbum(kind);
    return unit;
}

void Player::AddToAlbum(int64_t kind) {
    world.database.Run("INSERT OR IGNORE INTO album VALUES (?, ?)", id, kind);
}

int64_t Player::Items(int64_t item) const {
    return world.database.Number("SELECT item_num FROM item WHERE account_id = ? AND item_id = ?", id, item);
}

void Player::PayItems(int64_t item, int64_t number, const char* refusal) {
    // A negative number would add items instead of taking them, so it is refused like a missing
    // balance. PayGold, PayStones and PayAp do the same.
    if (number < 0 || Items(item) < number) throw Refusal{refusal};
    world.database.Run(
        "UPDATE item SET item_num = item_num - ? WHERE account_id = ? AND item_id = ?", number, id, item);
}

void Player::PayGold(int64_t amount) {
    if (amount < 0 || Get("user_gold") < amount) throw Refusal{};
    Set("user_gold", Get("user_gold") - amount);
}

void Player::PayStones(int64_t amount, const char* refusal) {
    int64_t free = Get("user_stone_free"), bought = Get("user_stone_charge");
    if (amount < 0 || free + bought < amount) throw Refusal{refusal};
    bool isFreeFirst = world.content.Table("setting").at("stone_free_use_priority") == 1;
    // With 30 free and 50 bought stones, a price of 60 takes 30 and 30 when the free ones go
    // first. Otherwise the bought ones go first, and only the 10 they can't cover are free ones.
    // The check above ensures that neither balance falls below zero.
    int64_t fromFree = isFreeFirst ? std::min(free, amount) : std::max<int64_t>(amount - bought, 0);
    Set("user_stone_free", free - fromFree);
    Set("user_stone_charge", bought - (amount - fromFree));
}

Json Player::Stones() const {
    int64_t free = Get("user_stone_free"), bought = Get("user_stone_charge");
    return {{"user_stone", free + bought}, {"user_stone_charge", bought}, {"user_stone_free", free}};
}

Json Player::ApTimes() const {
    int64_t seconds = ApSeconds();
    return {{"user_ap_now", Ap()}, {"user_ap_max_term", Rules::Text(world.rules.Now() + seconds)},
        {"user_ap_max_remain", seconds}};
}

// Gives the rewards and then the units listed under the region, whose number is a text key in the
// table. Each unit goes into the next slot of deck 1 of each kind, and the first one also becomes
// the favourite. A fifth unit enters the class and cup decks but not the quest deck.
void Player::TakeFirstGift(int64_t region) {
    const Json& gift = world.content.Table("account").at("first_gift");
    for (const Json& reward : gift.at("reward_list")) Grant(reward, firstTitle);
    int64_t slot = 0;
    for (const Json& kind : gift.at("character_card_list").at(std::to_string(region))) {
        int64_t unit = AddUnit(kind);
        if (++slot == 1) Set("favorite_character_card_id", unit);
        for (int64_t deck : {classDeck, cupDeck, questDeck})
            if (deck != questDeck || slot < 5) PutIntoDeck(deck, 1, 0, slot, unit); // the last place is for a supporter
    }
}

const Json& Player::Level() const {
    const Json* row = world.content.Find("userlevel", Get("user_level"));
    if (!row) throw std::runtime_error("a player's level has no row");
    return *row;
}

static int64_t PointSeconds(const World& world) {
    return world.content.Table("setting").at("ap_recovery_amount");
}

// Counts down to ap_full_at; a time that has passed means full, so 0.
int64_t Player::ApSeconds() const {
    int64_t seconds = std::max<int64_t>(Get("ap_full_at") - world.rules.Now(), 0);
    int64_t most = Level().at("user_ap_max").get<int64_t>() * PointSeconds(world);
    return seconds > most ? 0 : seconds; // it can't take longer than from none to full: the clock was set back
}

// A point that is still recovering counts as missing, hence the rounding up. With a maximum of 20,
// 180 seconds a point and 400 seconds left, (400 + 179) / 180 = 3 are missing and 17 are there.
// Extra points come on top.
int64_t Player::Ap() const {
    int64_t point = PointSeconds(world);
    return Level().at("user_ap_max").get<int64_t>() - (ApSeconds() + point - 1) / point + Get("ap_extra");
}

void Player::PayAp(int64_t amount) {
    if (amount < 0 || Ap() < amount) throw Refusal{};
    // Extra points go first, as they don't recover. Only the rest moves the time: with 3 extra, a
    // price of 5 leaves 2 points, or 360 seconds at 180 a point.
    int64_t extra = std::min(Get("ap_extra"), amount);
    Set("ap_extra", Get("ap_extra") - extra);
    // Starts from now plus what is left, not from the stored time, which may lie far in the past
    // for a full player and would make the payment free.
    Set("ap_full_at", world.rules.Now() + ApSeconds() + (amount - extra) * PointSeconds(world));
}

// Fills what is missing and keeps the surplus as extra points. With 400 seconds left at 180 a
// point, 3 are missing: adding 5 makes the player full with 2 extra, while adding 1 leaves 220
// seconds, so the progress of the point under way is kept.
void Player::AddAp(int64_t amount) {
    int64_t point = PointSeconds(world), seconds = ApSeconds(), missing = (seconds + point - 1) / point;
    Set("ap_full_at", world.rules.Now() + std::max<int64_t>(seconds - amount * point, 0));
    Set("ap_extra", Get("ap_extra") + std::max<int64_t>(amount - missing, 0));
}

Json Player::Earn(int64_t amount, int64_t gold, const std::string& title) {
    int64_t level = Get("user_level"), experience = Get("user_experience");
    Json result = {{"get_experience", amount}, {"user_level_before", level}, {"user_experience_before", experience}};
    experience += amount;
    // A level's user_experience is what it takes to leave that level, not a total. If level 1
    // needs 10 and level 2 needs 20, a player of level 1 with 5 who earns 30 has 35, then 25 at
    // level 2, then 5 at level 3. The loop ends at the last level, which has no next row.
    while (const Json* next = world.content.Find("userlevel", level + 1)) {
        int64_t needed = world.content.Find("userlevel", level)->at("user_experience");
        if (experience < needed) break;
        experience -= needed;
        level = next->at("user_level");
        // Each rise fills the action points, up to the new level's maximum once that level is
        // stored below.
        Set("ap_full_at", world.rules.Now());
    }
    // At the highest level there is nothing to rise to, so no experience is kept.
    if (!world.content.Find("userlevel", level + 1)) experience = 0;
    Set("user_level", level);
    Set("user_experience", experience);
    // Comes before the reply is completed, so that user_gold includes it. Gold above the limit is
    // in the present box and not in that number.
    GrantGold(gold, title);
    result.update({{"user_level", level}, {"user_experience", experience}, {"user_gold", Get("user_gold")}});
    return result;
}

Json Player::Unit(int64_t unit) const {
    // Asking for the account as well makes another player's unit look like one that doesn't exist.
    Json row = world.database.Row("SELECT * FROM unit WHERE user_character_card_id = ? AND account_id = ?", unit, id);
    if (row.is_null()) throw Refusal{};
    return row;
}

// A slot without a unit has no row, so the list may be shorter than the deck: use each row's slot,
// not its index.
Json Player::DeckUnits(int64_t kind, int64_t number, int64_t row) const {
    return world.database.Rows("SELECT unit.*, slot FROM deck_unit JOIN unit USING (user_character_card_id)"
                               " WHERE deck_unit.account_id = ? AND deck_type = ? AND deck_no = ? AND assist_target = ?"
                               " ORDER BY slot",
        id, kind, number, row);
}

int64_t Player::Leader(int64_t kind, int64_t number) const {
    return world.database.Number(
        "SELECT leader_no FROM deck WHERE account_id = ? AND deck_type = ? AND deck_no = ?", id, kind, number);
}

void Player::NeedDeck(int64_t kind, int64_t number) const {
    if (DeckUnits(kind, number).empty()) throw Refusal{};
}

void Player::PutIntoDeck(int64_t kind, int64_t number, int64_t row, int64_t slot, int64_t unit) {
    world.database.Run("REPLACE INTO deck_unit VALUES (?, ?, ?, ?, ?, ?)", id, kind, number, row, slot, unit);
}

int64_t Player::Purchases(const std::string& product) const {
    return world.database.Number(
        "SELECT count(*) FROM purchase WHERE account_id = ? AND charge_article_item_id = ?", id, product);
}

bool Player::MayBuy(const Json& article) const {
    const int64_t most = article.at("purchase_num_limit");
    // A limit of 0 means none. With a limit of 1, the first purchase passes as 0 < 1 and the
    // second is refused.
    return !most || Purchases(article.at("charge_article_item_id")) < most;
}

// Offer 12 counts as "gacha12". Stored counts are found by this name, so a change of it would
// start them all from nothing.
static std::string DrawsOf(const Json& offer) {
    return "gacha" + offer.at("character_gacha_id").dump();
}

bool Player::MayDraw(const Json& offer, int64_t shots) const {
    const int64_t most = offer.at("server").at("draw_limit");
    // All shots have to fit: with a limit of 10 and 3 draws counted, 7 more pass and 8 don't. The
    // plain name counts for all time, so the limit doesn't start again with a new day or month.
    return !most || Counted(DrawsOf(offer)) + shots <= most;
}

void Player::CountDraws(const Json& offer, int64_t shots) {
    Count(DrawsOf(offer), shots);
    Count("draws", shots);
}

int64_t Player::Counted(const std::string& what) const {
    return world.database.Number("SELECT value FROM counter WHERE account_id = ? AND name = ?", id, what);
}

// Counts in all, today and this month.
void Player::Count(const std::string& what, int64_t number) {
    // "draws" is also counted as "draws@2024-05-17" and "draws@2024-05". A new day or month simply
    // begins with a new name, so nothing has to be reset, and Counted reads any of the three by
    // its full name.
    const std::string today = world.rules.Today();
    for (const std::string& name : {what, what + "@" + today, what + "@" + today.substr(0, 7)})
        world.database.Run(
            "INSERT INTO counter VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET value = value + ?3", id, name, number);
}
