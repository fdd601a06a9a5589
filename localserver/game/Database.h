#pragma once
#include "game/Json.h"
#include "game/PlayersFile.h"

#include <string>
#include <string_view>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

// The players' data. Its columns bear the names that the client knows, so a row is often a part of a reply as it comes.
class Database {
public:
    explicit Database(const std::string& file); // ":memory:" keeps nothing
    ~Database();
    Database(const Database&) = delete;

    template <class... Values> Json Rows(std::string_view sql, const Values&... values) {
        return Read(Prepare(sql, values...));
    }
    template <class... Values> Json Row(std::string_view sql, const Values&... values) { // null when there is none
        Json rows = Rows(sql, values...);
        return rows.empty() ? Json() : std::move(rows[0]);
    }
    template <class... Values> int64_t Number(std::string_view sql, const Values&... values) { // 0 when there is none
        Json row = Row(sql, values...);
        return row.empty() || row.begin()->is_null() ? 0 : row.begin()->template get<int64_t>();
    }
    template <class... Values> int64_t Run(std::string_view sql, const Values&... values) { // how many rows it changed
        Read(Prepare(sql, values...));
        return Changes();
    }
    void Store(const std::string& table, const Json& row); // in place of the one with the same key
    int64_t LastId() const;
    int64_t AllChanges() const; // rows that were ever changed since the start

private:
    friend class Transaction;
    void LookAgain(); // somebody may have put a copy back, or changed the file by hand
    void TakeMissingSteps();
    void Save();
    template <class... Values> sqlite3_stmt* Prepare(std::string_view sql, const Values&... values) {
        sqlite3_stmt* statement = Find(sql);
        int index = 0;
        (Bind(statement, ++index, values), ...);
        return statement;
    }
    sqlite3_stmt* Find(std::string_view sql);
    void Bind(sqlite3_stmt* statement, int index, const Json& value);
    Json Read(sqlite3_stmt* statement);
    int64_t Changes() const;
    void Check(bool isWell) const;

    PlayersFile _file;
    sqlite3* _database = nullptr;
    std::unordered_map<std::string, sqlite3_stmt*> _statements;
};

// Takes back what was changed unless it is kept.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    void Keep();

private:
    Database& _database;
    int64_t _changes; // before it
    bool _isOpen = true;
};
