// From the login through the screens and back to the title, with a real server at the other end.
#include "app/loading/AssetBundleCachingTask.h"
#include "app/loading/NowLoadingBlackTask.h"
#include "app/scene/Root.h"
#include "app/scene/SceneLoader.h"
#include "engine/app/Settings.h"
#include "engine/core/Background.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundClip.h"
#include "engine/text/Text.h"
#include "framework/log/ErrorMessageDrawer.h"
#include "harness/ClientTest.h"
#include "harness/Files.h"
#include "home/announce/InformationSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "home/title/TitleScene.h"
#include "home/top/HomeTopScene.h"
#include "home/top/HomeTopSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "server/masters/MasterItemData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemIcon.h"

#include <csignal>
#include <malloc.h>
#include <thread>

using namespace Game;

namespace {
// Reports an error and never calls ReadyEnd, so a move to it does not finish by itself.
struct BrokenTask : SceneBaseTask {
    using SceneBaseTask::SceneBaseTask;
    void OnReady(Info) override { Kesh::Log::Error("壊れた"); }
};

// Its scene opens all the same, and the error box goes with the last one.
struct HalfBrokenTask : SelectMissionSceneTask {
    void OnReady(Info info) override {
        SelectMissionSceneTask::OnReady(info);
        Kesh::Log::Error("半分");
    }
};

// Its screen takes as long to read as a slow machine needs.
struct SlowTask : SceneBaseTask {
    std::atomic<bool> isRead = false;
    void OnReady(Info) override {
        // The first function waits on another thread until Read is called; the second then ends
        // the preparation. Background must be threaded for this, or the wait would hold up the
        // thread that is to call Read.
        Background::Run([this] { isRead.wait(false); }, [this] { ReadyEnd(); });
    }
    void Read() {
        // Stored before the notification: a waiter that wakes compares the value again and would
        // sleep on if it were still false.
        isRead = true;
        isRead.notify_all();
    }
};

// Names a scene that can't be read, for the tests of a failed load.
struct LostTask : SceneBaseTask {
    LostTask() : SceneBaseTask("LostScene") {}
};

// The heap and what is mapped beside it: where a large block lies depends on the sizes freed before.
size_t MemoryInUse() {
    const auto memory = mallinfo2();
    return memory.uordblks + memory.hblkhd;
}

// Whether another thread has something to do.
bool IsBusyBeside() {
    for (auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        // The thread that asks is running itself and would make the answer true every time.
        if (thread.path().filename() == std::to_string(gettid())) continue;
        const std::string state = ReadFile(thread.path() / "stat");
        // In stat the state follows the thread's name, which stands in brackets; R means that it
        // runs or is ready to.
        if (state.find(") R ") != state.npos) return true;
    }
    return false;
}

// Everything that is alive in the game.
struct Alive {
    // The initialisers count at the moment when the object is made, so Alive() is a snapshot and
    // two of them can be compared.
    size_t things = Watched::Count();
    size_t routines = RoutineRunner::Count(), tweens = Tween::Count();
    size_t memory = MemoryInUse();
};
} // namespace

// What the home screen needs beside its scene and the texts.
static const std::set<std::string> homeBundles{"image_item.bundle", "sound_bgm_bgm_002.bundle", "sound_voice.bundle"};

// Adds to ClientTest the steps that these tests share. Go moves to a screen by way of the loading
// cover and waits until all is settled; the others look at the title or deal with an error box.
// The tests call Enter first, since the screens behind the title need a login.
struct Screens : ClientTest {
    Root& root() { return *Root::Get(); }
    template <class Task = HomeTopSceneTask> void Go() {
        root().LoadingMoveTask<Task>();
        Settle();
    }
    static bool IsHome() { return bool(As<HomeTopScene>(HomeSceneBase::scene())); }

