#pragma once
#include "app/scene/SceneBase.h"
#include "engine/core/PerRun.h"
#include "engine/core/Shared.h"

class Canvas;
class ServiceEndDialog;
class Template;
class Text;
class TitleStartButton;
struct TitleNotice;
namespace Game {
class MyButton;
class PushZoomButton;
} // namespace Game

// The first screen and the only way into the game. It leads a player from a cold start over his account and the login
// to the screen on which he goes on.
class TitleScene : public SceneBase {
public:
    FIELDS(SceneBase, _dialogCanvas, _buttonStart, _buttonTakeover, _buttonSaveClear, _versionText, _serviceEndDialog,
        _gameStartDialogPrefab, _passcodeInputDialogPrefab, _commonConfirmDialogPrefab, _commonInputDialogPrefab)

    void OnStartButton();
    void OnPasscodeButton(); // the account comes from another device
    void SetButtonEnable(bool isEnable);
    void GetServerUrl(Action<> succeedCallback);                      // else says why the game can't be played
    static bool CheckLoginResponseError(std::string_view clientCode); // the account is no longer this device's
    static void Restart(bool isSettled); // after a purchase that came late, or was refused. On any screen.
    void MoveToHomeTopScene();

    void OnCreated() override;
    void OnBegin() override;
    void OnFrame() override;

private:
    void _OnStartButton();
    void OpenServiceEnd(int mode);
    void OpenConnectionError();

    // ---- the account
    void OpenGameStartDialog();
    void OpenCreateUserDialog();
    void OpenNameInputDialog();
    void OpenNameInputDialogRetryVersion(Action<> completedCallback);
    void AskName(Action<> named, Action<> empty);
    void OpenPassCodeDialog();
    void RequestUserCreate(const std::string& passCode); // empty: a new account
    Routine RequestUserCreateCoroutine(std::string passCode, Action<> completedCallback);

    // ---- the login, in three steps. The callback gets false when the account is lost.
    void RequestLogin();
    Routine RequestLoginCoroutine(Action<bool> completedCallback);
    Routine RequestLoginCoroutine2(Action<bool> completedCallback); // a new player's name
    Routine RequestLoginCoroutine3(Action<bool> completedCallback); // all data
    void SettlePurchases();
    Routine EnterGame();

    template <class Dialog> Ref<Dialog> MakeDialog(const Shared<Template>& prefab);
    void OpenNotice(const TitleNotice& notice, Action<bool> closed);
    Vector2 DialogCenter() const;

    Ref<Canvas> _dialogCanvas;
    Ref<TitleStartButton> _buttonStart;
    Ref<Game::PushZoomButton> _buttonTakeover;
    Ref<Game::MyButton> _buttonSaveClear; // for development; no player sees it
    Ref<Text> _versionText;
    Ref<ServiceEndDialog> _serviceEndDialog;
    Shared<Template> _gameStartDialogPrefab, _passcodeInputDialogPrefab, _commonConfirmDialogPrefab,
        _commonInputDialogPrefab;
    static inline PerRun<std::string> transferId, transferPassword; // as typed the last time, also at another title
    bool _isAskingToQuit = false;
};
