// From the first picture into the game, and everything that can keep a player from it.
#include "PlayTest.h"
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/net/Transfer.h"
#include "engine/scene/Scenes.h"
#include "harness/FullDisk.h"
#include "harness/TestBrowser.h"
#include "server/save/UserSaveData.h"
#include "shop/billing/LogicPurchase.h"

using namespace Game;
using testing::Contains;
using testing::Not;

namespace {
// These paths are looked up in ServerCalls() and are also the keys under "next" in what
// server.Change gets, so they have to match the requested paths to the letter.
const std::string create = "/user/create/android", login = "/user/login/android", naming = "/user/name/change",
                  pay = "/payment/android/execute";
}

TEST_F(PlayTest, ANewPlayerComesBack) {
    Choose("タップしてスタート");
    Choose("利用規約");
    Choose("とじる"); // the page
    Choose("とじる"); // and the window below it
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
    EXPECT_THAT(ServerCalls(), Contains(create));

    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
    // Reading ServerCalls() also empties it, so the create of the first visit, read above, can't
    // turn up here.
    EXPECT_THAT(ServerCalls(), Not(Contains(create)));
}

// Two windows stand at the title, and the player begins in the other one.
TEST_F(PlayTest, AnAccountOfAnotherWindowIsKept) {
    const char* start = "タップしてスタート";
    // Puts the phone's save in place of the device's own. The device's folder must be there
    // already, so Start(device) comes first; without overwrite_existing the copy would fail where
    // a save exists.
    const auto beginElsewhere = [&](const char* device) {
        std::filesystem::copy_file(folder.path / "phone/save.db", folder.path / device / "save.db",
            std::filesystem::copy_options::overwrite_existing);
    };
    // The phone's account is the one named すすまる, and the other windows type ナイン. Home with すすまる
    // therefore means that the phone's account was taken over and no second one was used.
    const auto goesOn = [&] { return IsHome() && Reads("すすまる"); };
    Enter("すすまる");
    ASSERT_TRUE(goesOn());

    // The copy arrives at two moments: on the notebook between typing and 決定, on the tablet after
    // the lost request has led back to the title.
    for (const bool isEarlier : {false, true}) { // the other account is there before he has typed a name
        SCOPED_TRACE(isEarlier);
        const char* device = isEarlier ? "notebook" : "tablet";
        Start(device);
        // Status 0 stands for a lost connection. It hits just the next create, so a later one
        // would succeed and make a second account.
        server.Change(R"({"next": {"/user/create/android": {"status": 0}}})");
        for (const char* step : {start, "はじめる", "最初から"}) Choose(step);
        Write("名無しの冒険者", "ナイン");
        if (isEarlier) beginElsewhere(device);
        for (const char* step : {"決定", "タイトルへ"}) Choose(step);
        if (!isEarlier) beginElsewhere(device);
        Choose(start);
        EXPECT_TRUE(goesOn()) << "the other name was for another account";
    }

    Start("laptop");
    // The delay holds the answer back, so that the phone's save is in place before it comes.
    // Without it the new account could be stored first.
    server.Change(R"({"next": {"/user/create/android": {"delay": 1}}})");
    Enter("ナイン");
    beginElsewhere("laptop"); // while the server makes a second account
    ASSERT_TRUE(Reads("すでに旅をはじめています"));
    Choose("決定");
    EXPECT_TRUE(goesOn());

    Start("watch");
    Enter("ナイン");
    ASSERT_TRUE(IsHome());
    Start("watch");
    // The watch has an account of its own by now, and the server refuses it. The phone's save
    // arrives while the message is still open, so 決定 must not wipe whatever save it finds: the
    // last check would fail.
    server.Change(R"({"next": {"/user/login/android": {"code": "210"}}})");
    Choose(start);
    ASSERT_TRUE(Reads("この端末は無効化されたため"));
    beginElsewhere("watch");
    Choose("決定");
    Choose(start);
    EXPECT_TRUE(goesOn());
}

