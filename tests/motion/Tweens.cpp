/*
 * Plays tweens and sequences on the fixture's object, steps the frames by hand and compares
 * values, the order of callbacks and the errors that were reported. The callbacks write words into
 * one shared story, which the tests read and empty between steps. A frame lasts an eighth of a
 * second here, so a tween of one second is halfway after Frame(4), and lengths such as 0.125 and
 * 0.25 end exactly on a frame.
 */
#include "Fixture.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenPlayer.h"

CLASS(Plate)

namespace {
struct Tweens : MotionTest {
    std::string story;
    // The word is held by value, so it can be told frames later, when the caller's string is gone.
    Action<> Tell(std::string word) {
        return {this, [this, word] { story += word + " "; }};
    }
    // Reading empties the story, so a check sees just what was told since the last one.
    std::string Story() { return std::exchange(story, {}); }
    float X() const { return object->Position().x; }
};
} // namespace

TEST_F(Tweens, TakeEachKindOfValueToItsEnd) {
    auto plate = object->Add<Plate>();
    plate->color = Color{1, 1, 1, 0.25f};
    auto group = object->Add<CanvasGroup>();
    object->SetAngles({0, 0, -360});
    float number = 0;
    int64_t whole = 0;
    struct Case {
        const char* what;
        std::function<Tween()> make;
        std::function<float()> read;
        float half, end;
    };
    // The order matters: a case that moves the object starts from what earlier ones left. "move
    // by" goes from 10 to 6, then "whole units" from 6 to 3, and its middle of 4.5 must show as 5.
    // "whole numbers" gives 2 for 2.5, and "below zero" gives -2 for -2.5. "once around" starts at
    // -360 but must stand at -180 halfway, so that start counts as 0. "punch" swings out from the
    // scale of 2 that "one axis" left and comes back to it.
    Case cases[] = {
        {"move", [&] { return Tween::Move(object, {10, 0, 0}, 1); }, [&] { return X(); }, 5, 10},
        {"move by", [&] { return Tween::MoveBy(object, {-4, 0, 0}, 1); }, [&] { return X(); }, 8, 6},
        {"whole units", [&] { return Tween::Move(object, {3, 0, 0}, 1, Snap::units); }, [&] { return X(); }, 5, 3},
        {"from the anchors", [&] { return Tween::MoveAt(object, {5, 0}, 1); }, [&] { return object->At().x; }, 4, 5},
        {"scale", [&] { return Tween::Scale(object, 0.5f, 1); }, [&] { return object->Scale().y; }, 0.75f, 0.5f},
        {"one axis", [&] { return Tween::Scale(object, {0.5f, 2, 1}, 1); }, [&] { return object->Scale().y; }, 1.25f,
            2},
        {"once around", [&] { return Tween::Turn(object, {0, 0, -360}, 1); }, [&] { return object->Angles().z; }, -180,
            -360},
        {"alpha", [&] { return Tween::Alpha(plate, 0.75f, 1); }, [&] { return plate->color->a; }, 0.5f, 0.75f},
        {"alpha of a group", [&] { return Tween::Alpha(group, 0, 1); }, [&] { return float(group->alpha); }, 0.5f, 0},
        {"tint", [&] { return Tween::Tint(plate, {0, 0, 0, 1}, 1); }, [&] { return plate->color->g; }, 0.5f, 0},
        {"number", [&] { return Tween::Number(object, "n", 1, 0.1f, 1, [&](float now) { number = now; }); },
            [&] { return number; }, 0.55f, 0.1f},
        {"whole numbers", [&] { return Tween::Whole(object, "w", 0, 5, 1, [&](int64_t now) { whole = now; }); },
            [&] { return float(whole); }, 2, 5},
        {"below zero", [&] { return Tween::Whole(object, "w", 0, -5, 1, [&](int64_t now) { whole = now; }); },
            [&] { return float(whole); }, -2, -5},
        {"punch", [&] { return Tween::Punch(object, {1, 1, 0}, 1, 1); }, [&] { return object->Scale().y; }, 2.25f, 2},
    };
    for (auto& [what, make, read, half, end] : cases) {
        SCOPED_TRACE(what);
        auto tween = make().SetEase(Ease::linear);
        Frame(4);
        EXPECT_FLOAT_EQ(read(), half);
        EXPECT_TRUE(tween.IsRunning());
        Frame(4);
        // The middle may be off by a rounding error, but the end is compared exactly: 0.1f has to
        // arrive as 0.1f, not as a sum that comes close to it.
        EXPECT_EQ(read(), end);
        EXPECT_FALSE(tween.IsRunning());
    }
}

