#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

// The application: it stays through all scenes.
class Root : public Component {
public:
    static Ref<Root> Get();

    // After each login, which tells where the assets are. Calls back whether or not they can be used.
    void LoaderInitialize(Action<> end);
    void MoveToTitle();

    void OnCreated() override;

private:
    static inline PerRun<Ref<Root>> instance;
};
