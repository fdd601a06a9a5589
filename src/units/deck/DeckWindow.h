#pragma once
#include "engine/draw/Atlas.h"
#include "engine/ui/InputField.h"
#include "units/deck/DeckStatusWindow.h"
#include "units/deck/UnitDeckIconButton.h"

namespace Game {

// The members of a deck with their leader, what they are worth together, and its name. It changes nothing itself.
class DeckWindow : public Component {
public:
    FIELDS(Component, _deckSettingAtlas, _deckIcons, _leaderFrames, _leaderFrameBase, _leaderFrameJoint,
        _leaderFrameChara, _slotSprite, _leaderSkillEffectText, _deckNameField, _deckHpStatusWindow,
        _deckAtkStatusWindow, _changeWindow, _changeLeaderTitle, _changePositionTitle, _changeCaptionText,
        _buttonChangeDecide, _changeTouchBlocker)

    using SETTING_MODE = UnitDeckIconButton::SETTING_MODE;

    Action<ASSIST_TYPE, int> iconTapCallback; // the row and the slot
    Action<int> leaderChangeCallback;         // the slot
    Action<int, int> onDropChangeDeckIcon;    // from one slot to another
    Action<int> pageDragCallback;             // -1 or 1
    Action<const std::string&> deckRenameCallback;
    Action<SETTING_MODE> changeSettingModeCallback;

    void SetDeckAllMembers(const DeckData& deck);
    void RefreshTotalStatus(const DeckData& deck); // and the name
    // Until the player has done with it, drags move the members, or a tap chooses the leader.
    void ChangeSettingMode(SETTING_MODE mode);

    void OnBegin() override;

private:
    void OnClickUnitDeckIcon(const UnitDeckIcon& icon);
    void RefreshLeaderSkill(const DeckData& deck);
    void ShowLeader(int slot, int attribute);

    Shared<Atlas> _deckSettingAtlas; // the leader's frame, in each colour
    std::vector<Ref<UnitDeckIcon>> _deckIcons;
    std::vector<Ref<SceneObject>> _leaderFrames;                  // around the card
    std::vector<Ref<Image>> _leaderFrameChara, _leaderFrameJoint; // below it, and down to the plate with the skill
    Shared<Sprite> _slotSprite;                                   // below the others' cards
    Ref<Image> _leaderFrameBase;
    Ref<Text> _leaderSkillEffectText;
    Ref<InputField> _deckNameField;
    Ref<DeckStatusWindow> _deckHpStatusWindow, _deckAtkStatusWindow;

    Ref<SceneObject> _changeWindow, _changeLeaderTitle, _changePositionTitle;
    Ref<Text> _changeCaptionText;
    Ref<PushZoomButton> _buttonChangeDecide;
    Ref<TouchBlocker> _changeTouchBlocker; // behind the members, above all else

    SETTING_MODE _settingMode = SETTING_MODE::DECK;
};

} // namespace Game
