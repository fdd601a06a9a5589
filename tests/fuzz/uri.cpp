#include "engine/net/Uri.h"

// An address keeps its other parts when its query changes.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    auto uri = Uri::Parse({reinterpret_cast<const char*>(data), size});
    if (!uri) return 0;
    auto changed = Uri::Parse(uri->WithQuery("v=1"));
    if (!changed || changed->query != "v=1" || changed->host != uri->host || changed->path != uri->path)
        __builtin_trap();
    if (Uri::Parse(uri->WithQuery(""))->query != "") __builtin_trap();
    return 0;
}
