// The camera above all scenes, and what covers the screen on it.
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundListener.h"
#include "framework/camera/BGCamera.h"
#include "framework/fade/CanvasFadeInOutDrawer.h"
#include "framework/fade/GUIFadeInOutDrawer.h"
#include "framework/fade/JobFadeInOut.h"
#include "framework/fade/JobLinear.h"
#include "framework/fade/JobWaitFrame.h"
#include "framework/fade/Lerp.h"
#include "framework/util/Util.h"
#include "harness/TestGame.h"

using namespace Kesh;
using enum FadeInOutDrawer::FadeType;

namespace {
// Fades are judged by what is seen: tests step the frames, then read the brightness of one pixel
// and the log of callbacks.
struct Fades : TestGame {
    std::string log;
    Action<> Note(std::string text) {
        return {this, [this, text] { log += text + " "; }};
    }
    // A white scene under a black cover: the brightness of its middle tells how much of it is seen.
    void Cover() {
        auto scene = SceneObject::Make("Scene");
        scene->Add<Canvas>();
        auto white = SceneObject::Make("White", scene);
        white->FillParent();
        white->Add<Image>();
        auto drawer = CanvasFadeInOutDrawer::MakeDrawer();
        drawer->SetColor(0, 0, 0);
        // The drawer is shared by the fade jobs made afterwards, so this has to come before the
        // first Fade.
        JobFadeInOut::Initialize(drawer);
    }
    // The middle of a screen of 720 by 1280. One colour byte is enough, since the picture is grey
    // from white to black.
    static int Brightness() { return int(Shot().Row(640)[360] & 0xff); }
    // The callback is set before Start, so that no end can be missed. The job is returned for
    // tests that skip it or ask whether it is busy.
    std::shared_ptr<JobFadeInOut> Fade(FadeInOutDrawer::FadeType type, float seconds, std::string end = "end") {
        auto job = std::make_shared<JobFadeInOut>(type, seconds);
        job->endCallback = Note(end);
        job->Start();
        return job;
    }
};
} // namespace

TEST_F(Fades, OneCameraOutlivesAllScenes) {
    auto own = SceneObject::Make("Ear")->Add<SoundListener>();
    // Asking for the canvas is enough to bring the camera into being. Its listener then replaces
    // the scene's own, which gets disabled.
    auto canvas = BGCamera::GetDialogCanvas();
    ASSERT_TRUE(canvas);
    EXPECT_FALSE(own->IsEnabled());
    EXPECT_TRUE(BGCamera::CameraComponent()->Object()->Get<SoundListener>()->IsEnabled());
    // Dialogs lie over the common canvas, and the canvas for taps lies over both.
    EXPECT_LT(*BGCamera::GetCanvas()->order, *canvas->order);
    EXPECT_LT(*canvas->order, *BGCamera::GetTapCanvas()->order);

    Open("TitleScene");
    auto second = Util::ResourceInstantiate<SceneObject>("UI/Camera/BGCamera"); // as a scene may hold one
    // The copy removes itself during the call, so the Ref is already false, and the first camera
    // keeps its canvas.
    EXPECT_FALSE(second);
    Step();
    EXPECT_EQ(BGCamera::GetDialogCanvas(), canvas);
    EXPECT_EQ(Scenes::FindAll<BGCamera>().size(), 1u);
}

TEST_F(Fades, CoverTheScreenAndUncoverIt) {
    Cover();
    Step();
    EXPECT_EQ(Brightness(), 255);
    auto out = Fade(FadeOut, 0.2f, "covered");
    // 0.2 s are 12 steps. Halfway the cover has an alpha of 1 - cos(45°) = 0.293, which lets 0.707
    // of the white through.
    Step(6);                                    // half of its time
    EXPECT_NEAR(Brightness(), 0.707f * 255, 3); // it gathers speed
    EXPECT_TRUE(out->nowBusy());
    Step(10);
    EXPECT_EQ(Brightness(), 0);
    EXPECT_EQ(log, "covered ");
    // The callback is taken away after Start and "still" never appears, so Start itself doesn't
    // call back, even with nothing to do.
    Fade(FadeOut, 1, "still")->endCallback = nullptr;
    auto again = Fade(FadeOut, 1, "again"); // no time passes for what is so already
    Step(2);
    EXPECT_EQ(log, "covered again ");
    EXPECT_EQ(Brightness(), 0);

    auto in = Fade(FadeIn, 0, "seen"); // 1 second
    Step(30);
    EXPECT_NEAR(Brightness(), 0.707f * 255, 3); // and loses speed
    // With the 30 before, these make 61 steps, one more than the full second.
    Step(31);
    EXPECT_EQ(log, "covered again seen ");
    EXPECT_EQ(Brightness(), 255);
}

TEST_F(Fades, TheLastOneHolds) {
    Cover();
    auto out = Fade(FadeOut, 0.1f, "covered");
    Step(10);
    auto in = Fade(FadeIn, 1, "in");
    Step(6);
    // Starts while the fade in has run for 6 of its 60 steps.
    auto last = Fade(FadeOut, 0.5f, "out");
    Step(25);
    EXPECT_EQ(log, "covered ");
    Step(10);
    // The fade in has had 41 of its 60 steps, yet it has ended too: its callback isn't lost, and
    // it comes before that of the later fade.
    EXPECT_EQ(log, "covered in out ");
    // These 100 steps go well past the time the fade in had been given, and it must not brighten
    // the screen again.
    for (int i = 0; i < 10; ++i) {
        Step(10);
        EXPECT_EQ(Brightness(), 0);
    }
}

