#include "engine/storage/SaveFile.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <memory>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

using Database = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;
using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

static Statement Prepare(
    const Database& database, const char* command, std::initializer_list<std::string_view> texts = {}) {
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database.get(), command, -1, &prepared, nullptr);
    for (int place = 0; std::string_view text : texts)
        sqlite3_bind_text(prepared, ++place, text.data() ? text.data() : "", int(text.size()), SQLITE_STATIC);
    return {prepared, sqlite3_finalize};
}

static std::string Column(const Statement& row, int column) {
    auto* text = static_cast<const char*>(sqlite3_column_blob(row.get(), column));
    return std::string(text ? text : "", sqlite3_column_bytes(row.get(), column));
}

// Gives the first column of the first row, if there is one.
static std::string Run(
    const Database& database, const char* command, std::initializer_list<std::string_view> texts = {}) {
    const Statement statement = Prepare(database, command, texts);
    int result = sqlite3_step(statement.get());
    if (result == SQLITE_ROW) return Column(statement, 0);
    if (result == SQLITE_DONE) return "";
    std::string problem = sqlite3_errmsg(database.get());
    int code = sqlite3_errcode(database.get());
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR) throw DamagedFile(problem);
    if (const int reason = sqlite3_system_errno(database.get())) problem += std::string(": ") + std::strerror(reason);
    throw FatalError(problem);
}

static Database OpenDatabase(const std::string& path) {
    sqlite3* opened = nullptr;
    sqlite3_open_v2(path.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    sqlite3_busy_timeout(opened, 1000);
    return {opened, sqlite3_close};
}

// Older versions kept a journal beside the file: byte 18 of the file is 2 then. Any other journal belongs to a file
// that is gone, and would be played over the copy that somebody has put back.
static Database OpenSave(const std::string& path) {
    if (std::ifstream(path).seekg(18).get() == 1)
        for (const char* end : {"-wal", "-shm"}) std::filesystem::remove(path + end);
    return OpenDatabase(path);
}

// A checksum for each text, as a damaged one can look whole.
static std::string SumOf(const std::string& key, const std::string& text) {
    const std::string both = key + '\n' + text;
    return std::to_string(crc32_z(0, reinterpret_cast<const Bytef*>(both.data()), both.size()));
}

// Reads the table from both ends, up to what is damaged. Older versions of the game wrote no checksums.
static Texts TextsIn(const Database& database) {
    Texts texts;
    for (const char* command :
        {"select * from texts not indexed order by rowid", "select * from texts not indexed order by rowid desc"}) {
        const Statement row = Prepare(database, command);
        while (sqlite3_step(row.get()) == SQLITE_ROW) {
            const std::string key = Column(row, 0), text = Column(row, 1);
            if (sqlite3_column_count(row.get()) == 2 || Column(row, 2) == SumOf(key, text)) texts[key] = text;
        }
    }
    return texts;
}

Texts SaveFile::Read(const std::string& path) {
    return TextsIn(OpenSave(path));
}

void SaveFile::Check(const std::string& path) {
    const std::string name = "the saved texts: " + path;
    if (!std::filesystem::exists(path)) throw DamagedFile(name + " is gone");
    try {
        const Database database = OpenSave(path);
        // What an older version has left in its journal comes into the file.
        sqlite3_exec(database.get(), "pragma journal_mode = delete", nullptr, nullptr, nullptr);
        if (Run(database, "pragma quick_check") != "ok" ||
            Run(database, "select count(*) from texts") != std::to_string(TextsIn(database).size()))
            throw DamagedFile("a part of them is damaged");
    } catch (const DamagedFile& damage) {
        throw DamagedFile(name + ": " + damage.what());
    } catch (const FatalError& problem) {
        throw FatalError(name + ": " + problem.what());
    }
}

static std::string AsDatabase(const Texts& texts) {
    const Database database = OpenDatabase(":memory:");
    Run(database, "create table texts (key text primary key, text text, sum text)");
    for (auto& [key, text] : texts) Run(database, "insert into texts values (?, ?, ?)", {key, text, SumOf(key, text)});
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(
        sqlite3_serialize(database.get(), "main", &size, 0), sqlite3_free);
    return std::string(reinterpret_cast<const char*>(bytes.get()), size_t(size));
}

void SaveFile::WriteOver(const std::string& path, const Texts& texts) {
    const std::string bytes = AsDatabase(texts);
    const int opened = open(path.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, 0600);
    if (opened >= 0) {
        fchmod(opened, 0600); // it may have been a copy that was put back
        errno = ENOSPC;       // when only a part is written
    }
    const bool isWritten = opened >= 0 && write(opened, bytes.data(), bytes.size()) == ssize_t(bytes.size()) &&
                           ftruncate(opened, off_t(bytes.size())) == 0 && fsync(opened) == 0;
    const std::string problem = std::strerror(errno);
    close(opened);
    if (!isWritten) throw FatalError("the saved texts: " + path + " can't be written: " + problem);
}
