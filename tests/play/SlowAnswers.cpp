// The server is slow. What a player must not ask for twice holds the screen until the answer.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Background.h"
#include "engine/data/Format.h"
#include "engine/draw/Image.h"
#include "engine/net/Transfer.h"
#include "engine/scene/Scenes.h"
#include "home/profile/UserTitleListContent.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/quest/TutorialNo.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/icon/UnitIcon.h"

using namespace Game;

namespace {
struct SlowAnswers : MatchPlayer {
    void Hold(const std::string& call) { server.Change(R"({"next": {")" + call + R"(": {"delay": 2}}})"); }
    // The player can't tap the button that led there once more, nor go back, before he has closed what comes: these
    // words.
    void Asks(const std::string& call, const std::string& by, const std::string& lead, const std::string& words) {
        Hold(call);
        Choose(by);
        for (int i = 0; i < 2; ++i) {
            Step(40);
            EXPECT_FALSE(Reachable(lead)) << call;
            Key("Escape");
        }
        ASSERT_TRUE(Reads(words));
        Settle();
        Choose(Reachable("OK") ? "OK" : "とじる");
        EXPECT_TRUE(WaitUntil([&] { return bool(Reachable(lead)); }));
    }
};
} // namespace

// Each transfer code ends the one before it: of two on their way, the older one may come last.
TEST_F(SlowAnswers, ACodeIsMadeOnce) {
    Choose("メニュー");
    Asks("/user/passcode", "データ引継ぎ", "メニュー", "パスワード");
}

TEST_F(SlowAnswers, RoomIsPaidOnce) {
    Choose("ショップ");
    Choose("所持枠");
    Asks("/user/extend/charcard", "はい", "所持枠", "所持枠が5枠増えました");
}

TEST_F(SlowAnswers, NothingElseIsBoughtWhileHisAgeIsKept) {
    HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::make_shared<ShopEntranceSceneStack>(1));
    Buy();
    ASSERT_TRUE(Reads("年齢確認"));
    Hold("/payment/age/save");
    Choose("20歳以上");
    Step(40);
    EXPECT_FALSE(Reachable("購入", "魔宝珠 260個 : 480円"));
    EXPECT_TRUE(Answer("Yes"));
    EXPECT_TRUE(Reads("購入完了"));
}

TEST_F(SlowAnswers, WhoBuysOnNeedsNoNewerList) {
    Run(UserDataManager::Get()->RequestPaymentAgeSave(3, nullptr));
    HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::make_shared<ShopEntranceSceneStack>(1));
    for (int i = 0; i < 2; ++i) {
        Buy();
        server.Change(R"({"next": {"/master/article": {"delay": 6}}})");
        AnswerStore("Yes");
        ASSERT_TRUE(Reads("購入完了"));
        Choose("OK");
    }
}

TEST_F(SlowAnswers, ATitleThatComesLateIsSeen) {
    Run(UserDataManager::Get()->RequestGetPresent(0, nullptr)); // there is one among them
    Choose("メニュー");
    Choose("プロフィール");
    ASSERT_TRUE(Reads("連続ログイン"));
    Settle();
    Step(30);
    Tap("Card/Panel/Title/Change");
    ASSERT_TRUE(WaitUntil([] { return Scenes::FindAll<UserTitleListContent>().size() > 1; }));
    Step(30);
    Tap(*Scenes::FindAll<UserTitleListContent>().back()->Object());
    Hold("/user/title/change");
    Choose("はい");
    Step(40);
    if (Reachable("とじる")) Choose("とじる"); // nothing has happened
    ASSERT_TRUE(WaitUntil([] { return UserDataManager::Get()->userInfoData->GetUserTitleName() == "眠そうな術士"; }));
    Pause(1);
    EXPECT_EQ(*Find("Card/Panel/Title/Text")->Get<Text>()->text, "眠そうな術士");
}

