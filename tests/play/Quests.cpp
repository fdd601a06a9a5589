// A quest from the choice to what it has brought.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "framework/log/Log.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/quest/QuestEndData.h"
#include "units/item/RewardShow.h"

using namespace Game;
using ::testing::Contains;
using ::testing::Not;

namespace {
// Plays quests through the screens, from the choice of a section over supporter, story and battle
// to the results, and disturbs them on the way with late answers, errors and hasty taps. Clear
// takes a short cut through requests alone, to open later sections. The usual order is OpenQuests,
// a push on a section, Depart, SkipStory, WaitForOpening and Beat; after that come the windows of
// the results, とじる and, after a victory, often another story. Depart leaves the supporter's name
// in companion, and Beat leaves in next the place of the button that ended the battle, which
// GoesOnThere compares with later buttons.
struct QuestTest : BattleField {
    void Push(const std::string& words) { // and lets the next panel come in
        Choose(words);
        Step(30);
    }
    // For what has no words of its own to tap. Choose films before it taps, but a tap on an object
    // doesn't, so the picture is taken here.
    void Push(const SceneObject& object) {
        Film(object.Name());
        Tap(object);
        Step(30);
    }

    // Sections that the player has cleared before.
    void Clear(int area, int lastSection) {
        const auto user = UserDataManager::Get();
        // Sections are started and ended in order, without their scenes. The ASSERT below leaves
        // only this helper, not the test that called it.
        for (int section = 1; section <= lastSection; ++section) {
            Run(user->RequestQuestStart(area, section, 1, 1, nullptr));
            ASSERT_FALSE(user->questStartData->enemyDeckList.empty()) << area << " " << section;
            Run(user->RequestQuestEnd(true, true, true, true, nullptr));
        }
        // Brings the figures up to date, since callers read stones and gold as their starting
        // point right afterwards.
        Run(user->RequestUserInfo(nullptr));
    }
    void OpenQuests(const std::string& kind) {
        Choose("クエスト");
        ASSERT_TRUE(WaitUntil([&] { return bool(Scenes::Find(kind)); }));
        Settle();
        Push(*Find(kind));
        Push(*Find("Areas/List/View/Content")->Child(0));
    }
    std::string companion; // the name of the unit that came along
    // Needs a chosen section, and ends with the tap on a supporter that starts the quest. The
    // second row is taken, so the list must hold two at least. Its name is read before the tap,
    // while the list still stands.
    void Depart() {
        Push("出発");
        ASSERT_TRUE(Reads("サポーター選択"));
        Settle();
        const auto list = Find("Supporters/List/View/Content");
        std::set<std::string> names;
        for (size_t i = 0; i < list->ChildCount(); ++i) names.insert(list->Child(i)->Find("Player")->Get<Text>()->text);
        EXPECT_EQ(names.size(), list->ChildCount()) << "each comes once";
        const auto second = list->Child(1);
        companion = second->Find("Name")->Get<Text>()->text;
        Push(*second);
    }
    // Only for places where a story comes: without its button the wait fails. The second choice
    // answers the question whether to skip.
    void SkipStory() {
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Story/SkipButton")); }));
        Choose("スキップ");
        Choose("スキップする");
    }
    // Takes from one side just the life it has left: true beats the enemy, false the player. The
    // place of 次へ is kept before the tap, because the button is gone afterwards.
    void Beat(bool enemy) {
        const auto hp = enemy ? Battle()->EnemyHp : Battle()->UserHp;
        Battle()->SetDamage(hp->GetCurrentLife(), enemy, GameSocket::DamageAttribute::OTHER);
        Step();
        ASSERT_TRUE(WaitUntil([] { return bool(Reachable("次へ")); }));
        next = ScreenPointOf(*Reachable("次へ"));
        Choose("次へ");
    }
    Vector2 next; // where he went on after the battle
    // True once the button lies within 3 units of where 次へ was, so that he can go on tapping in
    // one place. While it can't be reached, the distance is the length of next itself, which is
    // far more than 3 for a button away from the corner.
    bool GoesOnThere(const std::string& words) {
        return WaitUntil([&] {
            const auto button = Reachable(words);
            const Vector2 way = button ? ScreenPointOf(*button) - next : next;
            return std::hypot(way.x, way.y) < 3;
        });
    }
    void SkipCount() {
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Skip")); }));
        Step(5);
        Choose("スキップ");
        Step(2);
    }
    static int Stones() { return UserDataManager::Get()->userInfoData->userStoneTotal; }
};
} // namespace

