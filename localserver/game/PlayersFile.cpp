/*
 * Moves the players' database between a file and an SQLite connection of the caller, as a whole
 * each time. Load checks the file and, when it is damaged, turns to the copy called "before" or
 * else rescues the rows that can still be read. Save writes a new file beside the old one and
 * swaps them, keeping the old one under another name. Both remember the file's time, by which
 * HasChanged notices a change by others.
 */
#include "game/PlayersFile.h"

#include <cstring>
#include <fcntl.h>
#include <iostream>
#include <memory>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

using Opened = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;
// Doesn't create a missing file. A failure isn't reported here but shows in the statements that
// follow. Statements have to be gone before their connection closes, so declare them after it.
static Opened Open(const fs::path& file) {
    sqlite3* opened = nullptr;
    sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    sqlite3_busy_timeout(opened, 5000); // somebody may look into it
    return {opened, sqlite3_close};
}

using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;
static Statement Prepare(const Opened& database, const std::string& sql) {
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database.get(), sql.c_str(), -1, &prepared, nullptr);
    return {prepared, sqlite3_finalize};
}

static std::string Text(const Statement& row, int column) {
    return reinterpret_cast<const char*>(sqlite3_column_text(row.get(), column));
}

static void Run(const Opened& database, const std::string& sql) {
    sqlite3_exec(database.get(), sql.c_str(), nullptr, nullptr, nullptr);
}

// Replaces everything in the target. The step of -1 copies all pages at once, and its success is
// SQLITE_DONE, which becomes SQLITE_OK for the callers.
static int Copy(const Opened& from, sqlite3* into) {
    sqlite3_backup* copy = sqlite3_backup_init(into, "main", from.get(), "main");
    const int result = sqlite3_backup_step(copy, -1);
    sqlite3_backup_finish(copy);
    return result == SQLITE_DONE ? SQLITE_OK : result;
}

// Gives SQLITE_OK when the file is whole.
static int Read(const fs::path& file, sqlite3* into) {
    const Opened from = Open(file);
    Run(from, "PRAGMA journal_mode = DELETE"); // earlier versions of the game kept the latest changes beside the file
    const Statement check = Prepare(from, "PRAGMA integrity_check(1)");
    if (sqlite3_step(check.get()) != SQLITE_ROW) return sqlite3_errcode(from.get());
    if (Text(check, 0) != "ok") return SQLITE_CORRUPT;
    // A whole database of some other program fails here: without this table and column the
    // statement can't be prepared and is null. The target is touched only after all checks have
    // passed.
    return Prepare(from, "SELECT user_unique_name FROM account") ? Copy(from, into) : SQLITE_NOTADB;
}

// Copies the rows up to the first damaged one; true when none is damaged.
static bool CopyRows(const std::string& table, const Opened& from, const Opened& into) {
    // NOT INDEXED reads the table itself, so a damaged index can't stop or mislead the scan.
    const Statement row = Prepare(from, "SELECT * FROM " + table + " NOT INDEXED");
    const int columns = sqlite3_column_count(row.get());
    std::string marks = "?";
    for (int i = 1; i < columns; ++i) marks += ", ?";
    // REPLACE, because the pass from the other end may meet rows that the first pass has already
    // copied.
    const Statement copy = Prepare(into, "REPLACE INTO " + table + " VALUES (" + marks + ")");
    int state;
    while ((state = sqlite3_step(row.get())) == SQLITE_ROW) {
        for (int i = 0; i < columns; ++i) sqlite3_bind_value(copy.get(), i + 1, sqlite3_column_value(row.get(), i));
        sqlite3_step(copy.get());
        sqlite3_reset(copy.get());
    }
    return state == SQLITE_DONE;
}

// Reads each table from both ends, up to the damaged part, and makes its indices anew. A file without an account is
// worth nothing.
static bool Rescue(const fs::path& file, sqlite3* into) {
    const Opened forwards = Open(file), backwards = Open(file), rescued = Open(":memory:");
    // Turns round a SELECT without ORDER BY. If rows 40 to 49 of 100 are damaged, the first pass
    // gives 1 to 39 and this connection gives 100 down to 50.
    Run(backwards, "PRAGMA reverse_unordered_selects = ON");
    const Statement part =
        Prepare(forwards, "SELECT sql, type, name FROM sqlite_master WHERE sql NOT NULL AND name NOT LIKE 'sqlite_%'");
    while (sqlite3_step(part.get()) == SQLITE_ROW) {
        const std::string name = Text(part, 2);
        Run(rescued, Text(part, 0));
        if (Text(part, 1) == "table" && !CopyRows(name, forwards, rescued)) CopyRows(name, backwards, rescued);
    }
    // The calendar's row may be among the lost ones; it gets a new one then.
    Run(rescued, "INSERT INTO calendar (days_before) SELECT NULL WHERE NOT EXISTS (SELECT * FROM calendar)");
    const Statement version = Prepare(forwards, "PRAGMA user_version"),
                    account = Prepare(rescued, "SELECT * FROM account");
    if (sqlite3_step(version.get()) != SQLITE_ROW || sqlite3_step(account.get()) != SQLITE_ROW) return false;
    Run(rescued, "PRAGMA user_version = " + Text(version, 0));
    return Copy(rescued, into) == SQLITE_OK;
}

