#pragma once
#include "engine/scene/LayoutFile.h"
#include "units/item/ItemIcon.h"

namespace Game {
class UnitIcon;

// A row of a list of things, with what can be done with it.
class ItemListContent : public Component {
public:
    FIELDS(Component, _itemIconContainer, _itemNameText, _itemCaptionText, _itemNumTMP, _buyButtonContainer, _buttonBuy,
        _numSelectButtonContainer, _buttonNumMinus, _buttonNumPlus, _numSelectText, _receiveButtonContainer,
        _buttonReceive, _useButtonContainer, _buttonUse, _possessionNumContainer, _possessionNumText, _itemIconTemplate,
        _unitIconTemplate)

    enum class BUTTON_MODE : int { NONE, NUM, BUY, PRESENT, USE, POSSESSION };
    using Callback = Action<const Ref<ItemListContent>&>;

    // A negative number is left out. The first one takes name and caption from the item.
    void SetItemContent(int itemIconId, int itemNum, BUTTON_MODE buttonMode);
    void SetItemContent(int contentId, int itemIconId, int itemNum, const std::string& itemName,
        const std::string& itemCaption, BUTTON_MODE buttonMode);
    void SetCharacterContent(
        int contentId, int masterCharaId, int itemNum, const std::string& itemCaption, BUTTON_MODE buttonMode);
    void SetButtonMode(BUTTON_MODE buttonMode);
    void SetSelectedNum(int num, bool isPlus, bool isMinus); // and whether it may grow or shrink
    void SetPossessionNum(int num);
    void SetItemName(const std::string& itemName);

    void SetIconDefaultTap(); // opens the detail
    void DisableIconTap();

    int itemIconId = 0, contentId = 0; // the latter is its place in the list
    Callback buyButtonCallback, numMinusButtonCallback, numPlusButtonCallback, receiveButtonCallback, useButtonCallback;

    void OnBegin() override;

private:
    void ShowIcon(bool isUnit);
    void SetTexts(const std::string& name, const std::string& caption, int itemNum);

    Ref<SceneObject> _itemIconContainer;
    Ref<Text> _itemNameText, _itemCaptionText, _itemNumTMP;
    // A row has those that its list needs.
    Ref<SceneObject> _buyButtonContainer, _numSelectButtonContainer, _receiveButtonContainer, _useButtonContainer,
        _possessionNumContainer;
    Ref<PushZoomButton> _buttonBuy, _buttonNumMinus, _buttonNumPlus, _buttonReceive, _buttonUse;
    Ref<Text> _numSelectText, _possessionNumText;
    Shared<Template> _itemIconTemplate, _unitIconTemplate;
    Ref<ItemIcon> _itemIcon;
    Ref<UnitIcon> _unitIcon;
};

} // namespace Game
