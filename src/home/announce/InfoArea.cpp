/*
 * Shows the announcement banners one at a time, turns them by timer, arrow or flick, and leads a
 * tap to the place the banner names. Refresh rebuilds announceList from the server's data,
 * PageChange moves the index, and both use SetParam to load the picture and start the timer again.
 * current_page_index must stay within announceList, or be 0 when that is empty, since the list is
 * read with it unchecked beforehand. A tap goes from OnClick through Jump, which turns two numbers
 * into the next scene.
 */
#include "home/announce/InfoArea.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/data/TextTools.h"
#include "engine/time/Clock.h"
#include "home/announce/InformationScene.h"
#include "home/announce/InformationSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/player/SecondsSince.h"
#include "server/records/home/HomeInfoData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"

namespace Game {
CLASS(InfoAreaWindow)
CLASS(InfoArea)

void InfoArea::OnBegin() {
    _buttonLeft->onClickAction = {this, [this] { PageChange(-1); }};
    _buttonRight->onClickAction = {this, [this] { PageChange(1); }};
    _buttonBunner->onClickAction = {this, &InfoArea::OnClick};
    _flickInput->pageDragCallback = {this, &InfoArea::PageChange};
    Refresh();
}

void InfoArea::OnFrame() {
    if (_buttonBunner->IsHeld()) return; // nothing changes under the player's finger
    nowChangeBannerTime += Clock::FrameSeconds();
    // Decided before Refresh, which can set the timer back to zero.
    const bool isNext = nowChangeBannerTime > changeBannerTime;
    // Refreshing at each turn as well drops banners whose time has run out, even when the server
    // has sent nothing new.
    if (isNext || _info != UserDataManager::Get()->homeInfoData) Refresh();
    if (isNext) PageChange(1);
}

// Takes what the server tells of, and the player can still come to. The banner that he sees stays.
void InfoArea::Refresh() {
    _info = UserDataManager::Get()->homeInfoData;
    using enum AnnounceMessageList::Kind;
    // Scene types other than 0, 1 and 2 get kind 0, which leaves the list empty.
    const int kind = nSceneType == 2 ? OTHER_STRIP : nSceneType == 0 || nSceneType == 1 ? STRIP : 0;
    // The old list is kept until the end, because the index still refers to it and tells which
    // banner is on show.
    const auto before = std::exchange(announceList, {});
    const auto isOver = [this](const AnnounceMessageList& message) { // 0 is no end
        // The remaining time counts from the last update, not from now: with 60 left, the banner
        // goes once more than 60 seconds have passed since then.
        return message.term_remain > 0 && SecondsSince(_info->_lastUpdateTime) > message.term_remain;
    };
    for (auto& message : _info->announceMessageList)
        if (kind != 0 && message.announce_kind == kind && !isOver(message)) announceList.push_back(message);
    const int pages = int(announceList.size());
    // Looks for the banner by its id, as its position may have changed.
    const auto same = std::ranges::find_if(announceList, [&](auto& banner) {
        return !before.empty() &&
               banner.announce_message_id == before.at(size_t(current_page_index)).announce_message_id;
    });
    const bool isThere = same != announceList.end();
    // If 9 is on show in 7, 8, 9 and the new list is 8, 9, the index goes from 2 to 1. If the new
    // list is 7, 8, the index is cut to 1 and 8 is shown. An empty list gives 0.
    current_page_index =
        isThere ? int(same - announceList.begin()) : std::min(current_page_index, std::max(0, pages - 1));
    _pageGuidGrid->SetPage(current_page_index, pages);
    for (auto& part : {_pageGuidGrid->Object(), _buttonLeft->Object(), _buttonRight->Object()})
        part->SetActive(pages > 1);
    // A banner that is still there keeps its picture and its timer; loading it again would make it
    // flicker off.
    if (!isThere) SetParam();
}

void InfoArea::SetParam() {
    nowChangeBannerTime = 0;
    _pageGuidGrid->SetPage(current_page_index);
    // The old picture is hidden until the new one is there, and stays hidden when there are no
    // banners.
    _imageCurrent->SetEnabled(false);
    if (!announceList.empty())
        StartRoutine(_pictures.Show(_imageCurrent, announceList.at(size_t(current_page_index)).banner_image_url));
}

void InfoArea::PageChange(int nDir) {
    // Going back adds pages - 1 instead of taking 1 away, because % gives a negative result for a
    // negative number: with 4 pages, 0 goes to (0 + 3) % 4 = 3. At least one page is assumed, so
    // that an empty list does not divide by zero.
    const int pages = std::max(1, int(announceList.size())), step = nDir == -1 ? pages - 1 : 1;
    current_page_index = (current_page_index + step) % pages;
    if (pages > 1) SlideHideObject::GetSlide(_currentBannerWindow->Object())->TurnPage(nDir != -1);
    SetParam();
}

// ---- a tap
void InfoArea::OnClick() {
    constexpr float glance = 0.3f; // seconds; a tap that comes sooner was meant for the banner before
    // A lone banner has none before it that the tap could have meant, so it answers at once.
    if (announceList.empty() || (announceList.size() > 1 && nowChangeBannerTime < glance)) return;
    const auto& banner = announceList.at(size_t(current_page_index));
    Kesh::Log::Info("バナークリック current_page_index:{0} banner_image_url:{1} jump_id:{2} jump_param:{3}",
        current_page_index, banner.banner_image_url, banner.jump_id, banner.jump_param);
    SoundUISE::PlaySe(SEID::DECIDE);
    // Both texts must be numbers, even for places that make no use of the parameter; otherwise the
    // tap makes its sound and opens nothing.
    const auto place = TextTools::ToNumber<int>(banner.jump_id), param = TextTools::ToNumber<int>(banner.jump_param);
    if (place && param) Jump(*place, *param);
}

static void OpenShop(Shared<ShopEntranceSceneStack> record) {
    // This is the shared list itself, not a copy. Only its last record is looked at, and back()
    // needs the list not to be empty.
    auto& records = *HomeSceneBase::sceneStacks; // the shop does not lead back to itself
    if (!records.empty() && std::dynamic_pointer_cast<ShopEntranceSceneStack>(records.back())) records.pop_back();
    HomeSceneBase::NextScene<ShopEntranceSceneTask>(std::move(record));
}

static void OpenQuests(QUEST_TYPE questType, int questId) { // below 1: all areas of that kind
    const auto record = std::make_shared<QuestStageSelectSceneStack>();
    record->_questType = questType;
    record->_questMode = questId < 1 ? QUEST_SELECT_MODE::QUEST_AREA : QUEST_SELECT_MODE::QUEST_SECTION;
    // For a whole area the record keeps the quest id it was made with.
    if (questId >= 1) record->_questId = questId;
    HomeSceneBase::NextScene<QuestStageSelectSceneTask>(record);
}

static void OpenMatches(MATCH_TYPE matchType, int matchId) { // below 1: all of that type
    if (matchId >= 1)
        HomeSceneBase::NextScene<MatchEntranceSceneTask>(std::make_shared<MatchEntranceSceneStack>(matchType, matchId));
    else if (matchType != MATCH_TYPE::CLASS_MATCH)
        HomeSceneBase::NextScene<HomeUnitSelectMatchTypeSceneTask>(
            std::make_shared<HomeUnitSelectMatchTypeSceneStack>(matchType));
}

static void OpenResult(MATCH_TYPE matchType, int matchId) {
    // A result belongs to one particular match, so without an id there is nothing to open.
    if (matchId < 1) return;
    HomeSceneBase::NextScene<RankFinalResultSceneTask>(std::make_shared<RankFinalResultSceneStack>(matchType, matchId));
}

// For those who write announcements: asks whether the device is to forget what it has shown, so that it comes once
// more.
static void AskToForget(int marker) {
    const auto header = HomeSceneBase::scene()->Object()->GetBelow<HomePlayerInfoHeader>();
    if (!header) return;
    // Pointers to members let one dialog serve all these settings. The order of the rows is part
    // of the numbering: marker 1 is the first row, so new ones belong at the end.
    const struct {
        const char *title, *name;
        int UserLocalSetting::* value;
    } markers[] = {{"お知らせ既読フラグ", "prev_announce_id", &UserLocalSetting::prev_announce_id},
        {"ランク戦開催通知フラグ", "rankMatchStartId", &UserLocalSetting::rankMatchStartId},
        {"ランク戦最終結果フラグ", "rankMatchResultId", &UserLocalSetting::rankMatchResultId},
        {"カップ戦最終結果フラグ", "cupMatchResultId", &UserLocalSetting::cupMatchResultId},
        {"アシストデッキ機能紹介フラグ", "assistDeckIntroFlag", &UserLocalSetting::assistDeckIntroFlag}};
    // Numbers outside the table, such as 0 or 6, are passed over without a dialog.
    if (marker >= 1 && size_t(marker) <= std::size(markers)) {
        const auto& [title, name, value] = markers[marker - 1];
        // The answer comes when the table on the stack is gone, so the callback holds its own copy
        // of the member pointer. A yes restores the value that a new UserLocalSetting has,
        // whatever that is for the field.
        header->TestDialog(title,
            Format("現在の {0} = {1}\nリセットしますか？", name, UserSaveData::GetUserLocalSetting().*value),
            "リセット", "そのまま", {holdsAll, [value = value](bool yes) {
                                         if (yes)
                                             UserSaveData::GetUserLocalSetting().*value = UserLocalSetting().*value;
                                     }});
    }
}

// Most places have a name in content/world/home.js.
void InfoArea::Jump(int place, int param) {
    // The numbers are agreed with the server and must keep their meaning. Places 1 to 4, 8 and 12
    // ignore the parameter; for the others it is mostly an id.
    switch (place) {
    case 1: OpenShop(nullptr); break;
    case 2: OpenShop(std::make_shared<ShopEntranceSceneStack>(1)); break;
    case 3: OpenShop(std::make_shared<ShopEntranceSceneStack>(2)); break;
    case 4: HomeSceneBase::NextScene<HomeUnitSelectMatchTypeSceneTask>(); break;
    // With a parameter below 1, place 5 does nothing, while 6 and 7 open the choice for their
    // type.
    case 5: OpenMatches(MATCH_TYPE::CLASS_MATCH, param); break;
    case 6: OpenMatches(MATCH_TYPE::CUP_MATCH, param); break;
    case 7: OpenMatches(MATCH_TYPE::REWARD_MATCH, param); break;
    case 8: HomeSceneBase::NextScene<QuestStageSelectSceneTask>(); break;
    case 9: OpenQuests(QUEST_TYPE::NORMAL_QUEST, param); break;
    case 10: OpenQuests(QUEST_TYPE::EVENT_QUEST, param); break;
    case 11: OpenQuests(QUEST_TYPE::WEEK_QUEST, param); break;
    case 12: HomeSceneBase::NextScene<SelectMissionSceneTask>(std::make_shared<SelectMissionSceneStack>(2)); break;
    case 13:
        HomeSceneBase::NextScene<HomeUnitSelectGachaSceneTask>(std::make_shared<HomeUnitSelectGachaSceneStack>(param));
        break;
    case 14:
    case 15: OpenResult(MATCH_TYPE::CLASS_MATCH, param); break;
    case 16:
    case 17: OpenResult(MATCH_TYPE::CUP_MATCH, param); break;
    case 18:
        // The parameter picks the help page here; other values open none.
        if (param == 1) HomeSceneBase::OpenWebViewDialog("アシストデッキ", UrlConst::URL_Help_AssistDeck());
        if (param == 2) HomeSceneBase::OpenWebViewDialog("バトルデッキ", UrlConst::URL_Help_BattleDeck());
        break;
    case 99: AskToForget(param); break;
    case 203:
        // If the news scene is already open, the announcement appears in it directly; otherwise
        // its id travels in the record of the new scene.
        if (const auto news = InformationScene::scene())
            news->OpenDetailDialogFromId(param);
        else
            HomeSceneBase::NextScene<InformationSceneTask>(std::make_shared<InformationSceneStack>(param));
        break;
    default: break; // the server names only places that the game has
    }
}

} // namespace Game