    // Asks what a tap on the start button would hit. A veil or window left above it would be found
    // instead, and its path would be shown. A failed ASSERT leaves only this helper; the test that
    // called it goes on.
    void SeeFreeTitle() {
        ASSERT_TRUE(HasReturnedToTitle());
        const auto front = Input::ObjectAt(ScreenPointOf("Start/Face"));
        ASSERT_TRUE(front);
        EXPECT_TRUE(front->IsBelow(*Find("TitleScene/Start"))) << front->Path();
    }

    // 26 steps of half a second make 13 seconds of game time.
    void WaitInVain() { Step(26, 0.5f); } // longer than anything lasts in which nobody can tap
    void ReadError() {
        CloseError();
        WaitInVain();
    }
};

TEST_F(Screens, TheOpenTitleBelongsToItsTask) {
    // Held from before the login, so the comparison shows that entering does not put another title
    // in its place.
    const auto title = *SceneBase::scene;
    Enter();
    EXPECT_EQ(*SceneBase::scene, title);
    EXPECT_TRUE(title->task);
}

TEST_F(Screens, NothingIsLeftBehindOnTheWay) {
    Enter();
    const auto look = [&] {
        WaitUntil([] { return !IsBusyBeside(); }); // a song takes more memory while it is read ahead
        Go();                                      // after a while, something moves at home
        ServerCalls();
        return Alive();
    };
    const auto compare = [&](const Alive& before) {
        // The second snapshot is taken by way of look like the first, so both see the same state:
        // no other thread at work and the home screen just entered.
        const Alive now = look();
        EXPECT_EQ(now.things, before.things);
        EXPECT_EQ(now.routines, before.routines);
        EXPECT_EQ(now.tweens, before.tweens);
        // The counts must match exactly, while memory may grow by less than 50,000 bytes: under
        // 1,000 for each of 50 visits, or 2,500 for each of 20 rounds.
        EXPECT_LT(now.memory, before.memory + 50'000);
    };
    // Lets whatever is loaded once and then kept come into being before the first snapshot, or it
    // would look like a leak.
    for (int i = 0; i < 5; ++i) Go();
    Alive before = look();
    for (int i = 0; i < 50; ++i) Go();
    EXPECT_TRUE(IsHome());
    compare(before);

    // A round passes through the title and a new login. It leaves other things alive than a mere
    // visit, so it gets rounds of its own to warm up and a new snapshot to compare with.
    const auto round = [&] {
        Root::ReturnToTitle();
        Settle();
        Run(ServerApiManager::Get()->TestLoginAndGetData(nullptr));
        Go();
    };
    for (int i = 0; i < 3; ++i) round();
    before = look();
    for (int i = 0; i < 20; ++i) round();
    EXPECT_TRUE(IsHome());
    compare(before);
}

TEST_F(Screens, TheLongWaitIsFilledWithTips) {
    Enter();
    root().WaitMoveTask<HomeTopSceneTask>(); // in place of a battle
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("LoadingDialog2/LoadingBG/TipsWindow/Text")); }));
    Step(5);
    EXPECT_NE(*Find("TipsWindow/Text")->Get<Text>()->text, "");
    Settle();
    EXPECT_TRUE(IsHome());
    EXPECT_FALSE(Scenes::Find("LoadingDialog2"));
}

