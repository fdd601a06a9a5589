#pragma once
#include "engine/core/Report.h"
#include "engine/data/Value.h"
#include "engine/draw/Sprite.h"

SpriteBorder ReadBorder(Value border); // [left, bottom, right, top]; none when it is missing

// Makes an asset; what is wrong with its file is told with the file's name.
template <class Make> Shared<Asset> ReadNamed(const AssetFile& file, Make&& make) {
    try {
        return make();
    } catch (const FatalError& error) {
        throw FatalError(file.name + file.ending + ": " + error.what());
    }
}
