#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "units/icon/UnitIconBase.h"

namespace Game {

// A place in a deck: the card of its unit with its values, or what marks it as free or as the supporter's. The screen
// has the middle-sized picture among its assets.
class UnitDeckIcon : public UnitIconBase {
public:
    FIELDS(UnitIconBase, _costText, _lvNowText, _hpText, _atkText, _iconContent, _overFrameImage, _supporterFrameSprite,
        _emptyFrameSprite, _flashObj)

    // None: a free place, or the one that is kept for the supporter.
    void SetUnit(const Shared<UserCharacterCardData>& userChara, bool isSupporters);
    void RefreshStatus() override;
    void SetFlash(bool isFlash) { _flashObj->SetActive(isFlash); } // another unit can be dropped here
    // A tap, but not on the supporter's place. A unit that is held tells all about itself.
    void SetTapAction(Action<> tapped);
    Action<const Ref<UnitDeckIcon>&, const Ref<UnitDeckIcon>&> onDropAction; // what was dropped, and this one

protected:
    Ref<Text> _hpText, _atkText;

private:
    Ref<Text> _costText, _lvNowText;
    Ref<SceneObject> _iconContent, _flashObj;
    Ref<Image> _overFrameImage;
    Shared<Sprite> _supporterFrameSprite, _emptyFrameSprite;
};

} // namespace Game