TEST_F(Screens, AnErrorThatEndsTheWayOnLeadsToTheTitle) {
    Kesh::Log::HearEngine();
    const auto fail = [](const char* words) { Report::Error(words); };
    const auto open = [this](std::shared_ptr<SceneBaseTask> task) {
        root().taskRootNode->AddChildNode(task);
        root().MoveTask(task.get());
    };
    // Each row has the words that the report must hold, what goes wrong, and whether the player
    // ends at the title once he has read the error. In the last two he doesn't: a lock that an
    // answer will lift, and an error that hinders nobody.
    const struct {
        const char* error;
        std::function<void()> happens;
        bool leadsOn = true;
    } cases[] = {{"壊れた", [&] { open(std::make_shared<BrokenTask>()); }},
        {"壊れた",
            [&] { // behind a cover, while its screen is read ahead
                // LoadingMoveTask is given only the type, so a task of that type has to be among
                // the root's children beforehand.
                root().taskRootNode->AddChildNode(std::make_shared<BrokenTask>("QuestStageSelectScene"));
                root().LoadingMoveTask<BrokenTask>();
            }},
        {"QuestResultSceneTask", [&] { open(std::make_shared<SceneBaseTask>("QuestResultScene")); }}, // not its task
        {"behind a locked screen",
            [&] {
                HomeSceneBase::scene()->SetRootCanvasBlockRaycast(false);
                fail("behind a locked screen");
            }},
        {"behind a veil",
            [&] {
                HomeSceneBase::touchBlocker()->SetBlock(true);
                fail("behind a veil");
            }},
        {"below a button that nobody hears",
            [&] {
                const auto button =
                    Resources::Load<Template>("Push/Large")->Make(HomeSceneBase::DialogCanvas()->Object());
                button->FillParent();
                // The tap action is bound to this object, which dies at the end of the block. The
                // button then still fills the screen, but nobody answers its tap.
                Watched gone;
                button->Get<PushZoomButton>()->onClickAction = SoundUISE::With(SEID::DECIDE, {&gone, [] {}});
                fail("below a button that nobody hears");
            }},
        {"an answer still comes",
            [&] {
                // The answer is held back, and when it comes, it takes the lock away. So a lock
                // must not lead to the title while a call is still under way.
                server.Change(R"({"next": {"/user/info": {"delay": 2}}})");
                const auto home = HomeSceneBase::scene();
                home->SetRootCanvasBlockRaycast(false);
                home->StartRoutine(UserDataManager::Get()->RequestUserInfo(
                    Action(home, [home](bool) { home->SetRootCanvasBlockRaycast(true); })));
                fail("an answer still comes");
            },
            false},
        {"nobody waits for it", [&] { fail("nobody waits for it"); }, false}};
    Enter();
    deafScreen->isExpected = true;
    for (auto& [error, happens, leadsOn] : cases) {
        SCOPED_TRACE(error);
        Go();
        HasReturnedToTitle();
        Expect(error);
        happens();
        ReadError();
        EXPECT_EQ(HasReturnedToTitle(), leadsOn);
        // A case that led to the title has ended the session, so the next one needs a login; after
        // the others, Go is enough.
        if (leadsOn) LogIn();
    }
    EXPECT_TRUE(IsHome());
}

TEST_F(Screens, AnErrorThatNobodyCanReadLeadsToTheTitleToo) {
    Kesh::Log::HearEngine();
    Enter();
    Go();
    HasReturnedToTitle();
    Expect("半分");
    root().taskRootNode->AddChildNode(std::make_shared<HalfBrokenTask>());
    root().LoadingMoveTask<HalfBrokenTask>();
    // Nobody closes the box here. The test waits for it to come and then to vanish along with the
    // old scene, so the player has had no chance to read it, and the title must still follow.
    ASSERT_TRUE(WaitUntil([] { return bool(Kesh::ErrorMessageDrawer::currentDrawer); }));
    ASSERT_TRUE(WaitUntil([] { return !Kesh::ErrorMessageDrawer::currentDrawer; }));
    WaitInVain();
    EXPECT_TRUE(HasReturnedToTitle());
}

// A way to another screen that begins before the error, and one that begins after it.
TEST_F(Screens, AnErrorEndsNoWayThatOnlyTakesLong) {
    Kesh::Log::HearEngine();
    Background::SetThreaded(true);
    Enter();
    for (const bool isOnTheWay : {true, false}) {
        SCOPED_TRACE(isOnTheWay);
        Go();
        HasReturnedToTitle();
        const auto task = std::make_shared<SlowTask>();
        root().taskRootNode->AddChildNode(task);
        // In one round the error is met before the move begins, in the other after 30 frames of
        // it, while the task is still waiting to be read.
        if (!isOnTheWay) MeetError();
        root().MoveTask(task.get());
        Step(30);
        if (isOnTheWay) MeetError();
        WaitInVain();
        // The 13 seconds are over and the move still goes on, though an error was met. Only Read
        // lets it finish, and then at its own goal instead of the title.
        EXPECT_TRUE(root().taskRootNode->nowTransition());
        task->Read();
        EXPECT_FALSE(HasReturnedToTitle());
        EXPECT_TRUE(root().taskRootNode->currentTask() == Ref<Kesh::TaskNode>(task.get()));
    }
}

