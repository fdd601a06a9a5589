// New units: what a draw costs, who comes, and what can go wrong on the way.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Random.h"
#include "framework/log/Log.h"
#include "framework/sound/SoundUtil.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/shop/GachaRollListData.h"
#include "shop/gacha/GachaCutIn.h"
#include "shop/gacha/GachaResultIconContainer.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/icon/UnitIcon.h"

using namespace Game;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;

namespace {
// A unit costs 50 stones at the usual offer, 500 gold at the gold offer, and one item of id 401 at
// the ticket offer.
constexpr int usualOffer = 1006, goldOffer = 1005, ticketOffer = 9001, ticket = 401;

// SetUp brings the player home, and a test then mostly goes through Open, Draw and Close in that
// order. The counters read the object held in player, so a test that passes the title screen must
// fetch it anew before it counts again.
struct GachaTest : PlayTest {
    void SetUp() override {
        PlayTest::SetUp();
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
        server.Change(R"({"debug_paths": true})");
        player = UserDataManager::Get();
        // Takes the calls made on entering out of the record, so that the next ServerCalls() tells
        // what the test itself has caused.
        ServerCalls();
    }
    void Open(int offer) {
        HomeSceneBase::NextScene<HomeUnitSelectGachaSceneTask>(std::make_shared<HomeUnitSelectGachaSceneStack>(offer));
        Settle();
        ASSERT_TRUE(Reads("詳細"));
        ServerCalls();
    }
    // Works for a draw that succeeds and whose presentation may be skipped. Tests that expect a
    // refusal, or that look at the presentation, tap the buttons themselves.
    void Draw(const std::string& button) {
        Choose(button);
        Choose("はい");
        Choose("スキップ");
        ASSERT_TRUE(Reads("ガチャ結果"));
    }
    // Waits until the results are gone, so that the next check reads the offer and not a panel
    // that is still closing.
    void Close() {
        Choose("ガチャへもどる");
        ASSERT_TRUE(WaitUntil([this] { return !Shows("ガチャ結果"); }));
    }
    size_t Units() { return player->GetUserCharacterList().size(); }
    int Stones() { return player->userInfoData->userStoneTotal; }
    int Gold() { return player->userInfoData->userGold; }
    static size_t New() {
        return size_t(std::ranges::count_if(Scenes::FindAll<GachaResultIconContainer>(),
            [](auto& icon) { return icon->Object()->Find("Face/New/Mark")->IsActiveSelf(); }));
    }

    Ref<UserDataManager> player;
};
} // namespace

TEST_F(GachaTest, TheBestOfferStandsFirstUntilItIsDrawn) {
    server.Change(R"({"greets": true})");
    // Asks the server again at each call, since homeInfoData holds what the last answer brought.
    // The same question can so be put before and after the draw.
    const auto isNews = [&] {
        Run(player->RequestHomeInfo(nullptr));
        return std::ranges::any_of(player->homeInfoData->announceMessageList,
            [](auto& message) { return message.message_title == "「旅立ちの十人」受付中"; });
    };
    EXPECT_TRUE(isNews());
    const int stones = Stones();
    // Goes in by the button at home, which names no offer, so the screen itself decides which one
    // stands first. Open would settle that with its id.
    Choose("ガチャ");
    ASSERT_TRUE(Reads("×250"));
    Settle();
    Draw("10回");
    EXPECT_EQ(Stones(), stones - 250);
    Close();
    ASSERT_TRUE(Reads("×500"));
    EXPECT_FALSE(Shows("×250"));
    EXPECT_FALSE(isNews());
}

TEST_F(GachaTest, OneOrTenComeForStonesAndGold) {
    Open(usualOffer);
    ASSERT_TRUE(Reads("×500"));
    const int stones = Stones(), gold = Gold();
    const size_t units = Units();
    // One number for one unit here, ten for ten units below. As they are all 0, the same unit
    // comes every time, which is why the second draw has no new one to show.
    server.Change(R"({"dice": [0]})");
    Draw("1回");
    EXPECT_EQ(Stones(), stones - 50);
    // The results show the number of units before a slash: with 30 before the draw, "31/" is
    // looked for.
    EXPECT_TRUE(Shows(std::to_string(units + 1) + "/"));
    WaitUntil([] { return New() == 1; });
    Close();

    Settle();
    Open(goldOffer);
    server.Change(R"({"dice": [0, 0, 0, 0, 0, 0, 0, 0, 0, 0]})");
    Choose("10回");
    Choose("はい");
    ASSERT_TRUE(Reads("スキップ"));
    // Here the presentation runs to its end without a skip. The limit of 60 rounds keeps one that
    // never ends from holding up the test forever.
    for (int i = 0; i < 60 && !Shows("ガチャ結果"); ++i) {
        Pause(0.5f);
        Film("presentation");
    }
    EXPECT_EQ(Gold(), gold - 5000);
    // Counted from before both draws: 1 from the first and 10 from the second.
    EXPECT_EQ(Units(), units + 11);
    EXPECT_EQ(New(), 0u) << "all of them are the one who came before";
}

