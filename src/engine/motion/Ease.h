#pragma once
#include <cstdint>

// How a movement gathers and loses speed on its way.
enum class Ease : uint8_t { linear = 1, sineIn, sineOut, sineInOut, quadOut, quadInOut, expoIn };

namespace engine {
double Eased(Ease ease, double part); // 0 stays 0 and 1 stays 1
}
