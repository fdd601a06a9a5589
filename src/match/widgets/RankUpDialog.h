#pragma once
#include "engine/draw/Image.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {
class HomeSceneBaseTask;

// The queen of the player's country tells of a higher rank. A tap anywhere closes it.
//
//     RankUpDialog::AddAssets(*task(), countryId);
//
// Once they are loaded, the window can be filled and opened.
class RankUpDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _placeImage, _countryBgSprite, _charaImage, _beforeRankImage, _afterRankImage,
        _afterRankLightImage, _rankFontSprite, _buttonScreen)

    static void AddAssets(HomeSceneBaseTask& task, int countryId);
    void SetDialog(int beforeRank, int afterRank, int countryId);

private:
    Ref<Image> _placeImage, _charaImage, _beforeRankImage, _afterRankImage, _afterRankLightImage;
    std::vector<std::string> _countryBgSprite;   // from country 1
    std::vector<Shared<Sprite>> _rankFontSprite; // from rank 1
    Ref<PushZoomButton> _buttonScreen;
};

} // namespace Game
