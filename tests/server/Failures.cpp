// What the player sees and what the stores keep when a request does not go well.
#include "app/scene/HomeSceneBase.h"
#include "engine/app/Settings.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "framework/asset/AssetResource.h"
#include "harness/ClientTest.h"
#include "server/player/ExtendCharCardData.h"
#include "server/player/UnitResponses.h"
#include "server/player/UserCharacterCardData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "ui/dialog/CommonConfirmDialog.h"

using namespace Game;
using testing::IsEmpty;

namespace {
// Stands in for a screen of the game, so that the tests can look for the blocker placed under it.
struct AnyScreen : HomeSceneBase {};
CLASS(AnyScreen)

struct Misspelt : ServerApiResponseBase {
    // Differs from user_name by one letter, so the reply lacks this field and its own user_name
    // goes unread. The last test expects a message that names both.
    std::string user_nane;
    FIELDS(ServerApiResponseBase, user_nane)
};
} // namespace

struct Failures : ClientTest {
    const struct { // each way to the title ends with a new one
        Ref<UserDataManager> operator->() const { return UserDataManager::Get(); }
    } player;
    // Stays "none" until ok is called, which tells a call that reported failure from one that
    // never reported. Tests that check several calls set it back in between.
    std::string answer = "none";
    Action<bool> ok = {this, [this](bool success) { answer = success ? "true" : "false"; }};

    void SetUp() override {
        ClientTest::SetUp();
        Enter();
        // Discards the calls made while entering, so a test sees only its own.
        ServerCalls();
    }
    // what is put in unquoted and must be JSON itself: "/deck/list" with {"delay": 3} gives
    // {"next": {"/deck/list": {"delay": 3}}}. It is used up by the call it applies to, so a retry
    // gets the normal answer.
    void Next(const std::string& path, const std::string& what) {
        server.Change(R"({"next": {")" + path + R"(": )" + what + "}}");
    }
    static std::string TextOf(const char* object) {
        auto found = Scenes::Find(object);
        // An object that is not found reads as an empty text instead of crashing the test.
        return found ? *found->Get<Text>()->text : "";
    }
};

TEST_F(Failures, EachCommonCodeHasItsWindow) {
    const char* retry = "リトライ";
    // The first five answers can't be read as a reply, because of their status, form or content,
    // and share one window. In the others the code picks the caption, and the last four offer no
    // retry, only the way to the title.
    const struct {
        const char *what, *caption, *yes;
    } rows[] = {
        {R"({"status": 500})", "通信に失敗しました。\nリトライしますか？", retry},
        {R"({"body": "<html>"})", "通信に失敗しました。\nリトライしますか？", retry},
        {R"({"body": "{\"code\":\"0\",\"data\":\"\"}"})", "通信に失敗しました。\nリトライしますか？", retry},
        {R"({"body": "{\"client_code\":\"0\"}"})", "通信に失敗しました。\nリトライしますか？", retry},
        {R"({"body": "{\"client_code\":\"0\",\"data\":\"AAAA\"}"})", "通信に失敗しました。\nリトライしますか？", retry},
        {R"({"code": "110"})", "データベースへのアクセスに失敗しました。\nリトライしますか？", retry},
        {R"({"code": "120"})", "ポータルとの連携に失敗しました。\nリトライしますか？", retry},
        {R"({"code": "150"})", "現在配信されていません。\nリトライしますか？", retry},
        {R"({"code": "200"})", "ログインに失敗しました。\nリトライしますか？", retry},
        {R"({"code": "202"})", "再ログインの必要があります。\nタイトル画面へ戻ります。", ""},
        {R"({"code": "204"})", "データの更新があります。\nタイトル画面へ戻ります。", ""},
        {R"({"code": "998"})", "未知のエラーが発生しました。\nタイトル画面へ戻ります。", ""},
        {R"({"code": "999"})", "未知のエラーが発生しました。\nタイトル画面へ戻ります。", ""},
    };
    for (auto& [what, caption, yes] : rows) {
        SCOPED_TRACE(what);
        Next("/user/title/list", what);
        // Started without Run, which would wait in vain: the call can't end before its window is
        // answered.
        auto running = player->StartRoutine(player->RequestUserTitleList(ok));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
        EXPECT_EQ(TextOf("Window/Caption"), caption);
        EXPECT_EQ(TextOf("Window/Buttons/Yes/Text"), yes);
        EXPECT_EQ(TextOf("Window/Buttons/No/Text"), "タイトルへ");
        answer = "none";
        Answer("No");
        ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
        // Giving up is not reported as a failure: ok is not called at all.
        EXPECT_EQ(answer, "none");
        EXPECT_TRUE(HasReturnedToTitle());
        // The row has ended at the title, so the next one needs a fresh login before it can send
        // anything.
        LogIn();
    }
}

