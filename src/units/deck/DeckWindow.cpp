/*
 * Draws a deck and turns taps, drags and typing into callbacks, leaving the deck itself to the
 * owner. SetDeckAllMembers gives the icons their slot numbers and units, then refreshes the
 * leader's frame and the totals. The same icons serve three modes, and _settingMode decides what a
 * tap on them means. The owner sets the callbacks and calls SetDeckAllMembers again after a
 * change, since a callback alone does not redraw the deck.
 */
#include "units/deck/DeckWindow.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/InputFieldLimiter.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(DeckWindow)

using IconType = UnitIconBase::IconType;

void DeckWindow::OnBegin() {
    for (auto& icon : _deckIcons) {
        icon->SetTapAction({this, [this, icon] { OnClickUnitDeckIcon(*icon); }});
        // The slot numbers are read when the drop happens, not here, because SetDeckAllMembers is
        // what assigns them.
        icon->onDropAction = Action(this, [this](const Ref<UnitDeckIcon>& from, const Ref<UnitDeckIcon>& to) {
            onDropChangeDeckIcon(from->iconIdx, to->iconIdx);
        });
        icon->Object()->Get<UnitDeckIconButton>()->pageDragCallback = {
            this, [this](int step) { pageDragCallback(step); }};
    }
    _buttonChangeDecide->onClickAction = {this, [this] { ChangeSettingMode(SETTING_MODE::DECK); }};
    InputFieldLimiter::AddInputFieldLimitter(_deckNameField);
    _deckNameField->onEndEdit += Action(this, [this](const std::string&) { deckRenameCallback(_deckNameField->text); });
}

void DeckWindow::SetDeckAllMembers(const DeckData& deck) {
    for (size_t slot = 0; slot < deck.members.size(); ++slot) {
        _deckIcons.at(slot)->iconIdx = int(slot);
        _deckIcons[slot]->SetUnit(
            UserDataManager::Get()->GetUserCharacterData(deck.members[slot]), int(slot) == deck.supporterIdx);
    }
    RefreshLeaderSkill(deck);
    RefreshTotalStatus(deck);
}

void DeckWindow::RefreshTotalStatus(const DeckData& deck) {
    _deckHpStatusWindow->SetMainDeckHp(deck, UserDataManager::Get()->userInfoData->userDeckCost);
    _deckAtkStatusWindow->SetMainDeckAtk(deck);
    // Text that the player is still typing is not overwritten by a refresh.
    if (!_deckNameField->IsEditing()) _deckNameField->text = deck.deckName;
}

void DeckWindow::OnClickUnitDeckIcon(const UnitDeckIcon& icon) {
    if (_settingMode == SETTING_MODE::DECK) iconTapCallback(ASSIST_TYPE::MAIN, icon.iconIdx);
    // In POSITION mode a tap does nothing, and in LEADER mode an icon of a type below MEMBER can't
    // be chosen.
    if (_settingMode == SETTING_MODE::LEADER && icon.Type >= IconType::MEMBER) leaderChangeCallback(icon.iconIdx);
}

// ---- the leader
void DeckWindow::RefreshLeaderSkill(const DeckData& deck) {
    const auto* leader = deck.leaderIdx < 0 ? nullptr : deck.GetMemberMasterCharacterData(deck.leaderIdx);
    const auto* skill = leader ? MasterDataManager::GetSkillData(leader->leaderSkillId) : nullptr;
    // A leader without a leader skill still gets its frame, with attribute 0 and the text for
    // none. Without a leader the text is empty, and slot -1 matches no frame.
    _leaderSkillEffectText->text = skill ? skill->GetSkillEffectText(1, {0, 0, 0, 0}) : leader ? "なし" : "";
    ShowLeader(leader ? deck.leaderIdx : -1, skill ? int(leader->attribute) : 0);
}

void DeckWindow::ShowLeader(int slot, int attribute) {
    // The attribute ends the sprite's name: 3 gives "bg_leaderskill_03".
    const auto sprite = [&](const char* name) { return _deckSettingAtlas->Find(Format("{0}{1}", name, attribute)); };
    _leaderFrameBase->sprite = sprite("bg_leaderskill_0");
    for (int i = 0; i < int(_leaderFrames.size()); ++i) {
        const bool isLeader = i == slot;
        const auto place = _leaderFrames[size_t(i)]->Parent();
        _leaderFrames[size_t(i)]->SetActive(isLeader);
        // Only the height moves. The other places are sent back to 0 each time, so the old leader
        // comes down when a new one rises.
        Tween::MoveAt(place, {place->At().x, isLeader ? 14.f : 0.f}, 0.15f);
        _leaderFrameChara.at(size_t(i))->sprite = isLeader ? sprite("leaderskill_chara_0") : _slotSprite;
        if (!isLeader) continue;
        _leaderFrameJoint.at(size_t(i))->sprite = sprite("leaderskill_joint_0");
        place->SetLast(); // above its neighbours
    }
}

// ---- other ways to change it
void DeckWindow::ChangeSettingMode(SETTING_MODE mode) {
    SoundUISE::PlaySe(SEID::DECIDE);
    _settingMode = mode;
    for (auto& icon : _deckIcons) icon->Object()->Get<UnitDeckIconButton>()->settingMode = mode;

    const bool isOpen = mode != SETTING_MODE::DECK, isLeader = mode == SETTING_MODE::LEADER;
    _changeTouchBlocker->SetBlock(isOpen);
    if (isOpen) {
        _changeLeaderTitle->SetActive(isLeader);
        _changePositionTitle->SetActive(!isLeader);
        _changeCaptionText->text = isLeader ? "タップでリーダー選択" : "スワイプで契約者を入れ替え";
        _changeWindow->SetActive(true);
        _changeWindow->SetScale({0, 1, 1});
    }
    // A closing window stays active until it has shrunk. The end looks at _settingMode and not at
    // mode, so a window that was opened again in the meantime is not switched off.
    Tween::Scale(_changeWindow, {isOpen ? 1.f : 0.f, 1, 1}, 0.2f)
        .OnComplete({this, [this] { _changeWindow->SetActive(_settingMode != SETTING_MODE::DECK); }});
    changeSettingModeCallback(mode);
}

} // namespace Game
