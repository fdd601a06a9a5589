/*
 * Shows the presents that wait, takes one or all of them and reports what came of it. Each opening
 * clears the window, then loads the list and its images before it makes the rows. A row knows its
 * present just by an index into _presents, so RefreshPresentList changes the rows and _presents
 * together. After an answer the taken presents leave the list at once, and a newer list is loaded
 * behind the report.
 */
#include "home/rewards/PresentListDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/input/Release.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/home/PresentListData.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemListView.h"

namespace Game {
CLASS(PresentListDialog)

void PresentListDialog::OnBegin() {
    _buttonReceiveAll->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { StartRoutine(ReceiveCoroutine(0)); }});
    _buttonRecent->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { StartRoutine(HistoryCoroutine()); }});
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(); }});
    ZoomDialog::OnBegin();
}

// The dialog is kept between openings, so what the last one showed has to go before the window
// appears again. Receiving stays off until a list has come.
void PresentListDialog::InitWindow() {
    _PresentNumTMP->text = "";
    _itemListView->ClearAllContents();
    _buttonReceiveAll->Enable(false);
}

// ---- the list

// The player waits for the first one. Later he goes on while a newer one comes.
Routine PresentListDialog::OpenList() {
    // Held to the end of the routine, so the wait covers the images as well as the list.
    const ServerWait wait;
    co_await ReloadPresentListCoroutine();
}

// The old rows stay in use during these waits. They are replaced at the very end, in one step,
// when the images of the new ones are loaded.
Routine PresentListDialog::ReloadPresentListCoroutine() {
    co_await UserDataManager::Get()->RequestPresentList(nullptr);
    HomeSceneBaseTask::RewardList rewards;
    for (auto& present : UserDataManager::Get()->presentListData->presentList)
        rewards.push_back(present.GetItemTypeData());
    co_await HomeSceneBase::scene()->task()->LoadItemTypeListImageCoroutine(std::move(rewards));
    co_await Release(_itemListView->Object());
    RefreshPresentList();
}

void PresentListDialog::RefreshPresentList() {
    constexpr int room = 200; // in the box; more than that can wait there all the same
    // Taken anew with the rows, because OnTapRecievePresent uses a row's index to find its present
    // here.
    _presents = UserDataManager::Get()->presentListData;
    const auto& presents = _presents->presentList;
    _itemListView->InitPresentList(presents, {this, &PresentListDialog::OnTapRecievePresent});
    _PresentNumTMP->text = Format("{0}/{1}", presents.size(), room);
    _buttonReceiveAll->Enable(!presents.empty());
}

// ---- what can be done with it

void PresentListDialog::OnTapRecievePresent(const Ref<ItemListContent>& row) {
    StartRoutine(ReceiveCoroutine(_presents->presentList.at(size_t(row->contentId)).userPresentBoxId));
}

// The presents asked for are copied before the call, as the list can change before the answer
// comes. An id above 0 leaves just that one in the copy, and 0 leaves all of them.
Routine PresentListDialog::ReceiveCoroutine(int64_t presentId) {
    std::vector<PresentData> asked = _presents->presentList;
    if (presentId > 0) std::erase_if(asked, [=](auto& present) { return present.userPresentBoxId != presentId; });
    // Refers to asked, which lives in this routine, so the routine has to await the request rather
    // than just start it.
    const auto tell = [&](const Shared<ServerApiData>& call) { // while the window can't be closed yet
        PresentGetData answer(*call->Data<PresentGetResponse>());
        if (answer.getPresentList.empty() && answer.restPresentList.empty())
            answer.restPresentList = std::move(asked); // a refusal of the whole call names no presents
        OpenReceiveDialog(answer);
        // Comes before the reload, so that a present just taken can't be tapped again while the
        // newer list is on its way.
        TakeOff(answer.getPresentList);
        ReloadPresentList();
    };
    co_await UserDataManager::Get()->RequestGetPresent(presentId, {this, tell});
}

