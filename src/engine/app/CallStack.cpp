#include "engine/app/CallStack.h"

#include <cstdlib>
#include <cxxabi.h>
#include <execinfo.h>
#include <memory>
#include <string_view>

namespace {
void Replace(std::string& text, std::string_view old, std::string_view next) {
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += next.size()) text.replace(at, old.size(), next);
}

// "program(_ZN5Clock3NowEv+0x10) [0x55...]" becomes "Clock::Now()"; a line without a name stays.
std::string Readable(std::string_view line) {
    auto from = line.find('('), to = line.find('+', from);
    if (from == line.npos || to == line.npos || to == from + 1) return std::string(line);
    std::string symbol(line.substr(from + 1, to - from - 1));
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(symbol.c_str(), nullptr, nullptr, &status), std::free);
    return name ? name.get() : symbol;
}
} // namespace

std::string engine::CallStack() {
    void* calls[64];
    int count = backtrace(calls, std::size(calls));
    std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls, count), std::free);
    std::string text;
    for (int i = 1; lines && i < count; ++i) text += Readable(lines.get()[i]) + "\n";
    return text;
}

std::string engine::CallerName(const std::source_location& place) {
    // "std::map<int, int> Game::HomeSceneBase::NextScene(int)": the name ends at the first bracket and begins after the
    // last blank that stands outside < and >.
    std::string name = place.function_name();
    Replace(name, "(anonymous namespace)::", "");
    name.resize(std::min(name.find('('), name.size()));
    int depth = 0;
    for (size_t i = name.size(); i-- > 0;) {
        depth += name[i] == '>' ? 1 : name[i] == '<' ? -1 : 0;
        if (depth == 0 && name[i] == ' ') {
            name.erase(0, i + 1);
            break;
        }
    }
    name.erase(0, name.find_first_not_of("*&"));
    auto end = name.rfind("::");
    if (end == name.npos) return "Unknown";
    std::string type = name.substr(0, end);
    Replace(type, "::", ".");
    return type + ":" + name.substr(end + 2);
}
