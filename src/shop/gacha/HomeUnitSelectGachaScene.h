#pragma once
#include "app/scene/HomeSceneBase.h"
#include "framework/net/WebPictures.h"
#include "shop/gacha/GachaCost.h"
#include "shop/gacha/GachaShotButton.h"
#include "shop/gacha/GachaUnit.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "ui/button/FlickInputs.h"
#include "ui/layout/SlideHideObject.h"

namespace Game {
class HomePlayerInfoHeader;

// The offers of the server, one on a page, the next one below it. Each shows who may come, and what a draw costs.
class HomeUnitSelectGachaScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerInfoHeader, _buttonUp, _buttonDown, _buttonDetail, _buttonReturn, _flickInput,
        _imagePrev, _imageCurrent, _imageNext, _obj_1and10, _obj_1Gacha, _obj_10Gacha, _shotButtons, _cutinSkipButton,
        _cutinCanvas, _gachaSingleCutin, _gachaTenCutin, _gachaCutinLotN, _gachaCutinLotR, _gachaCutinLotSR,
        _gachaCutinLotSSR, _gachaResultDialogPrefab, _gachaResultArea)

    void OnStart() override;

private:
    void BindButtons();
    void GachaDataInit(); // takes the offers that concern the player
    void RefreshOffers(); // after a purchase
    bool IsOffered(const GachaData& offer) const;
    bool HasOtherPages() const; // to which the player can turn
    void SetStartPage(int gachaId);
    void SetParam(); // shows the page
    Routine ShowPicture(Ref<Image> image, std::string url);
    void ShowCosts();
    void PageChange(int nDir); // -1: the next one, which lies below; else the one before
    const GachaData& Offer(int page) const;

    // ---- a draw, in HomeUnitSelectGachaSceneDraw.cpp
    void GacyaRun(int shot_type, Vector2 targetPos);
    void OpenConfirmDialog(int shot_type);
    Routine RequestGachaRollCoroutine(int character_gacha_id, int shot_type, GachaCost cost);
    void OpenRefusalDialog(const std::string& code);
    Routine FetchDraw(); // who has come, and their pictures
    Routine ShowDraw();
    static std::vector<GachaUnit> GetDrawnUnits();
    Routine LoadUnitAssets(std::vector<GachaUnit> drawn);
    Routine PlayGachaCutin(std::vector<GachaUnit> drawn); // until its end, or until the player has seen enough
    int GetGachaCutinDirection(RARITY best) const;        // which of the presentations it is
    void OpenGachaResultDialog(const std::vector<GachaUnit>& drawn);
    void ClosedGachaResultDialog();

    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Ref<PushZoomButton> _buttonUp, _buttonDown, _buttonDetail, _buttonReturn;
    Ref<SelectGachaFlickInput> _flickInput;
    Ref<Image> _imagePrev, _imageCurrent, _imageNext;        // slide together
    Ref<SceneObject> _obj_1and10, _obj_1Gacha, _obj_10Gacha; // the buttons for each type of offer
    std::vector<Ref<GachaShotButton>> _shotButtons;          // in all of them
    static inline PerRun<Kesh::WebPictures> _pictures;       // of all offers

    Ref<PushZoomButton> _cutinSkipButton;
    Ref<SceneObject> _cutinCanvas;
    std::vector<Shared<Template>> _gachaSingleCutin, _gachaTenCutin; // from the greatest presentation down
    std::vector<int> _gachaCutinLotN, _gachaCutinLotR, _gachaCutinLotSR, _gachaCutinLotSSR; // how often each one comes
    Shared<Template> _gachaResultDialogPrefab;
    Ref<SceneObject> _gachaResultArea;

    Shared<HomeUnitSelectGachaSceneStack> sceneStackData;
    bool bTutorial = false, _isDrawing = false;
    std::vector<GachaData> allGachaList;
    int current_page_index = 0;
};

} // namespace Game
