#include "engine/storage/KeyValueStore.h"

#include "engine/core/Report.h"
#include "harness/Files.h"
#include "harness/FullDisk.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

static void Save(std::string_view key, std::string_view text) {
    KeyValueStore::Write(key, text);
    KeyValueStore::Flush();
}

TEST(KeyValueStore, KeepsTextsOverRestarts) {
    TestFolder folder, elsewhere;
    umask(0);
    KeyValueStore::Open(folder.path);
    std::string text = "{\"volume\": 1, \"name\": \"ナイン\"}\n\xff" + std::string(1, '\0') + "'; drop table texts";
    Save("SETTING", text);
    Save("UUID", "old");
    Save("UUID", "new");
    Save("EMPTY", "");
    KeyValueStore::Open(folder.path);
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
    EXPECT_EQ(KeyValueStore::Read("uuid"), "");

    KeyValueStore::Delete("UUID");
    EXPECT_EQ(KeyValueStore::Read("UUID"), "");
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text);
    KeyValueStore::DeleteAll();
    KeyValueStore::Open(folder.path); // closing flushes too
    EXPECT_EQ(KeyValueStore::Read("SETTING"), "");
    KeyValueStore::Open(elsewhere.path);
    std::filesystem::rename(folder.path / "save.db.1", folder.path / "save.db");
    KeyValueStore::Open(folder.path);
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text) << "whoever wants it back renames the old file";
    for (auto& file : std::filesystem::directory_iterator(folder.path))
        EXPECT_EQ(file.status().permissions(), std::filesystem::perms(0600)) << file;
}

TEST(KeyValueStore, AKillLeavesTheOldOrTheNewSave) {
    TestFolder folder;
    for (int i = 0; i < 5; ++i) {
        RunAndKill(
            [&](int round) {
                if (round == 0) KeyValueStore::Open(folder.path);
                KeyValueStore::Write("UUID", std::to_string(round));
                KeyValueStore::Write("USER_UNIQUE_NAME", std::to_string(round));
                KeyValueStore::Flush();
            },
            10 + i);
        KeyValueStore::Open(folder.path);
        EXPECT_NE(KeyValueStore::Read("UUID"), "");
        EXPECT_EQ(KeyValueStore::Read("UUID"), KeyValueStore::Read("USER_UNIQUE_NAME"));
    }
}

TEST(KeyValueStore, WaitsForRoomOnTheDisk) {
    const TestFolder folder;
    std::string warnings;
    KeyValueStore::Open(folder.path);
    Save("UUID", "old");
    auto before = Report::Listen([&](Severity, const std::string& text) { warnings += text; });
    {
        const FullDisk disk;
        KeyValueStore::Write("UUID", "new");
        EXPECT_FALSE(KeyValueStore::Flush());
        EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
    }
    Report::Listen(before);
    EXPECT_NE(warnings.find("the saved texts: "), std::string::npos) << warnings;
    EXPECT_TRUE(KeyValueStore::Flush());
    KeyValueStore::Open(folder.path);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
}

TEST(KeyValueStore, KeepsWhatADamagedFileStillTells) {
    const TestFolder folder, elsewhere;
    const std::string file = folder.path / "save.db";
    std::string warnings;
    auto before = Report::Listen([&](Severity, const std::string& text) { warnings += text; });
    WriteFile(file, "this is no save, and it is long enough to be looked at by whoever opens it ......");
    KeyValueStore::Open(folder.path);
    EXPECT_TRUE(KeyValueStore::WasDamaged());
    KeyValueStore::DeleteAll();
    EXPECT_FALSE(KeyValueStore::WasDamaged());
    Save("UUID", "1");
    Save("SETTING", std::string(20'000, 'x'));
    Save("USER_UNIQUE_NAME", "2");
    KeyValueStore::Open(elsewhere.path);
    WriteFile(file, ReadFile(file).replace(4 * 4096, 4096, 4096, '\0')); // in the middle of the long text
    for (int start = 0; start < 2; ++start) {
        KeyValueStore::Open(folder.path);
        EXPECT_TRUE(KeyValueStore::WasDamaged());
        EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
        EXPECT_EQ(KeyValueStore::Read("SETTING"), "");
        EXPECT_EQ(KeyValueStore::Read("USER_UNIQUE_NAME"), "2");
    }
    Report::Listen(before);
    EXPECT_TRUE(ReadFile(file + ".1").starts_with("this is no save")) << "the first one stays";
    EXPECT_NE(warnings.find("is now " + file + ".3"), std::string::npos) << warnings;
}
