#include "engine/storage/KeyValueStore.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <map>
#include <memory>
#include <sqlite3.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

using Texts = std::map<std::string, std::string, std::less<>>; // by their keys
static PerRun<Texts> saved, unsaved;
static PerRun<std::string> file; // none: nothing outlives the run

struct DamagedFile : FatalError {
    using FatalError::FatalError;
};

using Database = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;
using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

static Statement Prepare(sqlite3* database, const char* command, std::initializer_list<std::string_view> texts = {}) {
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database, command, -1, &prepared, nullptr);
    for (int place = 0; std::string_view text : texts)
        sqlite3_bind_text(prepared, ++place, text.data() ? text.data() : "", int(text.size()), SQLITE_STATIC);
    return {prepared, sqlite3_finalize};
}

static std::string Column(const Statement& row, int column) {
    auto* text = static_cast<const char*>(sqlite3_column_blob(row.get(), column));
    return std::string(text ? text : "", sqlite3_column_bytes(row.get(), column));
}

// Gives the first column of the first row, if there is one.
static std::string Run(sqlite3* database, const char* command, std::initializer_list<std::string_view> texts = {}) {
    const Statement statement = Prepare(database, command, texts);
    int result = sqlite3_step(statement.get());
    if (result == SQLITE_ROW) return Column(statement, 0);
    if (result == SQLITE_DONE) return "";
    std::string problem = std::string("the saved texts: ") + sqlite3_errmsg(database);
    int code = sqlite3_errcode(database);
    if (code == SQLITE_IOERR) problem += std::string(": ") + std::strerror(sqlite3_system_errno(database));
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR) throw DamagedFile(problem);
    throw FatalError(problem);
}

static Database OpenDatabase(const std::string& path) {
    sqlite3* opened = nullptr;
    sqlite3_open_v2(path.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    sqlite3_busy_timeout(opened, 1000);
    return {opened, sqlite3_close};
}

// Several games may play with the same folder: one at a time reads the file or writes it.
struct Turn {
    const int folder = open(fs::path(*file).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    Turn() { flock(folder, LOCK_EX); }
    ~Turn() {
        flock(folder, LOCK_UN); // also when a copy of this process has the folder open
        close(folder);
    }
};

// Older versions kept a journal beside the file, whose byte 18 then is 2. Any other journal has outlived its file, and
// would be played over the copy that somebody has put back.
static Database OpenSave() {
    if (std::ifstream(*file).seekg(18).get() == 1)
        for (const char* end : {"-wal", "-shm"}) fs::remove(*file + end);
    return OpenDatabase(*file);
}

// Another game may have saved since the last time. Reads from both ends, up to what is damaged.
static void Load() {
    if (!fs::exists(*file)) return;
    const Database database = OpenSave();
    for (const char* command : {"select key, text from texts not indexed order by rowid",
             "select key, text from texts not indexed order by rowid desc"}) {
        const Statement rows = Prepare(database.get(), command);
        while (sqlite3_step(rows.get()) == SQLITE_ROW) saved->insert_or_assign(Column(rows, 0), Column(rows, 1));
    }
}

static std::string AsDatabase(const Texts& texts) {
    const Database database = OpenDatabase(":memory:");
    Run(database.get(), "create table texts (key text primary key, text text)");
    for (auto& [key, text] : texts) Run(database.get(), "insert into texts values (?, ?)", {key, text});
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(
        sqlite3_serialize(database.get(), "main", &size, 0), sqlite3_free);
    return std::string(reinterpret_cast<const char*>(bytes.get()), size_t(size));
}

// In the room that the file has already: a full disk has no other. Only its owner can read it.
static void WriteOver(const std::string& path, std::string_view bytes) {
    const int opened = open(path.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600);
    if (opened >= 0) errno = ENOSPC; // when only a part is written
    const bool isWritten = opened >= 0 && write(opened, bytes.data(), bytes.size()) == ssize_t(bytes.size()) &&
                           ftruncate(opened, off_t(bytes.size())) == 0 && fsync(opened) == 0;
    const std::string problem = std::strerror(errno);
    close(opened);
    if (!isWritten) throw FatalError("the saved texts: " + path + " can't be written: " + problem);
}

// For a save that is given up: save.db.1 and so on. Each may be the only one with a login.
static std::string NextOldName() {
    int number = 1;
    while (fs::exists(*file + "." + std::to_string(number))) ++number;
    return *file + "." + std::to_string(number);
}

static constexpr const char* damagedKey = "DAMAGED"; // the name that the damaged file gets with the next save

void KeyValueStore::Open(const std::string& folder) {
    Flush();
    saved->clear();
    unsaved->clear();
    *file = folder + "/save.db";
    if (access(folder.c_str(), W_OK) != 0) throw FatalError(folder + " can't be written");
    if (!fs::exists(*file)) return;
    chmod(file->c_str(), 0600); // a copy that was put back may be open to all
    try {
        const Turn turn;
        const Database database = OpenSave();
        // What an older version has left in its journal comes into the file.
        sqlite3_exec(database.get(), "pragma journal_mode = delete", nullptr, nullptr, nullptr);
        if (Run(database.get(), "pragma quick_check") != "ok") throw DamagedFile("the saved texts are damaged");
    } catch (const DamagedFile& error) {
        const std::string old = NextOldName();
        Report::Warning(std::string(error.what()) + ". What can be read is kept; the old file goes to " + old);
        Write(damagedKey, old);
        Flush();
    }
}

bool KeyValueStore::WasDamaged() {
    return !Read(damagedKey).empty();
}

std::string KeyValueStore::Read(std::string_view key) {
    if (const auto changed = unsaved->find(key); changed != unsaved->end()) return changed->second;
    const Turn turn;
    Load();
    const auto found = saved->find(key);
    return found != saved->end() ? found->second : "";
}

void KeyValueStore::Write(std::string_view key, std::string_view text) {
    unsaved->insert_or_assign(std::string(key), std::string(text));
}

void KeyValueStore::Delete(std::string_view key) {
    Write(key, "");
}

void KeyValueStore::DeleteAll() {
    Flush();
    if (fs::exists(*file)) fs::rename(*file, NextOldName());
    saved->clear();
    unsaved->clear();
}

// The file is whole at any moment: the new one is written beside it, over the one before, and the two change places.
static void Save(const Turn& turn, const Texts& texts) {
    const std::string next = *file + ".next";
    WriteOver(next, AsDatabase(texts));
    if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, file->c_str(), RENAME_EXCHANGE) != 0) fs::rename(next, *file);
    if (const auto old = unsaved->find(damagedKey); old != unsaved->end())
        std::rename(next.c_str(), old->second.c_str());
    fsync(turn.folder); // before the next save writes over the old file
}

bool KeyValueStore::Flush() {
    if (unsaved->empty() || file->empty()) return true;
    try {
        const Turn turn;
        Load();
        Texts texts = *unsaved;
        texts.insert(saved->begin(), saved->end()); // what has not changed
        if (texts != *saved) Save(turn, texts);
        *saved = std::move(texts);
    } catch (const std::exception& error) {
        Report::Warning(error.what());
        return false;
    }
    unsaved->clear();
    return true;
}