TEST_F(QuestTest, ResultsAreWhatTheServerHolds) {
    Clear(10001, 1);
    const int stones = Stones(), gold = UserDataManager::Get()->userInfoData->userGold;
    OpenQuests("Kinds/Main");
    Push("第2節");
    Push("出発");
    ASSERT_TRUE(Reads("サポーター選択"));
    Choose("もどる"); // the section stays chosen: only a victory in it opens the third
    Settle();
    Depart();
    SkipStory();
    WaitForOpening();
    EXPECT_EQ(BattleScene::Unit(4, false)->spec->unitNameShort, companion) << "fights, too";
    // Set before the battle ends, because its end sends the request. The server has counted the
    // victory by then, so the retry must not count it again; the sums of stones and gold below
    // would show it.
    server.Change(R"({"next": {"/quest/end": {"status": 0}}})");
    Beat(true);
    Choose("リトライ"); // only the answer was lost

    ASSERT_TRUE(Reads("+35"));
    const auto& brought = *UserDataManager::Get()->questEndData;
    const auto rewards = Scenes::FindAll<RewardShow>().at(0)->Object();
    EXPECT_EQ(rewards->ChildCount(), brought.firstRewardList.size() + brought.clearRewardList.size());
    EXPECT_TRUE(WaitUntil([&] { return rewards->Child(rewards->ChildCount() - 1)->Find("Reward")->IsActive(); }));
    SkipCount();
    ASSERT_TRUE(Reads("ユーザーレベルが2になりました。\n\nAPが全回復しました。\n最大APが31になりました。"));
    EXPECT_TRUE(GoesOnThere("閉じる"));
    Push("閉じる");
    SkipCount();
    const auto& user = *UserDataManager::Get()->userInfoData;
    EXPECT_EQ(user.userLevel, 2);
    EXPECT_TRUE(Shows(std::to_string(user.userExperienceNext)));
    SkipCount();
    // Master data is const for the game, hence the cast. The closeness windows that follow must
    // open for such units, too.
    for (auto& unit : MasterDataManager::Get()->masterCharacterListData->cardList)
        const_cast<ATTRIBUTE&>(unit.attribute) = ATTRIBUTE(9); // which a later server may know
    // One window for each of his own four units; the supporter, at index 4 in the battle, gets
    // none.
    for (int unit = 0; unit < 4; ++unit) {
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("ClosenessUpDialog")); })) << unit;
        Step(30);
        EXPECT_TRUE(Shows("100ゴールド"));
        Push(*Find("ClosenessUpDialog/Window/Touch"));
    }
    EXPECT_EQ(user.userStoneTotal, stones + 20) << "the first reward";
    // The gold comes from two places: 100 for each of the four closeness windows, 400 together,
    // and what the quest itself gives.
    EXPECT_EQ(user.userGold, gold + 4 * 100 + UserDataManager::Get()->questEndData->questRewardGold);
    EXPECT_TRUE(Shows("2/20"));
    EXPECT_TRUE(GoesOnThere("とじる"));
    Choose("とじる");
    SkipStory();
    EXPECT_TRUE(Reads("第3節"));
    EXPECT_EQ(*Find("Bar/Player/Level/Number")->Get<Text>()->text, "2");
}

