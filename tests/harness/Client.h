#pragma once
#include "engine/data/Value.h"

#include <memory>
#include <string>
#include <vector>

// What the server's tests ask with: it speaks to the server as the game does, with the game's own cipher.
class Client {
public:
    struct Part : Value { // keeps what it lies in, so that a loop may go over a reply that has no name
        std::shared_ptr<const Document> document;
    };
    struct Reply {
        int64_t status = 0;
        std::string code;
        std::shared_ptr<const Document> document;

        Part operator[](std::string_view member) const { return {document->Root().Find(member), document}; }
    };
    using Form = std::vector<std::pair<std::string, std::string>>;

    explicit Client(std::string address = "") : address(std::move(address)) {}

    void Enter(); // a new account, and its login
    Reply Login();
    Reply Ask(const std::string& path, const std::string& query = "");
    Reply AskAgain(); // with the same text: the answer was lost

    // For what no game would send: the answer's status and text, still encrypted.
    std::pair<int64_t, std::string> Post(const std::string& path, const Form& form);
    static std::string Encrypt(const std::string& text, const std::string& key);

    std::string address; // of the server
    std::string device, name, key, commonKey;

private:
    std::string _path, _cipherKey;
    Form _form;                        // of the last call
    std::shared_ptr<void> _connection; // stays open
};
