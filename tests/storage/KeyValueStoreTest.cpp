/*
 * Writes through KeyValueStore, opens the save again and compares, while the file is damaged,
 * moved, shared or out of room. The store is one for the whole process: OpenSave closes the last
 * folder and opens the next, so opening elsewhere is how a test gets its files free. Processes
 * made by fork stand for a second game or for one that is killed, and tell their outcome by exit
 * code. Listeners and full disks are put in place for a while and taken back before the test ends.
 */
#include "OpenSave.h"

#include "engine/core/Report.h"
#include "harness/Files.h"
#include "harness/FullDisk.h"

#include <gtest/gtest.h>
#include <optional>
#include <sched.h>
#include <sqlite3.h>
#include <sys/mount.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

// Drops the result of Flush. Where a failure matters, the tests call Flush themselves.
static void Save(std::string_view key, std::string_view text) {
    KeyValueStore::Write(key, text);
    KeyValueStore::Flush();
}

TEST(KeyValueStore, KeepsTextsOverRestarts) {
    TestFolder folder, elsewhere;
    // With no mask, the rights checked at the end are those that the store itself asks for.
    umask(0);
    OpenSave(folder.path);
    // Quotes, a line break, a byte that is no UTF-8, a zero byte and a piece of SQL, all in one
    // text. The zero is added by itself, as the string literal would end there.
    std::string text = "{\"volume\": 1, \"name\": \"ナイン\"}\n\xff" + std::string(1, '\0') + "'; drop table texts";
    Save("SETTING", text);
    Save("UUID", "old");
    Save("UUID", "new");
    Save("EMPTY", "");
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
    EXPECT_EQ(KeyValueStore::Read("uuid"), "");

    KeyValueStore::Delete("UUID");
    EXPECT_EQ(KeyValueStore::Read("UUID"), "");
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text);
    Save("UUID", "last");
    Save("USER_UNIQUE_NAME", "player");
    KeyValueStore::DeleteAll();
    OpenSave(folder.path); // closing flushes too
    EXPECT_EQ(KeyValueStore::Read("SETTING"), "");
    // The store must let go of the folder before the file is renamed, or it could write over it on
    // closing.
    OpenSave(elsewhere.path);
    std::filesystem::rename(folder.path / "save.db.1", folder.path / "save.db");
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("SETTING"), text) << "whoever wants it back renames the old file";
    for (auto& file : std::filesystem::directory_iterator(folder.path))
        EXPECT_EQ(file.status().permissions(), std::filesystem::perms(0600)) << file;
}

TEST(KeyValueStore, FollowsALinkToAnotherPlace) {
    const TestFolder folder, disk;
    const std::filesystem::path link = folder.path / "save.db", target = disk.path / "kept/mine.db";
    std::filesystem::create_symlink(target, link);
    try {
        OpenSave(folder.path);
        ADD_FAILURE() << "the other disk is not there, and the account with it";
    } catch (const FatalError& error) {
        // The message names the folder that the link leads to, not the link.
        EXPECT_EQ(error.what(), target.parent_path().string() + " can't be written: No such file or directory");
    }
    std::filesystem::create_directory(target.parent_path());
    // Two saves, so that there is also an earlier one to keep beside the new one.
    for (const char* text : {"old", "new"}) {
        OpenSave(folder.path);
        Save("UUID", text);
    }
    // A save that is renamed onto the link itself would have turned it into a plain file, and the
    // other disk would get nothing more.
    EXPECT_TRUE(is_symlink(link));
    EXPECT_TRUE(std::filesystem::exists(target.string() + ".next"));
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
}

TEST(KeyValueStore, NamesTheFileThatCannotBeRead) {
    const TestFolder folder, elsewhere;
    std::filesystem::create_directory(folder.path / "save.db");
    try {
        OpenSave(folder.path);
        ADD_FAILURE() << "it is a folder";
    } catch (const FatalError& error) {
        EXPECT_EQ(error.what(), "the saved texts: " + (folder.path / "save.db").string() +
                                    ": unable to open database file: Is a directory");
    }
    OpenSave(elsewhere.path);
}

