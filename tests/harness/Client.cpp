/*
 * Posts forms with libcurl and unpacks the JSON envelope that comes back. Ask chooses the cipher
 * key, encrypts the query and keeps the whole call in members; AskAgain posts what is kept and
 * decrypts the answer with the same key. Login stores the key and commonKey that calls after it
 * depend on.
 */
#include "harness/Client.h"

#include "engine/app/Device.h"
#include "engine/crypto/SecureRandom.h"
#include "server/cipher/LumoAes.h"

#include <curl/curl.h>

static Lumo::LumoAes CipherWith(const std::string& key) {
    Lumo::LumoAes cipher;
    cipher.SetKey(key);
    return cipher;
}

std::string Client::Encrypt(const std::string& text, const std::string& key) {
    return CipherWith(key).Encrypt(text);
}

// curl hands over a body in pieces, so each is appended. Returning anything but the size it gave
// would abort the transfer.
static size_t Receive(char* bytes, size_t, size_t size, std::string* body) {
    body->append(bytes, size);
    return size;
}

std::pair<int64_t, std::string> Client::Post(const std::string& path, const Form& form) {
    if (!_connection) _connection = {curl_easy_init(), curl_easy_cleanup};
    std::string fields, body;
    for (auto& [name, value] : form) {
        // An "&" or "+" in a value would otherwise split the field or be read as a space. The
        // escaped text belongs to curl and goes back through curl_free.
        std::unique_ptr<char, decltype(&curl_free)> text(
            curl_easy_escape(_connection.get(), value.data(), int(value.size())), curl_free);
        fields += (fields.empty() ? "" : "&") + name + "=" + text.get();
    }
    curl_easy_setopt(_connection.get(), CURLOPT_URL, (address + "/api" + path).c_str());
    // curl doesn't copy these fields, so the string must live until the call has been performed.
    curl_easy_setopt(_connection.get(), CURLOPT_POSTFIELDS, fields.c_str());
    curl_easy_setopt(_connection.get(), CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(_connection.get(), CURLOPT_WRITEDATA, &body);
    // Stays 0 when no answer came at all.
    int64_t status = 0;
    if (curl_easy_perform(_connection.get()) == CURLE_OK)
        curl_easy_getinfo(_connection.get(), CURLINFO_RESPONSE_CODE, &status);
    return {status, body};
}

Client::Reply Client::Ask(const std::string& path, const std::string& query) {
    // "/user/login/android" goes out with the fixed cipher key and without a "key" field;
    // "/quest/start" and whatever begins with "/payment" need a login first.
    bool isLoggedIn = !path.ends_with("/android") || path.starts_with("/payment");
    _path = path;
    _cipherKey = isLoggedIn ? commonKey : "tamvirel";
    _form.clear();
    if (isLoggedIn) _form.emplace_back("key", key);
    if (!query.empty()) _form.emplace_back("e", Encrypt(query, _cipherKey));
    return AskAgain();
}

// The form is kept encrypted, so the server gets the same bytes again. After Login this still uses
// the fixed key, although commonKey has changed.
Client::Reply Client::AskAgain() {
    auto [status, body] = Post(_path, _form);
    Reply reply{status, "", Document::Parse("{}")};
    if (status != 200) return reply;
    auto envelope = Document::Parse(body);
    reply.code = envelope->Root().Find("client_code").Text();
    if (std::string data = envelope->Root().Find("data").Text(); !data.empty())
        reply.document = Document::Parse(CipherWith(_cipherKey).Decrypt(data));
    return reply;
}

void Client::Enter() {
    device = SecureRandom::Uuid();
    name = Ask("/user/create/android", "uuid=" + device)["user_unique_name"].Text();
    Login();
}

Client::Reply Client::Login() {
    Reply reply = Ask("/user/login/android",
        "uuid=" + device + "&user_unique_name=" + name + "&client_version=" + Device::VersionName());
    // A refused login leaves the former keys in place.
    if (reply.code == "0") {
        key = reply["key"].Text();
        commonKey = reply["common_key"].Text();
    }
    return reply;
}
