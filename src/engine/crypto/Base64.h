#pragma once
#include <string>
#include <string_view>

// Standard Base64 with its "=" padding.
class Base64 {
public:
    static std::string Encode(std::string_view bytes);
    static std::string Decode(std::string_view text); // a wrong length or character is a FatalError
};
