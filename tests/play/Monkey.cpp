// Somebody who knows nothing of the game taps, swipes and goes back wherever he likes, and prefers what he has not seen
// yet. Battles he plays with some sense. MONKEY=20000 lets him play longer, MONKEY_SEED=2 otherwise.
#include "MonkeyDiary.h"
#include "PlayTest.h"
#include "app/scene/Root.h"
#include "battle/scene/BattleScene.h"
#include "engine/app/Device.h"
#include "engine/app/Settings.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/input/Input.h"
#include "engine/net/HttpRequest.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Selectable.h"
#include "harness/BattlePlayer.h"
#include "harness/Fighter.h"
#include "harness/TestBrowser.h"
#include "harness/Wish.h"
#include "home/top/HomeTopScene.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/masters/MasterDataManager.h"
#include "units/enhance/HomeUnitMenuScene.h"

#include <deque>
#include <random>
#include <thread>

using namespace Game;

namespace {
// The test calls Act again and again, and each call is one step: a touch, a key or a few seconds
// of battle, and now and then an event such as a restart or a failing answer. GoesHome undoes
// these events and proves that a way back exists. diary steers the choice of buttons, and trail
// tells after a failure what came before it.
struct Monkey : PlayTest {
    // One generator serves every choice, so one more or one less call of Pick shifts all the
    // choices after it, even with the same seed.
    std::mt19937 random{unsigned(Wish("MONKEY_SEED", 1))};
    TestBrowser browser;
    MonkeyDiary diary;
    std::deque<std::string> trail; // the last steps
    // Null while nobody has come. MeetRival and Begin drop him, and InviteRival does if he is
    // refused.
    std::unique_ptr<Fighter> rival;
    // Filled by MakeTrouble. EndTrouble withdraws them all, also those whose call never came.
    std::vector<std::string> troubles; // paths whose next call goes wrong
    std::string storeFault = "none";
    // The device whose player the test has entered first. Any other name is a new player, and
    // GoesHome always comes back to this one.
    const std::string ownDevice = "phone";
    std::string device = ownDevice;

    Monkey() { Screen::SetSize({90, 160}); } // small pictures load sooner

    // From 0 to count - 1, and count must not be 0. So Pick(2) is true half of the time, and
    // !Pick(100) once in a hundred.
    int Pick(size_t count) { return int(random() % count); }
    // The reference points into all. With a temporary vector, as from diary.Paths(), it must be
    // copied within the same statement.
    template <class T> const T& PickOf(const std::vector<T>& all) { return all.at(size_t(Pick(all.size()))); }

