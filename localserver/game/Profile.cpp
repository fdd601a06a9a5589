/*
 * Answers the calls about a player's own account: reading it, changing single columns of it, and
 * paying for AP or for more room for units. The handlers check what the client sent before they
 * write, and leave a bad request by throwing Refusal. Where something is paid for, the payment
 * comes before the gain, so a payment that throws gives nothing. Replies are put together after
 * the change, so they carry the new values.
 */
#include "game/Call.h"
#include "game/Secrets.h"

static Json Refresh(Call& call) {
    // The new session takes over the common key of the one that carries this call. Find is used
    // without a look at its result, so the call needs an open session.
    return {{"key", call.world.sessions.Open(
                        call.player.id, call.world.sessions.Find(call.sessionKey)->commonKey, call.world.rules.Now())}};
}

static Json Info(Call& call) {
    Player& player = call.player;
    Json reply = call.world.database.Row(
        "SELECT user_name, user_unique_name, CAST(favorite_character_card_id AS TEXT) AS favorite_character_card_id,"
        " user_region, user_level, user_experience, user_char_card_charge_add, user_title_id, user_gold, user_comment,"
        " total_play_days, continuation_play_days, total_matching_win, total_matchings"
        " FROM account WHERE account_id = ?",
        player.id);
    // These limits come from the player's level and not from the account's row, so they are added
    // to the reply by hand.
    const Json& level = player.Level();
    for (const char* limit : {"user_ap_max", "user_deck_cost", "user_char_card_max", "user_friend_max"})
        reply[limit] = level.at(limit);
    // With 500 needed and 420 gathered, 80 are left. Whoever has more than the level asks for gets
    // 0, not a negative number.
    reply["user_experience_next"] =
        std::max<int64_t>(level.at("user_experience").get<int64_t>() - player.Get("user_experience"), 0);
    reply["user_rating"] = 0;
    reply.update(player.Stones());
    reply.update(player.ApTimes());
    // An item that is used up can keep its row with 0, which the client does not get to see.
    reply["user_item_list"] = call.world.database.Rows(
        "SELECT item_id, item_num FROM item WHERE account_id = ? AND item_num > 0 ORDER BY item_id", player.id);
    return reply;
}

static Json ChangeName(Call& call) {
    std::string name = call.FreeText("user_name", 1, 16);
    call.player.Set("user_name", name);
    return {{"user_name", name}};
}

static Json ChangeComment(Call& call) {
    // The lower bound is 0, unlike that of the name, so a comment can be emptied.
    std::string comment = call.FreeText("user_comment", 0, 100);
    call.player.Set("user_comment", comment);
    return {{"user_comment", comment}};
}

static Json ChangeRegion(Call& call) {
    int64_t region = call.query.Number("user_region", 1, 5);
    // Has to come before Set: the range above lets no 0 through, so once a region is stored this
    // condition never holds again and the gift comes once.
    if (call.player.Get("user_region") == 0) call.player.TakeFirstGift(region);
    call.player.Set("user_region", region);
    return {{"user_region", region}};
}

static Json ChangeTitle(Call& call) {
    int64_t title = call.query.Number("user_title_id");
    // Only a title that the player owns can be worn.
    if (!call.world.database.Number(
            "SELECT count(*) FROM title WHERE account_id = ? AND user_title_id = ?", call.player.id, title))
        throw Refusal{};
    call.player.Set("user_title_id", title);
    return {{"user_title_id", title}};
}

static Json Titles(Call& call) {
    Json titles = Json::array();
    for (const Json& row : call.world.database.Rows(
             "SELECT user_title_id FROM title WHERE account_id = ? ORDER BY user_title_id", call.player.id))
        titles.push_back(row.at("user_title_id"));
    return {{"count", titles.size()}, {"user_title_list", titles}};
}

static Json RecoverAp(Call& call) {
    Player& player = call.player;
    const Json& setting = call.world.content.Table("setting");
    // With stones the item stays 0, and the reply then names item 0.
    int64_t most = player.Level().at("user_ap_max"), item = 0;
    if (call.query.Number("recovery_type", 1, 2) == 1) {
        player.PayStones(setting.at("charge_ap_recovery"), "800");
        player.AddAp(most);
    } else {
        item = call.query.Number("item_id");
        // The setting is a text that holds JSON itself: item numbers with their share in
        // thousandths of the full AP. An item that is not in it gets 0 and is refused before it is
        // paid. A share of 500 with at most 45 AP gives 45 * 500 / 1000 = 22, rounded down.
        int64_t share = Json::parse(setting.at("item_cure_ap_list").get<std::string>()).value(std::to_string(item), 0);
        if (share <= 0) throw Refusal{};
        player.PayItems(item, 1, "800");
        player.AddAp(most * share / 1000);
    }
    Json reply = player.Stones();
    reply.update(player.ApTimes());
    reply.update({{"item_id", item}, {"item_num", player.Items(item)}, {"user_ap_max", most}});
    return reply;
}

static Json ExtendUnitBox(Call& call) {
    Player& player = call.player;
    const std::string terms = call.world.content.Table("setting").at("charge_extend_character"); // "price,limit"
    // The new sum of all extensions, not just this step; it is compared with the limit and stored
    // as it is.
    int64_t added = player.Get("user_char_card_charge_add") + call.world.rules["unit_box_step"].get<int64_t>();
    // With "5,100" the limit is 100, and stoll below stops at the comma and reads the price 5. In
    // steps of 5, going from 95 to 100 still passes, while 105 is refused before any stones are
    // paid.
    if (added > std::stoll(terms.substr(terms.find(',') + 1))) throw Refusal{"852"};
    player.PayStones(std::stoll(terms), "800");
    player.Set("user_char_card_charge_add", added);
    Json reply = player.Stones();
    reply.update(
        {{"user_char_card_max", player.Level().at("user_char_card_max")}, {"user_char_card_charge_add", added}});
    return reply;
}

static Json NewPassCode(Call& call) {
    std::string code = Secrets::RandomText(15);
    call.world.database.Run( // the older code ends, also for a device that has shown it but not yet logged in
        "UPDATE account SET pass_code = ?, is_pass_code_used = 0, next_uuid = NULL WHERE account_id = ?",
        Secrets::Hash(code), call.player.id);
    // The database has only what Hash made of the code, so it can be read in this reply and not
    // again later.
    return {{"pass_code", code}};
}

static Json SaveTutorial(Call& call) {
    int64_t step = call.query.Number("tutorial_no", 0, 17);
    // Steps 6 to 10 lie within the range but cannot be saved by this call.
    if (step > 5 && step < 11) throw Refusal{};
    call.player.Set("tutorial_no", step);
    return Json::object();
}

const Paths profilePaths = {{"/user/session/refresh", Refresh}, {"/user/info", Info}, {"/user/name/change", ChangeName},
    {"/user/comment/change", ChangeComment}, {"/user/region/change", ChangeRegion}, {"/user/title/change", ChangeTitle},
    {"/user/title/list", Titles}, {"/user/recovery/ap", RecoverAp}, {"/user/extend/charcard", ExtendUnitBox},
    {"/user/passcode", NewPassCode}, {"/tutorial/save", SaveTutorial}};