TEST_F(PlayTest, AnAccountHasTheNameThatWasTypedForIt) {
    // What another window leaves on the device while this one waits for its account: only the name that is typed there,
    // or an account that has yet to get its name.
    const struct {
        // With the other window's create lost, its save holds no more than the name すすまる, and ナイン,
        // typed here, wins. With its naming lost there is an account waiting for すすまる, and that
        // account with its name wins over ナイン.
        std::string lost, name;
    } others[] = {{create, "ナイン"}, {naming, "すすまる"}};
    for (auto& [lost, name] : others) {
        SCOPED_TRACE(lost);
        // Each case gets two devices of its own, named after the expected result, such as
        // ナイン-other and ナイン-own. Nothing is carried over from one case to the next.
        const std::string other = name + "-other", own = name + "-own";
        Start(other);
        server.Change("{\"next\": {\"" + lost + R"(": {"status": 0}}})");
        Enter("すすまる");
        Choose("タイトルへ");

        Start(own);
        // Keeps the create open long enough for the two checks and the copy below.
        server.Change("{\"next\": {\"" + create + R"(": {"delay": 4}}})");
        Enter("ナイン");
        // The copy has to fall between two events: the typed name is already in the save data, but
        // the account isn't. Earlier, the name would be written over the copy; later, there would
        // be nothing left to decide.
        ASSERT_TRUE(WaitUntil([] { return UserSaveData::Get().newUserName == "ナイン"; }));
        ASSERT_FALSE(UserSaveData::Get().HasAccount());
        std::filesystem::copy_file(folder.path / other / "save.db", folder.path / own / "save.db",
            std::filesystem::copy_options::overwrite_existing);
        // Only an account is announced. A bare name from the other window is passed over silently,
        // so the first case reaches home without a message.
        if (lost == naming) {
            ASSERT_TRUE(Reads("すでに旅をはじめています"));
            Choose("決定");
        }
        ASSERT_TRUE(IsHome());
        EXPECT_TRUE(Reads(name));
    }
}

TEST_F(PlayTest, AMouseAndAKeyboardLeadInToo) {
    OpenWindow();
    Start();
    Choose("タップしてスタート");
    Choose("はじめる");
    Choose("最初から");
    Write("名無しの冒険者", "Tsuki");
    Desktop::Compose("みさん"); // and he doesn't confirm it
    // Gives the field a step to take in the composed text before 決定. Five letters and three kana
    // make eight characters, just what a name can hold.
    Step();
    Choose("決定");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("Tsukiみさん"));
}

TEST_F(PlayTest, WhoOnlyTapsOnAgreesToNoTerms) {
    // ScreenPointOf gets the dereferenced result of Reachable, so the button must be there first.
    ASSERT_TRUE(WaitUntil([] { return bool(Reachable("タップしてスタート")); }));
    // The place is kept as a point, since the taps below must go to the same spot on the screen
    // whatever lies there by then.
    const Vector2 place = ScreenPointOf(*Reachable("タップしてスタート"));
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("はじめての旅へ"));
    // The taps are half a second apart, so that each can count as a tap of its own. If a button
    // that leads on lay under that point, the window would be gone at the end.
    for (int tap = 0; tap < 4; ++tap) {
        Pause(0.5f);
        PressAt(place);
        Release();
    }
    Pause(0.5f);
    EXPECT_TRUE(Shows("はじめての旅へ"));
}

TEST_F(PlayTest, ANameIsAskedForUntilItCanBeUsed) {
    // A full-width space and a plain one: a name of nothing but blanks counts as none.
    Enter("　 ");
    Choose("閉じる"); // says that a name is needed
    Choose("最初から");
    Write("名無しの冒険者", "公式運営");
    Choose("決定");
    ASSERT_TRUE(Reads("名前に使用できない文字が含まれています。"));
    Choose("決定");
    // Write finds the field by the text it shows, so this also proves that the refused name is
    // still there to be corrected.
    Write("公式運営", "とても長い名前のひと");
    Choose("決定");
    ASSERT_TRUE(IsHome());
    // Ten characters were typed and the first eight are kept; ひと at the end is cut off.
    EXPECT_TRUE(Reads("とても長い名前の"));
}

TEST_F(PlayTest, ADamagedSaveIsNoFirstStart) {
    // Start hasn't run for the tablet yet, so its folder has to be made by hand before a file can
    // be put there.
    std::filesystem::create_directory(folder.path / "tablet");
    WriteFile(folder.path / "tablet/save.db", std::string(4096, 'x'));
    // The message is announced before Start causes it.
    Expect("tablet/save.db: file is not a database");
    Start("tablet");
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("セーブデータが壊れていたため"));
    Choose("決定");
    EXPECT_TRUE(Reads("はじめての旅へ"));
}

