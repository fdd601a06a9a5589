#pragma once
#include "engine/files/AssetFields.h"
#include "ui/button/PushZoomButton.h"
#include "units/records/UnitIconStatus.h"

namespace Game {

// A unit in lists and among rewards. The screen has its small picture among its assets.
//
//     icon->SetStatus(unit);
//     icon->InitIcon();
class UnitIcon : public Component {
public:
    FIELDS(Component, _attributeIcon, _rarityIcon, _frameImage, _faceImage, _colours, _rarities, _frames)

    void SetStatus(const UserCharacterCardData& userChara) { _status.SetStatus(userChara); }
    void InitIcon();
    void DisableIconTap();

private:
    Ref<Image> _attributeIcon, _rarityIcon, _frameImage, _faceImage;
    std::vector<Shared<Sprite>> _colours, _rarities, _frames; // from red and from N on
    UnitIconStatus _status;
};

} // namespace Game
