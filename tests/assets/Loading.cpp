// The loader, the holders and the registries over them.
#include "assets/AssetTest.h"
#include "assets/BundleTest.h"
#include "framework/asset/ContainerFactory.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

using Loading = AssetTest;

// Four assets lie in three containers. A container takes the highest number among its assets, so B
// and C have 5 and A has 1 from the second holder. B goes before C because it was asked for first.
TEST_F(Loading, LoadsTheMostUrgentFirstAndEachContainerOnce) {
    auto first = AssetResource::MakeAssetHolder(), second = AssetResource::MakeAssetHolder();
    std::vector<std::string> progress;
    first->progress = {
        this, [&](int done, int all) { progress.push_back(std::to_string(done) + "/" + std::to_string(all)); }};
    first->AddLoadAsset("/Archive/A/x");
    first->AddLoadAsset("/Archive/B/x", 5);
    first->AddLoadAsset("/Archive/C/x");
    first->AddLoadAsset("/Archive/C/@inner/y.txt", 5);
    first->StartLoadAsset({this, [&] { log += "first "; }});
    second->AddLoadAsset("/Archive/A/y", 1);
    second->StartLoadAsset({this, [&] { log += "second "; }});
    // Counts containers and not assets: A is wanted by both holders and C twice by one, yet 3
    // remain, with a size of 100 each.
    EXPECT_EQ(AssetResource::containerLoader().loadRemainCount(), 3);
    EXPECT_EQ(AssetResource::containerLoader().loadRemainSize(), 300);
    Steps(20);
    EXPECT_EQ(Log(), "load /Resources/B/ load /Resources/C/ load /Resources/A/ first second ");
    EXPECT_THAT(progress, ElementsAre("0/3", "1/3", "2/3", "3/3"));

    first->AddLoadAsset("/Archive/A/z");
    // A is already loaded, so the callback runs inside StartLoadAsset, before any step.
    first->StartLoadAsset({this, [&] { log += "at once "; }});
    EXPECT_EQ(Log(), "at once ");
    first->Clear();
    EXPECT_EQ(Log(), "drop /Resources/B/ drop /Resources/C/ ") << "the other holder still needs A";
    second = nullptr;
    EXPECT_EQ(Log(), "drop /Resources/A/ ");
}

TEST_F(Loading, WhoGivesUpIsNotCalledAndTheOthersGoOn) {
    auto leaving = AssetResource::MakeAssetHolder(), staying = AssetResource::MakeAssetHolder();
    leaving->AddLoadAsset("/Archive/A/x");
    leaving->AddLoadAsset("/Archive/B/x");
    leaving->StartLoadAsset([] { FAIL(); });
    staying->AddLoadAsset("/Archive/C/x");
    staying->StartLoadAsset({this, [&] { log += "end "; }});
    // Keeps A in the middle of its load for longer than the 20 steps, so that Clear meets an
    // unfinished container.
    AssetResource::containerFactory().resourceContainerFactory.debugLoadWaitSecond = 100;
    Steps(20);
    EXPECT_EQ(Log(), "load /Resources/A/ ");
    AssetResource::containerFactory().resourceContainerFactory.debugLoadWaitSecond = 0;
    leaving->Clear();
    EXPECT_FALSE(leaving->nowLoading());
    Steps(20);
    // B is skipped because nobody wants it any more, and A, which never became ready, is not
    // reported as dropped.
    EXPECT_EQ(Log(), "load /Resources/C/ end ");
    // A cleared holder still counts as active; only its destruction takes it off the list.
    EXPECT_EQ(AssetResource::ActiveAssetHolders().size(), 2u);
    leaving = nullptr;
    EXPECT_EQ(AssetResource::ActiveAssetHolders().size(), 1u);
}

TEST_F(Loading, AnErrorInACallbackHoldsUpNobody) {
    auto failing = AssetResource::MakeAssetHolder(), other = AssetResource::MakeAssetHolder();
    for (auto& holder : {failing, other}) holder->AddLoadAsset("/Archive/A/x");
    other->AddLoadAsset("/Archive/B/x");
    // Both holders wait for A. The throw is logged, and the loader still has to go on to B and
    // call the second holder.
    failing->StartLoadAsset([] { throw FatalError("in a callback"); });
    other->StartLoadAsset({this, [&] { log += "end "; }});
    Steps(20);
    EXPECT_EQ(Log(), "load /Resources/A/ load /Resources/B/ end ");
    EXPECT_THAT(Errors(), ElementsAre("in a callback"));
}