    // ---- taps, swipes and keys
    Vector2 AnyPoint() {
        const Vector2 size = Screen::Size();
        return {float(Pick(size_t(size.x))), float(Pick(size_t(size.y)))};
    }
    // Of some that a finger reaches, the one that he knows least.
    Vector2 AnyButton() {
        // found and known run in parallel: known[i] tells how often what lies at found[i] has been
        // touched.
        std::vector<Vector2> found;
        std::vector<int> known;
        std::vector<Ref<SceneObject>> buttons;
        for (auto& button : Scenes::FindAll<PushAnimationButtonBase>()) buttons.push_back(button->Object());
        for (auto& control : Scenes::FindAll<Selectable>()) buttons.push_back(control->Object());
        // Makes the ten below a random sample. It also breaks ties, since min_element takes the
        // first of equal counts.
        std::ranges::shuffle(buttons, random);
        for (auto& button : buttons) {
            const Vector2 point = ScreenPointOf(*button);
            const auto front = Input::ObjectAt(point);
            // The finger meets what lies in front. A button counts only if that is the button
            // itself or a part of it, so those behind a window drop out.
            if (!front || (front != button && !front->IsBelow(*button))) continue;
            found.push_back(point);
            known.push_back(diary.TimesTouched(*front));
            if (found.size() == 10) break;
        }
        if (found.empty()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50)); // the server may be at work
            return AnyPoint();
        }
        return found[size_t(std::ranges::min_element(known) - known.begin())];
    }
    // Presses at from, moves once per frame and lets go at to, without a Step after that. From
    // (10, 10) to (50, 90) in 8 frames, each move adds (5, 10). With equal points it is a tap, or
    // a hold if the frames are many.
    void Touch(Vector2 from, Vector2 to, int frames) {
        using enum PointerInput::Phase;
        const auto send = [this](auto phase, Vector2 at) { Send(PointerInput{phase, PointerInput::mouse, at}); };
        send(move, from);
        send(down, from);
        for (int i = 1; i <= frames; ++i) {
            Step();
            send(move, from + (to - from) * (float(i) / float(frames)));
        }
        send(up, to);
    }
    void Note(const std::string& step) {
        trail.push_back(step);
        if (trail.size() > 40) trail.pop_front();
    }

    // What leads far, and takes many steps in their order.
    Vector2 WayOn() {
        static std::vector<std::string> words = {"クエスト", "第1節", "第2節", "第3節", "出発", "対戦", "強化", "鍛錬",
            "進化", "タップして素材を選ぶ", "決定", "はい", "この国に決める", "10回"};
        // If there is a list with rows, half of the calls take one of them at random, whether or
        // not it is in reach. Otherwise the first reachable word in shuffled order wins.
        const auto list = Scenes::Find("List/View/Content");
        if (list && list->ChildCount() > 0 && Pick(2))
            return ScreenPointOf(*list->Child(size_t(Pick(list->ChildCount()))));
        std::ranges::shuffle(words, random);
        for (auto& each : words)
            if (const auto button = Reachable(each)) return ScreenPointOf(*button);
        return AnyButton();
    }

    // One step. In battle nine of ten calls end with Fight, and none of the events further down
    // can happen in those.
    void Act() {
        constexpr float least = 2 / 3.f, most = 4 / 3.f;
        // Each step draws a new delay, from two thirds of LateAnswers() to nearly four thirds of
        // it, so that answers meet the game at varying moments.
        HttpRequest::DelayAnswers(LateAnswers() * (least + (most - least) * float(Pick(100)) / 100));
        if (BattleScene::GetScene() && Pick(10)) return Fight();
        const int wish = Pick(10);
        // Four in ten follow the known words, five look for a little known button, and one goes
        // anywhere.
        const Vector2 point = wish < 4 ? WayOn() : wish < 9 ? AnyButton() : AnyPoint();
        const int mood = Pick(100);
        const auto object = Input::ObjectAt(point);
        // Before the touch, which may take the object away.
        Note(std::to_string(mood) + " " + (object ? object->Path() : "nothing"));
        if (object) diary.Touched(*object);
        // A place with 30 percent of all touches bores him in 60 of 100 cases, and one with 50
        // percent or more does so each time. He then leaves, if WayOut finds a button.
        const bool isBored = object && Pick(100) < 2 * diary.ShareOfPlace(*object); // he knows this place too well
        if (isBored && WayOut())
            Tap(*WayOut());
        else if (mood < 80)
            Touch(point, point, 1);
        else if (mood < 85)
            Touch(point, point, 40); // holds it
        else if (mood < 94)
            Touch(point, AnyPoint(), 8);
        else if (mood < 98)
            Key("Escape");
        else
            Type("あ1");
        Step(1 + Pick(20));
        // Escape may have quit the game, and nothing goes on without a new start. Three of four
        // starts are on his own device, the others on one with a number from 0 to 9999.
        if (Device::IsQuitting() || !Pick(500)) Begin(Pick(4) ? ownDevice : "phone" + std::to_string(Pick(10000)));
        if (!Pick(100)) MakeTrouble();
        if (!Pick(200)) {
            Note("is led to the title"); // as by an error, in any moment
            Root::ReturnToTitle();
            finger->Forget(); // it has not led there
        }
        if (!Pick(150)) GoesHome();
        if (!Pick(100) && Reachable("もどる")) LookAtEvolution();
        if (!Pick(50) && Reachable("もどる")) CheckBooks();
        MeetRival();
        // In one of four steps he does not wait, so that touches also fall into loading and
        // transitions.
        if (Pick(4)) Rest();
    }
    // While another screen comes. A rival may keep him waiting for longer: whether that ends, GoesHome tells.
    void Rest() {
        const auto isBusy = [] {
            const auto tasks = Root::isInitialized() ? Root::Get()->taskRootNode : nullptr;
            // With a TouchBlocker up, the login does not count as busy, and he goes on instead of
            // waiting here.
            const bool isLoggingIn = Scenes::Find("TitleScene/Start/Face/Loading") && !TouchBlocker::IsAny();
            return isLoggingIn || SceneLoad::IsLoading() || (tasks && tasks->nowTransition());
        };
        // Bounded, so that a transition that never ends cannot hang the test. GoesHome then fails
        // instead.
        for (int i = 0; i < 1000 && isBusy(); ++i) {
            Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    // ---- battles
    BattlePlayer mind;
    void Fight() { // for some seconds
        Note("fights");
        // 60 frames of 1/15 second are four seconds, and less if the battle ends before.
        for (int i = 0; i < 60 && BattleScene::GetScene(); ++i) {
            mind.Play();
            Step(1, 1 / 15.f);
        }
        if (const auto button = Reachable("次へ")) Tap(*button);
        // Act returns right after Fight, so the rival would hear nothing during a battle without
        // this call.
        MeetRival();
    }
    // Somebody comes to about every second match, looks on, and may leave before its end.
    void MeetRival() {
        // The chance is one in eight at each call, and he waits for several. Once there is neither
        // a search nor a battle, the rival is dropped, so each match begins without one.
        if (MatchingWaitScene::scene()) {
            if (!rival && !Pick(8)) InviteRival(*HomeSceneBase::GetNowSceneStackData<MatchingWaitSceneStack>());
        } else if (!BattleScene::GetScene() || !Pick(100)) {
            rival.reset();
        }
        if (!rival) return;
        // Goes out at every call while there is a rival, not just once.
        rival->Send(R"({"command": "ready"})");
        rival->Move(R"({"command": "delay_start"})");
    }

    void InviteRival(const MatchingWaitSceneStack& match) {
        const std::string mode = match._matchType == MATCH_TYPE::CLASS_MATCH ? "class"
                                 : match._matchType == MATCH_TYPE::CUP_MATCH ? "cup"
                                                                             : "reward";
        // The mode gives both the path and the name of the parameter: for a class match
        // "/classmatch/matching" with class_match_id. The answer holds the id and the address that
        // he needs before he can connect and log in.
        rival = std::make_unique<Fighter>(server.address);
        const auto place = rival->client.Ask("/" + mode + "match/matching",
            Format("deck_no=1&{0}_match_id={1}&cup_match_deliver_id={2}", mode, match._matchId, match._deliverId));
        if (place.code != "0") return rival.reset(); // his deck breaks the rules of the cup
        rival->matching = place["battle_matching_id"].Text();
        rival->Connect(place["path_name"].Text());
        rival->Login();
    }

    // ---- what else happens to players
    // The game once more, some hours later. On a new device the tutorial waits.
    void Begin(const std::string& on) {
        // The server must know the new time and whether there is a tutorial before Start, because
        // the game asks for them as it starts. Only a new player still has to enter a name.
        rival.reset();
        device = on;
        const auto now = Clock::Local(Clock::Now() + std::chrono::hours(1 + Pick(6)));
        char text[32];
        today = std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &now));
        Note("begins anew on " + device + " at " + today);
        const bool isNew = device != ownDevice;
        server.Change("{\"now\": \"" + today + "\", \"skip_tutorial\": " + (isNew ? "false}" : "true}"));
        Start(device);
        if (isNew) Enter("うっかり");
    }
    void MakeTrouble() {
        // Status 0 stands here twice and so comes in two of six cases.
        static const std::vector<std::string> answers = {R"({"status": 0})", R"({"status": 0})", R"({"status": 503})",
            R"({"delay": 1})", R"({"code": "110"})", R"({"code": "202"})"};
        static const std::vector<std::string> faults = {
            "setup", "inventory", "purchase", "signature", "consume", "memory", "stop"};
        if (!Pick(3)) {
            // Goes from no fault to a random one, and from any fault back to none.
            storeFault = storeFault == "none" ? PickOf(faults) : "none";
            Note("the store has the fault " + storeFault);
            return Settings::Read("", {"--store-fault", storeFault});
        }
        // Takes in the latest calls first, so that they can be chosen as well. PickOf needs at
        // least one path in the diary.
        diary.Called(ServerCalls());
        troubles.push_back(PickOf(diary.Paths()));
        const std::string& answer = PickOf(answers);
        Note(troubles.back() + " gets " + answer);
        server.Change("{\"next\": {\"" + troubles.back() + "\": " + answer + "}}");
    }
    void EndTrouble() {
        Settings::Read("", {"--store-fault", storeFault = "none"});
        // null takes back an answer that still waits for its call. exchange empties the list
        // before the loop runs over its old content.
        for (auto& path : std::exchange(troubles, {})) server.Change("{\"next\": {\"" + path + "\": null}}");
    }

    // ---- home, by the ways that every player finds
    Ref<SceneObject> WayOut() {
        // The order decides: words that close or refuse come before those that agree. In a window
        // with いいえ and はい he taps いいえ, and so does not start something new on his way home.
        for (const char* words : {"スキップする", "スキップ", "とじる", "閉じる", "いいえ", "やめる", "キャンセル",
                 "戻る", "もどる", "ガチャへもどる", "リトライ", "タイトルへ", "OK", "決定", "はい", "次へ", "20歳以上",
                 "タップしてスタート"})
            if (auto button = Reachable(words)) return button;
        return nullptr;
    }
    // Returns false if home is not reached in 200 rounds. Each round plays 30 frames of 1/15
    // second, two seconds, so together they make 400 seconds and outlast a battle of 300.
    bool GoesHome() {
        EndTrouble();
        if (device != ownDevice) Begin(ownDevice);
        for (int i = 0; i < 200; ++i) {
            Rest();
            Step(30, 1 / 15.f); // a battle ends by itself after five minutes
            // The scene alone is not enough: a window may lie over it, or its buttons may not be
            // in reach yet.
            if (As<HomeTopScene>(HomeSceneBase::scene()) && !TouchBlocker::IsAny() && Reachable("契約者")) return true;
            if (const auto button = WayOut()) {
                Tap(*button);
                continue;
            }
            Touch(Screen::Size() * 0.5f, Screen::Size() * 0.5f, 1); // what a tap anywhere closes
            Key("Escape");
            std::this_thread::sleep_for(std::chrono::milliseconds(100)); // the server may be at work
        }
        return false;
    }

    // ---- what must hold
    // The player knows of all that he has, wherever he stands.
    void CheckBooks() {
        // A trouble still waiting would hit the requests below and look like a wrong book.
        EndTrouble();
        Pause(2 + 4 * LateAnswers()); // what he has done last may still be on its way
        const auto player = UserDataManager::Get();
        if (!player->isLogin() || !Reachable("もどる")) return;
        // Reads the player's data anew at each call. before therefore keeps what the game
        // believed, while the second call gives what the server has just told.
        const auto told = [&] {
            const auto& info = *player->userInfoData;
            int64_t things = 0;
            for (auto& item : player->GetUserItemList()) things += item.itemNum;
            return Format("{0} gold, {1} stones, {2} units, {3} things", info.userGold, info.userStoneTotal,
                player->GetUserCharacterList().size(), things);
        };
        const std::string before = told();
        Run(player->RequestUserInfo(nullptr));
        Run(player->RequestUserCharacterListData(nullptr));
        EXPECT_EQ(told(), before) << (*SceneBase::scene)->Object()->Name();
    }
    size_t CountObjects() {
        HomeSceneBase::BackToHomeScene(); // anew: closed windows keep their rows
        // Follows each jump that the test makes without a finger, as in Act and LookAtEvolution
        // too.
        finger->Forget();
        Settle();
        Step(60);
        return SceneObjects();
    }
    // ADD_FAILURE does not stop the loop, so all reports of a round are listed. The test then
    // ends, as it looks at HasFailure before the next round.
    void CheckReports() {
        const auto isFine = [](const std::string& report) { // the store may warn of its faults
            return report.find("Warning Tavo.") != report.npos || report.find("Warning Kesh.Billing.") != report.npos;
        };
        for (auto& report : Reports())
            if (!isFine(report)) ADD_FAILURE() << report;
    }
    void TearDown() override {
        if (HasFailure()) {
            for (auto& step : trail) std::puts(step.c_str());
            Screen::SetSize({720, 1280}); // for the picture
            Step(2);
        }
        // Fetches the calls since the last MakeTrouble, which Print would otherwise lack. The base
        // class comes last, as the screen and the server are needed until then.
        diary.Called(ServerCalls());
        diary.Print();
        PlayTest::TearDown();
    }

    // So that he can afford everything.
    void GetRich() {
        const auto player = UserDataManager::Get();
        Run(player->RequestDebugSetGold(1'000'000, nullptr));
        Run(player->RequestDebugSetFreeStone(5'000, nullptr));
        for (auto& item : MasterDataManager::Get()->masterItemData->itemList)
            Run(player->RequestDebugSetItem(item.itemId, 50, nullptr));
        for (int i = 0; i < 4; ++i) Run(player->RequestRecoveryAp(1, 0, nullptr));
        Run(player->RequestUserInfo(nullptr));
        // The order matters: first room, then the lesson, which adds eight units, and then the
        // decks, which are filled from the list that the lesson has fetched anew.
        if (player->userInfoData->GetCharacterBoxTotal() < 200) GetRoom();
        if (!FullyGrown()) LetOneLearn();
        for (auto type : {DECK_TYPE::CLASS_MATCH, DECK_TYPE::CUP_MATCH, DECK_TYPE::QUEST})
            for (auto& deck : DeckListData::Decks(player->GetDeckList(type)))
                if (!deck->CheckDeckValid(0)) MakeDeck(deck);
        Run(player->RequestUserInfo(nullptr)); // what the room and the lessons have cost
    }
    // Draws each slot by itself, so one unit can come up twice. GetRich looks at every deck again
    // in the next round.
    void MakeDeck(const Shared<DeckData>& deck) {
        const auto& units = UserDataManager::Get()->GetUserCharacterList();
        for (int slot = 0; slot < 5; ++slot)
            deck->ChangeDeckCharacter(ASSIST_TYPE::MAIN, slot, PickOf(units)->userCharacterId);
        Run(UserDataManager::Get()->RequestSetDeck(deck, nullptr));
    }
    // A unit that can evolve. By taps alone, the monkey would hardly ever have one.
    static const UserCharacterCardData* FullyGrown() {
        for (auto& each : UserDataManager::Get()->GetUserCharacterList())
            if (each->IsLevelMax() && CanEvolve(*each)) return each.get();
        return nullptr;
    }
    // From a screen that could lead there.
    static void LookAtEvolution() {
        const auto* unit = FullyGrown();
        if (!unit) return;
        HomeUnitMenuScene::Open(HomeUnitMenuSceneStack::StartMode::EVOLUTION, unit->userCharacterId);
        finger->Forget();
    }
    static bool CanEvolve(const UserCharacterCardData& unit) {
        return unit.GetMasterCharacterData()->nextEvolutionId > 0;
    }
    void LetOneLearn() {
        constexpr int teacher = 1091, number = 8;
        const auto player = UserDataManager::Get();
        for (int i = 0; i < number; ++i) Run(player->RequestDebugGetCharacter(teacher, nullptr));
        // The new teachers are in the list only after this, and their ids are needed below.
        Run(player->RequestUserCharacterListData(nullptr));
        std::vector<int64_t> pupils, teachers;
        for (auto& each : player->GetUserCharacterList()) {
            if (each->unitMasterId == teacher) teachers.push_back(each->userCharacterId);
            if (CanEvolve(*each)) pupils.push_back(each->userCharacterId);
        }
        // Sends ten at most, the eight new ones and some left from before. With fewer, the size
        // stays as it is.
        teachers.resize(std::min<size_t>(teachers.size(), 10));
        Run(player->RequestCharacterStrengthenComposition(PickOf(pupils), teachers, nullptr));
        Run(player->RequestUserCharacterListData(nullptr));
    }
    void GetRoom() {
        // Makes a single extension large enough, then puts the step back to 5 for those that the
        // monkey buys himself.
        server.Change(R"({"unit_box_step": 250})");
        Run(UserDataManager::Get()->RequestExtendCharCard(nullptr));
        server.Change(R"({"unit_box_step": 5})");
    }
};
} // namespace

TEST_F(Monkey, FindsNoWayToBreakTheGame) {
    constexpr int round = 500;
    constexpr size_t some = 30; // lights, badges
    server.Change(R"({"greets": true, "debug_paths": true, "start_units": 40)"
                  R"(, "battle_seconds": {"ahead": 300, "time_up": 1}})"); // his clock is much faster than the server's
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    // Clears away the greetings, so that they are not part of the first count.
    ASSERT_TRUE(GoesHome());
    const size_t objects = CountObjects();
    // MONKEY=1200 gives rounds of 500, 500 and 200 steps. A failure ends the run only after its
    // round.
    for (int left = Wish("MONKEY", 2000); left > 0 && !HasFailure(); left -= round) {
        GetRich();
        SCOPED_TRACE(std::to_string(left) + " steps were left");
        for (int i = 0; i < std::min(left, round); ++i) Act();
        ASSERT_TRUE(GoesHome()) << "no way leads home";
        // Always compared with the count from the start, so that small leaks add up over the
        // rounds.
        EXPECT_LT(CountObjects(), objects + some) << "some are left behind";
        CheckReports();
        std::printf("%d steps are left\n", std::max(left - round, 0));
        std::fflush(stdout);
    }
}
