#include "game/Fees.h"

int64_t Fees::Held(const Player& player, int64_t kind, int64_t itemId) {
    switch (kind) {
    case ap: return player.Ap();
    case item: return player.Items(itemId);
    case gold: return player.Get("user_gold");
    default: return player.Stones().at("user_stone");
    }
}

// What all fees but items come out of.
static Json Purse(const Player& player) {
    return player.world.database.Row("SELECT max(ap_full_at, ?) AS ap_full_at, ap_extra, user_gold, user_stone_free,"
                                     " user_stone_charge FROM account WHERE account_id = ?",
        player.world.rules.Now(), player.id);
}

void Fees::Pay(Player& player, int64_t kind, int64_t itemId, int64_t number) {
    Settle(player); // the battle before this one was left, and its fee is not given back any more
    const Json before = Purse(player);
    switch (kind) {
    case ap: player.PayAp(number); break;
    case item: player.PayItems(itemId, number); break;
    case gold: player.PayGold(number); break;
    default: player.PayStones(number);
    }
    Json fee = {
        {"time", player.world.rules.Now()}, {"item_id", itemId}, {"item_num", kind == item ? number : int64_t(0)}};
    const Json after = Purse(player);
    for (auto& [column, held] : before.items()) fee[column] = held.get<int64_t>() - after.at(column).get<int64_t>();
    player.Set("battle_fee", fee.dump());
}

void Fees::Settle(Player& player) {
    for (const char* what : {"battle_fee", "pending_quest", "pending_match"}) player.Set(what, "");
}

// A cup may allow only so many matches a day.
static void GiveMatchBack(Player& player) {
    const std::string text = player.Text("pending_match");
    if (text.empty()) return;
    const Json match = Json::parse(text);
    player.world.database.Run("UPDATE match SET match_num_oneday = max(match_num_oneday - 1, 0)"
                              " WHERE account_id = ? AND mode = ? AND match_id = ?",
        player.id, match.at("mode"), match.at("match_id"));
}

void Fees::GiveBack(Player& player) {
    constexpr int64_t soon = 120; // seconds: a lost answer is noticed after up to thirty, and may be asked for again
    const std::string text = player.Text("battle_fee");
    if (text.empty()) return;
    player.Set("battle_fee", ""); // once, if at all
    const Json fee = Json::parse(text);
    const int64_t ago = player.world.rules.Now() - fee.at("time").get<int64_t>();
    if (ago < 0 || ago > soon) return;
    player.world.database.Run("UPDATE account SET ap_full_at = ap_full_at + ?, ap_extra = ap_extra + ?,"
                              " user_gold = user_gold + ?, user_stone_free = user_stone_free + ?,"
                              " user_stone_charge = user_stone_charge + ? WHERE account_id = ?",
        fee.at("ap_full_at"), fee.at("ap_extra"), fee.at("user_gold"), fee.at("user_stone_free"),
        fee.at("user_stone_charge"), player.id);
    player.world.database.Run("UPDATE item SET item_num = item_num + ? WHERE account_id = ? AND item_id = ?",
        fee.at("item_num"), player.id, fee.at("item_id"));
    GiveMatchBack(player);
    Settle(player); // a battle whose fee was given back brings nothing
}
