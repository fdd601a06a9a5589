/*
 * Carries purchases to the server for the Android and iOS stores, and checks and saves the
 * player's age. Payment and Article build the parts that the requests share. Both Execute methods
 * add CountStones, which loads the player's data anew after the reply, so the stones come from the
 * server and are not added up here.
 */
#include "server/records/shop/PaymentAgeCheckResponse.h"
#include "server/requests/UserDataManager.h"

namespace Game {

// Every request of this group is built here, so needsLogin holds for them all; a new one should
// come through here too.
static ServerRequest Payment(const char* apiName, const ServerApiQuery& query) {
    return {.apiName = apiName, .query = query, .needsLogin = true};
}
static ServerApiQuery Article(const std::string& charge_article_item_id) {
    return {"charge_article_item_id", charge_article_item_id};
}
// The player sees his new stones at once, whatever screen he is on by now.
static auto CountStones() {
    return [](auto&) {
        const auto player = UserDataManager::Get();
        // The routine is started on UserDataManager and not on the caller's screen, so closing
        // that screen doesn't stop it. Nobody waits for it: the purchase can be reported as
        // complete before the new count has arrived.
        player->StartRoutine(player->RequestUserInfo(nullptr));
    };
}

Routine UserDataManager::RequestPayment_Android_Reserve(
    std::string charge_article_item_id, ServerApiCallback completedCallback) {
    return Change(Payment("/payment/android/reserve", Article(charge_article_item_id)), completedCallback);
}

// The signature goes along with the receipt here, while iOS sends a transaction_id in its place.
Routine UserDataManager::RequestPayment_Android_Execute(int status, std::string charge_article_item_id,
    std::string receipt, std::string signature, int portal_point, ServerApiCallback completedCallback) {
    return Change(Payment("/payment/android/execute",
                      ServerApiQuery("status", status)("charge_article_item_id", charge_article_item_id)(
                          "receipt", receipt)("signature", signature)("portal_point", portal_point)),
        completedCallback, CountStones());
}

Routine UserDataManager::RequestPayment_iOS_Reserve(
    std::string charge_article_item_id, ServerApiCallback completedCallback) {
    return Change(Payment("/payment/ios/reserve", Article(charge_article_item_id)), completedCallback);
}

// The third argument is the transaction_id and the receipt comes fourth, whereas on Android the
// receipt is third. All are strings, so a mix-up would compile.
Routine UserDataManager::RequestPayment_iOS_Execute(int status, std::string charge_article_item_id,
    std::string transaction_id, std::string receipt, int portal_point, ServerApiCallback completedCallback) {
    return Change(Payment("/payment/ios/execute",
                      ServerApiQuery("status", status)("charge_article_item_id", charge_article_item_id)(
                          "transaction_id", transaction_id)("receipt", receipt)("portal_point", portal_point)),
        completedCallback, CountStones());
}

// A question only, so it goes through Send, while saving the age goes through Change.
Routine UserDataManager::RequestPaymentAgeCheck(std::string charge_article_item_id, Action<bool> completedCallback) {
    return Send<PaymentAgeCheckResponse>(
        Payment("/payment/age/check", Article(charge_article_item_id)), completedCallback);
}

Routine UserDataManager::RequestPaymentAgeSave(int age_type, Action<bool> completedCallback) {
    return Change(Payment("/payment/age/save", {"age_type", age_type}), completedCallback);
}

} // namespace Game
