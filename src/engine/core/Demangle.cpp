/*
 * Asks the C++ ABI for the readable name; a refused symbol gives null and is returned unchanged.
 */
#include "engine/core/Demangle.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

std::string engine::Demangle(const char* symbol) {
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, &status), std::free);
    return name ? name.get() : symbol;
}
