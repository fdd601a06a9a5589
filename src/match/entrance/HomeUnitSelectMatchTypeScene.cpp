/*
 * Shows the types of matches as banners and, for cups and reward matches, a second list that
 * slides in over the same scene. Which list is open is kept in the stack data, so the scene can be
 * built again with the same one. OnStart checks that choice against the lists in the user data,
 * fills the banners and shows one of the two slides. From then on taps go through
 * ChangeMatchModeContents, which swaps the slides, or through OnClickMatchTypeCallback, which
 * leaves for another scene.
 */
#include "match/entrance/HomeUnitSelectMatchTypeScene.h"
#include "app/media/BgmManager.h"
#include "engine/ui/ScrollView.h"
#include "framework/util/Util.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/entrance/MatchTexts.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/SeenNews.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeUnitSelectMatchTypeScene)
SCREEN(HomeUnitSelectMatchTypeSceneTask)
using Direction = SlideHideObject::SlideOutDirection;

void HomeUnitSelectMatchTypeScene::OnStart() {
    sceneStackData = GetNowSceneStackData<HomeUnitSelectMatchTypeSceneStack>();
    _backButtonAction = {this, &HomeUnitSelectMatchTypeScene::OnPressBackScene};
    _buttonReturn->onClickAction = _backButtonAction;
    _questBannerAtlas = task()->assetResourceManager->GetAsset<Atlas>("QUEST_BANNER", "atlas");
    BgmManager::Play("ID_BGM_MATCH");

    // A reference into the stack data, so the correction below is remembered too. A remembered
    // list may have become empty by now, and SetMatchAreaBanner takes the first cup without
    // asking.
    auto& open = sceneStackData->_openMatchType;
    if (!HasMatches(open)) open = MATCH_TYPE::NONE;
    SetMatchTypeBanner();
    SetMatchAreaBanner();
    (open == MATCH_TYPE::NONE ? _matchTypeListSlide : _matchAreaListSlide)->SetSlideIn(true, Direction::NONE);
}

// True for cups and reward matches alone, and only when their list has entries. NONE and other
// types give false, so they never count as an open list.
bool HomeUnitSelectMatchTypeScene::HasMatches(MATCH_TYPE matchType) const {
    const auto player = UserDataManager::Get();
    return (matchType == MATCH_TYPE::CUP_MATCH && !player->cupMatchListData->cupMatchList.empty()) ||
           (matchType == MATCH_TYPE::REWARD_MATCH && !player->rewardMatchListData->rewardMatchList.empty());
}

// ---- the banners
void HomeUnitSelectMatchTypeScene::SetMatchTypeBanner() {
    const auto player = UserDataManager::Get();
    const auto& atlas = *_questBannerAtlas;
    const auto add = [this] { return _topBannerTemplate->Make<MatchTypeContent>(_matchTypeListContent); };
    // The first cup lends its data to the banner of the whole type. Without cups, a disabled
    // banner keeps the place.
    if (HasMatches(MATCH_TYPE::CUP_MATCH))
        add()->InitCupMatchTopContent(
            atlas, *player->cupMatchListData->cupMatchList.front(), Opens(MATCH_TYPE::CUP_MATCH), true);
    else
        add()->InitDisableContent(atlas, "bnr_nocup");

    const auto& seasons = player->classMatchListData->classMatchList;
    if (seasons.empty()) add()->InitDisableContent(atlas, "bnr_norank");
    // Only seasons with status 1 get a banner, each leading straight to its match and not to a
    // second list.
    for (auto& season : seasons)
        if (season->status == 1)
            add()->InitContent(atlas, season, {this, &HomeUnitSelectMatchTypeScene::OnClickMatchTypeCallback});

    // The empty pointer makes this the banner of the type and not of one match. Without reward
    // matches there is no banner at all, not even a disabled one.
    if (HasMatches(MATCH_TYPE::REWARD_MATCH))
        add()->InitContent(atlas, Shared<RewardMatchData>(), Opens(MATCH_TYPE::REWARD_MATCH));
}

