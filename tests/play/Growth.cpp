// Units grow and leave: training, skill up, evolution and sale.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/draw/SceneWalk.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/ScrollView.h"
#include "server/api/ServerApiManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/AlbumListData.h"
#include "ui/sound/SoundUISE.h"
#include "units/detail/HomeUnitDetailScene.h"
#include "units/enhance/HomeUnitMenuScene.h"

using namespace Game;

namespace {
// Choose and Push wait after each tap until the screen has settled and 30 more steps have passed,
// so the tests read panels that have come to rest. PlayTest::Choose is called by its full name
// where the moment right after a tap counts. Figures, Gold and Units are read anew at each call,
// so a test saves them before the action that changes them.
struct GrowthTest : PlayTest {
    void Choose(const std::string& words) {
        PlayTest::Choose(words);
        Settle();
        Step(30);
    }
    void Push(const std::string& object) {
        Tap(object);
        Settle();
        Step(30);
    }
    // The number is set before Enter, so that the player begins with these units. With 0 he still
    // has the few that he starts with.
    void EnterWith(int moreUnits) {
        server.Change(R"({"debug_paths": true, "start_units": )" + std::to_string(moreUnits) + "}");
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    // Anything, without playing for it.
    void Give(const std::string& path, const std::string& query) {
        // Calls the server's debug paths with the player's own keys. The client doesn't learn of
        // the gift from this answer, so the user's info is fetched afterwards. A given unit shows
        // up in the player's list once that list is requested, by the test or by the unit menu as
        // it opens.
        const auto& login = *UserDataManager::Get()->userLoginData;
        const auto call = ServerApiManager::RequestApi<ServerApiResponseBase>(
            "/debug/" + path, login.commonKey, login.sessionKey, query, true);
        ASSERT_TRUE(WaitUntil([&] { return call->isDone; }));
        ASSERT_EQ(call->ClientCode(), "0");
        Run(UserDataManager::Get()->RequestUserInfo(nullptr));
    }
    // The mode is the text on a button of the unit menu, such as 強化 for training, 鍛錬 for skills or
    // 売却 for sale.
    void OpenGrowth(const std::string& mode) {
        Choose("契約者");
        ASSERT_TRUE(Reads("契約者一覧"));
        Choose(mode);
    }

    // ---- the list that is open
    static std::vector<Ref<UnitIcon>> Icons() {
        // Unit icons also stand in other places, such as the materials of a training. Those in a
        // list are told by the name of their parent, and sorting by iconIdx makes front() the
        // first one, whatever order FindAll gives.
        auto icons = Scenes::FindAll<UnitIcon>();
        std::erase_if(icons, [](auto& icon) { return icon->Object()->Parent()->Name() != "Icons"; });
        std::ranges::sort(icons, {}, [](auto& icon) { return icon->iconIdx; });
        return icons;
    }
    // The first of that kind in the list's order, or null if there is none, which ChooseUnit
    // checks before it taps.
    static Ref<UnitIcon> Icon(int kind) {
        for (auto& icon : Icons())
            if (icon->Status.masterCharacterId == kind) return icon;
        return nullptr;
    }
    void ChooseUnit(int kind) {
        ASSERT_TRUE(Icon(kind)) << kind;
        Tap(*Icon(kind)->Object());
        Settle();
        Step(30);
    }
    // Taps in the list's order and passes over icons with a tag. The tag is looked at before the
    // count goes down, so a skipped icon uses up nothing: with a count of 2 and the icons tagged,
    // free, free, the second and third are tapped. If the free ones run out, it ends without a
    // failure, so the tests check the number chosen on the screen.
    void ChooseMany(int count) {
        for (auto& icon : Icons()) {
            if (icon->protectionTag != UnitIcon::ProtectionTag::NONE) continue;
            if (count-- <= 0) return;
            Tap(*icon->Object());
            Step(8);
        }
    }
    // The counterpart of ChooseMany: taps just those that it passes over, to show that such taps
    // change nothing.
    void TapThoseWithTags() {
        for (auto& icon : Icons()) {
            if (icon->protectionTag == UnitIcon::ProtectionTag::NONE) continue;
            Tap(*icon->Object());
            Step(8);
        }
    }
    // ---- a presentation
    void Confirm() {
        // Succeeds if the server agrees, for a refusal brings no presentation and the wait for
        // EffectSkip would fail. Tests of a refusal therefore press Yes themselves.
        Push("Buttons/Yes");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("EffectSkip")); }));
        Step(10);
        Tap("EffectSkip");
    }
    // Goes through what is drawn instead of looking for the object, since a figure can exist and
    // still be faded out. One graphic with an alpha above 0.9 is enough, and |= keeps that hit
    // while the walk goes on.
    static bool IsUnitSeen() {
        bool isSeen = false;
        const auto look = [&](Graphic& graphic, const View& view) {
            isSeen |= graphic.Object()->Path().ends_with("Figure/Place/Frame/Unit") && view.alpha > 0.9f;
        };
        for (auto& root : SceneWalk::Roots()) SceneWalk::Through(root, Screen::Size(), look);
        return isSeen;
    }
    static long LevelsHeard() { // at this moment
        return std::ranges::count_if(Scenes::FindAll<SoundSource>(),
            [](auto& source) { return source->IsPlaying() && source->clip == SoundUISE::Get()->GetSe(SEID::LV_UP); });
    }
    void SkipResult() {
        // The unit is looked for in each round of the wait, so a gap between the presentation and
        // the result is noticed even if it is short. The first failure ends the wait.
        ASSERT_TRUE(WaitUntil([] {
            EXPECT_TRUE(IsUnitSeen()) << "it stays while its presentation makes way for the result";
            return HasFailure() || Scenes::Find("ResultSkip");
        }));
        Step(20);
        EXPECT_LE(LevelsHeard(), 1) << "together they would only be a noise";
        Tap("ResultSkip");
        ASSERT_TRUE(WaitUntil([] { return !Scenes::Find("ResultSkip"); }));
        Step(20);
    }
    // Takes the number of units that must be left after the action. It is compared as soon as the
    // next panel can be read, before the extra steps, so the player's list has to be up to date by
    // then.
    void CloseResult(size_t unitsThen) {
        Choose("とじる");
        ASSERT_TRUE(Reads("もどる")); // as soon as the next panel is there
        EXPECT_EQ(Units(), unitsThen);
        Step(30);
    }
    // ---- evolution
    // One that has learnt all it can.
    static UserCharacterCardData FullyGrown() {
        // Returns a copy, so that its experience and kind stay as they were while the player's own
        // record changes. The tests start with 300 units to have one that fits.
        for (auto& each : UserDataManager::Get()->GetUserCharacterList())
            if (each->IsLevelMax() && each->GetMasterCharacterData()->nextEvolutionId > 0) return *each;
        throw FatalError("nobody can evolve");
    }
    static const MasterEvolutionItemTable& NeedsOf(const UserCharacterCardData& unit) {
        return *MasterDataManager::GetEvolutionItemTable(unit.GetMasterCharacterData()->evolutionItemTableId);
    }
    void GiveWhatEvolutionNeeds(const UserCharacterCardData& unit) {
        // Numbers and items belong together by their index. A place whose item id isn't above 0 is
        // empty and asks for nothing.
        const auto& needs = NeedsOf(unit);
        for (size_t i = 0; i < needs.itemId.size(); ++i)
            if (needs.itemId[i] > 0)
                Give("item", Format("item_id={0}&item_num={1}", needs.itemId[i], needs.itemNum[i]));
    }
    void OpenEvolution(const UserCharacterCardData& unit) { // as from the unit's detail
        HomeUnitMenuScene::Open(HomeUnitMenuSceneStack::StartMode::EVOLUTION, unit.userCharacterId);
        ASSERT_TRUE(Reads("進化に必要なゴールド"));
        Settle();
        Step(40);
    }

    // HP and ATK, on one side of a comparison.
    static std::string Figures(const std::string& panel, const std::string& side) {
        // Joins both figures in one string, so that a single comparison covers the two.
        return TextOf(panel + "/Hp/" + side) + " " + TextOf(panel + "/Atk/" + side);
    }
    static std::string TextOf(const std::string& object) { return *Find(object)->Get<Text>()->text; }
    static int Gold() { return UserDataManager::Get()->userInfoData->userGold; }
    static size_t Units() { return UserDataManager::Get()->GetUserCharacterList().size(); }
};
} // namespace

