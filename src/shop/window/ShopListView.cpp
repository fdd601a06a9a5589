/*
 * Fills the shop's list with one row for each article of the chosen type that is still on sale. A
 * row's buy button hands the row itself to the callback given with the list, and its contentId
 * leads back to the article.
 */
#include "shop/window/ShopListView.h"
#include "engine/data/Format.h"
#include "engine/text/Text.h"
#include "framework/util/Util.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ShopListContent)
CLASS(ShopListView)

void ShopListContent::SetItemContent(int contentId, const std::string& itemName, const std::string& itemCaption) {
    this->contentId = contentId;
    _itemNameText->text = itemName;
    _itemCaptionText->text = itemCaption;
}

void ShopListContent::OnBegin() {
    // The callback is read at the press, not here, so it may be set after the row is made.
    _buttonBuy->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { buyButtonCallback(this); }});
}

static bool IsOnSale(const MasterArticleList& article) {
    // A limit of 0 means no limit; with a limit of 3, the third purchase takes the article off the
    // list.
    const bool isLeft = article.purchase_num_limit == 0 || article.purchase_num < article.purchase_num_limit;
    return article.deliver_flag != 0 && isLeft;
}

void ShopListView::InitArticleList(const MasterArticleData& articles,
    Action<const Ref<ShopListContent>&> buyButtonCallback, ShopItemListDialog::Mode mode, Kesh::WebPictures& pictures) {
    ClearAllContents();
    bool isEmpty = true;
    int index = -1;
    for (auto& article : articles.articleList) {
        // Skipped articles count too: if the first of three is not on sale, the second gets a row
        // with id 1.
        ++index;
        if (article.charge_article_type != mode || !IsOnSale(article)) continue;
        const auto row = _shopListContentPrefab->Make<ShopListContent>(_content);
        row->SetItemContent(index, Format("{0} : {1:#,0}円", article.charge_article_name, article.portal_point),
            article.charge_article_outline_explanation);
        row->buyButtonCallback = buyButtonCallback;
        StartRoutine(pictures.Show(row->imageBanner(), article.charge_article_image_url));
        isEmpty = false;
    }
    _NoContent->SetActive(isEmpty);
}

void ShopListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
}

} // namespace Game
