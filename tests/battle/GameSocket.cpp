/*
 * Sends moves through a GameSocket without a connection and reads what it hands back to its own
 * callback. Outside a network match, moves return inside a "json" packet with the name of their
 * sender, which Move opens, while the end of the time returns bare. The other tests check how a
 * command is read from a raw packet, and how the battle result, which is shared by all sockets,
 * judges a quest.
 */
#include "server/battle/GameSocket.h"
#include "app/scene/Root.h"
#include "harness/TestGame.h"
#include "server/battle/GameSocketResults.h"
#include "server/records/quest/QuestSendData.h"
#include "server/save/UserSaveData.h"

#include <gmock/gmock.h>

using namespace Game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct GameSocketTest : TestGame {
    std::vector<std::string> received;
    // Has to stay behind the list that its callback writes to, so that the list is built before it
    // and destroyed after it.
    GameSocket socket{{this, [this](const std::string& text, Action<>) { received.push_back(text); }}, nullptr};

    void SetUp() override { UserSaveData::Get().userUniqueName = "me"; }

    // The last move, which came back inside a "json" packet.
    template <class Packet> Packet Move(const std::string& sender) {
        // Throws if nothing came back. It reads the first packet and drops the rest, so each send
        // needs its own call.
        const auto outer = FromJson<GameSocket::RecvDataJson>(received.at(0));
        EXPECT_EQ(outer.command, "json");
        EXPECT_EQ(outer.user_unique_name, sender);
        received.clear();
        return FromJson<Packet>(outer.json);
    }
};
} // namespace

TEST_F(GameSocketTest, MovesComeBackWithTheNameOfTheirSide) {
    // The last argument is the player: 0 is this side and returns under its name, -1 is the other
    // one and returns with an empty name.
    socket.SendAttack(2, 150, 1, {1200, 900}, 0);
    auto own = Move<GameSocket::SendDataAttack>("me");
    EXPECT_EQ(own.command, "attack");
    EXPECT_EQ(own.damage, 150);
    EXPECT_THAT(own.param, ElementsAre(1200, 900));

    socket.SendAttack(2, 150, 1, {}, -1);
    auto other = Move<GameSocket::SendDataAttack>("");
    EXPECT_EQ(other.player_no, -1);
    EXPECT_THAT(other.param, IsEmpty());

    socket.SendDeckCard(1, "r_7_0", -1);
    // Unlike an attack, this packet doesn't keep the -1; only the empty sender tells the side.
    EXPECT_EQ(Move<GameSocket::PacketDataDeckCard>("").player_no, 0);
    socket.SendDelayStart();
    EXPECT_EQ(Move<GameSocket::ClientDataBase>("me").command, "delay_start");
}

TEST_F(GameSocketTest, TimeUpComesBackPlainAndNothingElseDoes) {
    socket.SendTimeSync(299);
    socket.SendReady();
    socket.SendGroundCard(1, "r_7_0");
    EXPECT_THAT(received, IsEmpty());
    socket.SendTimeUp();
    ASSERT_EQ(received.size(), 1u);
    EXPECT_EQ(GameSocket::GetRecvCommand(received[0]), "timeup");
}

TEST_F(GameSocketTest, AMatchSendsOnlyToItsServer) {
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING;
    socket.SendAttack(2, 150, 1, {}, 0);
    socket.SendTimeUp();
    socket.SendDelayStart();
    EXPECT_THAT(received, IsEmpty()); // it is not connected
}

TEST_F(GameSocketTest, ReadsTheCommandOfWhatWasNotRefused) {
    const std::pair<std::string, std::optional<std::string>> packets[] = {{R"({"command": "skill"})", "skill"},
        {R"({"command": "skill", "result": "Ok"})", "skill"},
        {R"({"command": "skill", "result": "InvalidOperation"})", ""},
        {R"({"command": "login", "result": "InvalidOperation"})", "login"}, {"{}", ""}};
    // A refusal blanks the command, except that of a login.
    for (auto& [text, command] : packets) EXPECT_EQ(GameSocket::GetRecvCommand(text), command) << text;
    EXPECT_ANY_THROW(GameSocket::GetRecvCommand("{\"command\": "));
    // Only the broken packet is reported, neither the refused ones nor the empty one.
    EXPECT_EQ(Reports().size(), 1u);
}

TEST_F(GameSocketTest, JudgesAWonQuestByItsConditions) {
    auto quest = std::make_shared<QuestSendData>();
    quest->questSectionData = std::make_shared<QuestSectionData>();
    // The first is a limit, which 95 keeps within 120. The others are goals: 600 reaches 500, but
    // 2 falls short of 3.
    quest->questSectionData->completeCondition = {120, 500, 3};
    auto result = *GameSocket::battleResultData;
    result->state = GameSocket::BattleState::LOSE;
    result->SetCondition(quest, 95, 600, 2);
    EXPECT_EQ(result->battleCondition->complete_condition1, 0);
    result->state = GameSocket::BattleState::WIN;
    result->SetCondition(quest, 95, 600, 2);
    EXPECT_EQ(result->battleCondition->complete_condition1, 95);
    EXPECT_EQ(result->battleCondition->complete1_clear, 1);
    EXPECT_EQ(result->battleCondition->complete2_clear, 1);
    EXPECT_EQ(result->battleCondition->complete_condition3, 2);
    EXPECT_EQ(result->battleCondition->complete3_clear, 0);

    // The result is static and outlives its socket, so a new socket has to reset it.
    GameSocket next(nullptr, nullptr);
    EXPECT_EQ((*GameSocket::battleResultData)->state, GameSocket::BattleState::NONE);
}