TEST_F(GachaTest, TheLastTicketTakesItsOfferWithIt) {
    // This sets the item at the server; the player's own data are brought up to date by the
    // request after it.
    Run(player->RequestDebugSetItem(ticket, 1, nullptr));
    Run(player->RequestUserInfo(nullptr));
    Open(ticketOffer);
    ASSERT_TRUE(Reads("招き札"));
    EXPECT_TRUE(Shows("×1（所持数:1）"));
    Choose("1回");
    EXPECT_TRUE(Reads("招き札 ×1（所持数:1）を\n使ってガチャを引きますか？"));
    // Saying no must cost nothing: had the one ticket been used here, the draw that follows could
    // not be paid.
    Choose("いいえ");
    Settle();
    Draw("1回");
    Close();
    EXPECT_EQ(player->GetUserItemNum(ticket), 0);
    EXPECT_TRUE(WaitUntil([this] { return !Shows("所持数:"); }));
    EXPECT_TRUE(Shows("×500")) << "another offer has taken its place";
}

TEST_F(GachaTest, TicketsFromTheShopCountAtOnce) {
    Run(player->RequestPaymentAgeSave(3, nullptr));
    Open(usualOffer);
    Tap("Stones/Plus");
    Buy("旅のはじまりセット : 120円"); // with three of them
    AnswerStore("Yes");
    Choose("OK");
    Choose("とじる");
    // Time in which the screen could jump to the offer that has just come, before the check that
    // it stays.
    Step(30);
    EXPECT_TRUE(Shows("×500")) << "he stays where he was";
    Tap("Pages/Up");
    EXPECT_TRUE(Reads("×1（所持数:3）")) << "their own offer has come";

    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>(); // as to train a unit that he has drawn
    ASSERT_TRUE(Reads("契約者一覧"));
    Settle();
    Choose("もどる");
    EXPECT_TRUE(Reads("×1（所持数:3）")) << "he comes back to that page";
}

TEST_F(GachaTest, AllButALockedOneAreSoldFromTheResults) {
    Open(goldOffer);
    const size_t units = Units();
    Draw("10回");
    // Locked by a request and not on the result screen, so the sale has to go by the player's data
    // and not by what was tapped there.
    Run(player->RequestCharacterLock(player->gachaRollListData->userCharacterCardList.at(3), true, nullptr));
    Settle();
    const int gold = Gold();
    // The prepared answer serves for one call: the first sale is refused, the second goes through.
    server.Change(R"({"next": {"/charcard/sell": {"code": "900"}}})");
    // With 20 units before the draw, 30 are left after the refused sale. The second sells nine of
    // the ten, and the locked one makes it 21.
    for (size_t left : {units + 10, units + 1}) {
        Choose("全て売却");
        ASSERT_TRUE(Reads("全て売却しますか？"));
        for (int tap = 0; tap < 3; ++tap) { // a player who goes on tapping here, however slowly, sells nothing
            Pause(1);
            // Presses where the last tap landed, on the button that opened the question. If Yes
            // lay at the same place, an idle tap would sell the units.
            PressAt(Input::PointerPosition());
            Release();
        }
        Tap("SellUnitConfirmDialog/Window/Buttons/Yes");
        ASSERT_TRUE(WaitUntil([&] { return !Shows("全て売却しますか？"); }));
        Settle();
        ASSERT_TRUE(WaitUntil([&] { return Units() == left; }));
        EXPECT_EQ(Gold() > gold, left == units + 1);
        Step(10);
    }
    EXPECT_TRUE(WaitUntil([this] { return !Shows("ガチャ結果"); }));
}

TEST_F(GachaTest, ALockedOneIsNotOfferedForSale) {
    Open(goldOffer);
    Draw("1回");
    Settle();
    // One record is kept for both rounds; the waits below see in its lockUnit when the change has
    // come through.
    const auto unit = player->GetUserCharacterData(player->gachaRollListData->userCharacterCardList.at(0));
    for (const bool isLocked : {true, false}) {
        Step(30);
        Tap("Face/Unit/UnitIcon");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Lock")); }));
        Step(40);
        Tap("Buttons/Lock");
        ASSERT_TRUE(WaitUntil([&] { return unit->lockUnit == isLocked; }));
        Step(30);
        Tap("Buttons/Close");
        ASSERT_TRUE(WaitUntil([] { return !Scenes::Find("Buttons/Lock"); }));
        Step(5);
        EXPECT_EQ(Find("Room/Sell")->Get<PushZoomButton>()->Enable(), !isLocked);
    }
}

