#pragma once
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "ui/button/FlickInputs.h"

class AssetResourceManager;

namespace Game {

// The five countries and their queens, to be leafed through. Each queen greets who looks at her country.
class CountryPages : public Component {
public:
    FIELDS(Component, _buttonDetail, _buttonLeft, _buttonRight, _countryName, _queenName, _imageCountry, _imageQueen,
        _imageQueenLeft, _imageQueenRight, _imageBG, _imageMazyoouBG, ImageCountry, ImageQueen, ImageBG, ImageMazyoouBG,
        _selectCountryDetailDialog, _flickInput)

    static void AddVoices(AssetResourceManager& assets); // for the task of the screen

    void Show(int region); // the first country for a player without one
    int Region() const { return current_user_region; }
    void Ask(Action<> chosen); // asks whether the player wants the country that is shown

    void OnCreated() override;

private:
    void SetParam();
    void PageChange(int index); // 1: the country before, else the next one
    void OpenSelectCountryDetailDialog();

    Ref<PushZoomButton> _buttonDetail, _buttonLeft, _buttonRight;
    Ref<Text> _countryName, _queenName;
    Ref<Image> _imageCountry, _imageQueen, _imageQueenLeft, _imageQueenRight, _imageBG;
    Ref<Image> _imageMazyoouBG; // the light behind the queen
    std::vector<Shared<Sprite>> ImageCountry, ImageQueen, ImageBG, ImageMazyoouBG;
    Shared<Template> _selectCountryDetailDialog;
    Ref<SelectCountryFlickInput> _flickInput;
    int current_user_region = 1; // that is shown
};

} // namespace Game
