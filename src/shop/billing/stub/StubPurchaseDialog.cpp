/*
 * Asks in a dialog whether a product is to be bought, and hands the button pressed to the action
 * given to Show. OnCreated has to find the parts before Show can fill them in. The canvas that
 * holds such dialogs is made by the first Get and destroyed when its last dialog has gone, so a
 * later Get makes a new one.
 */
#include "shop/billing/stub/StubPurchaseDialog.h"
#include "engine/ui/StepAside.h"
#include "framework/util/Util.h"

namespace Kesh::Billing {
CLASS(StubPurchaseDialog)
CLASS(StubDialogCanvas)

Ref<StubPurchaseDialog> StubPurchaseDialog::MakeDialog() {
    return Util::ResourceInstantiate<StubPurchaseDialog>("KeshBillingStubPurchaseDialog");
}

void StubPurchaseDialog::OnCreated() {
    dialog = Util::GetComponent<Dialog>(Object());
    messageText = Util::FindAndGetComponent<Text>(Object(), "MessageText");
    btnYes = Util::FindAndGetComponent<Button>(Object(), "BtnYes");
    btnNo = Util::FindAndGetComponent<Button>(Object(), "BtnNo");
    btnYes->onClick += {this, &StubPurchaseDialog::OnClickBtnYes};
    btnNo->onClick += {this, &StubPurchaseDialog::OnClickBtnNo};
}

void StubPurchaseDialog::Show(
    Ref<DialogParent> dlgparent, const std::string& product_id, Action<ButtonType> endaction) {
    messageText->text = Format("\"{0}\"\nを購入しますか?", product_id);
    endAction = std::move(endaction);
    dialog->Show(dlgparent);
}

void StubPurchaseDialog::OnDialogShowAnimationStart() {
    StepAside(*Object(), {btnYes->Object(), btnNo->Object()});
}

// The action is taken out of the field before it runs, so one answer uses it up. It runs before
// the dialog is told to hide.
void StubPurchaseDialog::Answer(ButtonType button) {
    std::exchange(endAction, nullptr)(button);
    HideAndDestroy();
}

// Forgetting the action first means that a dialog closed from outside reports neither Yes nor No.
void StubPurchaseDialog::HideAndDestroy() {
    endAction = nullptr;
    dialog->HideAndDestroy();
}

Ref<StubDialogCanvas> StubDialogCanvas::Get() {
    if (!*instance) instance = Util::ResourceInstantiate<StubDialogCanvas>("KeshBillingStubDialogCanvas");
    return *instance;
}

void StubDialogCanvas::OnCreated() {
    Object()->Persist();
    _dialogParent = Util::FindAndGetComponent<DialogParent>(Object(), "DialogParent");
    _dialogParent->onDialogRemoved += {this, &StubDialogCanvas::OnDialogRemoved};
}

// With two dialogs open, the removal of the first leaves a count of 1 and the canvas stays.
// Clearing the instance lets the next Get build another.
void StubDialogCanvas::OnDialogRemoved(Ref<DialogParent> parent, Ref<Dialog>) {
    if (parent->dialogCount() > 0) return;
    Object()->Destroy();
    instance = nullptr;
}

} // namespace Kesh::Billing
