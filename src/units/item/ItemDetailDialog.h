#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {

// What a thing is, and how many of it the player has.
class ItemDetailDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _buttonClose, _itemDetailElement, _itemListContentTemplate)

    void SetItem(int itemIconId, const std::string& itemName); // empty: that of the item
    void OnBegin() override;

private:
    Ref<PushZoomButton> _buttonClose;
    Ref<SceneObject> _itemDetailElement; // where the row stands
    Shared<Template> _itemListContentTemplate;
};

} // namespace Game
