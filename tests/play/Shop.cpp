// What a player has, and every way to more of it.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/Settings.h"
#include "engine/data/Format.h"
#include "engine/scene/Scenes.h"
#include "framework/sound/SoundUtil.h"
#include "server/masters/MasterDataManager.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/sound/SoundUISE.h"

using namespace Game;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;

namespace {
// Plays the shop and the places that lead to it: buying stones from the store, spending them on AP
// and on room for units, and being turned away when something is missing. A purchase is reserved
// with the server, answered in the store's question and then executed with the server, and the
// tests break this chain at one link after another. Many of them change the client's records
// directly, so that client and server disagree or a limit is reached at once.
const std::string reserve = "/payment/android/reserve", execute = "/payment/android/execute";

struct ShopTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    // Any other number opens the shop at one of its parts without a tap: 1 at the stones, 2 at the
    // items.
    void OpenShop(int startType = 0) { // 0: as a player does
        if (startType == 0)
            Tap("Footer/Shop");
        else
            HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::make_shared<ShopEntranceSceneStack>(startType));
        ASSERT_TRUE(Reads("所持枠"));
        Settle();
    }
    // The answer is put into the JSON as it stands, so it has to be valid JSON itself. It serves
    // the next call of that path.
    void Next(const std::string& path, const std::string& answer) {
        server.Change("{\"next\": {\"" + path + "\": " + answer + "}}");
    }
    // What the client believes, which can differ from the server's number until the user info is
    // asked for again.
    int Stones() { return UserDataManager::Get()->userInfoData->userStoneTotal; }
};
} // namespace

TEST_F(ShopTest, ApComesBackForStonesAndForItems) {
    Tap("Ap/Plus");
    Choose("とじる"); // nothing is missing
    WaitUntil([&] { return !Shows("APは上限まで回復しています"); });
    server.Change(R"({"debug_paths": true})");
    const auto player = UserDataManager::Get();
    Run(player->RequestDebugSetItem(101, 1, nullptr));
    // Quests are begun until fewer than 30 AP are left, and at least one in any case. The client's
    // number is fetched after each, or the loop would judge by an old one.
    const auto spendAp = [&] {
        do {
            Run(player->RequestQuestStart(1, 1, 0, 1, nullptr));
            Run(player->RequestUserInfo(nullptr));
        } while (player->userInfoData->GetNowAp() >= 30);
    };
    spendAp();
    EXPECT_TRUE(Reads("28<size=20><color=#C9BDF0>/30"));
    EXPECT_TRUE(Reads("0:06")) << "a minute that has begun counts";

    Tap("Ap/Plus");
    ASSERT_TRUE(Reads("灯蜜の大瓶"));
    Step(20);
    const auto rows = Find("Window/Content");
    // He was given one small bottle and no big one, so this row can only refuse.
    Tap(*rows->Child(2)->Find("Use"));
    ASSERT_TRUE(Reads("アイテムがないので回復できません"));
    Step(20);
    EXPECT_FALSE(Reachable("はい"));
    Tap("No");
    WaitUntil([&] { return !Shows("アイテムがないので回復できません"); });
    Tap(*rows->Child(1)->Find("Use"));
    ASSERT_TRUE(Reads("灯蜜の小瓶を使用してAPを15回復しますか？"));
    Choose("はい");
    // A bottle may lead past the maximum: 28 and 15 make 43 of 30.
    EXPECT_TRUE(Reads("43<size=20><color=#C9BDF0>/30"));
    EXPECT_EQ(player->GetUserItemNum(101), 0);

    spendAp();
    const int stones = Stones(), ap = player->userInfoData->GetNowAp();
    Tap("Ap/Plus");
    Choose("使う"); // the stones come first
    Choose("はい");
    EXPECT_TRUE(Reads(std::to_string(ap + 30) + "<size=20>"));
    EXPECT_EQ(Stones(), stones - 50);

    spendAp();
    // 45 stones are fewer than the 50 it costs. When the client knows, it says so at once. When it
    // doesn't, he is asked first and the server refuses.
    for (const bool isKnown : {true, false}) {
        SCOPED_TRACE(isKnown);
        Run(player->RequestDebugSetFreeStone(45, nullptr));
        if (isKnown) Run(player->RequestUserInfo(nullptr));
        Tap("Ap/Plus");
        Choose("使う");
        if (!isKnown) Choose("はい"); // the server knows better
        ASSERT_TRUE(Reads("魔宝珠が足りません"));
        Choose("いいえ");
        Choose("とじる");
        ASSERT_TRUE(WaitUntil([&] { return !Shows("使う"); }));
        // Makes the client believe in 50 stones, while the server still has 45 of them for the
        // second round.
        player->userInfoData->userStoneTotal = 50;
    }
}

