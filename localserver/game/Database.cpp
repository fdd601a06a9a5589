#include "game/Database.h"

#include <fcntl.h>
#include <filesystem>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

extern const char* const databaseTables; // Tables.cpp

// The other files of the database take its rights over.
static void LetOnlyTheOwnerRead(const std::string& file) {
    int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (handle < 0 || fchmod(handle, 0600) != 0) throw DatabaseError(file + " cannot be written");
    close(handle);
}

Database::Database(const std::string& file) {
    if (file != ":memory:") {
        if (std::filesystem::path folder = std::filesystem::path(file).parent_path(); !folder.empty())
            std::filesystem::create_directories(folder);
        LetOnlyTheOwnerRead(file);
    }
    Check(sqlite3_open(file.c_str(), &_database) == SQLITE_OK);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
    Check(sqlite3_exec(_database, databaseTables, nullptr, nullptr, nullptr) == SQLITE_OK);
}

Database::~Database() {
    for (auto& [sql, statement] : _statements) sqlite3_finalize(statement);
    sqlite3_close(_database);
}

void Database::Check(bool isWell) const {
    if (!isWell) throw DatabaseError(sqlite3_errmsg(_database));
}

sqlite3_stmt* Database::Find(std::string_view sql) {
    sqlite3_stmt*& statement = _statements[std::string(sql)];
    if (!statement)
        Check(sqlite3_prepare_v3(
                  _database, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement, nullptr) == SQLITE_OK);
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int index, int64_t value) {
    Check(sqlite3_bind_int64(statement, index, value) == SQLITE_OK);
}

void Database::Bind(sqlite3_stmt* statement, int index, std::string_view value) {
    Check(sqlite3_bind_text(statement, index, value.data(), int(value.size()), SQLITE_TRANSIENT) == SQLITE_OK);
}

static Json Column(sqlite3_stmt* statement, int index) {
    switch (sqlite3_column_type(statement, index)) {
    case SQLITE_INTEGER: return int64_t(sqlite3_column_int64(statement, index));
    case SQLITE_FLOAT: return sqlite3_column_double(statement, index);
    case SQLITE_NULL: return nullptr;
    default:
        return std::string(reinterpret_cast<const char*>(sqlite3_column_text(statement, index)),
            size_t(sqlite3_column_bytes(statement, index)));
    }
}

Json Database::Read(sqlite3_stmt* statement) {
    Json rows = Json::array();
    int state;
    while ((state = sqlite3_step(statement)) == SQLITE_ROW) {
        Json& row = rows.emplace_back(Json::object());
        for (int i = 0; i < sqlite3_column_count(statement); i++)
            row[sqlite3_column_name(statement, i)] = Column(statement, i);
    }
    sqlite3_reset(statement);
    Check(state == SQLITE_DONE);
    return rows;
}

int64_t Database::Changes() const {
    return sqlite3_changes64(_database);
}

int64_t Database::LastId() const {
    return sqlite3_last_insert_rowid(_database);
}

void Transaction::Keep() {
    _database.Run("COMMIT");
    _isOpen = false;
}

Transaction::~Transaction() {
    if (!_isOpen) return;
    try {
        _database.Run("ROLLBACK");
    } catch (const DatabaseError&) { // it took itself back already
    }
}