TEST_F(SlowAnswers, WindowsTellWhatHeHasWhenItComesLate) {
    const auto player = UserDataManager::Get();
    server.Change(R"({"debug_paths": true})");
    const auto comes = [&](const Routine& change, const std::string& words) {
        Settle();
        Run(change);
        EXPECT_FALSE(Shows(words)) << "nothing has told it yet";
        Run(player->RequestUserInfo(nullptr));
        EXPECT_TRUE(Reads(words));
    };
    Choose("メニュー");
    Choose("アイテム");
    comes(player->RequestDebugSetItem(101, 777, nullptr), "777");
    Choose("とじる");
    Choose("メニュー");
    Choose("プロフィール");
    ASSERT_TRUE(Reads("連続ログイン"));
    Settle();
    Tap("Wealth/Panel/Stones/Button");
    comes(player->RequestDebugSetFreeStone(1111, nullptr), "無償分 1,111個");
    Choose("OK");
    Choose("もどる");
    Choose("ショップ");
    Choose("所持枠");
    comes(player->RequestDebugSetFreeStone(2222, nullptr), "現在所有している魔宝珠：2,222個");
}

TEST_F(SlowAnswers, NobodyStopsLookingForAnOpponentWhomHeHasPaidFor) {
    OpenTypes();
    OpenEntrance(MATCH_TYPE::CLASS_MATCH);
    Hold("/classmatch/cpu/start");
    Choose("対戦");
    ASSERT_TRUE(WaitUntil(ServerApiManager::IsSceneBlocked));
    const auto rest = [] { return *Find("Counter/Number")->Get<Text>()->text; };
    const std::string before = rest();
    Pause(1.5f);
    EXPECT_EQ(rest(), before) << "at its end he would be asked to pay again";
    EXPECT_FALSE(Reachable("もどる"));
    Key("Escape");
    WaitForOpening();
}

TEST_F(SlowAnswers, WhoTapsOnUndoesNothing) {
    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>();
    Choose("契約者一覧");
    Step(30);
    const auto icon = Find("AllUnits")->GetAllBelow<UnitIcon>().at(1);
    const auto unit = icon->Status.GetUserCharacterData();
    Tap(*icon->Object());
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Lock")); }));
    Step(40);
    Hold("/charcard/lock");
    Tap("Buttons/Lock");
    const auto shades = [] {
        return std::ranges::count_if(Scenes::FindAll<Image>(),
            [](auto& image) { return image->Object()->Parent()->Name() == "SceneBlocker" && image->color->a > 0; });
    };
    ASSERT_TRUE(WaitUntil(shades));
    EXPECT_EQ(shades(), 1) << "two would hide what he sees";
    ASSERT_TRUE(WaitUntil([] { return !ServerApiManager::IsSceneBlocked(); }));
    EXPECT_EQ(shades(), 1) << "he can go on while it fades";
    Tap("Buttons/Lock");
    Pause(1);
    EXPECT_TRUE(unit->lockUnit);
}

TEST_F(SlowAnswers, TheScreenStaysDarkFromOneCallToTheNext) {
    const auto staysDark = [&](const std::function<bool()>& hasAll) {
        const auto isDark = [] {
            const auto blocker = Scenes::Find("SceneBlocker");
            return blocker && blocker->GetBelow<Image>()->color->a > 0.4f;
        };
        ASSERT_TRUE(WaitUntil(isDark));
        ASSERT_TRUE(WaitUntil([&] { return hasAll() || !isDark(); }));
        EXPECT_TRUE(hasAll());
    };
    const auto player = UserDataManager::Get();
    Hold("/deck/set");
    const Routine saving = player->StartRoutine(player->RequestSetDeckFromType(DECK_TYPE::QUEST, nullptr));
    staysDark([&] { return saving.IsOver(); });

    Choose("ショップ");
    Choose("所持枠");
    Hold("/user/extend/charcard");
    Choose("はい");
    staysDark([&] { return Shows("所持枠が5枠増えました"); }); // what he has now is only read, but he waits for it
    EXPECT_TRUE(WaitUntil([] { return bool(Reachable("OK")); }));
}