TEST_F(Failures, OtherCodesReachTheScreen) {
    // This code opens no window, so the call ends by itself, and for this list ok is told true
    // even so.
    Next("/user/title/list", R"({"code": "201"})");
    Run(player->RequestUserTitleList(ok));
    EXPECT_EQ(answer, "true");
}

TEST_F(Failures, MaintenanceLeadsToTheTitleAndAnUpdateNowhere) {
    Next("/user/title/list", R"({"code": "199"})");
    auto running = player->StartRoutine(player->RequestUserTitleList(ok));
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("MaintenanceDialog")); }));
    Step(20);
    Tap("MaintenanceDialog/Window/Buttons/Yes");
    ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
    EXPECT_EQ(answer, "none");
    EXPECT_TRUE(HasReturnedToTitle());
    LogIn();

    Next("/user/title/list", R"({"code": "203"})");
    running = player->StartRoutine(player->RequestUserTitleList(ok));
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("AppUpdateDialog")); }));
    // Unlike the maintenance window, this one is left unanswered: 200 steps later the call still
    // waits behind it.
    Step(200);
    EXPECT_FALSE(running.IsOver());
    EXPECT_TRUE(Scenes::Find("AppUpdateDialog"));
}

// The screen behind the window takes no touch.
TEST_F(Failures, TheScreenRestsWhileTheWindowIsOpen) {
    SceneObject::Make("Screen")->Add<AnyScreen>();
    // Yes has to come first: it repeats the call and keeps the screen in use, while No leads to
    // the title.
    for (const char* button : {"Yes", "No"}) {
        Next("/user/title/list", R"({"status": 500})");
        auto running = player->StartRoutine(player->RequestUserTitleList(ok));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
        EXPECT_TRUE(Scenes::Find("Screen/SceneBlocker"));
        Answer(button);
        ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
        EXPECT_FALSE(Scenes::Find("Screen/SceneBlocker"));
    }
}

// After a call that changes something, the player can't tap anything before the answer. Whatever the answer is, nothing
// stays locked.
TEST_F(Failures, TheScreenRestsUntilAChangeIsAnswered) {
    // In turn a good answer, a refusal, a lost answer that is asked for again and a lost answer
    // that is given up. The last must stay last, because it leaves for the title. The delay keeps
    // each call open long enough to look at the blocker.
    const struct {
        const char* what;
        std::string button; // of the window that asks, if there is one
    } rows[] = {{R"({"delay": 0.5})", ""}, {R"({"delay": 0.5, "code": "103"})", ""},
        {R"({"delay": 0.5, "status": 0})", "Yes"}, {R"({"delay": 0.5, "status": 0})", "No"}};
    deafScreen->isExpected = true; // the screen behind the title has no camera, and no shade
    for (auto& [what, button] : rows) {
        SCOPED_TRACE(what);
        SceneObject::Make("Screen")->Add<AnyScreen>();
        Next("/user/comment/change", what);
        auto running = player->StartRoutine(player->RequestUserCommentChange("x", nullptr));
        // Looked up before any step, so the blocker has to be there as soon as the call is
        // started. After one step a touch near the corner must hit it and not the screen.
        const auto blocker = Scenes::Find("SceneBlocker/TouchBlocker");
        Step();
        EXPECT_TRUE(blocker && Input::ObjectAt({5, 5}) == blocker);
        if (!button.empty()) Answer(button);
        ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
        Step();
        // After No the block outlasts the call itself; it is gone once the title has been reached,
        // as the checks below the loop confirm.
        EXPECT_EQ(ServerApiManager::IsSceneBlocked(), button == "No") << "who goes to the title needs nothing here";
    }
    EXPECT_TRUE(HasReturnedToTitle());
    EXPECT_FALSE(ServerApiManager::IsSceneBlocked());
}

