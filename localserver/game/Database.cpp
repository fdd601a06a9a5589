/*
 * Works on an SQLite database in memory, which PlayersFile loads from and saves to the players'
 * file. Statements are prepared once for each SQL text, then bound and run by Read. A Transaction
 * first looks whether the file has changed, and saves on Keep if rows were changed. The tables are
 * built by numbered steps, and "user_version" counts those done.
 */
#include "game/Database.h"

#include <filesystem>
#include <sqlite3.h>
#include <vector>

extern const std::vector<const char*> databaseSteps; // Tables.cpp

static void Close(sqlite3* database, const std::unordered_map<std::string, sqlite3_stmt*>& statements) {
    // SQLite refuses to close a database that still has statements.
    for (auto& [sql, statement] : statements) sqlite3_finalize(statement);
    sqlite3_close(database);
}

Database::Database(const std::string& file) : _file(file == ":memory:" ? "" : file) {
    try {
        if (const auto folder = std::filesystem::path(file).parent_path(); !folder.empty())
            std::filesystem::create_directories(folder);
        Check(sqlite3_open(":memory:", &_database) == SQLITE_OK);
        LookAgain();
        // LookAgain returns early when the file hasn't changed, so the steps are taken here too.
        // If they are done already, this call changes nothing.
        TakeMissingSteps();
    } catch (...) {
        // The destructor doesn't run when a constructor throws.
        Close(_database, _statements);
        throw;
    }
}

void Database::LookAgain() {
    if (!_file.HasChanged()) return;
    _file.Load(_database);
    TakeMissingSteps();
}

void Database::TakeMissingSteps() {
    size_t done = size_t(Number("PRAGMA user_version"));
    if (done == 116146916) done = 1; // how the first players' files are marked
    if (done > databaseSteps.size())
        throw DatabaseError(_file.path.string() + " belongs to a newer version of the game");
    if (done == databaseSteps.size()) return;
    // The count is also the index of the next step: with 3 steps and 2 done, databaseSteps[2] runs
    // and 3 is stored. New steps therefore belong at the end.
    for (; done < databaseSteps.size(); done++)
        Check(sqlite3_exec(_database, databaseSteps[done], nullptr, nullptr, nullptr) == SQLITE_OK);
    Run("PRAGMA user_version = " + std::to_string(done));
    Save();
}

void Database::Save() {
    _file.Save(_database);
}

Database::~Database() {
    Close(_database, _statements);
}

void Database::Check(bool isWell) const {
    if (!isWell) throw DatabaseError(sqlite3_errmsg(_database));
}

sqlite3_stmt* Database::Find(std::string_view sql) {
    // A new entry starts as null and stays so when preparing fails, so the next call tries again.
    sqlite3_stmt*& statement = _statements[std::string(sql)];
    if (!statement)
        Check(sqlite3_prepare_v3(
                  _database, sql.data(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &statement, nullptr) == SQLITE_OK);
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int index, const Json& value) {
    if (value.is_string()) {
        const std::string& text = value.get_ref<const std::string&>();
        // SQLite must copy the text: Prepare may pass a temporary Json that is gone before the
        // statement runs.
        Check(sqlite3_bind_text(statement, index, text.data(), int(text.size()), SQLITE_TRANSIENT) == SQLITE_OK);
    } else if (value.is_null()) {
        Check(sqlite3_bind_null(statement, index) == SQLITE_OK);
    } else {
        Check(sqlite3_bind_int64(statement, index, value.get<int64_t>()) == SQLITE_OK);
    }
}

void Database::Store(const std::string& table, const Json& row) {
    std::string names, marks;
    // Names can't be bound, so the row's keys must be the table's column names. {"a": 1, "b": 2}
    // gives "(a, b) VALUES (?, ?)", and the loop below binds in the same order.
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
    // Reset comes before the check, or a failed statement would stay busy in the cache and refuse
    // its next values.
    sqlite3_reset(statement);
    Check(state == SQLITE_DONE);
    return rows;
}

int64_t Database::Changes() const {
    // Tells of the latest INSERT, UPDATE or DELETE; other statements leave the number as it was.
    return sqlite3_changes64(_database);
}

int64_t Database::AllChanges() const {
    return sqlite3_total_changes64(_database);
}

int64_t Database::LastId() const {
    return sqlite3_last_insert_rowid(_database);
}

Transaction::Transaction(Database& database) : _database(database) {
    // Must come before BEGIN, since it may replace the data. The count is taken last, so a reload
    // doesn't pass for a change of this transaction.
    database.LookAgain();
    database.Run("BEGIN");
    _changes = database.AllChanges();
}

void Transaction::Keep() {
    // Saved before COMMIT: if saving throws, _isOpen is still true and the destructor rolls back.
    if (_database.AllChanges() != _changes) _database.Save();
    _database.Run("COMMIT");
    _isOpen = false;
}

Transaction::~Transaction() {
    if (!_isOpen) return;
    try {
        _database.Run("ROLLBACK");
    } catch (const DatabaseError&) { // SQLite has taken it back already
    }
}