TEST_F(Loading, AHolderLetsGoOfAllThatItHasWhateverFails) {
    auto holder = AssetResource::MakeAssetHolder();
    for (const char* path : {"/Archive/A/x", "/Archive/B/x"}) holder->AddLoadAsset(path);
    holder->StartLoadAsset(nullptr);
    Steps(20);
    // Reading the log empties it, so the check below sees only the drops.
    Log();
    // Throws for each container removed. Both drops and both errors have to appear, so the first
    // throw must not end the release of the rest.
    AssetResource::containerLoader().onRemoved += {this, [](auto& path) { throw FatalError(path); }};
    holder = nullptr; // an error that left the destructor would end the game
    EXPECT_EQ(Log(), "drop /Resources/A/ drop /Resources/B/ ");
    EXPECT_THAT(Errors(), ElementsAre("/Resources/A/", "/Resources/B/"));
}

TEST_F(Loading, MisuseIsAnError) {
    auto holder = AssetResource::MakeAssetHolder();
    EXPECT_THROW(holder->AddLoadAsset("A/x"), FatalError);
    // Adding checks only that the path begins with a slash. What kind of asset it names is settled
    // in StartLoadAsset, which therefore is the call that throws.
    holder->AddLoadAsset("/Other/x");
    EXPECT_THROW(holder->StartLoadAsset(nullptr), FatalError);
    // The failed start leaves the holder idle and usable: the next path is added and its load
    // begins.
    EXPECT_FALSE(holder->nowLoading());
    holder->AddLoadAsset("/Archive/A/x");
    holder->StartLoadAsset(nullptr);
    EXPECT_THROW(holder->AddLoadAsset("/Archive/B/x"), FatalError);
    EXPECT_THROW(holder->GetString("/Archive/A/x"), FatalError);
    AssetResource::Clear();
    EXPECT_THROW(holder->AddLoadAsset("/Archive/B/x"), FatalError);
    auto errors = Errors();
    // Every throw is logged as well: the path without a slash, the unknown type, adding during a
    // load, reading during a load, and adding after the layer was cleared.
    ASSERT_EQ(errors.size(), 5u);
    EXPECT_THAT(errors[0], HasSubstr("\"/\"から始まるパスを指定してください path:A/x"));
    EXPECT_THAT(errors[1], HasSubstr("アセットのタイプを特定できません"));
    EXPECT_THAT(errors[2], HasSubstr("ロード中です"));
    EXPECT_THAT(errors[4], HasSubstr("ContainerFactoryの初期化がされていません"));
}

TEST_F(Loading, ReadsTheTextsOfAFolderByItsAddress) {
    TestFolder folder;
    // A folder whose name ends like a text, which must not be taken for one or stop the reading of
    // its neighbours.
    std::filesystem::create_directories(folder.path / "Text/deeper.txt");
    for (const char* name : {"a.txt", "b.png", "c.csv", "d.TXT", ".txt"})
        WriteFile(folder.path / "Text" / name, std::string("\uFEFF") + name);
    // The fixture has already set up the layer with another mapping, so it is cleared before it
    // starts with this one.
    AssetResource::Clear();
    ASSERT_TRUE(Initialize({.mapping = "HttpFile", .httpFileDirectoryURL = "file://" + folder.path.string() + "/"}));
    auto holder = AssetResource::MakeAssetHolder();
    holder->AddLoadAsset("/Archive/Text/a.txt");
    holder->AddLoadAsset("/Archive/Missing/a.txt");
    holder->StartLoadAsset(nullptr);
    ASSERT_TRUE(BundleTest::WaitUntil([&] { return !holder->nowLoading(); }));
    std::pair<const char*, const char*> cases[] = {{"Text/a.txt", "a.txt"}, {"Text/b.png", ""}, {"Text/c.csv", "c.csv"},
        {"Text/d.TXT", ""}, {"Text/.txt", ""}, {"Missing/a.txt", ""}};
    // Files ending in .txt or .csv, in small letters and with a name before the ending, are read
    // without their byte order mark. The rest give an empty string and not nullopt, which would
    // not compare equal to "".
    for (auto& [path, text] : cases) EXPECT_EQ(holder->GetString(std::string("/Archive/") + path), text) << path;
    // A folder that does not exist costs one error, but the holder's load still ends.
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("Missing")));
}

TEST_F(Loading, NothingIsReadyWithoutAReadableSetting) {
    // Nothing at all, broken JSON, JSON that is no object, and an object whose entry has the wrong
    // type.
    for (auto* text : {"", "{", "[1]", "{\"android\": 7}"}) {
        AssetResource::Clear();
        files = std::make_shared<TextFiles>();
        files->files["AssetResourceSetting.txt"] = text;
        Resources::SetBuiltIn(files);
        // Empty until the callback runs, so a callback that never came is told apart from one that
        // said false. It is read without a step, so the answer has to come during Initialize.
        std::optional<bool> answer;
        AssetResource::Initialize(nullptr, {this, [&](bool success) { answer = success; }});
        EXPECT_EQ(answer, false) << text;
        EXPECT_FALSE(AssetResource::isInitialized()) << text;
        EXPECT_EQ(Errors().size(), 1u) << text;
    }
}