// Two calls fail together, a third one is on its way and a fourth one comes late.
TEST_F(Failures, OneWayToTheTitleEndsAllCalls) {
    Next("/user/title/list", R"({"status": 500})");
    Next("/gacha/list", R"({"status": 500})");
    Next("/deck/list", R"({"delay": 3})");
    for (auto& request :
        {player->RequestUserTitleList(ok), player->RequestGachaList(ok), player->RequestDeckListData(ok)})
        player->StartRoutine(request);
    // Only two windows, because the answer to the deck list is still delayed.
    ASSERT_TRUE(WaitUntil([] { return Scenes::FindAll<CommonConfirmDialog>().size() == 2; }));
    // Empties the list of calls, so that whatever is sent from here on shows up in the check
    // below.
    ServerCalls();
    // One tap answers one window, but the other has to close with it.
    ASSERT_TRUE(Answer("No"));
    ASSERT_TRUE(WaitUntil([] { return Scenes::FindAll<CommonConfirmDialog>().empty(); }));
    // The fourth call: its routine must end without sending anything, as the title is already on
    // its way.
    Run(player->RequestUserInfo(ok));
    Pause(2);
    // The calls share ok, so "none" means that not one of them reported back, not even with false.
    EXPECT_EQ(answer, "none");
    EXPECT_THAT(ServerCalls(), IsEmpty());
    EXPECT_TRUE(HasReturnedToTitle());
    Enter();
    // Shows that calls are held back only until the next login.
    Run(player->RequestUserInfo(ok));
    EXPECT_EQ(answer, "true");
}

TEST_F(Failures, ARefusalLeavesWhatItDoesNotName) {
    // Sets gold to 700 and the region to 2, the values that the refused calls must leave alone.
    Run(player->RequestDebugSetGold(700, ok));
    Run(player->RequestAllUserData(ok));
    Run(player->RequestUserRegionChange(2, ok));
    // A reference to the manager's own pointer, not a copy, so the checks would also notice if a
    // refusal replaced the whole object.
    auto& info = player->userInfoData;
    const std::string name = UserDataManager::GetUserName(), comment = info->userComment;
    ServerApiCallback none;
    // answer is what ok has to be told; "none" stands where ok isn't passed. The title change and
    // the user info report true even though they were refused, while the region and the deck
    // report false. The requests are functions, so each routine is made only after Next has
    // prepared its refusal.
    const struct {
        const char* path;
        std::function<Routine()> request;
        const char* answer;
    } rows[] = {
        {"/charcard/sell", [&] { return player->RequestCharacterSell({1}, none); }, "none"},
        {"/user/name/change", [&] { return player->RequestUserNameChange("x", none); }, "none"},
        {"/user/comment/change", [&] { return player->RequestUserCommentChange("x", none); }, "none"},
        {"/user/title/change", [&] { return player->RequestUserTitleChange(7, ok); }, "true"},
        {"/user/region/change", [&] { return player->RequestUserRegionChange(4, ok); }, "false"},
        {"/deck/set", [&] { return player->RequestSetDeck(player->GetDeck(DECK_TYPE::QUEST, 0), ok); }, "false"},
        {"/user/info", [&] { return player->RequestUserInfo(ok); }, "true"},
        {"/user/session/refresh", [&] { return player->RequestSessionRefresh(); }, "none"},
    };
    for (auto& row : rows) {
        answer = "none";
        Next(row.path, R"({"code": "500"})");
        Run(row.request());
        // The title asked for was 7 and the region 4, so the checks below would show a value that
        // was taken over before the answer was judged.
        EXPECT_EQ(answer, row.answer) << row.path;
        EXPECT_EQ(info->userGold, 700) << row.path;
        EXPECT_EQ(info->userComment, comment) << row.path;
        EXPECT_EQ(info->userTitleId, 1) << row.path;
        EXPECT_EQ(info->userRegion, 2) << row.path;
        EXPECT_EQ(UserDataManager::GetUserName(), name) << row.path;
        EXPECT_TRUE(player->isLogin());
    }
}

