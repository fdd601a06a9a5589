// The store's core, with the pretend store behind it.
#include "StoreTest.h"
#include "engine/scene/Scenes.h"
#include "shop/billing/BillingLogic.h"
#include "shop/billing/android/AndroidBillingEventReceiver.h"

using namespace Kesh::Billing;
using testing::ElementsAre;

namespace {
const std::string stones = "gloamrift.stones60", oil = "gloamrift.oil", lamp = "gloamrift.lesson";

// Each hook writes down one word and calls end right away, so steps holds the order in which the
// logic asked, and the observer itself never holds a purchase up.
struct Observer : BillingObserver {
    std::vector<std::string> steps;
    void BeforePurchase(const std::string& id, Action<> end) override { Note("ask", end); }
    void PurchaseResult(PurchaseResultCode code, const std::string&, const std::string&, const Shared<Product>&,
        Action<> end) override {
        Note(Format("result {0}", code), end);
    }
    void BeforeConsume(const Shared<Product>& product, Action<> end) override {
        Note("confirm " + product->productID, end);
    }
    void ConsumeResult(bool success, const std::string&, const Shared<Product>&, Action<> end) override {
        Note(success ? "consumed" : "kept", end);
    }
    void Note(std::string step, const Action<>& end) {
        steps.push_back(std::move(step));
        end();
    }
};

struct Billing : StoreTest {
    Observer observer;
    BillingLogic logic;
    std::vector<std::string> answers;

    void SetUp() override {
        StoreTest::SetUp();
        Start(logic);
        ASSERT_TRUE(logic.isInitialized());
    }
    // The parameter hides the member of the same name, so a test can start a second logic on the
    // same store. Setting up takes frames, so this waits until the logic is no longer busy.
    void Start(BillingLogic& logic) {
        logic.Initialize(&observer, "key", {{stones, oil}, {lamp}}, nullptr);
        StepUntil([&] { return !logic.nowBusy(); });
    }
    // Only begins a purchase. The answer is added when the callback runs, as the result's name
    // plus the product's id if there is one, such as "Success gloamrift.oil".
    void Purchase(const std::string& id) {
        logic.Purchase(id, "payload",
            Action(this, [this](auto result, const std::string& message, const Shared<Product>& product) {
                answers.push_back(std::string(NameOf(result)) + (product ? " " + product->productID : ""));
            }));
    }
    // For purchases that get as far as the store's question, since Answer fails the test without
    // one. The answers pile up over a test, so the last one belongs to this call.
    std::string Buy(const std::string& id, const char* button = "Yes") {
        Purchase(id);
        Answer(button);
        StepUntil([&] { return !logic.nowBusy(); });
        return answers.empty() ? "" : answers.back();
    }
    // An empty result means that the callback has not run yet. It writes to a local by reference,
    // so this has to wait for it before returning.
    std::string Settle(BillingLogic& logic) {
        std::string result;
        logic.ConsumeProducts(Action(this, [&](auto code, const std::string&, const BillingLogic::Products& products) {
            result = NameOf(code);
            for (auto& product : products) result += " " + product->productID;
        }));
        StepUntil([&] { return !result.empty(); });
        return result;
    }
};
} // namespace

TEST_F(Billing, AsksTheGameAtEachStepOfAPurchase) {
    EXPECT_EQ(Buy(stones), "Success " + stones);
    EXPECT_THAT(observer.steps, ElementsAre("ask", "result 0", "confirm " + stones, "consumed"));
    EXPECT_EQ(Buy(stones), "Success " + stones) << "a consumed one can be bought again";
    // Drops the steps of both purchases of stones, so that the next check sees the lamp's alone.
    observer.steps.clear();
    EXPECT_EQ(Buy(lamp), "Success " + lamp);
    // The lamp is in the second group given to Initialize, so the steps end after the result,
    // without "confirm" and "consumed".
    EXPECT_THAT(observer.steps, ElementsAre("ask", "result 0")) << "is kept";
    EXPECT_EQ(Settle(logic), "Success") << "and does not count as left behind";
}

