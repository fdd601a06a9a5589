#pragma once
#include "engine/scene/SceneObject.h"

#include <any>

// ./play --battle quest, ./play --scene HomeTopScene: straight into a battle or to a screen. It logs in, asks the
// server for what the player would have chosen on the way, and hands over.
class DirectStart : public Component {
public:
    static std::string FirstScene(); // this one, unless another scene is wanted that needs no player

    void OnBegin() override;

private:
    Routine Enter();
    Routine TakeFirstUnits();
    Routine StartQuest();
    Routine EnterQuest();
    Routine EnterMatch();
    Routine WalkThere(std::any& param);
    Routine EnterScreen();
};
