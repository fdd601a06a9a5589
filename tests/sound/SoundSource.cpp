/*
 * Checks sources on scene objects together with the Sound behind them. Step plays the game's
 * frame, while Heard and Sound::Render play the device, so a test can let either run ahead of the
 * other. Without an opened output the clock alone decides when a sound is over. The state of Sound
 * is shared by all tests, so TearDown has to put it back.
 */
#include "engine/sound/SoundSource.h"

#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "harness/Patience.h"
#include "sound/Wave.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>

namespace {
// No test meets the sound card of the machine that it runs on.
const bool noCard = setenv("SDL_AUDIODRIVER", "none", 1) == 0;

struct Sources : testing::Test {
    Ref<SceneObject> object = SceneObject::Make("Speaker");

    // Volume and pause would otherwise carry over into the next test. The scenes are closed first,
    // so that no source is left when Sound is updated and closed.
    void TearDown() override {
        Scenes::CloseAll();
        Sound::SetVolume(1);
        Sound::SetPaused(false);
        Sound::Update();
        Sound::Close();
    }
    Ref<SoundSource> Source(Shared<SoundClip> clip, bool loop = false) {
        auto source = object->Add<SoundSource>();
        source->clip = std::move(clip);
        source->loop = loop;
        return source;
    }
    // One frame is a tenth of a second unless told otherwise. The clock moves first, so that
    // Sound::Update sees the new time.
    static void Step(int frames = 1, float seconds = 0.1f) {
        for (; frames > 0; --frames) {
            Clock::Advance(seconds);
            Scenes::Sweep();
            Sound::Update();
        }
    }
    // What the memory hears after the silence that comes first, in the clips' own numbers.
    static std::vector<float> Heard(size_t count) {
        std::vector<float> left;
        while (left.size() < count) {
            auto stereo = Sound::Render(441);
            // Takes every second value, the left side, and scales it back to the clips' numbers.
            // Only the silence before the first sound is skipped, so a later gap stays visible.
            // What the last block has beyond count is lost to the next call. Something must be
            // playing, or the loop does not end.
            for (size_t index = 0; index < stereo.size(); index += 2)
                if (!left.empty() || stereo[index] != 0) left.push_back(stereo[index] * 32768);
        }
        left.resize(count);
        return left;
    }
};
} // namespace

TEST_F(Sources, PlayFromTheCallToTheEndOfTheClip) {
    auto once = Source(Steps(0, 44'100)), late = Source(Steps(0, 44'100)), fast = Source(Steps(0, 44'100)),
         loop = Source(Steps(0, 44'100), true), empty = Source(nullptr);
    fast->pitch = 2;
    for (auto& source : {once, fast, loop, empty}) source->Play();
    late->Play(1.5f);

    int frames[4] = {};
    for (int frame = 0; frame < 40; ++frame) {
        int* count = frames;
        // Counts the frames in which each source plays, in the order once, late, fast, loop.
        for (auto& source : {once, late, fast, loop}) *count++ += source->IsPlaying();
        EXPECT_FALSE(empty->IsPlaying());
        Step();
    }
    // The device is some frames behind the game; none may count as over before it is heard to its end.
    EXPECT_THAT(frames[0], testing::AllOf(testing::Ge(10), testing::Le(13)));
    // A delay of 1.5 seconds and a clip of one second make 25 frames. The fast one needs half a
    // second, so 5. Up to three more are allowed.
    EXPECT_THAT(frames[1], testing::AllOf(testing::Ge(25), testing::Le(28)));
    EXPECT_THAT(frames[2], testing::AllOf(testing::Ge(5), testing::Le(8)));
    EXPECT_EQ(frames[3], 40);
    loop->Stop();
    EXPECT_FALSE(loop->IsPlaying());
}

TEST_F(Sources, FollowOneAnotherWithoutAGap) {
    Sound::Open(SoundOutput::memory);
    auto intro = Source(Steps(1, 5'000)), loop = Source(Steps(10'000, 900), true);
    intro->Play();
    // This stretch is silent, as sounds reach the device only with the update in Step; Heard below
    // still expects the intro from its first sample. The loop's delay must therefore not be
    // shifted by what was rendered in between.
    Sound::Render(1'000); // the device does not wait for the game between the two calls
    loop->Play(float(intro->clip->Length()));
    Step();

    std::vector<float> expected;
    for (int sample : intro->clip->samples) expected.push_back(float(sample));
    for (int round = 0; round < 3; ++round)
        for (int sample : loop->clip->samples) expected.push_back(float(sample));
    EXPECT_EQ(Heard(expected.size()), expected);
}

TEST_F(Sources, SoundTogetherOnOneObject) {
    Sound::Open(SoundOutput::memory);
    Sound::SetVolume(0.5f);
    for (int index = 0; index < 16; ++index) Source(Steps(1000, 1), true)->Play();
    Step();
    // 16 sources * 1000 * 0.5 = 8000. A clip of one sample that loops gives a steady value.
    EXPECT_THAT(Heard(100), testing::Each(8000));
}

TEST_F(Sources, FallSilentWithWhatHoldsThem) {
    Sound::Open(SoundOutput::memory);
    auto stopped = Source(Steps(1000, 1), true), hidden = Source(Steps(1000, 1), true);
    auto other = SceneObject::Make("Screen");
    auto gone = other->Add<SoundSource>();
    gone->clip = stopped->clip;
    gone->loop = true;
    for (auto& source : {stopped, hidden, gone}) source->Play();
    Step();
    // All three are heard, 1000 each, before each is silenced in a way of its own: stopped,
    // disabled, or destroyed with its object.
    EXPECT_EQ(Heard(1)[0], 3000);

    stopped->Stop();
    hidden->SetEnabled(false);
    EXPECT_FALSE(hidden->IsPlaying());
    // Playing a disabled source does nothing.
    hidden->Play();
    EXPECT_FALSE(hidden->IsPlaying());
    other->Destroy();
    Step();
    // Gives the sounds a tenth of a second to fade out; after that each sample has to be zero.
    Sound::Render(4'410);
    EXPECT_THAT(Sound::Render(441), testing::Each(0));
}

TEST_F(Sources, WaitWhileTheApplicationIsPaused) {
    Sound::Open(SoundOutput::memory);
    auto source = Source(Steps(1, 44'100));
    source->Play();
    Step();
    Sound::SetPaused(true);
    Step(2, 0.1f);
    Sound::SetPaused(false);
    // An hour passes on the clock in one frame, for a clip of one second. It must not count as
    // time played, so the source goes on and is heard from its first sample.
    Step(1, 3600); // the pause, as the clock tells it afterwards
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Heard(1)[0], 1);
    // 1.2 seconds without a pause are enough to bring the clip to its end.
    Step(12);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Sources, KeepTimeWithoutASoundCard) {
    // Atomic, because the warning may come from another thread while this one waits.
    std::atomic<int> warnings = 0;
    auto before = Report::Listen([&](Severity severity, const std::string&) {
        EXPECT_EQ(severity, Severity::warning);
        ++warnings;
    });
    Sound::Open(SoundOutput::card);
    EXPECT_TRUE(WaitFor([&] { return warnings == 1; }));
    Report::Listen(before);

    // The clip lasts one frame. It still plays after the first and must be over after five more,
    // though no card takes its samples.
    auto source = Source(Steps(0, 4'410));
    source->Play();
    Step();
    EXPECT_TRUE(source->IsPlaying());
    Step(5);
    EXPECT_FALSE(source->IsPlaying());
}
