#pragma once
#include "engine/core/PerRun.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "framework/dialog/DialogParent.h"

namespace Kesh::Billing {

// The development store's question before a purchase.
class StubPurchaseDialog : public Component {
public:
    MESSAGES(Component, OnDialogShowAnimationStart)
    enum class ButtonType : int { Yes, No };

    static Ref<StubPurchaseDialog> MakeDialog();
    void Show(Ref<DialogParent> dlgparent, const std::string& product_id, Action<ButtonType> endaction);
    void HideAndDestroy(); // without an answer
    void OnClickBtnYes() { Answer(ButtonType::Yes); }
    void OnClickBtnNo() { Answer(ButtonType::No); }

    void OnCreated() override;
    void OnDialogShowAnimationStart(); // slides to where it stands then

private:
    void Answer(ButtonType button);

    Action<ButtonType> endAction;
    Ref<Dialog> dialog;
    Ref<Button> btnYes, btnNo;
    Ref<Text> messageText;
};

// Where it is shown. The canvas goes with its last dialog.
class StubDialogCanvas : public Component {
public:
    static Ref<StubDialogCanvas> Get();
    const Ref<DialogParent>& dialogParent() const { return _dialogParent; }
    void OnDialogRemoved(Ref<DialogParent> parent, Ref<Dialog> dialog);

    void OnCreated() override;

private:
    static inline PerRun<Ref<StubDialogCanvas>> instance;
    Ref<DialogParent> _dialogParent;
};

} // namespace Kesh::Billing
