#pragma once
#include "ui/dialog/CommonConfirmDialog.h"

namespace Game {

// A window with a text and one button, which only tells of its click: its owner closes the window.
class MessageDialog : public Component {
public:
    FIELDS(Component, open_duration, close_duration)

    static Ref<MessageDialog> MakeDialog(const Ref<SceneObject>& parent);

    // The notice with two answers, for places that have no template of their own. It is ready to be filled and opened.
    static Ref<CommonConfirmDialog> MakeDialog2(const Ref<SceneObject>& parent);

    void SetDialog(const std::string& title, const std::string& message, const std::string& button, Action<int> action);
    void OpenDialog();
    void CloseDialog();

    void OnCreated() override;

private:
    void OnStart();
    void OnClick() { action(1); }
    Tween Zoom(float scale, float seconds);

    Action<int> action;
    Ref<SceneObject> panel;
    float open_duration = 0.2f, close_duration = 0.2f;
};

} // namespace Game
