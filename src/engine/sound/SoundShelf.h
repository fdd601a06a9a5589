#pragma once
#include "engine/files/AssetFields.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundClip.h"

// Sounds that code asks for by name when its scene opens. They are read with the scene, so that it need not wait.
class SoundShelf : public Component {
public:
    FIELDS(Component, sounds)
    std::vector<Shared<SoundClip>> sounds;
};