TEST(KeyValueStore, SaysWhyItCannotSave) {
    const TestFolder folder, elsewhere;
    const std::filesystem::path next = folder.path / "save.db.next";
    // A folder under this name keeps the store from writing its next file there.
    std::filesystem::create_directory(next);
    std::string warning;
    const auto before = Report::Listen([&](Severity, const std::string& text) {
        // Reading from inside the listener shows that the store reports after it has released its
        // lock: a lock still held could stop the game here. The setting was not written, so it
        // adds nothing to the message.
        warning = text + KeyValueStore::Read("SETTING"); // the folder is free again
    });
    OpenSave(folder.path);
    KeyValueStore::Write("UUID", "1");
    EXPECT_FALSE(KeyValueStore::Flush());
    EXPECT_EQ(warning, "the saved texts: " + next.string() + " can't be written: Is a directory");
    OpenSave(elsewhere.path);
    // The listener holds a reference to a local text, so it has to go before the test ends.
    Report::Listen(before);
}

TEST(KeyValueStore, AKillLeavesTheOldOrTheNewSave) {
    TestFolder folder;
    for (int i = 0; i < 5; ++i) {
        // Both keys get the number of the round before one flush. Different numbers after the kill
        // would mean that half a save was written.
        RunAndKill(
            [&](int round) {
                if (round == 0) OpenSave(folder.path);
                KeyValueStore::Write("UUID", std::to_string(round));
                KeyValueStore::Write("USER_UNIQUE_NAME", std::to_string(round));
                KeyValueStore::Flush();
            },
            10 + i);
        OpenSave(folder.path);
        EXPECT_NE(KeyValueStore::Read("UUID"), "");
        EXPECT_EQ(KeyValueStore::Read("UUID"), KeyValueStore::Read("USER_UNIQUE_NAME"));
    }
}

// Older versions kept a journal, which stayed there when they were killed.
TEST(KeyValueStore, TakesOverAnOldSaveWithItsJournal) {
    const TestFolder folder;
    const std::filesystem::path file = folder.path / "save.db", backup = folder.path / "save.db.1";
    const auto leaveJournal = [&](int round) {
        // Stays open from round to round and is not closed, so the kill leaves its journal behind.
        static sqlite3* old = nullptr;
        const std::string commands =
            round ? "replace into texts values ('UUID', 'new')"
                  : "pragma journal_mode = wal; create table texts (key text primary key, text text);"
                    "insert into texts values ('UUID', 'old'); vacuum into '" +
                        backup.string() + "'";
        if (round == 0) sqlite3_open(file.c_str(), &old);
        sqlite3_exec(old, commands.c_str(), nullptr, nullptr, nullptr);
    };
    for (const bool isPutBack : {false, true}) {
        RunAndKill(leaveJournal, 20);
        ASSERT_TRUE(exists(folder.path / "save.db-wal"));
        // The backup now lies beside a journal that belongs to another file. Applying that would
        // bring "new" into it, so "old" has to be read.
        if (isPutBack) std::filesystem::rename(backup, file);
        OpenSave(folder.path);
        EXPECT_EQ(KeyValueStore::Read("UUID"), isPutBack ? "old" : "new");
        EXPECT_FALSE(exists(folder.path / "save.db-wal"));
        std::filesystem::remove(file);
        // The next run copies into this name again, and SQLite refuses to do that into a file with
        // content.
        std::filesystem::remove(backup);
    }
}

TEST(KeyValueStore, LosesNothingWhenTwoGamesSaveInOneFolder) {
    const TestFolder folder;
    const pid_t other = fork();
    // Each process writes ten keys of its own into the same save, so a process that wrote back
    // just what it knew would wipe out the other's.
    const std::string name = other ? "mine" : "theirs";
    for (int i = 0; i < 10; ++i) {
        OpenSave(folder.path); // forgets what it has seen
        Save(name + std::to_string(i), "kept");
    }
    if (other == 0) _exit(0);
    // The save is not opened again after this, so the reads below must also see what the other
    // process wrote last.
    waitpid(other, nullptr, 0);
    for (int i = 0; i < 10; ++i)
        for (const char* key : {"mine", "theirs"}) EXPECT_EQ(KeyValueStore::Read(key + std::to_string(i)), "kept");
}

