// Decks: who fights, who leads, who assists, and where a player leafs through them.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "server/records/quest/TutorialNo.h"
#include "server/save/UserSaveData.h"
#include "units/icon/UnitDeckIcon.h"
#include "units/picker/DeckSelecterWindow.h"

using namespace Game;
using enum UnitIconBase::IconType;
using ::testing::Contains;
using ::testing::IsSupersetOf;
using ::testing::Not;

namespace {
// Works the deck screens by taps, drags and keys, and compares what they show with the deck that
// the client holds and, after a new start, with what was saved. EnterWith makes a new player and
// opens his quest decks. Members then puts the current deck into one line, such as "1006 1003 1005
// 1017 - leader 0 supporter 4", and checks the faces on the screen against it on the way.
// ServerCalls gives the calls since it was last asked, so a test calls it once for nothing just
// before the step that it wants to judge.
struct DeckTest : PlayTest {
    // Taps, and lets the screen follow: the next tap would come too soon.
    void Choose(const std::string& words) {
        PlayTest::Choose(words);
        Step(30);
    }
    void Push(const std::string& object) {
        Tap(object);
        Step(30);
    }

    // The units by their kinds: he starts with 1006, 1003, 1005, 1017 and 1008, and with one of each from the first
    // card on.
    void EnterWith(int moreUnits) {
        // Has to come before Enter, since the new player gets his units when he enters.
        server.Change(R"({"start_units": )" + std::to_string(moreUnits) + "}");
        Enter("すすまる");
        ASSERT_TRUE(IsHome());
        Settle();
        OpenDecks();
    }
    void OpenDecks() {
        Choose("デッキ");
        Choose("クエストデッキ");
        ASSERT_TRUE(Reads("◆クエストデッキ"));
        Settle();
    }
    // After this, a deck comes from what was saved and no longer from the memory of the running
    // game.
    void StartAgain() {
        Start();
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    static std::string Row(const DeckData::Row& row) {
        std::string text;
        for (const int64_t id : row) {
            const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
            // Prints the kind of a unit and not its id, which belongs to one player's copy. An id
            // without a unit, such as the 0 of an empty place, becomes a dash.
            text += (unit ? std::to_string(unit->unitMasterId) : "-") + " ";
        }
        return text;
    }
    static std::string Faces() { // in the places of the screen
        std::string text;
        for (int slot = 0; slot < 5; ++slot) {
            const auto place = Scenes::Find(Format("Places/{0}/DeckIcon", slot));
            if (!place) return ""; // the assistants lie above them
            const auto icon = place->Get<UnitDeckIcon>();
            // A place counts as taken only when its icon is of type MEMBER; the kind that another
            // icon may still hold is left out.
            text += (icon->Type == MEMBER ? std::to_string(icon->Status.masterCharacterId) : "-") + " ";
        }
        return text;
    }
    static std::string Members() {
        const auto deck = UserDataManager::Get()->GetCurrentDeck();
        // Faces is empty while another screen covers the places, and then only the data is used.
        if (const std::string faces = Faces(); !faces.empty()) EXPECT_EQ(faces, Row(deck->members));
        return Row(deck->members) + Format("leader {0} supporter {1}", deck->leaderIdx, deck->supporterIdx);
    }
    static Ref<UnitIcon> Icon(int kind) { // in the list that is open
        // Other parts of the screen can show the same kind, so only an icon directly below "Icons"
        // counts. The result is null when the list hasn't got the unit.
        for (auto& icon : Scenes::FindAll<UnitIcon>())
            if (icon->Status.masterCharacterId == kind && icon->Object()->Parent()->Name() == "Icons") return icon;
        return nullptr;
    }
    void ChooseUnit(int kind) {
        ASSERT_TRUE(Reads("メンバー選択"));
        Step(30);
        // Returns before a null icon could be tapped. ASSERT leaves only this method, though, and
        // the test goes on.
        ASSERT_TRUE(Icon(kind)) << kind;
        Tap(*Icon(kind)->Object());
        Step(30);
    }
    void TapPlace(int slot) { Push(Format("Places/{0}/DeckIcon", slot)); }
};
} // namespace

TEST_F(DeckTest, MembersComeAndGoByTapsAndChangePlacesByDrags) {
    EnterWith(20);
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 0 supporter 4");
    TapPlace(4);
    EXPECT_FALSE(Shows("メンバー選択")) << "the supporter is chosen before the battle";

    Choose("リーダー");
    TapPlace(2);
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 2 supporter 4");
    TapPlace(4);
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 2 supporter 4") << "nobody is there to lead";
    Push("Change/Decide");

    Choose("並べ替え");
    // A drag swaps two places: 1006 and 1003 change theirs, while the leader in place 2 isn't
    // touched.
    Drag("Places/0/DeckIcon", "Places/1/DeckIcon");
    EXPECT_EQ(Members(), "1003 1006 1005 1017 - leader 2 supporter 4");
    Drag("Places/2/DeckIcon", "Places/4/DeckIcon");
    EXPECT_EQ(Members(), "1003 1006 - 1017 1005 leader 4 supporter 2") << "both marks go with their places";
    Step(20);
    // An empty place can be dragged as well. The supporter's place goes to 0, and 1003 moves to 2
    // in exchange.
    Drag("Places/2/DeckIcon", "Places/0/DeckIcon");
    EXPECT_EQ(Members(), "- 1006 1003 1017 1005 leader 4 supporter 0");
    Push("Change/Decide");

    TapPlace(2);
    ChooseUnit(1003);
    EXPECT_EQ(Members(), "- 1006 - 1017 1005 leader 4 supporter 0") << "a tap on the one that stands there";
    TapPlace(2);
    // 1005 already stands in place 4. It moves instead of being doubled, so place 4 becomes empty
    // and the mark of the leader follows to 2.
    ChooseUnit(1005);
    EXPECT_EQ(Members(), "- 1006 1005 1017 - leader 2 supporter 0") << "the leader goes on leading";
    TapPlace(4);
    ChooseUnit(1004);
    EXPECT_EQ(Members(), "- 1006 1005 1017 1004 leader 2 supporter 0");

    Choose("決定");
    ASSERT_TRUE(IsHome());
    EXPECT_THAT(ServerCalls(), Contains("/deck/set"));
    StartAgain();
    OpenDecks();
    EXPECT_EQ(Members(), "- 1006 1005 1017 1004 leader 2 supporter 0");
    // Throws away the calls of the new start, so that only those from leaving the screen are
    // judged.
    ServerCalls();
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    EXPECT_THAT(ServerCalls(), Not(Contains("/deck/set"))) << "nothing has changed";
}

// The list comes in below the player's finger. It has the unit that he has tapped, and those that could take its place.
TEST_F(DeckTest, NobodyComesOrGoesForWhoTapsOnInOnePlace) {
    EnterWith(60);
    const auto deck = UserDataManager::Get()->GetCurrentDeck();
    // Both assistants are taken from the members before their places are emptied below; afterwards
    // there would be only 0 to copy. The deck then has members in places 0 and 1, and one
    // assistant in each row.
    deck->hpAssist = {deck->members[3]};
    deck->atkAssist = {0, deck->members[2]};
    deck->members[2] = deck->members[3] = 0;
    DeckData before;
    deck->CopyTo(before, true);
    const auto tapOn = [&](const std::string& place) {
        SCOPED_TRACE(place);
        Tap(place);
        for (int tap = 0; tap < 30; ++tap) { // for two and a half seconds
            Step(5);
            // Presses where the pointer already is, whatever has come to lie there, instead of
            // looking for an object.
            PressAt(Input::PointerPosition());
            Release();
        }
        // A failure leaves only this lambda and skips the way back, so the loop over the sizes
        // asks HasFailure before it goes on.
        ASSERT_TRUE(DeckData::Compare(*deck, before));
        Choose("もどる");
    };
    for (const Vector2 size : {Vector2{480, 640}, Vector2{360, 780}, Vector2{1280, 640}, Vector2{360, 640}}) {
        SCOPED_TRACE(size.x / size.y);
        if (HasFailure()) return;
        Screen::SetSize(size);
        Step(2);
        // A place with a member, a part within that place, and a place without a member.
        for (const char* place : {"Places/1/DeckIcon", "Places/1/DeckIcon/Content/Atk", "Places/3/DeckIcon"})
            tapOn(place);
        Choose("アシスト");
        // These are the two places that hold the assistants set above.
        for (const char* place : {"Hp/Icons/0", "Atk/Icons/1"}) tapOn(place);
        Choose("決定");
    }
}

TEST_F(DeckTest, AMemberIsDroppedWhileNobodySeesTheWindow) {
    EnterWith(0);
    const std::string members = Members();
    const auto glows = [](int slot) { return bool(Scenes::Find(Format("Places/{0}/DeckIcon/Flash", slot))); };
    const auto carryTo = [this](int slot) {
        MoveTo(ScreenPointOf(Format("Places/{0}/DeckIcon", slot)));
        Step(2);
    };
    Choose("並べ替え");
    Press("Places/0/DeckIcon");
    carryTo(1);
    carryTo(2);
    EXPECT_TRUE(glows(2));
    // Hides the window and shows it again while the finger is still down.
    for (bool isHidden : {true, false}) {
        Send(PauseInput{isHidden});
        Step(2);
    }
    EXPECT_FALSE(glows(2));
    // The finger goes on moving, but the drag is over and mustn't come back to life; the release
    // below has nothing to drop.
    carryTo(3);
    EXPECT_FALSE(glows(3));
    Release();
    EXPECT_EQ(Members(), members);
}

TEST_F(DeckTest, TheListTellsWhoCanStandInAPlace) {
    EnterWith(20);
    // Changes the limit in the client's data only, before the list opens and marks the units by
    // it.
    UserDataManager::Get()->userInfoData->userDeckCost = 39;
    TapPlace(1);
    ChooseUnit(1002); // costs 14
    TapPlace(2);
    ASSERT_TRUE(Reads("メンバー選択"));
    Step(30);
    // The list is open for place 2, so 1005 counts as gone. That frees its other form 1105,
    // whereas 1102 stays barred by 1002 in place 1. EMPTY marks a unit that may be taken: a cost
    // of exactly 39 is allowed, and 41 is not.
    const struct {
        int kind;
        UnitIconBase::IconType type;
        const char* why;
    } rows[] = {{1005, SELECTED_MEMBER, "stands here"}, {1006, LEADER, "leads"}, {1017, MEMBER, "stands elsewhere"},
        {1105, EMPTY, "another form of the one that goes"}, {1102, SAME_NAME, "another form of a member"},
        {1011, EMPTY, "39 of 39"}, {1111, COST_OVER, "41 of 39"}};
    for (auto& [kind, type, why] : rows) {
        ASSERT_TRUE(Icon(kind)) << kind;
        EXPECT_EQ(Icon(kind)->Type, type) << why;
    }
    const std::string members = Members();
    // Both are barred, one by its name and one by its cost, and a tap on them must leave the list
    // open and the deck alone.
    for (int kind : {1102, 1111}) {
        Tap(*Icon(kind)->Object());
        Step(20);
        EXPECT_TRUE(Shows("メンバー選択"));
    }
    Key("Escape");
    Step(30);
    EXPECT_TRUE(Shows("(バトルデッキ)")) << "back from the list";
    EXPECT_EQ(Members(), members);
    const auto colour = [&](int limit) {
        UserDataManager::Get()->userInfoData->userDeckCost = limit;
        TapPlace(2);
        EXPECT_TRUE(Reads("メンバー選択"));
        Step(30);
        // Keeps a copy of the colour, as the list is closed before it is compared.
        const Color shown = Find("ListHeader/Members/Cost/Value")->Get<Text>()->color;
        Key("Escape");
        Step(30);
        return shown;
    };
    // Lowers the limit below the cost of the same deck, which has the same effect as members that
    // have become dearer.
    EXPECT_NE(colour(20), colour(39)) << "a member that has evolved may cost too much";

    Press("Places/0/DeckIcon");
    // A press held for sixty steps opens the page about the unit; a short tap would open the list.
    Step(60);
    Release();
    EXPECT_TRUE(Reads("歯車技師ミルカ")) << "all about the unit";
    Settle();
    Step(30);
    Key("Escape");
    Step(60);
    EXPECT_TRUE(Shows("(バトルデッキ)"));
    EXPECT_FALSE(Shows("歯車技師ミルカ"));
}

TEST_F(DeckTest, UnitsAssistInRowsOfTheirOwn) {
    EnterWith(20);
    const auto deck = [] { return UserDataManager::Get()->GetCurrentDeck(); };
    EXPECT_FALSE(Shows("アシスト分"));
    Choose("アシスト");
    ASSERT_TRUE(Reads("(アシストデッキ)"));
    Step(30);
    Push("Hp/Icons/0");
    ChooseUnit(1002);
    Push("Atk/Icons/3");
    // 1006 can't be member and assistant at once, so it leaves place 0, and the lead passes to
    // 1003 in place 1.
    ChooseUnit(1006); // who led
    EXPECT_EQ(Row(deck()->hpAssist), "1002 - - - - ");
    EXPECT_EQ(Row(deck()->atkAssist), "- - - 1006 - ");
    EXPECT_EQ(Members(), "- 1003 1005 1017 - leader 1 supporter 4");
    Key("Escape");
    ASSERT_TRUE(IsHome()) << "the back key saves, too";
    Settle();
    OpenDecks();
    EXPECT_TRUE(Shows(" (アシスト分)"));
    EXPECT_TRUE(Shows(" (アシスト分 各契約者にプラス)"));
    Choose("解散");
    // Clears one row only: the ATK row still has 1006 afterwards.
    Choose("HPアシストデッキ");
    EXPECT_EQ(Row(deck()->hpAssist), "- - - - - ");
    EXPECT_EQ(Row(deck()->atkAssist), "- - - 1006 - ");
    EXPECT_TRUE(WaitUntil([&] { return !Shows(" (アシスト分)"); }));
    Step(30);
    Choose("解散");
    Choose("すべて");
    EXPECT_EQ(Row(deck()->atkAssist), "- - - - - ");
    // Without any member there is no leader, which is written as -1, but the supporter keeps his
    // place.
    EXPECT_EQ(Members(), "- - - - - leader -1 supporter 4");
}

TEST_F(DeckTest, APageIsSavedBeforeItIsTurned) {
    EnterWith(0);
    // Waits for the name of the page first and then for the slide, so that the next tap meets
    // places at rest.
    const auto turned = [&](const char* name) {
        const bool isThere = Reads(name);
        Step(30); // the page slides
        return isThere;
    };
    Choose("リーダー");
    TapPlace(3);
    Push("Change/Decide");
    // Drops the earlier calls, so the save found below must come from turning the page.
    ServerCalls();
    Push("Deck/Next");
    EXPECT_TRUE(turned("クエストデッキ2"));
    Settle();
    EXPECT_THAT(ServerCalls(), Contains("/deck/set"));
    // A deck that was never filled has its leader at 0, unlike one that was emptied, which has -1.
    EXPECT_EQ(Members(), "- - - - - leader 0 supporter 4");

    const auto swipe = [&](float units) {
        // The length is given in units of the canvas and turned into points of the screen, so the
        // swipe is as long at any scale.
        const float way = units * Canvas::Scale();
        Press("Places/2/DeckIcon");
        const Vector2 start = ScreenPointOf("Places/2/DeckIcon");
        // Moves in eight parts with a frame after each, so that the screen sees a drag and not a
        // jump.
        for (int i = 1; i <= 8; ++i) {
            MoveTo(start + Vector2{way * float(i) / 8, 0});
            Step();
        }
        Release();
        Step(30);
    };
    swipe(-90);
    EXPECT_TRUE(Shows("クエストデッキ2")) << "too short";
    swipe(110);
    EXPECT_TRUE(turned("クエストデッキ1")) << "to the right: what was there before";
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 3 supporter 4");
    // The pages go round: before the first comes the fifth.
    Push("Deck/Previous");
    EXPECT_TRUE(turned("クエストデッキ5"));
    Push("Header/Right");
    EXPECT_TRUE(turned("◆通常デッキ"));
    // The first tap leads back to the quest decks, the second on to those for the cup.
    Push("Header/Left");
    Push("Header/Left");
    EXPECT_TRUE(turned("◆カップ戦デッキ"));
}

TEST_F(DeckTest, ADeckThatTheServerRefusesIsAsItWas) {
    EnterWith(0);
    Choose("リーダー");
    TapPlace(1);
    Push("Change/Decide");
    // Makes the server refuse the next save only; later ones go through again.
    server.Change(R"({"next": {"/deck/set": {"code": "302"}}})");
    Choose("決定");
    ASSERT_TRUE(Reads("通信に失敗しました。"));
    Choose("閉じる");
    // The refused choice of place 1 is undone in the client too, not just left unsaved.
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 0 supporter 4");

    Choose("リーダー");
    TapPlace(1);
    Film("leader");
    // While a leader is being chosen the page can't be turned, so a half-made choice can't end up
    // on another deck.
    EXPECT_FALSE(Scenes::Find("Deck/Next")) << "first things first";
    server.Change(R"({"next": {"/deck/set": {"status": 0}}})");
    Key("Escape");      // saves, too
    Choose("リトライ"); // a lost connection loses no deck
    ASSERT_TRUE(IsHome());
    Settle();
    OpenDecks();
    // The retry has sent the same change again: this time the leader is the one in place 1.
    EXPECT_EQ(Members(), "1006 1003 1005 1017 - leader 1 supporter 4");
}

// The first tap may open another place than the one that comes to rest below the finger.
TEST_F(DeckTest, WhoTapsTwiceOnWhatStillSlidesLosesNobody) {
    EnterWith(60);
    const std::string members = Members();
    const float y = ScreenPointOf("Places/1/DeckIcon").y;
    // Taps a fixed point of the screen after a few frames, without asking what is there. The first
    // tap may open a list, and the second then falls on whatever the list has below the finger.
    const auto tapTwice = [&](int frames, float x) {
        Step(frames);
        for (int tap = 0; tap < 2; ++tap) {
            PressAt({x, y});
            Release();
            Step(30);
        }
        // The list may or may not have opened, depending on the moment; it is closed so that the
        // members can be compared.
        if (Shows("メンバー選択")) Choose("もどる");
        EXPECT_EQ(Members(), members);
    };
    for (int frames : {4, 8})
        for (float x : {145.f, 180.f}) {
            SCOPED_TRACE(Format("at {0} after {1} frames", x, frames));
            Push("Deck/Previous");
            // Tap and not Push, whose 30 steps would let the slide end before the taps that are
            // meant for it. The same goes for the way back from the list below.
            Tap("Deck/Next");
            ASSERT_TRUE(StepUntil([this] { return Shows("クエストデッキ1"); }));
            tapTwice(frames, x);
            Push("Places/1/DeckIcon");
            Tap("ListFooter/Back");
            tapTwice(frames, x);
        }
}

TEST_F(DeckTest, TheTutorialNeedsADeckThatCanFight) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    // Puts the tutorial at its deck step, which the new start then takes up by opening the deck
    // screen by itself.
    Run(UserDataManager::Get()->RequestTutorialSave(TUTORIAL_NO::TutorialDeck, nullptr));
    Start();
    Choose("タップしてスタート");
    ASSERT_TRUE(Reads("◆クエストデッキ"));
    Settle();
    Choose("解散");
    Choose("すべて");
    Choose("決定");
    ASSERT_TRUE(Reads("このデッキではバトルできません"));
    Choose("閉じる");
    TapPlace(1);
    // One member is enough for a deck that can fight.
    ChooseUnit(1008);
    // From here on, one tap has to save both the deck and the step of the tutorial.
    ServerCalls();
    Choose("決定");
    EXPECT_TRUE(Reads("ネムイ")) << "the story goes on";
    EXPECT_THAT(ServerCalls(), IsSupersetOf({"/tutorial/save", "/deck/set"}));
}

