#include "engine/storage/Bundle.h"
#include "engine/core/Report.h"

// Any bytes are a bundle that can be read from, or an error.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    try {
        Bundle bundle("fuzzed", std::string(reinterpret_cast<const char*>(data), size));
        for (const char* name : {"assets/export/text/a.txt", "assets/export/text/b.txt"})
            if (bundle.Read(name).has_value() != bundle.Has(name)) __builtin_trap();
    } catch (const FatalError&) {
    }
    return 0;
}
