#pragma once
#include "engine/text/Text.h"
#include "server/records/units/SortType.h"
#include "ui/button/PushZoomButton.h"

namespace Game {

// One of the values by which a list can be sorted.
class SortButtonElement : public Component {
public:
    FIELDS(Component, _button, _frameImage, _frameActiveSprite, _frameInactiveSprite, _nameText)

    void SetElement(const std::string& text, SortType typeId, Action<> buttonCallback);
    void SetFocusFromTypeId(SortType typeId); // it is the chosen one

private:
    Ref<PushZoomButton> _button;
    Ref<Image> _frameImage;
    Shared<Sprite> _frameActiveSprite, _frameInactiveSprite;
    Ref<Text> _nameText;
    SortType _typeId = SortType::NONE;
};

} // namespace Game
