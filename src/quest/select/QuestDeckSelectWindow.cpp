/*
 * Fills the screen shown before a quest starts. InitWindow passes the area to the banner and the
 * section to three helpers, for enemy regions, clear conditions and rewards, and then shows the
 * current deck. Old reward icons are removed first, so the window can be filled again for another
 * section.
 */
#include "quest/select/QuestDeckSelectWindow.h"
#include "framework/util/Util.h"
#include "server/requests/UserDataManager.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(QuestDeckSelectWindow)

void QuestDeckSelectWindow::InitWindow(const Atlas& bannerAtlas, const QuestSectionData& secData,
    const QuestAreaData& areaData, QUEST_TYPE questType, Action<> areaBannerCallback) {
    _areaBanner->initContent(bannerAtlas, areaData, questType, std::move(areaBannerCallback), false);
    SetRegions(secData.enemyRegionList);
    SetConditions(secData);
    SetRewards(secData);
    // Without a current deck the selecter is left as it is.
    if (const auto deck = UserDataManager::Get()->GetCurrentDeck()) _deckSelecter->SetDeckAllMembers(*deck);
}

void QuestDeckSelectWindow::SetRegions(const std::vector<int>& regions) {
    size_t shown = 0;
    // Regions count from 1, sprites from 0. A number without a sprite is passed over and takes no
    // icon: with five sprites, 2, 9, 5 fills the first two icons from sprites 1 and 4.
    for (const int region : regions)
        if (region >= 1 && region <= int(_regionSprite.size()) && shown < _regionIcons.size())
            _regionIcons[shown++]->sprite = _regionSprite[size_t(region) - 1];
    for (size_t i = 0; i < _regionIcons.size(); ++i) _regionIcons[i]->Object()->SetActive(i < shown);
}

void QuestDeckSelectWindow::SetConditions(const QuestSectionData& secData) {
    // Texts, checks and clear marks share one index, which is also the QUEST_COMPLETE_TYPE. The
    // other two need at least as many entries as there are texts, or at() throws.
    for (size_t i = 0; i < _conditionText.size(); ++i) {
        const bool isMet = secData.completeClear.at(i) == 1;
        _conditionCheck.at(i)->sprite = isMet ? _checkOnSprite : _checkOffSprite;
        _conditionText[i]->text = secData.GetQuestCompleteString(QUEST_COMPLETE_TYPE(i));
        _conditionText[i]->color = isMet ? Color{} : Color{0.85f, 0.81f, 1, 1};
    }
    // The frame marks the reward as received once exactly three conditions are met.
    _completeRewardGettedFrame->SetActive(std::ranges::count(secData.completeClear, 1) == 3);
}

void QuestDeckSelectWindow::SetRewards(const QuestSectionData& secData) {
    const RewardIcon icons{_itemIconTemplate, _unitIconTemplate};
    Kesh::Util::DestroyAllChildren(_completeRewardContainer);
    // Only the first item of the list is shown.
    if (!secData.completeItemList.empty()) icons.Add(secData.completeItemList.front(), _completeRewardContainer);
    Kesh::Util::DestroyAllChildren(_rewardLayout);
    for (auto& reward : secData.DistinctRewards()) icons.Add(reward, _rewardLayout);
}

} // namespace Game