TEST(KeyValueStore, WaitsForRoomOnTheDisk) {
    const TestFolder folder;
    std::string warnings;
    OpenSave(folder.path);
    Save("UUID", "old");
    auto before = Report::Listen([&](Severity, const std::string& text) { warnings += text; });
    {
        const FullDisk disk;
        KeyValueStore::Write("UUID", "new");
        // A failed flush keeps the text in memory. Once there is room, the next Flush writes it
        // without another Write.
        EXPECT_FALSE(KeyValueStore::Flush());
        EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
    }
    Report::Listen(before);
    EXPECT_NE(warnings.find("the saved texts: "), std::string::npos) << warnings;
    EXPECT_TRUE(KeyValueStore::Flush());
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "new");
}

// The player may read it, but not write it.
TEST(KeyValueStore, SavesOnAfterACopyThatSomebodyElseHasPutBack) {
    const TestFolder folder;
    const std::filesystem::path file = folder.path / "save.db";
    OpenSave(folder.path);
    // The second save makes sure that save.db.next exists for the steps below.
    for (const char* text : {"older", "old"}) Save("UUID", text);
    const pid_t game = fork();
    if (game == 0) {
        if (getuid() == 0) { // may write everything
            // Root is stopped by no file mode, so the child becomes another user. The folder and
            // the next file go to that user, while save.db stays with root. This has to happen
            // before setuid, after which the right to do so is gone.
            for (const auto& each : {folder.path, folder.path / "save.db.next"})
                if (chown(each.c_str(), 65534, 65534) != 0) _exit(2);
            // Gives everybody the right to read: by default the save is open to its owner alone.
            chmod(file.c_str(), 0444);
            if (setuid(65534) != 0) _exit(2);
        }
        OpenSave(folder.path);
        chmod(file.c_str(), 0444);
        for (const char* text : {"1", "2", "3"}) {
            KeyValueStore::Write("UUID", text);
            // Replacing a file by renaming takes rights on the folder, not on the file, so all
            // three saves can succeed.
            if (!KeyValueStore::Flush()) _exit(1);
        }
        _exit(0);
    }
    int end = 0;
    waitpid(game, &end, 0);
    EXPECT_EQ(end, 0);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "3");
}

// Plays in a process of its own, whose folder is a disk of 64 KiB. None: this machine lets nobody have one.
static std::optional<bool> PlayOnSmallDisk(const std::filesystem::path& folder, bool (*play)(const std::string& film)) {
    const pid_t game = fork();
    if (game == 0) {
        // Asked before unshare: in the new namespace these ids are not mapped yet and would come
        // out different.
        const std::string user = std::to_string(getuid()), group = std::to_string(getgid());
        // A user namespace of its own gives the process the right to mount without being root, and
        // the mount is seen by it alone.
        if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) _exit(2);
        // The kernel lets an ordinary user write the group map only after this.
        WriteFile("/proc/self/setgroups", "deny");
        WriteFile("/proc/self/uid_map", "0 " + user + " 1");
        WriteFile("/proc/self/gid_map", "0 " + group + " 1");
        if (mount("none", folder.c_str(), "tmpfs", 0, "size=64k") != 0) _exit(2);
        Report::Listen([](auto...) {});
        OpenSave(folder);
        const bool isRight = play(folder / "film");
        OpenSave(folder);
        // What each play must leave behind: SETTING is "loud" and UUID is "new", read after
        // opening the save again.
        _exit(isRight && KeyValueStore::Read("SETTING") == "loud" && KeyValueStore::Read("UUID") == "new" ? 0 : 1);
    }
    int end = 0;
    waitpid(game, &end, 0);
    // Exit code 2 means that the disk could not be set up, and the test is skipped. A crash also
    // counts as a failure, since the status is then not 0.
    return WEXITSTATUS(end) == 2 ? std::nullopt : std::optional(end == 0);
}

// Both halves of the login go into one flush, so no file gets one without the other.
static bool SaveLogin(const std::string& name) {
    KeyValueStore::Write("UUID", name);
    KeyValueStore::Write("USER_UNIQUE_NAME", "player");
    return KeyValueStore::Flush();
}

