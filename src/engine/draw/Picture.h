#pragma once
#include "engine/core/Shared.h"

#include <cstdint>
#include <cstdlib>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// How far the edges of a 9-sliced picture reach in: they keep their size, what lies between is stretched.
struct SpriteBorder {
    int left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const SpriteBorder&) const = default;
    bool IsNone() const { return *this == SpriteBorder(); }
};

// Premultiplied pixels, one uint32 each (blue in the lowest byte, alpha in the highest). A border of one transparent
// pixel lies around them: it gives turned pictures smooth edges.
class Picture {
public:
    static constexpr int largestSide = 8192;

    Picture(int width, int height);                      // transparent
    static Shared<Picture> Read(std::string_view bytes); // PNG, JPEG or WebP; a FatalError when they are damaged
    std::string ToPng() const;

    // The picture in another size, at the best quality. The last sizes that it was asked for are kept, and all that are
    // still in use. A 9-sliced one is given both borders, so that no part shines into the next one.
    static Shared<const Picture> InSize(const Shared<const Picture>& picture, int width, int height,
        const SpriteBorder& from = {}, const SpriteBorder& to = {});
    // The same without holding up a frame: none as long as it is being made in the background. The frame is drawn anew
    // when it is there.
    static Shared<const Picture> InSizeSoon(const Shared<const Picture>& picture, int width, int height,
        const SpriteBorder& from = {}, const SpriteBorder& to = {});

    static inline bool makeAtOnce = false; // nothing soon: there will be no other frame

    int Width() const { return _width; }
    int Height() const { return _height; }
    uint32_t* Row(int y) { return &_pixels[size_t(y + 1) * Stride() + 1]; } // counted from the top
    const uint32_t* Row(int y) const { return &_pixels[size_t(y + 1) * Stride() + 1]; }
    int Stride() const { return _width + 2; } // from a row to the next one
    bool IsOpaque() const { return _isOpaque; }

    // To be called after pixels were written: until then the old ones may be shown.
    void Changed();
    // This is a smaller version: a larger one is made from the whole picture, which `read` gives.
    void SetWhole(std::function<Shared<const Picture>()> read) { _readWhole = std::move(read); }
    // A version of a quarter of its width, from which larger ones can be had; itself when it is small already, or was
    // never made smaller.
    static Shared<Picture> Resting(const Shared<Picture>& picture);
    // Nothing writes to it any more, so other threads may read the pixels. All that come out of files are frozen.
    void Freeze() { _isFrozen = true; }
    uint64_t Version() const { return _version; } // another one for every picture and every change

private:
    int _width, _height;
    bool _isOpaque = false, _isFrozen = false;
    uint64_t _version;
    std::unique_ptr<uint32_t[], decltype(&std::free)> _pixels;
    std::function<Shared<const Picture>()> _readWhole;
    mutable Shared<const Picture> _whole; // a small one, after somebody needed it

    struct OtherSize {
        int width, height;
        Shared<const Picture> picture; // none while it is being made in the background
        std::weak_ptr<const Picture> shown{};
        bool isLent = false; // it is large, and lives only as long as somebody shows it

        Shared<const Picture> Take();
    };
    static Shared<const Picture> Whole(const Picture& picture);
    static Shared<const Picture> Make(
        const Picture& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to);
    static OtherSize* Find(const Picture& picture, int width, int height);
    static void AddSize(const Picture& picture, OtherSize size);
    mutable std::vector<OtherSize> _otherSizes; // the latest one last
    mutable uint64_t _versionOfSizes = 0;
};
