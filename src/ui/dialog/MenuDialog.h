#pragma once
#include "engine/motion/Tween.h"
#include "ui/button/PushAnimationButtonBase.h"

namespace Game {

// A window with two buttons that grows and shrinks where it stands. It says which one was pressed, and its owner closes
// it.
class MenuDialog : public Component {
public:
    static Ref<MenuDialog> MakeDialog(const Ref<SceneObject>& obj, const Ref<SceneObject>& parent);
    void OpenDialog();
    void CloseDialog(); // and destroys it
    Action<int> action; // 1 for OK, 0 for No

    float open_duration = 0.2f, close_duration = 0.2f;

    void OnCreated() override;

private:
    void OnStart(); // it has grown: the buttons answer
    Tween Zoom(float from, float to, float seconds);

    Ref<SceneObject> panel;
    Ref<PushAnimationButtonBase> buttonOk, buttonNo;
    Tween _zoom;
};

} // namespace Game
