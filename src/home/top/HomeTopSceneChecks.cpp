// What greets a player who comes home: the login bonuses one after another, then the news.
#include "engine/data/TextTools.h"
#include "home/announce/InformationSceneTask.h"
#include "home/top/HomeTopScene.h"
#include "home/top/LoginBonusDialog.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "match/season/RankMatchStartDialog.h"
#include "server/records/home/HomeInfoData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/SeenNews.h"
#include "server/save/UnseenStamps.h"
#include "server/save/UserSaveData.h"

namespace Game {

// Values of stamp_book_type. A daily book resets the news mark; a passport book gets no window of
// its own, and its square of today is handed to the other windows instead.
static constexpr int dailyBook = 1, passportBook = 9;

// Starts the greeting only for a player who is logged in and whose tutorialNo is 0; with another
// number neither bonus nor news comes from here. The login is tested first, before userLoginData
// is read.
void HomeTopScene::OnOpening() {
    _backButtonAction = {this, &HomeTopScene::AskForTitle}; // not yet below the loading screen
    const auto player = UserDataManager::Get();
    if (player->isLogin() && player->userLoginData->tutorialNo == 0) StartRoutine(PreCheckLoginBonusAndAssetLoad());
}

// Gathers the character squares of every book, new or not, because LoginBonusDialog takes their
// face pictures from the loaded assets. The pictures therefore have to be there before the first
// window is built. Without such squares the loading is skipped.
Routine HomeTopScene::PreCheckLoginBonusAndAssetLoad() {
    HomeSceneBaseTask::RewardList units;
    for (auto& book : UserDataManager::Get()->homeInfoData->stampBookList)
        for (auto& card : book.stamp_card_list)
            for (auto& square : card.stamp_square_list)
                if (square.item_type == ITEM_TYPE::CHARACTER)
                    units.push_back({square.item_type, square.item_id, square.item_num});
    if (!units.empty()) {
        // Lives only in this block, so the wait is over before the bonus windows open and need
        // taps.
        const ServerWait wait; // the bonus would cover whatever the player opens meanwhile
        co_await task()->LoadItemTypeListImageCoroutine(std::move(units));
    }
    co_await CheckLoginBonusDialog();
}

// The square that the passport gives today, if there is one.
static const StampSquareList* PassportToday(const std::vector<StampBookList>& books) {
    // If several passport books have a card, the last one decides. Only the first card of a book
    // counts. With stamp_num 3 the index is 2, the third square; with 0 the index wraps round and
    // fails the size test, which gives null. The result points into the list of the caller.
    const StampSquareList* today = nullptr;
    for (auto& book : books) {
        if (book.stamp_book_type != passportBook || book.stamp_card_list.empty()) continue;
        auto& card = book.stamp_card_list.front();
        const size_t number = size_t(card.stamp_num - 1); // huge without a stamp
        today = number < card.stamp_square_list.size() ? &card.stamp_square_list[number] : nullptr;
    }
    return today;
}

// Forgets what the player has seen when the server lists neither that nor anything later. It may come again: the
// calendar of ./play begins anew after four weeks.
static void ForgetWhatIsGone(const std::vector<AnnounceMessageList>& announcements) {
    // An empty list proves nothing about what is gone, so the marks stay as they are.
    if (announcements.empty()) return;
    const auto forget = [&](SeenNews::Kind kind, auto isOfKind) {
        // Starts from the value of a fresh UserLocalSetting, not from the saved one, so that only
        // the list can raise it. If the server lists 3 and 5 and the fresh value is 0, last
        // becomes 5 and a saved 8 counts as later. A jump_param that is no number counts as 0.
        int last = UserLocalSetting().*kind;
        for (auto& message : announcements)
            if (isOfKind(message)) last = std::max(last, TextTools::ToNumber<int>(message.jump_param).value_or(0));
        SeenNews::ForgetAfter(kind, last);
    };
    forget(&UserLocalSetting::rankMatchStartId,
        [](auto& message) { return message.announce_kind == AnnounceMessageList::SEASON_START; });
    forget(&UserLocalSetting::rankMatchResultId, [](auto& message) { return message.jump_id == "14"; });
    forget(&UserLocalSetting::cupMatchResultId, [](auto& message) { return message.jump_id == "16"; });
}

// Runs the greeting in a fixed order: bonus windows, clean-up of the marks, then a move to another
// screen or the season window. The clean-up has to come before the announcements are checked,
// since those checks ask SeenNews what is due.
Routine HomeTopScene::CheckLoginBonusDialog() {
    const Shared<HomeInfoData> info = UserDataManager::Get()->homeInfoData; // a newer one may take its place
    const auto* passportToday = PassportToday(info->stampBookList);
    const auto isBlocking = [this] { return _touchBlockerLoginBonus->IsActiveAndEnabled(); };
    for (auto& book : info->stampBookList) {
        // CheckAnnouncements measures the news against this mark later on. The reset depends on
        // the book being listed, not on a new card in it.
        if (book.stamp_book_type == dailyBook) UserSaveData::GetUserLocalSetting().prev_announce_id = 0;
        for (auto& card : book.stamp_card_list) {
            // Only a new card with at least one stamp gets a window.
            if (card.is_new == 0 || card.stamp_num == 0 || book.stamp_book_type == passportBook) continue;
            if (!isBlocking()) _touchBlockerLoginBonus->SetBlock(true); // without a window, a tap would be lost
            co_await OpenLoginBonusDialog(&book, passportToday);
        }
    }
    UnseenStamps::Forget();
    ForgetWhatIsGone(info->announceMessageList);
    // Leaves without lowering the blocker, and the season window is not shown on this visit.
    if (CheckAnnouncements(info->announceMessageList)) co_return;
    co_await TellOfSeason(&info->announceMessageList);
    if (isBlocking()) _touchBlockerLoginBonus->SetBlock(false);
}

// Picks the template by book type: type 1 is index 0 and type 5 is index 4. Type 0 wraps to a huge
// index and type 6 is too large, so both fall back to the standard template.
Routine HomeTopScene::OpenLoginBonusDialog(const StampBookList* book, const StampSquareList* passportToday) {
    const Shared<Template>* templates[] = {&_loginBonusStandardDialogPrefab, &_loginBonusCountryDialogPrefab,
        &_loginBonusTimeDialogPrefab, &_loginBonusStartDashDialogPrefab, &_loginBonusEventDialogPrefab};
    const size_t kind = size_t(book->stamp_book_type - 1);
    const auto dialog = MakeDialog<LoginBonusDialog>(*templates[kind < std::size(templates) ? kind : 0]);
    // The callback writes to this local by reference. That works because the routine stays
    // suspended, with its locals alive, until the flag is set.
    bool isClosed = false;
    dialog->OpenWindow(DialogCenter(), {this, [&isClosed](bool) { isClosed = true; }});
    dialog->SetParam(*book, passportToday);
    co_await Until{[&isClosed] { return isClosed; }};
}

// Shows at most one season. If several are due, the last in the list wins.
Routine HomeTopScene::TellOfSeason(const std::vector<AnnounceMessageList>* announcements) {
    constexpr auto kind = &UserLocalSetting::rankMatchStartId;
    const AnnounceMessageList* season = nullptr;
    for (auto& message : *announcements)
        if (message.announce_kind == AnnounceMessageList::SEASON_START &&
            SeenNews::IsDue(kind, TextTools::ToNumber<int>(message.jump_param).value_or(0)))
            season = &message;
    if (!season) co_return;
    const int id = *TextTools::ToNumber<int>(season->jump_param);
    SeenNews::Seek(kind, id);
    const auto dialog = MakeDialog<RankMatchStartDialog>(_rankMatchStartDialogPrefab);
    dialog->SetRankMatch(id, season->banner_image_url);
    dialog->OpenWindow(DialogCenter(), nullptr);
    // Waits for the window itself to be gone, so it needs no callback. The mark is set only
    // afterwards, so a player who quits with the window open has not been marked here.
    co_await Until{[dialog] { return !dialog; }};
    SeenNews::Remember(kind, id); // the player has read it
}

// Leads to what the player has not seen yet: the end of a season, then the news. He has seen it when its screen stands,
// which remembers it.
bool HomeTopScene::CheckAnnouncements(const std::vector<AnnounceMessageList>& announcements) {
    // Goes through the whole list before choosing, so the order of the messages does not decide
    // between the kinds. Within one kind the last due id wins.
    bool hasNews = false;
    int rankMatchResultId = 0, cupMatchResultId = 0;
    for (auto& message : announcements) {
        const auto jump = TextTools::ToNumber<int>(message.jump_id);
        const int id = TextTools::ToNumber<int>(message.jump_param).value_or(0);
        if (message.announce_kind == AnnounceMessageList::STRIP) {
            // A jump_id that is no number gives an empty optional, which equals neither 14 nor 16.
            if (jump == 14 && SeenNews::IsDue(&UserLocalSetting::rankMatchResultId, id)) rankMatchResultId = id;
            if (jump == 16 && SeenNews::IsDue(&UserLocalSetting::cupMatchResultId, id)) cupMatchResultId = id;
        } else {
            hasNews |=
                message.IsNews() && SeenNews::IsDue(&UserLocalSetting::prev_announce_id, message.announce_message_id);
        }
    }
    using Result = RankFinalResultSceneStack;
    // One screen at most: class match result first, then cup result, then news. An id of 0, which
    // also stands for an unreadable jump_param, leads nowhere.
    if (rankMatchResultId > 0)
        NextScene<RankFinalResultSceneTask>(std::make_shared<Result>(MATCH_TYPE::CLASS_MATCH, rankMatchResultId));
    else if (cupMatchResultId > 0)
        NextScene<RankFinalResultSceneTask>(std::make_shared<Result>(MATCH_TYPE::CUP_MATCH, cupMatchResultId));
    else if (hasNews)
        NextScene<InformationSceneTask>();
    else
        return false;
    return true;
}

} // namespace Game
