// What leads out of the game: the store, the web site and the support mails.
#include "engine/app/Settings.h"
#include "engine/net/HttpStandIn.h"
#include "engine/scene/Scenes.h"
#include "framework/util/UtilEx.h"
#include "harness/TestBrowser.h"
#include "harness/TestGame.h"
#include "server/api/ServerApiManager.h"
#include "server/save/UserSaveData.h"

using namespace Game;

struct Notices : TestGame {
    TestBrowser browser;

    void TearDown() override {
        HttpStandIn::Clear();
        TestGame::TearDown();
    }
};

TEST_F(Notices, TheStoreIsAWebPage) {
    Settings::Read("", {"--content-host", "http://host"});
    ServerApiManager::OpenTitleAppUpdateDialog();
    Step(20);
    for (const char* address : {"--help", "file:///etc/passwd", "mailto:a@b", "", "\n https://store.example/game\n"}) {
        HttpStandIn::Set("/version_url/Android/storeurl.txt", {.body = address});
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
    EXPECT_EQ(browser.Opened(), "https://ninefold.example/");
    Step(20);
    Tap("Links/SocialMedia");
    EXPECT_EQ(browser.Opened(), "https://social.example/ninefold");
    EXPECT_TRUE(Scenes::Find("MaintenanceDialog"));
}

TEST_F(Notices, MailsNameTheAccount) {
    UserSaveData::Get().userUniqueName = "a&b=c\n";
    Kesh::UtilEx::OpenMailer();
    const std::string inquiry = browser.Opened();
    EXPECT_TRUE(inquiry.starts_with("mailto:support@ninefold.example?subject=%E3%80%90Gloamrift%E3%80%91")) << inquiry;
    EXPECT_NE(inquiry.find("ID%5D%20a%26b%3Dc%0A"), inquiry.npos) << inquiry;
    EXPECT_NE(inquiry.find("%5BApp_ver%5D%201.2.4%0A"), inquiry.npos) << inquiry;
    Kesh::UtilEx::OpenRefundMailer();
    const std::string refund = browser.Opened();
    EXPECT_NE(refund.find("%E3%83%A6%E3%83%BC%E3%82%B6ID%5D%20a%26b%3Dc%0A"), refund.npos) << refund;
}