TEST_F(PlayTest, ADamagedSaveLeadsToTheSameAccount) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    // Unlike the tablet above, this device has had an account. Losing the save's content must lead
    // back to it, without a question about a new journey.
    WriteFile(folder.path / "phone/save.db", "");
    Expect("phone/save.db");
    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
}

// As people do who want to begin anew.
TEST_F(PlayTest, WhoDeletesHisSaveIsToldWhyHeGoesOn) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    std::filesystem::remove(folder.path / "phone/save.db");
    Expect("phone/save.db is gone");
    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("最初から始めるには"));
    Choose("決定");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
    // The explanation is given once. The second start must go straight home, though the first one
    // was the one that found the save gone.
    Start();
    Choose("タップしてスタート");
    EXPECT_TRUE(IsHome()) << "he knows";
}

TEST_F(PlayTest, NobodyGetsAnAccountThatTheDeviceCannotKeep) {
    {
        // The disk is full until the end of this block; what follows needs room again.
        const FullDisk disk;
        // One Expect covers one message, and the failed save is reported twice.
        for (int tries = 0; tries < 2; ++tries) Expect("the saved texts");
        Enter("すすまる");
        ASSERT_TRUE(Reads("空領域が不足している可能性があります。"));
        // The name must be stored before an account is asked for. In the other order the server
        // would have an account that no device knows.
        EXPECT_THAT(ServerCalls(), Not(Contains(create)));
    }
    Choose("戻る");
    Enter("すすまる");
    EXPECT_TRUE(IsHome());
}

TEST_F(PlayTest, AnAccountMovesToAnotherDevice) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    std::string passCode;
    // The callback writes into passCode, so it can't be read before Run has come back. Its 15
    // characters are the ID of 8 followed by the password of 7, which is how substr splits it
    // below.
    Run(UserDataManager::Get()->RequestPassCode({holdsAll, [&](bool, const std::string& text) { passCode = text; }}));
    ASSERT_EQ(passCode.size(), 15u);

    const std::string warning = "この端末の今のデータ";
    Start("phone");
    Choose("データ引継ぎ");
    EXPECT_TRUE(Reads(warning)) << "another account would take its place";

    Start("tablet");
    Choose("データ引継ぎ");
    Choose("決定");
    EXPECT_FALSE(Shows(warning));
    Choose("閉じる"); // says that a code is needed
    // Typed in full-width letters, which the field turns into plain ones: further down it is found
    // as WRONG123. The password is right, so the ID alone is to blame.
    Write("引継ぎID（8文字）", "ＷＲＯＮＧ１２３");
    Write("パスワード（7文字）", passCode.substr(8));
    Choose("決定");
    ASSERT_TRUE(Reads("引継ぎIDが間違っています。"));
    Choose("決定");
    Write("WRONG123", passCode.substr(0, 8)); // the rest is still there
    Choose("決定");
    ASSERT_TRUE(Reads("データの引継ぎに成功しました。"));
    Choose("決定");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
    for (const char* step : {"メニュー", "タイトルへもどる", "データ引継ぎ"}) Choose(step);
    // The tablet has an account now, so the warning that was missing before must appear.
    ASSERT_TRUE(Reads(warning));
    Pause(1);
    EXPECT_FALSE(Shows(passCode.substr(0, 8))) << "the code is used up";

    // The account has moved, so the phone's login is refused. Confirming that clears the phone,
    // and the next tap begins like a first start.
    Start("phone");
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("この端末は無効化されたため"));
    Choose("決定");
    Choose("タップしてスタート");
    EXPECT_TRUE(Reads("はじめての旅へ")) << "nothing is left of the account";
}

