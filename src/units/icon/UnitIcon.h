#pragma once
#include "engine/draw/CanvasGroup.h"
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "units/icon/UnitIconBase.h"

namespace Game {

// A unit in lists and among rewards. The screen has its small picture among its assets.
//
//     icon->SetStatus(unit);
//     icon->InitIcon();
//     icon->SetDefaultTapUnitDetail();
class UnitIcon : public UnitIconBase {
public:
    FIELDS(UnitIconBase, _iconContent, _outerFrame, _costView, _costNumText, _memberTagView, _memberTagText,
        _protectionTagView, _protectionTagText, _underStatusView, _lvIcon, _hpIcon, _atkIcon, _underStatusNumText,
        _underItemNumText, _underTypeNameText, _unitRemoveIcon, _selectedFrame, _selectedIndexText,
        _upperStatusViewType, _underStatusViewType, _leaderTagString, _costOverTagString, _sameNameOrganizeTagString,
        _deckInTagString, _favoriteTagString, _protectTagString, _sameCardTagString, _lvMaxTagString,
        _skillMaxTagString, _evolutionDisableTagString, _unacquiredTagString, _unitTypeString, _materialTypeString,
        _leaderTagColor, _selLeaderTagColor, _costOverTagColor, _memberFrameColor, _selMemberFrameColor,
        _deckInTagColor, _quietTagColor)
    using StatusType = UnitIconStatus::StatusType;

    void SetStatus(const UserCharacterCardData& userChara) { Status.SetStatus(userChara); }
    void InitIcon(); // shows all of it, as no member of a deck
    void RefreshStatus() override;

    void SwitchUpperStatus(StatusType statusType);                                       // rarity, cost or nothing
    void SwitchUnderStatus(StatusType statusType) { _underStatusViewType = statusType; } // with the next RefreshStatus
    void SetItemNum(int itemNum);                                                        // below, in place of a value
    void SetFrame(bool isEnable);

    // ---- marks
    void SetMemberTag(IconType iconType, bool isOuterFrame);
    void SetProtectionTag(ProtectionTag protectionType);
    void SetAlbumUnacquiredTag(bool unacquire);
    void SetSelectedIndex(int selectedIndex);                                          // from 0; below it is not chosen
    void SetTagAlphaReference(const Ref<CanvasGroup>& cv) { _tagAlphaReference = cv; } // the outer frame fades with it
    void OnFrame() override;

    // ---- touches
    void SetDefaultTapUnitDetail();
    void SetDefaultLongTapUnitDetail();
    void DisableIconTap();
    void DisableIconLongTap();

private:
    void ShowProtection(const std::string& words, bool isProtected, Color color);
    void ShowWhetherFree();
    Ref<PushZoomButton> Button() const { return Object()->Get<PushZoomButton>(); }

    Ref<CanvasGroup> _iconContent; // all but the marks; pale when the unit can't be chosen
    Ref<Image> _outerFrame;
    Ref<SceneObject> _costView, _underStatusView, _lvIcon, _hpIcon, _atkIcon, _unitRemoveIcon, _selectedFrame;
    Ref<Image> _memberTagView, _protectionTagView;
    Ref<Text> _costNumText, _memberTagText, _protectionTagText, _underStatusNumText, _underItemNumText,
        _selectedIndexText;
    Ref<Text> _underTypeNameText; // may be missing
    Ref<CanvasGroup> _tagAlphaReference;

    StatusType _upperStatusViewType = StatusType::RARITY, _underStatusViewType = StatusType::ICON_TYPE;
    int _itemNum = 0;

    std::string _leaderTagString = "LEADER", _costOverTagString = "COST OVER";
    std::string _sameNameOrganizeTagString = "同名編成中", _deckInTagString = "編成中";
    std::string _favoriteTagString = "お気に入り", _protectTagString = "ロック中", _sameCardTagString = "同一キャラ";
    std::string _lvMaxTagString = "Lv最大", _skillMaxTagString = "スキル最大", _evolutionDisableTagString = "進化不可";
    std::string _unacquiredTagString = "未取得";
    std::string _unitTypeString = "contractor", _materialTypeString = "material";
    Color _leaderTagColor{1, 1, 0, 1}, _selLeaderTagColor{1, 0, 0, 1}, _costOverTagColor{1, 0, 0, 1};
    Color _memberFrameColor{0, 1, 0.75f, 1}, _selMemberFrameColor{1, 0, 0, 1};
    Color _deckInTagColor, _quietTagColor; // the latter for all that only says why a unit can't be chosen
};

} // namespace Game
