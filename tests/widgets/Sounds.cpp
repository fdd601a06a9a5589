// The list of the interface's sounds.
#include "Fixture.h"

#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/sound/SoundUtil.h"
#include "ui/sound/AnimeEvent.h"
#include "ui/sound/SoundUISE.h"

using namespace Game;

// These tests load the list of sounds from a table, look up clips by id, and check what a missing,
// repeated or replaced entry does. UseList swaps the built-in resources for a few files of its own
// and so has to come before LoadSe; PathOf then turns a lookup into text, with "none" where there
// is no clip. The first test reads the real list instead, and the last one needs no list, as it
// only follows the events of animations to their handlers.
struct Sounds : WidgetTest {
    Shared<TextFiles> files = std::make_shared<TextFiles>();
    void UseList(const std::string& list) {
        // Read before SetBuiltIn replaces the resources it comes from. All four paths share this
        // one sound, since the tests compare names only.
        const std::string sound = *Resources::BuiltIn()->Read("Sound/se/Tick.wav");
        for (auto* path : {"Sound/a.wav", "Sound/se/b.wav", "Sound/vo/c.wav", "Other/d.wav"})
            files->files[path] = sound;
        files->files["_Sound/se_list.csv.txt"] = "ID,#note,path\n" + list;
        Resources::SetBuiltIn(files);
    }
    std::string PathOf(const char* id) {
        auto clip = SoundUISE::Get()->GetSe(id);
        return clip ? clip->name : "none";
    }
};

TEST_F(Sounds, OfAllIdsAreThere) {
    SoundUISE::PlaySe("ID_SE_001"); // silent before they are loaded
    SoundUISE::Get()->LoadSe(nullptr);
    for (int number = 1; number <= 62; ++number) {
        // Pads to three digits: 9 gives ID_SE_009 and 10 gives ID_SE_010.
        const std::string id = (number < 10 ? "ID_SE_00" : "ID_SE_0") + std::to_string(number);
        EXPECT_TRUE(SoundUISE::Get()->GetSe(id)) << id;
    }
    const int loop = SoundUISE::PlayLoopSe("ID_SE_059");
    EXPECT_TRUE(Kesh::SoundUtil::IsPlaying(loop));
    Kesh::SoundUtil::Stop(loop);
    EXPECT_EQ(SoundUISE::PlayLoopSe("ID_SE_063"), -1);
}

TEST_F(Sounds, LieInTheFolderNamedAboveThem) {
    // A row without an id names the folder for the rows below it. So b.wav is sought in Sound/se
    // and c.wav in Sound/vo, not in se/vo. A path that begins with /Archive/ leaves Sound
    // altogether: D ignores the vo above it, and as a folder it takes E to Other/d.
    UseList("A,,a.wav\n,,se\nB,,b.wav\n,,\n,,vo\nC,,c.wav\nD,,/Archive/Other/d.wav\n,,/Archive/"
            "Other\nE,,d.wav\nF,,missing.wav\n");
    SoundUISE::Get()->LoadSe(Say("loaded"));
    // With the table gone, the second LoadSe can only answer from what the first has kept.
    files->files.erase("_Sound/se_list.csv.txt");
    SoundUISE::Get()->LoadSe(Say("again"));
    EXPECT_EQ(Log(), "loaded, again");
    struct Case {
        const char *id, *path;
    };
    for (auto& [id, path] : {Case{"A", "Sound/a"}, {"B", "Sound/se/b"}, {"C", "Sound/vo/c"}, {"D", "Other/d"},
             {"E", "Other/d"}, {"F", "none"}})
        EXPECT_EQ(PathOf(id), path) << id;
}

TEST_F(Sounds, CanBeThoseOfARegistry) {
    using namespace Kesh::Asset;
    UseList("A,,a.wav\n");
    SoundUISE::Get()->LoadSe(nullptr);
    AssetResource::Initialize(AssetResourceSetting::MakeFromMappingParam({.mapping = "RESOURCES"}), nullptr);
    AssetResourceManager assets(AssetResource::MakeAssetHolder());
    assets.AddAsset("B", "/Archive/Other/d.wav", "own");
    SoundUISE::Get()->SetSe(assets, "own");
    // SetSe replaces the whole list instead of adding to it: A is gone although it was loaded
    // before.
    EXPECT_EQ(PathOf("A") + " " + PathOf("B"), "none Other/d");
    AssetResource::Clear();
}

TEST_F(Sounds, EndWithAnIdThatComesTwice) {
    UseList("A,,a.wav\nA,,/Archive/Other/d.wav\nB,,se/b.wav\n");
    EXPECT_THROW(SoundUISE::Get()->LoadSe(nullptr), FatalError);
    SoundUISE::Get()->LoadSe(Say("loaded"));
    EXPECT_EQ(Log(), "loaded");
    // The first A stays, and B is not there because reading stopped at the row before it. The
    // second LoadSe above answers without throwing, so the part that was read counts as loaded.
    EXPECT_EQ(PathOf("A") + PathOf("B"), "Sound/anone");
}

TEST_F(Sounds, ComeFromAnimations) {
    auto object = SceneObject::Make("Unit");
    auto events = object->Add<AnimeEvent>();
    object->SendMessage("Event", std::string("1"));
    // Event 1 found no handler and left no trace. The default hears 2, and once the object has a
    // handler of its own, 3 goes to that one alone.
    AnimeEvent::onDefault = {this, [this](std::string id) { log += "default " + id; }};
    object->SendMessage("Event", std::string("2"));
    events->onEvent = {this, [this](std::string id) { log += ", own " + id; }};
    object->SendMessage("Event", std::string("3"));
    EXPECT_EQ(Log(), "default 2, own 3");
}
