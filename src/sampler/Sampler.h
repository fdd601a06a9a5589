#pragma once
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "engine/sound/SoundSource.h"

// The scene "Sampler" shows every common part of the look at once. Look at it after a change to one of them.
class Sampler : public Component {
public:
    FIELDS(Component, _icon, _icons, _gauge, _choice)
    MESSAGES(Component, OnSwitch)

    void OnBegin() override;
    void OnSwitch(bool) { _choice->Play(); }

private:
    void MakeIcon(int number);

    Shared<Template> _icon;
    Ref<SceneObject> _icons; // the list that 500 of them go into
    Ref<Image> _gauge;       // fills and empties
    Ref<SoundSource> _choice;
};