TEST_F(SlowAnswers, WhoeverHasToWaitSeesIt) {
    const auto darkens = [this] {
        return WaitUntil([] {
            const auto blocker = Scenes::Find("SceneBlocker");
            return blocker && blocker->GetBelow<Image>()->color->a > 0.4f;
        });
    };
    Choose("メニュー");
    Choose("プロフィール");
    ASSERT_TRUE(Reads("連続ログイン"));
    Settle();
    Hold("/user/title/list");
    Tap("Card/Panel/Title/Change");
    EXPECT_TRUE(darkens()) << "nothing has been dark before it";
    Choose("とじる");

    HomeSceneBase::NextScene<HomeUnitSelectGachaSceneTask>(std::make_shared<HomeUnitSelectGachaSceneStack>(1005));
    Hold("/gacha/roll");
    for (const char* words : {"1回", "はい"}) Choose(words);
    EXPECT_TRUE(darkens());
    EXPECT_FALSE(HomeSceneBase::touchBlocker()->IsActiveAndEnabled()) << "darker than anywhere else";
    for (const char* words : {"スキップ", "全て売却"}) Choose(words);
    Step(30);
    Hold("/user/info");
    Tap("SellUnitConfirmDialog/Window/Buttons/Yes");
    EXPECT_TRUE(darkens()) << "a sale from the results";
    EXPECT_TRUE(WaitUntil([] { return bool(Reachable("1回")); }));
}

TEST_F(SlowAnswers, WhatNobodyWaitsForHoldsNothing) {
    UserDataManager::Get()->userLoginData->tutorialNo = TUTORIAL_NO::TutorialCountry;
    HomeSceneBase::NextScene<TutorialSelectCountrySceneTask>(std::make_shared<TutorialSelectCountrySceneStack>());
    Choose("この国に決める");
    server.Change(R"({"next": {"/user/info": {"delay": 5}}})");
    Choose("はい");
    ASSERT_TRUE(Reads("魔女王からの贈り物"));
    Step(60);
    EXPECT_TRUE(Reachable("決定"));
}

// ---- he has gone on meanwhile

TEST_F(SlowAnswers, WhoClosesTheShopAtOnceHasHisStones) {
    const auto player = UserDataManager::Get();
    Run(player->RequestPaymentAgeSave(3, nullptr));
    for (const bool goesOn : {true, false}) { // from home to the draws; or he is there already
        SCOPED_TRACE(goesOn);
        const int stones = player->userInfoData->userStoneTotal;
        Settle();
        Tap("Stones/Plus");
        Buy();
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("StoreQuestion")); }));
        Hold("/master/article");
        EXPECT_TRUE(Answer("Yes"));
        ASSERT_TRUE(Reads("購入完了"));
        Choose("OK");
        Choose("とじる");
        if (goesOn) Choose("ガチャ");
        if (goesOn) ASSERT_TRUE(Reads("×"));
        EXPECT_TRUE(WaitUntil([=] { return player->userInfoData->userStoneTotal == stones + 60; }))
            << "else he is offered more of them";
    }
}

TEST_F(SlowAnswers, PresentsCountForWhoGoesOnAtOnce) {
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    server.Change(
        R"({"next": {"/present/list": {"delay": 6}, "/home/info": {"delay": 6}, "/user/info": {"delay": 3}}})");
    Choose("すべて受取");
    Choose("OK");
    Choose("とじる");
    Choose("ガチャ");
    ASSERT_TRUE(Reads("詳細"));
    EXPECT_TRUE(WaitUntil([] { return *Find("Stones/Text")->Get<Text>()->text == "600"; })) << "he had 500";
}

TEST_F(SlowAnswers, WhatHasComeIsToldBeforeTheWindowCanBeClosed) {
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    Hold("/charcard/list");
    Choose("すべて受取");
    ASSERT_TRUE(WaitUntil([] { return !ServerApiManager::IsSceneBlocked(); }));
    Step(30);
    EXPECT_TRUE(Reachable("OK")) << "it would come above whatever he does next";
}

TEST_F(SlowAnswers, WhatHeHasTakenLiesInTheListNoLonger) {
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    server.Change(R"({"next": {"/charcard/list": {"status": 0}}})"); // no answer, until he asks for it again
    Choose("すべて受取");
    EXPECT_TRUE(Reads("0/200")) << "he would tap on it once more, and nothing would happen";
}