// As when a draw fails while its results are shown: the veil behind them is never taken away.
TEST_F(Screens, AnErrorLeavesNobodyBehindTheLastWindow) {
    Kesh::Log::HearEngine();
    Enter();
    Go();
    HasReturnedToTitle();
    // Nothing in this test takes the veil away, so the notice above it is all that the player can
    // still tap.
    HomeSceneBase::touchBlocker()->SetBlock(true);
    HomeSceneBase::OpenNotice("", "");
    Expect("broken");
    Report::Error("broken");
    ReadError();
    ASSERT_FALSE(HasReturnedToTitle()) << "he has something to read";
    Answer("No"); // the one that closes it
    // With the notice closed nothing is left to tap, so the title has to come without the player's
    // help.
    WaitInVain();
    EXPECT_TRUE(HasReturnedToTitle());
}

// A call that fails leads there, or what can't be loaded. Nothing that the switch has begun comes after it.
TEST_F(Screens, AnySwitchMakesWayForTheTitleAtAnyMoment) {
    Enter();
    // Frames 0, 2 and so on up to 38, each with both kinds, make 40 switches that are cut short at
    // different stages.
    for (int frames = 0; frames < 40; frames += 2)
        for (const bool isCall : {true, false}) {
            SCOPED_TRACE(testing::Message() << frames << " frames, " << (isCall ? "a call" : "a load"));
            if (isCall)
                root().LoadingMoveTask<InformationSceneTask>(); // asks nothing itself
            else
                root().LoadingMoveTask<HomeTopSceneTask>();
            Step(frames);
            // The two ways to the title: through the server manager, as after a failed call, and
            // directly.
            isCall ? ServerApiManager::Get()->ReturnToTitle() : Root::ReturnToTitle();
            ASSERT_TRUE(HasReturnedToTitle());
            // Gives whatever is left of the switch 60 more frames to show itself; the title must
            // still be the open scene after them.
            Step(60);
            ASSERT_TRUE(As<TitleScene>(*SceneBase::scene));
            LogIn();
        }
    // The switches may leave reports of cancelled loads but no others. An empty list passes as
    // well.
    for (auto& report : Reports()) EXPECT_THAT(report, testing::HasSubstr("LoadCancel")); // a download was on its way
}

// While it fades in, the screen below goes on, and a login may still download its settings.
TEST_F(Screens, OnTheWayToTheTitleNothingIsMissingAndNothingCoversIt) {
    Enter();
    Go();
    // Kept from before the return, because its assets are asked for while the way to the title is
    // already under way.
    const auto home = SceneBase::scene->Get()->task;
    Root::ReturnToTitle();
    // Late enough for the return to have begun and early enough for the home screen to be there
    // still, which the ASSERT makes sure of.
    Step(10);
    ASSERT_TRUE(IsHome());
    EXPECT_TRUE(home->assetResourceManager->GetAsset<SoundClip>("ID_VOICE_CONFIG_VOICE", "voice"));
    root().LoaderInitialize(nullptr);
    SeeFreeTitle();
}

