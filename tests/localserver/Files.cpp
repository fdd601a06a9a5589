// What the players' file is after a kill, on a full disk, when a page of it is damaged or a copy was put back.
#include "harness/Files.h"
#include "engine/storage/KeyValueStore.h"
#include "localserver/ServerTest.h"

#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>

namespace fs = std::filesystem;

namespace {
// Runs a server on a file that the tests damage, replace or copy between two starts. The player's
// name serves as the mark: each rename is one change, and the name after a start tells which state
// of the file came back.
struct PlayersFileTest : testing::Test {
    TestFolder folder;
    // The folder is declared first because both paths are built from it, and so it is also
    // destroyed last, after the server. The second path is a spare copy beside the file, which
    // some tests remove so that there is nothing to fall back on.
    const fs::path file = folder.path / "server.db", before = folder.path / "server.db.before";
    std::optional<LocalServer> server;
    Client client;

    void Start() {
        // emplace destroys a server that is still held before it makes the new one, so Start may
        // also be called while one runs. If the new one throws, none is held.
        server.emplace("build/content/host", std::vector<std::string>{"--state", file});
        client.address = server->address;
    }
    void Kill() {
        // SIGKILL can't be caught, so the server has no chance to write or tidy up anything. What
        // it has answered must be in the file already.
        kill(server->Process(), SIGKILL);
        server.reset();
    }
    std::string Rename(const std::string& name) { return client.Ask("/user/name/change", "user_name=" + name).code; }
    std::string NameAfterStart() {
        Start();
        return client.Login()["user_name"].Text();
    }
    void PutSaveInItsPlace() {
        KeyValueStore::Open(folder.path, {});
        KeyValueStore::Write("UUID", "1");
        // Flushed before the rename, so that the file which takes the server's place has its
        // content.
        KeyValueStore::Flush();
        fs::rename(folder.path / "save.db", file);
    }
    void Damage(const std::string& part) {
        const auto page = Rows(file, "SELECT rootpage FROM sqlite_master WHERE name = '" + part + "'").at(0);
        std::string bytes = ReadFile(file);
        // SQLite counts pages from 1, hence the subtraction: root page 3 covers the bytes from
        // 8192 to 12287. This holds for pages of 4096 bytes, and the server must not be running,
        // since the whole file is read and written back.
        bytes.replace(size_t(std::stoi(page.at("rootpage")) - 1) * 4096, 4096, 4096, 'x');
        WriteFile(file, bytes);
    }
};
} // namespace

TEST_F(PlayersFileTest, IsWhatSomebodyPutsBackAfterAKill) {
    Start();
    client.Enter();
    Rename("first");
    const std::string copy = ReadFile(file); // while it runs
    Rename("second");
    Kill();
    EXPECT_EQ(NameAfterStart(), "second");
    Kill();
    // Only the main file is put back. Nothing that the killed server left beside it may bring
    // "second" into the old copy.
    WriteFile(file, copy);
    EXPECT_EQ(NameAfterStart(), "first");
}

TEST_F(PlayersFileTest, MayHaveAJournalOfAnEarlierVersion) {
    Start();
    client.Enter();
    Rename("first");
    Kill();
    const fs::path old = folder.path / "old.db";
    fs::copy(file, old);
    sqlite3* database = nullptr;
    sqlite3_open(old.c_str(), &database);
    // In WAL mode the update goes to "old.db-wal" and stays there while the connection is open.
    sqlite3_exec(
        database, "PRAGMA journal_mode = WAL; UPDATE account SET user_name = 'second'", nullptr, nullptr, nullptr);
    // Both files must be copied before sqlite3_close: closing the last connection moves the log
    // into the database and deletes it, and there would be no journal left to test.
    for (const char* end : {"", "-wal"})
        fs::copy(old.string() + end, file.string() + end, fs::copy_options::overwrite_existing);
    sqlite3_close(database);
    EXPECT_EQ(NameAfterStart(), "second");
    EXPECT_FALSE(fs::exists(file.string() + "-wal"));
}

