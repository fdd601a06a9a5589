#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/player/ItemTypeDataResponse.h"
#include "ui/button/PushZoomButton.h"

class Atlas;

namespace Game {

// The icon of anything that a player owns, gets or spends, but units.
//
//     icon->InitIcon(reward.item_type, reward.item_id, reward.item_num);
//     icon->SetDefaultTapItemDetail();
class ItemIcon : public Component {
public:
    FIELDS(Component, _frameImage, _faceImage, _underStatusNumTMP, _underTypeNameTMP, _itemDetailDialogTemplate)

    enum class EXTRA_ICON : int { GOLD = 3, USER_TITLE = 4, STAMP_CARD = 5, MAGIC_STONE = 9 }; // beside those of items

    void InitIcon(ITEM_TYPE itemType, int itemId, int itemNum); // a negative number: without one
    void InitIconOld(int iconId, int itemNum);
    void SetItemNum(int itemNum);
    void SetNeedItemNum(int nowNum, int needNum); // red while the player has too few
    void SetUnderTypeName(bool isEnable);         // without a number
    void SetFrame(bool isEnable);

    // ---- touches. Without a name the detail takes that of the item.
    void SetDefaultTapItemDetail(const std::string& itemName = "");
    void SetDefaultLongTapItemDetail(const std::string& itemName = "");
    void DisableIconTap();
    void DisableIconLongTap();

    static Routine LoadItemIconAtlas(bool forceLoad); // or only when it is missing; an icon waits for the first one
    static Shared<Sprite> GetItemSprite(int iconId);  // none before that

protected:
    Ref<Image> _faceImage;

private:
    void SetItemIcon();
    void ShowBelow(const std::string& count, bool hasTypeName);
    Routine WaitForAtlas();
    void OpenItemDetailDialog(const std::string& itemName);
    Ref<PushZoomButton> Button() const { return Object()->Get<PushZoomButton>(); }

    Ref<Image> _frameImage;
    Ref<Text> _underStatusNumTMP;
    Ref<Text> _underTypeNameTMP; // in the place of the number; may be missing
    Shared<Template> _itemDetailDialogTemplate;
    ITEM_TYPE _itemType{};
    int _itemId = 0, _iconId = 0;

    static inline PerRun<Shared<Atlas>> _itemIconAtlas;
    static inline PerRun<bool> _isIconLoading;
};

} // namespace Game
