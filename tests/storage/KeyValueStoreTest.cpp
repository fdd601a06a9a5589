#include "engine/storage/KeyValueStore.h"

#include "engine/core/Report.h"
#include "harness/Files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

static void Save(std::string_view key, std::string_view text) {
    KeyValueStore::Write(key, text);
    KeyValueStore::Flush();
}

TEST(KeyValueStore, KeepsTextsOverRestarts) {
    TestFolder folder;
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

TEST(KeyValueStore, BeginsAnewWhenItsFileIsDamaged) {
    TestFolder folder;
    WriteFile(
        folder.path / "save.db", "this is no save, and it is long enough to be looked at by whoever opens it ......");
    std::string warning;
    auto before = Report::Listen([&](Severity, const std::string& text) { warning += text; });
    KeyValueStore::Open(folder.path);
    Report::Listen(before);
    EXPECT_NE(warning.find("damaged"), std::string::npos);
    Save("UUID", "1");
    EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
    EXPECT_TRUE(ReadFile(folder.path / "save.db.damaged").starts_with("this is no save"));

    TestFolder blocked;
    std::filesystem::create_directories(blocked.path / "save.db.damaged");
    WriteFile(blocked.path / "save.db", ReadFile(folder.path / "save.db.damaged"));
    EXPECT_THROW(KeyValueStore::Open(blocked.path), std::filesystem::filesystem_error);
}
