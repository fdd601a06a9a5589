/*
 * Declares the home screen and the steps that greet a player on it. OnOpening starts a routine
 * that loads the pictures of reward units, shows the new login bonuses one by one, and then either
 * leaves for a result or news screen or tells of a new season. The menu entries open windows or
 * move to other screens. Windows come either from a member that is kept and reused, or from a
 * template that gives a new one each time.
 */
#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "server/records/home/HomeInfoData.h"
#include "ui/button/PushZoomButton.h"

class SoundClip;

namespace Game {
class HomePlayerInfoHeader;
class HomeTopMenuDialog;
class InfomationBadge;
class ItemListDialog;
class PresentListDialog;

// The hub of all screens outside the battle, with the player's favourite unit.
class HomeTopScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonFavoriteUnit, _buttonMessage, _buttonPresent, _buttonContractor, _buttonDeck,
        _buttonGacha, _buttonShop, _buttonMenu, _buttonVersus, _buttonQuest, _buttonMission, _topUnitImage, _badgeMenu,
        _badgeMessage, _badgePresent, _badgeMission, _menuDialog, _itemListDialog, _presentListDialog,
        _deckSettingTypeDialogPrefab, _configDialogPrefab, _passcodeViewDialogPrefab, _commonConfirmDialogPrefab,
        _loginBonusStandardDialogPrefab, _loginBonusCountryDialogPrefab, _loginBonusTimeDialogPrefab,
        _loginBonusStartDashDialogPrefab, _loginBonusEventDialogPrefab, _touchBlockerLoginBonus, _playerInfoHeader,
        _rankMatchStartDialogPrefab)

    void OnStart() override;
    void OnOpening() override;
    void OnFrame() override;

private:
    void RefreshBadge();
    void BindButtons();
    void Bind(const Ref<PushAnimationButtonBase>& button, Action<> action);
    void SetTopUnitImage(int imageId);
    void PlayFavoriteVoice();
    void OpenDeckSettingTypeDialog();
    void AskForTitle();
    void OpenPresentList();
    Routine ClosedPresentListCoroutine();

    // ---- what greets the player, in HomeTopSceneChecks.cpp
    Routine PreCheckLoginBonusAndAssetLoad();
    // Waits for each window to close before the next one opens, and looks at the announcements
    // only after the last.
    Routine CheckLoginBonusDialog();
    // Both pointers lead into the HomeInfoData that the caller holds, so the caller has to keep it
    // until this routine ends.
    Routine OpenLoginBonusDialog(const StampBookList* book, const StampSquareList* passportToday);
    Routine TellOfSeason(const std::vector<AnnounceMessageList>* announcements);    // when a new one has begun
    bool CheckAnnouncements(const std::vector<AnnounceMessageList>& announcements); // true when it leaves

    // ---- the menu, in HomeTopSceneMenu.cpp
    void BindMenu();
    void MenuItemListCallback();
    // The code has to come from the server first, so the tap only starts a routine and returns.
    void MenuPassCodeCallback() { StartRoutine(RequestPassCodeCoroutine()); }
    Routine RequestPassCodeCoroutine();
    void OpenPassCodeDialog(const std::string& passCode);
    void MenuConfigCallback();
    void MenuSelectMatchTypeCallback();

    Ref<PushZoomButton> _buttonFavoriteUnit, _buttonContractor, _buttonDeck, _buttonGacha, _buttonShop, _buttonMenu,
        _buttonVersus, _buttonQuest;
    Ref<PushAnimationButtonBase> _buttonMessage, _buttonPresent, _buttonMission; // at the edge
    Ref<Image> _topUnitImage;
    Ref<InfomationBadge> _badgeMenu, _badgeMessage, _badgePresent, _badgeMission;
    Ref<HomeTopMenuDialog> _menuDialog;
    Ref<ItemListDialog> _itemListDialog;
    Ref<PresentListDialog> _presentListDialog;
    Shared<Template> _deckSettingTypeDialogPrefab, _configDialogPrefab, _passcodeViewDialogPrefab,
        _commonConfirmDialogPrefab, _loginBonusStandardDialogPrefab, _loginBonusCountryDialogPrefab,
        _loginBonusTimeDialogPrefab, _loginBonusStartDashDialogPrefab, _loginBonusEventDialogPrefab,
        _rankMatchStartDialogPrefab;
    // Raised before the first login bonus window and lowered after the season window. It stays up
    // when CheckAnnouncements leaves for another screen.
    Ref<TouchBlocker> _touchBlockerLoginBonus;
    Ref<HomePlayerInfoHeader> _playerInfoHeader;

    Shared<HomeInfoData> _info; // that the badges show
    std::vector<Shared<SoundClip>> _favoriteCharaVoiceList;
};

} // namespace Game
