// A damaged save costs nobody his account as long as any file beside it still tells the login. DAMAGES=300 tries so
// many, DAMAGES_SEED=2 other ones; at the end it says how many of each kind there were, and how many found the login.
// SAVE_DEEDS=20000 follows a longer life with such files, SAVE_SEED=2 another one.
#include "OpenSave.h"
#include "engine/core/Report.h"
#include "engine/storage/SaveFile.h"
#include "harness/Files.h"
#include "harness/FullDisk.h"
#include "harness/Wish.h"

#include <array>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <random>
#include <set>
#include <sqlite3.h>
#include <sys/ptrace.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace {
// The save under test lives in the first folder. The second is where the store goes when it has to
// let go of the first, so that a test can change the files. Reports are silenced, since damage is
// expected here.
struct DamagedSaves : testing::Test {
    const TestFolder folder, elsewhere;
    const std::string file = folder.path / "save.db", id = "0123456789abcdef0123456789abcdef", name = "player-1";
    const Report::Listener usual = Report::Listen([](auto...) {});
    ~DamagedSaves() override {
        // Runs before the members are destroyed, so the store has left the folder by the time it
        // is deleted.
        Leave();
        Report::Listen(usual);
    }

    // The store has one save open at a time, and opening another one closes it, which also writes
    // what is pending.
    void Leave() { OpenSave(elsewhere.path); }
    // Saves three times: the login first, then two different settings. After that both save.db and
    // save.db.next hold the login. The blanks make the text long enough to fill a good part of a
    // page.
    static void Play(const std::string& id, const std::string& name) {
        KeyValueStore::Write("UUID", id);
        KeyValueStore::Write("USER_UNIQUE_NAME", name);
        KeyValueStore::Flush();
        for (const char* volume : {"0.5", "0.6"}) {
            KeyValueStore::Write("SETTING", "{\"bgm_volume\":" + std::string(volume) + std::string(1500, ' ') + "}");
            KeyValueStore::Flush();
        }
    }
    // Opens the save again, so the answer comes from the files. With no login it is a single
    // blank.
    std::string Login() {
        OpenSave(folder.path);
        return KeyValueStore::Read("UUID") + " " + KeyValueStore::Read("USER_UNIQUE_NAME");
    }
};

// As versions of the game wrote it that kept a journal.
void MakeOld(const std::string& file, const std::string& id, const std::string& name) {
    sqlite3* old = nullptr;
    sqlite3_open((file + ".old").c_str(), &old);
    // The checkpoint moves the login into the main file. The setting is inserted after it and so
    // stays in the journal, which makes both files matter.
    sqlite3_exec(old,
        ("pragma journal_mode = wal; create table texts (key text primary key, text text);"
         "insert into texts values ('UUID', '" +
            id + "'), ('USER_UNIQUE_NAME', '" + name +
            "'); pragma wal_checkpoint(truncate);"
            "insert into texts values ('SETTING', '{}')")
            .c_str(),
        nullptr, nullptr, nullptr);
    // Copied while the database is still open: closing the last connection would take the journal
    // back into the file and delete it.
    for (const char* end : {"", "-wal"}) WriteFile(file + end, ReadFile(file + ".old" + end));
    sqlite3_close(old);
    fs::remove(file + ".old");
}

// A whole SQLite database without the table of a save, so it opens without an error but tells
// nothing. It is closed before its bytes are read.
std::string Foreign() {
    const TestFolder folder;
    sqlite3* other = nullptr;
    sqlite3_open((folder.path / "other").c_str(), &other);
    sqlite3_exec(
        other, "create table account (name text); insert into account values ('x')", nullptr, nullptr, nullptr);
    sqlite3_close(other);
    return ReadFile(folder.path / "other");
}

using Dice = std::mt19937;
// One way to spoil a save, done to its bytes in memory. Where there is no function, the file is
// removed instead. The bytes must not be empty, as the functions take remainders by their size.
struct Damage {
    const char* kind;
    void (*harm)(std::string& save, Dice& dice);
};
const Damage damages[] = {
    // none: the file is deleted
    {"bytes flipped",
        [](std::string& save, Dice& dice) {
            // One to 40 flips of a single bit each.
            for (unsigned i = dice() % 40 + 1; i > 0; --i) save[dice() % save.size()] ^= char(1 << dice() % 8);
        }},
    {"a letter of the login flipped",
        [](std::string& save, Dice& dice) {
            // The id is these 16 letters twice, so its second half can be found as well. With the
            // id at 100, the first flip falls on 100 to 131. If the half at 116 is still whole,
            // another one falls on 116 to 147.
            for (size_t at = 0; (at = save.find("0123456789abcdef", at)) != save.npos; ++at)
                save[at + dice() % 32] ^= 1;
        }},
    {"cut off", [](std::string& save, Dice& dice) { save.resize(dice() % save.size()); }},
    {"pages zeroed",
        [](std::string& save, Dice& dice) {
            // Zeroes one to three whole pages of 4096 bytes. A save shorter than one page would
            // make the remainder a division by zero.
            for (unsigned i = dice() % 3 + 1; i > 0; --i)
                save.replace(dice() % (save.size() / 4096) * 4096, 4096, 4096, '\0');
        }},
    {"empty", [](std::string& save, Dice&) { save.clear(); }},
    {"another database", [](std::string& save, Dice&) { save = Foreign(); }},
    {"a text", [](std::string& save, Dice&) { save = "Things to do today: nothing at all\n"; }}, {"gone", nullptr}};
} // namespace

