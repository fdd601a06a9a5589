#pragma once
#include "app/loading/LoadingUI.h"

// The loading screen of the large download. A player who has just chosen a country sees it.
class AssetBundleLoadingUI : public LoadingUI {
public:
    FIELDS(LoadingUI, ImageBG, _imageBG, _titleChara)

    static bool CheckNeedCountryBG();

    void OnBegin() override;

private:
    std::vector<std::string> ImageBG; // one for each region; only the one that is shown is loaded
    Ref<Image> _imageBG;
    Ref<SceneObject> _titleChara; // is seen when no country is
};
