#pragma once
#include <string>
#include <string_view>

// What keeps a player's data apart from everybody else's: AES-128 in CBC mode, with a new random block in front of each
// text, written in Base64 that needs no escapes in an address.
namespace Secrets {
std::string Encrypt(std::string_view text, std::string_view key);
std::string Decrypt(std::string_view text, std::string_view key); // std::invalid_argument when it is damaged

std::string RandomText(size_t letters); // that nobody can guess, but everybody can copy by hand
std::string Hash(std::string_view text);

// SHA-256 with any kind of key, which is a PEM text; the signature is standard Base64.
bool IsSigned(std::string_view text, std::string_view signature, const std::string& publicKey);

std::string FromBase64(std::string_view text); // either alphabet, with or without "=" at the end
} // namespace Secrets