TEST_F(PlayTest, AnAccountThatWasTakenOverOutlivesItsSave) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    std::string passCode;
    Run(UserDataManager::Get()->RequestPassCode({holdsAll, [&](bool, const std::string& text) { passCode = text; }}));
    // The tablet first gets an account of its own, ナイン. At the end it must come back with the one
    // taken over, not with this one.
    Start("tablet");
    Enter("ナイン");
    ASSERT_TRUE(IsHome());
    Start("tablet");
    Choose("データ引継ぎ");
    Write("引継ぎID（8文字）", passCode.substr(0, 8));
    Write("パスワード（7文字）", passCode.substr(8));
    {
        const FullDisk disk;
        Expect("save.db.1 can't be written");
        Choose("決定");
        // The missing room must be noticed before the code is sent. The same code succeeds below,
        // which it couldn't if it had been spent here.
        ASSERT_TRUE(Reads("空領域が不足している可能性があります。")) << "the code would be used up";
    }
    Choose("戻る");
    Choose("データ引継ぎ");
    // Nothing is typed again: the fields have kept ID and password through 戻る.
    Choose("決定");
    ASSERT_TRUE(Reads("データの引継ぎに成功しました。"));
    std::filesystem::remove(folder.path / "tablet/save.db");
    Expect("tablet/save.db is gone");
    Start("tablet");
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("最初から始めるには"));
    Choose("決定");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));
}

TEST_F(PlayTest, TheContentHostSaysWhyTheGameIsClosed) {
    // The reason takes the place of the server's address in what the content host hands out, and
    // the tap on the title makes the game read it.
    const auto close = [&](const char* reason) {
        server.Change(std::string(R"({"api_address": ")") + reason + "\"}");
        Choose("タップしてスタート");
    };
    close("maintenance");
    ASSERT_TRUE(Reads("メンテナンス"));
    Choose("再読み込み"); // to the title
    close("serviceend");
    EXPECT_TRUE(Reads("新しく旅をはじめることはできません。"));
    Choose("タイトルへ");
    close("");
    Choose("はじめる");
    Choose("最初から");
    // The name is left as it was preset, and that is accepted.
    Choose("決定");
    ASSERT_TRUE(IsHome());

    // It must exist before ご案内 is chosen, to catch the page that is opened.
    TestBrowser browser;
    Start();
    close("serviceend");
    Choose("ご案内");
    EXPECT_EQ(browser.Opened(), "https://gloamrift.example/refundment.html");
    // This player has an account. The way back to the title, which the newcomer above was offered,
    // is missing here.
    EXPECT_FALSE(Shows("タイトルへ"));
    Start();
    close("update");
    EXPECT_TRUE(Reads("アップデート"));
}

TEST_F(PlayTest, TheDayDecidesWhatTheTitleOffers) {
    // Two borders, each seen from both sides: transfer closes from one minute to the next, and the
    // game ends at midnight. Between the two a new journey can still begin.
    const struct {
        const char* now;
        bool canTransfer, hasEnded;
    } days[] = {{"2019-05-30 13:59:00", true, false}, {"2019-05-30 14:00:00", false, false},
        {"2019-06-30 23:59:00", false, false}, {"2019-07-01 00:00:00", false, true}};
    for (auto& [now, canTransfer, hasEnded] : days) {
        SCOPED_TRACE(now);
        // Set before Start, because the title decides what it offers when it is built.
        today = now;
        Start();
        EXPECT_EQ(Shows("データ引継ぎ"), canTransfer);
        Choose("タップしてスタート");
        EXPECT_TRUE(Reads(hasEnded ? "ありがとうございました。" : "はじめての旅へ"));
    }
}

TEST_F(PlayTest, APurchaseThatWasCutOffIsSettledByTheNextLogin) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settings::Read("", {"--store-fault", "stop"});
    Tavo::Logic::LogicPurchase::Get().Purchase("gloamrift.stones60", "", nullptr);
    Choose("購入");
    // The store fault ends the game after the purchase and before the server has heard of it, so
    // no payment call may have been made.
    EXPECT_TRUE(WaitUntil(Device::IsQuitting));
    EXPECT_THAT(ServerCalls(), Not(Contains(pay)));

    Settings::Read("", {"--store-fault", "none"});
    Start();
    // Taken before the login, since that is what settles the purchase and adds the 60 stones.
    const int stones = UserDataManager::Get()->userInfoData->userStoneCharge;
    Expect("ConsumeProducts need restart");
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("購入処理を完了させました。"));
    // Exactly one call: a second would mean that one purchase was reported twice. The login after
    // it must not repeat it either.
    EXPECT_THAT(ServerCalls(), Contains(pay).Times(1));
    Choose("OK");
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_THAT(ServerCalls(), Not(Contains(pay)));
    EXPECT_EQ(UserDataManager::Get()->userInfoData->userStoneCharge, stones + 60);
}

