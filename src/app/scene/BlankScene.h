#pragma once
#include "engine/scene/Component.h"

class Animator;

// The splash, with which the game begins. The title is read meanwhile.
class BlankScene : public Component {
public:
    FIELDS(Component, animator)

    void OnBegin() override;

private:
    Routine OpenTitle();
    Ref<Animator> animator;
};
