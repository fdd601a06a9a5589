#pragma once
#include <string>
#include <string_view>

namespace Lumo {

// Base64 that can stand in an address: "-" for "+", "_" for "/" and no "=" at its end.
class LumoBase64 {
public:
    static std::string SafeBase64Encode(std::string_view bytes);
    static std::string SafeBase64Decode(std::string_view text); // a damaged text is a FatalError
};

} // namespace Lumo
