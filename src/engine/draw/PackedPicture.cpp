/*
 * Keeps the bytes of a picture file and, when its description names another picture under "over",
 * the bytes of that one too. Nothing is decoded before Read, which copies the listed places onto a
 * newly decoded lower picture.
 */
#include "engine/draw/PackedPicture.h"
#include "engine/core/Report.h"

#include <algorithm>

PackedPicture::PackedPicture(const AssetFile& file, Value description) : _bytes(file.bytes) {
    const Value over = description.Find("over");
    if (over.IsNone()) return;
    // It is looked for in the same folder: for "faces/smile" and "calm" this is "faces/calm" with
    // the same ending. Without a slash, npos + 1 is 0 and the folder is empty.
    const std::string below = file.name.substr(0, file.name.rfind('/') + 1) + over.Text() + file.ending;
    auto bytes = file.source->Read(below);
    if (!bytes) throw FatalError("there is no " + below + " below it");
    _below = std::move(*bytes);
    for (Value place : description.Find("places")) {
        const auto part = [&](size_t index) {
            // What is below 0 becomes -1, which Read refuses, and the upper limit keeps x + width
            // far from an overflow.
            return int(std::clamp<int64_t>(place.At(index).Integer(), -1, Picture::largestSide));
        };
        _places.push_back({part(0), part(1), part(2), part(3), part(4)});
    }
}

Shared<Picture> PackedPicture::Read() const {
    const auto own = Picture::Read(_bytes);
    if (_below.empty()) return own;
    const auto picture = Picture::Read(_below);
    for (const auto& [x, y, width, height, row] : _places) {
        const bool isInside = std::min({x, y, width, height, row}) >= 0 && x + width <= picture->Width() &&
                              y + height <= picture->Height() && width <= own->Width() && row + height <= own->Height();
        if (!isInside) throw FatalError("a place outside of the picture");
        for (int i = 0; i < height; ++i) std::copy_n(own->Row(row + i), width, picture->Row(y + i) + x);
    }
    picture->Changed();
    return picture;
}
