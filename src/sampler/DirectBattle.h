#pragma once
#include "engine/scene/SceneObject.h"

// ./play --battle quest: straight into a battle. It logs in, asks the server for an opponent, and hands over.
class DirectBattle : public Component {
public:
    static bool IsWanted();

    void OnBegin() override;

private:
    Routine Enter();
    Routine TakeFirstUnits();
    Routine EnterQuest();
    Routine EnterMatch();
};
