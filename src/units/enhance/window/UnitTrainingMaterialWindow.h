#pragma once
#include "engine/scene/LayoutFile.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// The places for all that makes a unit stronger. A tap anywhere opens the choice.
class UnitTrainingMaterialWindow : public Component {
public:
    FIELDS(Component, _captionFrame, _materialButtonList, _unitIconTemplate, _itemIconTemplate)

    Action<> _materialTapCallback;
    Action<const Ref<UnitIcon>&> _unitIconLongTapCallback;

    void SetMaterialList(const std::vector<int64_t>& userCharaIdList, const std::vector<int>& itemIdList = {});
    void ClearMaterialList();
    void OnBegin() override;

private:
    Ref<SceneObject> NextSlot() const;

    Ref<PushZoomButton> _captionFrame; // over all places while they are free
    std::vector<Ref<PushZoomButton>> _materialButtonList;
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
    std::vector<Ref<SceneObject>> _icons;
};

} // namespace Game
