#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "framework/net/WebPictures.h"
#include "match/season/RankerField.h"
#include "ui/button/PushZoomButton.h"

namespace Game {

// The ceremony at the end of a season or a cup: the three best step into the light, then comes the whole ranking, then
// what the player has won.
class RankFinalResultScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _resultCanvas, _titleBanner, _bannerLoadTimeout, _buttonTopScreen, _rankerFields,
        _legendRankStripSprite, _normalRankStripSprite, _rankingListDialogTemplate, _rankingRewardDialogTemplate)

    void OnStart() override;
    void OnOpening() override;

private:
    void SetRankerFields();
    Routine Begin();
    void OpenRankingList();
    void OpenReward();

    Ref<SceneObject> _resultCanvas; // what moves; its show begins when it appears
    Ref<Image> _titleBanner;
    float _bannerLoadTimeout = 5; // seconds; then it begins without the picture
    Ref<PushZoomButton> _buttonTopScreen;
    std::vector<Ref<RankerField>> _rankerFields;
    std::vector<Shared<Sprite>> _legendRankStripSprite, _normalRankStripSprite; // of a season and of a cup
    Shared<Template> _rankingListDialogTemplate, _rankingRewardDialogTemplate;

    Kesh::WebPictures _pictures;
    Routine _banner;
};

} // namespace Game
