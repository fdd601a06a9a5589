/*
 * Both directions share one function that checks the lengths, gives OpenSSL the whole text at once
 * and cuts the result to the bytes written.
 */
#include "engine/crypto/Aes.h"
#include "engine/core/Report.h"

#include <memory>
#include <openssl/evp.h>

static std::string Run(std::string_view source, std::string_view key, std::string_view iv, bool encrypt) {
    // OpenSSL gets bare pointers without lengths and would read past anything shorter.
    if (key.size() != 16 || iv.size() != 16) throw FatalError("AES needs a key and an IV of 16 bytes");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32.
    std::string result(source.size() + 16, '\0');
    const auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    auto* target = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, last = 0;
    // Final continues where Update stopped; in decrypting it also checks the padding, which is
    // where a wrong key usually shows.
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(iv), encrypt) ||
        !EVP_CipherUpdate(cipher.get(), target, &size, bytes(source), int(source.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), target + size, &last))
        throw FatalError(encrypt ? "AES could not encrypt" : "AES could not decrypt");
    result.resize(size + last);
    return result;
}

std::string Aes::Encrypt(std::string_view source, std::string_view key, std::string_view iv) {
    return Run(source, key, iv, true);
}

std::string Aes::Decrypt(std::string_view source, std::string_view key, std::string_view iv) {
    return Run(source, key, iv, false);
}
