#include "engine/sound/SoundClip.h"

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
    EXPECT_EQ(clip->SampleCount(), 3u);
    EXPECT_EQ(clip->Length(), 3 / 22050.0);
    EXPECT_THAT(clip->samples, testing::ElementsAre(1, -1, 2, -2, 32767, -32768));
}

TEST(SoundClip, NamesADamagedFile) {
    std::string good = Wave({1, 2, 3, 4});
    for (const std::string& bytes : {std::string(), std::string("not a sound"), good.substr(0, 30), Wave({}),
             Wave({1, 2, 3, 4, 5, 6}, 6), Wave({1}, 1, 0)}) {
        try {
            Read(bytes);
            ADD_FAILURE() << "read " << bytes.size() << " bytes";
        } catch (const FatalError& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr("Sound/SE/tap.wav")) << bytes.size();
        }
    }
}
