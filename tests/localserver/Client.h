#pragma once
#include "engine/data/Value.h"
#include "engine/net/HttpRequest.h"

#include <string>

// What the server's tests ask with: it speaks to the server as the game does, with the game's own cipher.
class Client {
public:
    struct Reply {
        int64_t status = 0;
        std::string code;
        std::shared_ptr<const Document> document;

        Value operator[](std::string_view member) const { return document->Root().Find(member); }
    };

    void Enter(); // a new account, and its login
    Reply Login();
    static std::string Encrypt(const std::string& text, const std::string& key);
    Reply Ask(const std::string& path, const std::string& query = "");

    std::string address; // of the server
    std::string device = {}, name = {}, key = {}, commonKey = {};

    // Both sides may send what no honest one would.
    std::pair<int64_t, std::string> Post(const std::string& path, const HttpRequest::Form& form) const;
};
