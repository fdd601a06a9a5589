#pragma once
#include "framework/animation/ShowHideAnim.h"

namespace Kesh {

class DialogParent;

// A window on a stack. All components of its object hear of what happens to it, by the messages OnDialogAdded,
// OnDialogShowAnimationStart and -End, OnDialogHideAnimationStart and -End, and OnDialogRemoved, with the object.
class Dialog : public Component {
public:
    FIELDS(Component, backgroundGrayOut, foregroundGrayOutInAnimation)
    bool backgroundGrayOut = true;            // nothing behind it can be touched
    bool foregroundGrayOutInAnimation = true; // nor the dialog itself while it comes and goes

    Ref<DialogParent> dialogParent;
    bool destroyReserved = false; // by the running hide

    void Show(Ref<DialogParent> dlgparent);
    void Hide(bool destroy);
    void HideAndDestroy() { Hide(true); }
    Ref<ShowHideAnim> showHideAnim(); // a slide when the object has none
    void Send(std::string_view message);

private:
    void OnHidden();
};

} // namespace Kesh
