#include "engine/storage/KeyValueStore.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <map>
#include <memory>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

using Database = std::shared_ptr<sqlite3>;
static PerRun<Database> store;
static PerRun<std::map<std::string, std::string, std::less<>>> unsaved; // by their keys

struct DamagedFile : FatalError {
    using FatalError::FatalError;
};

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
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) throw DamagedFile(problem);
    throw FatalError(problem);
}

static Database OpenFile(const char* path) {
    sqlite3* opened = nullptr;
    sqlite3_open(path, &opened);
    Database database(opened, sqlite3_close);
    sqlite3_busy_timeout(opened, 1000);
    if (Run(opened, "pragma quick_check") != "ok") throw DamagedFile("the saved texts are damaged");
    Run(opened, "pragma journal_mode = wal"); // a flush then waits for the disk once, not four times
    Run(opened, "create table if not exists texts (key text primary key, text text)");
    return database;
}

static sqlite3* Get() {
    if (!*store) store = OpenFile(":memory:");
    return store->get();
}

// The library would let others read it.
static std::string MakeFile(const std::string& path) {
    int file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (file < 0) throw FatalError(path + " can't be written");
    fchmod(file, 0600);
    close(file);
    return path;
}

// For a save that is given up: save.db.1 and so on. Each may be the only one with a login.
static std::string NextOldName(const std::string& path) {
    int number = 1;
    while (std::filesystem::exists(path + "." + std::to_string(number))) ++number;
    return path + "." + std::to_string(number);
}

// From both ends, up to what is damaged.
static void TakeOver(const std::string& old) {
    sqlite3* opened = nullptr;
    sqlite3_open(old.c_str(), &opened);
    const Database database(opened, sqlite3_close);
    for (const char* command : {"select key, text from texts not indexed order by rowid",
             "select key, text from texts not indexed order by rowid desc"}) {
        const Statement rows = Prepare(opened, command);
        while (sqlite3_step(rows.get()) == SQLITE_ROW) KeyValueStore::Write(Column(rows, 0), Column(rows, 1));
    }
}

static constexpr const char* damagedKey = "DAMAGED";

void KeyValueStore::Open(const std::string& folder) {
    Flush();
    unsaved->clear();
    store = nullptr;
    const std::string path = MakeFile(folder + "/save.db");
    try {
        store = OpenFile(path.c_str());
    } catch (const DamagedFile& error) {
        const std::string old = NextOldName(path);
        std::filesystem::rename(path, old);
        std::error_code missing;
        std::filesystem::rename(path + "-wal", old + "-wal", missing);
        Report::Warning(std::string(error.what()) + ". What can be read is kept; the old file is now " + old);
        store = OpenFile(MakeFile(path).c_str());
        TakeOver(old);
        Write(damagedKey, old);
        Flush();
    }
}

bool KeyValueStore::WasDamaged() {
    return !Read(damagedKey).empty();
}

std::string KeyValueStore::Read(std::string_view key) {
    const auto changed = unsaved->find(key);
    return changed != unsaved->end() ? changed->second : Run(Get(), "select text from texts where key = ?", {key});
}

void KeyValueStore::Write(std::string_view key, std::string_view text) {
    unsaved->insert_or_assign(std::string(key), std::string(text));
}

void KeyValueStore::Delete(std::string_view key) {
    Write(key, "");
}

void KeyValueStore::DeleteAll() {
    Flush();
    const char* path = sqlite3_db_filename(Get(), "main"); // none without a folder
    if (path && *path) Run(Get(), "vacuum into ?", {MakeFile(NextOldName(path))});
    Run(Get(), "delete from texts");
    unsaved->clear();
}

bool KeyValueStore::Flush() {
    if (unsaved->empty()) return true;
    try {
        Run(Get(), "begin");
        for (auto& [key, text] : *unsaved) Run(Get(), "replace into texts values (?, ?)", {key, text});
        Run(Get(), "commit");
    } catch (const FatalError& error) {
        if (!sqlite3_get_autocommit(Get())) Run(Get(), "rollback");
        Report::Warning(error.what());
        return false;
    }
    unsaved->clear();
    return true;
}
