/*
 * Makes notices from templates and runs the one with a single button. For that one, MakeDialog
 * comes first, then SetDialog and OpenDialog; its button is connected when the growth ends, and a
 * click passes 1 to the action. CloseDialog shrinks and destroys the window. MakeDialog2 instead
 * returns a confirm dialog, which has its own way of opening and answering.
 */
#include "ui/dialog/MessageDialog.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/ui/Button.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(MessageDialog)
CLASS(DialogBase)

Ref<CommonConfirmDialog> MessageDialog::MakeDialog2(const Ref<SceneObject>& parent) {
    auto object = Util::ResourceInstantiate<SceneObject>("UI/Dialog/TitleCommonConfirmDialog");
    Util::AddChildIdentity(parent, object);
    auto dialog = Util::GetComponent<CommonConfirmDialog>(object);
    dialog->SetEnabled(true);
    return dialog;
}

Ref<MessageDialog> DialogBase::MakeDialog(const Ref<SceneObject>& parent) {
    auto object = Util::ResourceInstantiate<SceneObject>("UI/Dialog/MessageDialog");
    if (parent) Util::AddChildKeepLocalParam(parent, object);
    return Util::AddComponentIfNotExist<MessageDialog>(object);
}

Ref<MessageDialog> MessageDialog::MakeDialog(const Ref<SceneObject>& parent) {
    auto dialog = DialogBase::MakeDialog(parent);
    dialog->Object()->SetActive(true);
    return dialog;
}

void MessageDialog::OnCreated() {
    panel = Util::Find(Object(), "Panel");
}

void MessageDialog::SetDialog(
    const std::string& title, const std::string& message, const std::string& button, Action<int> action) {
    // The name may be a path: "ButtonOk/Text" is the label inside the button.
    auto set = [this](const char* name, const std::string& text) {
        Util::FindAndGetComponent<Text>(Object(), name)->text = text;
    };
    set("Title", title);
    set("Message", message);
    set("ButtonOk/Text", button);
    this->action = std::move(action);
}

void MessageDialog::OpenDialog() {
    // Zoom is given only the end values, so the start must be set here.
    panel->SetScale({0, 0, 0});
    panel->GetOrAdd<CanvasGroup>()->alpha = 0;
    Zoom(1, open_duration).OnComplete({this, &MessageDialog::OnStart});
}

void MessageDialog::CloseDialog() {
    // Clicks during the shrink no longer reach the owner. DialogBase overrides this to keep the
    // action.
    action = nullptr;
    Shrink();
}

void MessageDialog::Shrink() {
    Zoom(0, close_duration).OnComplete({Object(), &SceneObject::Destroy});
}

Tween MessageDialog::Zoom(float scale, float seconds) {
    Tween::Alpha(panel->GetOrAdd<CanvasGroup>(), scale, seconds);
    return Tween::Scale(panel, scale, seconds);
}

void MessageDialog::OnStart() {
    // This adds a listener and none is taken away, so a window is to be opened only once.
    Util::FindAndGetComponent<Button>(Object(), "ButtonOk")->onClick += {this, &MessageDialog::OnClick};
}

} // namespace Game
