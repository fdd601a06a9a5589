// A picture in the sizes in which it is shown.
#include "engine/core/Background.h"
#include "engine/draw/Resample.h"
#include "engine/scene/Changes.h"

#include <algorithm>
#include <cmath>
#include <mutex>
#include <utility>

// Find, AddSize and Take need it held. It is not recursive, so InSize lets it go before Make,
// which may lock it again in Whole.
static std::mutex lock; // of the other sizes of all pictures, and of the whole ones

static bool IsLarge(int width, int height) {
    return width * height >= 512 * 512;
}

// A small picture stays in the list. A large one is handed over at the first call and only a weak
// pointer remains, so later calls give the same picture as long as somebody holds it. The result
// is null while the picture is still being made.
Shared<const Picture> Picture::OtherSize::Take() {
    if (isLent) return shown.lock();
    if (!picture || !IsLarge(width, height)) return picture;
    isLent = true;
    shown = picture;
    return std::exchange(picture, nullptr);
}

// Drops what nobody uses any more, but for the latest.
void Picture::AddSize(const Picture& picture, OtherSize size) {
    constexpr size_t kept = 2;
    auto& sizes = picture._otherSizes;
    if (sizes.size() >= kept) {
        const auto end = sizes.end() - (kept - 1);
        // A count of 1 means that only this list holds it. An entry that is lent or still being
        // made has a count of 0 and stays.
        sizes.erase(std::remove_if(sizes.begin(), end, [](auto& old) { return old.picture.use_count() == 1; }), end);
    }
    sizes.push_back(std::move(size));
}

// The pointer is good only while the lock is held and the list is not changed.
Picture::OtherSize* Picture::Find(const Picture& picture, int width, int height) {
    auto& sizes = picture._otherSizes;
    // These sizes were made from pixels that have changed since.
    if (picture._versionOfSizes != picture._version) sizes.clear();
    picture._versionOfSizes = picture._version;
    std::erase_if(sizes, [](auto& size) { return size.isLent && size.shown.expired(); });
    auto found = std::ranges::find_if(
        sizes, [&](const OtherSize& size) { return size.width == width && size.height == height; });
    return found == sizes.end() ? nullptr : &*found;
}

static SpriteBorder Scaled(const SpriteBorder& border, double x, double y) {
    const auto scaled = [](int width, double scale) { return int(std::lround(width * scale)); };
    return {scaled(border.left, x), scaled(border.bottom, y), scaled(border.right, x), scaled(border.top, y)};
}

// A light is shown in many sizes: a small file is read only once for them. In a large window, where this version is
// nearly as large and memory is short, it is read each time.
Shared<const Picture> Picture::Whole(const Picture& picture) {
    std::unique_lock guard(lock);
    if (picture._whole) return picture._whole;
    // Others need not wait while the file is read. Two threads may then both read it, which costs
    // time but does no harm to the result.
    guard.unlock();
    const auto whole = picture._readWhole();
    // Near means less than twice the pixels: a whole of 500 x 400 is near to a version of 400 x
    // 300, as 200000 < 240000.
    const bool isNear = whole->_width * whole->_height < 2 * picture._width * picture._height;
    guard.lock();
    if (!isNear && !IsLarge(whole->_width, whole->_height)) picture._whole = whole;
    return whole;
}

Shared<const Picture> Picture::Make(
    const Picture& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to) {
    const bool isLarger = width > picture._width || height > picture._height;
    if (!isLarger || !picture._readWhole) return Resample(picture, width, height, from, to);
    const auto whole = Whole(picture);
    // The borders are given in pixels of this version: when the whole one is twice as wide, a left
    // border of 10 becomes 20.
    const double x = double(whole->_width) / picture._width, y = double(whole->_height) / picture._height;
    return Resample(*whole, width, height, Scaled(from, x, y), to);
}

Shared<Picture> Picture::Resting(const Shared<Picture>& picture) {
    if (!picture->_readWhole || !IsLarge(picture->_width, picture->_height)) return picture;
    // Rounded up, so that no side becomes 0: 1025 gives 257.
    const auto small = Resample(*picture, (picture->_width + 3) / 4, (picture->_height + 3) / 4, {}, {});
    small->_readWhole = picture->_readWhole;
    small->Freeze();
    return small;
}

Shared<const Picture> Picture::InSize(
    const Shared<const Picture>& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to) {
    width = std::clamp(width, 1, largestSide);
    height = std::clamp(height, 1, largestSide);
    if (width == picture->Width() && height == picture->Height()) return picture;
    std::unique_lock guard(lock);
    if (auto* found = Find(*picture, width, height))
        if (auto ready = found->Take()) return ready;
    guard.unlock();
    Shared<const Picture> made = Make(*picture, width, height, from, to);
    guard.lock();
    // Looked up again, as the list may have changed while the lock was free. An entry that
    // InSizeSoon added without a picture is filled here.
    if (auto* found = Find(*picture, width, height)) {
        if (auto ready = found->Take()) return ready; // another thread was faster
        found->picture = made;
        return made;
    }
    AddSize(*picture, {width, height, made});
    return made;
}

Shared<const Picture> Picture::InSizeSoon(
    const Shared<const Picture>& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to) {
    if (!picture->_isFrozen || !Background::IsThreaded() || Background::IsHere() || makeAtOnce)
        return InSize(picture, width, height, from, to);
    width = std::clamp(width, 1, largestSide);
    height = std::clamp(height, 1, largestSide);
    if (width == picture->Width() && height == picture->Height()) return picture;
    std::lock_guard guard(lock);
    // An entry that has no picture yet gives null, and the work is not begun a second time.
    if (auto* found = Find(*picture, width, height)) return found->Take();
    AddSize(*picture, {width, height, nullptr});
    Background::Share(
        [=, weak = std::weak_ptr(picture)] {
            // The result goes into the entry added above, where a later call finds it. The weak
            // pointer lets the job end early when nobody holds the picture any more.
            if (auto wanted = weak.lock()) InSize(wanted, width, height, from, to);
        },
        [] { Changes::drawing = true; });
    return nullptr;
}
