#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/LayoutFile.h"
#include "framework/net/WebPictures.h"
#include "server/api/ServerWait.h"
#include "server/masters/MasterArticleList.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

class Text;

namespace Kesh::Billing {
struct Product;
}

namespace Game {
class HomePlayerInfoHeader;
class ShopListContent;
class ShopListView;

// The shop's window, in which articles are bought for money in the platform's store. The player's header opens it.
class ShopItemListDialog : public ZoomDialog<> {
public:
    FIELDS(ZoomWindow, _buttonClose, _buttonWebView, _itemListView, _shopBuyConfirmDialogNoImage,
        _shopBuyConfirmDialogResult, _ageVerificationDialogPrefab, _magicStoneNumTMP, _titleText, _titles)

    using Mode = ARTICLE_TYPE;

    void SetParam(Mode mode);
    Ref<HomePlayerInfoHeader> _infoHeader;
    Action<> _WebViewCallBack; // opens the legal pages

    void HomeInfoHeader_RefreshEndTiming(); // shows how many stones the player has now

    void OnBegin() override;

protected:
    void OnOpened() override { StartRoutine(OpenList()); }

private:
    using Article = MasterArticleList;
    Routine OpenList();
    Routine ReloadArticleList();
    void RefreshArticleList();
    void CommonDialog(const std::string& strTitle, const std::string& strCaption);

    // ---- the way of an article to its buyer
    void OpenShopBuyConfirmDialog(const Ref<ShopListContent>& row);
    Routine RequestGetArticleCorouitine(Article article); // the game server agrees
    void OnRefused(const Article& article, const std::string& code);
    Routine PaymentAgeSaveCorouitine(Article article, int age_type);
    void PurchaseCorouitine(const Article& article); // the store sells it
    void OpenReceiveDialog(const Article& article);
    static void Record(const Kesh::Billing::Product& product);

    Ref<PushZoomButton> _buttonClose, _buttonWebView;
    Ref<ShopListView> _itemListView;
    Shared<Template> _shopBuyConfirmDialogNoImage, _shopBuyConfirmDialogResult, _ageVerificationDialogPrefab;
    Ref<Text> _magicStoneNumTMP, _titleText;
    std::vector<std::string> _titles;    // of each mode
    std::optional<ServerWait> _purchase; // while the game server or the store is asked
    Kesh::WebPictures _dic_imageListCache;
    Shared<MasterArticleData> _articles; // that the rows were made from
    Mode _currentMode = Mode::STONE;
};

} // namespace Game
