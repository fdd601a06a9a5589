// Skill up: units of the same kind and scrolls give each skill a chance to rise.
#include "server/masters/MasterDataManager.h"
#include "server/player/UnitResponses.h"
#include "server/records/units/TrainingConst.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuScene.h"
#include "units/enhance/TrainingSkillCutIn.h"

namespace Game {

// Connects both skill up screens to their handlers. The lambdas read the choice when a tap comes,
// not when they are bound, so the cost in the confirm dialog fits what is chosen at that moment.
void HomeUnitMenuScene::BindSkillUp() {
    _skillUpMaterialWindow->_materialTapCallback = {this, &HomeUnitMenuScene::OpenSkillUpMaterialSelectWindow};
    _skillUpMaterialWindow->_unitIconLongTapCallback = Action(this,
        [this](const Ref<UnitIcon>& icon) { OpenUnitDetail(icon, &HomeUnitMenuScene::RefreshSkillUpEstimateWindow); });
    _buttonSkillUpDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] {
                                           OpenConfirmDialog(TrainingType::SKILL_UP, GetSkillUpCost(),
                                               _buttonSkillUpDecide, &HomeUnitMenuScene::SkillUpRoutine);
                                       }});
    _skillUpMaterialListView->_iconCallback =
        Action(this, [this](const Ref<UnitIcon>& icon) { AddSkillUpMaterial(*icon); });
    _skillUpMaterialListView->_iconLongTapCallback = Action(this,
        [this](const Ref<UnitIcon>& icon) { OpenUnitDetail(icon, &HomeUnitMenuScene::RefreshSkillUpBaseInfoAtOnce); });
    // Both lists have to go together, since units and scrolls count jointly towards the rate that
    // CheckSkillUpRateMax tests.
    _buttonSkillUpMaterialClear->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] {
                                                                                    _selectedMaterialIdList.clear();
                                                                                    _selectedItemIdList.clear();
                                                                                    RefreshSkillUpBaseInfo(false);
                                                                                }});
    _buttonSkillUpMaterialDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &HomeUnitMenuScene::ReturnToSkillUpEstimateWindow});
}

