/*
 * Encrypts with AES under a new 16-byte iv and joins iv and cipher text into one LumoBase64 text,
 * which Decrypt splits again.
 */
#include "server/cipher/LumoAes.h"
#include "engine/core/Report.h"
#include "engine/crypto/Aes.h"
#include "engine/crypto/SecureRandom.h"
#include "server/cipher/LumoBase64.h"

namespace Lumo {

static constexpr size_t BlockSize = 16;

void LumoAes::SetKey(std::string_view text) {
    key = text.substr(0, BlockSize);
    // A shorter text is filled up with zero bytes: "abc" gets 13 of them.
    key.resize(BlockSize);
}

std::string LumoAes::KeyOr(std::string_view common_key) const {
    return common_key.empty() ? key : LumoBase64::SafeBase64Decode(common_key);
}

std::string LumoAes::Encrypt(std::string_view str, std::string_view common_key) {
    const std::string iv = SecureRandom::Bytes(BlockSize);
    return LumoBase64::SafeBase64Encode(iv + Aes::Encrypt(str, KeyOr(common_key), iv));
}

std::string LumoAes::Decrypt(std::string_view str, std::string_view common_key) const {
    const std::string bytes = LumoBase64::SafeBase64Decode(str);
    // For fewer bytes than the iv needs, substr below would throw std::out_of_range and not the
    // promised FatalError.
    if (bytes.size() < BlockSize) throw FatalError("the encrypted text is too short");
    const std::string_view all = bytes;
    return Aes::Decrypt(all.substr(BlockSize), KeyOr(common_key), all.substr(0, BlockSize));
}

} // namespace Lumo
