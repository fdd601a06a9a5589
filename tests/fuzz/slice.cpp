/*
 * Uses the bytes as the slice text of a fixed picture, reads the sprite and checks the borders it
 * gives for squares of several sizes. Folder serves the files from memory and is kept between
 * inputs; its slice text is what changes.
 */
#include "engine/core/Background.h"
#include "engine/core/Report.h"
#include "engine/draw/Sprite.h"

static void Expect(bool holds) {
    if (!holds) __builtin_trap();
}

// Two pictures, and what the bytes say about the first one.
struct Folder : AssetSource {
    std::string slice, picture;
    Folder() {
        Picture drawn(24, 16);
        // Full alpha with the row number in the lowest byte: row 5 is 0xff000005.
        for (int y = 0; y < 16; ++y) std::fill_n(drawn.Row(y), 24, 0xff000000 + y);
        picture = drawn.ToPng();
    }
    std::optional<std::string> Read(const std::string& path) override {
        if (path == "Panel.slice") return slice;
        return Has(path) ? std::optional(picture) : std::nullopt;
    }
    bool Has(const std::string& path) override { return path == "Panel.png" || path == "Other.png"; }
};

// Any bytes describe a picture that can be stretched to any size, or are a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const auto folder = std::make_shared<Folder>();
    Background::SetThreaded(false);
    // Has to come before the read, which is given this folder as its source.
    folder->slice.assign(reinterpret_cast<const char*>(data), size);
    try {
        const auto sprite = std::static_pointer_cast<Sprite>(
            AssetKinds::Find(typeid(Sprite))->read({"Panel", ".png", folder->picture, folder}));
        for (int side : {1, 7, 100}) {
            const SpriteBorder border = sprite->BorderIn(side, side);
            Expect(std::min({border.left, border.bottom, border.right, border.top}) >= 0);
            // Opposite borders share the side: at side 1, a left border of 1 leaves 0 for the
            // right.
            Expect(border.left + border.right <= side && border.bottom + border.top <= side);
        }
    } catch (const FatalError&) {
    }
    return 0;
}
