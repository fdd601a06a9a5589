#pragma once
#include "engine/text/Text.h"
#include "server/records/units/DeckData.h"
#include "ui/layout/PageGuideGrid.h"
#include "ui/layout/SlideHideObject.h"
#include "units/icon/UnitIcon.h"
#include "units/icon/UnitIconDragButton.h"

namespace Game {

// Lets the player leaf through the decks of a kind before a battle. The one that is seen last is the current one. Its
// members are there at first; two switches show who assists.
//
//     UserSaveData::GetUserLocalSetting().currentDeckType = DECK_TYPE::QUEST;
//     _deckSelecter->iconTapCallback = [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };
//     _deckSelecter->SetDeckAllMembers(*player->GetCurrentDeck());
//
// The small pictures of the decks' units must be among the screen's assets.
class DeckSelecterWindow : public Component {
public:
    FIELDS(Component, _mainDeckFrames, _hpAssistFrames, _atkAssistFrames, _iconRole, _deckNameFrameImage, _deckNameText,
        _InnerWindowSlide, _buttonDeckPageLeft, _buttonDeckPageRight, _pageGuideGrid, _buttonHpAssist, _buttonAtkAssist,
        _buttonOnSprite, _buttonOffSprite, _assistFrameSprites, _emptyFrameSprite, _supporterFrameSprite,
        _slideDuration)

    Action<const Ref<UnitIcon>&> iconTapCallback, iconLongTapCallback;
    Action<> emptyTapCallback;

    void SetDeckAllMembers(const DeckData& deck);
    void OnBegin() override;

private:
    using Frames = std::vector<Ref<UnitIconDragButton>>; // each holds an icon
    void SetRow(const DeckData& deck, const Frames& frames, const DeckData::Row& units, int supporterSlot);
    void OnPressDeckPageArrow(int movePage);
    void ChangeAssistType(ASSIST_TYPE assistType);

    Frames _mainDeckFrames, _hpAssistFrames, _atkAssistFrames;
    Ref<SceneObject> _iconRole; // the three rows side by side
    Ref<Image> _deckNameFrameImage;
    Ref<Text> _deckNameText;
    Ref<SlideHideObject> _InnerWindowSlide; // all that changes with the deck
    Ref<PushZoomButton> _buttonDeckPageLeft, _buttonDeckPageRight, _buttonHpAssist, _buttonAtkAssist;
    Ref<PageGuideGrid> _pageGuideGrid;
    Shared<Sprite> _buttonOnSprite, _buttonOffSprite, _emptyFrameSprite, _supporterFrameSprite;
    std::vector<Shared<Sprite>> _assistFrameSprites; // of the name, for each row
    float _slideDuration = 0.2f;

    ASSIST_TYPE _dispAssistType = ASSIST_TYPE::MAIN;
};

} // namespace Game
