#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/LayoutFile.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/widgets/MatchTypeContent.h"
#include "ui/layout/SlideHideObject.h"

namespace Game {

// What to fight in: the types of matches, and behind two of them a list of their own.
class HomeUnitSelectMatchTypeScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _matchTypeListSlide, _matchTypeListContent, _matchAreaListSlide,
        _matchAreaListContent, _topBannerTemplate, _bannerTemplate)

    void OnStart() override;
    void OnOpening() override { OpenAssistDeckDescriptionDialog(); }

private:
    using Callback = MatchTypeContent::Callback;
    bool HasMatches(MATCH_TYPE matchType) const; // of those with a list
    void SetMatchTypeBanner();
    void SetMatchAreaBanner();
    template <class Match> void AddBanners(const std::vector<Shared<Match>>& matches);
    void ChangeMatchModeContents(MATCH_TYPE openMatchType);

    Callback Opens(MATCH_TYPE matchType); // its list
    void OnClickMatchTypeCallback(const MatchTypeContent& content);
    void OnPressBackScene();
    static void OpenAssistDeckDescriptionDialog(); // once on each device

    Ref<PushZoomButton> _buttonReturn;
    Ref<SlideHideObject> _matchTypeListSlide, _matchAreaListSlide;
    Ref<SceneObject> _matchTypeListContent, _matchAreaListContent;
    Shared<Template> _topBannerTemplate, _bannerTemplate;

    Shared<HomeUnitSelectMatchTypeSceneStack> sceneStackData;
    Shared<Atlas> _questBannerAtlas;
};

} // namespace Game