TEST_F(DamagedSaves, CostNobodyHisAccount) {
    Dice dice(unsigned(Wish("DAMAGES_SEED", 1)));
    // There are 8 kinds of damage, so 32 goes through each of them four times.
    const int count = Wish("DAMAGES", 32);
    std::map<std::string, std::pair<int, int>> found; // and how many there were
    for (int i = 0; i < count; ++i) {
        const Damage& damage = damages[size_t(i) % std::size(damages)];
        // The rounds of 8 take turns: 0 to 15 are plain, 16 to 23 have the file beside the save
        // under its given-up name, and 24 to 31 have a save with a journal.
        const bool isOld = i / std::size(damages) % 4 == 3, isGivenUp = i / std::size(damages) % 4 == 2;
        OpenSave(folder.path);
        Play(id, name);
        Leave();
        if (isOld) MakeOld(file, id, name);
        // The login must then be found in save.db.1, as there is no save.db.next any more.
        if (isGivenUp) fs::rename(file + ".next", file + ".1");
        std::string save = ReadFile(file);
        if (damage.harm) damage.harm(save, dice);
        damage.harm ? WriteFile(file, save) : void(fs::remove(file));
        const bool isFound = Login() == id + " " + name;
        EXPECT_TRUE(isFound) << damage.kind << (isOld ? ", in the old format" : "")
                             << (isGivenUp ? ", beside save.db.1" : "");
        auto& [good, all] = found[damage.kind + std::string(isOld ? ", with a journal" : "")];
        good += isFound, ++all;
        Leave();
        // Empties the folder, or a file from an earlier round could supply the login and hide a
        // failure.
        for (auto& each : fs::directory_iterator(folder.path)) fs::remove(each);
    }
    for (auto& [kind, counts] : found) std::printf("%3d of %3d: %s\n", counts.first, counts.second, kind.c_str());
}

// The save beside the damaged one is older, and has another login. Of the damaged one, half of the login is lost.
TEST_F(DamagedSaves, MixNoLogins) {
    OpenSave(folder.path);
    for (const char* each : {"player-1", "player-2"}) {
        KeyValueStore::Write("UUID", "device of " + std::string(each));
        KeyValueStore::Write("USER_UNIQUE_NAME", each);
        KeyValueStore::Flush();
    }
    Leave();
    // The first account's file takes the place of the newer neighbour, so the two files now hold
    // different logins.
    fs::rename(file + ".1", file + ".next");
    std::string save = ReadFile(file);
    // Both words have 6 letters, so the database stays in order around them. The name of player-2
    // is still whole, but must not be joined with the id of player-1.
    WriteFile(file, save.replace(save.find("device of player-2"), 6, "advice"));
    EXPECT_EQ(Login(), "device of player-1 player-1");
}

TEST_F(DamagedSaves, LeaveOneFileForEachAccountThatAnotherReplaced) {
    OpenSave(folder.path);
    // The names go 0, 1, 2, 0, 1, 2 with the same id. That makes five changes, but just three
    // different accounts were replaced, hence three files and no fourth.
    for (int i = 0; i < 6; ++i) Play(id, "player-" + std::to_string(i % 3));
    Leave();
    for (int number = 1; number <= 3; ++number) EXPECT_TRUE(fs::exists(file + "." + std::to_string(number)));
    EXPECT_FALSE(fs::exists(file + ".4"));
}

// A player deletes his save, gets the account back, and then takes over another one. Of that one, the news that it has
// come back would be untrue.
TEST_F(DamagedSaves, AreNoNewsToWhoPlaysAnotherAccountByNow) {
    // Without a second account the comeback is told. With one, it must not be.
    for (const char* taken : {"", "player-2"}) {
        OpenSave(folder.path);
        Play(id, name);
        Leave();
        fs::remove(file);
        EXPECT_EQ(Login(), id + " " + name);
        if (*taken) Play(id, taken);
        EXPECT_EQ(KeyValueStore::TellComebackOnce(), !*taken);
    }
}

