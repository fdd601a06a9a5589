#include "engine/web/PageLayout.h"

// Any bytes are a page, with its styles in it.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    PageLayout::Make(
        {.html = {reinterpret_cast<const char*>(data), size}, .address = "http://game.example/"}, {600, 800});
    return 0;
}
