#include "engine/core/Report.h"
#include "engine/web/PageLayout.h"

// Any bytes are a page, with its styles in it, or are refused in time.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const bool listens = (Report::Listen([](Severity, const std::string&) { __builtin_trap(); }), true);
    static_cast<void>(listens);
    PageLayout::Make(
        {.html = {reinterpret_cast<const char*>(data), size}, .address = "http://game.example/"}, {600, 800});
    return 0;
}
