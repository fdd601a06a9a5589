// Where a hand card falls, and how it gets there.
#include "battle/rules/card/BattleCardGround.h"
#include "engine/draw/Canvas.h"
#include "harness/SceneTest.h"

using namespace Game;

struct DropPlaces : SceneTest {
    Ref<BattleCardGround> ground;

    void SetUp() override {
        SceneTest::SetUp();
        const auto canvas = SceneObject::Make("Canvas");
        canvas->Add<Canvas>();
        for (int no = 1; no <= 5; ++no) {
            const auto place = SceneObject::Make("CardSetBase" + std::to_string(no), canvas);
            // The places lie at x = -280, -140, 0, 140 and 280, and CardSetBase1 has the ID 0.
            place->SetPosition(Vector2(float(no - 3) * 140, -144));
            const auto guide = SceneObject::Make("Guide_effect", place);
            SceneObject::Make("Circle_effect", guide);
            SceneObject::Make("Arrow_effect", guide);
        }
        ground = SceneObject::Make("CardSet", canvas)->Add<BattleCardGround>();
    }
};

// The line from the hand through the present point is followed down to y = -144. From 170, 70 to
// 135, 50 it goes 35 to the left for 20 down, so after 214 down it is at x = -204.5, closest to
// -140, which is place 1. Below the places only the present point counts: 80 is closer to 140, and
// 60 to 0.
TEST_F(DropPlaces, ADragPointsAtOneAndPassesOverAnother) {
    const Vector2 hand(170, 70);
    struct {
        Vector2 now;
        int place;
        const char* why;
    } const cases[] = {
        {{170, 30}, 3, "straight down"},
        {{135, 50}, 1, "a short flick to the left, though the fourth place is nearer"},
        {{80, 30}, 0, "further to the left"},
        {{80, -150}, 3, "below the places the nearest one counts"},
        {{60, -150}, 2, "which may be another"},
        {{900, -150}, 4, "there is no place further out"},
    };
    for (auto& [now, place, why] : cases)
        EXPECT_EQ(ground->GetCardDistance(hand, now).front().cardGroundID, place) << why;
    // Begun at the height of the places themselves, no line leads to any of them.
    EXPECT_EQ(ground->GetCardDistance(Vector2(0, -144), Vector2(0, -140)).size(), 5u);
}
