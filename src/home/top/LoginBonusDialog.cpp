/*
 * Fills the login bonus window from a stamp book. SetParam looks for new cards and decorates the
 * window by the type of the book, then ShowRow puts the squares on their places and marks the
 * newest one. Passport and country have helpers of their own, and an event picture arrives later
 * from the web while the row is already filled. Names and icons are chosen by item type in two
 * separate switches, so a new type has to be added to both.
 */
#include "home/top/LoginBonusDialog.h"
#include "app/media/GameResourceHelper.h"
#include "app/scene/HomeSceneBase.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/home/CountryConst.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ItemIconLoginBonus)
CLASS(LoginBonusDialog)

enum BookType : int { standard = 1, country = 2, timeOfDay = 3, startDash = 4, event = 5 };

// ---- one square
void ItemIconLoginBonus::SetSquare(const StampSquareList& square, bool isDone) {
    // The face comes from the assets of the scene, which the home screen loads before it opens
    // this window. A unit that the master data does not know leaves the picture as it was, but the
    // number is still set.
    if (square.item_type == ITEM_TYPE::CHARACTER) {
        if (auto* unit = MasterDataManager::GetMasterCharacterData(square.item_id))
            _faceImage->sprite = HomeSceneBase::scene()->GetAssetSprite(
                GameResourceHelper::GetCharacterImageAssetID(unit->imageId, CHARA_SIZE::S), "character");
        SetItemNum(square.item_num);
    } else {
        InitIcon(square.item_type, square.item_id, square.item_num);
    }
    _Done->SetActive(isDone);
}

// An unknown unit gives an empty name, an unknown item type a fixed word. An amount of 1500 reads
// 1,500.
std::string LoginBonusDialog::GetLoginBonusContentName(const StampSquareList& square) {
    switch (square.item_type) {
    case ITEM_TYPE::CHARACTER: {
        auto* unit = MasterDataManager::GetMasterCharacterData(square.item_id);
        return unit ? unit->unitNameShort : "";
    }
    case ITEM_TYPE::ITEM: return MasterDataManager::GetItemName(square.item_id);
    case ITEM_TYPE::GOLD: return Format("{0:#,0}ゴールド", square.item_num);
    case ITEM_TYPE::USER_TITLE: return Format("称号「{0}」", MasterDataManager::GetUserTitleName(square.item_id));
    case ITEM_TYPE::STAMP_CARD: return "スタンプカード";
    case ITEM_TYPE::MAGIC_STONE: return Format("魔宝珠 {0:#,0}個", square.item_num);
    default: return "未定義";
    }
}

void LoginBonusDialog::ShowIcon(const StampSquareList& square, const Ref<SceneObject>& anchor, bool isDone) {
    switch (square.item_type) {
    case ITEM_TYPE::CHARACTER:
    case ITEM_TYPE::ITEM:
    case ITEM_TYPE::GOLD:
    case ITEM_TYPE::USER_TITLE:
    case ITEM_TYPE::STAMP_CARD:
    case ITEM_TYPE::MAGIC_STONE: _itemIconPrefab->Make<ItemIconLoginBonus>(anchor)->SetSquare(square, isDone); break;
    default: break; // nobody knows what it looks like
    }
}

// ---- the window
void LoginBonusDialog::OnBegin() {
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(true); }});
    ZoomDialog::OnBegin();
}

// Does nothing for a book without a new card, apart from walking through it.
void LoginBonusDialog::SetParam(const StampBookList& book, const StampSquareList* passportToday) {
    for (auto& card : book.stamp_card_list) {
        if (card.is_new == 0) continue;
        const std::string& address = card.stamp_card_mount_url;
        switch (book.stamp_book_type) {
        // Of all book types only the standard one shows the passport bonus.
        case standard: ShowPassport(passportToday); break;
        case country: ShowCountry(); break;
        case startDash:
            // The last character of the address picks the picture: an ending of 3 gives index 2.
            // Any other character lands outside the range, such as g, which gives 55, and then the
            // picture of the template stays.
            if (const int number = address.empty() ? 0 : address.back() - '0';
                number > 0 && size_t(number) <= ImageBG_StartDash.size())
                _imageBG->sprite = ImageBG_StartDash[size_t(number - 1)];
            break;
        case event: StartRoutine(ShowEventPicture(address)); break;
        // Shows up to three cards at once, one per row, the old ones included. Only the card with
        // is_new 1 gets the name and the light. The row is complete here, so the common ShowRow
        // below is skipped.
        case timeOfDay: {
            const Anchors* rows[] = {&_itemIconBase_Week_1, &_itemIconBase_Week_2, &_itemIconBase_Week_3};
            for (size_t i = 0; i < std::min(std::size(rows), book.stamp_card_list.size()); ++i)
                ShowRow(book.stamp_card_list[i], *rows[i], book.stamp_card_list[i].is_new == 1);
            continue;
        }
        default: continue;
        }
        ShowRow(card, _itemIconBase_Week_1, true);
    }
}

// After the increment, number counts from 1 like stamp_num. With stamp_num 3, squares 1 to 3 are
// done, the third is also the last and gets the lighter colour, and square 4 stays open.
void LoginBonusDialog::ShowRow(const StampCardList& card, const Anchors& row, bool isNew) {
    int number = 0;
    for (auto& square : card.stamp_square_list) {
        if (size_t(number) >= row.size()) break; // more than the window has places
        const auto& anchor = row[size_t(number++)];
        const bool isDone = number <= card.stamp_num, isLast = number == card.stamp_num;
        ShowIcon(square, anchor, isDone);
        if (const auto day = anchor->Parent()->Find("Text"); day && isDone) // one of three rows has no name
            day->Get<Text>()->color = isLast ? Color{1, 0.91f, 0.6f, 1} : Color{0.66f, 0.62f, 0.81f, 1};
        // Only the newest square of a new card goes on to fill the large icon and the name. With
        // stamp_num 0 no square is the last, so both stay untouched.
        if (!isNew || !isLast) continue;
        _itemNameTMP->text = GetLoginBonusContentName(square);
        ShowIcon(square, _itemIconBase_LoginBonus, false);
        // The light moves beside the icon of today and to the front of the child list, so that it
        // lies behind the icon.
        _today->SetParent(anchor->Parent(), Keep::local);
        _today->SetFirst();
        _today->SetActive(true);
    }
}

// Null hides the whole passport part, so its text and icon need no clearing.
void LoginBonusDialog::ShowPassport(const StampSquareList* square) {
    _objPassportBonus->SetActive(square != nullptr);
    if (!square) return;
    _itemNamePassport_TMP->text = GetLoginBonusContentName(*square);
    ShowIcon(*square, _itemIconBase_PassportBonus, false);
}

// Each table is tested against its own length, so a region missing in one can still be served by
// the others. Region 2 reads index 1.
void LoginBonusDialog::ShowCountry() {
    const size_t place = size_t(UserDataManager::Get()->userInfoData->userRegion - 1); // huge without a country
    if (place < ImageBG.size()) _imageBG->sprite = ImageBG[place];
    if (place < ImageCountryBG.size()) _imageCountryBG->sprite = ImageCountryBG[place];
    if (place < CountryConst::COUNTRY_NAME_TBL.size())
        _countryName->text = std::string(CountryConst::COUNTRY_NAME_TBL[place]);
}

// Takes the address by value, because the book that it came from may be gone while the picture
// loads.
Routine LoginBonusDialog::ShowEventPicture(std::string address) {
    _objVisible->SetActive(false);
    co_await _pictures.Show(_imageBG, address);
    _objVisible->SetActive(true);
}

} // namespace Game
