// An answer of the game server is lost, and the player goes back to the title. From that moment on the game asks the
// server for nothing and opens nothing, until he begins again; then he finds all that he has paid for, and can do what
// he came for. A few of his first days' calls are lost each time; LOST=all loses one after the other.
#include "Life.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "home/title/TitleScene.h"
#include "home/top/HomeTopScene.h"
#include "server/save/UserSaveData.h"

#include <random>
#include <thread>

using namespace Game;

namespace {
constexpr const char *name = "すすまる", *silence = "通信エラー";

struct NoAnswer {}; // the player reads of it

// What the player does meanwhile ends with the first thing that goes wrong.
struct Strict : testing::EmptyTestEventListener {
    Strict() { testing::UnitTest::GetInstance()->listeners().Append(this); }
    ~Strict() override { testing::UnitTest::GetInstance()->listeners().Release(this); }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.failed()) throw testing::AssertionException(result);
    }
};

struct Losses : Life {
    Losses() { bundles = folder.path / "bundles"; }

    // ---- what he does, from the title or from home on, up to his home
    bool FirstDay() {
        WalkHome();
        EXPECT_EQ(Player()->userLoginData->userName, name);
        EXPECT_EQ(Player()->userLoginData->tutorialNo, 0);
        return true;
    }
    void WalkHome() { // through the tutorial
        EXPECT_TRUE(PassUntil([this] {
            if (Reachable("名無しの冒険者")) Write("名無しの冒険者", name);
            for (const char* words : {"はじめる", "最初から", "この国に決める", "はい", "10回", "決定"})
                if (const auto way = Reachable(words)) Tap(*way);
            return IsAtHome();
        })) << "no way leads home";
        GoHome();
    }
    bool NextDay() {
        MoveClock(Format("2019-05-{0} 19:00:00", std::stoi(today.substr(8, 2)) + 1));
        Start(_device);
        GoHome();
        return true;
    }
    bool RecoverAp() {
        if (Player()->userInfoData->GetNowAp() >= Player()->userInfoData->userApMax) return false;
        PushObject("Ap/Plus");
        Push("使う");
        Push("はい");
        GoHome();
        return true;
    }
    bool BuyRoom() {
        PushObject("Footer/Shop");
        EXPECT_TRUE(Reads("所持枠"));
        Settle();
        Push("所持枠");
        Push("はい");
        EXPECT_TRUE(Reads("所持枠が5枠増えました"));
        GoHome();
        return true;
    }
    bool SellDrawn() {
        Open("ガチャ", "詳細");
        Push(Reachable("1回") ? "1回" : "10回"); // the first offer has ten only
        Push("はい");
        EXPECT_TRUE(PassUntil([this] { return Shows("ガチャ結果"); }));
        Push("全て売却");
        PushObject("SellUnitConfirmDialog/Window/Buttons/Yes");
        EXPECT_TRUE(WaitUntil([this] { return !Shows("ガチャ結果"); }));
        GoHome();
        return true;
    }
    bool ChangeName() {
        const std::string now = Player()->userLoginData->userName, next = now == name ? "つきみる" : name;
        Push("メニュー");
        Open("プロフィール", "連続ログイン");
        PushObject("Card/Panel/Name/Change");
        Write(now, next);
        Push("決定");
        Push("OK");
        EXPECT_TRUE(WaitUntil([&] { return Player()->userLoginData->userName == next; }));
        GoHome();
        return true;
    }
    bool ChangeCountry() {
        Push("メニュー");
        Open("国の選択", "この国に決める");
        PushObject("Middle/Right");
        Push("この国に決める");
        Push("はい");
        GoHome();
        return true;
    }
    bool MoveToNewDevice() {
        if (!IsAtTitle()) {
            Push("メニュー");
            Push("データ引継ぎ");
            EXPECT_TRUE(WaitUntil([] { return bool(Scenes::Find("PasscodeViewDialog/Window/Id")); }));
            _code = {TextOf("Id/Code/Text"), TextOf("Password/Code/Text")};
            Start(_device += "+");
        }
        Choose("データ引継ぎ");
        EXPECT_TRUE(WaitUntil([] { return bool(Reachable("決定")); }));
        if (Reachable("引継ぎID（8文字）")) { // not yet written
            Write("引継ぎID（8文字）", _code.first);
            Write("パスワード（7文字）", _code.second);
        }
        Choose("決定");
        EXPECT_TRUE(Reads("データの引継ぎに成功しました。"));
        Choose("決定");
        GoHome();
        return true;
    }

