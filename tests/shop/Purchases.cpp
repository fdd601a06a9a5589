// The game's way to the store, with the game server that has to confirm each purchase.
#include "engine/app/Settings.h"
#include "engine/scene/Scenes.h"
#include "harness/ClientTest.h"
#include "server/masters/MasterDataManager.h"
#include "shop/billing/LogicPurchase.h"

using namespace Game;
using Tavo::Logic::LogicPurchase;
using testing::Contains;

namespace {
const std::string execute = "/payment/android/execute";

struct Purchases : ClientTest {
    Purchases() : ClientTest({"--tables", "build/content/server"}) {}
    std::string answer; // of the last purchase
    // Counts the calls of Initialize's second callback. It grows over the whole test, so the
    // helpers compare it with its value before their call.
    int restarts = 0;

    void SetUp() override {
        ClientTest::SetUp();
        const std::string store = folder.path / "store";
        Settings::Read("", {"--store-folder", store, "--store-fault", "none"});
        // The server is given the path of the public key in the store's own folder, so both sides
        // must use the same folder.
        server.Change(R"({"store_key": ")" + store + R"(/key.pub"})");
        Enter();
        Run(MasterDataManager::Get()->RequestMasterArticleData(nullptr));
        LogIn();
    }
    // Also called in the middle of a test, where it stands for the player's next login after a
    // restart.
    void LogIn() { // as the title does it
        bool isReady = false;
        LogicPurchase::Get().Initialize({holdsAll, [&] { isReady = true; }}, {holdsAll, [this](bool) { ++restarts; }});
        ASSERT_TRUE(WaitUntil([&] { return isReady; }));
    }
    bool Settle() { // false: the restart road took over
        bool isSettled = false;
        const int before = restarts;
        LogicPurchase::Get().ConsumeProducts({holdsAll, [&] { isSettled = true; }});
        WaitUntil([&] { return isSettled || restarts > before; });
        return isSettled;
    }
    // Ends in one of two ways: with an answer, or with a restart, which leaves the returned string
    // empty. The question may never come up, as when older sales are settled first, so the button
    // is pressed only while neither has happened.
    std::string Buy(const char* button) {
        answer.clear();
        const int before = restarts;
        LogicPurchase::Get().Purchase("gloamrift.stones60", "",
            {holdsAll, [this](auto result, const std::string&, const auto&) { answer = NameOf(result); }});
        const auto isOver = [&] { return !answer.empty() || restarts > before; };
        WaitUntil([&] { return isOver() || Scenes::Find("StoreQuestion"); });
        if (!isOver()) Answer(button);
        WaitUntil(isOver);
        return answer;
    }
    // Asks the server anew each time, so this is what the server has granted and not what the
    // client believes. One purchase here is worth 60.
    int Stones() {
        Run(UserDataManager::Get()->RequestUserInfo(nullptr));
        return UserDataManager::Get()->userInfoData->userStoneCharge;
    }
};
} // namespace

TEST_F(Purchases, TheServerGrantsEachOnce) {
    EXPECT_EQ(Buy("Yes"), "Success");
    Expect("PurchaseUserCancelled");
    EXPECT_EQ(Buy("No"), "PurchaseUserCancelled");
    Settings::Read("", {"--store-fault", "consume"});
    // The same report is expected twice, so it is announced twice.
    for (const char* part : {"ErrorConsume", "ErrorConsume"}) Expect(part);
    EXPECT_EQ(Buy("Yes"), "PurchaseError") << "though the server has granted it";
    // The first purchase and this one make 120; the cancelled one adds nothing.
    EXPECT_EQ(Stones(), 120);

    Settings::Read("", {"--store-fault", "none"});
    // Throws away the calls recorded so far, so that the count below covers the next purchase
    // only.
    ServerCalls();
    Expect("ConsumeProducts need restart");
    EXPECT_EQ(Buy("Yes"), "") << "first settles what is left, and ends there";
    EXPECT_THAT(ServerCalls(), Contains(execute).Times(1));
    EXPECT_EQ(restarts, 1);
    // The sale left at the store went to the server a second time and still added nothing.
    EXPECT_EQ(Stones(), 120);
    EXPECT_TRUE(Settle());
}

TEST_F(Purchases, GoOnWhenTheStoresFilesAreDamaged) {
    EXPECT_EQ(Buy("Yes"), "Success");
    for (const char* file : {"sales.json", "key.pem", "key.pub"}) WriteFile(folder.path / "store" / file, "{");
    // The damaged sales and private key are set aside with a report; none is expected for key.pub.
    // The purchase below reaches 120 only if the server goes along with the files that take their
    // place.
    for (const char* file : {"sales.json.damaged", "key.pem.damaged"}) Expect(file);
    LogIn();
    EXPECT_EQ(Buy("Yes"), "Success");
    EXPECT_EQ(Stones(), 120);
}

TEST_F(Purchases, WhatTheServerRefusesStaysAtTheStore) {
    server.Change("{\"next\": {\"" + execute + R"(": {"code": "852"}}})");
    Expect("client_code:852");
    EXPECT_EQ(Buy("Yes"), "");
    EXPECT_EQ(restarts, 1);
    EXPECT_EQ(Stones(), 0);

    LogIn();
    Expect("ConsumeProducts need restart");
    // Settling a sale that was left behind ends in a restart even when it succeeds: the stones are
    // granted, yet this is false. Only the next login finds nothing to do.
    EXPECT_FALSE(Settle());
    EXPECT_EQ(Stones(), 60);
    LogIn();
    EXPECT_TRUE(Settle());
}

// Else each login would lead back to the title.
TEST_F(Purchases, WhatTheServerNeverTakesKeepsNobodyFromTheGame) {
    // Sets the server's reply to the next purchase it is asked to confirm, so it has to be called
    // again before each attempt that should fail.
    const auto refuse = [&] {
        server.Change("{\"next\": {\"" + execute + R"(": {"code": "850"}}})");
        Expect("client_code:850");
    };
    refuse();
    EXPECT_EQ(Buy("Yes"), "");
    LogIn();
    refuse();
    EXPECT_FALSE(Settle()) << "the server could have taken it by now";
    LogIn();
    // After two refusals the login goes on, but the sale is still at the store. The purchases
    // below try it again before they sell anything new.
    EXPECT_TRUE(Settle());

    refuse();
    EXPECT_EQ(Buy("Yes"), "") << "first settles what is left";
    LogIn();
    EXPECT_TRUE(Settle());
    Expect("ConsumeProducts need restart");
    EXPECT_EQ(Buy("Yes"), "");
    // One restart each for the refused purchase, the refused settling, the refused retry and the
    // retry that was granted. Only one sale was ever made, hence 60 stones.
    EXPECT_EQ(restarts, 4);
    EXPECT_EQ(Stones(), 60);
}

TEST_F(Purchases, WithoutAStoreTheLoginGoesOn) {
    Settings::Read("", {"--store-fault", "setup"});
    LogIn();
    Expect("初期化されていません");
    // Settling reports the missing store but still counts as done, while a purchase without a
    // store fails with an answer and no restart.
    EXPECT_TRUE(Settle());
    for (const char* part : {"初期化されていません", "Purchase Consume Products Failure"}) Expect(part);
    EXPECT_EQ(Buy("Yes"), "PurchaseError");
}