// Save renames a new file over the path, which would replace a link instead of the file it leads
// to. So links are followed first, at most 40, lest a circle of them never end.
static fs::path Target(fs::path path) {
    for (int links = 0; links < 40 && fs::is_symlink(path); ++links) path = path.parent_path() / fs::read_symlink(path);
    return path;
}

PlayersFile::PlayersFile(const fs::path& file) : path(Target(file)) {
    if (path.empty() || fs::exists(path) || !fs::exists(Beside("before"))) return;
    fs::rename(Beside("before"), path);
    std::cerr << path.string() << " was gone; " << Beside("before").string() << " has taken its place" << std::endl;
}

// A file that is missing or can't be looked at counts as unchanged.
bool PlayersFile::HasChanged() const {
    std::error_code missing;
    const auto changed = fs::last_write_time(path, missing);
    return !missing && changed != _known;
}

static std::string Problem(const fs::path& file, int result) {
    if (result == SQLITE_NOTADB) return "damaged, or no file of the game's server";
    // Opens the file once more just to learn the system's reason, such as a missing permission.
    const int reason = sqlite3_system_errno(Open(file).get());
    return sqlite3_errstr(result) + (reason ? std::string(": ") + std::strerror(reason) : "");
}

void PlayersFile::Load(sqlite3* into) {
    // The file is empty for a new player, and may be after a power cut.
    const bool isEmpty = fs::is_regular_file(path) && fs::is_empty(path);
    const int result = isEmpty ? SQLITE_NOTADB : Read(path, into);
    const bool isDamaged = result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_IOERR;
    // The copy "before" is whole, if older, so it is preferred to a rescue. An empty file also
    // comes here; if neither way helps, it is taken as a new player's and is no error.
    if (isDamaged && (Read(Beside("before"), into) == SQLITE_OK || Rescue(path, into))) {
        // The name "damaged" keeps this Save from replacing the good copy "before" with the
        // damaged file.
        Save(into, "damaged");
        std::cerr << path.string() << ": " << Problem(path, result)
                  << ". What can be read is kept; the old file is now " << Beside("damaged").string() << std::endl;
    } else if (result != SQLITE_OK && !isEmpty) {
        throw DatabaseError(path.string() + ": " + Problem(path, result));
    }
    chmod(path.c_str(), 0600); // a copy that was put back may be open to all
    _known = fs::last_write_time(path);
}

void PlayersFile::Save(sqlite3* from, const char* oldName) {
    if (path.empty()) return;
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(
        sqlite3_serialize(from, "main", &size, 0), sqlite3_free);
    const fs::path fresh = Beside("new"), old = Beside(oldName);
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    // A write that stops short sets no errno, so the likely reason is set beforehand; a call that
    // really fails overwrites it.
    errno = file < 0 ? errno : ENOSPC; // when only a part is written
    const bool isWritten = file >= 0 && write(file, bytes.get(), size_t(size)) == size && fsync(file) == 0;
    // Taken before close and remove, which may change errno.
    const std::string problem = std::strerror(errno);
    if (file >= 0) close(file);
    std::error_code ignored;
    if (!isWritten) {
        fs::remove(fresh, ignored);
        throw DatabaseError(path.string() + " can't be written: " + problem);
    }
    // The file system's own times are coarse: a change by another program right after this one could get the same time.
    fs::last_write_time(fresh, fs::file_time_type::clock::now());
    // A link can't be made over an existing name, so the older copy goes first. Failures are
    // ignored here: on the first save there may be no old file to keep.
    fs::remove(old, ignored);
    fs::create_hard_link(path, old, ignored);
    if (ignored) fs::copy_file(path, old, ignored); // not every file system can give a file two names
    // The new file is complete and synced by now, and the rename swaps it in with one step, so the
    // path leads to either the old or the new content, never to a part.
    fs::rename(fresh, path);
    _known = fs::last_write_time(path);
}