TEST_F(Failures, APageWithoutRowsIsAskedForAgain) {
    server.Change(R"({"page_size": 0})");
    for (const char* button : {"Yes", "No"}) {
        auto running = player->StartRoutine(player->RequestUserCharacterListData(ok));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
        // Changed while the window is open, so the retry finds pages that have rows: five units
        // arrive as 2, 2 and 1.
        if (*button == 'Y') server.Change(R"({"page_size": 2})");
        Answer(button);
        ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
        EXPECT_EQ(answer, *button == 'Y' ? "true" : "none");
        answer = "none";
        // After No these are still the five from the first round, so a reading that is given up
        // must not have emptied the list.
        EXPECT_EQ(player->GetUserCharacterList().size(), 5u);
        server.Change(R"({"page_size": 0})");
    }
}

// He asks for it twice, and a second page is late or has to be asked for again.
TEST_F(Failures, AListTakesNothingAwayOnItsWay) {
    Run(player->RequestUserCharacterListData(nullptr));
    const size_t units = player->GetUserCharacterList().size();
    EXPECT_GT(units, 2u);
    server.Change(R"({"page_size": 2})");
    for (bool isLost : {false, true}) {
        // "after" lets that many calls pass first. Here these are the first pages of the two
        // lists, so the third call, for a second page, is the one that is late or lost.
        Next("/charcard/list", isLost ? R"({"after": 2, "status": 500})" : R"({"after": 2, "delay": 0.5})");
        Routine lists[2];
        for (auto& list : lists) list = player->StartRoutine(player->RequestUserCharacterListData(nullptr));
        if (isLost) ASSERT_TRUE(Answer("Yes"));
        ASSERT_TRUE(WaitUntil([&] {
            // Checked on every turn of the wait, since a list that is emptied and filled again
            // would look right at the end.
            EXPECT_EQ(player->GetUserCharacterList().size(), units) << "he has them all the time";
            return lists[0].IsOver() && lists[1].IsOver();
        }));
    }
}

// The server has answered before the change, and the answer comes after it.
TEST_F(Failures, NoLateAnswerTakesAChangeBack) {
    // With one row to a page the lists need several calls, so a change can fall between two pages.
    server.Change(R"({"page_size": 1})");
    Run(player->RequestDebugGetCharacter(1900, nullptr)); // one that he can sell
    Run(player->RequestAllUserData(nullptr));
    Run(player->RequestHomeInfo(nullptr));
    const auto units = [this] { return int(player->GetUserCharacterList().size()); };
    const auto presents = [this] { return int(player->presentListData->presentList.size()); };
    Run(player->RequestPresentList(nullptr));
    // Both ids are taken before the table runs, because its changes remove this unit and this
    // present.
    const int64_t unit = player->GetUserCharacterList().back()->userCharacterId,
                  present = player->presentListData->presentList.at(0).userPresentBoxId;
    // Each row pairs a request with a change that overtakes it. after is what see must return in
    // the end; units() - 1 and presents() - 1 are worked out while the table is built, before
    // anything is sold or collected.
    const struct {
        const char* path;
        int pages; // that have come before
        std::function<Routine()> request, change;
        std::function<int()> see;
        int after;
    } rows[] = {
        {"/user/info", 0, [&] { return player->RequestUserInfo(nullptr); },
            [&] { return player->RequestUserRegionChange(4, nullptr); },
            [&] { return player->userInfoData->userRegion; }, 4},
        {"/charcard/list", 1, [&] { return player->RequestUserCharacterListData(nullptr); },
            [&] { return player->RequestCharacterSell({unit}, nullptr); }, units, units() - 1},
        {"/present/list", 1, [&] { return player->RequestPresentList(nullptr); },
            [&] { return player->RequestGetPresent(present, nullptr); }, presents, presents() - 1},
        {"/home/info", 0, [&] { return player->RequestHomeInfo(nullptr); },
            [&] { return player->RequestGetPresent(0, nullptr); }, [&] { return player->homeInfoData->presentBoxNum; },
            0},
    };
    for (auto& row : rows) {
        Next(row.path, R"({"delay": 1, "after": )" + std::to_string(row.pages) + "}");
        ServerCalls();
        auto running = player->StartRoutine(row.request());
        size_t calls = 0;
        // Adds up the calls until more than pages have arrived. With pages = 1 these are the first
        // page and the delayed second one, so the server has the request before the change is
        // sent.
        ASSERT_TRUE(WaitUntil([&] { return (calls += ServerCalls().size()) > size_t(row.pages); }));
        Run(row.change());
        // If the first request were already over, its answer would not have come late and the row
        // would prove nothing.
        EXPECT_FALSE(running.IsOver()) << row.path;
        ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
        EXPECT_EQ(row.see(), row.after) << row.path;
    }
}

