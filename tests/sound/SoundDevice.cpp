#include "engine/sound/SoundDevice.h"
#include "engine/core/Report.h"
#include "harness/Files.h"
#include "harness/Patience.h"
#include "sound/Wave.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

namespace {
// The card is a file. As a pipe that nobody reads any more it is a headset that has been switched off.
struct Cards : testing::Test {
    std::filesystem::path folder = testing::TempDir() + "card" + std::to_string(getpid()), card = folder / "card";
    Shared<SoundMixer> mixer = std::make_shared<SoundMixer>();
    std::string warning; // the last one
    std::atomic<int> warnings = 0;
    Report::Listener before = Report::Listen([this](Severity, const std::string& text) {
        warning = text;
        ++warnings;
    });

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
        auto held = mixer->Hold();
        mixer->Add(sound);
        return sound;
    }
    // What the file has from the first sound on, on the left side, in the clips' own numbers.
    std::vector<float> Heard(size_t count) const {
        std::vector<float> left;
        EXPECT_TRUE(WaitFor([&] {
            const std::string bytes = ReadFile(card);
            const auto* stereo = reinterpret_cast<const float*>(bytes.data());
            left = Left({stereo, stereo + bytes.size() / sizeof(float) / 2 * 2});
            left.erase(left.begin(), std::ranges::find_if(left, [](float sample) { return sample != 0; }));
            return left.size() >= count;
        }));
        left.resize(count);
        return left;
    }
};
} // namespace

TEST_F(Cards, HearExactlyWhatIsMixed) {
    std::filesystem::create_directory(folder);
    SoundDevice device(mixer);
    ASSERT_TRUE(WaitFor([&] { return std::filesystem::exists(card); }));
    auto clip = Steps(1, 20'000);
    Play({.clip = clip});
    EXPECT_THAT(Heard(clip->samples.size()), testing::ElementsAreArray(clip->samples));
}

TEST_F(Cards, ComeAndGoWhileTheSoundGoesOn) {
    Play({.clip = Steps(1, 32'000), .pitch = 0.001f}); // each sample of the clip takes a fiftieth of a second
    auto unheard = Play({.clip = Steps(0, 1)});
    SoundDevice device(mixer);
    ASSERT_TRUE(WaitFor([&] { return unheard.use_count() == 1; })); // it is over
    ASSERT_TRUE(WaitFor([&] { return warnings == 1; }));
    EXPECT_THAT(warning, testing::HasSubstr("no sound card"));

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
    EXPECT_EQ(warnings, 1);
}

// A sound server that hangs: it never answers, or it takes no more at some time.
TEST_F(Cards, HoldUpNeitherTheGameNorItsEnd) {
    std::filesystem::create_directory(folder);
    ASSERT_EQ(mkfifo(card.c_str(), 0600), 0);
    auto play = [&](bool answers) {
        if (answers) open(card.c_str(), O_RDONLY | O_NONBLOCK);
        auto sound = Play({.clip = Steps(0, 1)});
        auto device = std::make_unique<SoundDevice>(mixer);
        const bool isOver = WaitFor([&] { return sound.use_count() == 1; }); // though nobody has heard it
        device = nullptr;
        _exit(isOver ? 0 : 1); // exit would write what the pipe has not taken, as this card is a file
    };
    EXPECT_EXIT(play(false), testing::ExitedWithCode(0), "");
    EXPECT_EXIT(play(true), testing::ExitedWithCode(0), "");
}