TEST_F(SlowAnswers, ADeckHasItsNewNameAtOnce) {
    const auto open = [this] {
        Choose("デッキ");
        Choose("クエストデッキ");
        ASSERT_TRUE(Reads("◆クエストデッキ"));
        Settle();
    };
    const auto write = [this](const std::string& before, const std::string& name) {
        Write(before, name);
        Key("Return");
        Step(2);
    };
    const auto answer = [&] { ASSERT_TRUE(WaitUntil([] { return !HttpWorker::IsBusy(); })); };
    open();
    server.Change(R"({"next": {"/deck/name": {"delay": 5, "code": "302"}}})"); // refused while he types the next one
    write("クエストデッキ1", "三枚そろえ隊");
    Choose("リーダー");
    Step(30);
    Tap("Places/2/DeckIcon");
    Step(30);
    EXPECT_TRUE(Shows("三枚そろえ隊")) << "also when something else changes";
    Tap("Change/Decide");
    Write("三枚そろえ隊", "四枚");
    answer();
    Step(30);
    EXPECT_TRUE(Shows("四枚")) << "he is still typing";
    Type("そろえ隊");
    Key("Return");
    Choose("決定");
    ASSERT_TRUE(IsHome());
    const auto name = [] { return UserDataManager::Get()->GetCurrentDeck()->deckName; };
    EXPECT_EQ(name(), "四枚そろえ隊");
    answer();

    const auto isRefused = [&] {
        ASSERT_TRUE(Reads("名前に使用できない文言"));
        answer();
        Step(30);
        EXPECT_EQ(name(), "四枚そろえ隊") << "the last one that the server took";
    };
    open();
    server.Change(R"({"next": {"/deck/name": {"delay": 4}}})");
    write("四枚そろえ隊", "公式運営");
    for (const char* way : {"Deck/Next", "Deck/Previous"}) { // he comes back to it before the answer
        Tap(way);
        Settle();
        Step(30);
    }
    isRefused();
    Choose("閉じる");
    Hold("/deck/name");
    write("四枚そろえ隊", "公式運営");
    write("公式運営", "公式運営者");
    isRefused();
}

TEST_F(SlowAnswers, TheHistoryOfPresentsStaysInItsWindow) {
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    Asks("/present/history", "受取履歴", "とじる", "まだありません");
}

TEST_F(SlowAnswers, TheNextRewardCanBeTakenAtOnce) {
    DrawTwentyUnits();
    Choose("ミッション");
    ASSERT_TRUE(Reads("達成したミッション"));
    server.Change(R"({"next": {"/mission/list": {"delay": 20}}})");
    for (const bool isFirst : {true, false}) {
        if (!isFirst) Choose("今月");
        isFirst ? Choose("受取") : Choose("受取", "十人と友だちになろう");
        EXPECT_TRUE(Reads("報酬を受け取りました")) << "the newer list is still on its way";
        Choose("OK");
        ASSERT_TRUE(WaitUntil([this] { return !Shows("報酬を受け取りました"); }));
    }
}

TEST_F(SlowAnswers, AFingerThatRestsKeepsNoFirstListAway) {
    const auto comes = [&](const std::string& call, const std::function<void()>& open, const std::string& words) {
        Hold(call);
        open();
        Step(30);
        PressAt({5, 5});
        EXPECT_TRUE(Reads(words)) << call;
        Release();
    };
    comes("/present/list", [this] { Choose("プレゼント"); }, "7/200");
    Choose("とじる");
    comes("/mission/list", [this] { Choose("ミッション"); }, "達成したミッション");
    const auto openShop = [] {
        HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::make_shared<ShopEntranceSceneStack>(1));
    };
    comes("/master/article", openShop, "魔宝珠 260個 : 480円");
}

