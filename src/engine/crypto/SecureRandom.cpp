/*
 * Draws from OpenSSL's generator and throws when that fails, instead of returning the zeros a
 * string begins with.
 */
#include "engine/crypto/SecureRandom.h"
#include "engine/core/Report.h"

#include <fmt/format.h>
#include <openssl/rand.h>

std::string SecureRandom::Bytes(size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw FatalError("the system gives no random bytes");
    return bytes;
}

std::string SecureRandom::Uuid() {
    std::string bytes = Bytes(16);
    bytes[6] = char((bytes[6] & 0x0f) | 0x40); // version 4: random
    // The two highest bits become 10, the standard variant: the 17th digit is 8, 9, a or b.
    bytes[8] = char((bytes[8] & 0x3f) | 0x80);
    std::string text;
    // Unsigned, as a negative char would be printed with a minus sign.
    for (unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}
