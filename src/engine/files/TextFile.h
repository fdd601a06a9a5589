#pragma once
#include "engine/files/Asset.h"

// A text, or any bytes, as they stand in the file.
class TextFile : public Asset {
public:
    std::string text;
};
