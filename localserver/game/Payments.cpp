/*
 * Lets a player buy the articles of the content table for real money. A reserve call checks
 * whether a purchase may start and writes nothing; the execute call then brings the store's signed
 * receipt, and Grant books it and hands out the goods. Both stores end in the same Grant and
 * differ only in how the receipt is packed. The rows Grant adds to the purchase table are what
 * later reserve calls count for the monthly limit, which depends on the saved age group.
 */
#include "game/Call.h"
#include "game/Secrets.h"

#include <fstream>

static const Json* Article(Call& call) {
    const std::string& product = call.query.Text("charge_article_item_id");
    for (const Json& article : call.world.content.Table("article"))
        if (article.at("charge_article_item_id") == product) return &article;
    return nullptr;
}

// Today is cut to year and month, such as "2024-05". A stored time like "2024-05-01 ..." sorts
// after that text, so the sum starts with the first day of the month.
static int64_t SpentThisMonth(Call& call) {
    return call.world.database.Number("SELECT sum(portal_point) FROM purchase WHERE account_id = ? AND bought_at >= ?",
        call.player.id, call.world.rules.Today().substr(0, 7));
}

// The age group is the index into the list, so the list needs an entry for 0 (not told yet) and
// for each of 1 to 3.
static int64_t MonthlyLimit(Call& call) { // 0: none
    return call.world.rules["monthly_limits"].at(size_t(call.player.Get("age_type")));
}

static Json Reserve(Call& call) {
    const Json* article = Article(call);
    if (!article || article->at("deliver_flag") != 1 || !call.world.rules.IsRunning(*article)) throw Refusal{"850"};
    if (!call.player.MayBuy(*article)) throw Refusal{"850"};
    const int64_t limit = MonthlyLimit(call);
    if (call.player.Get("age_type") == 0) throw Refusal{"853"};
    // Reaching the limit exactly is allowed: with a limit of 5000 and 4000 spent, an article of
    // 1000 passes and one of 1001 is refused.
    if (limit && SpentThisMonth(call) + article->at("portal_point").get<int64_t>() > limit) throw Refusal{"854"};
    return Json::object();
}

// What the store says of a purchase, and its signature below that.
struct Receipt {
    std::string purchase, signature;
};

// The store may have made its key after this server started.
static std::string StoreKey(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

static Json Grant(Call& call, const Receipt& receipt) {
    const std::string key = StoreKey(call.world.rules["store_key"]);
    // The signature covers the receipt's exact text, so it is checked before that text is parsed.
    // Without a key nothing can be granted.
    if (key.empty() || !Secrets::IsSigned(receipt.purchase, receipt.signature, key)) throw Refusal{"850"};
    const Json purchase = Json::parse(receipt.purchase);
    const Json* article = Article(call);
    if (!article || purchase.at("productId") != article->at("charge_article_item_id")) throw Refusal{"850"};
    // The row goes in before the goods are given: a receipt sent again adds none and ends here.
    if (!call.world.database.Run("INSERT OR IGNORE INTO purchase VALUES (?, ?, ?, ?, ?)",
            Secrets::Hash(purchase.at("purchaseToken").get<std::string>()), call.player.id,
            article->at("charge_article_item_id"), article->at("portal_point"), Rules::Text(call.world.rules.Now())))
        throw Refusal{"851"}; // the player has had these goods: the store may forget the purchase
    const Json& goods = article->at("server");
    call.player.Set(
        "user_stone_charge", call.player.Get("user_stone_charge") + goods.at("user_stone_charge").get<int64_t>());
    for (const Json& reward : goods.at("reward_list")) call.player.Grant(reward, article->at("charge_article_name"));
    return Json::object();
}

static Json ExecuteAndroid(Call& call) {
    if (call.query.Number("status", 0, 1) == 1) return Json::object(); // the store refused: nothing was bought
    return Grant(call, {Secrets::FromBase64(call.query.Text("receipt")), call.query.Text("signature")});
}

// This store puts both into one text: {"purchase": "...", "signature": "..."}
static Json ExecuteIos(Call& call) {
    if (call.query.Number("status", 0, 1) == 1) return Json::object();
    // Text that is no JSON gives a discarded value here instead of an exception, and so the same
    // refusal as JSON that is no object.
    const Json receipt = Json::parse(Secrets::FromBase64(call.query.Text("receipt")), nullptr, false);
    if (!receipt.is_object()) throw Refusal{"850"};
    return Grant(call, {receipt.value("purchase", ""), receipt.value("signature", "")});
}

static Json CheckAge(Call& call) {
    return {{"status", call.player.Get("age_type") ? 0 : 1},
        {"monthly_age_date", call.world.rules.Today().substr(0, 7)}, {"monthly_payment_point", SpentThisMonth(call)},
        {"monthly_payment_limit", MonthlyLimit(call)}};
}

static Json SaveAge(Call& call) {
    call.player.Set("age_type", call.query.Number("age_type", 1, 3));
    return Json::object();
}

const Paths paymentPaths = {{"/payment/android/reserve", Reserve}, {"/payment/ios/reserve", Reserve},
    {"/payment/android/execute", ExecuteAndroid}, {"/payment/ios/execute", ExecuteIos},
    {"/payment/age/check", CheckAge}, {"/payment/age/save", SaveAge}};
