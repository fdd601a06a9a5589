// From a new device to a player with all data, and what can go wrong on that road.
#include "harness/ClientTest.h"
#include "server/masters/MasterDataManager.h"
#include "server/save/UserSaveData.h"

using namespace Game;
using testing::ElementsAre;

TEST_F(ClientTest, NetworkLostAnywhereOnTheRoad) {
    bool isWhole = false;
    // Clears the whole save and stores it empty, so that a run begins without an account and has
    // to create one first. The manager is asked for in here because the loop below destroys it
    // before a run, and a pointer taken outside would be stale.
    const auto start = [&] {
        isWhole = false;
        UserSaveData::Get() = {};
        UserSaveData::Get().SaveUserLoginData(); // a new device
        auto manager = ServerApiManager::Get();
        return manager->StartRoutine(manager->TestLoginAndGetData({this, [&] { isWhole = true; }}));
    };
    auto running = start();
    ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
    ASSERT_TRUE(isWhole);
    EXPECT_FALSE(UserDataManager::Get()->GetUserCharacterList().empty());
    EXPECT_FALSE(MasterDataManager::Get()->masterSkillTextList.empty());
    // The undisturbed run is the measure for the loop below, so the order of the calls counts as
    // much as their names.
    const auto road = ServerCalls();
    ASSERT_THAT(road, ElementsAre("/user/create/android", "/user/login/android", "/master/setting", "/master/article",
                          "/master/usertitle", "/master/item", "/master/skill", "/master/skilleffect",
                          "/master/skilllevelup", "/master/charactercard", "/master/evolutionitem", "/master/userlevel",
                          "/master/classsetting", "/user/info", "/user/title/list", "/charcard/list", "/deck/list"));

    for (size_t lost = 0; lost < road.size(); ++lost) {
        for (const bool again : {true, false}) {
            SCOPED_TRACE(road[lost] + (again ? " again" : " given up"));
            ServerApiManager::DestroyManager();
            Step();
            // The failure is set for the next call to this path. A repeat gets its usual answer,
            // which lets the run go on after "Yes".
            server.Change(R"({"next": {")" + road[lost] + R"(": {"status": 0}}})");
            running = start();
            ASSERT_TRUE(Answer(again ? "Yes" : "No"));
            ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
            EXPECT_EQ(HasReturnedToTitle(), !again);

            // With the loss at index 1, "Yes" gives create, login, login, setting and so on, while
            // "No" ends the list after create and login.
            auto calls = road;
            if (again)
                calls.insert(calls.begin() + long(lost), road[lost]);
            else
                calls.resize(lost + 1);
            EXPECT_EQ(ServerCalls(), calls);
            EXPECT_EQ(isWhole, again);
        }
    }
}

TEST_F(ClientTest, ATransferCodeMovesTheAccount) {
    Enter();
    auto player = UserDataManager::Get();
    // Taken before the move, as the create below gives the device another _uuid.
    const std::string account = UserSaveData::Get().userUniqueName, oldDevice = player->_uuid;
    std::string passCode, result;
    Run(player->RequestPassCode({this, [&](bool, const std::string& text) { passCode = text; }}));
    const auto create = [&](const std::string& typed) {
        Run(player->RequestUserCreate(typed, Action(this, [&](const std::shared_ptr<ServerApiData>& call) {
            // Client code and account name go into one string, so one comparison checks both:
            // "250" is code 250 with no name behind it.
            result = std::string(call->ClientCode()) + call->Data<UserCreateResponse>()->user_unique_name;
        })));
        return result;
    };
    EXPECT_EQ(create("a&uuid=1"), "250") << "arrives as one value, which is a wrong code";
    EXPECT_EQ(create(passCode), "0" + account);
    EXPECT_NE(player->_uuid, oldDevice);
}

TEST_F(ClientTest, WithoutAnAccountThereIsNoLogin) {
    bool isCalled = false;
    // The routine has to come to its end without sending anything and without calling back.
    Run(UserDataManager::Get()->RequestUserLogin(
        {this, [&](const std::shared_ptr<ServerApiData>&) { isCalled = true; }}));
    EXPECT_FALSE(isCalled);
    EXPECT_THAT(ServerCalls(), testing::IsEmpty());
}
