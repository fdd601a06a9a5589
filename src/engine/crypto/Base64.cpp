/*
 * OpenSSL converts in both directions, while Decode checks the text beforehand and takes the
 * padding off afterwards.
 */
#include "engine/crypto/Base64.h"
#include "engine/core/Report.h"

#include <algorithm>
#include <array>
#include <openssl/evp.h>

static unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}
static const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

static bool IsLetter(char sign) {
    static constexpr auto isLetter = [] {
        std::array<bool, 256> made{};
        // The loop also meets the literal's closing NUL; storing the letter itself as a bool keeps
        // that entry false.
        for (unsigned char letter : "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/")
            made[letter] = letter;
        return made;
    }();
    return isLetter[static_cast<unsigned char>(sign)];
}

std::string Base64::Encode(std::string_view bytes) {
    // Each group of 3 bytes, even a begun one, takes 4 characters: 5 bytes need 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // one more for the NUL that is written after it
    text.resize(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size())));
    return text;
}

std::string Base64::Decode(std::string_view text) {
    // The library lets blanks and misplaced "=" pass, and counts the padding as bytes.
    std::string_view padding = text.substr(size_t(std::ranges::find_if_not(text, IsLetter) - text.begin()));
    // The padding is all that follows the first character outside the alphabet, so a stray one in
    // the middle fails here too. An empty text passes and gives no bytes.
    if (text.size() % 4 != 0 || !(padding.empty() || padding == "=" || padding == "=="))
        throw FatalError("this is no Base64 text");
    std::string bytes(text.size() / 4 * 3, '\0');
    EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size()));
    // "TQ==" was decoded to 3 bytes; less 2 for the padding, 1 is left.
    bytes.resize(bytes.size() - padding.size());
    return bytes;
}