    // ---- one lost answer
    // The one after so many others. False: there are fewer while he does this.
    bool Lose(Deed deed, int number) {
        if (!IsAtTitle()) Prepare();
        const auto before = Purse();
        ServerCalls();
        server.Change(R"({"next": {"any": {"status": 0, "after": )" + std::to_string(number) + "}}}");
        try {
            _isWaiting = true;
            (this->*deed)();
            _isWaiting = false;
            server.Change(R"({"next": {"any": null}})");
            return false;
        } catch (const NoAnswer&) {
        }
        const auto scene = *SceneBase::scene;
        const auto calls = ServerCalls();
        const std::string call = calls.at(size_t(number)),
                          screen = scene ? scene->Object()->Name() : "its way from one screen to another";
        std::printf("  %d %s, on %s\n", number, call.c_str(), screen.c_str());
        SCOPED_TRACE(Format("no answer to {0} (number {1}) on {2}", call, number, screen));
        Release(); // he may have been about to tap
        ReturnToTitle();
        if (!before.empty() && UserSaveData::Get().HasAccount()) {
            GoHome();
            const bool hasFought = std::ranges::any_of(calls, [](auto& path) { return path.ends_with("/end"); });
            CheckPurse(before, hasFought);
        }
        (this->*deed)();
        return true;
    }
    void Prepare() { // he can always draw, and recover
        Run(Player()->RequestDebugSetFreeStone(300, nullptr));
        if (Player()->userInfoData->GetNowAp() >= Player()->userInfoData->userApMax) {
            Run(Player()->RequestQuestStart(1, 1, 0, 1, nullptr));
            Run(Player()->RequestQuestEnd(false, false, false, false, nullptr));
        }
        Run(Player()->RequestUserInfo(nullptr));
        Step(); // at home, what is new leads to more calls
        WaitForCalls();
    }
    void WaitForCalls() { // whatever else is on its way
        do
            for (int i = 0; i < 300; ++i) {
                Step(1, 0.001f);
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
        while (!ServerCalls().empty());
    }
    void ReturnToTitle() {
        WaitForCalls();
        if (Scenes::Find("StoreQuestion")) { // the store lies over the whole game
            Answer("Yes");
            WaitForCalls();
        }
        EXPECT_EQ(std::ranges::count_if(Scenes::FindAll<Text>(), [](auto& text) { return *text->text == silence; }), 1);
        const auto last = *SceneBase::scene;
        Choose("タイトルへ");
        EXPECT_TRUE(
            WaitUntil([&] { return *SceneBase::scene != last && IsAtTitle() && Reachable("タップしてスタート"); }));
        Pause(3);
        EXPECT_THAT(ServerCalls(), testing::IsEmpty()) << "behind his back";
        EXPECT_FALSE(Shows(silence));
        EXPECT_FALSE(Scenes::Find("StoreQuestion"));
        EXPECT_TRUE(Reachable("タップしてスタート"));
    }
    // After a fault, the player closes the game and plays on.
    bool GoOn(const std::string& picture) {
        _isWaiting = false;
        server.Change(R"({"next": {"any": null}})");
        Screen::SetSize({360, 640});
        Step(2);
        WriteFile(picture, Shot().ToPng());
        Screen::SetSize({90, 160});
        try {
            const Strict strict;
            Start(_device);
            Reports();
            WalkHome();
            return true;
        } catch (const testing::AssertionException&) {
            return false;
        }
    }
    void BeginLife(const std::string& device, bool hasTutorial) {
        _device = device;
        MoveClock("2019-05-20 12:00:00");
        server.Change(Format(R"({"debug_paths": true, "skip_tutorial": {0}})", hasTutorial ? "false" : "true"));
        Start(_device);
    }
    void OnFrame() override {
        PlayTest::OnFrame();
        if (_isWaiting && Shows(silence)) {
            _isWaiting = false;
            throw NoAnswer();
        }
    }

    // ---- what he has. Who has less of something must have more of something else; only AP may go into a defeat.
    static std::vector<int64_t> Purse() {
        if (IsAtTitle()) return {};
        const auto& user = *Player()->userInfoData;
        std::vector<int64_t> purse = {user.GetNowAp(), user.userStoneTotal, user.userGold, user.GetCharacterBoxTotal(),
            int64_t(Player()->GetUserCharacterList().size()), 0, 0};
        for (auto& unit : Player()->GetUserCharacterList()) purse[5] += unit->unitExp;
        for (auto& item : user.userItemList) purse[6] += item.itemNum;
        return purse;
    }
    static void CheckPurse(const std::vector<int64_t>& before, bool hasFought) {
        const auto now = Purse();
        bool hasPaid = false, hasGot = false;
        for (size_t i = hasFought; i < now.size(); ++i) {
            hasPaid |= now[i] < before[i];
            hasGot |= now[i] > before[i];
        }
        EXPECT_TRUE(hasGot || !hasPaid) << "paid for nothing: " << testing::PrintToString(before) << " before, "
                                        << testing::PrintToString(now) << " now";
    }

    static Ref<UserDataManager> Player() { return UserDataManager::Get(); }
    static bool IsAtTitle() { return bool(As<TitleScene>(*SceneBase::scene)); }
    static bool IsAtHome() { return bool(As<HomeTopScene>(HomeSceneBase::scene())); }
    static std::string TextOf(const char* object) { return *Find(object)->Get<Text>()->text; }

    std::string _device = "phone";
    std::pair<std::string, std::string> _code; // for a new device
    bool _isWaiting = false;                   // for an answer that will be lost
};

struct Chapter {
    const char* name;
    Life::Deed deed;
    int calls;           // about so many
    bool isOver = false; // nothing is left to lose
};
} // namespace