// Whatever comes too late for the last title: a tap before the dark, the answer of a store, the settings of a login.
TEST_F(Screens, OnTheWayToAnotherTitleNobodyEnters) {
    Enter();
    Root::ReturnToTitle();
    SeeFreeTitle();

    auto title = As<TitleScene>(*SceneBase::scene);
    Root::ReturnToTitle();
    // This is the title from before the second return. A tap on it must not lead into the game any
    // more.
    title->OnStartButton();
    SeeFreeTitle();

    title = As<TitleScene>(*SceneBase::scene);
    LogIn();
    Root::ReturnToTitle();
    // Tries the old title's way home on every pass until the object is gone and the reference
    // turns empty, so that it is tried all through the change and not just at its start.
    EXPECT_TRUE(WaitUntil([&] {
        if (title) title->MoveToHomeTopScene();
        return !title;
    }));
    SeeFreeTitle();

    // Stops the server process, so that the settings asked for next can't arrive before the second
    // return is under way. SIGCONT lets the answer out after HasHungUp has turned false, when it
    // belongs to a title that is gone.
    kill(server.Process(), SIGSTOP);
    root().LoaderInitialize(nullptr);
    Root::ReturnToTitle();
    EXPECT_TRUE(WaitUntil([] { return !ServerApiManager::HasHungUp(); }));
    kill(server.Process(), SIGCONT);
    // Real time and not game steps, since the server is a process of its own and needs a moment to
    // send its answer.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    SeeFreeTitle();

    // After all these late events an ordinary login must still lead home.
    LogIn();
    Go();
    EXPECT_TRUE(IsHome());
}

// As when the player opens the details of a unit and the session ends in that moment.
TEST_F(Screens, WhatStillLoadsOnTopOfAScreenGoesWithIt) {
    Enter();
    Go();
    Root::ReturnToTitle();
    ASSERT_TRUE(StepUntil([] { return !IsHome(); })); // and the title is about to be loaded
    // The last argument asks for the scene on top of the present one. The callback fails the test
    // if it runs, because the screen that it would have served is going away.
    SceneLoader::Get().SceneLoadAsset<HomeTopScene>(
        "HomeTopScene", [](const Ref<HomeTopScene>&) { ADD_FAILURE() << "nobody waits for it any more"; }, true);
    EXPECT_TRUE(HasReturnedToTitle());
    // Waits on after the title has come, since a load that was not cancelled could still bring its
    // scene then.
    Step(60);
    EXPECT_TRUE(Scenes::FindAll<HomeTopScene>().empty());
}

TEST_F(Screens, ASceneThatCannotBeReadIsAskedForAgain) {
    for (const bool onTop : {false, true}) {
        Enter();
        Go();
        root().taskRootNode->AddChildNode(std::make_shared<LostTask>());
        // One report for the first attempt and one for the attempt after "Yes". "No" gives up, so
        // there is no third.
        for (int tries = 0; tries < 2; ++tries) Expect("LostScene");
        if (onTop)
            SceneLoader::Get().SceneLoadAsset<SceneBase>("LostScene", nullptr, true);
        else
            root().LoadingMoveTask<LostTask>();
        for (const char* button : {"Yes", "No"}) {
            ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
            Answer(button);
            // Gives the answered dialog time to close. The next wait goes by its name and could
            // take the old one for a new one.
            Step(20);
        }
        EXPECT_TRUE(HasReturnedToTitle());
    }
}

TEST_F(Screens, AFailedDownloadIsTriedAgainOrEndsAtTheTitle) {
    const std::filesystem::path whole = "build/content/host/assets", host = folder.path / "host/assets";
    std::filesystem::create_directories(host);
    // scenes.bundle is left out, so the move to the home screen fails until it is copied further
    // down.
    for (const char* file : {"assetbundletable.txt", "text.bundle"}) std::filesystem::copy(whole / file, host);
    for (auto& file : homeBundles) std::filesystem::copy(whole / file, host);
    LocalServer bare(host.parent_path());
    Settings::Read("", {"--content-host", bare.address});
    Run(ServerApiManager::GetServerUrl(nullptr));
    Enter();
    for (const std::string button : {"No", "", "Yes"}) { // none: something else leads to the title meanwhile
        SCOPED_TRACE(button);
        for (const char* part : {"Load Failure", "LoadFailure"}) Expect(part);
        root().LoadingMoveTask<HomeTopSceneTask>();
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("TitleCommonConfirmDialog")); }));
        const bool isMended = button == "Yes";
        // The missing file is put there before the answer, so that the new attempt after "Yes"
        // finds it.
        if (isMended) std::filesystem::copy(whole / "scenes.bundle", host);
        if (button.empty())
            Root::ReturnToTitle();
        else
            Answer(button);
        EXPECT_EQ(HasReturnedToTitle(), !isMended);
        EXPECT_EQ(IsHome(), isMended);
        EXPECT_FALSE(Scenes::Find("TitleCommonConfirmDialog"));
        if (!isMended) LogIn();
    }
}

