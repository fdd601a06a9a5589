/*
 * Checks that background music asked for too early starts once its files are loaded, that an
 * unknown ID leaves the current clip alone, and that clearing the registrations drops a request
 * still waiting.
 */
#include "app/media/BgmManager.h"
#include "framework/asset/AssetResource.h"
#include "framework/sound/SoundUtil.h"
#include "harness/TestGame.h"

using Kesh::Asset::AssetResource;
using Kesh::Asset::AssetResourceSetting;

namespace {
struct Music : TestGame {
    void SetUp() override {
        AssetResource::Initialize(AssetResourceSetting::MakeFromMappingParam({.mapping = "Resources"}), nullptr);
        BgmManager::Init();
        BgmManager::Add("ID_BGM_TITLE", "/Archive/_Sound/BGM/bgm_001/", "bgm_001.wav");
        BgmManager::Add("ID_BGM_OTHER", "/Archive/Sound/SE/", "none.wav");
    }
    static std::string Playing() {
        auto clip = Kesh::SoundUtil::GetSoundBGMSnapShot()->lastPlayBGM;
        return clip ? clip->name : "";
    }
};
const std::string title = "_Sound/BGM/bgm_001/bgm_001";
} // namespace

TEST_F(Music, PlaysOnceItIsLoaded) {
    int loads = 0;
    BgmManager::StartLoad({this, [&] { ++loads; }});
    BgmManager::Play("ID_BGM_OTHER"); // has no file, which is an error only if it is played
    BgmManager::StartLoad({this, [&] { ++loads; }});
    // Takes the place of the waiting request for ID_BGM_OTHER, so only the last one asked for is
    // played.
    BgmManager::Play("ID_BGM_TITLE");
    EXPECT_EQ(Playing(), "");
    EXPECT_TRUE(StepUntil([] { return Playing() == title; }));
    // Both callers of StartLoad are called back, even the second, who came while loading was under
    // way.
    EXPECT_EQ(loads, 2);
    BgmManager::Play("ID_BGM_UNKNOWN");
    EXPECT_EQ(Playing(), title);
}

TEST_F(Music, IsForgottenWithItsRegistration) {
    BgmManager::StartLoad([] { FAIL(); });
    BgmManager::Play("ID_BGM_TITLE");
    BgmManager::Clear();
    Step(30);
    EXPECT_EQ(Playing(), "");
}
