/*
 * Fills one row of the section list and turns it between its two faces, information and rewards.
 * initContent sets everything from the section's data and starts on the information face; OnFrame
 * then keeps the colour of the cost up to date. It is meant to run once for each row, as cost and
 * reward icons are added without removing earlier ones.
 */
#include "quest/select/QuestSectionContent.h"
#include "engine/data/AtOrFirst.h"
#include "engine/data/Format.h"
#include "engine/motion/Tween.h"
#include "units/item/ItemIcon.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(QuestSectionContent)

void QuestSectionContent::initContent(const QuestSectionData& sectionData, QUEST_TYPE questType, Action<> callback) {
    _button->onClickAction = std::move(callback);
    // Status 1 shows the sign for new, 3 the one for cleared; with any other value both are
    // hidden.
    _newIcon->SetActive(sectionData.status == 1);
    _clearIcon->SetActive(sectionData.status == 3);
    _frameImage->sprite = AtOrFirst(_frameSprites, sectionData.questRegion);
    _signImage->sprite = AtOrFirst(_signSprites, sectionData.questRegion);
    // Section ids count from 1, places from 0; an id below 1 is treated as the first.
    const size_t place = size_t(std::max(1, sectionData.questSectionId)) - 1;
    // Weekly quests show a label in place of a number, and places past the end take the last one:
    // with three labels, section 5 gets the third.
    _sectionNumText->text = questType == QUEST_TYPE::WEEK_QUEST
                                ? _sectionClassStrings.at(std::min(place, _sectionClassStrings.size() - 1))
                                : Format("第{0}節", sectionData.questSectionId);
    // completeClear needs an entry for each symbol, or at() throws.
    for (size_t i = 0; i < _progressSymbol.size(); ++i)
        _progressSymbol[i]->sprite = sectionData.completeClear.at(i) > 0 ? _progressOnSprite : _progressOffSprite;
    _battleWaveNumText->text = Format("×{0}", sectionData.enemyDeckCount);
    SetCost(sectionData);
    SetRewards(sectionData);
    SwitchFrameType(0);
}

// The template shows the sign of AP. Any other cost puts its own icon there.
void QuestSectionContent::SetCost(const QuestSectionData& sectionData) {
    _cost = BattleCost::Of(sectionData);
    _costNumText->text = std::to_string(_cost.num);
    if (_cost.itemId == 0) return;
    // Only the picture is switched off, not its object, because the new icon is placed under that
    // object and has to stay visible.
    _costIcon->Get<Image>()->SetEnabled(false);
    const auto icon = _itemIconTemplate->Make<ItemIcon>(_costIcon);
    icon->InitIcon(ITEM_TYPE::ITEM, _cost.itemId, -1);
    icon->SetFrame(false);
    icon->SetDefaultTapItemDetail();
}

// What is missing may come while the row stands there: AP grow back, and the shop is open.
void QuestSectionContent::OnFrame() {
    _costNumText->color = _cost.IsHeld() ? Color{} : Color{1, 0.42f, 0.42f, 1};
}

void QuestSectionContent::SetRewards(const QuestSectionData& sectionData) {
    RewardIcon{_itemIconTemplate, _unitIconTemplate}.Add(
        {sectionData.firstRewardItemType, sectionData.firstRewardItemId, sectionData.firstRewardItemNum},
        _firstRewardIconContainer);
    // Status 3 and above mark the first reward as received.
    _firstRewardGettedFrame->SetActive(sectionData.status > 2);
    constexpr size_t most = 12;
    auto rewards = sectionData.DistinctRewards();
    // Cuts 15 rewards to 12 but leaves 5 as they are; without the minimum, a short list would be
    // padded with blank entries.
    rewards.resize(std::min(rewards.size(), most));
    const RewardIcon icons{_itemIconTemplate, _smallUnitIconTemplate};
    for (auto& reward : rewards) icons.Add(reward, _questRewardLayout);
}

void QuestSectionContent::SwitchFrameType(int frameType) {
    // Type 1 is the reward face; any other value shows the information.
    _infoFrame->SetActive(frameType != 1);
    _rewardFrame->SetActive(frameType == 1);
}

// Turns the row like a card: after the delay its width shrinks to 0, the faces are exchanged while
// nothing can be seen, and the width grows back. The turn takes 0.18 seconds in all, after the
// delay.
void QuestSectionContent::TurnToFrameType(int frameType, float delay) {
    constexpr float halfATurn = 0.09f;
    Tween::Delay(Ref(this), delay, [this, frameType] {
        Tween::Scale(_turningPart, {1, 0, 1}, halfATurn).OnComplete(Action(this, [this, frameType] {
            SwitchFrameType(frameType);
            Tween::Scale(_turningPart, 1, halfATurn);
        }));
    });
}

} // namespace Game