TEST_F(Tweens, EaseInAndOut) {
    struct Case {
        Ease ease;
        double quarter, half;
    };
    for (auto [ease, quarter, half] : {Case{Ease::linear, 0.25, 0.5}, {Ease::sineIn, 0.07612, 0.29289},
             {Ease::sineOut, 0.38268, 0.70711}, {Ease::sineInOut, 0.14645, 0.5}, {Ease::quadOut, 0.4375, 0.75},
             {Ease::quadInOut, 0.125, 0.5}, {Ease::expoIn, 0.00552, 0.03125}}) {
        SCOPED_TRACE(NameOf(ease));
        EXPECT_NEAR(engine::Eased(ease, 0.25), quarter, 1e-5);
        EXPECT_NEAR(engine::Eased(ease, 0.5), half, 1e-5);
        // The ends must be exact. The usual formula for expoIn, 2^(10(t - 1)), gives the 0.03125
        // expected at one half, but at 0 it gives 1/1024, where this asks for 0.
        EXPECT_EQ(engine::Eased(ease, 0), 0);
        EXPECT_EQ(engine::Eased(ease, 1), 1);
    }
}

// What is told when, and where the object then stands. Each case is played over four frames, with "|" after each.
TEST_F(Tweens, EndAsTheirRulesSay) {
    // Lives outside the cases because their lambdas, and the callbacks made in them, refer to it
    // while the frames are played.
    Tween first;
    auto move = [&](float to, float seconds, std::string word) {
        return Tween::Move(object, {to, 0, 0}, seconds).SetEase(Ease::linear).OnComplete(Tell(word));
    };
    struct Case {
        const char* what;
        std::function<void()> play;
        std::string story;
        float x;
    };
    // A word before the first bar was told by play() itself or in the first frame. A tween without
    // length that is made inside a completion waits for the next frame, hence "second" after one
    // bar.
    Case cases[] = {
        {"no length: the value at once, the completion later",
            [&] {
                // The call itself writes the end value, whatever the ease. The completion has to
                // wait for a frame, because OnComplete can attach it only after Move has returned.
                Tween::Move(object, {8, 0, 0}, 0).SetEase(Ease::expoIn).OnComplete(Tell("end"));
                EXPECT_EQ(X(), 8);
                EXPECT_EQ(story, "");
            },
            "end | | | | ", 8},
        {"no length, made by a completion", [&] { Tween::Delay(object, 0, {this, [&] { move(3, 0, "second"); }}); },
            "| second | | | ", 3},
        {"the latest writes, the older one still completes",
            [&] {
                // Both would write the position. The newer one takes it over, so 100 is never
                // reached, but the older one keeps its time: "new" is told after one frame and
                // "old" after two.
                move(100, 0.25f, "old");
                move(8, 0.125f, "new");
            },
            "new | old | | | ", 8},
        {"completed now",
            [&] {
                first = move(8, 1, "replaced").OnComplete(Tell("end"));
                // Complete runs the completion before it returns. The later OnComplete has
                // replaced the one from move, so "replaced" is not told. Story() has emptied the
                // story by the second Complete, so another "end" would show up in the expected
                // text.
                first.Complete();
                EXPECT_EQ(Story(), "end ");
                first.Complete();
            },
            "| | | | ", 8},
        {"completed by its own completion",
            [&] { first = move(8, 0.125f, "").OnComplete({this, [&] { first.Complete(), Tell("end")(); }}); },
            "end | | | | ", 8},
        {"killed",
            [&] {
                // In the first frame the move covers half its way, 4 of 8, before the delay made
                // after it kills it. Complete on a killed tween neither jumps to 8 nor tells
                // "end".
                first = move(8, 0.25f, "end");
                Tween::Delay(object, 0.125f, {this, [&] { first.Kill(), first.Complete(); }});
            },
            "| | | | ", 4},
        {"a superseded one that is completed now does not write",
            [&] {
                first = move(100, 1, "old");
                move(8, 0.125f, "new");
                // "old" is told at once, ahead of the first frame, but the position belongs to the
                // newer tween by now and must not jump to 100.
                first.Complete();
            },
            "old new | | | | ", 8},
        {"a hidden target", [&] { object->SetActive(false), move(8, 0.125f, "end"); }, "end | | | | ", 8},
        {"a setter that fails is not asked again",
            [&] {
                // The tween lasts two frames, and its setter throws in the first. The error must
                // be reported once, as the check after the loop shows, while the time runs on to
                // the completion in the second.
                Tween::Number(object, "n", 0, 1, 0.25f, [](float) {
                    throw FatalError("broken");
                }).OnComplete(Tell("end"));
            },
            "| end | | | ", 0},
    };
    for (auto& [what, play, expected, x] : cases) {
        SCOPED_TRACE(what);
        object->SetPosition({});
        play();
        for (int i = 0; i < 4; ++i) {
            Frame();
            story += "| ";
        }
        EXPECT_EQ(Story(), expected);
        EXPECT_EQ(X(), x);
        object->SetActive(true);
    }
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
}