TEST_F(GachaTest, NothingIsSentThatCannotBePaid) {
    Open(goldOffer);
    // The player's copy of the numbers is changed, not the server's, so a refusal has to come from
    // the client. The last check confirms that no roll was sent. 499 is one less than a unit
    // costs.
    player->userInfoData->userGold = 499;
    Choose("1回");
    ASSERT_TRUE(Reads("ゴールドが足りないので\nこのガチャは引けません"));
    Choose("閉じる");
    WaitUntil([this] { return !Shows("足りないので"); });

    player->userInfoData->userGold = 500;
    Choose("1回");
    ASSERT_TRUE(Reads("ゴールドを500使って\nガチャを引きますか？")) << "the last gold is enough";
    Choose("いいえ");
    WaitUntil([this] { return !Shows("引きますか"); });

    // With nothing added and the maximum at the present number, the box is exactly full. With 40
    // units a maximum of 40 still lets him draw, and 39 refuses.
    player->userInfoData->userCharacterBoxChargeAdd = 0;
    player->userInfoData->userCharacterBoxMax = int(Units());
    Choose("1回");
    ASSERT_TRUE(Reads("引きますか")) << "a full box takes one more";
    Choose("いいえ");
    WaitUntil([this] { return !Shows("引きますか"); });
    player->userInfoData->userCharacterBoxMax--;
    Choose("1回");
    ASSERT_TRUE(Reads("所持枠がいっぱいです"));
    Choose("とじる");
    WaitUntil([this] { return !Shows("所持枠がいっぱいです"); });
    // Puts the limit back, so that the refusal below can come from the stones alone.
    player->userInfoData->userCharacterBoxMax++;

    Tap("Pages/Down");
    Settle();
    player->userInfoData->userStoneTotal = 0;
    Choose("10回");
    ASSERT_TRUE(Reads("魔宝珠が足りません\n購入しますか？"));
    Choose("購入");
    EXPECT_TRUE(Reads("魔宝珠 60個"));
    EXPECT_THAT(ServerCalls(), Not(Contains("/gacha/roll")));
}

TEST_F(GachaTest, AnOfferCanRunOut) {
    Open(usualOffer);
    const size_t units = Units();
    // The first two answers leave the offers as they are. The third says that this one is over, so
    // the screen has to fetch the list again.
    const struct {
        const char *code, *words;
        bool opensAgain;
    } rows[] = {{"320", "これ以上引くことは出来ません", false}, {"999999", "エラーコード:999999", false},
        {"321", "現在配信されていません", true}};
    for (auto& [code, words, opensAgain] : rows) {
        server.Change(R"({"next": {"/gacha/roll": {"code": ")" + std::string(code) + "\"}}}");
        Choose("1回");
        Choose("はい");
        ASSERT_TRUE(Reads(words));
        // Drops the roll itself from the record; what is found further down was caused by closing
        // the message.
        ServerCalls();
        Choose("OK");
        ASSERT_TRUE(WaitUntil([&, words = words] { return !Shows(words); }));
        Settle();
        // Contains and IsEmpty give different types, and a conditional needs one, so both are
        // turned into the same Matcher.
        EXPECT_THAT(ServerCalls(), opensAgain ? testing::Matcher<std::vector<std::string>>(Contains("/gacha/list"))
                                              : testing::Matcher<std::vector<std::string>>(IsEmpty()));
    }
    EXPECT_EQ(Units(), units);
}

TEST_F(GachaTest, WhoHasPaidGetsTheUnitsThoughTheAnswerIsLost) {
    Open(usualOffer);
    const size_t units = Units();
    const int stones = Stones();
    // The server carries the draw out and its answer gets lost. The client can learn of the units
    // by signing in again.
    server.Change(R"({"next": {"/gacha/roll": {"status": 0}}})");
    Choose("10回");
    Choose("はい");
    Choose("タイトルへ");
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    player = UserDataManager::Get();
    EXPECT_EQ(Units(), units + 10);
    EXPECT_EQ(Stones(), stones - 500);
}