// Matches by id: with 11, 12 and 13 in the list and 12 taken, 11 and 13 stay. If nothing was taken
// the list keeps its content, and the rows are made again all the same.
void PresentListDialog::TakeOff(const std::vector<PresentData>& taken) {
    std::vector<PresentData> rest = _presents->presentList;
    std::erase_if(rest, [&](const PresentData& present) {
        return std::ranges::count(taken, present.userPresentBoxId, &PresentData::userPresentBoxId) > 0;
    });
    // Has to be stored first, since RefreshPresentList reads the list from UserDataManager.
    UserDataManager::Get()->presentListData.Set(&PresentListData::presentList, std::move(rest));
    RefreshPresentList();
}

Routine PresentListDialog::HistoryCoroutine() {
    const ServerWait wait;
    PresentHistoryData history;
    // The callback writes to a local of this routine, which is still there because the request is
    // awaited.
    co_await UserDataManager::Get()->RequestPresentHistory(
        {this, [&history](bool, const PresentHistoryData& received) { history = received; }});
    OpenHistoryDialog(history);
}

// ---- reports

static std::string Lines(const std::vector<PresentData>& presents) {
    // Every name ends with a line break, the last one too, so what a caller appends starts on a
    // line of its own.
    std::string lines;
    for (auto& present : presents)
        lines += MasterDataManager::GetItemTypeDataName(present.GetItemTypeData(), true) + "\n";
    return lines;
}

// An answer can hold both kinds, for example when the room ran out halfway. The dividing line
// appears just when there are taken presents above it, and the caption just when some were left
// behind.
void PresentListDialog::OpenReceiveDialog(const PresentGetData& presents) {
    std::string caption, text;
    if (!presents.getPresentList.empty())
        text = "<color=yellow>以下のプレゼントを受け取りました</color>\n\n" + Lines(presents.getPresentList);
    if (!presents.restPresentList.empty()) {
        if (!text.empty()) text += "\n-------------------------------------------\n\n";
        text += "<color=yellow>以下のプレゼントは受け取れませんでした</color>\n\n" + Lines(presents.restPresentList);
        caption = "持ちきれない分は、場所が空くまで\nプレゼントで待っています";
    }
    OpenReport("プレゼント受け取り", caption, text);
}

// Puts a heading above each run of presents with the same time. Just neighbours are compared, so a
// time that turns up again further down gets a second heading.
void PresentListDialog::OpenHistoryDialog(const PresentHistoryData& history) {
    constexpr size_t secondsLength = 3; // ":56": what came in the same minute stands together
    std::string text, lastTime;
    for (auto& present : history.presentList) {
        const std::string& date = present.updatedAt;
        // "12:34:56" becomes "12:34". The min keeps the unsigned subtraction from wrapping when
        // the text is shorter than three characters, which gives an empty time.
        const std::string time = date.substr(0, date.size() - std::min(date.size(), secondsLength));
        // The first present needs the check for empty text: its time could be empty as well, and
        // so equal to lastTime.
        if (text.empty() || time != lastTime)
            text += (text.empty() ? "" : "\n") + Format("<color=yellow>{0}</color>\n", time);
        text += Lines({present});
        lastTime = time;
    }
    if (text.empty()) text = "受け取ったプレゼントはまだありません";
    OpenReport("受取履歴",
        Format("過去に受け取ったプレゼント内容と\n受取日時を確認できます(過去{0}件)", PresentConst::MaxRecentNum),
        text);
}

// Both reports end here. There is one button and nothing depends on the answer, so no callback is
// given.
void PresentListDialog::OpenReport(const std::string& title, const std::string& caption, const std::string& text) {
    const auto dialog = HomeSceneBase::MakeDialog<CommonConfirmDialog>(_commonScrollConfirmDialogPrefab);
    dialog->SetConfirmDialog(title, caption);
    dialog->SetScrollText(text);
    dialog->SetAnswers("OK");
    dialog->OpenWindow({0, 0}, nullptr);
}

} // namespace Game
