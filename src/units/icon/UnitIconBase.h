#pragma once
#include "app/media/GameResourceHelper.h"
#include "engine/draw/Image.h"
#include "server/records/units/SortType.h"
#include "server/records/units/UnitIconStatus.h"
#include "ui/dialog/TouchBlocker.h"

namespace Game {

// What all icons of units have: the values of the unit, its face in the frame of its rarity, and its marks. The screen
// has the picture among its assets.
class UnitIconBase : public Component {
public:
    FIELDS(Component, _attributeIcon, _rarityIcon, _frameImage, _frameBgImage, _faceImage, _frameSpriteN, _frameSpriteR,
        _frameSpriteSR, _frameSpriteSSR, _frameSpriteUR, _frameBgSpriteN, _frameBgSpriteR, _frameBgSpriteSR,
        _frameBgSpriteSSR, _frameBgSpriteUR)

    enum class IconType : int { // its part in a deck
        SUPPORTER = -1,
        EMPTY,
        NORMAL,
        MEMBER,
        LEADER,
        SELECTED_MEMBER,
        SELECTED_LEADER,
        MEMBER_COST_OVER,
        COST_OVER,
        SAME_NAME
    };
    enum class ProtectionTag : int { // why it can't be chosen
        NONE,
        DECK_IN,
        FAVORITE,
        PROTECT,
        SAME_CARD,
        LV_MAX,
        SKILL_MAX,
        EVOLUTION_DISABLE,
        MATERIAL_MAX
    };

    UnitIconStatus Status;
    IconType Type = IconType::EMPTY;
    ProtectionTag protectionTag = ProtectionTag::NONE;
    int iconIdx = 0; // its place in a list or deck

    virtual void RefreshStatus() {}               // shows the values anew
    void OpenUnitDetail(Action<> closedCallback); // all about the unit, over the current screen
    void ShowUnitDetail(Action<> closedCallback); // without the sound of a decision
    const Shared<Sprite>& GetFrameSprite(RARITY rarity) const;
    const Shared<Sprite>& GetFrameBgSprite(RARITY rarity) const;

    // By the first value, then by the next one where that is equal. `order`: ascending.
    template <class Icon> // a handle to anything with a Status
    static void SortByStatusTypeList(
        std::vector<Icon>& iconList, bool order, const std::vector<SortType>& sortTypeList) {
        std::ranges::sort(iconList, [&](const Icon& a, const Icon& b) {
            const int result = CompareByStatusTypeList(a->Status, b->Status, sortTypeList);
            return order ? result < 0 : result > 0;
        });
    }
    static int CompareByStatusTypeList( // negative when the first one comes first in an ascending list
        const UnitIconStatus& a, const UnitIconStatus& b, const std::vector<SortType>& sortTypeList);

protected:
    const MasterCharacterCardData* ShowUnit(CHARA_SIZE size); // null for a unit that nobody knows

    Ref<Image> _attributeIcon, _rarityIcon, _frameImage, _frameBgImage, _faceImage;

private:
    Ref<TouchBlocker> _detailBlocker; // keeps touches from the screen while the detail is open
    Shared<Sprite> _frameSpriteN, _frameSpriteR, _frameSpriteSR, _frameSpriteSSR, _frameSpriteUR;
    Shared<Sprite> _frameBgSpriteN, _frameBgSpriteR, _frameBgSpriteSR, _frameBgSpriteSSR, _frameBgSpriteUR;
};

} // namespace Game