TEST_F(GrowthTest, TenUnitsTeachOne) {
    EnterWith(40);
    OpenGrowth("強化");
    ChooseUnit(1006);
    // Without the wait of this fixture's own Choose, so that the next check falls into the
    // movement, four steps after the tap.
    PlayTest::Choose("タップして素材を選ぶ");
    Step(4);
    EXPECT_EQ(Find("Root/Figure")->At().x, Find("Root/Training")->At().x) << "the unit goes with its panel";
    Step(40);
    const auto list = Icons().front()->Object()->GetAbove<ScrollView>();
    // Position 0 and position 1 are the two ends of the list. It goes back to 1 before the
    // materials are chosen.
    list->SetVerticalPosition(0); // where those are who can't teach him
    Step();
    EXPECT_EQ(Icon(1006)->protectionTag, UnitIcon::ProtectionTag::SAME_CARD);
    TapThoseWithTags();
    EXPECT_TRUE(Shows("0/10")) << "neither who fights nor another one of his kind";
    list->SetVerticalPosition(1);
    Step();
    ChooseMany(10);
    TapThoseWithTags();
    EXPECT_TRUE(Shows("10/10")) << "the eleventh is refused";
    // The level promised while choosing. It must be the same in the panel before the decision, in
    // the result, and afterwards when the unit is shown with the server's data.
    const std::string expected = TextOf("Base/LevelAfter");
    Choose("もどる");
    EXPECT_TRUE(Shows("タップして素材を選ぶ")) << "the way back forgets the choice";
    Choose("タップして素材を選ぶ");
    // The same first ten as before, so the level noted above still holds.
    ChooseMany(10);
    Choose("決定");
    EXPECT_EQ(TextOf("Level/After"), expected);
    const std::string weaker = Figures("Growth", "Before"), stronger = Figures("Growth", "After");
    EXPECT_NE(weaker, stronger);
    // The places count from 0, so 9 is the tenth and shows that the last one was filled too.
    Push("Materials/Places/9/UnitIcon");
    EXPECT_TRUE(Shows("10/10")) << "a tap on a material leads back to the choice";
    Choose("決定");

    server.Change(R"({"dice": [0]})"); // no more than was promised
    const int gold = Gold();
    const size_t units = Units();
    Push("TrainingDecide/Action");
    EXPECT_TRUE(Shows("この素材を使用して強化を行いますか ?"));
    EXPECT_FALSE(Shows("レベルは1にもどります"));
    Confirm();
    SkipResult();
    EXPECT_EQ(TextOf("Growth/Level/After"), expected);
    EXPECT_EQ(Figures("Growth", "Before"), weaker);
    EXPECT_EQ(Figures("Growth", "After"), stronger);
    CloseResult(units - 10);
    EXPECT_EQ(Gold(), gold - 10 * 10) << "ten for each, at level 1";
    EXPECT_TRUE(WaitUntil([] { return TextOf("Gold/Text") == Format("{0:#,0}", Gold()); })) << "in the header";
    EXPECT_EQ(TextOf("Level/Before"), expected) << "as the server has it now";
    EXPECT_TRUE(Shows("タップして素材を選ぶ"));
}

