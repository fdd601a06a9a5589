#include "framework/dialog/DialogParent.h"
#include "framework/util/Util.h"

namespace Kesh {
CLASS(DialogParent)

int DialogParent::IndexOfDialog(const Ref<Dialog>& dialog) const {
    auto found = std::ranges::find(dialogEntryList, dialog, &DialogEntry::dialog);
    return found == dialogEntryList.end() ? -1 : int(found - dialogEntryList.begin());
}

Ref<Dialog> DialogParent::GetAt(int index) const {
    Log::Assert(index >= 0 && index < dialogCount());
    return GetDialogEntryAt(index).dialog;
}

void DialogParent::AddDialog(Ref<Dialog> dialog) {
    if (IndexOfDialog(dialog) >= 0) return;
    if (dialog->dialogParent) dialog->dialogParent->RemoveDialog(dialog);
    dialog->dialogParent = this;
    auto container = DialogContainer::MakeDialogContainer(Object());
    container->SetDialog(dialog);
    dialogEntryList.push_back({dialog, container});
    dialog->Send("OnDialogAdded");
    onDialogAdded(this, dialog);
}

void DialogParent::RemoveDialog(Ref<Dialog> dialog) {
    const int index = IndexOfDialog(dialog);
    if (index < 0) return Log::Warning("ダイアログ dialog:{0} は管理されていません。", dialog->Object()->Name());
    auto container = GetDialogEntryAt(index).container;
    if (dialog) dialog->dialogParent = nullptr;
    container->SetDialog(nullptr);
    dialogEntryList.erase(dialogEntryList.begin() + index);
    container->Object()->Destroy();
    if (dialog) dialog->Send("OnDialogRemoved");
    onDialogRemoved(this, dialog);
}

void DialogParent::Clear() {
    while (!dialogEntryList.empty()) RemoveDialog(dialogEntryList.front().dialog);
}

void DialogParent::SetDialogParentRectTransformParam(const Ref<SceneObject>& r) {
    r->SetPivot({0.5f, 0.5f});
    r->FillParent();
    r->SetAngles({});
}

} // namespace Kesh