TEST_F(QuestTest, WavesAndAreasFollowEachOther) {
    Clear(10001, 2);
    OpenQuests("Kinds/Main");
    EXPECT_FALSE(Shows("第4節"));
    Push("報酬を見る");
    EXPECT_TRUE(Shows("CLEAR"));
    EXPECT_FALSE(Shows("初回報酬"));
    Push("条件を見る");
    EXPECT_TRUE(Shows("初回報酬"));
    Push("第3節");
    Depart();
    SkipStory();
    WaitForOpening();
    const int hp = Battle()->UserHp->GetMaxLife();
    // A small wound and some time spent in the first wave. Both must carry over: the second begins
    // with 100 less life and not with a fresh clock.
    Battle()->SetDamage(100, false, GameSocket::DamageAttribute::OTHER);
    Step(20, 0.5f);
    Beat(true);
    SkipStory();
    WaitForOpening();
    EXPECT_EQ(Battle()->UserHp->GetCurrentLife(), hp - 100);
    EXPECT_LT(*BattleScene::now_remain, 295);
    Beat(true);
    ASSERT_TRUE(Reads("獲得経験値"));
    // How many windows come depends on the levels gained, so whatever shows 閉じる is closed until
    // the results offer とじる. The two spellings are different buttons, and a search for one doesn't
    // find the other.
    while (!Shows("とじる")) {
        Step(30);
        if (Shows("閉じる")) Push("閉じる");
    }
    Choose("とじる");
    SkipStory();

    Push("第4節"); // the last one of its area
    Depart();
    SkipStory();
    WaitForOpening();
    Beat(true);
    ASSERT_TRUE(Reads("獲得経験値"));
    while (!Shows("とじる")) {
        Step(30);
        if (Shows("閉じる")) Push("閉じる");
        if (Scenes::Find("ClosenessUpDialog/Window/Touch")) Push(*Find("ClosenessUpDialog/Window/Touch"));
    }
    Choose("とじる");
    SkipStory();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Areas/List/View/Content")); }));
    EXPECT_EQ(Find("Areas/List/View/Content")->ChildCount(), 2u);

    Settle();
    Push(*Find("Areas/List/View/Content")->Child(0));
    Push("第3節"); // whose stories he has heard today
    // No SkipStory follows, neither before the battle nor between its waves, as none is told again
    // on the same day.
    Depart();
    WaitForOpening();
    Beat(true);
    WaitForOpening();
}

// A player who closes an error goes on playing, however slow he and his machine are.
TEST_F(QuestTest, GoesOnAfterAnErrorAtAnyMoment) {
    Kesh::Log::HearEngine();
    Background::SetThreaded(true); // the time runs ahead of what is read
    // True during a change of scenes. Stepping until then, without a longer wait, lets the error
    // fall into the change itself.
    const auto isOnTheWay = [] { return Root::Get()->taskRootNode->nowTransition(); };
    MeetError(); // at home
    Choose("プレゼント");
    ASSERT_TRUE(Reads("/200"));
    MeetError();
    Step(20, 0.5f);
    Choose("とじる");
    Step(30);
    OpenQuests("Kinds/Main");
    MeetError();
    Step(20, 0.5f);
    Push("第1節");
    Depart();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Story/SkipButton")); }));
    Choose("スキップ");
    ASSERT_TRUE(Reads("このお話をスキップしますか？"));
    MeetError();
    Step(20, 0.5f);
    Choose("スキップする");
    ASSERT_TRUE(StepUntil(isOnTheWay));
    MeetError();
    ASSERT_TRUE(WaitUntil([] { return Battle() && Scenes::Find("PlayStart"); }));
    MeetError();
    WaitForOpening();
    MeetError();
    Step(20, 0.5f);
    // Done by hand instead of with Beat, since the error has to come between the last blow and the
    // tap on 次へ.
    Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
    Step();
    MeetError();
    Choose("次へ");
    ASSERT_TRUE(Reads("獲得経験値"));
    MeetError();
    while (!Shows("とじる")) {
        Step(30);
        if (Shows("閉じる")) Push("閉じる");
        if (Scenes::Find("ClosenessUpDialog/Window/Touch")) Push(*Find("ClosenessUpDialog/Window/Touch"));
    }
    Choose("とじる");
    ASSERT_TRUE(StepUntil(isOnTheWay));
    MeetError();
    SkipStory();
    EXPECT_TRUE(Reads("第2節"));
}

