#pragma once
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/quest/QuestEndData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {
class HomeSceneBaseTask;

// A unit has grown fonder of the player, and has brought something. A tap anywhere closes it.
//
//     if (ClosenessUpDialog::IsFor(friendly)) ClosenessUpDialog::AddAssets(*task(), friendly);
//
// Once they are loaded, the window can be filled and opened.
class ClosenessUpDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _placeImage, _countryBgSprite, _charaImage, _beforeLvNumText, _afterLvNumText, _lvMax,
        _rewardFrame, _rewardIconContainer, _rewardNameText, _buttonScreen, _unitIconTemplate, _itemIconTemplate)

    static bool IsFor(const DeckFriendlyDataResponse& friendlyData); // a new level, of a unit that the player has
    static void AddAssets(HomeSceneBaseTask& task, const DeckFriendlyDataResponse& friendlyData);
    void SetDialog(const DeckFriendlyDataResponse& friendlyData);

private:
    void SetReward(const ItemTypeDataResponse& reward);

    Ref<Image> _placeImage, _charaImage;
    std::vector<std::string> _countryBgSprite; // by colour
    Ref<Text> _beforeLvNumText, _afterLvNumText, _rewardNameText;
    Ref<SceneObject> _lvMax, _rewardFrame, _rewardIconContainer;
    Ref<PushZoomButton> _buttonScreen;
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
