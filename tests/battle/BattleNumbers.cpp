// What comes at the same moment does not hide the rest.
#include "battle/BattleTest.h"
#include "battle/rules/card/SpecialObject.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"

using namespace Game;
using BattleNumbers = BattleTest;

// Where the digits stand on their canvas: as wide as the text, and half as high as its line.
static Rect DigitsOf(Text& text) {
    const SceneObject &place = *text.Object(), &canvas = *Canvas::Above(place)->Object();
    const Rect own = place.Rectangle(), line = text.Layout().Bounds();
    // The layout counts y downwards from the top of the rectangle, the canvas upwards, so the line
    // is taken off the rectangle's upper edge: part 0 is the top of the line, part 1 its bottom.
    const auto at = [&](float x, float part) {
        return canvas.ToLocal(place.ToWorld(Vector3(own.x + x, own.Max().y - line.y - line.height * part)));
    };
    const auto low = at(line.x, 0.75f), high = at(line.x + line.width, 0.25f);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

static std::vector<Rect> Seen(const std::string& name) {
    std::vector<Rect> places;
    // Names are compared by their beginning, so numbered objects are found too, but "HP Text" and
    // "HPText" remain two kinds.
    for (auto& text : Scenes::FindAll<Text>())
        if (text->Object()->Name().starts_with(name)) places.push_back(DigitsOf(*text));
    return places;
}

static bool AreApart(const Rect& a, const Rect& b) {
    // A gap along one axis is enough, and edges that touch count as apart.
    return a.Max().x <= b.x || b.Max().x <= a.x || a.Max().y <= b.y || b.Max().y <= a.y;
}

TEST_F(BattleNumbers, CanAllBeRead) {
    for (const bool enemy : {false, true})
        for (const int frames : {0, 3, 18}) { // between two of them
            SCOPED_TRACE(fmt::format("{} frames, {}", frames, enemy));
            for (const int number : {1234, -567, 15432, -890, 123456, -4321}) {
                // With 0 frames the six numbers come without a step between them; with 18 they are
                // about 0.3 seconds apart.
                Step(frames);
                SpecialObject::SetEffectAttack(std::abs(number), enemy);
                SpecialObject::SetGaugeAnime(number, enemy, nullptr, 1);
                SpecialObject::SetAmplification(2, 1.5, 0.5, enemy);
            }
            Step(10);
            for (const char* kind : {"HP Text", "HPText", "Factor"}) {
                const auto places = Seen(kind);
                // With fewer than two texts the comparison of pairs below would pass without
                // comparing anything.
                EXPECT_GT(places.size(), 1u);
                for (size_t i = 0; i < places.size(); ++i) {
                    // One comparison covers both edges: from x = -300 with a width of 640 the
                    // right edge is 340, and the larger of 300 and 340 stays within 360.
                    EXPECT_LE(std::max(-places[i].x, places[i].Max().x), 360) << kind << i;
                    EXPECT_GE(places[i].y, -640) << kind << i;
                    for (size_t j = 0; j < i; ++j) EXPECT_TRUE(AreApart(places[i], places[j])) << kind << i << j;
                }
            }
            const float top = enemy ? 552 : -210; // there begins the header, and there end the player's cards
            for (auto& place : Seen("HP Text")) EXPECT_LE(place.Max().y, top);
            // Seen also finds texts of an earlier round while they exist, so the rounds are kept
            // 60 frames apart.
            Step(60);
        }
}

TEST_F(BattleNumbers, OfTheOpponentsCardsAreNotHiddenByWhatWaitsThere) {
    Play(R"(
        0    me 0 < r1_4 r3_4 r5_3
        0    foe 0 < b5
    )");
    Run(2);
    // Both corners go through the world into the canvas, so rectangles with different parents can
    // be compared. Whether the object is active plays no part: a hidden sign must keep clear as
    // well.
    const auto placeOf = [](const std::string& path) {
        const auto object = Kesh::Util::Find(Find("EnemyMonster1"), path);
        const auto& canvas = *Canvas::Above(*object)->Object();
        const auto at = [&](Vector2 corner) { return canvas.ToLocal(object->ToWorld(corner)); };
        const Vector2 low = at(object->Rectangle().Min()), high = at(object->Rectangle().Max());
        return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
    };
    const Rect card = placeOf("McParts/McParts01/McParts_num");
    for (const char* sign : {"Panel_icon/Icon_01", "Panel_icon/Icon_02", "Skill_trap/Trap", "Skill_wall/Wall"})
        EXPECT_TRUE(AreApart(card, placeOf(sign))) << sign;
}

TEST_F(BattleNumbers, ThatDecideFitIntoTheWindow) {
    Begin();
    BattleScene::GetScene()->SetDamage(1234567, true, GameSocket::DamageAttribute::NONE);
    Run(0.85);
    const auto places = Seen("Number");
    ASSERT_EQ(places.size(), 1u);
    // Between -360 and 360 there is room for 720, so a centred number of 660 leaves 30 on either
    // side.
    EXPECT_LE(places[0].width, 660); // there is a rim around it
}

TEST_F(BattleNumbers, LeaveTimeForEachSignOfACircle) {
    Play("0 me 0 < r1_1 r3_2 r5_3");
    // The names must come in the order in which the cards were dropped, half a second for each. If
    // no text stands below the effect, last stays empty and the comparison fails.
    for (const char* name : {"爆弾", "毒", "壁"}) {
        Run(0.5);
        std::string last;
        for (auto& text : Scenes::FindAll<Text>())
            if (text->Object()->IsBelow(*Find("UserObject/Effect_skill_area"))) last = *text->text;
        EXPECT_EQ(last, name);
    }
    Run(3);
    Play("0 me 0 < r1_1 r3_2 r5_3");
    // This is as much as a side's full HP, so the battle is decided while names of the circle are
    // still waiting.
    BattleScene::GetScene()->SetDamage(10000, true, GameSocket::DamageAttribute::NONE);
    Run(3);
    EXPECT_EQ(Find("UserObject/Effect_skill_area")->ChildCount(), 0u) << "the last two come too late";
}
