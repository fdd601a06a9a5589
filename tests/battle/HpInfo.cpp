/*
 * Takes one HpInfo through damage and healing, and compares its value, text and bar after each
 * change.
 */
#include "battle/rules/unit/HpInfo.h"
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"
#include "framework/util/Util.h"
#include "harness/TestGame.h"

using Kesh::Util;

TEST_F(TestGame, HpStayWithinTheirLimits) {
    auto hp = Util::ResourceInstantiate<Game::HpInfo>("Battle/Hp");
    hp->InitHpInfo(1000, 700);
    struct Change {
        int damage, left;
        const char* shown;
    };
    // Negative damage heals, and each change starts from the one before: 700 falls to 600, rises
    // to 640, then 1140 is cut to 1000 and -200 to 0.
    for (auto [damage, left, shown] : {Change{100, 600, "600"}, {-40, 640, "640"}, {-500, 1000, "1,000"},
             {1200, 0, "0"}, {0, 0, "0"}, {-1, 1, "1"}}) {
        EXPECT_EQ(hp->SetUserDamage(damage), left);
        EXPECT_EQ(hp->GetCurrentLife(), left);
        // The value is right at once, but text and bar are read after a frame.
        Step();
        EXPECT_EQ(*Util::FindAndGetComponent<Text>(hp->Object(), "HP_num")->text, shown);
        EXPECT_EQ(Util::FindAndGetComponent<Slider>(hp->Object(), "HP Silder")->Value(), float(left) / 1000);
    }
    hp->InitHpInfo(0, 0); // a side without units
    EXPECT_EQ(hp->SetUserDamage(100), 0);
}