// A new device, and a content host with what the home screen needs. The texts are missing at first.
struct FirstStart : Screens {
    using Table = Kesh::Asset::AssetBundleTable::TableData;
    const std::filesystem::path whole = "build/content/host/assets", host = folder.path / "host/assets";
    // Empty until SetUp has filled the folder that it serves.
    std::optional<LocalServer> small;
    Table table;

    void SetUp() override {
        Screens::SetUp();
        table = FromJson<Table>(ReadFile(whole / "assetbundletable.txt"));
        std::set<std::string> needed = homeBundles;
        needed.insert({"scenes.bundle", "text.bundle"});
        // The table keeps just the files that the home screen needs. text.bundle stays listed but
        // isn't copied below, so its download fails until a test supplies it.
        std::erase_if(table.table, [&](auto& file) { return !needed.contains(file.fileName); });
        std::filesystem::create_directories(host);
        for (auto& file : needed)
            if (file != "text.bundle") std::filesystem::copy(whole / file, host);
        small.emplace(host.parent_path());
        Settings::Read("", {"--content-host", small->address});
        Run(ServerApiManager::GetServerUrl(nullptr));
    }
    void Begin() {
        // The table goes to the host at each Begin, so a test publishes a new version by changing
        // `table` and beginning again.
        WriteFile(host / "assetbundletable.txt", ToJson(table));
        Enter();
        const auto tasks = root().taskRootNode;
        // Tells the caching task where to go on to once the downloads are done.
        tasks->GetChild<AssetBundleCachingTask>()->SetCurrentTo(tasks->GetChild<HomeTopSceneTask>());
    }
    std::string Notice() {
        EXPECT_TRUE(WaitUntil([] { return bool(Scenes::Find("Window/Caption")); }));
        return Find("Window/Caption")->Get<Text>()->text;
    }
};

TEST_F(FirstStart, DownloadsUntilEverythingIsThere) {
    Begin();
    EXPECT_THAT(Notice(), testing::HasSubstr("一括ダウンロード"));
    EXPECT_FALSE(Scenes::Find("LoadingDialog/Panel"));
    // The download is tried three times before it counts as failed, hence three reports, then one
    // with the status. Only after them is the player told.
    for (int tries = 0; tries < 3; ++tries) Expect("LoadFailure assetBundleURL");
    Expect("status:LoadFailure");
    Answer("Yes");
    Step(15);
    EXPECT_EQ(*Find("Panel/Message")->Get<Text>()->text, "データをダウンロード中...");

    EXPECT_EQ(Notice(), "通信エラーによりデータダウンロードができません。");
    std::filesystem::copy(whole / "text.bundle", host);
    Answer("Yes");
    EXPECT_TRUE(WaitUntil(IsHome));

    Root::ReturnToTitle();
    Settle();
    // Nobody answers a notice this time: with all files on the device none may come, and Settle
    // alone has to end at the home screen.
    Begin();
    Settle();
    EXPECT_TRUE(IsHome()) << "with nothing left to download";
}