TEST_F(Billing, SaysWhatWentWrong) {
    struct {
        const char *fault, *button, *result, *leftBehind;
    } cases[] = {{"none", "No", "PurchaseUserCancelled", "Success"}, {"purchase", "Yes", "PurchaseError", "Success"},
        {"signature", "Yes", "PurchaseError", "Success"},
        {"consume", "Yes", "ErrorConsume", "Success gloamrift.stones60"}};
    for (auto& [fault, button, result, leftBehind] : cases) {
        SCOPED_TRACE(fault);
        Fail(fault);
        Expect(std::string("result:") + result);
        EXPECT_EQ(Buy(stones, button), result);
        // The fault is lifted before settling, so Settle shows what the fault left at the store
        // and does not fail from it too. Only the "consume" row has been paid for and not
        // consumed.
        Fail("none");
        EXPECT_EQ(Settle(logic), leftBehind);
    }
    Expect("unknown product id");
    // Purchase and not Buy, as no question comes up here. The check follows without a single frame
    // between, so the answer must come within the call.
    Purchase("gloamrift.unknown");
    EXPECT_EQ(answers.back(), "PurchaseError") << "at once, before the store charges it";
}

TEST_F(Billing, FindsWhatEarlierRunsLeftBehind) {
    Fail("consume");
    Expect("ErrorConsume");
    Buy(oil);
    Fail("stop"); // right after the payment
    Purchase(stones);
    Answer("Yes");
    Step(30);
    EXPECT_TRUE(logic.nowBusy());

    // Stands for the next run of the game: it shares the store's folder with the first logic, but
    // nothing that the first holds in memory.
    BillingLogic next;
    Fail("none");
    Start(next);
    // Both sales are found, the one whose consuming failed and the one cut off after the payment.
    // The names follow the order of the list in Start, not that of buying. The second call finds
    // nothing, so the first has consumed both.
    EXPECT_EQ(Settle(next), "Success " + stones + " " + oil);
    EXPECT_EQ(Settle(next), "Success");

    Fail("memory");
    Start(logic);
    Buy(oil);
    Expect("ErrorConsume");
    EXPECT_EQ(Settle(logic), "ErrorConsume " + oil) << "does not try for ever";
}

TEST_F(Billing, DoesOneThingAtATime) {
    Purchase(stones);
    Expect("別処理実行中");
    Purchase(oil);
    // The refusal answers the second purchase alone; the first is still waiting at its question.
    EXPECT_THAT(answers, ElementsAre("PurchaseError"));
    Start(logic); // cuts off what runs, and its question
    EXPECT_FALSE(Scenes::Find("StoreQuestion"));
    // Still one answer: a purchase that is cut off by a new start never calls back.
    EXPECT_THAT(answers, ElementsAre("PurchaseError"));
    logic.Clear();
    Expect("初期化されていません");
    // Without initialization the callback still comes, with an error and no products, so a caller
    // that waits for it does not hang.
    EXPECT_EQ(Settle(logic), "ErrorConsume");
}

TEST_F(Billing, WaitsForTheOneEventThatAnswers) {
    const auto send = [](const char* text) { AndroidBillingEventReceiver::Get()->OnBillingEvent(text); };
    Purchase(lamp);
    // A well-formed event of the wrong kind must not end the purchase. The body is JSON written as
    // text inside JSON, hence the escaped quotes.
    send(R"({"eventName": "consumeResult", "body": "{\"eventName\": \"consumeResult\", \"success\": true}"})");
    EXPECT_TRUE(logic.nowBusy());
    Expect("不明なメッセージ evt.eventName:rumour");
    send(R"({"eventName": "rumour", "body": "{}"})");
    Answer("Yes");
    EXPECT_TRUE(StepUntil([&] { return !answers.empty(); }));
    EXPECT_THAT(answers, ElementsAre("Success " + lamp));
    // The body breaks off after a comma, so it cannot be parsed. The one report about it must not
    // repeat the body's text, which holds the signature.
    EXPECT_THROW(send(R"({"eventName": "purchaseResult", "body": "{\"signature\": \"secret\", "})"), FatalError);
    EXPECT_THAT(Reports(), ElementsAre(testing::Not(testing::HasSubstr("secret"))));
}
