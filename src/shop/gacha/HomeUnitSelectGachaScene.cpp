/*
 * Lets the player leaf through the draw offers and start a draw from the one shown. GachaDataInit
 * filters the offers, SetStartPage finds the remembered one by its id, and SetParam fills the
 * page; start and refresh both keep this order. Pages form a ring, so Offer accepts the neighbours
 * of the first and last page. The tutorial has its own offer and no leafing or way back.
 */
#include "shop/gacha/HomeUnitSelectGachaScene.h"
#include "app/media/BgmManager.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/data/TextTools.h"
#include "server/records/shop/GachaListData.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeUnitSelectGachaScene)
SCREEN(HomeUnitSelectGachaSceneTask)

enum LotteryType { both = 1, single, ten };

// The first decimal digit of the id names the series: 9012 belongs to '9'.
static bool IsOfSeries(const GachaData& offer, char digit) {
    return std::to_string(offer.character_gacha_id).front() == digit;
}
// An offer of this series that allows both one and ten draws does not count.
static bool TakesTickets(const GachaData& offer) {
    return IsOfSeries(offer, '9') && (offer.lottery_type == single || offer.lottery_type == ten);
}

// The tutorial flag must be known before the offers are filtered and the buttons are bound, and
// the stack data before the start page is looked for. The refresh callback is added last, when the
// page is ready for it.
void HomeUnitSelectGachaScene::OnStart() {
    sceneStackData = GetNowSceneStackData<HomeUnitSelectGachaSceneStack>();
    bTutorial = UserDataManager::Get()->userLoginData->tutorialNo != 0;
    if (bTutorial) BgmManager::Play("ID_BGM_TUTORIAL");
    GachaDataInit();
    BindButtons();
    SetStartPage(sceneStackData->_startGachaId);
    SetParam();
    _playerInfoHeader->_refreshEndCallback += {this, &HomeUnitSelectGachaScene::RefreshOffers};
}

void HomeUnitSelectGachaScene::BindButtons() {
    _buttonUp->onClickAction = {this, [this] { PageChange(1); }};
    _buttonDown->onClickAction = {this, [this] { PageChange(-1); }};
    _flickInput->pageDragCallback = {this, &HomeUnitSelectGachaScene::PageChange};
    // The offer is looked up at the click, so the address is that of the page shown then. The
    // button is hidden while there are no offers, as Offer would throw.
    _buttonDetail->onClickAction = SoundUISE::With(
        SEID::DECIDE, {this, [this] { OpenWebViewDialog("詳細", Offer(current_page_index).gacha_table_url); }});
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    // In the tutorial the back action is not set here, and the return button is hidden as well.
    if (!bTutorial) _backButtonAction = _buttonReturn->onClickAction;
    _buttonReturn->Object()->SetActive(!bTutorial);
    for (auto& each : _shotButtons)
        each->Button()->onClickAction = SoundUISE::With(
            SEID::DECIDE, {this, [this, each] { GacyaRun(each->shots, each->Object()->WorldPosition()); }});
}

// ---- the offers
void HomeUnitSelectGachaScene::GachaDataInit() {
    allGachaList = UserDataManager::Get()->gachaListData->gachaList;
    std::erase_if(allGachaList, [this](const GachaData& offer) { return !IsOffered(offer); });
    const int pages = int(allGachaList.size());
    // With 3 offers left, an index of 4 becomes 2. The inner max keeps the upper bound from
    // falling to -1 when the list is empty, which clamp does not allow.
    current_page_index = std::clamp(current_page_index, 0, std::max(0, pages - 1)); // the last one may have gone
    _buttonDetail->Object()->SetActive(pages > 0);
    for (auto& arrow : {_buttonUp, _buttonDown}) arrow->Object()->SetActive(HasOtherPages());
}

// With tickets from the shop come their offers; the player stays on his page.
void HomeUnitSelectGachaScene::RefreshOffers() {
    if (_isDrawing) return; // a draw shows its own end
    GachaDataInit();
    // Offers may have come in before the player's own, which moves its index. The id finds it
    // again, and if it has gone the first page is shown.
    SetStartPage(sceneStackData->_startGachaId);
    SetParam();
}

bool HomeUnitSelectGachaScene::HasOtherPages() const {
    return !bTutorial && allGachaList.size() > 1;
}

// The tutorial's offer is seen only in the tutorial. Ticket offers appear only while the player
// has enough tickets for the draw: one that costs 10 is hidden with 9. All others are always
// there.
bool HomeUnitSelectGachaScene::IsOffered(const GachaData& offer) const {
    constexpr int tutorialOffer = 1001;
    if (offer.character_gacha_id == tutorialOffer) return bTutorial;
    if (!TakesTickets(offer)) return true;
    const bool isTen = offer.lottery_type == ten;
    const int ticket = isTen ? offer.cost_item_id_10 : offer.cost_item_id_1;
    return UserDataManager::Get()->GetUserItemNum(ticket) >= (isTen ? offer.cost_item_num_10 : offer.cost_item_num_1);
}

