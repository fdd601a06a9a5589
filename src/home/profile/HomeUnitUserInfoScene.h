/*
 * Declares the profile screen, which displays the player's figures and leads to the dialogs and
 * screens that change them. The texts are filled by UpdateInfo, apart from the AP figures, which
 * UpdateAp follows from frame to frame. The edits run in steps: a button opens a dialog, its
 * closing callback checks the answer, and a request follows.
 */
#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "server/api/ServerApiData.h"
#include "ui/button/PushZoomButton.h"

namespace Game {
class HomePlayerInfoHeader;
class HorizontalGauge;

// The player's card with all figures, and the place where most of it can be changed.
class HomeUnitUserInfoScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonCountryChange, _buttonTitleChange, _buttonUserNameChange, _buttonCommentChange,
        _buttonFavoriteChange, _buttonBalanceBreakdown, _buttonUserIDCopy, _buttonPastRecord, _buttonReturn,
        _textCountryName, _textTitleName, _textUserName, _textComment, _textLV, _textNextEXP, _textAP,
        _textAPRecoveryMinute, _textContinuousLoginDays, _textTotalLoginDays, _textWinNum, _textGameNum, _textGold,
        _textStone, _textUserID, _expGauge, _apGauge, _imageBG, _imageCard, ImageBG, ImageCard, _favoriteIconContainer,
        _unitIconPrefab, _playerInfoHeader, _commonInputDialogPrefab, _commonConfirmDialogPrefab, _userTitleListDialog)

    void OnStart() override;
    // Calls the base class first, then looks whether AP has changed.
    void OnFrame() override;

private:
    void BindButtons();
    // Can be called again at any time after the fields are bound; it replaces what is shown, the
    // favorite icon included.
    void UpdateInfo();
    // Cheap when nothing has changed, as it compares with _shownAp and _shownWait before drawing.
    void UpdateAp();
    // Regions count from 1; others are shown as no country.
    void ShowCountry(int region);
    void InitFavoriteUnitIcon();
    void OpenBalanceBreakdown();

    // ---- what the player writes. A word that the server refuses leaves the old text.
    void OpenInputDialog(const char* title, const char* caption, const std::string& text, const char* hint, int longest,
        Action<bool, std::string> closed);
    void InputUserNameDialog();
    void ClosedNameChangeDialogCallback(bool yesno, std::string inputValue);
    // Expects a name already found to be changed and not blank.
    void UserNameChangeConfirmDialog(const std::string& strNewName);
    void InputUserCommentDialog();
    void ClosedCommentChangeDialogCallback(bool yesno, std::string inputValue);
    // The pointer is kept, not the text, so refusal must outlive the request; string literals do.
    ServerApiCallback ToldIfRefused(const char* refusal);

    Routine UserTitleChange();
    void OpenUserTitleListDialog();

    Ref<PushZoomButton> _buttonCountryChange, _buttonTitleChange, _buttonUserNameChange, _buttonCommentChange,
        _buttonFavoriteChange, _buttonBalanceBreakdown, _buttonUserIDCopy, _buttonPastRecord, _buttonReturn;
    Ref<Text> _textCountryName, _textTitleName, _textUserName, _textComment, _textLV, _textNextEXP, _textAP,
        _textAPRecoveryMinute, _textContinuousLoginDays, _textTotalLoginDays, _textWinNum, _textGameNum, _textGold,
        _textStone, _textUserID;
    Ref<HorizontalGauge> _expGauge, _apGauge;
    Ref<Image> _imageBG, _imageCard;
    // The place is the region less 1. The first entry is also used without a country, so neither
    // list may be empty.
    std::vector<Shared<Sprite>> ImageBG, ImageCard; // of the countries
    Ref<SceneObject> _favoriteIconContainer;
    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Shared<Template> _unitIconPrefab, _commonInputDialogPrefab, _commonConfirmDialogPrefab, _userTitleListDialog;
    // What UpdateAp drew last; -1 stands for nothing drawn yet.
    int _shownAp = -1, _shownWait = -1;
};

} // namespace Game
