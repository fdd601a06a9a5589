#pragma once
#include "engine/scene/LayoutFile.h"
#include "shop/window/ShopItemListDialog.h"

namespace Game {

// What the shop opens on every screen, out of a point of the world. It stands beside the screen's HomePlayerInfoHeader.
class ShopWindows : public Component {
public:
    FIELDS(Component, _shopBuyDialogPrefab, _shopBuyConfirmDialogFrame, _shopBuyConfirmDialogFrameLimit,
        _shopBuyConfirmDialogResult)

    static bool AreStonesSold();
    void OpenShop(Vector2 openPos, ShopItemListDialog::Mode mode);
    void TellOfTooFewStones(Vector2 shopPos); // and offers some, if they are sold
    void OfferRoom(Vector2 openPos);          // for more units
    void TellOfTooManyUnits(Vector2 openPos);
    static void PlayVoice(int typeId, int variationId);

private:
    Ref<HomePlayerInfoHeader> Header() const;
    void ExtendBox();
    Routine RequestExtension();

    Shared<Template> _shopBuyDialogPrefab, _shopBuyConfirmDialogFrame, _shopBuyConfirmDialogFrameLimit,
        _shopBuyConfirmDialogResult;
};

} // namespace Game
