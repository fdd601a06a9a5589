#pragma once
#include "framework/net/WebPictures.h"
#include "server/records/home/HomeInfoData.h"
#include "ui/dialog/ZoomWindow.h"
#include "units/item/ItemIcon.h"

namespace Game {

// The reward on one square of a stamp card.
class ItemIconLoginBonus : public ItemIcon {
public:
    FIELDS(ItemIcon, _Done)

    void SetSquare(const StampSquareList& square, bool isDone);

private:
    Ref<SceneObject> _Done; // what lies on it once it has been received
};

// What a player gets for coming today, and the squares of its stamp card. Each kind of stamp book has a template of its
// own, which has some of the fields below. The home screen darkens what lies behind it.
//
//     dialog->OpenWindow(DialogCenter(), {this, [this](bool) { ... }});
//     dialog->SetParam(book, nullptr);
class LoginBonusDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _buttonReturn, _objPassportBonus, _itemIconBase_PassportBonus, _itemNamePassport_TMP,
        _itemIconBase_LoginBonus, _itemNameTMP, _itemIconBase_Week_1, _itemIconBase_Week_2, _itemIconBase_Week_3,
        _today, _imageBG, ImageBG, ImageCountryBG, _imageCountryBG, _countryName, ImageBG_StartDash, _itemIconPrefab,
        _objVisible)

    void SetParam(const StampBookList& book, const StampSquareList* passportToday); // null without a passport
    void OnBegin() override;

private:
    using Anchors = std::vector<Ref<SceneObject>>;
    void ShowPassport(const StampSquareList* square);
    void ShowCountry();
    void ShowRow(const StampCardList& card, const Anchors& row, bool isNew);
    void ShowIcon(const StampSquareList& square, const Ref<SceneObject>& anchor, bool isDone);
    static std::string GetLoginBonusContentName(const StampSquareList& square);
    Routine ShowEventPicture(std::string address);

    Ref<PushZoomButton> _buttonReturn;
    Ref<SceneObject> _objPassportBonus, _itemIconBase_PassportBonus, _itemIconBase_LoginBonus;
    Ref<Text> _itemNamePassport_TMP, _itemNameTMP, _countryName;
    Anchors _itemIconBase_Week_1, _itemIconBase_Week_2, _itemIconBase_Week_3; // the squares of a card, three for a day
    Ref<SceneObject> _today;                                                  // the light behind the newest square
    Ref<Image> _imageBG, _imageCountryBG;
    std::vector<Shared<Sprite>> ImageBG, ImageCountryBG; // of the countries
    std::vector<Shared<Sprite>> ImageBG_StartDash;
    Shared<Template> _itemIconPrefab;
    Ref<SceneObject> _objVisible; // hidden while its picture is on the way
    Kesh::WebPictures _pictures;
};

} // namespace Game
