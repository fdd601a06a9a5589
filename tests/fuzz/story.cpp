/*
 * Reads the bytes as a story book and looks up each story by its own label, then the empty label;
 * a FatalError on the way is a valid outcome.
 */
#include "engine/core/Report.h"
#include "engine/story/StoryBook.h"

// Any bytes are a book of stories, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    try {
        const auto book = std::static_pointer_cast<StoryBook>(
            AssetKinds::Find(typeid(StoryBook))->read({"fuzz", ".asset", bytes, nullptr}));
        for (auto& story : book->stories) book->Find(story.label);
        book->Find("");
    } catch (const FatalError&) {
    }
    return 0;
}
