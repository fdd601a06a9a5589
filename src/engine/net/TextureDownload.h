#pragma once
#include "engine/draw/Texture.h"
#include "engine/net/Download.h"

// A PNG or JPEG picture from the network.
class TextureDownload : public Download<Texture> {
public:
    explicit TextureDownload(std::string url)
        : Download(std::move(url), [](std::string body) { return std::make_shared<Texture>(Picture::Read(body)); }) {}
};
