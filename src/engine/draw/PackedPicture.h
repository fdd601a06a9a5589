#pragma once
#include "engine/data/Value.h"
#include "engine/draw/Picture.h"
#include "engine/files/Asset.h"

// The file of a picture. A face in another mood is stored as the places that differ from another picture: its
// description names that one as "over".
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
