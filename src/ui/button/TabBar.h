#pragma once
#include "engine/core/Action.h"
#include "engine/scene/SceneObject.h"

namespace Game {

// Tabs beside each other, one of them open. The object's children are the tabs, from the template "Push/Tab", and count
// from 1. The lists beside them begin at their tops with each change:
//
//     _tabs->onChange = {this, &InformationScene::ShowTab};
//     _tabs->Open(1);
class TabBar : public Component {
public:
    FIELDS(Component, _reopens)

    Action<int> onChange; // this one is open now: fill the page below

    void Open(int tab);
    int OpenTab() const { return _openTab; }

    void OnCreated() override;

private:
    void OnPress(int tab);

    bool _reopens = false; // a tap on the open tab opens it anew
    int _openTab = 0;      // none yet
};

} // namespace Game
