#include "engine/sound/SoundDevice.h"
#include "engine/core/Report.h"
#include "harness/Patience.h"
#include "sound/Wave.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sys/stat.h>
#include <unistd.h>

namespace {
// The card is a file. As a pipe that nobody reads any more it is a headset that has been switched off.
struct Cards : testing::Test {
    std::filesystem::path folder = testing::TempDir() + "card" + std::to_string(getpid()), card = folder / "card";
    SoundMixer mixer;
    std::vector<std::string> warnings;
    Report::Listener before = Report::Listen([this](Severity, const std::string& text) { warnings.push_back(text); });

    void SetUp() override {
        std::signal(SIGPIPE, SIG_IGN);
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", card.c_str(), 1);
    }
    void TearDown() override {
        Report::Listen(before);
        setenv("SDL_AUDIODRIVER", "none", 1);
        std::filesystem::remove_all(folder);
    }
    Shared<MixedSound> Play(MixedSound settings) {
        auto sound = std::make_shared<MixedSound>(std::move(settings));
        auto held = mixer.Hold();
        mixer.Add(sound);
        return sound;
    }
    // What the file has from its beginning on, on the left side, in the clips' own numbers.
    std::vector<float> Heard(size_t count) const {
        std::vector<float> stereo(count * 2);
        const auto size = std::streamsize(stereo.size() * sizeof(float));
        auto read = [&] { return std::ifstream(card).read(reinterpret_cast<char*>(stereo.data()), size).gcount(); };
        EXPECT_TRUE(WaitFor([&] { return read() == size; }));
        return Left(stereo);
    }
};
} // namespace

TEST_F(Cards, HearExactlyWhatIsMixed) {
    std::filesystem::create_directory(folder);
    auto clip = Steps(1, 20'000);
    Play({.clip = clip});
    SoundDevice device(mixer);
    EXPECT_THAT(Heard(clip->samples.size()), testing::ElementsAreArray(clip->samples));
}

TEST_F(Cards, ComeAndGoWhileTheSoundGoesOn) {
    Play({.clip = Steps(1, 32'000), .pitch = 0.001f}); // each sample of the clip takes a fiftieth of a second
    auto unheard = Play({.clip = Steps(0, 1)});
    SoundDevice device(mixer);
    ASSERT_TRUE(WaitFor([&] { return unheard.use_count() == 1; })); // it is over
    EXPECT_THAT(warnings, testing::ElementsAre(testing::HasSubstr("no sound card")));

    const auto apart = folder.string() + "-new";
    std::filesystem::create_directory(apart);
    ASSERT_EQ(mkfifo((apart + "/card").c_str(), 0600), 0);
    std::filesystem::rename(apart, folder);
    const int headset = open(card.c_str(), O_RDONLY | O_NONBLOCK);
    std::vector<float> stereo(512);
    auto isBeyond = [&](float place) {
        return read(headset, stereo.data(), stereo.size() * sizeof(float)) > 0 && Left(stereo)[0] > place;
    };
    ASSERT_TRUE(WaitFor([&] { return isBeyond(0); }));
    const float first = Left(stereo)[0];
    EXPECT_GT(first, 1);
    ASSERT_TRUE(WaitFor([&] { return isBeyond(first + 10); }));

    std::filesystem::remove(card);
    close(headset);
    EXPECT_GT(Heard(1)[0], first + 10);
    EXPECT_EQ(warnings.size(), 1u);
}
