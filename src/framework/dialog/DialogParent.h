#pragma once
#include "framework/dialog/Dialog.h"
#include "framework/dialog/DialogContainer.h"

namespace Kesh {

// The stack of dialogs on its object, the last one on top.
class DialogParent : public Component {
public:
    struct DialogEntry {
        Ref<Dialog> dialog;
        Ref<DialogContainer> container;
    };
    Event<Ref<DialogParent>, Ref<Dialog>> onDialogAdded, onDialogRemoved;

    void AddDialog(Ref<Dialog> dialog); // takes it off another stack
    void RemoveDialog(Ref<Dialog> dialog);
    void Clear();

    int dialogCount() const { return int(dialogEntryList.size()); }
    int IndexOfDialog(const Ref<Dialog>& dialog) const; // -1: it is not here
    Ref<Dialog> GetAt(int index) const;
    const DialogEntry& GetDialogEntryAt(int index) const { return dialogEntryList.at(size_t(index)); }

    static void SetDialogParentRectTransformParam(const Ref<SceneObject>& r); // it fills its parent

private:
    std::vector<DialogEntry> dialogEntryList;
};

} // namespace Kesh
