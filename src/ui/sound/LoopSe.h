#pragma once
#include "framework/sound/SoundUtil.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

// A sound that goes on for as long as this lives. In a routine it ends with it, also when the screen goes before.
class LoopSe {
public:
    explicit LoopSe(std::string_view id) : _serial(SoundUISE::PlayLoopSe(id)) {}
    ~LoopSe() { Kesh::SoundUtil::Stop(_serial); }
    LoopSe(const LoopSe&) = delete;
    LoopSe& operator=(const LoopSe&) = delete;

private:
    int _serial;
};

} // namespace Game
