/*
 * Buys from a running server as the game would, with receipts signed by a key that the test makes
 * itself, and checks both the answer codes and what the player then owns. The first test sends
 * forged, mismatched, repeated and good receipts in that order, since a repeat is one only after
 * the first was accepted. The second asks for reservations while the player's age and then the
 * monthly limit stand in the way.
 */
#include "engine/crypto/Base64.h"
#include "engine/crypto/SigningKey.h"
#include "harness/Files.h"
#include "localserver/ServerTest.h"

TEST_F(ServerTest, GrantsWhatTheStoreSignedAndOnlyOnce) {
    const SigningKey store, otherStore;
    const TestFolder folder;
    // The server reads the public key from this file; the private half stays in the test, which
    // signs with it.
    WriteFile(folder.path / "key.pub", store.PublicKey());
    server.Change(R"({"store_key": ")" + (folder.path / "key.pub").string() + R"(", "debug_paths": true})");
    client.Enter();

    const std::string purchase = R"({"productId": "stone_5", "purchaseToken": "t1"})";
    const std::string other = R"({"productId": "stone_5", "purchaseToken": "t2"})";
    const std::string limited = R"({"productId": "stone_50", "purchaseToken": "t3"})";
    const std::string things = R"({"productId": "cure_set", "purchaseToken": "t4"})";
    client.Ask("/debug/item", "item_id=101&item_num=998");
    const auto announcements = [&] {
        const size_t count = client.Ask("/home/info")["announce_message_list"].Size();
        client.Ask("/achievement/list"); // as the game does: it has the answer
        return count;
    };
    const size_t before = announcements();
    // The first three are refused for a foreign key, a signature over another text, and a product
    // that the receipt doesn't name. They must not use up the token "t1": the same receipt is
    // accepted right after them and answered with 851 when it comes again.
    struct {
        std::string product, purchase, signature, code;
    } cases[] = {{"stone_5", purchase, otherStore.Sign(purchase), "850"},
        {"stone_5", other, store.Sign(purchase), "850"}, {"stone_50", purchase, store.Sign(purchase), "850"},
        {"stone_5", purchase, store.Sign(purchase), "0"}, {"stone_5", purchase, store.Sign(purchase), "851"},
        {"stone_5", other, store.Sign(other), "0"}, {"stone_50", limited, store.Sign(limited), "0"},
        {"cure_set", things, store.Sign(things), "0"}};
    for (auto& [product, text, signature, code] : cases)
        EXPECT_EQ(client
                      .Ask("/payment/android/execute",
                          "status=0&charge_article_item_id=" + product + "&receipt=" + Base64::Encode(text) +
                              "&signature=" + Base64::Encode(signature) + "&portal_point=600")
                      .code,
            code);
    // Only the accepted receipts count: 5 + 5 + 50 stones, and none from the refused ones, the
    // repeat or the set.
    EXPECT_EQ(client.Ask("/user/info")["user_stone_charge"].Integer(), 60);
    // With one free stone beside the 60 paid ones, a recovery must leave the 60 alone.
    client.Ask("/debug/stone", "user_stone=1");
    EXPECT_EQ(client.Ask("/user/recovery/ap", "recovery_type=1")["user_stone_charge"].Integer(), 60)
        << "those that were free are spent first";
    EXPECT_EQ(announcements(), before - 1) << "the banner of what is sold out has gone";
    const auto presents = client.Ask("/present/list", "offset=0")["present_list"];
    const Value rest = presents.At(presents.Size() - 1);
    EXPECT_EQ(rest.Find("present_title").Text() + rest.Find("item_num").Text(), "回復薬セット2") << "one had room";
}

TEST_F(ServerTest, KeepsToWhatAPlayerMaySpend) {
    client.Enter();
    auto reserve = [&](const char* product) {
        return client.Ask("/payment/android/reserve", std::string("charge_article_item_id=") + product).code;
    };
    EXPECT_EQ(reserve("gone"), "850");
    EXPECT_EQ(reserve("stone_5"), "853"); // the age is not known
    client.Ask("/payment/age/save", "age_type=1");
    EXPECT_EQ(reserve("stone_5"), "0");
    // The same product was accepted a moment ago, so 854 can come only from the new limits.
    server.Change(R"({"monthly_limits": [0, 500, 0, 0]})");
    EXPECT_EQ(reserve("stone_5"), "854");
}