// The window for closeness can't open after the error. The results go on to とじる all the same.
TEST_F(QuestTest, GoesOnAfterAnErrorAmongTheResults) {
    Kesh::Log::HearEngine();
    Clear(10001, 1);
    OpenQuests("Kinds/Main");
    Push("第2節");
    Depart();
    SkipStory();
    WaitForOpening();
    Beat(true);
    Choose("閉じる"); // a new level
    ASSERT_TRUE(WaitUntil([this] { return !Shows("閉じる"); }));
    // Announced before the dialogs lose their parent, because the next window may fail as soon as
    // the game steps on.
    Expect("use of a missing Canvas");
    Find("QuestResultScene/Dialogs")->Destroy();
    CloseError();
    Choose("とじる");
    SkipStory();
    EXPECT_TRUE(Reads("第3節"));
}

// The loading screen waits for the first window, but not for one that fails.
TEST_F(QuestTest, GoesOnAfterAnErrorInTheFirstResult) {
    Kesh::Log::HearEngine();
    Clear(10001, 1);
    OpenQuests("Kinds/Main");
    Push("第2節");
    Depart();
    SkipStory();
    WaitForOpening();
    // The second of delay leaves time to take the level table away after the home scene has come,
    // but before the results need it. It is put back once the error is closed, so that the rest
    // can go on.
    server.Change(R"({"next": {"/quest/end": {"delay": 1}}})");
    Beat(true);
    ASSERT_TRUE(WaitUntil([] { return bool(HomeSceneBase::scene()); }));
    const auto levels = std::exchange(MasterDataManager::Get()->masterUserLevelData, nullptr);
    Expect("use of a missing");
    CloseError();
    MasterDataManager::Get()->masterUserLevelData = levels;
    Choose("とじる");
    SkipStory();
    EXPECT_TRUE(Reads("第3節"));
}

// The player is led to the title from behind the loading screen, and has paid for nothing.
TEST_F(QuestTest, CostsNothingWhenTheWayThereFails) {
    Kesh::Log::HearEngine();
    Background::SetThreaded(true);
    const auto ap = [] { return UserDataManager::Get()->userInfoData->GetNowAp(); };
    const int before = ap();
    OpenQuests("Kinds/Main");
    Push("第1節");
    Depart();
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Story/SkipButton")); }));
    // The quest has been started by now, but the battle is not yet built from this data. Without
    // enemies the building fails after the story, which is the moment wanted here.
    HomeSceneBase::SearchStack<QuestStageSelectSceneStack>()->_questSendData->questStartData->enemyDeckList.clear();
    Expect("vector");
    SkipStory();
    CloseError();
    Choose("タップしてスタート");
    ASSERT_TRUE(IsHome());
    EXPECT_EQ(ap(), before);
}

