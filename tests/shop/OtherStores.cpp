// The development store and the one of the other platform.
#include "StoreTest.h"
#include "engine/scene/Scenes.h"
#include "shop/billing/ios/iOSBillingCenter.h"
#include "shop/billing/stub/StubBillingCenter.h"

using namespace Kesh::Billing;

namespace {
// All three callbacks write to the same string, and an empty one means that no reply has come. So
// each reply has to be fetched with Answer before the next call is judged.
struct OtherStores : TestGame {
    std::string answer;
    BillingCenter::Done done =
        Action(this, [this](bool success, const std::string& message) { answer = success ? "done" : message; });
    BillingCenter::Purchased bought = Action(this, [this](PurchaseResultCode code, const std::string& message,
                                                       const auto&) { answer = Format("{0} {1}", code, message); });
    // Puts the message first, then each product's title and price, with "! " behind a bought one
    // and a space behind the others, as in "Title2￥200! ".
    BillingCenter::Inventory inventory =
        Action(this, [this](bool success, const std::string& message, const auto& result) {
            answer = message;
            if (!success) return;
            for (auto& product : result->products)
                answer += product->title + product->price + (product->purchased ? "! " : " ");
        });
    std::string Answer() {
        StepUntil([&] { return !answer.empty(); }, 60);
        // Empties the string as it is read, so that the next wait cannot end on an old reply.
        return std::exchange(answer, "");
    }
};

// Keeps the query's callback instead of calling it, so the test decides how long that call stays
// open.
struct Plugin : iOSBillingPlugin {
    std::string calls;
    Action<const iOSQueryInventoryResult&> queried;
    void QueryInventory(
        const ProductTable::Ids&, const ProductTable::Ids&, Action<const iOSQueryInventoryResult&> action) override {
        queried = action;
    }
    bool ProductFinishTransaction(const std::string& identifier) override {
        calls += "finish " + identifier + " ";
        return true;
    }
};
} // namespace

TEST_F(OtherStores, DevelopmentStoreRemembersWhatWasBought) {
    StubBillingCenter center;
    center.StartSetup({{"a", "b"}, {"c"}}, "", done);
    EXPECT_EQ(Answer(), "done");
    center.QueryInventory({}, inventory);
    // Titles and prices count through both groups: a is 1, b is 2 and c, from the second group, is
    // 3.
    EXPECT_EQ(Answer(), "Title1￥100 Title2￥200 Title3￥300 ");

    const auto buy = [&](const char* id, const char* button) {
        center.Purchase(id, "", bought);
        // A product that is already bought is refused without a question, so either the button or
        // an answer ends the wait. That is why the third call can pass an empty button.
        StepUntil([&] { return bool(Scenes::Find("BtnYes")) || !answer.empty(); });
        Step(40);
        if (answer.empty()) Tap(button);
        return Answer();
    };
    EXPECT_EQ(buy("b", "BtnNo"), "100 Noを選択した");
    Step(60);
    EXPECT_EQ(buy("b", "BtnYes"), "0 ");
    Step(60);
    EXPECT_EQ(buy("b", ""), "300 productid:bはすでに購入済みです");
    // The unknown id "x" is left out of the result and does not make the query fail.
    center.QueryInventory(ProductTable::Ids{"b", "x"}, inventory);
    EXPECT_EQ(Answer(), "Title2￥200! ");
    center.Consume("b", done);
    EXPECT_EQ(Answer(), "done");
    center.Consume("b", done);
    EXPECT_EQ(Answer(), "productid:bは購入されていません");
}

TEST_F(OtherStores, OtherPlatformRefusesWhileACallHasNoAnswer) {
    auto made = std::make_unique<Plugin>();
    // The reference stays good after the move, because only the pointer changes hands and the
    // center keeps the object alive.
    auto& plugin = *made;
    iOSBillingCenter center(std::move(made));
    center.StartSetup({{"a"}, {"b"}}, "", done);
    EXPECT_EQ(Answer(), "done");
    center.QueryInventory({}, inventory);
    center.Consume("a", done);
    EXPECT_EQ(Answer(), "別処理実行中");
    // Ends the open query. The purchase after it gets past the check for a running call and fails
    // on its unregistered id instead.
    plugin.queried({});
    center.Purchase("x", "", bought);
    EXPECT_EQ(Answer(), "300 \"x\"はSetProductsで登録されていません");

    center.onPurchaseStateChanged += {this, [&] { plugin.calls += "changed "; }};
    iOSPurchaseStateChanged change;
    for (const char* id : {"a", "b"}) {
        change.identifier = id;
        plugin.onPurchaseStateChanged(change);
    }
    // For a, from the first group, only the listeners are told. For b, from the second, the
    // transaction is finished first and the listeners hear of it afterwards.
    EXPECT_EQ(plugin.calls, "changed finish b changed ");
}
