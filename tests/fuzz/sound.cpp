#include "engine/core/Report.h"
#include "engine/sound/SoundClip.h"

// The library keeps what it began to read of a damaged Ogg file.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libvorbis";
}

// Any bytes are a clip that can be played, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const auto* kind = AssetKinds::Find(typeid(SoundClip));
    try {
        auto clip = kind->read({"fuzz", ".wav", std::string(reinterpret_cast<const char*>(data), size), nullptr});
        if (static_cast<SoundClip&>(*clip).SampleCount() == 0) __builtin_trap();
    } catch (const FatalError&) {
    }
    return 0;
}
