/*
 * Encrypts and decrypts texts, makes random texts and hashes, and checks signatures, all with
 * OpenSSL. Encrypt and Decrypt share Run, which does the cipher in either direction, and mirror
 * each other: random block first, then the cipher text, all in Base64. Damaged input from outside
 * gives std::invalid_argument, while a failure on the server's own side gives std::runtime_error.
 */
#include "game/Secrets.h"

#include <algorithm>
#include <array>
#include <memory>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <stdexcept>

// AES has blocks of 16 bytes, and the key of AES-128 is just as long, so this serves for both.
static constexpr size_t blockSize = 16;
static constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
// Without I, O, l, 0 and 1, which leaves 57 letters.
static constexpr std::string_view unmistakable = "ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz23456789";

static std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw std::runtime_error("no random numbers");
    return bytes;
}

static std::string ToBase64(std::string_view bytes) {
    std::string text;
    uint32_t bits = 0;
    int count = 0;
    for (unsigned char byte : bytes) {
        bits = bits << 8 | byte;
        // Two or four bits may wait for the next byte. Older bits stay above them in the number,
        // and the mask cuts them off.
        for (count += 8; count >= 6; count -= 6) text += letters[bits >> (count - 6) & 63];
    }
    // The last bits are filled up with zeros: the byte 77 gives 19 and then 16, which is "TQ",
    // with no "=" after it.
    if (count > 0) text += letters[bits << (6 - count) & 63];
    return text;
}

std::string Secrets::FromBase64(std::string_view text) {
    while (text.ends_with('=')) text.remove_suffix(1);
    // One letter left over holds only six bits, too few for a byte.
    if (text.size() % 4 == 1) throw std::invalid_argument("a Base64 text of a wrong length");
    std::string bytes;
    uint32_t bits = 0;
    int count = 0;
    for (char letter : text) {
        size_t value = letters.find(letter == '+' ? '-' : letter == '/' ? '_' : letter);
        if (value == letters.npos) throw std::invalid_argument("a Base64 text with a wrong letter");
        bits = bits << 6 | uint32_t(value);
        if ((count += 6) >= 8) bytes += char(bits >> (count -= 8));
    }
    return bytes;
}

// One run of the cipher; false when the last block does not end as it must.
static bool Run(
    std::string_view source, std::string_view keyText, std::string_view block, bool isEncryption, std::string& result) {
    // A shorter key text is filled up with zero bytes, and of a longer one only the first 16 bytes
    // count.
    std::array<unsigned char, blockSize> key = {};
    std::copy_n(keyText.begin(), std::min(keyText.size(), blockSize), key.begin());
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds between 1 and 16 bytes, so a text of 16 bytes becomes 32. The true length is
    // set at the end.
    result.resize(source.size() + blockSize);
    auto* bytes = reinterpret_cast<unsigned char*>(result.data());
    int written = 0, rest = 0;
    // The steps stop at the first failure. The final one writes the padding when encrypting and
    // checks it when decrypting.
    bool isDone = EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key.data(),
                      reinterpret_cast<const unsigned char*>(block.data()), isEncryption) == 1 &&
                  EVP_CipherUpdate(context.get(), bytes, &written,
                      reinterpret_cast<const unsigned char*>(source.data()), int(source.size())) == 1 &&
                  EVP_CipherFinal_ex(context.get(), bytes + written, &rest) == 1;
    result.resize(size_t(written) + size_t(rest));
    return isDone;
}

std::string Secrets::Encrypt(std::string_view text, std::string_view key) {
    std::string block = RandomBytes(blockSize), result;
    if (!Run(text, key, block, true, result)) throw std::runtime_error("a text cannot be encrypted");
    return ToBase64(block + result);
}

std::string Secrets::Decrypt(std::string_view text, std::string_view key) {
    std::string bytes = FromBase64(text), result;
    // Even an empty text has one block of padding after the random block. The length is tested
    // first because Run reads 16 bytes from its block without asking.
    if (bytes.size() < 2 * blockSize || !Run(std::string_view(bytes).substr(blockSize), key,
                                            std::string_view(bytes).substr(0, blockSize), false, result))
        throw std::invalid_argument("a damaged cipher text");
    return result;
}

std::string Secrets::RandomText(size_t size) {
    std::string text;
    // Values from 57 to 63 are thrown away rather than wrapped round, so each letter is equally
    // likely: byte 200 gives 8, a "J", but 250 gives 58 and is skipped. More bytes are drawn until
    // the text is full.
    while (text.size() < size)
        for (unsigned char byte : RandomBytes(size))
            if (size_t index = byte & 63; index < unmistakable.size() && text.size() < size)
                text += unmistakable[index];
    return text;
}

std::string Secrets::Hash(std::string_view text) {
    std::string hash(EVP_MAX_MD_SIZE, '\0');
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char*>(hash.data()), &size, EVP_sha256(), nullptr);
    // SHA-256 fills 32 bytes of the larger buffer, which become 43 letters.
    hash.resize(size);
    return ToBase64(hash);
}

bool Secrets::IsSigned(std::string_view text, std::string_view signature, const std::string& publicKey) {
    std::string bytes = FromBase64(signature);
    std::unique_ptr<BIO, decltype(&BIO_free)> source(
        BIO_new_mem_buf(publicKey.data(), int(publicKey.size())), BIO_free);
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        PEM_read_bio_PUBKEY(source.get(), nullptr, nullptr, nullptr), EVP_PKEY_free);
    if (!key) throw std::runtime_error("the store's public key is not readable");
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // OpenSSL gives 0 for a wrong signature and may give a negative number for an error. Only 1
    // counts as signed.
    return EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
               reinterpret_cast<const unsigned char*>(text.data()), text.size()) == 1;
}
