/*
 * Shows the offers that are still open to the player and draws units from them. Roll first checks
 * the offer and the player's right to draw, then takes the payment and counts the draws, and only
 * then picks the units by weight and adds them to the account.
 */
#include "game/Call.h"

static Json GachaList(Call& call) {
    Json offers = Json::array();
    for (const Json& offer : call.world.content.Table("gacha")) {
        if (call.world.rules.IsOver(offer.at("term_datetime")) || !call.player.MayDraw(offer)) continue;
        Json& row = offers.emplace_back(Content::Sent(offer));
        row["term_datetime_remain"] = call.world.rules.SecondsUntil(offer.at("term_datetime"));
    }
    return {{"count", offers.size()}, {"gacha_list", offers}};
}

// The prices are found by name, as in "cost_stone_10" for ten shots. The cost type is 1 for
// stones, 2 for gold and 3 for items.
static void Pay(Player& player, const Json& offer, const std::string& shots, int64_t costType) {
    int64_t stones = offer.at("cost_stone_" + shots), gold = offer.at("cost_gold_" + shots);
    int64_t items = offer.at("cost_item_num_" + shots);
    if ((costType == 1 ? stones : costType == 2 ? gold : items) <= 0) throw Refusal{}; // nothing is free
    if (costType == 1) player.PayStones(stones);
    if (costType == 2) player.PayGold(gold);
    if (costType == 3) player.PayItems(offer.at("cost_item_id_" + shots), items);
}

// Takes each weight off the number rolled until it falls below zero. With weights 70, 25 and 5, a
// roll of 80 becomes 10, then -15: the second unit. An empty pool ends in the exception.
static int64_t Draw(Rules& rules, const Json& pool) {
    int64_t sum = 0;
    for (const Json& unit : pool) sum += unit.at("weight").get<int64_t>();
    int64_t luck = rules.Roll(sum);
    for (const Json& unit : pool)
        if ((luck -= unit.at("weight").get<int64_t>()) < 0) return unit.at("character_card_id");
    throw std::runtime_error("a pool without units");
}

static Json Roll(Call& call) {
    const Json* offer = call.world.content.Find("gacha", call.query.Number("character_gacha_id"));
    if (!offer || call.world.rules.IsOver(offer->at("term_datetime"))) throw Refusal{"321"};
    int64_t shots = call.query.Number("shot_type");
    if (shots != 1 && shots != 10) throw Refusal{};

    // Asked before Pay, so that a player who has no draws left is refused without paying.
    if (!call.player.MayDraw(*offer, shots)) throw Refusal{"320"};
    Pay(call.player, *offer, std::to_string(shots), call.query.Number("cost_type", 1, 3));
    call.player.CountDraws(*offer, shots);
    // In the tutorial, the draw is counted as done at once: a player who loses this answer could not pay for another
    // one.
    constexpr int64_t tutorialDraw = 12;
    if (call.player.Get("tutorial_no") == tutorialDraw) call.player.Set("tutorial_no", tutorialDraw + 1);

    Json kinds = Json::array(), units = Json::array();
    for (int64_t shot = 0; shot < shots; shot++) {
        int64_t kind = Draw(call.world.rules, offer->at("server").at("character_card_list"));
        kinds.push_back(kind);
        units.push_back(std::to_string(call.player.AddUnit(kind)));
    }
    return {{"count", shots}, {"character_card_list", kinds}, {"user_character_card_list", units},
        {"bottom_rarity_list", Json::array()}};
}

const Paths gachaPaths = {{"/gacha/list", GachaList}, {"/gacha/roll", Roll}};