TEST_F(GrowthTest, WhoCanLearnNoMoreMayEvolveAtOnce) {
    EnterWith(40);
    server.Change(R"({"dice": [99]})"); // twice as much
    OpenGrowth("強化");
    ChooseUnit(1003);
    Choose("タップして素材を選ぶ");
    ChooseMany(10);
    Choose("決定");
    Push("TrainingDecide/Action");
    Confirm();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("ResultSkip")); }));
    Step(30);
    Push("ResultEvolution/Action"); // while the experience still runs
    EXPECT_TRUE(Reads("進化に必要なゴールド"));
    Step(30);
    // The number is followed by markup, so the bracket makes sure that the level is 40 and not the
    // beginning of something longer.
    EXPECT_TRUE(TextOf("Level/Before").starts_with("40<"));
    // Leaving the result early must not leave its presentation behind.
    EXPECT_EQ(Find("CutIns")->ChildCount(), 0u);
    Choose("もどる");
    EXPECT_TRUE(Shows("進化する契約者"));
}

TEST_F(GrowthTest, ASkillRisesAsOftenAsTheScreenSays) {
    constexpr int unit = 4005; // its first skill has two levels
    EnterWith(0);
    // One of the three learns, and each of the two rounds uses up another as its material.
    for (int i = 0; i < 3; ++i) Give("charactercard", Format("character_card_id={0}", unit));
    OpenGrowth("鍛錬");
    ChooseUnit(unit);
    // The failure has to come first: after a rise this skill is at its highest level, and a second
    // lesson would have nothing to raise.
    for (bool rises : {false, true}) {
        Choose("タップして素材を選ぶ");
        ChooseMany(1);
        Choose("決定");
        const std::string shown = TextOf("Rows/0/Content/Rise/Before");
        const std::string promised = TextOf("Rows/0/Content/Rise/After");
        // The chance follows a colour tag: from a text that ends in "FF>35%", the three characters
        // are skipped and stoi reads 35, stopping at the sign.
        const int chance = std::stoi(shown.substr(shown.find("FF>") + 3));
        // At 0 the skill could not rise and at 100 it could not fail, so one of the two rounds
        // would be impossible.
        ASSERT_GT(chance, 0);
        ASSERT_LT(chance, 100);
        // A throw below the chance succeeds. With a chance of 35, 34 lets the skill rise and 35
        // does not.
        const int side = rises ? chance - 1 : chance;
        server.Change(Format(R"({"dice": [{0}, {0}]})", side));
        Push("SkillUpDecide/Action");
        Confirm();
        SkipResult();
        EXPECT_EQ(bool(Scenes::Find("Rose")), rises);
        EXPECT_EQ(bool(Scenes::Find("Stayed")), !rises);
        const std::string reached = TextOf("SkillUpResult/Skills/Rows/0/Content/Rise/After");
        // Compared in the round that rises, where the promise is the level reached with に上昇 after
        // it. In the other round nothing was reached, so the promise is held against itself.
        EXPECT_EQ(rises ? reached + "に上昇" : promised, promised) << "in the colour of a highest level";
        // Held down as long as in the sale's question, where the same press opens the unit's
        // detail with its lock button.
        Press("SkillUpResult/Skills/Unit/UnitIcon");
        Step(40);
        Film("result");
        Release();
        EXPECT_FALSE(Scenes::Find("Buttons/Lock")) << "only a picture of what has gone already";
        // The player starts with 5 units and was given 3. The material is gone whether the skill
        // rises or not: 8 - 1 = 7 after the failure, 7 - 1 = 6 after the rise.
        CloseResult(rises ? 6 : 7);
        EXPECT_EQ(TextOf("Rows/0/Content/Rise/After").find("MAX") != std::string::npos, rises);
    }
}

