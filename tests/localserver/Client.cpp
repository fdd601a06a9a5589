/*
 * Speaks the game's protocol for the tests. Ask encrypts the query, posts it as a form, unwraps
 * the JSON envelope and decrypts its data with the same key. Enter makes an account and then calls
 * Login, whose keys serve the calls after it.
 */
#include "localserver/Client.h"

#include "engine/crypto/Aes.h"
#include "engine/crypto/Base64.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/net/HttpRequest.h"

#include <algorithm>
#include <thread>

static std::string CipherKey(std::string key) {
    // Cuts a longer key to 16 bytes and fills a shorter one with zero bytes.
    key.resize(16);
    return key;
}

std::string Client::Encrypt(const std::string& text, const std::string& key) {
    // A new block for each message, sent in front of the ciphertext, where Decrypt finds it again.
    std::string block = SecureRandom::Bytes(16);
    std::string result = Base64::Encode(block + Aes::Encrypt(text, CipherKey(key), block));
    std::ranges::replace(result, '+', '-');
    std::ranges::replace(result, '/', '_');
    return result.substr(0, result.find('='));
}

static std::string Decrypt(std::string text, const std::string& key) {
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    // Puts back the padding that was cut off: 22 characters become 24, and 24 stay 24.
    text.resize((text.size() + 3) / 4 * 4, '=');
    std::string bytes = Base64::Decode(text);
    return Aes::Decrypt(std::string_view(bytes).substr(16), CipherKey(key), std::string_view(bytes).substr(0, 16));
}

std::pair<int64_t, std::string> Client::Post(const std::string& path, const HttpRequest::Form& form) const {
    auto request = HttpRequest::Post(address + "/api" + path, form, 60);
    while (!request->IsDone()) std::this_thread::sleep_for(std::chrono::microseconds(200));
    return {request->Status(), request->Body()};
}

Client::Reply Client::Ask(const std::string& path, const std::string& query) {
    // Creating an account and logging in come before there is a session key, so they use the fixed
    // one. Payment paths always belong to a session.
    bool isLoggedIn = !path.ends_with("/android") || path.starts_with("/payment");
    std::string cipherKey = isLoggedIn ? commonKey : "tamvirel";
    HttpRequest::Form form;
    if (isLoggedIn) form.emplace_back("key", key);
    if (!query.empty()) form.emplace_back("e", Encrypt(query, cipherKey));
    auto [status, body] = Post(path, form);
    Reply reply{status, "", Document::Parse("{}")};
    // The empty document lets callers look up members even now.
    if (status != 200) return reply;
    auto envelope = Document::Parse(body);
    reply.code = envelope->Root().Find("client_code").Text();
    if (std::string data = envelope->Root().Find("data").Text(); !data.empty())
        reply.document = Document::Parse(Decrypt(data, cipherKey));
    return reply;
}

void Client::Enter() {
    device = SecureRandom::Uuid();
    name = Ask("/user/create/android", "uuid=" + device)["user_unique_name"].Text();
    Login();
}

Client::Reply Client::Login() {
    Reply reply = Ask("/user/login/android", "uuid=" + device + "&user_unique_name=" + name + "&client_version=1.2.4");
    // A refused login leaves the earlier keys in place.
    if (reply.code == "0") {
        key = reply["key"].Text();
        commonKey = reply["common_key"].Text();
    }
    return reply;
}
