// The four channels of all sound, and the music.
#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "framework/sound/SoundUtil.h"
#include "harness/TestGame.h"
#include "sound/Wave.h"

#include <gmock/gmock.h>

using namespace Kesh;

namespace {
// Plays clips through SoundUtil and checks them by serial, by clip, by volume and, for the joint
// between intro and loop, by the rendered samples. Effects, hits and voices are addressed by the
// serial that starting them returns, whereas music is asked for by its clip or kept as a snapshot.
// Time passes in Step, and the end of a clip, a delay or a fade shows up only after enough steps.
struct Sounds : TestGame {
    void TearDown() override {
        // The game is taken down before the sound output it plays into is closed.
        TestGame::TearDown();
        Sound::Close();
    }
    static Shared<SoundClip> Clip(float seconds, std::string name = "clip") {
        auto clip = Steps(1, size_t(seconds * 44100));
        clip->name = std::move(name);
        return clip;
    }
    static auto& Sources(Ref<SoundChannel> SoundPlayer::* channel) {
        return *((*SoundUtil::GetSoundPlayer()).*channel);
    }
    static bool IsPlayingBgm() { return SoundUtil::GetSoundPlayer()->IsPlayingAnyBGM(); }
};
} // namespace

TEST_F(Sounds, AnIntroGoesIntoItsLoopWithoutAGap) {
    Sound::Open(SoundOutput::memory);
    // Each sample tells where it comes from. The joints fall into the middle of what the device asks for.
    auto intro = Steps(1, 5'003), loop = Steps(10'000, 701);
    // The 5003 samples of the intro and twenty rounds of 701 make 19023 values that have to be
    // heard in one unbroken run.
    std::vector<float> expected;
    for (int sample : intro->samples) expected.push_back(float(sample));
    for (int round = 0; round < 20; ++round)
        for (int sample : loop->samples) expected.push_back(float(sample));

    auto isHeard = [&] {
        std::vector<float> left;
        auto stereo = Sound::Render(expected.size() + 22'050);
        // Takes every second value, the left channel, and scales it back to the whole numbers of
        // the clip, so that it can be compared exactly.
        for (size_t index = 0; index < stereo.size(); index += 2) left.push_back(stereo[index] * 32768);
        // The run may begin anywhere in the rendered sound, but one sample lost, doubled or put
        // between would make the search fail.
        return !std::ranges::search(left, expected).empty();
    };
    SoundUtil::PlaySeparatedBGM(intro, loop);
    Step();
    EXPECT_TRUE(isHeard());

    // The same after other music, whose last breath lies over the first samples.
    SoundUtil::NextSeparatedBGM(intro, loop, 0.1f);
    Step(10);
    expected.erase(expected.begin(), expected.begin() + 500);
    EXPECT_TRUE(isHeard());
    EXPECT_TRUE(SoundUtil::IsPlayingSeparatedAudioClipBGM(intro, loop));
}

TEST_F(Sounds, SerialsTellTheChannel) {
    auto clip = Clip(1);
    EXPECT_EQ(SoundUtil::PlaySE(clip), 200000000);
    // No clip gives -1 and uses up no serial, as the next sound gets 200000001. Loops and single
    // sounds of the same channel share one count.
    EXPECT_EQ(SoundUtil::PlaySE(nullptr), -1);
    EXPECT_EQ(SoundUtil::PlayLoopSE(clip), 200000001);
    EXPECT_EQ(SoundUtil::PlayHit(clip), 300000000);
    int voice = SoundUtil::PlayVoice(clip, 0.5f);
    EXPECT_EQ(voice, 400000000);

    SoundUtil::SetVoiceVolume(0.5f);
    SoundUtil::SetVolume(voice, 0.5f);
    // The volume of a single sound is kept apart from that of its channel: with both at 0.5 this
    // is 0.5, not 0.25.
    EXPECT_EQ(SoundUtil::GetVolume(voice), 0.5f);
    // At a sixtieth of a second a step, 80 steps are 1.33 seconds: past the end of the one-second
    // effect, but short of the 1.5 seconds that the voice needs with its delay. Twenty more lead
    // past that too.
    Step(80);
    EXPECT_TRUE(SoundUtil::IsPlaying(voice)); // its delay counts
    EXPECT_FALSE(SoundUtil::IsPlaying(200000000));
    EXPECT_TRUE(SoundUtil::IsPlaying(200000001));
    SoundUtil::Stop(200000001);
    SoundUtil::Stop(-1);
    EXPECT_FALSE(SoundUtil::IsPlaying(200000001));
    Step(20);
    EXPECT_FALSE(SoundUtil::IsPlaying(voice));
    EXPECT_EQ(SoundUtil::GetVolume(voice), 0);
}

TEST_F(Sounds, ABusyChannelGivesUpItsLatestSound) {
    auto clip = Clip(1);
    struct Case {
        std::string loops; // 1 for each of the eight sounds that is one
        int lost;
    };
    // The ninth sound takes the place of the latest one that does not loop, so "00000001" loses
    // number 6. When all eight loop, the first has to go.
    for (auto& [loops, lost] :
        {Case{"00000000", 7}, Case{"00000001", 6}, Case{"10000000", 7}, Case{"01111111", 0}, Case{"11111111", 0}}) {
        std::vector<int> serials;
        for (char loop : loops) serials.push_back(loop == '1' ? SoundUtil::PlayLoopSE(clip) : SoundUtil::PlaySE(clip));
        int ninth = SoundUtil::PlaySE(clip);
        EXPECT_TRUE(SoundUtil::IsPlaying(ninth));
        for (int i = 0; i < 8; ++i) EXPECT_EQ(SoundUtil::IsPlaying(serials[i]), i != lost) << loops << " " << i;
        // Empties the channel, as the next row counts on eight free places.
        SoundUtil::StopSEAll();
        EXPECT_FALSE(SoundUtil::IsPlayingAudioClip(clip));
    }
}

TEST_F(Sounds, VolumesStayInTheirRange) {
    for (auto [given, kept] : {std::pair(1.5f, 1.f), {-0.2f, 0.f}, {0.3f, 0.3f}}) {
        SoundUtil::SetSeVolume(given);
        EXPECT_EQ(SoundUtil::seVolume(), kept);
    }
    EXPECT_EQ(SoundUtil::bgmVolume(), 1);
    SoundUtil::SetBgmPitch(-1);
    EXPECT_EQ(SoundUtil::bgmPitch(), 0);
}

TEST_F(Sounds, TheNextMusicStartsWhenTheLastHasFaded) {
    auto first = Clip(10, "first"), second = Clip(10, "second"), third = Clip(10, "third");
    SoundUtil::SetBgmVolume(0.8f);
    SoundUtil::PlayBGM(first, true);
    Clock::SetTimeScale(0); // a fade is free of it
    SoundUtil::NextBGM(second, true);
    Step(16);
    // After 16 steps about half of the fade is over, so 0.8 has sunk to about 0.4. The second clip
    // starts only at the end of the fade, and then at the full 0.8 again.
    EXPECT_NEAR(SoundUtil::bgmVolume(), 0.4f, 0.02f);
    EXPECT_TRUE(SoundUtil::IsPlayingAudioClipBGM(first));
    EXPECT_FALSE(SoundUtil::IsPlayingAudioClipBGM(second));
    Step(16);
    EXPECT_EQ(SoundUtil::bgmVolume(), 0.8f);
    EXPECT_FALSE(SoundUtil::IsPlayingAudioClipBGM(first));
    EXPECT_TRUE(SoundUtil::IsPlayingAudioClipBGM(second));

    // Any other music ends the fade and what it leads to.
    SoundUtil::NextBGM(first, true);
    Step(10);
    SoundUtil::PlayBGM(third, true);
    EXPECT_EQ(SoundUtil::bgmVolume(), 0.8f);
    // Sixty steps are well beyond the length of the fade that was broken off, so its clip would
    // have taken over by now if it were still waiting.
    Step(60);
    EXPECT_TRUE(SoundUtil::IsPlayingAudioClipBGM(third));

    bool ended = false;
    // Even a fade of no length does not end inside the call: the callback comes with the second
    // step.
    SoundUtil::FadeOutBGM(0, {this, [&] { ended = true; }});
    Step(1);
    EXPECT_FALSE(ended);
    Step(1);
    EXPECT_TRUE(ended);
    EXPECT_FALSE(IsPlayingBgm());
    // The time scale belongs to the whole clock, so it is put back for whatever runs next.
    Clock::SetTimeScale(1);
}

TEST_F(Sounds, TheSameMusicGoesOn) {
    auto music = Clip(1, "_Sound/BGM/bgm_001"), same = Clip(1, "Sound/BGM/bgm_001"), other = Clip(1, "Sound/bgm_002"),
         longer = Clip(2, "Sound/BGM/bgm_001");
    SoundUtil::PlayBGM(music, true);
    // Another clip object counts as the same music when its name differs just by the leading
    // underscore, so the first clip stays.
    SoundUtil::PlayBGMIfNotPlaying(same, true);
    EXPECT_EQ(SoundUtil::GetSoundBGMSnapShot()->lastPlayBGM, music);
    for (auto& next : {other, longer}) {
        SoundUtil::PlayBGMIfNotPlaying(next, true);
        EXPECT_EQ(SoundUtil::GetSoundBGMSnapShot()->lastPlayBGM, next);
    }
}

TEST_F(Sounds, MusicCanBeTakenUpAgain) {
    auto intro = Clip(1, "intro"), loop = Clip(1, "loop"), other = Clip(1, "other");
    SoundUtil::PlaySeparatedBGM(intro, loop);
    auto separated = SoundUtil::GetSoundBGMSnapShot();
    SoundUtil::PlayBGM(other, false);
    auto single = SoundUtil::GetSoundBGMSnapShot();
    EXPECT_FALSE(SoundUtil::IsPlayingSeparatedAudioClipBGM(intro, loop));
    SoundUtil::StopBGM();
    auto silence = SoundUtil::GetSoundBGMSnapShot();

    SoundUtil::PlayBGMSnapShot(separated);
    EXPECT_TRUE(SoundUtil::IsPlayingAudioClipBGM(intro));
    EXPECT_TRUE(SoundUtil::IsPlayingSeparatedAudioClipBGM(intro, loop));
    // Fades the current music out over 0.1 seconds, about six steps, and then starts what the
    // snapshot holds. Ten steps are enough for both.
    SoundUtil::NextSnapShotBGM(single, 0.1f);
    Step(10);
    EXPECT_TRUE(SoundUtil::IsPlayingAudioClipBGM(other));
    EXPECT_TRUE(SoundUtil::GetSoundBGMSnapShot()->Equal(&*single, true));
    Step(60);
    EXPECT_EQ(SoundUtil::GetSoundBGMSnapShot()->lastPlayBGM, nullptr); // it has ended
    SoundUtil::PlayBGMSnapShot(separated);
    // A snapshot taken while nothing played is valid too: playing it stops the music.
    SoundUtil::PlayBGMSnapShot(silence);
    EXPECT_FALSE(IsPlayingBgm());
}

TEST_F(Sounds, WithoutItsPlayerTheGameIsSilent) {
    // From here on the calls find no player. They must still return, with -1, 0 or an empty
    // snapshot.
    SoundUtil::GetSoundPlayer()->Object()->Destroy();
    EXPECT_EQ(SoundUtil::PlaySE(Clip(1)), -1);
    SoundUtil::PlayBGM(Clip(1), true);
    SoundUtil::SetSeVolume(1);
    EXPECT_EQ(SoundUtil::seVolume(), 0);
    EXPECT_FALSE(SoundUtil::GetSoundBGMSnapShot());
}