// The rows of a newer list take the place of the old ones.
TEST_F(SlowAnswers, ATapCountsThoughANewerListComesUnderTheFinger) {
    const auto player = UserDataManager::Get();
    DrawTwentyUnits();
    const auto tap = [&](const std::string& words, const std::string& beside, const auto& list) {
        const auto before = list;
        PressAt(ScreenPointOf(*Reachable(words, beside)));
        EXPECT_TRUE(WaitUntil([&] { return list != before; }));
        Step(30);
        Release();
    };
    Choose("プレゼント");
    ASSERT_TRUE(Reads("7/200"));
    server.Change(R"({"next": {"/present/list": {"delay": 6}}})");
    Choose("受取", "魔宝珠");
    Choose("OK");
    Pause(0.7f);
    tap("受取", "ゴールド", player->presentListData);
    EXPECT_TRUE(Reads("5/200"));
    Choose("OK");
    Choose("とじる");

    Choose("ミッション");
    ASSERT_TRUE(Reads("達成したミッション"));
    server.Change(R"({"next": {"/achievement/list": {"delay": 6}}})");
    Choose("受取");
    Choose("OK");
    Choose("今月");
    Pause(0.7f);
    tap("受取", "十人と友だちになろう", player->achievementListData);
    EXPECT_TRUE(Reads("報酬を受け取りました"));
    Choose("OK");

    Run(player->RequestPaymentAgeSave(3, nullptr));
    HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::make_shared<ShopEntranceSceneStack>(1));
    Buy();
    server.Change(R"({"next": {"/master/article": {"delay": 6}}})");
    AnswerStore("Yes");
    ASSERT_TRUE(Reads("購入完了"));
    Choose("OK");
    Pause(0.7f);
    tap("購入", "魔宝珠 260個 : 480円", MasterDataManager::Get()->masterArticleData);
    EXPECT_TRUE(Reads("購入確認"));
}

TEST_F(SlowAnswers, APressOnWhatGivesApCountsThoughThePlayersDataComeAnew) {
    const auto player = UserDataManager::Get();
    Run(player->RequestQuestStart(1, 1, 0, 1, nullptr));
    Run(player->RequestUserInfo(nullptr));
    Settle();
    Tap("Ap/Plus");
    ASSERT_TRUE(Reads("使う"));
    Pause(1);
    const auto before = player->userInfoData;
    Hold("/user/info");
    player->StartRoutine(player->RequestUserInfo(nullptr));
    PressAt(ScreenPointOf(*Reachable("使う", "魔宝珠")));
    ASSERT_TRUE(WaitUntil([&] { return player->userInfoData != before; }));
    Step(30);
    Release();
    EXPECT_TRUE(Reads("魔宝珠50個を使用してAPを30回復しますか？"));
}

TEST_F(SlowAnswers, NoScreenOpensEmpty) {
    Hold("/mission/list");
    Choose("ミッション");
    Settle();
    EXPECT_TRUE(Shows("達成したミッション"));

    HomeSceneBase::GetNowSceneStackData<QuestStageSelectSceneStack>(); // which leads to the results
    StartQuest();
    Hold("/quest/end");
    EndBattle(true);
    Settle();
    EXPECT_TRUE(Shows("獲得経験値"));
}

TEST_F(SlowAnswers, NobodyChoosesASupporterWhoIsAboutToGo) {
    Background::SetThreaded(true); // pictures take their time
    HomeSceneBase::NextScene<QuestSupporterSelectSceneTask>();
    ASSERT_TRUE(Reads("サポーター選択"));
    Settle();
    const auto player = UserDataManager::Get();
    const auto before = player->supporterListData;
    const auto row = Find("Supporters/List/View/Content")->Child(0);
    HomeSceneBase::scene()->task()->AddAssetUnitImage(1001, CHARA_SIZE::L); // like somebody's who comes now
    Choose("更新");
    ASSERT_TRUE(WaitUntil([&] { return player->supporterListData != before; }));
    const auto canChoose = [] { return !ServerApiManager::IsSceneBlocked(); };
    ASSERT_TRUE(WaitUntil([&] { return !row || canChoose(); }));
    EXPECT_FALSE(row && canChoose());
}

TEST_F(SlowAnswers, ABackKeyLeavesNoUnitBeforeItIsLocked) {
    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>();
    Choose("契約者一覧");
    Step(30);
    Tap(*Find("AllUnits")->GetAllBelow<UnitIcon>().at(1)->Object());
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Lock")); }));
    Step(40);
    Hold("/charcard/lock");
    Tap("Buttons/Lock");
    Key("Escape");
    Step(30);
    EXPECT_TRUE(Scenes::Find("Buttons/Lock")) << "the list behind it may be about to sell the unit";
}
