#pragma once
#include "engine/files/Asset.h"

// A file that a story names. The game derives it, as it knows where such files lie.
class StoryFile {
public:
    enum class Type { text, texture, sound, object };

    explicit StoryFile(std::string name) : fileName(std::move(name)) {}
    virtual ~StoryFile() = default;
    virtual bool Load() = 0; // at once; false when there is no such file
    virtual void Unload() { asset = nullptr; }

    const std::string fileName;
    Type fileType = Type::object;
    Shared<Asset> asset; // none before it is loaded
};
