/*
 * Checks the mixer's output sample by sample, without a device or a clock. Add hands it a sound,
 * and each call of Mix takes the next stretch, so time passes only as far as a test asks. Steps
 * makes clips whose values rise by one, so a sample that is lost, doubled or shifted shows up as a
 * wrong number.
 */
#include "engine/sound/SoundMixer.h"

#include "sound/Wave.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {
// Returns the sound that the mixer plays, so a test can still change it, for instance to stop it.
Shared<MixedSound> Add(SoundMixer& mixer, MixedSound settings) {
    auto sound = std::make_shared<MixedSound>(std::move(settings));
    auto held = mixer.Hold();
    mixer.Add(sound);
    return sound;
}

std::vector<float> Mix(SoundMixer& mixer, size_t count) {
    std::vector<float> stereo(count * 2);
    mixer.Mix(stereo);
    return Left(stereo);
}
} // namespace

TEST(SoundMixer, GoesFromTheIntroIntoTheLoopWithoutAGap) {
    // Odd lengths, so that the joint and the loop's end fall into the middle of what the device asks for.
    auto intro = Steps(1, 5'003), loop = Steps(10'000, 701);
    std::vector<float> expected;
    for (int sample : intro->samples) expected.push_back(float(sample));
    for (int round = 0; round < 20; ++round)
        for (int sample : loop->samples) expected.push_back(float(sample));

    SoundMixer mixer;
    Add(mixer, {.clip = intro});
    Add(mixer, {.clip = loop, .delay = float(intro->Length()), .loop = true});
    std::vector<float> heard;
    // The last request is cut to what is missing: 5,003 + 20 * 701 = 19,023 samples are 37 blocks
    // of 512 and one of 79.
    while (heard.size() < expected.size())
        for (float sample : Mix(mixer, std::min<size_t>(512, expected.size() - heard.size()))) heard.push_back(sample);
    EXPECT_EQ(heard, expected);
}

TEST(SoundMixer, JoinsClipsOfAnyRate) {
    // At 48,000 a second these clips end between two samples of the output: 100 samples last
    // 91.875 of them. A joint that was rounded would show as a dip or a peak in the steady 1000.
    for (size_t length = 100; length < 120; ++length) {
        auto clip = Steps(0, length, 48'000);
        std::ranges::fill(clip->samples, 1000);
        SoundMixer mixer;
        Add(mixer, {.clip = clip});
        Add(mixer, {.clip = clip, .delay = clip->Length(), .loop = true});
        EXPECT_THAT(Mix(mixer, 300), testing::Each(testing::FloatEq(1000))) << length;
    }
}

TEST(SoundMixer, AddsUpAllThatPlays) {
    SoundMixer mixer;
    for (int index = 0; index < 16; ++index) Add(mixer, {.clip = Steps(100 * index, 2), .volume = 0.5f});
    // The first samples add up to 100 * (0 + ... + 15) = 12,000, halved by the volume. The second
    // ones are higher by 1 in each of 16 clips, which adds 8.
    EXPECT_THAT(Mix(mixer, 3), testing::ElementsAre(6'000, 6'008, 0));
}

TEST(SoundMixer, NeverGetsTooLoudForTheCard) {
    float last = 0;
    for (int count = 1; count <= 10; ++count) { // each is heard, however many there are
        SoundMixer mixer;
        for (int index = 0; index < count; ++index) Add(mixer, {.clip = Steps(-20'000, 1)});
        // The clips are negative, so this tests the lower limit. From two on the plain sum,
        // 40,000, would be beyond it.
        const float loudness = -Mix(mixer, 1)[0];
        EXPECT_GT(loudness, last);
        EXPECT_LT(loudness, 32'768);
        last = loudness;
    }
}

TEST(SoundMixer, FollowsPitchAndTheClipsOwnRate) {
    SoundMixer mixer;
    Add(mixer, {.clip = Steps(1, 6), .pitch = 2});
    // Pitch 2 takes every second sample. The clip at half the rate below gets a value between its
    // two samples, and its last one is held until its time is over.
    EXPECT_THAT(Mix(mixer, 4), testing::ElementsAre(1, 3, 5, 0));
    Add(mixer, {.clip = Steps(1, 2, 22050)});
    EXPECT_THAT(Mix(mixer, 5), testing::ElementsAre(1, 1.5, 2, 2, 0));
}

TEST(SoundMixer, StopsSoonAndWithoutAClick) {
    SoundMixer mixer;
    auto sound = Add(mixer, {.clip = Steps(20'000, 1), .loop = true});
    EXPECT_EQ(Mix(mixer, 1)[0], 20'000);
    sound->isStopped = true;
    auto heard = Mix(mixer, 441);
    EXPECT_EQ(heard.back(), 0);
    // Going from 20,000 to 0 within 441 samples takes about 45 a step on average; a sudden stop
    // would be one step of 20,000.
    for (size_t index = 1; index < heard.size(); ++index) EXPECT_NEAR(heard[index], heard[index - 1], 100);
}

TEST(SoundMixer, HoldsItsPlaceWhilePaused) {
    SoundMixer mixer;
    Add(mixer, {.clip = Steps(1, 4)});
    EXPECT_THAT(Mix(mixer, 2), testing::ElementsAre(1, 2));
    mixer.SetPaused(true);
    EXPECT_THAT(Mix(mixer, 2), testing::ElementsAre(0, 0));
    mixer.SetPaused(false);
    EXPECT_THAT(Mix(mixer, 3), testing::ElementsAre(3, 4, 0));
}
