/*
 * Wraps standard Base64, changing the text after encoding and undoing the change before decoding.
 */
#include "server/cipher/LumoBase64.h"
#include "engine/crypto/Base64.h"

#include <algorithm>

namespace Lumo {

std::string LumoBase64::SafeBase64Encode(std::string_view bytes) {
    std::string text = Base64::Encode(bytes);
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    // Without a "=" find gives npos, and min keeps the whole text.
    text.resize(std::min(text.size(), text.find('=')));
    return text;
}

std::string LumoBase64::SafeBase64Decode(std::string_view text) {
    std::string standard(text);
    std::ranges::replace(standard, '-', '+');
    std::ranges::replace(standard, '_', '/');
    // Pads to a multiple of 4: 6 characters become 8.
    standard.resize((standard.size() + 3) / 4 * 4, '=');
    return Base64::Decode(standard);
}

} // namespace Lumo
