// Somebody who knows nothing of the game taps, swipes and goes back wherever he likes. MONKEY=20000 lets him play
// longer, MONKEY_SEED=2 otherwise.
#include "PlayTest.h"
#include "app/scene/Root.h"
#include "engine/app/Device.h"
#include "engine/core/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "harness/TestBrowser.h"
#include "home/top/HomeTopScene.h"

#include <deque>
#include <random>
#include <thread>

using namespace Game;

namespace {
int Wish(const char* name, int usual) {
    const char* wish = std::getenv(name);
    return wish ? std::atoi(wish) : usual;
}

struct Monkey : PlayTest {
    std::mt19937 random{unsigned(Wish("MONKEY_SEED", 1))};
    TestBrowser browser;

    std::deque<std::string> trail; // the last steps

    int Pick(size_t count) { return int(random() % count); }
    Vector2 AnyPoint() {
        const Vector2 size = Screen::Size();
        return {float(Pick(size_t(size.x))), float(Pick(size_t(size.y)))};
    }
    Vector2 AnyButton() {
        const auto buttons = Scenes::FindAll<PushAnimationButtonBase>();
        return buttons.empty() ? AnyPoint() : ScreenPointOf(*buttons[size_t(Pick(buttons.size()))]->Object());
    }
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

    void Act() {
        const Vector2 point = Pick(3) ? AnyButton() : AnyPoint();
        const int mood = Pick(100);
        const auto object = Input::ObjectAt(point);
        trail.push_back(std::to_string(mood) + " " + (object ? object->Path() : "nothing"));
        if (trail.size() > 40) trail.pop_front();
        if (mood < 75)
            Touch(point, point, 1);
        else if (mood < 80)
            Touch(point, point, 40); // holds it
        else if (mood < 90)
            Touch(point, AnyPoint(), 8);
        else if (mood < 98)
            Key("Escape");
        else
            Type("あ1");
        Step(1 + Pick(20));
        if (Device::IsQuitting()) Start();
        Rest();
    }
    // While another screen comes. A rival may keep him waiting for longer: whether that ends, GoesHome tells.
    void Rest() {
        const auto isBusy = [] {
            const auto tasks = Root::isInitialized() ? Root::Get()->taskRootNode : nullptr;
            return SceneLoad::IsLoading() || (tasks && tasks->nowTransition());
        };
        for (int i = 0; i < 1000 && isBusy(); ++i) {
            Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    void TearDown() override {
        if (HasFailure())
            for (auto& step : trail) std::puts(step.c_str());
        PlayTest::TearDown();
    }

    // By the ways that every player finds.
    Ref<SceneObject> WayOut() {
        for (const char* words : {"とじる", "閉じる", "いいえ", "やめる", "キャンセル", "戻る", "もどる", "OK", "決定",
                 "はい", "次へ", "20歳以上", "タップしてスタート"})
            if (auto button = Reachable(words)) return button;
        return nullptr;
    }
    bool GoesHome() {
        for (int i = 0; i < 200; ++i) {
            Rest();
            // A battle ends by itself after five minutes. Elsewhere a slow transfer would count as lost.
            Step(30, Scenes::Find("BattleCanvas") ? 1 / 15.f : 1 / 60.f);
            const bool isBusy = bool(Scenes::Find(TouchBlocker::_touchObjName));
            if (!isBusy && As<HomeTopScene>(HomeSceneBase::scene())) return true;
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

    static size_t Count(const SceneObject& object) {
        size_t count = 1;
        for (size_t i = 0; i < object.ChildCount(); ++i) count += Count(*object.Child(i));
        return count;
    }
    size_t CountObjects() {
        HomeSceneBase::BackToHomeScene(); // anew: closed windows keep their rows
        Settle();
        Step(60);
        size_t count = 0;
        for (auto& top : Scenes::Tops()) count += Count(*top);
        return count;
    }
    void CheckReports() {
        for (auto& report : Reports())
            if (report.find("PurchaseUserCancelled") == std::string::npos) ADD_FAILURE() << report;
    }
};
} // namespace

TEST_F(Monkey, FindsNoWayToBreakTheGame) {
    constexpr int round = 500;
    constexpr size_t some = 30; // lights, badges
    server.Change(R"({"greets": true})");
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    ASSERT_TRUE(GoesHome());
    const size_t objects = CountObjects();
    for (int left = Wish("MONKEY", 2000); left > 0 && !HasFailure(); left -= round) {
        SCOPED_TRACE(std::to_string(left) + " steps were left");
        for (int i = 0; i < std::min(left, round); ++i) Act();
        ASSERT_TRUE(GoesHome()) << "no way leads home";
        EXPECT_LT(CountObjects(), objects + some) << "some are left behind";
        CheckReports();
        std::printf("%d steps are left\n", std::max(left - round, 0));
        std::fflush(stdout);
    }
}
