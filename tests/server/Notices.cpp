// What the game says to the outside without a real server: the content host's files, the form of a call, and what leads
// to the store, the web site and the support.
#include "engine/app/Settings.h"
#include "engine/net/HttpStandIn.h"
#include "engine/scene/Scenes.h"
#include "framework/util/UtilEx.h"
#include "harness/LocalServer.h"
#include "harness/TestBrowser.h"
#include "harness/TestGame.h"
#include "server/requests/UserDataManager.h"

using namespace Game;

struct Notices : TestGame {
    TestBrowser browser;

    void TearDown() override {
        // The answers are kept outside the test and would still be there for the next one.
        HttpStandIn::Clear();
        TestGame::TearDown();
    }
};

TEST_F(Notices, TheContentHostTellsWhetherToPlay) {
    Settings::Read("", {"--content-host", "http://host/"});
    // The file holds either the server's address, which gives 0, or one of three words. The words
    // are matched in lower case, so Update passes for an address. No file at all gives 1.
    const std::pair<const char*, int> files[] = {
        {"http://game/api", 0}, {"maintenance", 2}, {"update", 3}, {"serviceend", 4}, {"Update", 0}, {nullptr, 1}};
    for (auto& [text, expected] : files) {
        HttpStandIn::Set(LocalServer::addressFile, {.status = text ? 200 : 404, .body = text ? text : ""});
        if (!text) Expect("ロード失敗");
        // No result is negative, so -1 stands for no answer yet.
        int result = -1;
        ServerApiManager::Get()->StartRoutine(
            ServerApiManager::GetServerUrl({this, [&](int number) { result = number; }}));
        EXPECT_TRUE(StepUntil([&] { return result >= 0; }));
        EXPECT_EQ(result, expected) << (text ? text : "none");
    }
}

TEST_F(Notices, ARetrySendsTheSameTextAgain) {
    std::vector<HttpRequest::Form> forms;
    const auto answer = [&](const HttpStandIn::Call& call) {
        forms.push_back(call.form);
        // A 500 makes the client ask whether to try again, which the loop below needs.
        return HttpStandIn::Answer{.status = 500};
    };
    HttpStandIn::Set("/with", answer);
    HttpStandIn::Set("/without", answer);
    ServerApiManager::RequestApi<ServerApiResponseBase>(
        "http://game/with", "common key", "session", "a=月 &b=%", false);
    // Two taps on Yes make three calls to /with, and the question after the third is left open.
    // The number of forms is awaited along with the dialog, so that the closing dialog of the last
    // round isn't taken for the next.
    for (size_t attempt : {1, 2}) {
        ASSERT_TRUE(StepUntil([&] { return forms.size() == attempt && Scenes::Find("TitleCommonConfirmDialog"); }));
        Step(20);
        Tap("Buttons/Yes");
        Step(20);
    }
    ServerApiManager::RequestApi<ServerApiResponseBase>("http://game/without", "common key", "session", "", true);
    Step(5);

    Lumo::LumoAes aes;
    aes.SetKey("common key");
    ASSERT_EQ(forms.size(), 4u);
    ASSERT_EQ(forms[0].size(), 2u);
    EXPECT_EQ(forms[0][0], (std::pair<std::string, std::string>("key", "session")));
    EXPECT_EQ(forms[0][1].first, "e");
    // Signs outside ASCII, spaces and percent signs are escaped, while = and & stay, since they
    // divide the fields.
    EXPECT_EQ(aes.Decrypt(forms[0][1].second), "a=%E6%9C%88%20&b=%25");
    // Compares the encrypted text itself, so a retry may not encode or encrypt anew with another
    // result.
    EXPECT_EQ(forms[1], forms[0]);
    // An empty text leaves the field e out altogether.
    EXPECT_EQ(forms[3], (HttpRequest::Form{{"key", "session"}}));
}

// Each of these calls waits for the one before it. Players feel every frame between them at each change of screen.
TEST_F(Notices, TheNextCallGoesOutInTheFrameOfTheAnswer) {
    Settings::Read("", {"--content-host", "http://host"});
    HttpStandIn::Set(LocalServer::addressFile, {.body = "http://game"});
    const auto player = UserDataManager::Get();
    player->StartRoutine(ServerApiManager::GetServerUrl(nullptr));
    Step(5);

    Lumo::LumoAes aes;
    aes.SetKey(""); // before the login
    const std::string reply = R"({"client_code":"0","data":")" + aes.Encrypt("{}") + R"("})";
    const char* const paths[] = {"/user/info", "/user/title/list", "/charcard/list", "/deck/list"};
    for (const char* path : paths) HttpStandIn::Set(path, {.body = reply});
    bool isWhole = false;
    player->StartRoutine(player->RequestAllUserData({this, [&](bool success) { isWhole = success; }}));
    // Four calls get four frames. One idle frame between two of them would leave isWhole false.
    Step(std::size(paths));
    EXPECT_TRUE(isWhole);
}

TEST_F(Notices, TheStoreIsAWebPage) {
    Settings::Read("", {"--content-host", "http://host"});
    ServerApiManager::OpenTitleAppUpdateDialog();
    Step(20);
    // The first four aren't web addresses and must open nothing. The last has line breaks and a
    // space around it, as a text file may bring them, and they are cut off.
    for (const char* address : {"--help", "file:///etc/passwd", "mailto:a@b", "", "\n https://store.example/game\n"}) {
        HttpStandIn::Set("/version_url/Android/storeurl.txt", {.body = address});
        // Can be tapped again for each address because the dialog doesn't close.
        Tap("AppUpdateDialog/Window/Buttons/Yes");
        Step(20);
    }
    EXPECT_EQ(browser.Opened(), "https://store.example/game") << "and nothing before it";
    EXPECT_TRUE(Scenes::Find("AppUpdateDialog")) << "stays";
}

TEST_F(Notices, MaintenanceLeadsToTheWebSite) {
    ServerApiManager::OpenTitleMaintenanceDialog();
    Step(20);
    Tap("Links/Website");
    EXPECT_EQ(browser.Opened(), "https://gloamrift.example/");
    Step(20);
    Tap("Links/SocialMedia");
    EXPECT_EQ(browser.Opened(), "https://social.example/gloamrift");
    EXPECT_TRUE(Scenes::Find("MaintenanceDialog"));
}

TEST_F(Notices, MailsNameTheAccount) {
    // An unescaped & would start another field of the mail link and cut the account off, so both
    // mails have to carry it as %26.
    const auto account = "a&b=c\n";
    Kesh::UtilEx::OpenMailer(account);
    const std::string inquiry = browser.Opened();
    EXPECT_TRUE(inquiry.starts_with("mailto:support@gloamrift.example?subject=%E3%80%90Gloamrift%E3%80%91")) << inquiry;
    EXPECT_NE(inquiry.find("ID%5D%20a%26b%3Dc%0A"), inquiry.npos) << inquiry;
    EXPECT_NE(inquiry.find("%5BApp_ver%5D%20" + Device::VersionName() + "%0A"), inquiry.npos) << inquiry;
    Kesh::UtilEx::OpenRefundMailer(account);
    const std::string refund = browser.Opened();
    EXPECT_NE(refund.find("%E3%83%A6%E3%83%BC%E3%82%B6ID%5D%20a%26b%3Dc%0A"), refund.npos) << refund;
}