TEST_F(QuestTest, AHeroWaitsUntilThereIsRoom) {
    const auto user = UserDataManager::Get();
    Clear(10001, 3);
    for (int i = 0; i < 2; ++i) Clear(10001, 1); // the next battle brings no new level, and no new room
    server.Change(R"({"debug_paths": true})");
    Run(user->RequestUserCharacterListData(nullptr));
    const size_t room = size_t(user->userInfoData->GetCharacterBoxTotal());
    // Fills the places that are left: with 30 units and room for 50, twenty requests. The loop
    // counts for itself and doesn't read the list again; a full box asks for nothing.
    for (size_t units = user->GetUserCharacterList().size(); units < room; ++units)
        Run(user->RequestDebugGetCharacter(1004, nullptr));
    OpenQuests("Kinds/Main");
    Push("第4節");
    Depart();
    SkipStory();
    WaitForOpening();
    server.Change(R"({"dice": [999, 999, 999, 999, 999, 999, 999, 999]})"); // the hero alone
    Beat(true);
    ASSERT_TRUE(Reads("獲得経験値"));
    const std::string full = "契約者の所持枠がいっぱいです";
    // Stops at とじる as well, so that a missing message fails in the check below and doesn't keep
    // the loop going.
    while (!Shows(full) && !Shows("とじる")) {
        Step(30);
        if (Scenes::Find("ClosenessUpDialog/Window/Touch")) Push(*Find("ClosenessUpDialog/Window/Touch"));
    }
    EXPECT_TRUE(Shows(full));
    Choose("閉じる");
    Film("result");
    Choose("とじる");
    SkipStory();
    for (int i = 0; i < 2; ++i) Push("もどる");
    ASSERT_TRUE(IsHome());
    Settle();

    // The present is found by its row. The answer is sought in the raw text, so the end of its
    // colour and the blank line after it belong to the words.
    const auto take = [&](const std::string& answer) {
        Choose("受取", "息をしない煙突");
        ASSERT_TRUE(Reads(answer + "</color>\n\n"));
        Choose("OK");
    };
    Choose("プレゼント");
    ASSERT_TRUE(Reads("息をしない煙突"));
    take("以下のプレゼントは受け取れませんでした");
    // One unit sold makes one place, enough for the hero who was refused just before.
    Run(user->RequestCharacterSell({user->GetUserCharacterList().back()->userCharacterId}, nullptr));
    take("以下のプレゼントを受け取りました");
}

TEST_F(QuestTest, CanBeLostAndGivenUp) {
    OpenQuests("Kinds/Main");
    Push("第1節");
    Depart();
    SkipStory();
    WaitForOpening();
    Beat(false);
    ASSERT_TRUE(Reads("+0"));
    SkipCount(); // of closeness: there is no experience to count
    Choose("とじる");
    ASSERT_TRUE(Reads("第1節")) << "without the story that follows a victory";
    Settle();
    EXPECT_FALSE(Shows("第2節"));

    Push("第1節");
    Depart();
    SkipStory();
    WaitForOpening();
    Tap("UICanvas/ReturnMenu");
    Step(30);
    Tap("BattleMenuDialog/MenuDialogWindow/ButtonOk");
    EXPECT_TRUE(IsHome());
}

TEST_F(QuestTest, BeginOnceTheyArePaidFor) {
    OpenQuests("Kinds/Main");
    Push("第1節");
    // Back and Escape come while the start is still unanswered. They must not lead away from a
    // quest that is being paid for: story and battle follow all the same.
    server.Change(R"({"next": {"/quest/start": {"delay": 1}}})");
    Depart();
    Tap("Footer/Back");
    Key("Escape");
    SkipStory();
    WaitForOpening();
}

// The choice of a supporter pays for the quest.
TEST_F(QuestTest, BeginForNobodyWhoTapsOn) {
    OpenQuests("Kinds/Main");
    Push("第1節");
    // Five taps, half a second apart, where the pointer was last: first on 出発, later on the button
    // that closed a window. Whatever row has come to lie there must not start the quest.
    const auto tapOn = [&] {
        ServerCalls();
        for (int tap = 0; tap < 5; ++tap) {
            PressAt(Input::PointerPosition());
            Release();
            Pause(0.5f);
        }
        EXPECT_THAT(ServerCalls(), Not(Contains("/quest/start")));
    };
    // Other shapes of the screen put other things under the finger. The usual size comes last and
    // stays for the row that is tapped after the loop.
    for (const Vector2 size : {Vector2{480, 640}, Vector2{360, 780}, Vector2{360, 640}}) {
        SCOPED_TRACE(size.x / size.y);
        Screen::SetSize(size);
        Push("出発");
        ASSERT_TRUE(Reads("サポーター選択"));
        Settle();
        tapOn();
        Push("所属国順");
        Choose("とじる"); // a window over the supporters
        tapOn();
        server.Change(R"({"next": {"/deck/support": {"status": 500}}})");
        Push("更新");
        Choose("リトライ"); // and one that asks
        tapOn();
        Push("もどる");
    }
    Push("出発");
    ASSERT_TRUE(Reads("サポーター選択"));
    Settle();
    // Only the upper edge of this row is seen; the rest would lie where the button was.
    PressAt(ScreenPointOf(*Find("Supporters/List/View/Content")->Child(6)->Find("Player")));
    Release();
    SkipStory();
    WaitForOpening();
}