// Home asks while he is on the way to his missions, which ask as well.
TEST_F(Failures, EachAchievementIsListedOnce) {
    const auto count = [this] { return player->missionListData->missionDataList.size(); };
    Run(player->RequestHomeInfo(nullptr));
    const size_t all = count();
    EXPECT_GT(all, player->achievementListData->achievementDataList.size());
    // Delays a single call. The two requests further down get their answers at once and fill the
    // lists before the late one arrives.
    Next("/achievement/list", R"({"delay": 0.5})");
    auto running = player->StartRoutine(player->RequestHomeInfo(nullptr));
    // Waits until the delayed call has reached the server, so that the others are sure to overtake
    // it.
    ASSERT_TRUE(WaitUntil([this] { return std::ranges::count(ServerCalls(), "/achievement/list") > 0; }));
    Run(player->RequestMissionList(nullptr));
    Run(player->RequestAchievementList(nullptr));
    EXPECT_EQ(count(), all);
    ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
    // The late answer must replace or skip the achievements that are already listed, not add them
    // a second time.
    EXPECT_EQ(count(), all);
}

TEST_F(Failures, ALostAnswerCostsNothingTwice) {
    Run(player->RequestDebugSetFreeStone(500, ok));
    const struct {
        const char* path;
        std::function<Routine()> request;
    } rows[] = {
        {"/gacha/roll", [&] { return player->RequestGachaRoll(1001, 1, 1, nullptr); }},
        {"/user/recovery/ap", [&] { return player->RequestRecoveryAp(1, 0, nullptr); }},
        {"/user/extend/charcard", [&] { return player->RequestExtendCharCard(nullptr); }},
    };
    for (auto& row : rows) {
        // Asks the server for the stones before and after, so the difference is what it really
        // charged and not what the game worked out.
        const auto price = [&](bool isLost) {
            Run(player->RequestUserInfo(ok));
            const int before = player->userInfoData->userStoneTotal;
            // The answer is lost after the server has received the call. Yes sends it again, and
            // the server must not charge for it twice.
            if (isLost) Next(row.path, R"({"status": 0})");
            auto running = player->StartRoutine(row.request());
            if (isLost) Answer("Yes");
            EXPECT_TRUE(WaitUntil([&] { return running.IsOver(); }));
            Run(player->RequestUserInfo(ok));
            return before - player->userInfoData->userStoneTotal;
        };
        const int usual = price(false);
        EXPECT_GT(usual, 0) << row.path;
        EXPECT_EQ(price(true), usual) << row.path;
        // A new call for the same thing is charged again, so the server has to tell a repeated
        // call from a new one.
        EXPECT_EQ(price(false), usual) << row.path << ": a new call";
    }
    Run(player->RequestUserCharacterListData(ok));
    // Each request was made three times: as usual, with a lost answer and once more. The repeated
    // sending counts for nothing, which leaves three draws, and 15 places from the three
    // extensions below.
    EXPECT_EQ(player->GetUserCharacterList().size(), 5u + 3) << "one unit for each draw";
    EXPECT_EQ(player->extendCharCardData->user_char_card_charge_add, 15);
}