TEST_F(PlayersFileTest, LosesNoMoreThanTheLastChange) {
    // Each entry has a label for the trace, what is done to the file, and words that the server
    // must then print.
    const std::tuple<const char*, std::function<void()>, const char*> harms[] = {
        {"a page is damaged", [this] { Damage("account"); }, "server.db.damaged"},
        {"it is gone", [this] { fs::remove(file); }, "server.db was gone"},
        {"it is the player's save", [this] { PutSaveInItsPlace(); }, "damaged, or no file of the game's server"}};
    Start();
    client.Enter();
    for (auto& [what, harm, told] : harms) {
        SCOPED_TRACE(what);
        // Two changes are needed to see the loss: "second" goes with the file, and "first" has to
        // come from what was kept before it.
        EXPECT_EQ(Rename("first"), "0");
        EXPECT_EQ(Rename("second"), "0");
        Kill();
        harm();
        // The capture has to begin before the start, because the new server process inherits the
        // error stream as it is then. NameAfterStart leaves that server running for the next harm.
        testing::internal::CaptureStderr();
        EXPECT_EQ(NameAfterStart(), "first");
        EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr(told));
    }
}

TEST_F(PlayersFileTest, MayLieElsewhere) {
    const fs::path disk = folder.path / "disk", target = disk / "mine.db";
    // The link's target is relative to the folder that holds the link, and at first it leads
    // nowhere.
    fs::create_symlink("disk/mine.db", file);
    testing::internal::CaptureStderr();
    EXPECT_THROW(Start(), std::runtime_error) << "the disk is not there, and all that was reached with it";
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr(target.string() + " can't be written"));
    fs::create_directory(disk);
    Start();
    client.Enter();
    Rename("first");
    Kill();
    EXPECT_EQ(NameAfterStart(), "first");
    // The server must write through the link. Replacing it with a plain file would leave the real
    // one behind on the other disk.
    EXPECT_TRUE(fs::is_symlink(file));
}

// As an earlier version of the game left it.
TEST_F(PlayersFileTest, KeepsWhatCanBeReadWhenItIsAlone) {
    Start();
    client.Enter();
    client.Ask("/user/region/change", "user_region=1"); // with the first units
    Rename("Kaede");
    const auto units = [this] { return client.Ask("/charcard/list", "offset=0")["total"].Integer(); };
    const int64_t all = units();
    Kill();
    const std::string whole = ReadFile(file);
    // One capture spans all the starts below, and its text is thrown away at the end: here only
    // the outcome counts.
    testing::internal::CaptureStderr();
    for (const char* part : {"unit_account", "calendar", "present"}) {
        SCOPED_TRACE(part);
        // Each round begins with the undamaged file, so that one damaged table is tested at a
        // time, and without the spare copy.
        WriteFile(file, whole);
        Damage(part);
        fs::remove(before);
        EXPECT_EQ(NameAfterStart(), "Kaede");
        EXPECT_EQ(units(), all);
        EXPECT_EQ(client.Ask("/present/list", "offset=0").code, "0");
        Kill();
    }
    WriteFile(file, whole);
    Damage("account");
    fs::remove(before);
    EXPECT_THROW(Start(), std::runtime_error) << "the game would give up the save of a player whom nobody knows";
    testing::internal::GetCapturedStderr();
}

TEST_F(PlayersFileTest, ChangesNothingWithoutRoom) {
    testing::internal::CaptureStderr();
    // An ignored signal stays ignored in a process started from here. Otherwise SIGXFSZ would by
    // default end the server at its first write beyond the limit; ignored, it lets the write fail
    // with an error. The test's own handling is restored right after the start.
    const auto usual = std::signal(SIGXFSZ, SIG_IGN); // the server takes it over
    Start();
    std::signal(SIGXFSZ, usual);
    client.Enter();
    Rename("first");
    rlimit limit{}, none{};
    getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit becomes zero. The hard one stays, because a process without privileges
    // could not raise it again afterwards.
    none.rlim_max = limit.rlim_max;
    prlimit(server->Process(), RLIMIT_FSIZE, &none, nullptr);
    EXPECT_EQ(Rename("second"), "110");
    // The failed change must not live on in the server's memory either.
    EXPECT_EQ(client.Ask("/user/info")["user_name"].Text(), "first");
    prlimit(server->Process(), RLIMIT_FSIZE, &limit, nullptr);
    EXPECT_EQ(Rename("third"), "0");
    // There is no kill here: the start replaces the running server, and the name then comes from
    // the file.
    EXPECT_EQ(NameAfterStart(), "third");
    testing::internal::GetCapturedStderr();
}
