#pragma once
#include <string>

namespace engine {
// "Clock::Now()" for the linker's "_ZN5Clock3NowEv"; what is no such name stays as it is.
std::string Demangle(const char* symbol);
} // namespace engine
