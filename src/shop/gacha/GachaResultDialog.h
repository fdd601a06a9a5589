#pragma once
#include "engine/text/Text.h"
#include "shop/gacha/GachaResultIconContainer.h"

namespace Game {
class SellUnitConfirmDialog;

// The units of a draw, in their order. All of them can be sold at once, but for those that are locked or the favourite.
class GachaResultDialog : public Component {
public:
    FIELDS(Component, _touchBlocker, _resultLines, _charaNumText, _buttonAgain, _buttonCancel, _buttonSellAll,
        _gachaResultIconContainerPrefab, _sellUnitConfirmDialogPrefab)

    void SetCharaList(const std::vector<GachaUnit>& drawn);
    void OpenWindow(Action<bool> closedCallback); // true when the player wants to draw again
    void CloseWindow(bool isAgain);

    void OnBegin() override;

private:
    void ShowRoom(); // and who fills it

    // ---- the sale, in GachaResultDialogSale.cpp
    std::vector<int64_t> GetSellCharaIdList() const;
    static int GetCharacterSellMoneyFromList(const std::vector<int64_t>& userCharacterIdList);
    void OpenSellUnitConfirmDialog();
    void RefreshSale(); // some may have been locked meanwhile
    Routine SellCoroutine();

    Ref<TouchBlocker> _touchBlocker;
    std::vector<Ref<SceneObject>> _resultLines; // of four icons
    Ref<Text> _charaNumText;
    Ref<PushZoomButton> _buttonAgain, _buttonCancel, _buttonSellAll;
    Shared<Template> _gachaResultIconContainerPrefab, _sellUnitConfirmDialogPrefab;

    std::vector<int64_t> _gachaCharaIdList;
    Ref<SellUnitConfirmDialog> _sellUnitConfirmDialog; // none when it is closed
    Action<bool> _closedCallback;
};

} // namespace Game