TEST_F(GrowthTest, ScrollsAreChosenAnewAfterTheWayBack) {
    constexpr int scroll = 201;
    EnterWith(0);
    Give("item", Format("item_id={0}&item_num=2", scroll));
    OpenGrowth("鍛錬");
    ChooseUnit(1006);
    // Looks the row up anew each time, because the panel is left and opened again between the
    // visits.
    const auto row = [](const char* part) { return Find("Helpers/Items/View/Content/Row/Choice")->Find(part); };
    const auto state = [&] { // the number, and which of its buttons can be pressed
        const auto can = [&](const char* button) { return row(button)->Get<PushZoomButton>()->Enable(); };
        return (can("Minus") ? "-" : "") + *row("Number")->Get<Text>()->text + (can("Plus") ? "+" : "");
    };
    const auto choose = [&](const char* button) {
        Tap(*row(button));
        Step(12);
    };
    // Two equal visits: the second has to begin at "0+" although the first was left with two
    // scrolls chosen.
    for (int visit = 0; visit < 2; ++visit) {
        Choose("タップして素材を選ぶ");
        EXPECT_EQ(state(), "0+");
        choose("Plus");
        EXPECT_EQ(state(), "-1+");
        choose("Plus");
        EXPECT_EQ(state(), "-2") << "there are no more";
        Film("scrolls");
        Choose("もどる");
    }
    Choose("タップして素材を選ぶ");
    choose("Plus");
    choose("Plus");
    Choose("決定");
    const int gold = Gold();
    // The price is noted while the panel still shows it, and compared below with the gold that is
    // really gone.
    const std::string price = TextOf("SkillUp/Money/Cost");
    Push("SkillUpDecide/Action");
    EXPECT_TRUE(Shows("×2")) << "the question names them";
    Confirm();
    SkipResult();
    CloseResult(Units());
    EXPECT_EQ(Format("{0:#,0}", gold - Gold()), price);
    Choose("タップして素材を選ぶ");
    EXPECT_TRUE(Shows("鍛錬に使えるアイテムはありません"));
}

