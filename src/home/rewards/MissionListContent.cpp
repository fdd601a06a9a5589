/*
 * Fills one row of the mission list. SetMission writes the caption, progress, reward and status
 * once, while OnFrame keeps the remaining time current from _end, which is set just for a mission
 * that is under way and is no achievement.
 */
#include "home/rewards/MissionListContent.h"
#include "engine/data/Format.h"
#include "server/player/SecondsSince.h"
#include "ui/layout/HorizontalGauge.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(MissionListContent)

void MissionListContent::OnBegin() {
    // The callback is looked up at the tap, so it can still be set after the row has been made.
    _buttonReceive->onClickAction = {this, [this] { receiveButtonCallback(this); }};
}

// Rounds down in the largest unit that fits: 90000 seconds give 1 day, 7199 give 1 hour. Below a
// minute it still says 1, even for zero or less.
static std::string RemainDayText(int64_t seconds) {
    constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    if (seconds >= day) return Format("残り期間 {0}日", seconds / day);
    if (seconds >= hour) return Format("残り{0}時間", seconds / hour);
    return Format("残り{0}分", std::max<int64_t>(1, seconds / minute));
}

void MissionListContent::SetMission(int contentId, const MissionData& mission) {
    this->contentId = contentId;
    SetCaption(mission.mission_message);
    const int count = mission.mission_count, most = mission.mission_count_max;
    _itemNumTMP->text = Format("達成度 {0}/{1}", count, most);
    // A maximum below 1 gives a full gauge instead of a division by zero.
    _completeGauge->SetGaugeRatio(most < 1 ? 1 : float(count) / float(most));
    const bool isLimited = !mission.IsAchievement() && mission.status == underWay;
    _end.reset();
    // Counted from the time of the data, not from now, so a row rebuilt later from the same data
    // keeps its end.
    if (isLimited) _end = mission._lastUpdateTime + std::chrono::seconds(mission.transmission_term_remain);
    OnFrame();
    const int number = RewardIcon::ShownNumber(mission.item_type, mission.item_num);
    _itemNumText->text = number < 0 ? "" : Format("×{0:#,#}", number);
    RewardIcon{_itemIconPrefab, _unitIconPrefab}.Add({mission.item_type, mission.item_id, -1}, _itemIconContainer);
    SetStatus(mission.status);
}

void MissionListContent::OnFrame() {
    _itemRemainDayTMP->text = _end ? RemainDayText(SecondsUntil(*_end)) : "";
}

void MissionListContent::SetCaption(const std::string& message) {
    // Without a line break end is npos, and substr then takes the whole message as the caption.
    const size_t end = message.find('\n');
    const bool hasRule = end != std::string::npos;
    _itemCaptionTMP->text = message.substr(0, end);
    _itemRuleTMP->text = hasRule ? message.substr(end + 1) : "";
    _itemRuleTMP->Object()->SetActive(hasRule);
}

void MissionListContent::SetStatus(int status) {
    _objComplete->SetActive(status != underWay);
    _objReceiveEnable->SetActive(status == achieved);
    _objTouchBlocker->SetActive(status == done);
    _buttonReceive->Enable(status == achieved);
}

} // namespace Game