// ---- registries
TEST_F(Loading, ListsNameAssetsRelativeToTheirFolder) {
    AssetResourceManager assets(AssetResource::MakeAssetHolder());
    // Registered before the list, which names ID_A again: the earlier path stays.
    assets.AddAsset("ID_A", "/Archive/First/a.txt", "icons");
    // A row without an ID sets the folder for the rows after it. Icons/ gives
    // /Archive/Table/Icons/b.txt, and an absolute folder stands alone. Sub/ then counts from
    // /Archive/Table/ again and not from /Archive/Other/. Rows and columns that begin with # are
    // skipped, and ID_E keeps its absolute path.
    assets.AddAssetCSV("/Archive/Table/",
        "ID,#remark,path\n,x,Icons/\nID_A,,a.txt\nID_B,,b.txt\n#ID_X,,x.txt\n,,\n,,/Archive/Other/\nID_C,,c.txt\n"
        ",,Sub/\nID_D,,d.txt\nID_E,,/Archive/e.txt\n",
        "icons");
    EXPECT_THAT(*assets.GetAssetList("icons"),
        ElementsAre(std::pair("ID_A", "/Archive/First/a.txt"), std::pair("ID_B", "/Archive/Table/Icons/b.txt"),
            std::pair("ID_C", "/Archive/Other/c.txt"), std::pair("ID_D", "/Archive/Table/Sub/d.txt"),
            std::pair("ID_E", "/Archive/e.txt")));
    EXPECT_EQ(assets.GetAssetList("cards"), nullptr);
}

TEST_F(Loading, RegistriesFindAssetsByIdAndFallBackToBuiltInOnes) {
    files->files = {{"Table/list.csv.txt", "ID,path\nID_A,a\nID_MISSING,none\n"}, {"Table/a.txt", "loaded"},
        {"Export/Text/b.txt", "built in"}};
    AssetResourceManager assets(AssetResource::MakeAssetHolder());
    assets.resources_path = "";
    assets.SetAssetCSV("/Archive/Table/list.csv.txt", "default"); // its name has an ending, so the fallback answers
    assets.LoadCSV({this, [&] { assets.StartLoad({this, [&] { log += "end "; }}); }});
    Steps(20);
    EXPECT_EQ(Log(), "load /Resources/Table/ end ");
    EXPECT_EQ(assets.GetAsset<TextFile>("ID_A", "default")->text, "loaded");
    EXPECT_EQ(assets.GetAsset<TextFile>("ID_A", "cards"), nullptr);
    // An unknown ID or group gives null, whereas an ID that is registered but has no asset, as on
    // the next line, throws.
    EXPECT_EQ(assets.GetAsset<TextFile>("ID_Z", "default"), nullptr);
    EXPECT_THROW(assets.GetAsset<TextFile>("ID_MISSING", "default"), FatalError);
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("obj is null:ID_MISSING")));
    // This prefix takes the place of /Archive/ when the built-in files are searched, so
    // /Archive/Text/b.txt is found as Export/Text/b.txt.
    assets.resources_path = "Export/";
    EXPECT_EQ(assets.GetAssetPath<TextFile>("/Archive/Text/b.txt")->text, "built in");
    assets.SetAssetCSV("/Archive/Table/missing.csv.txt", "default");
    // When a list cannot be read, an error is logged and the callback is not run, so whoever waits
    // only for the callback hears nothing.
    assets.LoadCSV([] { FAIL(); });
    Steps(20);
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("ToObject Failure")));
}

TEST_F(Loading, RegistriesOfOneHolderTakeTurns) {
    auto holder = AssetResource::MakeAssetHolder();
    AssetResourceManager first(holder), second(holder);
    first.AddAsset("ID_A", "/Archive/A/a", "default");
    second.AddAsset("ID_B", "/Archive/B/b", "default");
    // The callback starts a further load on the shared holder. The second registry has to wait for
    // that one too, so C comes before B.
    first.StartLoad(Action(this, [&] {
        log += "first ";
        holder->AddLoadAsset("/Archive/C/c"); // a load in several steps is not interrupted
        holder->StartLoadAsset({this, [&] { log += "more "; }});
    }));
    second.StartLoad({this, [&] { log += "second "; }});
    Steps(20);
    EXPECT_EQ(Log(), "load /Resources/A/ first load /Resources/C/ more load /Resources/B/ second ");

    second.AddAsset("ID_D", "/Archive/D/d", "default");
    // The second registry is loading and the first waits behind it. After Clear on the second,
    // neither callback may run.
    second.StartLoad([] { FAIL(); });
    first.StartLoad([] { FAIL(); });
    second.Clear();
    Steps(20);
}