TEST_F(DeckTest, ADeckHasAName) {
    EnterWith(0);
    // The name holds words that aren't allowed, so it is turned down with a message and the old
    // one stays.
    Write("クエストデッキ1", "公式運営");
    Key("Return");
    ASSERT_TRUE(Reads("名前に使用できない文言"));
    Choose("閉じる");
    EXPECT_TRUE(Reads("クエストデッキ1"));
    // A name of nothing but a wide space is dropped without a message; the next line could not
    // find the old name otherwise.
    Write("クエストデッキ1", "　");
    Key("Return"); // it keeps its name
    Write("クエストデッキ1", "三枚そろえ隊");
    Key("Return");
    Step(60);
    Choose("アシスト");
    // The new name has to appear on the assistants' screen too, before anything was saved by
    // leaving.
    EXPECT_TRUE(WaitUntil([] { return bool(Reachable("三枚そろえ隊")); }));
    Choose("決定");
    Choose("もどる"); // the name is no change that would have to be saved
    ASSERT_TRUE(IsHome());
    StartAgain();
    OpenDecks();
    EXPECT_TRUE(Shows("三枚そろえ隊"));
}

TEST_F(DeckTest, APlayerLeafsThroughDecksBeforeABattle) {
    EnterWith(0);
    Choose("アシスト");
    Push("Atk/Icons/1");
    ChooseUnit(1008);
    Choose("決定");
    // The first of the two closes the assistants, the second saves the deck and leads home.
    Choose("決定");
    ASSERT_TRUE(IsHome());
    Settle();

    bool isLoaded = false;
    HomeSceneBase::scene()->LoadAllInventoryUnitIcon({this, [&] { isLoaded = true; }});
    // The picker is only made once the icons of all units are loaded.
    ASSERT_TRUE(WaitUntil([&] { return isLoaded; }));
    const auto picker =
        Resources::Load<Template>("Unit/DeckPicker")->Make<DeckSelecterWindow>(HomeSceneBase::DialogCanvas()->Object());
    std::string taps;
    // Both callbacks write into one text, so it shows the order of the taps as well as their kind.
    picker->iconTapCallback = {this, [&](auto& icon) { taps += std::to_string(icon->Status.masterCharacterId) + " "; }};
    picker->emptyTapCallback = {this, [&] { taps += "empty "; }};
    picker->SetDeckAllMembers(*UserDataManager::Get()->GetCurrentDeck());
    Step(30);
    Push("Members/0");
    Push("Members/4");
    Choose("ATKアシスト");
    Push("Atk/1");
    // Only place 1 of the ATK row was filled, so place 0 must report itself as empty.
    Push("Atk/0");
    EXPECT_EQ(taps, "1006 empty 1008 empty ");
    Choose("ATKアシスト");
    Tap(*picker->Object()->Find("Previous"));
    Step(5);
    EXPECT_TRUE(Reads("クエストデッキ5"));
    // The index counts from 0, so deck 5 is 4. It is kept as soon as the page turns, without a
    // button to confirm it.
    EXPECT_EQ(UserSaveData::GetUserLocalSetting().currentQuestDeckIdx, 4);
    Step(30);
    Tap(*picker->Object()->Find("Next"));
    EXPECT_TRUE(Reads("クエストデッキ1"));
}

TEST_F(DeckTest, TheChosenOneOfEachKindStaysTheOne) {
    EnterWith(0);
    // Leaves the quest decks at their second page and the ordinary ones at their fifth; each kind
    // has to remember its own.
    Push("Deck/Next");
    ASSERT_TRUE(Reads("クエストデッキ2"));
    Settle();
    Push("Header/Right");
    ASSERT_TRUE(Reads("◆通常デッキ"));
    Settle();
    Push("Deck/Previous");
    ASSERT_TRUE(Reads("通常デッキ5"));
    Settle();
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    // The first round goes back to the title within the running game, the second starts the game
    // anew, so the pages must outlast both.
    for (bool wasAway : {false, true}) {
        SCOPED_TRACE(wasAway);
        if (!wasAway) Root::ReturnToTitle();
        if (wasAway) Start();
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
        OpenDecks();
        EXPECT_TRUE(Shows("クエストデッキ2"));
        Push("Header/Right");
        Settle();
        EXPECT_TRUE(Shows("通常デッキ5"));
        Choose("もどる");
        ASSERT_TRUE(IsHome());
    }
}
