#include "engine/draw/Picture.h"
#include "engine/core/Report.h"

// Any bytes are a picture whose colours never outshine its alpha, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    try {
        auto picture = Picture::Read({reinterpret_cast<const char*>(data), size});
        const uint32_t pixel = picture->Row(picture->Height() - 1)[picture->Width() - 1], alpha = pixel >> 24;
        if ((pixel & 255) > alpha || (pixel >> 8 & 255) > alpha || (pixel >> 16 & 255) > alpha) __builtin_trap();
    } catch (const FatalError&) {
    }
    return 0;
}
