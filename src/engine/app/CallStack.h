#pragma once
#include <source_location>
#include <string>

namespace engine {
// The running calls, a line each, the innermost first.
std::string CallStack();
// "Game.HomeSceneBase:NextScene" for a place in that method, also in a lambda of it; "Unknown" where no name is known.
std::string CallerName(const std::source_location& place);
} // namespace engine