// Twice the same one among ten: the eight others lie open by then.
TEST_F(GachaTest, TheBestOneIsSeenNowhereBeforeItsMoment) {
    Open(usualOffer);
    // The second and the tenth number are equal and bring the same unit twice, so eight cards are
    // left that may lie open.
    server.Change(R"({"dice": [0, 950000, 0, 0, 300000, 0, 800000, 0, 0, 950000]})");
    Random::Script({0}); // the presentation in which it is seen from near
    Choose("10回");
    Choose("はい");
    ASSERT_TRUE(Reads("スキップ"));
    // Index 1 belongs to the second number of the dice, the first of the two equal ones.
    const auto unit = player->GetUserCharacterData(player->gachaRollListData->userCharacterCardList.at(1));
    const int best = unit->unitMasterId;
    const auto presentation = Scenes::FindAll<GachaCutIn>().at(0)->Object();
    std::set<std::string> open;
    ASSERT_TRUE(StepUntil([&] {
        for (auto& icon : presentation->Find("Cards")->GetAllBelow<UnitIcon>()) {
            // A card whose parent has no width shows nothing yet, so its unit may already be set.
            if (!icon->Object()->IsActive() || icon->Object()->Parent()->Scale().x == 0) continue;
            EXPECT_NE(icon->Status.masterCharacterId, best);
            // The same cards are met again at each step; the set counts each path once.
            open.insert(icon->Object()->Path());
        }
        // A failure ends the wait, or the same wrong card would be reported at every further step.
        return HasFailure() || presentation->Find("Stage")->IsActive();
    }));
    EXPECT_EQ(open.size(), 8u);
    EXPECT_TRUE(Shows(unit->GetMasterCharacterData()->unitName));
}

TEST_F(GachaTest, WhatFailsInThePresentationHidesNoResults) {
    Kesh::Log::HearEngine();
    Open(goldOffer);
    for (const char* button : {"1回", "10回"}) {
        const size_t units = Units();
        Choose(button);
        Choose("はい");
        ASSERT_TRUE(Reads("スキップ"));
        // Announced before the Animator goes, because the error comes with the step after that.
        Expect("use of a missing Animator");
        Scenes::FindAll<GachaCutIn>().at(0)->Object()->Get<Animator>()->Destroy();
        Step();
        CloseError();
        ASSERT_TRUE(Reads("ガチャ結果"));
        EXPECT_GT(Units(), units);
        Close();
        Settle();
    }
    // A draw with its presentation whole: the two broken ones must have left nothing behind that
    // stands in its way.
    Draw("1回");
}

TEST_F(GachaTest, TheMusicComesBackAfterABreath) {
    const auto cutIn =
        Resources::Load<Template>("Gacha/Gate")->Make<GachaCutIn>(HomeSceneBase::DialogCanvas()->Object());
    cutIn->PlayCutIn({GachaUnit{player->GetUserCharacterList().at(0), true}});
    // Read before the first step, as the volume that has to come back once the silence ends.
    const float volume = Kesh::SoundUtil::bgmVolume();
    ASSERT_GT(volume, 0);
    ASSERT_TRUE(StepUntil([] { return Kesh::SoundUtil::bgmVolume() == 0; }));
    cutIn->Object()->Destroy(); // the player has seen enough
    Step();
    EXPECT_EQ(Kesh::SoundUtil::bgmVolume(), volume);
}

TEST_F(GachaTest, APresentationHasRoomForAnyNumber) {
    // 2 and 3 leave places free, 10 fills them, and 11 is one more than there are: min(11, 10) =
    // 10 are shown, and the presentation must still come to its end.
    for (size_t count : {2u, 3u, 10u, 11u}) {
        const auto cutIn =
            Resources::Load<Template>("Gacha/TenGate")->Make<GachaCutIn>(HomeSceneBase::DialogCanvas()->Object());
        cutIn->PlayCutIn(std::vector(count, GachaUnit{player->GetUserCharacterList().at(0), true}));
        size_t shown = 0;
        for (auto& place : cutIn->Object()->Find("Cards")->GetAllBelow<GachaCutInChara>())
            shown += place->Object()->IsActive();
        EXPECT_EQ(shown, std::min<size_t>(count, 10));
        Step(700);
        EXPECT_TRUE(cutIn->IsDone());
        cutIn->Object()->Destroy();
    }
}

// Something else leads to the title while the player waits for his units. They are his, but nothing more is shown or
// asked for.
TEST_F(GachaTest, ADrawEndsWithTheWayToTheTitle) {
    Open(usualOffer);
    // The delay holds the answer back, so that the way to the title begins while the draw is still
    // under way.
    server.Change(R"({"next": {"/gacha/roll": {"delay": 1}}})");
    Choose("1回");
    Choose("はい");
    std::vector<std::string> calls;
    ASSERT_TRUE(WaitUntil([&] {
        // Each call of ServerCalls() hands out what is new since the last one, so the pieces are
        // gathered here. This also empties the record for the check at the end.
        std::ranges::move(ServerCalls(), std::back_inserter(calls));
        return std::ranges::count(calls, "/gacha/roll") > 0;
    }));
    Root::ReturnToTitle();
    EXPECT_TRUE(WaitUntil([this] {
        // Looked for in each round, since an error could come up and vanish again before the title
        // is there.
        EXPECT_FALSE(Shows("その他のエラー"));
        return HasFailure() || Shows("タップしてスタート");
    }));
    EXPECT_THAT(ServerCalls(), IsEmpty());
}
