#pragma once
#include "engine/draw/Picture.h"

#include <map>

// The red lines that cross a column of a picture: how many there are of each thickness.
inline std::map<int, int> RedLines(const Picture& picture, int column) {
    std::map<int, int> lines;
    for (int y = 0, thickness = 0; y < picture.Height(); ++y) {
        const bool isRed = picture.Row(y)[column] == 0xffff0000;
        if (!isRed && thickness > 0) ++lines[thickness];
        thickness = isRed ? thickness + 1 : 0;
    }
    return lines;
}
