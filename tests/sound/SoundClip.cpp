/*
 * Checks how a clip is made from the bytes of a wave file and how far ahead it is read. Read hands
 * the bytes over through files in memory. The tests then watch ReadyCount grow after ReadOn and
 * follow the places told by HearAt or by a mixer. Damaged bytes must still give a clip that can be
 * played.
 */
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundMixer.h"

#include "harness/Patience.h"
#include "harness/SceneTest.h"
#include "sound/Wave.h"

#include <gmock/gmock.h>

static Shared<SoundClip> Read(const std::string& bytes) {
    auto files = std::make_shared<TextFiles>();
    files->files["Sound/SE/tap.wav"] = bytes;
    return std::static_pointer_cast<SoundClip>(Resources::LoadFrom(files, "Sound/SE/tap", typeid(SoundClip)));
}

TEST(SoundClip, TellsWhatMakesItTheSameMusic) {
    auto clip = Read(Wave({1, -1, 2, -2, 32767, -32768}, 2, 22050));
    EXPECT_EQ(clip->name, "Sound/SE/tap");
    EXPECT_EQ(clip->sampleRate, 22050);
    // Six numbers on two channels make three samples, which last 3 / 22050 of a second.
    EXPECT_EQ(clip->SampleCount(), 3u);
    EXPECT_EQ(clip->Length(), 3 / 22050.0);
    EXPECT_THAT(clip->samples, testing::ElementsAre(1, -1, 2, -2, 32767, -32768));
}

TEST(SoundClip, IsReadOnWhileItPlays) {
    constexpr size_t second = 44100;
    std::vector<int16_t> music(20 * second);
    // The values wrap around and repeat only after 65,536 samples, so a part read twice or left
    // out shows in the comparison at the end.
    for (size_t i = 0; i < music.size(); ++i) music[i] = int16_t(i * 7);
    const std::string bytes = Wave(music);
    for (int i = 0; i < 10; ++i) Read(bytes)->ReadOn(); // dropped before it has been read
    auto clip = Read(bytes);
    EXPECT_LT(clip->ReadyCount(), second) << "much that is loaded is never played";
    clip->ReadOn();
    // The inner lambda copies what it uses, because samples is gone once the outer call returns.
    const auto isRead = [&](size_t samples) { return [=] { return clip->ReadyCount() >= samples; }; };
    ASSERT_TRUE(WaitFor(isRead(10 * second)));
    // Leaves time to read too far, which a check right after the wait could miss.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    EXPECT_LT(clip->ReadyCount(), 13 * second) << "most music is not heard to its end";
    // With one listener at 5 seconds, reading has to reach 15. The second one, at 0, must not pull
    // that limit back.
    clip->HearAt(5 * second);
    clip->HearAt(0);
    EXPECT_TRUE(WaitFor(isRead(15 * second))) << "who began later holds up nobody";

    SoundMixer mixer;
    mixer.Add(std::make_shared<MixedSound>(clip));
    std::vector<float> heard(2 * second);
    ASSERT_TRUE(WaitFor(isRead(music.size()), [&] {
        mixer.Mix(heard);
        RestAMoment();
    }));
    EXPECT_TRUE(std::ranges::equal(clip->samples, music));
}

TEST(SoundClip, IsReadOnWithTheFewestSamplesInASecond) {
    // At one sample a second, any amount reckoned as a fraction of a second comes to less than one
    // sample.
    auto clip = Read(Wave({1, 2, 3, 4, 5}, 1, 1));
    clip->ReadOn();
    EXPECT_TRUE(WaitFor([&] { return clip->ReadyCount() >= 5; }));
    EXPECT_THAT(clip->samples, testing::ElementsAre(1, 2, 3, 4, 5));
}

TEST(SoundClip, IsSilentWhenItsFileIsDamaged) {
    std::string good = Wave({1, 2, 3, 4}), said;
    auto before = Report::Listen([&](Severity, const std::string& text) { said = text; });
    // In turn: no bytes, no wave file, a file cut short, no samples, six channels and a rate of
    // zero.
    for (const std::string& bytes : {std::string(), std::string("not a sound"), good.substr(0, 30), Wave({}),
             Wave({1, 2, 3, 4, 5, 6}, 6), Wave({1}, 1, 0)}) {
        said.clear();
        auto clip = Read(bytes);
        EXPECT_THAT(said, testing::HasSubstr("Sound/SE/tap.wav is damaged")) << bytes.size();
        EXPECT_GT(clip->Length(), 0) << bytes.size();
        EXPECT_THAT(clip->samples, testing::Each(0));
    }
    Report::Listen(before);
}