TEST_F(FirstStart, GoesOnWithWhatIsPublishedMeanwhile) {
    std::filesystem::copy(whole / "text.bundle", host);
    const std::string published = ToJson(table);
    // Makes the table disagree with the files on the host, so that their downloads fail the check.
    // `published` was taken before and still has the right sums.
    for (auto& file : table.table) ++file.crc; // of what the host had before
    Begin();
    Notice();
    for (int tries = 0; tries < 3; ++tries) Expect("wrong checksum");
    for (const char* part : {"FromJson", "AssetBundleTable LoadFailure"}) Expect(part);
    // The first "Yes" meets the wrong sums, three times, and a broken table is then put on the
    // host. The second "Yes" reads that one, which FromJson can't parse, and the right table
    // follows. The third, after the loop, gets home. This works only if a new attempt reads the
    // table again.
    for (const std::string& next : {std::string("{"), published}) {
        Expect("status:LoadFailure");
        Answer("Yes");
        Step(15);
        EXPECT_EQ(Notice(), "通信エラーによりデータダウンロードができません。");
        WriteFile(host / "assetbundletable.txt", next);
    }
    Answer("Yes");
    EXPECT_TRUE(WaitUntil(IsHome));
}

TEST_F(FirstStart, ANewerVersionBringsItsTextsAndPictures) {
    std::filesystem::copy(whole / "text.bundle", host);
    const auto enter = [&] {
        Begin();
        Notice();
        Answer("Yes");
        EXPECT_TRUE(WaitUntil(IsHome));
    };
    enter();
    // Kept so that the sprite after the new version can be compared with it.
    const auto picture = ItemIcon::GetItemSprite(101);
    ASSERT_TRUE(picture);

    const std::string folder = "assets/export/text/";
    WriteFile(
        host / "text.bundle", Zip({{folder + "skill_text.txt", "[]"},
                                  {folder + "item_text.txt", R"([{"item_id": "101", "item_description": "新"}])"}}));
    for (auto& file : table.table)
        if (file.fileName == "text.bundle") file.hash = std::string(32, '1'), file.crc = 0;
    table.buildDate = "tomorrow";
    Root::ReturnToTitle();
    Settle();
    enter();
    EXPECT_EQ(MasterItemData::GetItemDescription(101), "新");
    // Only the texts were replaced, yet the sprite must be another object: what was loaded under
    // the former version is not to be used on.
    EXPECT_NE(ItemIcon::GetItemSprite(101), picture);
}