// Wraps round at both ends: with 3 pages, -1 gives 2 and 3 gives 0. An empty list still divides by
// 1, and then at() throws, so callers check for offers first.
const GachaData& HomeUnitSelectGachaScene::Offer(int page) const {
    const int pages = int(allGachaList.size());
    return allGachaList.at(size_t((page + pages) % std::max(pages, 1)));
}

void HomeUnitSelectGachaScene::SetStartPage(int gachaId) {
    const auto found = std::ranges::find(allGachaList, gachaId, &GachaData::character_gacha_id);
    current_page_index = found == allGachaList.end() ? 0 : int(found - allGachaList.begin());
}

// ---- the page
void HomeUnitSelectGachaScene::SetParam() {
    const bool isEmpty = allGachaList.empty();
    // No group has type 0, so without offers all three groups are hidden.
    const int type = isEmpty ? 0 : Offer(current_page_index).lottery_type;
    const std::pair<LotteryType, Ref<SceneObject>> groups[] = {
        {both, _obj_1and10}, {single, _obj_1Gacha}, {ten, _obj_10Gacha}};
    for (auto& [each, group] : groups) group->SetActive(type == each);
    // Switched off before the early returns, so that pictures of an earlier page do not stay when
    // there is no offer or no neighbour.
    for (auto& image : {_imagePrev, _imageCurrent, _imageNext}) image->SetEnabled(false);
    if (isEmpty) return;
    sceneStackData->_startGachaId = Offer(current_page_index).character_gacha_id; // the way back leads here
    const auto show = [this](const Ref<Image>& image, int page) {
        StartRoutine(ShowPicture(image, Offer(page).gacha_mount_url));
    };
    show(_imageCurrent, current_page_index);
    // Must follow the switching of the groups, as it skips buttons that are not active.
    ShowCosts();
    if (!HasOtherPages()) return;
    // With two offers both neighbours are the same one, and its picture is shown on either side.
    show(_imagePrev, current_page_index - 1);
    show(_imageNext, current_page_index + 1);
}

// Image and address are taken by value, because the routine goes on after its caller has returned.
// The waiting sign stays if the image is still not enabled once loading has ended.
Routine HomeUnitSelectGachaScene::ShowPicture(Ref<Image> image, std::string url) {
    const auto waiting = image->Object()->Find("Waiting");
    waiting->SetActive(true);
    co_await _pictures->Show(image, url);
    waiting->SetActive(!image->IsEnabled());
}

void HomeUnitSelectGachaScene::ShowCosts() {
    const GachaData& offer = Offer(current_page_index);
    const std::string& picture = offer.gacha_mount_url;
    // Ticket offers, and those of series '8' with both kinds of draw, bring an icon of their own
    // instead of the general one for stone, gold or ticket.
    const bool hasOwnIcon = TakesTickets(offer) || (IsOfSeries(offer, '8') && offer.lottery_type == both);
    constexpr size_t ending = 4; // ".png"
    const size_t length = TextTools::Length(picture);
    // The icon's address comes from the picture's: "a/box.png" has 9 characters, 5 are kept, and
    // "a/box_b.png" results. The min stops the unsigned length from wrapping when the address is
    // shorter than the ending.
    const std::string icon = Format("{0}_b.png", TextTools::Cut(picture, 0, length - std::min(length, ending)));
    for (auto& each : _shotButtons) {
        if (!each->Object()->IsActive()) continue;
        each->Show(GachaCost(offer, each->shots));
        // An own icon is hidden first, so that the sprite which Show has just set is not seen in
        // its place.
        each->Icon()->SetEnabled(!hasOwnIcon);
        StartRoutine(_pictures->Show(each->Icon(), hasOwnIcon ? icon : ""));
    }
}

void HomeUnitSelectGachaScene::PageChange(int nDir) {
    using Direction = SlideHideObject::SlideOutDirection;
    if (!HasOtherPages()) return;
    SoundUISE::PlaySe(SEID::FLICK);
    const int pages = int(allGachaList.size());
    // Only -1 leads forward, as from the down button; any other value leads back.
    const bool isNext = nDir == -1;
    // Going back adds pages - 1 rather than subtracting 1, so the index never turns negative: from
    // page 0 of 3 it is (0 + 2) % 3 = 2.
    current_page_index = (current_page_index + (isNext ? 1 : pages - 1)) % pages;
    for (auto& image : {_imagePrev, _imageCurrent, _imageNext}) {
        const auto slide = SlideHideObject::GetSlide(image->Object());
        slide->SetSlideOut(true, isNext ? Direction::DOWN : Direction::UP);
        slide->SetSlideIn(false, Direction::NONE);
    }
    // Comes after the index has changed, and also stores the new offer's id, so that a later
    // refresh returns to this page.
    SetParam();
}

} // namespace Game