TEST_F(ShopTest, StonesAreSoldInTheStore) {
    OpenShop(1);
    ASSERT_TRUE(Reads("魔宝珠 60個 : 120円"));
    EXPECT_FALSE(Shows("灯守の夜食かご")) << "that is no stone";
    const int stones = Stones();
    // Empties the list of calls, so that only those after the tap are looked at.
    ServerCalls();
    Choose("購入");
    Choose("やめる");
    EXPECT_TRUE(Kesh::SoundUtil::IsPlayingAudioClip(SoundUISE::Get()->GetSe(SEID::CANCEL))) << "with the tap";
    EXPECT_THAT(ServerCalls(), Not(Contains(reserve)));

    Buy();
    Choose("20歳以上"); // the first time it is asked for
    // The message is announced before the answer that causes it.
    Expect("PurchaseUserCancelled");
    AnswerStore("No");
    ASSERT_TRUE(Reads("購入がキャンセルされました"));
    Choose("OK");
    // The fault stays until it is set back, so it is taken away below before the purchases that
    // have to work.
    Settings::Read("", {"--store-fault", "purchase"});
    Buy();
    for (int i = 0; i < 2; ++i) Expect("PurchaseError"); // of the store, and of the purchase
    AnswerStore("Yes");
    ASSERT_TRUE(Reads("購入処理ができませんでした"));
    Choose("OK");
    Settings::Read("", {"--store-fault", "none"});
    // Neither the cancelled purchase nor the failed one has changed the stones.
    EXPECT_EQ(Stones(), stones);

    // Refused at the reservation, so the store never gets to ask and needs no answer here.
    Next(reserve, R"({"code": "854"})");
    Buy();
    ASSERT_TRUE(Reads("今月の限度額を"));
    Choose("OK");
    EXPECT_THAT(ServerCalls(), Contains(execute)) << "the server hears of its refusal";

    Buy("魔宝珠 560個 : 960円", "魔宝珠480個と、おまけの80個です。");
    AnswerStore("Yes");
    ASSERT_TRUE(Reads("購入完了"));
    Choose("OK");
    // 480 paid and 80 free stones are added as one sum of 560.
    EXPECT_TRUE(Reads(Format("所有魔宝珠数:{0:#,0}", stones + 560)));
}

// At the counter, on a way that a banner leads, and wherever they are missing.
TEST_F(ShopTest, StonesAreNotOfferedWhileNoneAreSold) {
    server.Change(R"({"debug_paths": true})");
    const auto player = UserDataManager::Get();
    Run(player->RequestDebugSetFreeStone(0, nullptr));
    Run(player->RequestUserInfo(nullptr));
    // Switched off before the shop opens, because its entrance is built with or without the
    // counter for stones.
    MasterDataManager::Get()->masterSettingData->stonePurchaseFlag = 0;
    OpenShop(1);
    EXPECT_FALSE(Shows("所有魔宝珠数"));
    EXPECT_FALSE(Reachable("魔宝珠"));
    Film("no stones");
    Choose("所持枠");
    Choose("はい");
    // Without a sale he is only told what is missing. The question whether to buy, which follows
    // elsewhere, is left out.
    ASSERT_TRUE(Reads("魔宝珠が足りません"));
    EXPECT_FALSE(Shows("購入しますか？"));
    Choose("とじる");
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    EXPECT_FALSE(Scenes::Find("Stones/Plus"));
}

TEST_F(ShopTest, APurchaseThatTheServerRefusesIsSettledByTheNextLogin) {
    OpenShop(1);
    const int stones = Stones();
    Buy();
    Choose("20歳以上");
    // The store has been paid by then, but the server won't hand over the goods, so the purchase
    // stays open.
    Next(execute, R"({"code": "852"})");
    Expect("client_code:852");
    AnswerStore("Yes");
    ASSERT_TRUE(Reads("商品をお渡しできませんでした"));
    Choose("OK");
    // The first login settles the open purchase and leads back to the title. Only the second one
    // reaches home, with the 60 stones added once.
    for (bool isSettling : {true, false}) {
        ASSERT_TRUE(Reads("タップしてスタート"));
        if (isSettling) Expect("ConsumeProducts need restart");
        Choose("タップしてスタート");
        if (isSettling) {
            ASSERT_TRUE(Reads("購入処理を完了させました"));
            Choose("OK");
        }
    }
    ASSERT_TRUE(IsHome());
    EXPECT_EQ(Stones(), stones + 60);
}

