#pragma once
#include "engine/data/Value.h"
#include "engine/files/Asset.h"
#include "engine/motion/Ease.h"

#include <array>

class SceneObject;
class Sprite;

// What an object and those below it do over some time. NAME.clip; docs/content.md tells how to write one.
class AnimationClip : public Asset {
public:
    enum class Property : uint8_t { at, turn, scale, size, color, alpha, sprite, active };
    struct Key {
        float time = 0;
        Ease ease = Ease::sineInOut; // on the way to this key
        std::array<float, 4> value{};
        Shared<Sprite> sprite;
    };
    struct Track {
        std::string path; // of the object, below the one that plays the clip
        Property property;
        std::vector<Key> keys; // at least one

        void Apply(SceneObject& object, float time) const;
    };
    struct Call { // of a method on the object that plays the clip
        float time = 0;
        std::string method;
        std::optional<std::string> text;
    };

    float length = 0; // in seconds; longer than nothing when there are keys or calls at different times
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Call> calls;

    static Shared<AnimationClip> Read(std::string name, Value from, const Shared<AssetSource>& source);
    std::string_view ShortName() const { return std::string_view(name).substr(name.rfind('/') + 1); }
};
