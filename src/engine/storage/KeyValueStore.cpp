#include "engine/storage/KeyValueStore.h"
#include "engine/core/PerRun.h"
#include "engine/core/Report.h"

#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

using Database = std::shared_ptr<sqlite3>;
static PerRun<Database> store;

struct DamagedFile : FatalError {
    using FatalError::FatalError;
};

// Gives the first column of the first row, if there is one.
static std::string Run(sqlite3* database, const char* command, std::initializer_list<std::string_view> texts = {}) {
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database, command, -1, &prepared, nullptr);
    std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    for (int place = 0; std::string_view text : texts)
        sqlite3_bind_text(prepared, ++place, text.data() ? text.data() : "", int(text.size()), SQLITE_STATIC);
    int result = sqlite3_step(prepared);
    if (result == SQLITE_ROW) {
        auto* text = static_cast<const char*>(sqlite3_column_blob(prepared, 0));
        return std::string(text ? text : "", sqlite3_column_bytes(prepared, 0));
    }
    if (result == SQLITE_DONE) return "";
    std::string problem = std::string("the saved texts: ") + sqlite3_errmsg(database);
    int code = sqlite3_errcode(database);
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) throw DamagedFile(problem);
    throw FatalError(problem);
}

static void Commit(sqlite3* database) {
    if (!sqlite3_get_autocommit(database)) Run(database, "commit");
}

static Database OpenFile(const char* path) {
    sqlite3* opened = nullptr;
    sqlite3_open(path, &opened);
    Database database(opened, [](sqlite3* closing) {
        Guard([&] { Commit(closing); });
        sqlite3_close(closing);
    });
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

static void Change(const char* command, std::initializer_list<std::string_view> texts = {}) {
    if (sqlite3_get_autocommit(Get())) Run(Get(), "begin");
    Run(Get(), command, texts);
}

void KeyValueStore::Open(const std::string& folder) {
    std::string path = folder + "/save.db";
    store = nullptr;
    int file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600); // the library would let others read it
    if (file < 0) throw FatalError(path + " can't be written");
    fchmod(file, 0600);
    close(file);
    try {
        store = OpenFile(path.c_str());
    } catch (const DamagedFile& error) {
        std::filesystem::rename(path, path + ".damaged"); // when this fails, opening it again would find the same
        std::error_code missing;
        std::filesystem::rename(path + "-wal", path + ".damaged-wal", missing);
        Report::Warning(std::string(error.what()) + ". They begin anew; the old file is now " + path + ".damaged");
        Open(folder);
    }
}

std::string KeyValueStore::Read(std::string_view key) {
    return Run(Get(), "select text from texts where key = ?", {key});
}

void KeyValueStore::Write(std::string_view key, std::string_view text) {
    Change("replace into texts values (?, ?)", {key, text});
}

void KeyValueStore::Delete(std::string_view key) {
    Change("delete from texts where key = ?", {key});
}

void KeyValueStore::DeleteAll() {
    Change("delete from texts");
}

void KeyValueStore::Flush() {
    Commit(Get());
}
