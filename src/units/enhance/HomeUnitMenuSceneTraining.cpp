// Training: up to ten units teach another one, and are gone.
#include "server/masters/MasterDataManager.h"
#include "server/player/UnitResponses.h"
#include "server/records/units/TrainingConst.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuScene.h"
#include "units/enhance/TrainingComposeCutIn.h"

namespace Game {

static int GoldOwned() {
    return UserDataManager::Get()->userInfoData->userGold;
}

// Connects the training screens to their handlers. As in BindSkillUp, cost and choice are read at
// the tap. Only units can be chosen here, so clearing touches one list.
void HomeUnitMenuScene::BindTraining() {
    _trainingMaterialWindow->_materialTapCallback = {this, &HomeUnitMenuScene::OpenMaterialSelectWindow};
    _trainingMaterialWindow->_unitIconLongTapCallback = Action(this, [this](const Ref<UnitIcon>& icon) {
        OpenUnitDetail(icon, &HomeUnitMenuScene::RefreshTrainingPreparateWindow);
    });
    _buttonTrainingDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] {
                                           OpenConfirmDialog(TrainingType::TRAINING, GetTrainingCost(),
                                               _buttonTrainingDecide, &HomeUnitMenuScene::CompositionRoutine);
                                       }});
    _trainingMaterialListView->_iconCallback =
        Action(this, [this](const Ref<UnitIcon>& icon) { AddTrainingMaterial(*icon); });
    _trainingMaterialListView->_iconLongTapCallback = Action(this,
        [this](const Ref<UnitIcon>& icon) { OpenUnitDetail(icon, &HomeUnitMenuScene::RefreshTrainingBaseInfoAtOnce); });
    _buttonTrainingMaterialClear->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] {
                                                                                     _selectedMaterialIdList.clear();
                                                                                     RefreshTrainingBaseInfo(false);
                                                                                 }});
    _buttonTrainingMaterialDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &HomeUnitMenuScene::ReturnToUnitTrainingPreparateWindow});
    _buttonResultEvolution->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { StartRoutine(JumpToEvolutionFromTrainingResultRoutine()); }});
}