TEST_F(Fades, SkipToTheirEndWithoutAWord) {
    Cover();
    auto out = Fade(FadeOut, 1);
    Step(5);
    // Skip goes straight to the end state and drops the callback, so "end" is missing from the log
    // below.
    out->Skip();
    EXPECT_FALSE(out->nowBusy());
    Step();
    EXPECT_EQ(Brightness(), 0);
    auto in = Fade(FadeIn, 1, "in");
    Step(5);
    in->SkipAndEnd();
    // SkipAndEnd does call back, and inside the call. The 100 steps that follow must not repeat
    // it.
    EXPECT_EQ(log, "in ");
    Step(100);
    EXPECT_EQ(Brightness(), 255);
    EXPECT_EQ(log, "in ");
    Expect("動作してないときにSkipした");
    in->Skip();
}

TEST_F(Fades, AnErrorUncoversItsBox) {
    Cover();
    auto out = Fade(FadeOut, 0.1f);
    Step(10);
    // Without the box the shot shows the bare scene, so its brightness tells whether the cover is
    // gone. The switch is global and is set back below.
    Log::showErrorMessage = false;
    Expect("broken");
    EXPECT_THROW(Log::Error("broken"), FatalError);
    Log::showErrorMessage = true;
    Step();
    EXPECT_EQ(Brightness(), 255);
}

TEST_F(Fades, JobsRunOneAfterTheOther) {
    Cover();
    auto jobs = std::make_shared<JobLinear>();
    jobs->endCallback = Note("end");
    auto wait = std::make_shared<JobWaitFrame>(5);
    // A job's own callback isn't called when it runs inside a sequence.
    wait->endCallback = Note("never");
    jobs->Add(wait);
    jobs->Add(std::make_shared<JobFadeInOut>(FadeOut, 0.1f));
    jobs->Start();
    // Count gives the jobs still waiting, without the one that is running.
    EXPECT_EQ(jobs->Count(), 1);
    Step(4);
    EXPECT_EQ(jobs->Count(), 1);
    // The fifth step ends the wait, and the fade leaves the queue in that same step.
    Step();
    EXPECT_EQ(jobs->Count(), 0);
    EXPECT_EQ(log, "");
    // The fade takes 0.1 s, or 6 steps, and one more is left for the end of the sequence.
    Step(7);
    EXPECT_EQ(log, "end ");
    EXPECT_EQ(Brightness(), 0);

    // Nothing to do ends inside the call, where the sequence may be dropped.
    jobs->endCallback = Action(this, [&] {
        Note("empty")();
        // This gives up the test's pointer while Start is still running the callback, so Start
        // can't rely on its caller to keep the sequence alive.
        jobs = nullptr;
    });
    // An empty sequence is reported as an error, but it still calls back.
    Expect("登録されたジョブの数が0");
    jobs->Start();
    EXPECT_EQ(log, "end empty ");
}

TEST_F(Fades, ASkippedSequenceLeavesTheLastFadesScreen) {
    Cover();
    auto jobs = std::make_shared<JobLinear>();
    jobs->endCallback = Note("never");
    for (auto type : {FadeIn, FadeOut}) {
        jobs->Add(std::make_shared<JobFadeInOut>(type, 1));
        jobs->Add(std::make_shared<JobWaitFrame>(3));
    }
    jobs->Start();
    Step(3);
    // Cleared during the first fade, the sequence goes to the state its last fade would leave,
    // here black. The fades and waits in between are dropped, and so is the callback.
    jobs->Clear();
    EXPECT_FALSE(jobs->nowBusy());
    Step(100);
    EXPECT_EQ(Brightness(), 0);
    EXPECT_EQ(log, "");
}

TEST_F(Fades, TheGuiCanDrawThemToo) {
    Cover();
    auto drawer = SceneObject::Make("Drawer")->Add<GUIFadeInOutDrawer>();
    drawer->SetColor(0, 0, 0);
    // Replaces the canvas drawer that Cover has set.
    JobFadeInOut::Initialize(drawer);
    auto out = Fade(FadeOut, 0.5f, "covered");
    Step(15);
    // This drawer fades evenly: 15 of 30 steps give half the brightness, not 0.707 of it.
    EXPECT_NEAR(Brightness(), 128, 3);
    Step(18);
    EXPECT_EQ(Brightness(), 0);
    EXPECT_EQ(log, "covered ");
    auto in = Fade(FadeIn, 0.1f, "seen");
    Step(10);
    EXPECT_EQ(Brightness(), 255);
    EXPECT_EQ(log, "covered seen ");
}

TEST(Lerp, EasesBetweenTwoValues) {
    // Progress beyond 1 is held at 1, so the value doesn't go past its goal.
    EXPECT_EQ(Lerp::Linear(0, 10, 1.5f), 10);
    EXPECT_EQ(Lerp::EaseIn(0, 10, 0.5f), 5);
    // The curve is 3t² - 2t³: for 0.25 it gives 0.1875 - 0.03125 = 0.15625, and 10 + 10 * 0.15625
    // = 11.5625.
    EXPECT_FLOAT_EQ(Lerp::EaseInOut(10, 20, 0.25f), 11.5625f);
}
