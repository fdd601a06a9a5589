#pragma once
#include "game/Json.h"

#include <string>
#include <unordered_map>

// What is the same for every player: one file for each table, with the rows as the replies send them. What stands below
// "server" in a row stays here. The addresses of pictures and pages, "/banner/strip/cup_2.png" and
// "/client/view/cup_2.html", become whole ones.
class Content {
public:
    Content(const std::string& folder, const std::string& assetAddress);

    const Json& Table(const std::string& name) const;
    const Json* Find(const std::string& table, int64_t id) const; // the first row with that id; none without one

    const Json& At(const std::string& table, int64_t id) const; // an error without one

    static Json Sent(const Json& row); // without what stays here

private:
    std::string _folder;
    std::unordered_map<std::string, Json> _tables;
    std::unordered_map<std::string, std::unordered_map<int64_t, const Json*>> _rows;
};
