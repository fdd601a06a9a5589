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
    virtual void CloseDialog();

    void OnCreated() override;

protected:
    void Shrink(); // and destroys it
    Ref<SceneObject> panel;

private:
    void OnStart();
    void OnClick() { action(1); }
    Tween Zoom(float scale, float seconds);

    Action<int> action;
    float open_duration = 0.2f, close_duration = 0.2f;
};

// The same for a window that is its own panel. It tells of clicks to its end.
class DialogBase : public MessageDialog {
public:
    static Ref<MessageDialog> MakeDialog(const Ref<SceneObject>& parent); // shown or not, as its template says

    void CloseDialog() override { Shrink(); }
    void OnCreated() override { panel = Object(); }
};

} // namespace Game
