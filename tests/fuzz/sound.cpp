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
        const auto asset =
            kind->read({"fuzz", ".wav", std::string(reinterpret_cast<const char*>(data), size), nullptr});
        auto& clip = static_cast<SoundClip&>(*asset);
        if (clip.SampleCount() == 0) __builtin_trap();
        clip.ReadOn();
        clip.HearAt(clip.SampleCount());
        while (clip.ReadyCount() < clip.SampleCount()) std::this_thread::yield();
    } catch (const FatalError&) {
    }
    return 0;
}