TEST_F(PlayTest, AConnectionLostAtAnyStepIsTakenUpAgain) {
    const auto lose = [&](const std::vector<std::string>& paths) {
        std::string lost;
        // Joins the paths to one JSON object: a and b become "a": {"status": 0}, "b": {"status":
        // 0}, with a comma before all but the first.
        for (auto& path : paths) lost += (lost.empty() ? "\"" : ", \"") + path + R"(": {"status": 0})";
        server.Change("{\"next\": {" + lost + "}}");
    };
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    // An undisturbed run supplies the list of requests that are then lost one by one, so a request
    // added to the game is covered without a change here.
    auto steps = ServerCalls();
    steps.push_back("/assets/assetbundletable.txt");
    // unique drops only equal neighbours, so the sorting has to come first.
    std::ranges::sort(steps); // the home screen asks for some of it again
    const auto again = std::ranges::unique(steps);
    steps.erase(again.begin(), again.end());
    for (const char* part : {"ロード失敗", "ロード失敗", "LoadFailure"}) Expect(part);
    Start("tablet");
    lose({LocalServer::addressFile});
    Choose("タップしてスタート");
    Choose("戻る");
    lose(steps);
    Enter("すすまる");
    // Each path fails once and there are no doubles left in the list, so there is one リトライ for
    // each step.
    for (size_t i = 0; i < steps.size(); ++i) Choose("リトライ");
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(Reads("すすまる"));

    for (auto& step : {create, login, naming, std::string("/master/skill"), std::string("/user/info")}) {
        SCOPED_TRACE(step);
        lose({step});
        // The path without its slash names the device. With the slash, folder.path / device would
        // leave the folder, since an absolute path replaces what stands before it.
        Start(step.substr(1));
        Enter("すすまる");
        Choose("タイトルへ");
        if (step == naming) Start(naming.substr(1)); // he has had enough for today
        if (step == login) {                         // nor does a code that nobody has take his name away
            Choose("データ引継ぎ");
            Write("引継ぎID（8文字）", "WRONG123");
            Choose("決定");
            ASSERT_TRUE(Reads("引継ぎIDが間違っています。"));
            Choose("決定");
            Choose("キャンセル");
        }
        Choose("タップしてスタート");
        // If create was lost there is no account yet, so the way leads through the first windows,
        // where the name must still stand in the field. After the other losses the account exists
        // and goes straight home.
        if (step == create) {
            Choose("はじめる");
            Choose("最初から");
        } else {
            EXPECT_TRUE(IsHome());
        }
        EXPECT_TRUE(Reads("すすまる")) << "he has said it once";
    }
}

TEST_F(PlayTest, TheBackKeyAsksBeforeItEndsTheGame) {
    Key("Escape");
    ASSERT_TRUE(Reads("アプリを終了しますか？"));
    Step(20);
    Key("Escape"); // nothing more
    Choose("いいえ");
    WaitUntil([&] { return !Shows("アプリを終了しますか？"); });
    EXPECT_FALSE(Device::IsQuitting());
    Enter("すすまる");
    // The key has to be pressed while the loading screen is up, so its appearance is awaited.
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("LoadingDialog")); }));
    Key("Escape");
    EXPECT_FALSE(Shows("アプリを終了しますか？")) << "behind the loading screen";

    Start();
    Choose("タップしてスタート");
    Key("Escape");
    ASSERT_TRUE(Reads("アプリを終了しますか？"));
    const auto isLoggedIn = [&] { return std::ranges::count(ServerCalls(), "/deck/list") > 0; }; // its last call
    // Once the last call is made and nothing is on its way, the open question is all that can hold
    // the game at the title. The pause gives it time to go on wrongly.
    ASSERT_TRUE(WaitUntil(isLoggedIn) && WaitUntil([] { return !HttpWorker::IsBusy(); }));
    Pause(2);
    EXPECT_TRUE(Reachable("いいえ")) << "the game waits for the answer";
    Choose("いいえ");
    ASSERT_TRUE(IsHome());
    Key("Escape");
    EXPECT_FALSE(Shows("タイトルに戻りますか？")) << "the loading screen still covers it";

    Start();
    Key("Escape");
    Choose("はい");
    EXPECT_TRUE(WaitUntil(Device::IsQuitting));
}
