#include "engine/app/CallStack.h"
#include "engine/core/Demangle.h"
#include "engine/data/TextTools.h"

#include <cstdlib>
#include <execinfo.h>
#include <memory>

namespace {
// "program(_ZN5Clock3NowEv+0x10) [0x55...]" becomes "Clock::Now()"; a line without a name stays.
std::string Readable(std::string_view line) {
    auto from = line.find('('), to = line.find('+', from);
    if (from == line.npos || to == line.npos || to == from + 1) return std::string(line);
    return engine::Demangle(std::string(line.substr(from + 1, to - from - 1)).c_str());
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
    std::string name = TextTools::Replace(place.function_name(), "(anonymous namespace)::", "");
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
    return TextTools::Replace(name.substr(0, end), "::", ".") + ":" + name.substr(end + 2);
}
