#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "home/widgets/FlickInputs.h"

namespace Game {
class HomePlayerInfoHeader;

// The five countries and their queens, to be leafed through. The player can move to another one.
class HomeUnitSelectCountryScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerInfoHeader, _buttonDetail, _buttonDecide, _buttonLeft, _buttonRight, _buttonReturn,
        _countryName, _queenName, _imageCountry, _imageQueen, _imageQueenLeft, _imageQueenRight, _imageBG,
        _imageMazyoouBG, ImageCountry, ImageQueen, ImageBG, ImageMazyoouBG, _selectCountryDetailDialog, _flickInput)

    void OnStart() override;

private:
    void SetParam();
    void PageChange(int index); // 1: the country before, else the next one
    void OpenSelectCountryDetailDialog();
    Routine RequestUserRegionChangeCoroutine();
    static void OnPressBackScene();

    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Ref<PushZoomButton> _buttonDetail, _buttonDecide, _buttonLeft, _buttonRight, _buttonReturn;
    Ref<Text> _countryName, _queenName;
    Ref<Image> _imageCountry, _imageQueen, _imageQueenLeft, _imageQueenRight, _imageBG;
    Ref<Image> _imageMazyoouBG; // the light behind the queen
    std::vector<Shared<Sprite>> ImageCountry, ImageQueen, ImageBG, ImageMazyoouBG;
    Shared<Template> _selectCountryDetailDialog;
    Ref<SelectCountryFlickInput> _flickInput;
    int current_user_region = 1; // that is shown
};

} // namespace Game
