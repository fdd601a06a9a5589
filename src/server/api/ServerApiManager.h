#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

namespace Game {

// The one client of the game server. Its object carries the stores of the player's and of the master data too.
class ServerApiManager : public Component {
public:
    static Ref<ServerApiManager> Get();

    void OnCreated() override { _instance = Ref<ServerApiManager>(this); }

private:
    static inline PerRun<Ref<ServerApiManager>> _instance;
};

} // namespace Game
