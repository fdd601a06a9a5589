#pragma once
#include <string>

// Random bytes that nobody can guess, for keys and secrets. Everything else draws from engine/time/Random.h.
class SecureRandom {
public:
    static std::string Bytes(size_t count);
    static std::string Uuid(); // 32 lower-case hex digits without hyphens
};
