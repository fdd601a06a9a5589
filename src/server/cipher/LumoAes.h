#pragma once
#include <string>
#include <string_view>

namespace Lumo {

// What hides the queries and replies of the game server. Each text gets a random block of its own, which travels in
// front of it: the same text never looks the same twice.
class LumoAes {
public:
    void SetKey(std::string_view text); // the first 16 characters count

    // Without a key of its own (raw bytes, in LumoBase64) the call takes the one that was set.
    std::string Encrypt(std::string_view str, std::string_view common_key = {});
    std::string Decrypt(std::string_view str, std::string_view common_key = {}) const; // FatalError for a damaged text

private:
    std::string KeyOr(std::string_view common_key) const;
    std::string key;
};

} // namespace Lumo
