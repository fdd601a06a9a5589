/*
 * Shows the player's profile and starts the changes to it. OnStart wires the buttons and fills the
 * card; UpdateInfo fills it again whenever the header reports the end of a refresh, while UpdateAp
 * also runs every frame because AP recovers with time. Name and comment pass through an input
 * dialog and a check before a request is sent, and the title through a list fetched from the
 * server. The figures come from UserDataManager, so the scene keeps just the last AP values it has
 * drawn.
 */
#include "home/profile/HomeUnitUserInfoScene.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/data/TextTools.h"
#include "engine/input/Clipboard.h"
#include "framework/util/Util.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/profile/UserTitleListDialog.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/home/CountryConst.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/dialog/CommonInputDialog.h"
#include "ui/layout/HorizontalGauge.h"
#include "ui/sound/SoundUISE.h"
#include "units/icon/UnitIcon.h"

namespace Game {
CLASS(HomeUnitUserInfoScene)
SCREEN(HomeUnitUserInfoSceneTask)

void HomeUnitUserInfoScene::OnStart() {
    BindButtons();
    UpdateInfo();
    // The card is filled once before this, so it does not depend on a refresh to show its first
    // figures.
    _playerInfoHeader->_refreshEndCallback += {this, &HomeUnitUserInfoScene::UpdateInfo};
}

void HomeUnitUserInfoScene::BindButtons() {
    // Gives these buttons the same DECIDE sound; the return button is set apart below because it
    // sounds CANCEL.
    const auto bind = [](const Ref<PushZoomButton>& button, Action<> action) {
        button->onClickAction = SoundUISE::With(SEID::DECIDE, std::move(action));
    };
    bind(_buttonCountryChange, [] { NextScene<HomeUnitSelectCountrySceneTask>(); });
    bind(_buttonTitleChange, {this, [this] { StartRoutine(UserTitleChange()); }});
    bind(_buttonUserNameChange, {this, &HomeUnitUserInfoScene::InputUserNameDialog});
    bind(_buttonCommentChange, {this, &HomeUnitUserInfoScene::InputUserCommentDialog});
    bind(
        _buttonFavoriteChange, {this, [this] { _playerInfoHeader->CommonDialog("お気に入り変更", "廃止予定", "OK"); }});
    bind(_buttonBalanceBreakdown, {this, &HomeUnitUserInfoScene::OpenBalanceBreakdown});
    bind(_buttonUserIDCopy, {this, [this] {
                                 Clipboard::SetText(UserSaveData::Get().userUniqueName);
                                 _playerInfoHeader->CommonDialog("ユーザID", "ユーザーIDをコピーしました。", "OK");
                             }});
    bind(_buttonPastRecord, [] { NextScene<SelectPastRecordSceneTask>(); });
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
}

// ---- what is known of the player

void HomeUnitUserInfoScene::UpdateInfo() {
    const auto& info = *UserDataManager::Get()->userInfoData;
    _textTitleName->text = info.GetUserTitleName();
    _textUserName->text = UserDataManager::GetUserName();
    _textComment->text = info.userComment;
    _textLV->text = std::to_string(info.userLevel);
    _textNextEXP->text = Format("{0:#,0}", info.userExperienceNext);
    _expGauge->SetGaugeRatio(info.GetExperienceRatio());
    _textContinuousLoginDays->text = std::to_string(info.continuationPlayDays);
    _textTotalLoginDays->text = std::to_string(info.totalPlayDays);
    _textWinNum->text = std::to_string(info.totalMatchingWin);
    _textGameNum->text = std::to_string(info.totalMatchings);
    _textGold->text = Format("{0:#,0}", info.userGold);
    _textStone->text = Format("{0:#,0}", info.userStoneTotal);
    _textUserID->text = UserSaveData::Get().userUniqueName;
    ShowCountry(info.userRegion);
    InitFavoriteUnitIcon();
    // Makes UpdateAp draw again even if AP and wait are unchanged, since the gauge also depends on
    // userApMax, which new user data may have altered.
    _shownAp = -1;
    UpdateAp();
}

void HomeUnitUserInfoScene::ShowCountry(int region) {
    // Region 1 is place 0. Region 0 gives -1, which as size_t becomes the largest value, so the
    // one comparison below rejects it along with negative and too high regions.
    const size_t place = size_t(region - 1); // without a country, one that no list has
    const bool isKnown = place < CountryConst::COUNTRY_NAME_TBL.size();
    _textCountryName->text = isKnown ? Format("所属国 : {0}", CountryConst::COUNTRY_NAME_TBL[place]) : "";
    // An unknown country borrows the first pictures but shows no name. at() throws if a list has
    // no picture for the place, so both lists must cover the whole name table.
    _imageBG->sprite = ImageBG.at(isKnown ? place : 0);
    _imageCard->sprite = ImageCard.at(isKnown ? place : 0);
}

void HomeUnitUserInfoScene::InitFavoriteUnitIcon() {
    // UpdateInfo can run many times, and without this each run would add another icon.
    Kesh::Util::DestroyAllChildren(_favoriteIconContainer);
    const auto favorite = UserDataManager::Get()->GetFavoriteCharacter();
    // Without a favorite the container stays empty.
    if (!favorite) return;
    const auto icon = _unitIconPrefab->Make<UnitIcon>(_favoriteIconContainer);
    icon->SetStatus(*favorite);
    icon->SwitchUnderStatus(UnitIcon::StatusType::NONE);
    icon->InitIcon();
}

void HomeUnitUserInfoScene::OnFrame() {
    HomeSceneBase::OnFrame();
    UpdateAp();
}

void HomeUnitUserInfoScene::UpdateAp() {
    constexpr int highest = 999;
    const auto player = UserDataManager::Get();
    // Runs every frame, so it must bear a time when nobody is logged in.
    if (!player->isLogin()) return;
    const auto& info = *player->userInfoData;
    const int ap = info.GetNowAp();
    // 61 seconds give 120 / 60 = 2 minutes, and 60 give 119 / 60 = 1. At 0 seconds the result is
    // 0, as 59 / 60 rounds down.
    const int minutes = (int(info.GetRestApRecoverSec()) + 59) / 60; // one that has begun counts as a whole one
    // Spares the texts and the gauge from being set anew each frame. Both values are compared
    // because the minutes run down while AP stays the same.
    if (ap == _shownAp && minutes == _shownWait) return;
    _shownAp = ap;
    _shownWait = minutes;
    // The text stops at 999, but the gauge below uses the true value.
    _textAP->text = std::to_string(std::min(ap, highest));
    // AP may exceed the maximum, and the gauge then stays at 1. The same test keeps a maximum of 0
    // from being divided by. With 30 of 120 the ratio is 0.25.
    _apGauge->SetGaugeRatio(ap >= info.userApMax ? 1 : float(ap) / float(info.userApMax));
    // The wait is shown as hours and two-digit minutes: 125 minutes become 2:05.
    _textAPRecoveryMinute->text = Format("全回復まであと{0}:{1:00}", minutes / 60, minutes % 60);
}

void HomeUnitUserInfoScene::OpenBalanceBreakdown() {
    // Captures nothing and reads the user data anew on each call, so the text holds the figures of
    // the moment it is made.
    const auto balance = [] {
        const auto& info = *UserDataManager::Get()->userInfoData;
        const bool isFreeFirst = MasterDataManager::Get()->masterSettingData->stoneFreeUsePriority == 1;
        return Format("現在所有している\n魔宝珠の内訳です\n\n有償分 {0:#,0}個\n無償分 {1:#,0}個\n\n"
                      "魔宝珠は{2}から先に消費されます\n※反映されるまでに時間が掛かる場合があります",
            info.userStoneCharge, info.userStoneFree, isFreeFirst ? "無償分" : "有償分");
    };
    const auto notice = OpenNotice("魔宝珠の残高内訳", "");
    notice->SetAnswers("OK");
    // The notice is opened with an empty body, and the action given here fills it. The empty title
    // in this call stands beside the one already given to OpenNotice.
    notice->ShowOwned({notice, [notice, balance] { notice->SetConfirmDialog({}, balance()); }});
}

// ---- the name and the comment

void HomeUnitUserInfoScene::OpenInputDialog(const char* title, const char* caption, const std::string& text,
    const char* hint, int longest, Action<bool, std::string> closed) {
    // Shared by the name and the comment, which differ in their texts, the longest input and the
    // callback that receives the answer.
    const auto dialog = MakeDialog<CommonInputDialog>(_commonInputDialogPrefab);
    dialog->SetInputDialog(title, caption, text, hint, longest);
    dialog->OpenWindow(DialogCenter(), std::move(closed));
}

void HomeUnitUserInfoScene::InputUserNameDialog() {
    OpenInputDialog("ユーザー名入力", "全角8文字まで\n(名前はいつでも変更出来ます)", UserDataManager::GetUserName(),
        "名前を入力...", 8, {this, &HomeUnitUserInfoScene::ClosedNameChangeDialogCallback});
}

void HomeUnitUserInfoScene::ClosedNameChangeDialogCallback(bool yesno, std::string inputValue) {
    // A cancelled or unchanged name ends here without a message or a request.
    if (!yesno || inputValue == UserDataManager::GetUserName()) return;
    // A name of blanks alone counts as empty. Trimming serves this test; the name is passed on as
    // it was typed.
    if (TextTools::Trim(inputValue).empty())
        _playerInfoHeader->CommonDialog("ユーザー名入力", "ユーザー名を入力してください", "閉じる");
    else
        UserNameChangeConfirmDialog(inputValue);
}

void HomeUnitUserInfoScene::UserNameChangeConfirmDialog(const std::string& strNewName) {
    const auto dialog = MakeDialog<CommonConfirmDialog>(_commonConfirmDialogPrefab);
    dialog->SetConfirmDialog("ユーザー名確認", Format("「{0}」に変更します\nよろしいですか?", strNewName));
    dialog->ShowTags();
    dialog->SetAnswers("OK", "キャンセル");
    // The name is captured by value, because the answer comes after this method has returned and
    // the reference it was given may no longer be valid.
    dialog->OpenWindow(DialogCenter(), Action(this, [this, strNewName](bool yes) {
        if (yes)
            StartRoutine(UserDataManager::Get()->RequestUserNameChange(
                strNewName, ToldIfRefused("名前に使用できない文字が含まれています。\n名前を入力し直してください。")));
    }));
}

void HomeUnitUserInfoScene::InputUserCommentDialog() {
    OpenInputDialog("一言コメント変更", "全角26文字まで", UserDataManager::Get()->userInfoData->userComment,
        "コメントを入力...", 26, {this, &HomeUnitUserInfoScene::ClosedCommentChangeDialogCallback});
}

void HomeUnitUserInfoScene::ClosedCommentChangeDialogCallback(bool yesno, std::string inputValue) {
    const auto player = UserDataManager::Get();
    // Unlike a name, an empty comment is let through, so the player can delete the old one. There
    // is no second question before the request either.
    if (!yesno || inputValue == player->userInfoData->userComment) return;
    StartRoutine(player->RequestUserCommentChange(
        inputValue, ToldIfRefused("コメントに使用できない文言が含まれています。\nコメントを入力し直してください。")));
}

ServerApiCallback HomeUnitUserInfoScene::ToldIfRefused(const char* refusal) {
    // Speaks up for client code 103 alone; other results pass without a message from here. The
    // texts of name and comment differ, so the caller supplies the refusal.
    return {this, [this, refusal](const Shared<ServerApiData>& call) {
                if (call->ClientCode() == "103")
                    _playerInfoHeader->CommonDialog("<color=yellow>※警告※</color>", refusal, "OK");
            }};
}

// ---- the title

Routine HomeUnitUserInfoScene::UserTitleChange() {
    // A local of the routine, so it lives across the wait for the server and until the dialog has
    // been opened.
    const ServerWait wait;
    // The dialog is opened after this has finished, so the request for the titles comes before the
    // list that shows them.
    co_await UserDataManager::Get()->RequestUserTitleList(nullptr);
    OpenUserTitleListDialog();
}

void HomeUnitUserInfoScene::OpenUserTitleListDialog() {
    const auto dialog = MakeDialog<UserTitleListDialog>(_userTitleListDialog);
    dialog->SetParam(UserDataManager::Get()->userInfoData->GetUserTitleName());
    // The window is given the place of the title button, where the input dialogs use DialogCenter.
    dialog->OpenWindow(_buttonTitleChange->Object()->WorldPosition(), nullptr);
}

} // namespace Game
