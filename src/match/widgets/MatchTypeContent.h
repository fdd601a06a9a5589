#pragma once
#include "engine/core/PerRun.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/net/WebPictures.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "ui/button/PushZoomButton.h"

class Atlas;

namespace Game {

// The banner of a match, or of all matches of a type. Its callback gets the banner itself, which knows what it stands
// for. The picture comes from the server, or out of the game's own banners.
class MatchTypeContent : public Component {
public:
    FIELDS(Component, _button, _bannerImage, _nameText, _commentView, _leftCommentText, _centerCommentText,
        _rightCommentText)
    using Callback = Action<const MatchTypeContent&>;

    // One match; without a record, all of that type.
    void InitContent(const Atlas& bannerAtlas, const Shared<ClassMatchData>& match, Callback callback);
    void InitContent(const Atlas& bannerAtlas, const Shared<CupMatchData>& match, Callback callback);
    void InitContent(const Atlas& bannerAtlas, const Shared<RewardMatchData>& match, Callback callback);
    // All cups, with the stage of this one, and on request how long it lasts.
    void InitCupMatchTopContent(
        const Atlas& bannerAtlas, const CupMatchData& match, Callback callback, bool isShowRemain);
    void InitDisableContent(const Atlas& bannerAtlas, std::string_view spriteName); // can't be tapped

    Clock::Time GetTermDateTime() const; // the end of the match
    void OnFrame() override;

    // ---- what it stands for
    MATCH_TYPE _matchType = MATCH_TYPE::NONE;
    int _matchId = 0, _deliverId = 0; // 0 for all of the type
    CUP_MATCH_KIND _openKind{};

private:
    void Bind(MATCH_TYPE matchType, Callback callback);
    void Show(const std::string& url, const Shared<Sprite>& banner);

    Ref<PushZoomButton> _button;
    Ref<Image> _bannerImage;
    Ref<Text> _nameText;           // low banners write a season's name on its picture; others have none
    Ref<SceneObject> _commentView; // only on large ones
    Ref<Text> _leftCommentText, _centerCommentText, _rightCommentText;
    std::string _termDatetime;
    std::optional<Clock::Time> _stageEnd; // of the cups; none while their results are counted

    static inline PerRun<Kesh::WebPictures> _pictures; // of all banners
};

} // namespace Game
