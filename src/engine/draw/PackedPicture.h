#pragma once
#include "engine/data/Value.h"
#include "engine/draw/Picture.h"
#include "engine/files/Asset.h"

// The file of a picture. When its description says "over" which one beside it, as a face in another mood does, it has
// only the places that differ from that.
class PackedPicture {
public:
    PackedPicture(const AssetFile& file, Value description);
    Shared<Picture> Read() const;

private:
    struct Place {
        int x, y, width, height;
        int row; // of the file, where it begins
    };
    std::string _bytes, _below;
    std::vector<Place> _places;
};
