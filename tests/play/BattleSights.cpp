// What a player is told in a battle: which cards go on with his circles, and what a skill does, in words and voices.
#include "BattleField.h"
#include "app/scene/SceneBaseTask.h"
#include "battle/scene/BattleVoice.h"
#include "battle/scene/Typography.h"
#include "engine/draw/Image.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/util/Util.h"
#include "harness/BattleStage.h"

using namespace Game;
using Kesh::Util;

namespace {
struct BattleSights : BattleField {
    void SetUp() override {
        BattleField::SetUp();
        const std::vector<BattleStage::Member> units{
            {"ポルカ", 40}, {"ルネッタ+", 62}, {"ミルカ", 40}, {"ホムラ", 40}, {"ミスズ", 40}};
        BattleStage::Take({"", units});
        BattleStage::Meet({"", units}, 1);
        WaitForOpening();
    }

    static Shared<Sprite> NumberOf(int no) {
        return Battle()->task->assetResourceManager->GetAsset<Sprite>(Format("ID_MC_HINT_{0}", no), "default");
    }
    // "891r": the numbers and the colours that are hinted at.
    static std::string Hint(int pos) {
        std::string told;
        for (auto name : {"3Hint01", "3Hint02", "4Hint03"}) {
            const auto hint = Util::Find(BattleScene::Unit(pos, false)->Object(), Format("{0}/NextHint", name));
            for (auto& image : hint->GetAllBelow<Image>())
                for (int no = 1; no <= 9; ++no)
                    if (image->sprite.Get() == NumberOf(no)) told += std::to_string(no);
            for (int colour = 1; colour <= 5; ++colour)
                if (Util::Find(hint, Format("Next_color/{0}", colour))->IsActiveSelf()) told += "rbygp"[colour - 1];
        }
        return told;
    }

    void HintAtCards();
    void TellWhatSkillsDo();
    void PointAsWordsSay();
    void LetEverybodySpeak();
};

void BattleSights::HintAtCards() {
    struct Case {
        int pos;
        std::vector<std::string> cards;
        const char* hint;
    };
    for (auto& [pos, cards, hint] : std::vector<Case>{
             {0, {"r_9_0"}, "891r"},                // one more or less, the same, or any of this colour
             {2, {"r_4_0", "b_5_0"}, "6"},          // goes on as it began
             {3, {"r_1_0", "b_9_0"}, "8"},          // around the end too
             {4, {"b_4_0", "b_4_0"}, "4b"},         // there are two ways
             {0, {"r_4_0"}, "r"},                   // the colour alone joins them
             {1, {"r_3_0", "g_4_0", "b_5_0"}, "6"}, // a hand of four
         }) {
        BattleStage::Lay(pos, false, cards);
        Step(30);
        EXPECT_EQ(Hint(pos), hint) << testing::PrintToString(cards);
    }
    BattleStage::Lay(4, false, {"b_4_0"});
    EXPECT_EQ(Hint(4), "") << "the circle is complete";
}

void BattleSights::TellWhatSkillsDo() {
    using enum SkillBase::SKILL_ID;
    Step(90); // the last circle has fired one
    Typography::SetTypoItem(ACTIVE_HEAL2, 2, false, nullptr);
    Typography::SetTypoItem(ACTIVE_PROBABILITYUP7, 3, true, nullptr);
    Step(20);
    EXPECT_TRUE(Shows("HP回復"));
    EXPECT_TRUE(Shows("特殊カードアップ"));
    Typography::SetTypoItem(ACTIVE_COUNTER1, 2, false, nullptr);
    Typography::SetTypoItem(PASSIVE_HEAL2, 2, true, nullptr); // acts from the start
    Step(20);
    EXPECT_TRUE(Shows("HP回復")) << "he still reads it";
    EXPECT_FALSE(Shows("反撃")) << "there is room for one";
    Step(10);
    EXPECT_FALSE(Shows("HP回復"));
    EXPECT_TRUE(Shows("反撃"));
    EXPECT_TRUE(Shows("特殊カードアップ"));
    Step(90);
    EXPECT_FALSE(Shows("反撃"));

    Typography::SetTypoItem(ACTIVE_HEAL2, 2, false, nullptr);
    Battle()->CutinSkillAnime(1, 2, false, nullptr);
    Typography::SetTypoItem(ACTIVE_COUNTER1, 2, false, nullptr); // by another unit
    Step(20);
    EXPECT_TRUE(Shows("HP回復") && Shows("反撃")) << "a cut-in keeps its own words";
    Step(90);
    EXPECT_FALSE(Shows("HP回復") || Shows("反撃"));
}

// Beside the words of a skill: 1 when the arrows point up.
static int WayOf(const char* side) {
    for (auto& image : Util::Find(BattleScene::GetScene()->SkillCanvas, side)->GetAllBelow<Image>())
        if (image->Object()->Name() == "Left" && image->IsActiveAndEnabled()) {
            const auto& arrow = *image->Object();
            const bool isTurned = arrow.ToWorld(Vector2(0, 1)).y < arrow.ToWorld(Vector2()).y;
            return (image->sprite.Get() == Resources::Load<Sprite>("Battle/Field/ArrowUp")) != isTurned ? 1 : -1;
        }
    return 0;
}

void BattleSights::PointAsWordsSay() {
    using enum SkillBase::SKILL_ID;
    for (auto [kind, own, other] : {std::tuple(ACTIVE_ATTACKUP1, 1, 1), {ACTIVE_HEAL1, 1, 1},
             {ACTIVE_ATTACKDOWN1, -1, -1}, {ACTIVE_COUNTER1, 1, -1}}) { // the last says nothing of a way
        for (const bool enemy : {false, true}) Typography::SetTypoItem(kind, 2, enemy, nullptr);
        Step(20);
        EXPECT_EQ(WayOf("User"), own) << int(kind);
        EXPECT_EQ(WayOf("Enemy"), other) << int(kind);
        Step(90);
    }
}

void BattleSights::LetEverybodySpeak() {
    for (int pos = 0; pos < 5; ++pos)
        for (bool enemy : {false, true})
            for (bool skill : {false, true}) EXPECT_GE(BattleVoice::PlayAttackVoice(pos, enemy, skill), 0) << pos;
    for (int line : {3, 4, 5}) EXPECT_GE(BattleVoice::PlayWitchVoice(line), 0) << line;
    EXPECT_GE(BattleVoice::PlayCombinationVoice({1, 3}, false), 0);
    EXPECT_EQ(BattleVoice::PlayCombinationVoice({}, false), -1);

    const int first = BattleVoice::Random(2, 5); // they take turns
    for (int i = 1; i < 7; ++i) EXPECT_EQ(BattleVoice::Random(2, 5), 2 + (first - 2 + i) % 3);
    EXPECT_EQ(BattleVoice::Random(2, 3), 2);

    Battle()->ExitGame(true);
    EXPECT_EQ(BattleVoice::PlayWitchVoice(4), -1) << "the player is on his way to the next screen";
}
} // namespace

TEST_F(BattleSights, TellEnough) { // on one field: it takes a while to get there
    HintAtCards();
    TellWhatSkillsDo();
    PointAsWordsSay();
    LetEverybodySpeak();
}
