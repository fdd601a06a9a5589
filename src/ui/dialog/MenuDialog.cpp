/*
 * Runs a window with two buttons from its template to its end. MakeDialog places it and OnCreated
 * finds its parts by name; the owner then sets the action and calls OpenDialog. The buttons get
 * their clicks only when the growth has ended, and CloseDialog shrinks and destroys the window.
 */
#include "ui/dialog/MenuDialog.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/ui/StepAside.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(MenuDialog)

Ref<MenuDialog> MenuDialog::MakeDialog(const Ref<SceneObject>& obj, const Ref<SceneObject>& parent) {
    if (parent) {
        Util::AddChildKeepLocalParam(parent, obj);
        obj->SetLayerOfAll(parent->Layer());
    }
    obj->SetActive(true);
    return obj->GetOrAdd<MenuDialog>();
}

void MenuDialog::OnCreated() {
    panel = Util::Find(Object(), "MenuDialogWindow");
    buttonOk = Util::FindAndGetComponent<PushAnimationButtonBase>(Object(), "ButtonOk");
    buttonNo = Util::FindAndGetComponent<PushAnimationButtonBase>(Object(), "ButtonNo");
    Util::FindAndGetComponent<Image>(Object(), "TouchBlocker")->takesTouches = true;
}

void MenuDialog::OpenDialog() {
    // Before Zoom sets the scale to 0, while the buttons still have their size.
    StepAside(*panel, {buttonOk->Object(), buttonNo->Object()});
    Zoom(0, 1, open_duration).OnComplete({this, &MenuDialog::OnStart});
}

void MenuDialog::OnStart() {
    buttonOk->onClickAction = {this, [this] { action(1); }};
    buttonNo->onClickAction = {this, [this] { action(0); }};
}

void MenuDialog::CloseDialog() {
    // Dropped first, so that a tap during the shrink doesn't reach the owner.
    action = nullptr;
    Zoom(1, 0, close_duration).OnComplete({this, [this] { Object()->Destroy(); }});
}

Tween MenuDialog::Zoom(float from, float to, float seconds) {
    // A close during the growth thus keeps OnStart from being called.
    _zoom.Kill();
    panel->GetOrAdd<CanvasGroup>()->alpha = from;
    panel->SetScale({from, from, 1});
    Tween::Alpha(panel->Get<CanvasGroup>(), to, seconds);
    return _zoom = Tween::Scale(panel, to, seconds);
}

} // namespace Game