// ---- what the chosen ones make of the unit
void HomeUnitMenuScene::OpenUnitTrainingPreparateWindow() {
    RefreshTrainingPreparateWindow();
    Show(_unitTrainingEstimateSlideList, true, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
}

// Everything shown is worked out anew from the base unit and the chosen ids, so this can follow
// any change of the choice. With nothing chosen the decide button stays disabled.
void HomeUnitMenuScene::RefreshTrainingPreparateWindow() {
    _trainingMaterialWindow->SetMaterialList(_selectedMaterialIdList);
    _trainingEstimateWindow->SetEstimateStatus(_baseTrainingUnit, GetTrainingExp());
    _trainingEstimateWindow->SetMoney(GetTrainingCost(), GoldOwned());
    _buttonTrainingDecide->Enable(!_selectedMaterialIdList.empty());
}

// What a unit is worth depends on the attribute of the one it teaches, so the sum holds for this
// base unit only. Ids that no longer lead to a unit add nothing.
int HomeUnitMenuScene::GetTrainingExp() const {
    int exp = 0;
    for (const int64_t id : _selectedMaterialIdList)
        if (const auto unit = UserDataManager::Get()->GetUserCharacterData(id))
            exp += unit->GetUnitMaterialExp(_baseTrainingUnit.attribute);
    return exp;
}

int HomeUnitMenuScene::GetTrainingCost() const {
    // Grows with the present level and the number of materials: level 20, a base of 10 and three
    // units make 600. Levels to be gained by this training do not raise it.
    return _baseTrainingUnit.lvNow * MasterDataManager::Get()->masterSettingData->compositionCostBase *
           int(_selectedMaterialIdList.size());
}

// ---- the choice
void HomeUnitMenuScene::OpenMaterialSelectWindow() {
    // The copy lets the back action undo the taps, which change the live list at once.
    _cancelMaterialIdList = _selectedMaterialIdList;
    HideBackground();
    _trainingBaseWindow->SetBaseUnit(
        *_baseTrainingUnit.GetUserCharacterData(), {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
    _trainingMaterialListView->SetInventoryListFromUnitTrainingMaterial(
        UserDataManager::Get()->GetUserCharacterList(), _baseTrainingUnit);
    RefreshTrainingBaseInfo(true);
    // Restores the copy first and checks it afterwards, since the copy may hold units that can no
    // longer be consumed. Only then may the estimate be drawn from it.
    Show(_unitTrainingMaterialSlideList, true, {this, [this] {
                                                    _selectedMaterialIdList = _cancelMaterialIdList;
                                                    CheckAndRemoveSelectedMaterialList(); // locked in between
                                                    ReturnToUnitTrainingPreparateWindow();
                                                }});
}

// Has to follow every change of the choice, so that the marks, the counter, the expected
// experience and the cost keep in step.
void HomeUnitMenuScene::RefreshTrainingBaseInfo(bool instant) {
    _trainingMaterialListView->SetSelectedIndexList(_selectedMaterialIdList);
    _trainingMaterialListView->SetProtectionTag(_baseTrainingUnit.masterCharacterId, CheckTrainingExpMax());
    _trainingMaterialCounter->SetSelectedCount(GetSelectedNum(), TrainingConst::MaxMaterialUnitNum);
    _trainingBaseWindow->SetNextExp(GetTrainingExp(), instant);
    _trainingBaseWindow->SetMoney(GetTrainingCost(), GoldOwned(), instant);
}

// Leaves the choice as it is: the decide button comes here with the live list, the back action
// with the restored one.
void HomeUnitMenuScene::ReturnToUnitTrainingPreparateWindow() {
    ShowBackground();
    RefreshTrainingPreparateWindow();
    Show(_unitTrainingEstimateSlideList, false, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
}

void HomeUnitMenuScene::AddTrainingMaterial(const UnitIcon& icon) {
    const int64_t id = icon.Status.userCharacterId;
    // A chosen unit is taken out before any limit is tested, so a full choice can still be
    // reduced.
    if (std::erase(_selectedMaterialIdList, id) > 0) {
        // Units of the base unit's own kind are refused here, unlike in AddSkillUpMaterial, even
        // if they could be consumed.
        SoundUISE::PlaySe(SEID::CANCEL);
    } else if (CanBeConsumed(id) && icon.Status.masterCharacterId != _baseTrainingUnit.masterCharacterId &&
               !CheckTrainingExpMax()) {
        SoundUISE::PlaySe(SEID::CHOICE);
        _selectedMaterialIdList.push_back(id);
    } else {
        return SoundUISE::PlaySe(SEID::SELECT_NG);
    }
    RefreshTrainingBaseInfo(false);
}

// The choice is full, or the unit reaches its highest level with it.
bool HomeUnitMenuScene::CheckTrainingExpMax() const {
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    // The order matters: the test for master data must stand before its use. GetUnitLv takes total
    // experience, so 900 owned and 300 from the choice are looked up as 1200. As this is asked
    // before a unit is added, the last one may carry the total past what the highest level needs.
    return GetSelectedNum() >= TrainingConst::MaxMaterialUnitNum || !master ||
           master->GetUnitLv(_baseTrainingUnit.exp + GetTrainingExp()) >= _baseTrainingUnit.lvMax;
}

// ---- what comes of it
Routine HomeUnitMenuScene::CompositionRoutine() {
    // Filled by the callback while the coroutine waits; the frame keeps it alive, and it is read
    // as soon as the await ends.
    Shared<ServerApiData> call;
    co_await UserDataManager::Get()->RequestCharacterStrengthenComposition(_baseTrainingUnit.userCharacterId,
        _selectedMaterialIdList, {this, [&call](const Shared<ServerApiData>& answer) { call = answer; }});
    if (call->ClientCode() != "0") {
        co_await LeaveResult(false);
        co_return;
    }
    const auto reply = *call->Data<UserCharacterStrengthenCompositionResponse>();
    const auto cutin = _trainingCutinTemplate->Make<TrainingComposeCutIn>(_cutinCanvas);
    // The answer counts its success types from 1 and the logos are indexed from 0, so type 1
    // lights the first logo.
    cutin->PlayCutIn(GetUnitSprite(_baseTrainingUnit.masterCharacterId, CHARA_SIZE::L), GetMaterialSprites(),
        reply.success_type - 1);
    // Unlike the skill up, this waits until the clip has run to its end.
    co_await PlayEffect(cutin, [cutin] { return cutin->IsDone(); });
    OpenUnitTrainingResultWindow(reply.total_experience);
}

void HomeUnitMenuScene::OpenUnitTrainingResultWindow(int afterExp) {
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    // Evolution is offered only if there is a next form and the new total reaches the highest
    // level in the master data.
    const bool canEvolve = master->nextEvolutionId > 0 && master->GetUnitLv(afterExp) >= master->maxLv;
    _buttonResultEvolution->Object()->SetActive(canEvolve);
    OpenResult(_unitTrainingResultSlideList, {this, [this] { _trainingResultWindow->SkipTrainingResult(); }});
    // The window wants the gain, while the answer holds the total: 1200 after 900 gives 300. The
    // base unit must therefore still have its old experience here.
    _trainingResultWindow->SetTrainingResult(_baseTrainingUnit, afterExp - _baseTrainingUnit.exp,
        {this, [this] { _resultSkipButton->Object()->SetActive(false); }});
}

Routine HomeUnitMenuScene::JumpToEvolutionFromTrainingResultRoutine() {
    _trainingResultWindow->SkipTrainingResult();
    // Without an action, the back button cannot lead elsewhere while the units are being fetched.
    _backButtonAction = nullptr;
    // The fetch must be over before the jump, so that the evolution opens on the unit as the
    // training left it.
    co_await FetchUnits();
    JumpTo(StartMode::EVOLUTION, _baseTrainingUnit.userCharacterId);
}

} // namespace Game