TEST_F(FirstStart, TellsHowMuchRoomItNeeds) {
    // Amounts are rounded down: 1023 bytes give 0KB, and one byte less than 1 GB gives 1023MB and
    // not 1024MB. From 1 GB on there is one decimal, so 1.5 * 2^30 = 1,610,612,736 gives 1.5GB.
    const std::pair<int64_t, const char*> rows[] = {
        {1023, "0KB"}, {1 << 20, "1MB"}, {(1 << 30) - 1, "1023MB"}, {1 << 30, "1.0GB"}, {1'610'612'736, "1.5GB"}};
    std::filesystem::copy(whole / "text.bundle", host);
    // With all sizes at 0, the one that is set in the loop is the whole sum that the notice tells.
    for (auto& file : table.table) file.size = 0;
    for (auto& [size, text] : rows) {
        table.table[0].size = size;
        // Pads the text with zeros to 32 characters. It differs from row to row, so the file has
        // to be downloaded each time and the notice comes again.
        table.table[0].hash = std::string(32 - strlen(text), '0') + text; // a new version
        Begin();
        EXPECT_THAT(Notice(), testing::HasSubstr(std::string("(") + text + "程度"));
        Answer("Yes");
        EXPECT_TRUE(WaitUntil(IsHome));
        Root::ReturnToTitle();
        Settle();
    }
}

TEST_F(Screens, TheWayBackFollowsTheRecords) {
    Enter();
    const auto information = std::make_shared<InformationSceneStack>(),
               second = std::make_shared<InformationSceneStack>();
    const auto quest = std::make_shared<QuestStageSelectSceneStack>();
    const auto story = std::make_shared<AdvSceneStack>("Tutorial3", false);
    const auto past = std::make_shared<SelectPastRecordSceneStack>(); // nobody comes back to it
    const auto black = root().taskRootNode->GetChild<NowLoadingBlackTask>();
    // The last record is the screen that is being left. BackScene drops it and opens the one
    // before: {quest, story, information} leads to the story and leaves 2. A past record in that
    // place leads home and empties the list, a null one leads home and keeps two.
    const struct {
        std::vector<Shared<HomeSceneBaseStack>> records;
        std::string task;
        size_t left;
    } rows[] = {
        {{}, "[Game.HomeTopSceneTask]", 0},
        {{information}, "[Game.HomeTopSceneTask]", 0},
        {{quest, information}, "[Game.QuestStageSelectSceneTask]", 1},
        {{quest, story, information}, "[Game.AdvSceneTask]", 2},
        {{quest, past, information}, "[Game.HomeTopSceneTask]", 0},
        {{quest, nullptr, information}, "[Game.HomeTopSceneTask]", 2},
    };
    for (auto& [records, task, left] : rows) {
        HomeSceneBase::sceneStacks = records;
        HomeSceneBase::BackScene();
        EXPECT_EQ(black->nextTask->ToString(), task);
        EXPECT_EQ(HomeSceneBase::sceneStacks->size(), left);
        root().taskRootNode->Quit();
    }

    HomeSceneBase::sceneStacks = {information, quest, second, story};
    // Of the two information records the search gives the older one, while the way back further
    // down stops at the newer, `second`.
    EXPECT_EQ(HomeSceneBase::SearchStack<InformationSceneStack>(), information);
    // A kind that is not among the records is refused and takes nothing away, so the story is
    // still the last one on the next line.
    EXPECT_FALSE(HomeSceneBase::BackToSearchStack<SelectMissionSceneStack>());
    EXPECT_EQ(HomeSceneBase::GetNowSceneStackData<AdvSceneStack>(), story);
    EXPECT_TRUE(HomeSceneBase::BackToSearchStackScene<InformationSceneStack>());
    EXPECT_EQ(HomeSceneBase::sceneStacks->back(), second);
    EXPECT_EQ(black->nextTask->ToString(), "[Game.InformationSceneTask]");
    // Three records are left after the way back. The last is of another kind than the one asked
    // for, so a new one is added, which makes 4.
    EXPECT_TRUE(HomeSceneBase::GetNowSceneStackData<SelectMissionSceneStack>());
    EXPECT_EQ(HomeSceneBase::sceneStacks->size(), 4u);
}

TEST_F(Screens, CanBeLeftAsSoonAsTheyAreSeen) {
    Enter();
    Go();
    HomeSceneBase::NextScene<InformationSceneTask>();
    ASSERT_TRUE(WaitUntil([] { return HomeSceneBase::scene() && !IsHome(); }));
    // Makes sure that the way back begins while the way here has not ended; otherwise the test
    // would show nothing.
    ASSERT_TRUE(root().taskRootNode->nowTransition()) << "the loading screen still fades";
    HomeSceneBase::BackScene();
    EXPECT_TRUE(WaitUntil(IsHome));
}

TEST_F(Screens, TheBackKeyIsForWhatLiesInFront) {
    Enter();
    Go();
    const auto records = std::vector<Shared<HomeSceneBaseStack>>(3, std::make_shared<InformationSceneStack>());
    HomeSceneBase::sceneStacks = records;
    HomeSceneBase::scene()->_backButtonAction = HomeSceneBase::BackScene;

    // Lies in front of the screen, so the first Escape must not reach the back action and all 3
    // records stay.
    const auto detail = TouchBlocker::AttachTouchBlocker(HomeSceneBase::DialogCanvas()->Object());
    Key("Escape");
    EXPECT_EQ(HomeSceneBase::sceneStacks->size(), 3u);
    detail->Destroy();
    // With the blocker gone, this Escape takes one record and leaves 2. The second Escape,
    // BackScene and NextScene come while that way out is under way and must change nothing, or the
    // list would end up with another size.
    Key("Escape");
    HomeSceneBase::scene()->SetRootCanvasBlockRaycast(true); // something has loaded meanwhile
    Key("Escape");
    HomeSceneBase::BackScene();
    HomeSceneBase::NextScene<InformationSceneTask>(std::make_shared<InformationSceneStack>());
    EXPECT_EQ(HomeSceneBase::sceneStacks->size(), 2u) << "one way out of a screen";
}