TEST_F(ShopTest, WhatTheServerHasGivenCountsWhateverTheStoreSays) {
    OpenShop(1);
    const int stones = Stones();
    // The fault strikes after the server has given the stones, so the message tells of a failure
    // while the number has already grown by 60.
    Settings::Read("", {"--store-fault", "consume"});
    for (int i = 0; i < 2; ++i) Expect("ErrorConsume");
    Buy();
    Choose("20歳以上");
    AnswerStore("Yes");
    ASSERT_TRUE(Reads("購入処理ができませんでした"));
    EXPECT_TRUE(Reads(Format("所有魔宝珠数:{0:#,0}", stones + 60)));
}

// It stands above the whole game, and its answer would find nobody who knows what was bought.
TEST_F(ShopTest, TheStoresQuestionEndsWithTheTitle) {
    OpenShop(1);
    Buy();
    Choose("20歳以上");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("StoreQuestion")); }));
    Root::ReturnToTitle();
    ASSERT_TRUE(HasReturnedToTitle());
    EXPECT_FALSE(Scenes::Find("StoreQuestion"));
}

TEST_F(ShopTest, RoomForUnitsIsBoughtWithStones) {
    OpenShop();
    const auto player = UserDataManager::Get();
    const int room = player->userInfoData->GetCharacterBoxTotal(), stones = Stones();
    const auto extend = [&] {
        Choose("所持枠");
        Choose("はい");
    };
    extend();
    ASSERT_TRUE(Reads("所持枠が5枠増えました"));
    EXPECT_EQ(player->userInfoData->GetCharacterBoxTotal(), room + 5);
    EXPECT_LT(Stones(), stones);
    Choose("OK");
    WaitUntil([&] { return !Shows("所持枠が5枠増えました"); });

    // Puts the highest extension into the client's record and keeps the real one, which is put
    // back before the rest of the test.
    const int added = std::exchange(player->userInfoData->userCharacterBoxChargeAdd,
        MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxMax);
    Choose("所持枠");
    ASSERT_TRUE(Reads("枠拡張上限に達しています。")) << "nobody is asked whether to pay for what there is no more";
    Choose("OK");
    WaitUntil([&] { return !Shows("枠拡張上限"); });
    player->userInfoData->userCharacterBoxChargeAdd = added;

    // Only the client's number is changed. It is enough to stop him before anything is sent, as
    // the empty list of calls shows.
    player->userInfoData->userStoneTotal = 0;
    ServerCalls();
    extend();
    ASSERT_TRUE(Reads("魔宝珠が足りません\n購入しますか？"));
    EXPECT_THAT(ServerCalls(), IsEmpty());
    Choose("購入");
    EXPECT_TRUE(Reads("魔宝珠 60個"));
}

TEST_F(ShopTest, LeadsToTheLawsAndOutOfAFullBox) {
    OpenShop(1);
    Choose("特定商取引法・資金決済法");
    EXPECT_TRUE(Reads("特定商取引法・資金決済法に関して"));
    Step(30);
    Choose("とじる");
    Step(30);
    Choose("とじる");
    Step(30);
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    Settle();
    Choose("ガチャ");
    ASSERT_TRUE(Reads("×250"));
    Settle();
    auto& info = *UserDataManager::Get()->userInfoData;
    // The two numbers add up to 4 in both rounds, too few for the units he has. Only the part he
    // has paid for differs, and with that whether more room is still offered.
    for (const int added : {0, MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxMax}) {
        info.userCharacterBoxChargeAdd = added;
        info.userCharacterBoxMax = 4 - added;
        Choose("10回");
        ASSERT_TRUE(Reads("所持枠がいっぱいです"));
        Step(30);
        Film("full box");
        EXPECT_EQ(Shows("枠を増やす"), added == 0);
        // In the second round the dialog stays open, since its other button is pressed after the
        // loop.
        if (added == 0) Choose("とじる");
        Step(30);
    }
    Choose("契約者の強化へ");
    EXPECT_TRUE(Reads("契約者一覧"));
}

TEST_F(ShopTest, TheBackKeyLeavesOnlyWhenNothingIsOpen) {
    OpenShop(2);
    ASSERT_TRUE(Reads("灯守の夜食かご"));
    // With the item shop open, the key doesn't lead home. Once that is closed, the same key does.
    Key("Escape");
    Step(30);
    EXPECT_TRUE(Shows("灯守の夜食かご"));
    Choose("とじる");
    WaitUntil([&] { return !Shows("アイテムショップ"); });
    Key("Escape");
    EXPECT_TRUE(IsHome());
}
