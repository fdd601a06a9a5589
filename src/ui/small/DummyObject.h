#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"

namespace Game {

// A picture with a text, for places that need something small at once.
class DummyObject : public Component {
public:
    static Ref<DummyObject> Create(const Ref<SceneObject>& parent);

    Ref<Image> image;
    Ref<Text> text;
    Ref<Text> SetText(const std::string& str);
    Ref<Image> SetImage(const Shared<Sprite>& spr); // none leaves the one there is

    void OnCreated() override;
};

} // namespace Game