TEST(KeyValueStore, SavesOnAFullDiskInTheRoomThatItHas) {
    const TestFolder folder;
    const auto isRight = PlayOnSmallDisk(folder.path, [](const std::string& film) {
        SaveLogin("new"); // has its room in both files at once
        // More than the 65'536 bytes of the whole disk, so it takes up whatever is left.
        WriteFile(film, std::string(100'000, 'x'));
        Save("SETTING", "quiet");
        // Two saves in a row, so that both files must manage with the room they have.
        Save("SETTING", "loud");
        return true;
    });
    if (!isRight) GTEST_SKIP() << "no disk";
    EXPECT_TRUE(*isRight);
}

TEST(KeyValueStore, TakesAnotherLoginOnAFullDiskOnlyWhenThereWasRoomForIt) {
    const TestFolder folder;
    const auto isRight = PlayOnSmallDisk(folder.path, [](const std::string& film) {
        const std::string file = std::filesystem::path(film).replace_filename("save.db");
        SaveLogin("old");
        Save("SETTING", "loud");
        const std::string save = ReadFile(file);
        WriteFile(film, std::string(100'000, 'x'));
        // The refusal must leave no trace: the bytes of save.db are the same, and no numbered file
        // was put aside.
        const bool isRefused = !KeyValueStore::MakeRoomForLogin() && !SaveLogin("new") && ReadFile(file) == save &&
                               !std::filesystem::exists(file + ".1");
        // Puts the old login back in memory, so that the refused one is no longer waiting to be
        // written.
        SaveLogin("old");
        std::filesystem::remove(film);
        // The room is taken while the disk has some. The film then fills the rest, and the new
        // login must still fit, with the old save whole beside it.
        const bool isTaken = KeyValueStore::MakeRoomForLogin();
        WriteFile(film, std::string(100'000, 'x'));
        return isRefused && isTaken && SaveLogin("new") && ReadFile(file + ".1") == save;
    });
    if (!isRight) GTEST_SKIP() << "no disk";
    EXPECT_TRUE(*isRight);
}

// There is room for one file of the two.
TEST(KeyValueStore, TakesNoFirstLoginThatItCannotKeep) {
    const TestFolder folder;
    const auto isRight = PlayOnSmallDisk(folder.path, [](const std::string& film) {
        // 48 of the 64 KiB are taken, which leaves 16 KiB. The first save fits, but not its second
        // file with it.
        WriteFile(film, std::string(48 * 1024, 'x'));
        Save("NEW_USER_NAME", "player");
        const bool isRefused = !KeyValueStore::MakeRoomForLogin();
        std::filesystem::remove(film);
        const bool isTaken = KeyValueStore::MakeRoomForLogin();
        WriteFile(film, std::string(100'000, 'x'));
        const bool isKept = SaveLogin("new");
        Save("SETTING", "loud");
        return isRefused && isTaken && isKept;
    });
    if (!isRight) GTEST_SKIP() << "no disk";
    EXPECT_TRUE(*isRight);
}

// A player has typed his name, but got no account, and has deleted save.db since.
TEST(KeyValueStore, PromisesNoRoomForALoginWhileItsFileIsGone) {
    const TestFolder folder, elsewhere;
    OpenSave(folder.path);
    // Saved twice, so that save.db.next is there as well and still holds the name after save.db is
    // deleted.
    for (const char* name : {"", "player"}) Save("NEW_USER_NAME", name);
    OpenSave(elsewhere.path);
    std::filesystem::remove(folder.path / "save.db");
    OpenSave(folder.path);
    const auto before = Report::Listen([](auto...) {});
    {
        const FullDisk disk;
        // The missing file would have to be written first, and the full disk doesn't allow that.
        EXPECT_FALSE(KeyValueStore::MakeRoomForLogin());
    }
    Report::Listen(before);
    EXPECT_TRUE(KeyValueStore::MakeRoomForLogin());
    // The promise includes the file: it is back although nothing new was saved.
    EXPECT_TRUE(std::filesystem::exists(folder.path / "save.db"));
}

TEST(KeyValueStore, GivesNothingUpWithoutRoomForMore) {
    const TestFolder folder;
    const std::string file = folder.path / "save.db";
    OpenSave(folder.path);
    Save("UUID", "1");
    Save("USER_UNIQUE_NAME", "2");
    // Zeroes the third page, bytes 8192 to 12'287, in a copy, since the whole bytes are still
    // needed as they were.
    const std::string save = ReadFile(file), damaged = std::string(save).replace(2 * 4096, 4096, 4096, '\0');
    const auto before = Report::Listen([](auto...) {});
    WriteFile(file, damaged);
    {
        const FullDisk disk;
        OpenSave(folder.path);
        // The login comes from the file beside the damaged one, even though nothing can be
        // written.
        EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
        EXPECT_EQ(ReadFile(file), damaged) << "nothing has come in its place";
    }
    OpenSave(folder.path);
    // With room again, the damaged file is put aside before a whole one takes its name.
    EXPECT_EQ(ReadFile(file + ".1"), damaged);
    {
        const FullDisk disk;
        KeyValueStore::DeleteAll();
        // The texts are gone for the game at once. The file follows with the Flush below, when the
        // disk has room.
        EXPECT_EQ(KeyValueStore::Read("UUID"), "");
    }
    Report::Listen(before);
    EXPECT_TRUE(KeyValueStore::Flush());
    EXPECT_EQ(KeyValueStore::Read("UUID"), "");
    // The damaged file has number 1, so the save given up by DeleteAll got number 2.
    std::filesystem::rename(file + ".2", file);
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
}

// The index says where each text is. Damage there is seen by no check of the pages.
TEST(KeyValueStore, ReadsWhatADamagedIndexHides) {
    const TestFolder folder;
    const std::string file = folder.path / "save.db";
    OpenSave(folder.path);
    Save("UUID", "1");
    std::string bytes = ReadFile(file);
    // Searches from the third page on, to meet the key in the index and not in the table. Four
    // letters replace four, so the page stays well formed.
    WriteFile(file, bytes.replace(bytes.find("UUID", 2 * 4096), 4, "XXXX"));
    OpenSave(folder.path);
    EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
    // The texts themselves are whole, so this is not to be told as damage.
    EXPECT_FALSE(KeyValueStore::WasDamaged());
}

TEST(KeyValueStore, KeepsWhatADamagedFileStillTells) {
    const TestFolder folder, elsewhere;
    const std::string file = folder.path / "save.db";
    std::string warnings;
    auto before = Report::Listen([&](Severity, const std::string& text) { warnings += text; });
    WriteFile(file, "this is no save, and it is long enough to be looked at by whoever opens it ......");
    OpenSave(folder.path);
    EXPECT_TRUE(KeyValueStore::WasDamaged());
    KeyValueStore::DeleteAll();
    // Giving everything up also ends the news about the damage.
    EXPECT_FALSE(KeyValueStore::WasDamaged());
    Save("UUID", "1");
    // Longer than four pages, so the text is spread over several and one of them can be lost by
    // itself.
    Save("SETTING", std::string(20'000, 'x'));
    Save("USER_UNIQUE_NAME", "2");
    OpenSave(elsewhere.path);
    WriteFile(file, ReadFile(file).replace(4 * 4096, 4096, 4096, '\0')); // in the middle of the long text
    // The second start finds a mended save, but must still know of the damage.
    for (int start = 0; start < 2; ++start) {
        OpenSave(folder.path);
        EXPECT_TRUE(KeyValueStore::WasDamaged());
        EXPECT_EQ(KeyValueStore::Read("UUID"), "1");
        EXPECT_EQ(KeyValueStore::Read("SETTING").size(), 20'000) << "the save before has it, too";
        EXPECT_EQ(KeyValueStore::Read("USER_UNIQUE_NAME"), "2");
    }
    Report::Listen(before);
    EXPECT_TRUE(ReadFile(file + ".1").starts_with("this is no save")) << "the first one stays";
    // The first damaged file has taken number 1, so this one goes to number 2 and writes over
    // nothing.
    EXPECT_NE(warnings.find("goes to " + file + ".2"), std::string::npos) << warnings;
}
