#pragma once
#include "engine/scene/LayoutFile.h"
#include "framework/net/WebPictures.h"
#include "shop/window/ShopItemListDialog.h"

namespace Game {

// One article that is on sale.
class ShopListContent : public Component {
public:
    FIELDS(Component, _itemNameText, _itemCaptionText, _buttonBuy, _imageBanner)

    void SetItemContent(int contentId, const std::string& itemName, const std::string& itemCaption);
    const Ref<Image>& imageBanner() const { return _imageBanner; }
    int contentId = 0; // its place in the whole list of articles
    Action<const Ref<ShopListContent>&> buyButtonCallback;

    void OnBegin() override;

private:
    Ref<Text> _itemNameText, _itemCaptionText;
    Ref<PushZoomButton> _buttonBuy;
    Ref<Image> _imageBanner;
};

// What is on sale, as rows.
class ShopListView : public Component {
public:
    FIELDS(Component, _content, _shopListContentPrefab, _NoContent)

    void InitArticleList(const MasterArticleData& articles, Action<const Ref<ShopListContent>&> buyButtonCallback,
        ShopItemListDialog::Mode mode, Kesh::WebPictures& pictures);
    void ClearAllContents();

private:
    Ref<SceneObject> _content, _NoContent;
    Shared<Template> _shopListContentPrefab;
};

} // namespace Game
