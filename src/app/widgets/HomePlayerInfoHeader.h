#pragma once
#include "engine/scene/LayoutFile.h"
#include "server/masters/MasterArticleList.h"
#include "ui/button/PushZoomButton.h"
#include "ui/small/CountText.h"

class Atlas;

namespace Game {
class CommonConfirmDialog;
class HorizontalGauge;
struct UserInfoData;

// The strip along the upper edge of the screens between battles: who plays, and what the player has, always as the
// server last told it. From here open the windows in which more can be had, also while the strip is hidden.
class HomePlayerInfoHeader : public Component {
public:
    FIELDS(Component, _userTitleText, _userNameText, _LvNumText, _apNumText, _apRecoverTimeText, _apGauge,
        _buttonApRecover, _expNextText, _expGauge, _moneyNumText, _stoneNumText, _buttonBuyStone, _regionSymbol,
        _commonUiAtlas, _objVisible, _commonConfirmDialogPrefab, _noticeDialogPrefab, _apRecoverDialogPrefab)

    Event<> _refreshEndCallback;         // when something is new: for whoever shows more of what the player has
    void SetButtonEnable(bool isEnable); // shows the ways to more AP and stones
    void Show(bool bShow);

    // ---- windows above the current screen; they grow out of a point of the world
    void OpenShopBuyDialog(); // the stones, out of their button
    void OpenShopBuyDialog(Vector2 openPos, ARTICLE_TYPE mode);
    void OpenStoneShortageDialog(); // offers the stones, if they are sold
    void OpenStoneShortageDialog(Vector2 shopPos);
    void OpenApRecoverDialog();
    void OpenApRecoverDialog(const Ref<SceneObject>& parentTf, Vector2 openPos);
    void OpenShopBuyConfirmDialogFrame(Vector2 openPos);      // offers room for more units
    void OpenShopBuyConfirmDialogFrameLimit(Vector2 openPos); // says that the player has too many
    void OpenTransactionsLawDialog();
    void OpenWebViewDialog(const std::string& strTitle, const std::string& strURL);

    // ---- notices with one button and with two
    void CommonDialog(const std::string& strTitle, const std::string& strCaption, const std::string& strYesButtonText,
        Action<bool> callBackFunc = nullptr);
    void TestDialog(const std::string& titleStr, const std::string& captionStr, const std::string& buttonYesStr,
        const std::string& buttonNoStr, Action<bool> closedCallback);
    // Silent, and turned around: the answer that goes on is no. With one button the second text is left out.
    Ref<CommonConfirmDialog> CommonDialogGacha(const std::string& strTitle, const std::string& strCaption,
        int numButton, const std::string& strButton1, const std::string& strButton2, Action<bool> callBackFunc);

    // 15: a greeting, 16: stones were bought, 17: something else was, 18: there is room for more units.
    static void PlayShopBuyVoice(int typeId, int variationId);

    void OnBegin() override;
    void OnLateFrame() override; // what changes in a frame is seen in the same one

private:
    void UpdatePlayerInfo();
    void UpdateAp();
    void ShowAp(int ap);
    void OnApButton();

    Ref<Text> _userTitleText, _userNameText, _LvNumText, _apNumText, _apRecoverTimeText, _expNextText;
    Ref<CountText> _moneyNumText, _stoneNumText;
    Ref<HorizontalGauge> _apGauge, _expGauge;
    Ref<PushZoomButton> _buttonApRecover, _buttonBuyStone;
    Ref<Image> _regionSymbol;
    Shared<Atlas> _commonUiAtlas; // has the signs of the countries
    Ref<SceneObject> _objVisible;
    Shared<Template> _apRecoverDialogPrefab;
    Shared<Template> _commonConfirmDialogPrefab, _noticeDialogPrefab; // read with the screen, so that they open at once

    Shared<UserInfoData> _shown;
    bool isAPMax = false;
    int prev_apNow = -1, prev_apMax = -1, prev_calcSec = -1; // what is shown, or on its way there
};

} // namespace Game