TEST_F(QuestTest, TellWhyTheyCantBegin) {
    const auto user = UserDataManager::Get();
    constexpr int dango = 601;
    // Sets the number at the server, fetches it and lets the page show it. The debug request needs
    // debug_paths, which is switched on before the first use.
    const auto has = [&](int number) {
        Run(user->RequestDebugSetItem(dango, number, nullptr));
        Run(user->RequestUserInfo(nullptr));
        Step();
    };
    server.Change(R"({"debug_paths": true})");
    Clear(20001, 2);
    has(0);
    OpenQuests("Kinds/Event");
    const auto price = Find("Sections/List/View/Content")->Child(2)->Find("Body/Info/CostNumber")->Get<Text>();
    // A copy of the colour while he has none, to compare with after the text has changed.
    const Color missing = price->color;
    has(1);
    EXPECT_NE(price->color, missing) << "as soon as he has one";
    has(0);
    EXPECT_EQ(price->color, missing);
    Push("第3節");
    ASSERT_TRUE(Shows("月見だんご×1"));
    Push("出発");
    EXPECT_TRUE(Shows("月見だんごが足りないので\n出発できません。\n\n「月うさぎの夜市」の")) << "no AP would help";
    Push("閉じる");

    has(2);
    // Changed in the game's own data alone and put back afterwards. He has two dango here, so that
    // the full box is the one reason left.
    const int room = std::exchange(user->userInfoData->userCharacterBoxMax, 4);
    Push("出発");
    EXPECT_TRUE(Shows("所持枠がいっぱいです。"));
    Push("とじる");
    user->userInfoData->userCharacterBoxMax = room;

    // The refused start must cost nothing: of two dango, one is left after the battle that
    // follows.
    server.Change(R"({"next": {"/quest/start": {"code": "401"}}})");
    Depart();
    Choose("閉じる"); // it is over
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Kinds/Event")); }));
    Settle();
    // OpenQuests would begin with the button クエスト, but the refusal has led back to the kinds
    // already.
    Push(*Find("Kinds/Event"));
    Push(*Find("Areas/List/View/Content")->Child(0));
    Push("第3節");
    Depart();
    SkipStory();
    WaitForOpening();
    Run(user->RequestUserInfo(nullptr));
    EXPECT_EQ(user->GetUserItemNum(dango), 1);
}

TEST_F(QuestTest, HaveAScreenWithAllWaysIntoABattle) {
    HomeSceneBase::NextScene<QuestModeSelectSceneTask>();
    ASSERT_TRUE(Reads("イベントクエスト"));
    Settle();
    // From here もどる has to return to this screen, not to the home screen.
    Choose("クエスト");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Kinds/Main")); }));
    Settle();
    Choose("もどる");
    ASSERT_TRUE(Reads("イベントクエスト"));
    Settle();
    Tap("Modes/Cup/Deck");
    ASSERT_TRUE(Reads("◆カップ戦デッキ"));
}

TEST_F(QuestTest, EndWhileTheyAreLookedAt) {
    OpenQuests("Kinds/Main");
    Push("第1節");
    auto& info = *UserDataManager::Get()->userInfoData;
    info.userApNow = 0, info.userApMaxRemain = 1e6f; // nobody buys AP for what is over
    // The term ends at the moment when the game started, which has passed by now. With no AP left
    // either, the message shows which of the two is looked at first.
    HomeSceneBase::SearchStack<QuestStageSelectSceneStack>()->_questSendData->questAreaData->termDatetime = today;
    Push("出発");
    EXPECT_TRUE(Shows("このクエストは有効ではありません"));
    Choose("閉じる");
    EXPECT_TRUE(IsHome());
}