TEST_F(Tweens, EndSilentlyWithTheirTarget) {
    // Three tweens are due in the first frame, and the completion of this one destroys their
    // target. "second" must stay untold although its time is up, so a target that was alive when
    // the pass began may not be taken for granted later in it.
    Tween::Scale(object, 2, 0.125f).OnComplete(Action(this, [&] {
        Tell("first")();
        object->Destroy();
    }));
    Tween::Move(object, {1, 0, 0}, 0.125f).OnComplete(Tell("second")); // due in the same frame
    Tween::Alpha(object->Add<Plate>(), 0, 0).OnComplete({this, [&] { object->Get<Plate>()->Destroy(); }});
    auto late = Tween::Delay(object, 5, Tell("late"));
    Frame(2);
    // A handle outlives its target: Complete does nothing on it, while making a new tween for the
    // destroyed object throws.
    late.Complete();
    EXPECT_FALSE(late.IsRunning());
    EXPECT_EQ(Story(), "first ");
    EXPECT_THROW(Tween::Move(object, {}, 1), FatalError);
}

// A callback may own something that starts another tween as it goes.
TEST_F(Tweens, MayBeginWhileOthersAreDropped) {
    struct Owned {
        Tweens& test;
        ~Owned() {
            for (int i = 0; i < 100; ++i) Tween::Delay(test.object, 0, test.Tell(std::to_string(i)));
        }
    };
    // The callback itself is empty and just holds the owner. When the finished tween is dropped,
    // the destructor adds a hundred tweens in the middle of that work, enough to make a growing
    // array move its elements. The shared pointer lets the action be copied while the destructor
    // still runs once.
    Tween::Delay(object, 0, [owned = std::make_shared<Owned>(*this)] {});
    Tween::Delay(object, 0, Tell("other"));
    Frame();
    EXPECT_EQ(Story(), "other ");
    Frame();
    EXPECT_TRUE(Story().starts_with("0 1 2 "));
}

TEST_F(Tweens, KeepTheirOwnTime) {
    Tween::Delay(object, 0.25f, Tell("game"));
    Tween::RealDelay(object, 0.25f, Tell("real"));
    // Game time stands still at scale 0, while the real quarter of a second is over after two of
    // these four frames.
    Clock::SetTimeScale(0);
    Frame(4);
    EXPECT_EQ(Story(), "real ");
    // At scale 2 one frame of 0.125 seconds counts as 0.25, the whole delay.
    Clock::SetTimeScale(2);
    Frame();
    EXPECT_EQ(Story(), "game ");

    // The frame in which a tween is made may have been a long one: a scene was loaded in it.
    Clock::SetTimeScale(1);
    Clock::Advance(5);
    Tween::Delay(object, 0.25f, Tell("soon"));
    // The five seconds went by before the tween was made, so this pass must not charge them to it.
    // The delay then takes its full two frames.
    Tween::Pass();
    EXPECT_EQ(Story(), "");
    Frame(2);
    EXPECT_EQ(Story(), "soon ");
}

