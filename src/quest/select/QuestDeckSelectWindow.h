/*
 * Declares the window that joins a quest's details with the choice of a deck. InitWindow fills all
 * of it; the deck selecter is handed out so that its owner can work with it directly.
 */
#pragma once
#include "quest/select/QuestAreaContent.h"
#include "units/picker/DeckSelecterWindow.h"

namespace Game {

// The last look before a quest: what waits there, what can be earned, and who goes.
class QuestDeckSelectWindow : public Component {
public:
    FIELDS(Component, _areaBanner, _regionIcons, _regionSprite, _conditionCheck, _conditionText, _checkOffSprite,
        _checkOnSprite, _completeRewardContainer, _completeRewardGettedFrame, _rewardLayout, _deckSelecter,
        _unitIconTemplate, _itemIconTemplate)

    void InitWindow(const Atlas& bannerAtlas, const QuestSectionData& secData, const QuestAreaData& areaData,
        QUEST_TYPE questType, Action<> areaBannerCallback);
    const Ref<DeckSelecterWindow>& deckSelecter() const { return _deckSelecter; }

private:
    // Fills the icons from the left and hides those left over.
    void SetRegions(const std::vector<int>& regions);
    void SetConditions(const QuestSectionData& secData);
    void SetRewards(const QuestSectionData& secData);

    Ref<QuestAreaContent> _areaBanner;
    // Their number limits how many regions can be shown.
    std::vector<Ref<Image>> _regionIcons;
    std::vector<Shared<Sprite>> _regionSprite; // of the regions 1 to 5
    // Runs parallel to the texts below: the same index is the same condition.
    std::vector<Ref<Image>> _conditionCheck;
    std::vector<Ref<Text>> _conditionText;
    Shared<Sprite> _checkOffSprite, _checkOnSprite;
    // The first and last of these are emptied and refilled with icons; the middle one is only
    // switched on or off.
    Ref<SceneObject> _completeRewardContainer, _completeRewardGettedFrame, _rewardLayout;
    Ref<DeckSelecterWindow> _deckSelecter;
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
