/*
 * Gives each test a local server of its own and a client that knows its address, with helpers that
 * fetch an address or run SQL on a database file.
 */
#pragma once
#include "engine/net/HttpRequest.h"
#include "harness/Client.h"
#include "harness/LocalServer.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <sqlite3.h>
#include <thread>

// What lies at an address, as the game fetches it.
inline std::string Fetch(const std::string& address) {
    auto request = HttpRequest::Get(address);
    while (!request->IsDone()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return request->Body();
}

// What a file of the server answers.
using Row = std::map<std::string, std::string>; // by the names of the columns
inline std::vector<Row> Rows(const std::filesystem::path& file, const std::string& question) {
    std::vector<Row> rows;
    // SQLite calls this for each row of the answer, and 0 tells it to go on. NULL arrives as a
    // null pointer and becomes an empty text. Statements without an answer, such as UPDATE, leave
    // the list empty.
    const auto add = [](void* all, int count, char** values, char** names) {
        auto& row = static_cast<std::vector<Row>*>(all)->emplace_back();
        for (int i = 0; i < count; ++i) row[names[i]] = values[i] ? values[i] : "";
        return 0;
    };
    sqlite3* database = nullptr;
    EXPECT_EQ(sqlite3_open(file.c_str(), &database), SQLITE_OK);
    EXPECT_EQ(sqlite3_exec(database, question.c_str(), add, &rows, nullptr), SQLITE_OK) << question;
    sqlite3_close(database);
    return rows;
}

class ServerTest : public testing::Test {
public:
    // Stands before the client, which takes its address on construction.
    LocalServer server{"build/content/host"};
    Client client{server.address};
};