TEST_F(GrowthTest, ThereIsAWayOnFromAUnitThatIsGone) {
    EnterWith(0);
    HomeUnitMenuScene::Open(HomeUnitMenuSceneStack::StartMode::TRAINING, 999); // somebody has sold it meanwhile
    // No unit of his has this number, so the screen falls back to the choice of a unit, and the
    // ways back must work from there.
    ASSERT_TRUE(Reads("強化する契約者"));
    Settle();
    Step(30);
    Choose("もどる");
    Choose("トップ");
    EXPECT_TRUE(IsHome());
}

TEST_F(GrowthTest, AUnitAtItsHighestLevelEvolves) {
    EnterWith(300);
    const auto unit = FullyGrown();
    const auto& master = *unit.GetMasterCharacterData();
    OpenEvolution(unit);
    const auto decide = [] { return Find("EvolutionDecide/Action")->Get<PushZoomButton>(); };
    EXPECT_FALSE(decide()->Enable()) << "there is nothing to evolve with";
    GiveWhatEvolutionNeeds(unit);
    Give("gold", Format("user_gold={0}", master.evolutionMoney)); // just enough
    // The player's own record, unlike the copy above, so a change to it is what the screen will
    // see.
    const auto own = UserDataManager::Get()->GetUserCharacterData(unit.userCharacterId);
    for (bool isGrown : {false, true}) {
        // One point short in the first round, full again in the second: with 5000 needed, 4999
        // keeps the button locked and 5000 frees it.
        own->unitExp = unit.unitExp - !isGrown;
        // The panel is left and opened again, so that it looks at the changed record.
        Choose("もどる");
        OpenEvolution(unit);
        ASSERT_EQ(decide()->Enable(), isGrown);
    }
    std::erase_if(UserDataManager::Get()->albumListData->albumList, // as if he had never had that form
        [&](auto& met) { return met.character_card_id == master.nextEvolutionId; });
    // Missing gold doesn't lock the button as missing items or experience do: it can be pressed,
    // and the answer names the reason.
    Give("gold", "user_gold=0");
    Push("EvolutionDecide/Action");
    EXPECT_TRUE(Shows("ゴールドが足りません"));
    EXPECT_FALSE(Shows("レベルは1にもどります"));
    Choose("とじる");
    Give("gold", "user_gold=1000000");
    Push("EvolutionDecide/Action");
    EXPECT_TRUE(Shows("レベルは1にもどります"));
    Confirm();
    const auto* grown = MasterDataManager::GetMasterCharacterData(master.nextEvolutionId);
    // An evolution ends in the detail of the grown unit and not in a result with ResultSkip, so
    // SkipResult has no place here.
    ASSERT_TRUE(WaitUntil([] { return bool(*HomeUnitDetailScene::instance); }));
    ASSERT_TRUE(Reads(grown->unitName));
    Settle();
    Step(40);
    // The unit keeps its own number and changes its kind; it is not a new entry in the list.
    EXPECT_EQ(UserDataManager::Get()->GetUserCharacterData(unit.userCharacterId)->unitMasterId, grown->unitMasterId);
    EXPECT_EQ(Gold(), 1000000 - master.evolutionMoney);
    // Exactly the number needed was given, so nothing of the first item may be left.
    EXPECT_EQ(UserDataManager::Get()->GetUserItemNum(NeedsOf(unit).itemId[0]), 0);
    EXPECT_TRUE(Shows("親密度")) << "it is still the same friend";
    Push("Buttons/Close");
    EXPECT_TRUE(Shows("進化する契約者"));
    Choose("もどる");
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(GrowthTest, WhatIsNotForSaleSaysWhy) {
    EnterWith(0);
    for (int i = 0; i < 3; ++i) Give("charactercard", "character_card_id=1006");
    const auto player = UserDataManager::Get();
    Run(player->RequestUserCharacterListData(nullptr));
    // The units were given one after another, so their numbers follow each other and the newest is
    // at the back. If that is 108, it becomes the favourite, 107 is locked, and 106 is the one
    // that can be sold.
    const int64_t last = player->GetUserCharacterList().back()->userCharacterId;
    Run(player->RequestCharacterFavorite(last, nullptr));
    Run(player->RequestCharacterLock(last - 1, true, nullptr));
    OpenGrowth("売却");
    for (auto& icon : Icons()) {
        const int64_t unit = icon->Status.userCharacterId;
        // The deck is asked about first, so a unit in it is expected to show that reason before
        // the others.
        const char* reason = player->CheckDeckInCharacter(unit) ? "編成中"
                             : unit == last                     ? "お気に入り"
                             : unit == last - 1                 ? "ロック中"
                                                                : "";
        const auto mark = icon->Object()->Find("Protection");
        EXPECT_EQ(mark->IsActiveSelf() ? *mark->Find("Text")->Get<Text>()->text : "", reason);
    }
    ChooseMany(20);
    EXPECT_TRUE(Shows("1/20")) << "only one is left to sell";
}

TEST_F(GrowthTest, UnitsAreSold) {
    EnterWith(80);
    OpenGrowth("売却");
    // One tap more than a sale can take; the last is refused.
    ChooseMany(21);
    EXPECT_TRUE(Shows("20/20"));
    Push("SaleChoice/Action");
    EXPECT_TRUE(Shows("SR以上の契約者が含まれています"));
    EXPECT_TRUE(Shows("Lv.2以上の契約者が含まれています"));
    EXPECT_FALSE(Shows("レベルは1にもどります")) << "they go for good";
    EXPECT_FALSE(Shows("上限を超える分のゴールド"));
    // A long press opens the unit's detail on top of the question, and there the unit can be
    // locked.
    Press("Body/Icons/UnitIcon");
    Step(40);
    Release();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Buttons/Lock")); }));
    Step(40);
    // The answer comes late and then fails, so the first tap on Close meets a lock that is still
    // undecided. The second try, after リトライ, gets through.
    server.Change(R"({"next": {"/charcard/lock": {"delay": 1.5, "status": 500}}})");
    Push("Buttons/Lock");
    Push("Buttons/Close"); // too early: it isn't known yet whether the unit is locked
    PlayTest::Choose("リトライ");
    ASSERT_TRUE(WaitUntil([] { return !ServerApiManager::IsSceneBlocked(); }));
    Push("Buttons/Close");
    EXPECT_TRUE(Shows("19/20")) << "it stays, and the question goes on without it";
    EXPECT_EQ(Find("Body/Icons")->ChildCount(), 19u);

    const int gold = Gold();
    const size_t units = Units();
    // Read after the locked unit has left the question, so it is the price of the 19 that remain.
    const std::string price = TextOf("Body/Money/Cost");
    Push("Buttons/Yes");
    ASSERT_TRUE(WaitUntil([&] { return Units() == units - 19; }));
    EXPECT_TRUE(WaitUntil([&] { return Shows("0/20"); }));
    Settle();
    // The gain is written with separators as on the screen: 12345 becomes "12,345".
    EXPECT_EQ(Format("{0:#,0}", Gold() - gold), price);

    // So much gold that the coming sale goes beyond what he can hold, which makes the question
    // mention the rest.
    Give("gold", "user_gold=9999999");
    Choose("R以下をまとめて売却");
    EXPECT_TRUE(Shows("上限を超える分のゴールドは、プレゼントに届きます"));
    // The question counts units and materials apart; the sum is what would be sold.
    const int chosen = std::stoi(TextOf("Counts/Units/Value")) + std::stoi(TextOf("Counts/Materials/Value"));
    EXPECT_GT(chosen, 20) << "all that the list has";
    Push("Buttons/No");
    EXPECT_TRUE(Shows("0/20"));
}

TEST_F(GrowthTest, WhoSellsAllCommonOnesIsToldWhatIsAmongThem) {
    EnterWith(0);
    const auto player = UserDataManager::Get();
    // Fetches the list after the gift, so that the new unit stands at its back and its number can
    // be returned.
    const auto give = [&](int kind) {
        Give("charactercard", Format("character_card_id={0}", kind));
        Run(player->RequestUserCharacterListData(nullptr));
        return player->GetUserCharacterList().back()->userCharacterId;
    };
    const auto& kinds = MasterDataManager::Get()->masterCharacterListData->cardList;
    // The first kind that has evolved and is still no rarer than R, so that the common sale
    // includes it.
    const auto evolved =
        std::ranges::find_if(kinds, [](auto& kind) { return kind.evolutionLv > 0 && kind.rarity <= RARITY::R; });
    ASSERT_NE(evolved, kinds.end());

    // Opens the question from home, compares its three warnings and leaves without selling. As
    // each round starts and ends at home, the player's units are the one thing that differs
    // between them.
    const auto asks = [&](bool trained, bool hasEvolved, bool taught) {
        OpenGrowth("売却");
        Choose("R以下をまとめて売却");
        EXPECT_TRUE(Shows("すべて売却しますか？"));
        EXPECT_EQ(Shows("Lv.2以上の契約者が含まれています"), trained);
        EXPECT_EQ(Shows("進化した契約者が含まれています"), hasEvolved);
        EXPECT_EQ(Shows("スキルを鍛錬した契約者が含まれています"), taught);
        Push("Buttons/No");
        Choose("もどる");
        Choose("もどる");
        ASSERT_TRUE(IsHome());
        Settle();
    };
    // The pupil and the evolved unit are sold again before the next case, so that each warning is
    // seen alone. A fresh unit at level 1 comes first and must cause none of them.
    const int64_t pupil = give(1004);
    asks(false, false, false);
    Run(player->RequestCharacterStrengthenComposition(pupil, {give(1004), give(1004)}, nullptr));
    Run(player->RequestUserCharacterListData(nullptr));
    asks(true, false, false);
    Run(player->RequestCharacterSell({pupil}, nullptr));
    const int64_t grown = give(evolved->unitMasterId);
    asks(false, true, false);
    Run(player->RequestCharacterSell({grown}, nullptr));
    server.Change(R"({"dice": [0]})"); // the lesson succeeds
    // Both units are of the same kind, so it doesn't matter which of the two gifts is made first.
    Run(player->RequestCharacterStrengthenSkill(give(1004), {give(1004)}, {}, nullptr));
    Run(player->RequestUserCharacterListData(nullptr));
    asks(false, false, true);
}

TEST_F(GrowthTest, NothingIsShownAsDoneThatWasNot) {
    EnterWith(20);
    const size_t units = Units();
    OpenGrowth("強化");
    ChooseUnit(1006);
    // Presses Yes without Confirm, which would wait for a presentation that a refused training
    // doesn't bring.
    const auto train = [&] {
        Choose("タップして素材を選ぶ");
        ChooseMany(2);
        Choose("決定");
        Push("TrainingDecide/Action");
        Push("Buttons/Yes");
    };
    server.Change(R"({"next": {"/charcard/strengthen/composition": {"code": "302"}}})");
    train();
    ASSERT_TRUE(Reads("強化する契約者"));
    Settle();
    Step(30);
    EXPECT_FALSE(Scenes::Find("EffectSkip"));
    EXPECT_EQ(Units(), units);

    // The refusal led back to the choice of a unit, so he is chosen again.
    ChooseUnit(1006);
    server.Change(R"({"next": {"/charcard/strengthen/composition": {"status": 0}}})");
    train();
    PlayTest::Choose("リトライ"); // the first try was carried out: it must not happen twice
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("EffectSkip")); }));
    Tap("EffectSkip");
    SkipResult();
    // Counted from before both attempts: the refused one took nothing, and the repeated one took
    // its two materials once, not twice.
    CloseResult(units - 2);

    Choose("もどる");
    Choose("もどる");
    Choose("売却");
    ChooseMany(3);
    Push("SaleChoice/Action");
    server.Change(R"({"next": {"/charcard/sell": {"code": "302"}}})");
    Push("Buttons/Yes");
    EXPECT_TRUE(Reads("0/20"));
    // The refused sale empties the choice but not the list: the number is still the one after the
    // training.
    EXPECT_EQ(Units(), units - 2);
    Choose("もどる");
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(GrowthTest, WhoIsRefusedLearnsNothingAndStaysWhoHeWas) {
    EnterWith(300);
    for (int i = 0; i < 2; ++i) Give("charactercard", "character_card_id=1006");
    // Prepares the answer to the next request of one kind. With "skill" and a code of 302 the
    // server is sent {"next": {"/charcard/strengthen/skill": {"code": "302"}}}.
    const auto next = [this](const std::string& path, const std::string& answer) {
        server.Change(R"({"next": {"/charcard/strengthen/)" + path + "\": " + answer + "}}");
    };
    const auto learn = [this] {
        ChooseUnit(1006);
        Choose("タップして素材を選ぶ");
        ChooseMany(1);
        Choose("決定");
        Push("SkillUpDecide/Action");
        Push("Buttons/Yes");
    };
    // The two units just given are not in the client's list yet, so they are added by hand; the
    // list has them once the unit menu has loaded it.
    const size_t units = Units() + 2;
    OpenGrowth("鍛錬");
    next("skill", R"({"code": "302"})");
    learn();
    ASSERT_TRUE(Reads("鍛錬する契約者"));
    Settle();
    Step(30);
    EXPECT_FALSE(Scenes::Find("EffectSkip"));
    EXPECT_EQ(Units(), units);

    next("skill", R"({"status": 0})");
    learn();
    PlayTest::Choose("リトライ"); // the first try was carried out: it must not happen twice
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("EffectSkip")); }));
    Tap("EffectSkip");
    SkipResult();
    CloseResult(units - 1);
    Choose("もどる");
    Choose("もどる");

    const auto unit = FullyGrown();
    // Looks the record up by its number at each call, since the copy in unit keeps the kind from
    // before the evolution.
    const auto now = [&] { return UserDataManager::Get()->GetUserCharacterData(unit.userCharacterId)->unitMasterId; };
    Give("gold", "user_gold=1000000");
    // Given once for both attempts: if the refused one took any of it, the second could not be
    // paid.
    GiveWhatEvolutionNeeds(unit);
    const auto evolve = [&] {
        OpenEvolution(unit);
        Push("EvolutionDecide/Action");
        Push("Buttons/Yes");
    };
    next("evolution", R"({"code": "302"})");
    evolve();
    ASSERT_TRUE(Reads("進化する契約者"));
    Settle();
    Step(30);
    EXPECT_FALSE(Scenes::Find("EffectSkip"));
    EXPECT_EQ(now(), unit.unitMasterId);
    EXPECT_EQ(Gold(), 1000000);

    next("evolution", R"({"status": 0})");
    evolve();
    PlayTest::Choose("リトライ");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("EffectSkip")); }));
    Tap("EffectSkip");
    ASSERT_TRUE(WaitUntil([] { return bool(*HomeUnitDetailScene::instance); }));
    // After the repeated request the unit is one form further and the price is paid once, although
    // the server was asked twice.
    EXPECT_EQ(now(), unit.GetMasterCharacterData()->nextEvolutionId);
    EXPECT_EQ(Gold(), 1000000 - unit.GetMasterCharacterData()->evolutionMoney);
}
