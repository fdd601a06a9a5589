// From a new device to a player with all data, and what can go wrong on that road.
#include "ClientTest.h"
#include "server/save/UserSaveData.h"

using namespace Game;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

// What the title does. True when it got to the end.
static Routine Road(bool& isWhole) {
    auto player = UserDataManager::Get();
    bool success = false;
    const auto read = [&success](const std::shared_ptr<ServerApiData>& call) { success = call->ClientCode() == "0"; };
    isWhole = false;
    co_await player->RequestUserCreate("", [&](const std::shared_ptr<ServerApiData>& call) {
        read(call);
        if (!success) return;
        UserSaveData::Get().uuid = player->_uuid;
        UserSaveData::Get().userUniqueName = call->Data<UserCreateResponse>()->user_unique_name;
        UserSaveData::Get().SaveUserLoginData();
    });
    if (success) co_await player->RequestUserLogin(read);
    if (success) co_await player->RequestAllUserData([&](bool answered) { success = answered; });
    isWhole = success;
}

TEST_F(ClientTest, NetworkLostAnywhereOnTheRoad) {
    bool isWhole = false;
    Run(Road(isWhole));
    ASSERT_TRUE(isWhole);
    const auto road = ServerCalls();
    ASSERT_THAT(road, ElementsAre("/user/create/android", "/user/login/android", "/user/info", "/user/title/list",
                          "/charcard/list", "/deck/list"));
    EXPECT_FALSE(UserDataManager::Get()->GetUserCharacterList().empty());

    for (size_t lost = 0; lost < road.size(); ++lost) {
        for (const bool again : {true, false}) {
            SCOPED_TRACE(road[lost] + (again ? " again" : " given up"));
            ServerApiManager::DestroyManager();
            Step();
            server.Change(R"({"next": {")" + road[lost] + R"(": {"status": 500}}})");
            const int titles = TitleCount();
            auto running = ServerApiManager::Get()->StartRoutine(Road(isWhole));
            ASSERT_TRUE(Answer(again ? "Yes" : "No"));
            ASSERT_TRUE(WaitUntil([&] { return running.IsOver(); }));
            Step(30);

            auto calls = road;
            if (again)
                calls.insert(calls.begin() + long(lost), road[lost]);
            else
                calls.resize(lost + 1);
            EXPECT_EQ(ServerCalls(), calls);
            EXPECT_EQ(isWhole, again);
            EXPECT_EQ(TitleCount() - titles, again ? 0 : 1);
        }
    }
}