TEST_F(Losses, LeadToTheTitleAndBack) {
    std::vector<Chapter> chapters = {{"the first day", Deed(&Losses::FirstDay), 55},
        {"presents", &Life::TakePresents, 4}, {"rewards", &Life::TakeRewards, 8}, {"the shop", &Life::Buy, 8},
        {"a draw", &Life::Draw, 8}, {"a sale after a draw", Deed(&Losses::SellDrawn), 8}, {"training", &Life::Train, 6},
        {"the deck", &Life::SetDeck, 4}, {"a quest", &Life::FightQuest, 10}, {"a match", &Life::FightMatch, 10},
        {"AP", Deed(&Losses::RecoverAp), 3}, {"room for units", Deed(&Losses::BuyRoom), 4},
        {"his name", Deed(&Losses::ChangeName), 5}, {"his country", Deed(&Losses::ChangeCountry), 4},
        {"the next day", Deed(&Losses::NextDay), 25}, {"a new device", Deed(&Losses::MoveToNewDevice), 25}};
    const std::string wish = std::getenv("LOST") ? std::getenv("LOST") : "";
    std::mt19937 random;     // the same moments in each run: a change answers for its own faults
    constexpr int usual = 6; // chapters
    if (wish.empty())
        for (int left = int(chapters.size()); left > usual;) {
            auto& chapter = chapters[random() % chapters.size()];
            if (!std::exchange(chapter.isOver, true)) --left;
        }
    int lives = 0, moments = 0, faults = 0;
    for (int number = std::atoi(wish.c_str()); !std::ranges::all_of(chapters, &Chapter::isOver); ++number) {
        std::printf("call %d\n", number);
        BeginLife(Format("phone{0}", ++lives), !chapters[0].isOver);
        if (chapters[0].isOver) FirstDay();
        for (auto& chapter : chapters) {
            if (chapter.isOver) continue;
            std::printf("%s\n", chapter.name);
            std::fflush(stdout);
            SCOPED_TRACE(chapter.name);
            try {
                const Strict strict;
                const int lost = wish.empty() ? int(random() % unsigned(chapter.calls)) : number;
                const bool isLost = Lose(chapter.deed, lost);
                moments += isLost;
                chapter.isOver = !isLost || wish != "all";
                for (auto& report : Reports()) // a purchase that is settled late begins the game anew
                    if (report.find("ConsumeProducts need restart") == std::string::npos) ADD_FAILURE() << report;
            } catch (const testing::AssertionException&) {
                ++moments, ++faults;
                chapter.isOver = wish != "all";
                if (!GoOn(Format("build/Losses-{0}-{1}.png", chapter.name, number))) break;
            }
        }
    }
    std::printf("%d answers were lost, and %d times it went wrong\n", moments, faults);
}