// The server does not know the account any more, so the game has given it up.
TEST_F(DamagedSaves, BringAnAccountThatWasGivenUpBackOnlyWhenAllElseIsLost) {
    OpenSave(folder.path);
    Play(id, name);
    KeyValueStore::DeleteAll();
    // The empty save is a whole one and newer than the rest, so the old login stays away until
    // that file is gone too.
    EXPECT_EQ(Login(), " ");
    EXPECT_FALSE(KeyValueStore::WasDamaged());
    fs::remove(file);
    EXPECT_EQ(Login(), id + " " + name);
}

TEST_F(DamagedSaves, AreRescuedOnceForAllWhoPlay) {
    OpenSave(folder.path);
    Play(id, name);
    Leave();
    WriteFile(file, "damaged");
    // Eight processes find the same damage at once. Each one reports by its exit code whether it
    // got the login, and leaves without destructors so that the folder stays.
    for (int i = 0; i < 8; ++i)
        if (fork() == 0) _exit(Login() == id + " " + name ? 0 : 1);
    for (int end = 0; wait(&end) > 0;) EXPECT_EQ(end, 0);
    EXPECT_EQ(ReadFile(file + ".1"), "damaged");
    // A second rescue would have put another file aside under the next number.
    EXPECT_FALSE(fs::exists(file + ".2"));
}

// Runs a call in a process of its own, and ends that at one of its calls to the system. False: it has ended by itself.
static bool KillAt(int systemCall, const std::function<void()>& call) {
    const pid_t process = fork();
    if (process == 0) {
        if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(2);
        // Stops before the call begins, so that the parent can count from its start.
        raise(SIGSTOP);
        call();
        _exit(0);
    }
    int state = 0;
    waitpid(process, &state, 0);
    // The process halts both on entering and on leaving a system call, so one call takes two of
    // these steps. With 0 it is killed before the call has begun.
    for (int stops = 0; stops < systemCall && WIFSTOPPED(state); ++stops) {
        ptrace(PTRACE_SYSCALL, process, nullptr, nullptr);
        waitpid(process, &state, 0);
    }
    const bool isAlive = WIFSTOPPED(state);
    if (isAlive) {
        kill(process, SIGKILL);
        // Waits until the process is really gone, so that it changes no file after this returns.
        waitpid(process, &state, 0);
    } else {
        EXPECT_EQ(WEXITSTATUS(state), 0);
    }
    return isAlive;
}

TEST_F(DamagedSaves, CostNobodyHisAccountWhenTheirRescueIsBrokenOff) {
    OpenSave(folder.path);
    Play(id, name);
    Leave();
    const std::string before = ReadFile(file + ".next");
    int kills = 0;
    // Each run is killed 11 steps later than the last, until one gets to its end. As 11 is odd,
    // the kills fall on entries as well as on exits of system calls.
    for (bool isKilled = true; isKilled; kills += 11) {
        for (auto& each : fs::directory_iterator(folder.path)) fs::remove(each);
        WriteFile(file + ".next", before);
        WriteFile(file, "damaged");
        isKilled = KillAt(kills, [this] { OpenSave(folder.path); });
        // Looked at before Login, which opens the save and may write the file again.
        ASSERT_EQ(ReadFile(file + ".next"), before) << "a power cut could take the only whole one";
        ASSERT_EQ(Login(), id + " " + name) << "after " << kills << " steps";
        Leave();
    }
    // Shows that the kills did reach into the rescue, and that it didn't end at the first few
    // steps.
    EXPECT_GT(kills, 100);
}

static bool canExchange = true;
// Defined in the program itself, this takes the place of the C library's function. It goes to the
// kernel by number, since a call by name would come back here.
extern "C" int renameat2(int from, const char* old, int to, const char* name, unsigned flags) noexcept {
    if (canExchange) return int(syscall(SYS_renameat2, from, old, to, name, flags));
    errno = EINVAL; // as some file systems say
    return -1;
}

// What a player, his disk and power cuts do to the saves of many accounts. He may lose a login, with the last file that
// has it: the game never does.
struct LifeWithSaves : DamagedSaves {
    Dice dice{unsigned(Wish("SAVE_SEED", 1))};
    // Kept outside the folder, or its login would count among those that the game still has.
    const std::string copy = elsewhere.path / "copy";
    int deed = 0;
    // The switch is global, so it is set back for the tests that follow.
    ~LifeWithSaves() override { canExchange = true; }

    // Reads one file by itself, without opening the store and so without mending anything. Half a
    // login counts as none.
    static std::string LoginIn(const std::string& path) {
        Texts texts = SaveFile::Read(path);
        const std::string id = texts["UUID"], name = texts["USER_UNIQUE_NAME"];
        return id.empty() || name.empty() ? "" : id + " " + name;
    }
    std::vector<std::string> Files() const {
        std::vector<std::string> files;
        for (auto& each : fs::directory_iterator(folder.path)) files.push_back(each.path());
        // A folder lists its files in no fixed order. Sorted, the same seed picks the same file.
        std::ranges::sort(files);
        return files;
    }
    std::set<std::string> Logins() const {
        std::set<std::string> logins;
        for (auto& each : Files()) logins.insert(LoginIn(each));
        logins.erase("");
        return logins;
    }

