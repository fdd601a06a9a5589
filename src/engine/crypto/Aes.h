#pragma once
#include <string>
#include <string_view>

// AES with a key of 16 bytes, in CBC mode with PKCS#7 padding. Text that was not made with the same key, or was
// changed since, is as a rule a FatalError.
class Aes {
public:
    static std::string Encrypt(std::string_view source, std::string_view key, std::string_view iv);
    static std::string Decrypt(std::string_view source, std::string_view key, std::string_view iv);
};
