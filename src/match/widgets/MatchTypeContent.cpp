/*
 * Turns a match record, or the lack of one, into a banner that can be tapped. The Init methods
 * store what the callback needs to know about the match, choose a sprite from the atlas, and pass
 * it with the record's picture address to Show, which starts a routine on the picture store shared
 * by the banners. The top banner of the cups also sets the end of the stage, from which OnFrame
 * writes the countdown.
 */
#include "match/widgets/MatchTypeContent.h"
#include "engine/data/Format.h"
#include "engine/draw/Atlas.h"
#include "server/player/SecondsSince.h"

namespace Game {
CLASS(MatchTypeContent)

void MatchTypeContent::Bind(MATCH_TYPE matchType, Callback callback) {
    _matchType = matchType;
    // The callback is copied into the action and gets this banner by reference. It therefore sees
    // the ids as they are at the tap, although they are stored only after Bind.
    if (callback) _button->onClickAction = {this, [this, callback] { callback(*this); }}; // else it's a picture
}

void MatchTypeContent::Show(const std::string& url, const Shared<Sprite>& banner) {
    StartRoutine(_pictures->Show(_bannerImage, url, banner));
}

// ---- one match
void MatchTypeContent::InitContent(const Atlas& bannerAtlas, const Shared<ClassMatchData>& match, Callback callback) {
    Bind(MATCH_TYPE::CLASS_MATCH, std::move(callback));
    // A missing record becomes a default one, so the lines below need no check for null.
    const ClassMatchData record = match ? *match : ClassMatchData();
    _matchId = record.classMatchId;
    _termDatetime = record.termDatetime;
    // Having a name text marks the low layout, which also decides the sprite below. The name is
    // written only if the record brings no picture of its own.
    if (_nameText && record.bannerImageUrl.empty()) _nameText->text = record.classMatchName;
    Show(record.bannerImageUrl, bannerAtlas.Find(_nameText ? "bnr_rank_low" : "bnr_rank_top"));
}

void MatchTypeContent::InitContent(const Atlas& bannerAtlas, const Shared<CupMatchData>& match, Callback callback) {
    Bind(MATCH_TYPE::CUP_MATCH, std::move(callback));
    // Leaves before any id is stored, so a new banner keeps its 0 and the callback can tell that
    // it stands for all cups.
    if (!match) return Show("", bannerAtlas.Find("bnr_cup_top_2"));
    _matchId = match->cupMatchId;
    _deliverId = match->cupMatchDeliverId;
    _openKind = match->openKind;
    _termDatetime = match->termDatetime;
    // A bannerId above 0 goes before the cup's own id, which lets several cups share a banner. The
    // stage is part of the sprite's name too.
    const int banner = match->bannerId > 0 ? match->bannerId : match->cupMatchId;
    Show(match->bannerImageUrl, bannerAtlas.Find(Format("bnr_cup_{0}_{1}", banner, match->openKind)));
}

void MatchTypeContent::InitContent(const Atlas& bannerAtlas, const Shared<RewardMatchData>& match, Callback callback) {
    Bind(MATCH_TYPE::REWARD_MATCH, std::move(callback));
    if (!match) return Show("", bannerAtlas.Find("bnr_reward_top"));
    _matchId = match->rewardMatchId;
    _termDatetime = match->termDatetime;
    // Reward match 7 with bannerId 0 takes "bnr_reward_7"; with bannerId 3 it takes
    // "bnr_reward_3".
    const int banner = match->bannerId > 0 ? match->bannerId : match->rewardMatchId;
    Show(match->bannerImageUrl, bannerAtlas.Find(Format("bnr_reward_{0}", banner)));
}

Clock::Time MatchTypeContent::GetTermDateTime() const {
    // A text that can't be read as a time counts as year one, so callers get a time in any case.
    return Clock::FromText(_termDatetime).value_or(Clock::yearOne);
}

// ---- all of a type
static std::string EndOf(const CupMatchData& match) {
    const char* stage = match.openKind == CUP_MATCH_KIND::PRE        ? "前哨戦 "
                        : match.openKind == CUP_MATCH_KIND::MAIN     ? "本戦 "
                        : match.openKind == CUP_MATCH_KIND::RESULT   ? "集計結果掲載 "
                        : match.openKind == CUP_MATCH_KIND::INTERVAL ? "準備中 "
                                                                     : "";
    return Format("{0}{1:M/d HH:mm}まで", stage, Clock::FromText(match.termDatetime).value_or(Clock::yearOne));
}

static std::string Remaining(int64_t seconds) {
    // Whole units are counted, and the two largest are written. 93,784 seconds make 1,563 minutes,
    // 26 hours and 1 day, which gives "あと1日2時間"; 3,725 seconds give "あと1時間2分".
    const int64_t minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
    if (days > 0) return Format("あと{0}日{1}時間", days, hours % 24);
    if (hours > 0) return Format("あと{0}時間{1}分", hours, minutes % 60);
    if (minutes > 0) return Format("あと{0}分{1}秒", minutes, seconds % 60);
    return Format("あと{0}秒", seconds);
}

void MatchTypeContent::InitCupMatchTopContent(
    const Atlas& bannerAtlas, const CupMatchData& match, Callback callback, bool isShowRemain) {
    Bind(MATCH_TYPE::CUP_MATCH, std::move(callback));
    const bool isInterval = match.openKind == CUP_MATCH_KIND::INTERVAL;
    // The interval alone has a sprite for each openParam, which follows the stage without a
    // separator.
    const std::string stage = Format("{0}", match.openKind) + (isInterval ? Format("{0}", match.openParam) : "");
    Show("", bannerAtlas.Find("bnr_cup_top_" + stage));

    const bool isCounting = isInterval && match.openParam == CUP_MATCH_PARAM::AGGREGATING;
    _commentView->SetActive(isShowRemain);
    // While results are counted, the centre text takes the place of the end and of the countdown.
    _leftCommentText->text = isCounting ? "" : EndOf(match);
    _centerCommentText->text = isCounting ? "集計中" : "";
    _rightCommentText->text = "";
    // The server's remaining seconds are turned into a fixed end on the local clock, so OnFrame
    // has only to compare the two and needs no further request.
    if (!isCounting) _stageEnd = Clock::Now() + std::chrono::seconds(match.termDatetimeRemain);
}

void MatchTypeContent::OnFrame() {
    // Only InitCupMatchTopContent sets an end. The check also keeps banners without comment texts
    // from touching them here.
    if (_stageEnd) _rightCommentText->text = Remaining(SecondsUntil(*_stageEnd));
}

void MatchTypeContent::InitDisableContent(const Atlas& bannerAtlas, std::string_view spriteName) {
    // Bind isn't called, so a new banner keeps the type NONE and has no action.
    _button->Enable(false);
    Show("", bannerAtlas.Find(spriteName));
}

} // namespace Game