TEST_F(Failures, WithoutASessionNothingIsSent) {
    ServerApiManager::DestroyManager();
    // The manager is gone after this step. Run still gets one from ServerApiManager::Get(), but
    // without a login, so the routines below have to end before they send anything.
    Step();
    EXPECT_FALSE(player->isLogin());
    Run(player->RequestGachaList(ok));
    Run(player->RequestTutorialSave(1, ok));
    Run(player->RequestPaymentAgeSave(1, ok));
    // Takes the call itself and not a bool, but this kind of callback has to stay silent too.
    Run(player->RequestCharacterLock(
        1, true, {this, [&](const std::shared_ptr<ServerApiData>&) { answer = "called"; }}));
    EXPECT_EQ(answer, "none");
    EXPECT_THAT(ServerCalls(), IsEmpty());
}

TEST_F(Failures, ACallThatWasGivenUpHoldsNoReply) {
    Next("/charcard/sell", R"({"status": 500})");
    // Goes to the manager directly to get hold of the call object, which the requests of the
    // player hand only to their callbacks.
    const auto call = ServerApiManager::RequestApi<UserCharacterSellResponse>(
        "/charcard/sell", UserDataManager::GetCommonKey(), UserDataManager::GetSessionKey(), "", true);
    Answer("No");
    ASSERT_TRUE(WaitUntil([&] { return call->isDone; }));
    // isDone alone doesn't mean success: a call that was given up is done as well, with isError
    // set and no data, so Data() gives a null pointer.
    EXPECT_TRUE(call->isError && !call->isSucceed);
    EXPECT_EQ(call->networkResponseCode, 500);
    EXPECT_EQ(call->ClientCode(), "");
    EXPECT_EQ(call->Data<UserCharacterSellResponse>(), nullptr);
}

// The login tells where the assets are; without their table it waits for the player.
TEST_F(ClientTest, AssetsThatCannotBeReadAreAskedForAgain) {
    const auto host = folder.path / "host";
    // Serves a folder without the asset table. The setting must point to it before GetServerUrl is
    // run again, or the login would still use the server from SetUp.
    LocalServer bare(host);
    Settings::Read("", {"--content-host", bare.address});
    Run(ServerApiManager::GetServerUrl(nullptr));
    auto player = UserDataManager::Get();
    Run(player->RequestUserCreate(
        "", {this, [&](const std::shared_ptr<ServerApiData>& call) { ASSERT_TRUE(player->SaveAccount(*call)); }}));
    // With No the login is finished without assets and the callback still comes. The round with
    // Yes then logs in again and finds the table.
    for (const char* button : {"No", "Yes"}) {
        bool isCalled = false;
        // Both messages are announced in each round, before the login that causes them.
        for (const char* part : {"ロード失敗", "AssetBundleTable LoadFailure"}) Expect(part);
        player->StartRoutine(
            player->RequestUserLogin({this, [&](const std::shared_ptr<ServerApiData>&) { isCalled = true; }}));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
        std::filesystem::create_directories(host / "assets");
        // Copied while the window waits, so the retry can read the table that the first attempt
        // missed.
        if (*button == 'Y') std::filesystem::copy("build/content/host/assets/assetbundletable.txt", host / "assets");
        EXPECT_FALSE(isCalled);
        Answer(button);
        ASSERT_TRUE(WaitUntil([&] { return isCalled; }));
        EXPECT_EQ(Kesh::Asset::AssetResource::isInitialized(), *button == 'Y');
    }
}

TEST_F(Failures, AMisspeltFieldOrCallIsNamed) {
    // Sends user_name but reads the reply as Misspelt, so path and fields can each be wrong on
    // their own.
    auto ask = [](const char* name) {
        return ServerApiManager::RequestApi<Misspelt>(
            name, UserDataManager::GetCommonKey(), UserDataManager::GetSessionKey(), "user_name=a", true);
    };
    Expect("The reply to /user/name/change has no user_nane, and nobody reads user_name");
    const auto call = ask("/user/name/change");
    EXPECT_TRUE(WaitUntil([&] { return call->isDone; }));
    Expect("The server has no call /user/nane/change");
    // The path is wrong this time. Besides the message a window opens, and the test ends without
    // answering it.
    ask("/user/nane/change");
    EXPECT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
}