// The type stands above its matches, and leads back.
void HomeUnitSelectMatchTypeScene::SetMatchAreaBanner() {
    const MATCH_TYPE open = sceneStackData->_openMatchType;
    // Returns before the old banners are destroyed, so that on the way back the list still has its
    // content while it slides out.
    if (open == MATCH_TYPE::NONE) return;
    Kesh::Util::DestroyAllChildren(_matchAreaListContent);
    const auto player = UserDataManager::Get();
    const auto header = _topBannerTemplate->Make<MatchTypeContent>(_matchAreaListContent);
    const Callback back = {this, [this](const MatchTypeContent&) { OnPressBackScene(); }};
    if (open == MATCH_TYPE::CUP_MATCH) {
        const auto& cups = player->cupMatchListData->cupMatchList;
        // front() needs at least one cup. OnStart resets the choice when there is none, and the
        // banner that opens this list is made only when there is one.
        header->InitCupMatchTopContent(*_questBannerAtlas, *cups.front(), back, false);
        AddBanners(cups);
    } else {
        header->InitContent(*_questBannerAtlas, Shared<RewardMatchData>(), back);
        AddBanners(player->rewardMatchListData->rewardMatchList);
    }
}

template <class Match> void HomeUnitSelectMatchTypeScene::AddBanners(const std::vector<Shared<Match>>& matches) {
    for (auto& match : matches)
        _bannerTemplate->Make<MatchTypeContent>(_matchAreaListContent)
            ->InitContent(*_questBannerAtlas, match, {this, &HomeUnitSelectMatchTypeScene::OnClickMatchTypeCallback});
}

// Swaps the two lists. Opening the cups sends the types out with LEFT and brings the cups in with
// the reverse direction; going back uses RIGHT and its reverse, so the movement is mirrored.
void HomeUnitSelectMatchTypeScene::ChangeMatchModeContents(MATCH_TYPE openMatchType) {
    if (std::exchange(sceneStackData->_openMatchType, openMatchType) == openMatchType) return; // a second tap
    // The banners are made before the slide, so the list comes in already filled.
    SetMatchAreaBanner();
    const bool isDeeper = openMatchType != MATCH_TYPE::NONE;
    if (isDeeper) ScrollView::ShowTops(*_matchAreaListSlide->Object());
    const auto way = isDeeper ? Direction::LEFT : Direction::RIGHT;
    SlideHideObject::SlideOutFromList({isDeeper ? _matchTypeListSlide : _matchAreaListSlide}, way, nullptr);
    SlideHideObject::SlideInFromList(
        {isDeeper ? _matchAreaListSlide : _matchTypeListSlide}, SlideHideObject::GetReverseDirection(way), nullptr);
}

// ---- what the player does
MatchTypeContent::Callback HomeUnitSelectMatchTypeScene::Opens(MATCH_TYPE matchType) {
    return {this, [this, matchType](const MatchTypeContent&) {
                SoundUISE::PlaySe(SEID::DECIDE);
                ChangeMatchModeContents(matchType);
            }};
}

// The order of the tests matters: a cup in its RESULT stage goes to the results even when its date
// has passed. Otherwise a match whose end has been reached, to the very moment, may be out of
// date, so a notice loads this scene and its lists anew.
void HomeUnitSelectMatchTypeScene::OnClickMatchTypeCallback(const MatchTypeContent& content) {
    SoundUISE::PlaySe(SEID::DECIDE);
    const auto& [type, id, deliver] = std::tuple(content._matchType, content._matchId, content._deliverId);
    if (content._openKind == CUP_MATCH_KIND::RESULT)
        NextScene<RankFinalResultSceneTask>(std::make_shared<RankFinalResultSceneStack>(type, id));
    else if (Clock::Now() >= content.GetTermDateTime())
        OpenNotice(MatchTexts::Name(type), "更新があります\n再読み込みします",
            [](bool) { NextScene<HomeUnitSelectMatchTypeSceneTask>(); });
    else
        NextScene<MatchEntranceSceneTask>(std::make_shared<MatchEntranceSceneStack>(type, id, deliver));
}

// Goes back one step at a time: from an open list to the types, and only from the types out of the
// scene.
void HomeUnitSelectMatchTypeScene::OnPressBackScene() {
    SoundUISE::PlaySe(SEID::CANCEL);
    if (sceneStackData->_openMatchType == MATCH_TYPE::NONE)
        BackScene();
    else
        ChangeMatchModeContents(MATCH_TYPE::NONE);
}

void HomeUnitSelectMatchTypeScene::OpenAssistDeckDescriptionDialog() {
    constexpr auto kind = &UserLocalSetting::assistDeckIntroFlag;
    if (!SeenNews::IsDue(kind, 1)) return;
    // It is remembered when the notice closes and not when it opens, so leaving the game in
    // between shows it again. The number must be the same in IsDue and Remember.
    OpenNotice(
        "アシストデッキ",
        "バトルデッキの後ろに、アシストデッキを\n並べられます。仲間のHPとATKが、\nそのぶん上がります。",
        [](bool) { SeenNews::Remember(kind, 1); }, "Quest/WideNotice");
}

} // namespace Game