// ---- the chances
void HomeUnitMenuScene::OpenSkillUpEstimateWindow() {
    const auto unit = _baseTrainingUnit.GetUserCharacterData();
    _skillUpEstimateWindow->SetBaseUnit(*unit, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
    _skillUpChoiceWindow->SetBaseUnit(*unit, nullptr);
    // The two callbacks differ only in the flag: false takes one scroll of that row out of the
    // choice, true puts one in.
    _skillUpItemListView->InitSkillUpItemList(UserDataManager::Get()->userInfoData->userItemList,
        Action(this, [this](const Ref<ItemListContent>& row) { ChangeSkillUpItem(*row, false); }),
        Action(this, [this](const Ref<ItemListContent>& row) { ChangeSkillUpItem(*row, true); }));
    RefreshSkillUpEstimateWindow();
    Show(_skillUpEstimateSlideList, true, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
}

// Redraws the estimate from the two choice lists and holds no state of its own, so it can run
// after any change to them: on opening, on return from the material screen, and as the refresh
// given to the unit detail.
void HomeUnitMenuScene::RefreshSkillUpEstimateWindow() {
    _skillUpMaterialWindow->SetMaterialList(_selectedMaterialIdList, _selectedItemIdList);
    _skillUpEstimateWindow->SetMoney(GetSkillUpCost(), UserDataManager::Get()->userInfoData->userGold, true);
    _skillUpEstimateWindow->RefreshSkillSlot(int(_selectedMaterialIdList.size()), _selectedItemIdList);
    _buttonSkillUpDecide->Enable(GetSelectedNum() > 0);
}

// The price is per piece and does not depend on skill levels: at 500 for this kind of unit, three
// chosen pieces cost 1500. Without master data it is 0.
int HomeUnitMenuScene::GetSkillUpCost() const {
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    return master ? master->baseSkillTrainingMoney * GetSelectedNum() : 0;
}

// ---- the choice
void HomeUnitMenuScene::OpenSkillUpMaterialSelectWindow() {
    // Taps on the material screen change the live lists directly, so these copies are what lets
    // the back action undo them. Whoever adds another kind of material must copy and restore it
    // here as well.
    _cancelMaterialIdList = _selectedMaterialIdList;
    _cancelItemIdList = _selectedItemIdList;
    HideBackground();
    _skillUpMaterialListView->SetInventoryListFromSkillUpMaterial(
        UserDataManager::Get()->GetUserCharacterList(), _baseTrainingUnit);
    RefreshSkillUpBaseInfo(true);
    // Back restores the copies, while the decide button keeps the live lists. The check has to
    // follow the restore, or the copy would bring back units it had just dropped, and both must
    // precede the return, which redraws from the lists.
    Show(_skillUpMaterialSlideList, true, {this, [this] {
                                               _selectedMaterialIdList = _cancelMaterialIdList;
                                               CheckAndRemoveSelectedMaterialList(); // locked in between
                                               _selectedItemIdList = _cancelItemIdList;
                                               ReturnToSkillUpEstimateWindow();
                                           }});
}

// Has to follow every change of the choice made on this screen. The maximum is worked out once, so
// that the unit list and the scroll list agree on whether more can be added.
void HomeUnitMenuScene::RefreshSkillUpBaseInfo(bool instant) {
    const bool isMax = CheckSkillUpRateMax();
    _skillUpItemListView->RefleshSelectedCount(_selectedItemIdList, isMax);
    _skillUpMaterialListView->SetSelectedIndexList(_selectedMaterialIdList);
    // Training passes the kind of the base unit here; this mode passes 0, as AddSkillUpMaterial
    // does not refuse units of that kind.
    _skillUpMaterialListView->SetProtectionTag(0, isMax);
    _skillUpMaterialCounter->SetSelectedCount(GetSelectedNum(), TrainingConst::MaxMaterialUnitNum);
    _skillUpChoiceWindow->SetMoney(GetSkillUpCost(), UserDataManager::Get()->userInfoData->userGold, instant);
    _skillUpChoiceWindow->RefreshSkillSlot(int(_selectedMaterialIdList.size()), _selectedItemIdList);
}

void HomeUnitMenuScene::ReturnToSkillUpEstimateWindow() {
    ShowBackground();
    RefreshSkillUpEstimateWindow();
    Show(_skillUpEstimateSlideList, false, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
}

void HomeUnitMenuScene::AddSkillUpMaterial(const UnitIcon& icon) {
    const int64_t id = icon.Status.userCharacterId;
    // One call both tests and removes: a count above zero means the unit was chosen, and the tap
    // takes it back. This comes before the limits, so a unit can still be taken out when the
    // choice is full.
    if (std::erase(_selectedMaterialIdList, id) > 0) {
        SoundUISE::PlaySe(SEID::CANCEL);
    } else if (CanBeConsumed(id) && !CheckSkillUpRateMax()) {
        SoundUISE::PlaySe(SEID::CHOICE);
        _selectedMaterialIdList.push_back(id);
    } else {
        // Nothing has changed, so the refresh is skipped.
        return SoundUISE::PlaySe(SEID::SELECT_NG);
    }
    RefreshSkillUpBaseInfo(false);
}

// Each scroll is an entry of its own, so an id may occur several times. With three owned and two
// chosen, one more is accepted as 2 < 3, and the next is refused as 3 < 3. Taking away erases a
// single entry, not all of that id.
void HomeUnitMenuScene::ChangeSkillUpItem(const ItemListContent& row, bool isMore) {
    const auto chosen = std::ranges::find(_selectedItemIdList, row.itemIconId);
    const auto count = std::ranges::count(_selectedItemIdList, row.itemIconId);
    if (!isMore && chosen != _selectedItemIdList.end()) _selectedItemIdList.erase(chosen);
    if (isMore && count < UserDataManager::Get()->GetUserItemNum(row.itemIconId) && !CheckSkillUpRateMax())
        _selectedItemIdList.push_back(row.itemIconId);
    RefreshSkillUpBaseInfo(false);
}

// Every skill that can rise is certain to, or there is no room for more.
bool HomeUnitMenuScene::CheckSkillUpRateMax() const {
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    // Missing master data counts as the maximum, so that nothing can be added to a unit whose
    // rates are unknown.
    if (!master || GetSelectedNum() >= TrainingConst::MaxMaterialUnitNum) return true;
    // One skill that is below its highest level and short of 100 percent is enough to allow more.
    // With rates of 100 and 60 the answer is false; once the second reaches 100 too, it is true.
    // Skills at their highest level or without data are passed over, so a unit with nothing left
    // to raise takes no material.
    for (size_t i = 0; i < master->skillId.size(); ++i) {
        const auto* skill = MasterDataManager::GetSkillData(master->skillId[i]);
        const int lv = _baseTrainingUnit.skillLv[i];
        if (skill && lv < skill->skillLevelMax &&
            SkillUpEstimateWindow::GetSkillUpRate(skill->skillId, lv, master->unitMasterId,
                int(_selectedMaterialIdList.size()), _selectedItemIdList) < 100)
            return false;
    }
    return true;
}

// ---- what comes of it
Routine HomeUnitMenuScene::SkillUpRoutine() {
    // Lives in the coroutine's frame, so the reference in the callback stays valid while the
    // request is awaited. The answer must have arrived when the await ends, as it is read right
    // after.
    Shared<ServerApiData> call;
    co_await UserDataManager::Get()->RequestCharacterStrengthenSkill(_baseTrainingUnit.userCharacterId,
        _selectedMaterialIdList, _selectedItemIdList,
        {this, [&call](const Shared<ServerApiData>& answer) { call = answer; }});
    // Any code but "0" ends the routine before a cut-in is made.
    if (call->ClientCode() != "0") {
        co_await LeaveResult(false);
        co_return;
    }
    // Compares the levels in the answer with those the base unit still holds from before, so it
    // must run before that unit is updated.
    const auto successList = GetSkillUpSuccessList(SkillLevelsOf(*call->Data<UserCharacterStrengthenSkillResponse>()));
    constexpr float feet = 186; // of the unit, above what came of it
    const auto cutin = _skillCutinTemplate->Make<TrainingSkillCutIn>(_cutinCanvas);
    PlaceUnit(cutin->Object()->Find("Figure/Place"), feet); // nobody sees it change over
    cutin->PlayCutIn(GetUnitSprite(_baseTrainingUnit.masterCharacterId, CHARA_SIZE::L), GetMaterialSprites());
    // The wait is for IsNext at frame 320, about 5.3 seconds in, and not for the end of the clip
    // as in training.
    co_await PlayEffect(cutin, [cutin] { return cutin->IsNext(); });
    ShowBackground(feet);

    _skillUpResultWindow->SetBaseUnit(*_baseTrainingUnit.GetUserCharacterData(), nullptr);
    // Shows the rates with the lists that were sent, so they must not be cleared before this.
    _skillUpResultWindow->RefreshSkillSlot(int(_selectedMaterialIdList.size()), _selectedItemIdList);
    OpenResult(_skillUpResultSlideList, {this, [this] { _skillUpResultWindow->SkipSkillUpResult(); }});
    _skillUpResultWindow->SetSkillUpResult(
        successList, {this, [this] { _resultSkipButton->Object()->SetActive(false); }});
}

// For each skill that the unit has.
std::vector<bool> HomeUnitMenuScene::GetSkillUpSuccessList(const std::array<int, 4>& levels) const {
    // Skill ids of 11, 12, 0, 0 with levels going from 2, 3 to 3, 3 give true, false. Empty slots
    // leave no entry, so a position here is a slot number only as long as no gap comes before it.
    // Without master data the list is empty.
    std::vector<bool> successList;
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    for (size_t i = 0; i < levels.size() && master; ++i)
        if (master->skillId[i] > 0) successList.push_back(levels[i] > _baseTrainingUnit.skillLv[i]);
    return successList;
}

} // namespace Game
