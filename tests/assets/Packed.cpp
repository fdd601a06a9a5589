/*
 * Queues one picture, one text, one voice and one sprite atlas on an asset holder that loads from
 * a local server, waits until the batch has ended, and then asks the holder for each by the same
 * path.
 */
#include "assets/BundleTest.h"
#include "engine/draw/Atlas.h"
#include "engine/sound/SoundClip.h"
#include "harness/LocalServer.h"

using Packed = BundleTest;

// The downloads as they are packed: each kind comes under the name that the game asks for.
TEST_F(Packed, GivesPicturesVoicesAndTextsOfAUnit) {
    LocalServer server("build/content/host");
    address = server.address + "/assets";
    ASSERT_TRUE(Start());
    auto holder = AssetResource::MakeAssetHolder();
    const std::string figure = "/Archive/CharaCard/chara01102/image/image01102_l.png",
                      story = "/Archive/CharaCard/chara01102/text/01102_01.txt",
                      voice = "/Archive/CharaCard/chara00106/voice/00106_03_3.wav",
                      items = "/Archive/Image/Item/SpriteAtlas_item.spriteatlas";
    for (const std::string& path : {figure, story, voice, items}) holder->AddLoadAsset(path);
    holder->StartLoadAsset(nullptr);
    ASSERT_TRUE(WaitUntil([&] { return !holder->nowLoading(); }));
    // The version of a fresh picture serves as a counter here: the probe at the end must get
    // exactly the next number, so a picture made by LoadObject or Find in between fails the test.
    const auto picturesMade = Picture(1, 1).Version();
    EXPECT_TRUE(holder->LoadObject<Sprite>(figure));
    EXPECT_TRUE(holder->LoadObject<SoundClip>(voice));
    EXPECT_FALSE(holder->GetString(story).value_or("").empty());
    auto atlas = holder->LoadObject<Atlas>(items);
    ASSERT_TRUE(atlas);
    EXPECT_TRUE(atlas->Find("item_9"));
    EXPECT_EQ(Picture(1, 1).Version(), picturesMade + 1) << "they are read before the batch ends";
}
