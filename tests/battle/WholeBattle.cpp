#include "harness/BattlePlayer.h"
#include "harness/BattleState.h"
#include "harness/OwnBattle.h"
#include "harness/TestGame.h"

using namespace Game;

// The same clock and the same moves make the same battle: one that comes out differently was changed by its rules. When
// that was meant, take over the number.
TEST_F(TestGame, OneBattleIsAlwaysTheSame) {
    OwnBattle field("build/bundles");
    ASSERT_TRUE(StepUntil(
        [] {
            SetNow("2019-05-20 12:00:00"); // the field draws its cards by the clock
            return bool(BattleScene::GetScene());
        },
        10000));
    uint64_t sum = 14695981039346656037u;
    int packets = 0;
    *BattleScene::onPacket += {this, [&](const std::string& packet) {
                                   ++packets;
                                   for (char letter : packet + BattleState(false) + BattleState(true))
                                       sum = (sum ^ uint8_t(letter)) * 1099511628211u;
                               }};
    ASSERT_TRUE(StepUntil([&] { return field.IsOpen(); }));
    BattlePlayer player;
    ASSERT_TRUE(StepUntil(
        [&] {
            player.Play();
            return BattleScene::GetScene()->winnerState != BattleScene::WINNER_STATE::NON;
        },
        60 * 310));
    EXPECT_GT(packets, 100);
    EXPECT_EQ(sum, 17540771071376133103u) << packets << " packets";
}
