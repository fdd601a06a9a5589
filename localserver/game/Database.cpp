#include "game/Database.h"

#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>
#include <vector>

extern const std::vector<const char*> databaseSteps; // Tables.cpp

// The other files of the database take its rights over.
static void LetOnlyTheOwnerRead(const std::string& file) {
    int handle = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (handle < 0 || fchmod(handle, 0600) != 0) throw DatabaseError(file + " cannot be written");
    close(handle);
}

static void Close(sqlite3* database, const std::unordered_map<std::string, sqlite3_stmt*>& statements) {
    for (auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(database);
}

Database::Database(const std::string& file) : _file(file) {
    if (file != ":memory:") {
        if (std::filesystem::path folder = std::filesystem::path(file).parent_path(); !folder.empty())
            std::filesystem::create_directories(folder);
        LetOnlyTheOwnerRead(file);
    }
    try {
        Check(sqlite3_open(file.c_str(), &_database) == SQLITE_OK);
        sqlite3_busy_timeout(_database, 5000); // another game on this machine may play with the same file
        Run("PRAGMA journal_mode = WAL");
        Run("PRAGMA synchronous = NORMAL");
        TakeMissingSteps();
    } catch (...) {
        Close(_database, _statements);
        throw;
    }
}

void Database::TakeMissingSteps() {
    Transaction transaction(*this);
    size_t done = size_t(Number("PRAGMA user_version"));
    if (done == 116146916) done = 1; // how the first players' files are marked
    if (done > databaseSteps.size()) throw DatabaseError(_file + " belongs to a newer version of the game");
    for (; done < databaseSteps.size(); done++)
        Check(sqlite3_exec(_database, databaseSteps[done], nullptr, nullptr, nullptr) == SQLITE_OK);
    Run("PRAGMA user_version = " + std::to_string(done));
    transaction.Keep();
}

Database::~Database() {
    Close(_database, _statements);
}

void Database::Check(bool isWell) const {
    if (isWell) return;
    std::string problem = _file + ": " + sqlite3_errmsg(_database);
    if (sqlite3_errcode(_database) == SQLITE_IOERR)
        problem += std::string(": ") + std::strerror(sqlite3_system_errno(_database));
    throw DatabaseError(problem);
}

sqlite3_stmt* Database::Find(std::string_view sql) {
    sqlite3_stmt*& statement = _statements[std::string(sql)];
    if (!statement)
        Check(sqlite3_prepare_v3(
                  _database, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement, nullptr) == SQLITE_OK);
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int index, const Json& value) {
    if (value.is_string()) {
        const std::string& text = value.get_ref<const std::string&>();
        Check(sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_TRANSIENT) == SQLITE_OK);
    } else if (value.is_null()) {
        Check(sqlite3_bind_null(statement, index) == SQLITE_OK);
    } else {
        Check(sqlite3_bind_int64(statement, index, value.get<int64_t>()) == SQLITE_OK);
    }
}

void Database::Store(const std::string& table, const Json& row) {
    std::string names, marks;
    for (auto& [name, value] : row.items()) {
        names += (names.empty() ? "" : ", ") + name;
        marks += marks.empty() ? "?" : ", ?";
    }
    sqlite3_stmt* statement = Find("REPLACE INTO " + table + " (" + names + ") VALUES (" + marks + ")");
    int index = 0;
    for (const Json& value : row) Bind(statement, ++index, value);
    Read(statement);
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

int64_t Database::AllChanges() const {
    return sqlite3_total_changes64(_database);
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
