#pragma once
#include "engine/story/StoryPlayer.h"

// ./play --story 1000111: tells any story out of the packed downloads, without a login.
class SampleStory : public Component {
public:
    FIELDS(Component, _player)
    static bool IsWanted();

    void OnBegin() override;

private:
    Routine Tell();

    Ref<StoryPlayer> _player;
};