    bool LoseOneFile() {
        const auto files = Files();
        if (files.empty()) return false;
        const std::string one = files[dice() % files.size()];
        std::string save = ReadFile(one);
        const auto harm = damages[dice() % std::size(damages)].harm;
        // Files below one page are deleted, because the functions for damage need at least a page
        // to work on.
        if (!harm || save.size() < 4096) return fs::remove(one);
        harm(save, dice);
        WriteFile(one, save);
        return true;
    }
    void PutBack() {
        const std::string name = file + std::array{".old", ".new", ".mine"}[dice() % 3];
        if (dice() % 2 && fs::exists(file + ".1") && !fs::exists(name)) { // as the README says
            // This form reports a missing save.db by its result, which is ignored here, where the
            // other form would throw.
            std::rename(file.c_str(), name.c_str());
            fs::rename(file + ".1", file);
        } else if (fs::exists(copy)) {
            fs::copy_file(copy, file, fs::copy_options::overwrite_existing);
        }
    }
    // Gives the account up, takes a new one, changes a setting, or does nothing. The number of the
    // deed makes each new login different.
    void PlayOn() {
        switch (dice() % 4) {
        case 0: return KeyValueStore::DeleteAll(); // the server does not know him
        case 1: return Play("device-" + std::to_string(deed), "player-" + std::to_string(deed));
        case 2: KeyValueStore::Write("SETTING", std::string(dice() % 3000, 'x')); KeyValueStore::Flush();
        }
    }
};

TEST_F(LifeWithSaves, TakesNoNameThatThePlayerHasChosen) {
    const std::string old = file + ".old", fresh = file + ".new";
    for (auto& each : {old, fresh}) WriteFile(each, "his");
    // Without the exchange of two files, the store has to put a save in place in another way, and
    // may need a name for a while.
    canExchange = false;
    for (int start = 0; start < 2; ++start) {
        // The first start finds nothing. The second finds the damaged file and takes the login
        // from the one beside it.
        EXPECT_EQ(Login(), start ? id + " " + name : " ");
        Play(id, name);
        Leave();
        WriteFile(file, "damaged");
    }
    for (auto& each : {old, fresh}) EXPECT_EQ(ReadFile(each), "his");
}

TEST_F(LifeWithSaves, WritesNoLoginOverByAnother) {
    const int count = Wish("SAVE_DEEDS", 200);
    int lost = 0, single = 0, strange = 0;
    for (deed = 1; deed <= count; ++deed) {
        if (deed % 40 == 0) // somebody else's life
            for (auto& each : Files()) fs::remove(each);
        const std::string played = LoginIn(file);
        // At most one of the two happens in a deed, and each roughly every fourth time or less.
        const bool isHarmed = dice() % 4 == 0 && LoseOneFile(), isPutBack = !isHarmed && dice() % 4 == 0;
        if (isPutBack) PutBack();
        // Taken after the player's own harm, so that a login missing later was lost by the game.
        const auto before = Logins();
        canExchange = dice() % 4 != 0;
        // 0 is a kill, 1 a full disk, and 2 to 7 go without trouble.
        const int trouble = int(dice() % 8);
        if (trouble == 0) {
            KillAt(int(dice() % 600), [this] {
                OpenSave(folder.path);
                PlayOn();
            });
        } else {
            const std::string found = Login();
            // With one file harmed, the login played before should still come from another one.
            strange += isHarmed && !played.empty() && found != played;
            // The disk is full from here until after Leave, so the last flush on closing meets it
            // too.
            auto disk = trouble == 1 ? std::make_unique<FullDisk>() : nullptr;
            PlayOn();
            Leave();
        }
        const auto after = Logins();
        for (auto& login : before) lost += !after.contains(login);
        if (trouble < 2) { // what was broken off is made good
            Login();
            Leave();
        }
        // After each deed both files have to hold the same login, so that either can be lost next.
        single += LoginIn(file) != LoginIn(file + ".next");
        if (dice() % 8 == 0 && fs::exists(file)) fs::copy_file(file, copy, fs::copy_options::overwrite_existing);
        // Short runs stop at the first fault. Those of more than 1000 deeds go on and print their
        // counts.
        ASSERT_TRUE(lost + single + strange == 0 || count > 1000) << "deed " << deed;
    }
    std::printf(
        "%d deeds: %d logins lost, %d not in both files, %d others found after a loss\n", count, lost, single, strange);
    EXPECT_EQ(lost + single + strange, 0);
}