TEST_F(Tweens, RunInSequence) {
    // Then takes a function, so a tween is made when its turn comes: MoveBy starts from the 8 that
    // Move has reached and ends at 0. A round takes 2 + 1 + 1 frames, and in the fourth the next
    // round begins at once, which puts "back" and "start" into the same frame.
    auto sequence = Sequence(object)
                        .Call(Tell("start"))
                        .Then([&] { return Tween::Move(object, {8, 0, 0}, 0.25f).OnComplete(Tell("there")); })
                        .Pause(0.125f)
                        .Then([&] { return Tween::MoveBy(object, {-8, 0, 0}, 0.125f).OnComplete(Tell("back")); })
                        .Repeat();
    EXPECT_EQ(Story(), "start ");
    Frame(3);
    EXPECT_EQ(Story(), "there ");
    EXPECT_EQ(X(), 8);
    Frame();
    EXPECT_EQ(Story(), "back start ");
    EXPECT_EQ(X(), 0);
    Frame(2);
    EXPECT_EQ(Story(), "there ");
    sequence.Kill();
    Frame(5);
    EXPECT_EQ(Story(), "");
    EXPECT_EQ(X(), 8);
    EXPECT_FALSE(sequence.IsRunning());

    Sequence(object).Call(Tell("one")).Call(Tell("two")).Repeat(); // has no length, so it ends
    EXPECT_EQ(Story(), "one two ");
}

TEST_F(Tweens, ASequenceEndsWithAnyOfItsParts) {
    Sequence sequence;
    Tween first;
    const auto tween = [&] { return Tween::Move(object, {8, 0, 0}, 0.25f); };
    // Joining the throw to Tween() with a comma gives that lambda the return type the function
    // needs. The second case still returns a tween after killing the sequence, and that tween must
    // not move the object either.
    const std::pair<const char*, std::function<Tween()>> cases[] = {
        {"fails", [] { return throw FatalError("broken"), Tween(); }},
        {"kills the sequence", [&] { return sequence.Kill(), tween(); }},
        {"is killed itself", [&] { return first = tween(); }},
    };
    for (auto& [name, part] : cases) {
        sequence = Sequence(object).Pause(0.125f).Then(part).Call(Tell("never")).Play();
        EXPECT_TRUE(sequence.IsRunning()) << name;
        Frame();
        // Only the last case has set this handle. In the two before it the handle is empty, and
        // killing it changes nothing.
        first.Kill();
        EXPECT_FALSE(sequence.IsRunning()) << name;
        const float place = X();
        Frame(3);
        EXPECT_EQ(X(), place) << name;
        EXPECT_EQ(Story(), "") << name;
    }
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
}

TEST_F(Tweens, AreLaidOutInScenes) {
    files->files["Hand.template"] = R"({ "name": "Hand", "active": false, "Plate": {}, "TweenPlayer": [
        { "kind": "turn", "to": [0, 0, -360], "seconds": 0.5, "ease": "linear", "loops": 1 },
        { "kind": "color", "color": "#000000", "seconds": 0.5, "playsByItself": false }] })";
    auto hand = Resources::Load<Template>("Hand")->Make();
    hand->SetActive(true);
    Frame();
    // One frame is a quarter of the 0.5 seconds. After five frames the first round is over and a
    // quarter of the one added by "loops" is done, so the angle is -90 again.
    EXPECT_EQ(hand->Angles().z, -90);
    EXPECT_EQ(hand->Get<Plate>()->color->r, 1);
    Frame(4);
    EXPECT_EQ(hand->Angles().z, -90); // the second round
    for (auto& player : hand->GetAll<TweenPlayer>()) {
        player->Stop();
        player->seconds = 0.25f;
        player->loops = 0;
        // This starts the color player for the first time, since it does not play by itself. With
        // 0.25 seconds and no loops, both are done within the next three frames.
        player->Play();
    }
    Frame(3);
    EXPECT_EQ(hand->Angles().z, -360);
    EXPECT_EQ(hand->Get<Plate>()->color->r, 0);
    hand->GetAll<TweenPlayer>()[0]->Play(); // once around from where it stands
    Frame();
    // The start of -360 counts as 0 again, and one frame is half of the new length.
    EXPECT_EQ(hand->Angles().z, -180);
}
