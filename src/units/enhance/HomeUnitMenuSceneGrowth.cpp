// The road that training, skill up and evolution share: a list of units, the chosen one before its country, a question,
// a presentation, and what came of it.
#include "engine/core/AtEnd.h"
#include "engine/data/AtOrFirst.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/files/Resources.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuScene.h"
#include "units/enhance/TrainingCutIn.h"

namespace Game {

// What differs between the ways to grow, as pointers to members, so that the shared methods need
// no branches of their own. A further way needs an entry in CurrentGrowth and a case in its last
// line.
struct HomeUnitMenuScene::Growth {
    Panels HomeUnitMenuScene::* baseList;
    void (UnitListView::*fill)(const UnitListView::Inventory&);
    // Asked twice: when a unit is chosen, and after a result, to see whether the unit may go on.
    bool (*canGrow)(const UserCharacterCardData&);
    void (HomeUnitMenuScene::*openEstimate)();
    // Called in place of the routine when the confirmed materials had to be cut down.
    void (HomeUnitMenuScene::*refreshEstimate)();
    float feet;    // how high above the lower edge the unit stands
    float covered; // so much of it, from there on, lies behind its panel or its name
};

// Depends on _mode alone, so _mode must be set before anything here asks for the panels, the list
// or the estimate. Any mode other than skill up and evolution, NONE included, gets the values of
// training.
const HomeUnitMenuScene::Growth& HomeUnitMenuScene::CurrentGrowth() const {
    using Scene = HomeUnitMenuScene;
    static const Growth training{&Scene::_unitTrainingBaseSlideList,
        &UnitListView::SetInventoryListFromUnitTrainingBase,
        [](const UserCharacterCardData& unit) { return !unit.IsLevelMax(); }, &Scene::OpenUnitTrainingPreparateWindow,
        &Scene::RefreshTrainingPreparateWindow, 639, 131};
    static const Growth skillUp{&Scene::_skillUpBaseSlideList, &UnitListView::SetInventoryListFromSkillUpBase,
        [](const UserCharacterCardData& unit) { return !unit.IsSkillMax(); }, &Scene::OpenSkillUpEstimateWindow,
        &Scene::RefreshSkillUpEstimateWindow, 510, 69};
    // A unit with a next form may be chosen below its highest level; CheckEvolutionEnable then
    // keeps the button disabled. The same method opens and refreshes the estimate.
    static const Growth evolution{&Scene::_evolutionBaseSlideList, &UnitListView::SetInventoryListFromEvolutionBase,
        [](const UserCharacterCardData& unit) { return unit.GetMasterCharacterData()->nextEvolutionId > 0; },
        &Scene::OpenEvolutionEstimateWindow, &Scene::OpenEvolutionEstimateWindow, 590, 131};
    return _mode == StartMode::SKILL_UP ? skillUp : _mode == StartMode::EVOLUTION ? evolution : training;
}

// ---- the unit
void HomeUnitMenuScene::JumpTo(StartMode mode, int64_t userCharaId) {
    if (_trainingConfirmDialog) _trainingConfirmDialog->CloseWindow(false); // the unit was looked at from there
    if (_sellUnitConfirmDialog) _sellUnitConfirmDialog->CloseWindow(false);
    LoadAllInventoryUnitIcon({this, [this, mode, userCharaId] {
                                  // The list comes first because it sets _mode, by which
                                  // OnPressBaseUnit judges whether the unit can grow.
                                  SetBaseUnitList(mode);
                                  OnPressBaseUnit(userCharaId);
                              }});
}

void HomeUnitMenuScene::OpenBaseUnitWindow(StartMode mode) {
    // Set here as well as in SetBaseUnitList, since the next line already picks the panels by
    // mode, while the list is filled after loading.
    _mode = mode;
    OpenList(this->*CurrentGrowth().baseList, {this, [this, mode] { SetBaseUnitList(mode); }});
}

void HomeUnitMenuScene::SetBaseUnitList(StartMode mode) {
    _mode = mode;
    (*_baseUnitListView.*CurrentGrowth().fill)(UserDataManager::Get()->GetUserCharacterList());
    _baseUnitListView->_iconCallback =
        Action(this, [this](const Ref<UnitIcon>& icon) { OnPressBaseUnit(icon->Status.userCharacterId); });
    _baseUnitListView->_iconLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };
}

void HomeUnitMenuScene::OnPressBaseUnit(int64_t userCharaId) {
    const auto unit = UserDataManager::Get()->GetUserCharacterData(userCharaId);
    // The order matters: canGrow for evolution reads the master data without a test of its own.
    if (!unit || !unit->GetMasterCharacterData() || !CurrentGrowth().canGrow(*unit)) {
        SoundUISE::PlaySe(SEID::SELECT_NG);
        if (!_backButtonAction) BackToBaseUnitSelect(); // no panel is open from which to choose another one
        return;
    }
    SoundUISE::PlaySe(SEID::DECIDE);
    _baseTrainingUnit.SetStatus(*unit);
    // Materials chosen for an earlier unit must not carry over; the new one itself might be among
    // them.
    _selectedMaterialIdList.clear();
    _selectedItemIdList.clear();
    OpenBackgroundBaseUnit();
}

void HomeUnitMenuScene::OpenBackgroundBaseUnit() {
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    task()->AddAssetUnitImage(master->imageId, CHARA_SIZE::L);
    // The next form is requested in every mode, not just for evolution; without one there is
    // nothing to add.
    if (const auto* next = MasterDataManager::GetMasterCharacterData(master->nextEvolutionId))
        for (auto size : {CHARA_SIZE::S, CHARA_SIZE::L}) task()->AddAssetUnitImage(next->imageId, size);
    // Pictures, name plates and background are set once the assets are there, and the estimate
    // opens last, so its panels slide in over a finished scene.
    StartRoutine(LoadAssets({this, [this, master] {
                                 _charaImage->sprite = GetUnitSprite(master->unitMasterId, CHARA_SIZE::L);
                                 _countryBg->sprite =
                                     Resources::Load<Sprite>(AtOrFirst(_countryBgSprite, int(master->attribute)));
                                 for (auto& plate : _nameWindows) plate->SetStatus(*master);
                                 ShowBackground();
                                 (this->*CurrentGrowth().openEstimate)();
                             }}));
}

void HomeUnitMenuScene::PlaceUnit(const Ref<SceneObject>& place, float feet) const {
    constexpr float skillRow = 91; // so much higher is the panel of a skill up for each skill
    constexpr float chin = 0.17f;  // so far below the middle of a face it is, a part of the height
    // A skill up with two skills starts from 510 and puts the feet at 510 + 2 * 91 = 692; empty
    // skill slots add nothing.
    if (_mode == StartMode::SKILL_UP)
        for (const int skill : _baseTrainingUnit.GetMasterCharacterData()->skillId) feet += skill > 0 ? skillRow : 0;
    // Only the lower edge moves. The upper one stays, so a higher stand makes the place less tall.
    place->SetOffsets({place->OffsetMin().x, feet}, place->OffsetMax());
    // The height has to be read after the offsets are set. For skill up, 69 are covered: at a
    // height of 690 that gives 0.17 + 69 / 690 = 0.27.
    place->GetBelow<Image>(true)->face = chin + CurrentGrowth().covered / place->Size().y;
}

void HomeUnitMenuScene::ShowBackground(float feet) {
    Kesh::Util::DestroyAllChildren(_cutinCanvas); // which had the unit
    PlaceUnit(_charaPlace, feet == 0 ? CurrentGrowth().feet : feet);
    Tween::Alpha(_charaStage, 1, 0.2f);
    // PlayEffect has faded this picture out in favour of the one in the cut-in, which is gone now.
    _charaImage->SetAlpha(1);
}

void HomeUnitMenuScene::HideBackground() {
    if (_cutinCanvas->ChildCount() > 0) { // the unit leaves with its panels, from where it stands in there
        // Lower edge and face are taken over from the cut-in before its objects are destroyed
        // below, so that the unit doesn't jump when the scene's own picture takes its place.
        const auto place = _cutinCanvas->Child(0)->Find("Figure/Place");
        _charaPlace->SetOffsets({_charaPlace->OffsetMin().x, place->OffsetMin().y}, _charaPlace->OffsetMax());
        _charaImage->face = place->GetBelow<Image>(true)->face;
    }
    Kesh::Util::DestroyAllChildren(_cutinCanvas);
    Tween::Alpha(_charaStage, 0, 0.2f);
    _charaImage->SetAlpha(1);
}

// Also the way out when a unit can't be used or an evolution fails; it works whether or not a
// cut-in is still there.
void HomeUnitMenuScene::BackToBaseUnitSelect() {
    HideBackground();
    Show(this->*CurrentGrowth().baseList, false, {this, &HomeUnitMenuScene::BackToModeSelect});
}

Shared<Sprite> HomeUnitMenuScene::GetUnitSprite(int unitMasterId, CHARA_SIZE size) {
    const auto* master = MasterDataManager::GetMasterCharacterData(unitMasterId);
    if (!master) return nullptr;
    return GetAssetSprite(GameResourceHelper::GetCharacterImageAssetID(master->imageId, size), "character");
}

std::vector<Shared<Sprite>> HomeUnitMenuScene::GetMaterialSprites() {
    std::vector<Shared<Sprite>> sprites;
    // A unit that the player no longer has is left out, so the sprites must be gathered before
    // FetchUnits renews the data. Units come first, then one picture for each piece of an item.
    for (const int64_t id : _selectedMaterialIdList)
        if (const auto unit = UserDataManager::Get()->GetUserCharacterData(id))
            sprites.push_back(GetUnitSprite(unit->unitMasterId, CHARA_SIZE::S));
    for (const int id : _selectedItemIdList) sprites.push_back(ItemIcon::GetItemSprite(id));
    return sprites;
}

// ---- the question
void HomeUnitMenuScene::OpenConfirmDialog(
    TrainingType type, int cost, const Ref<PushZoomButton>& button, Routine (HomeUnitMenuScene::*run)()) {
    // Kept in a member so that JumpTo can close it when the player moves on to another unit from
    // its details.
    _trainingConfirmDialog = MakeDialog<TrainingConfirmDialog>(
        type == TrainingType::EVOLUTION ? _evolutionConfirmDialogTemplate : _trainingConfirmDialogTemplate);
    _trainingConfirmDialog->_unitLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };
    _trainingConfirmDialog->SetTrainingMaterial(_selectedMaterialIdList, _selectedItemIdList, cost, type);
    _trainingConfirmDialog->OpenWindow(button->Object()->WorldPosition(), Action(this, [this, run](bool yes) {
        if (!yes) return;
        // The cost and materials in the dialog were those of the longer list, so a yes to them no
        // longer holds once a unit has been removed.
        if (CheckAndRemoveSelectedMaterialList()) // a unit was locked meanwhile: ask again
            return (this->*CurrentGrowth().refreshEstimate)();
        StartRoutine((this->*run)());
    }));
}

// ---- the presentation
Routine HomeUnitMenuScene::PlayEffect(Ref<TrainingCutIn> cutin, std::function<bool()> isOver) {
    // Everything but the unit's own panel slides out. Leave also clears the return action, which
    // stays null until a result or a list is shown.
    Leave({_charaArea}, true);
    Tween::Alpha(_charaImage, 0, 0.2f); // while that of the cut-in appears
    const auto skip = _effectSkipButton->Object();
    // Hides the button when the routine ends, for the case that nobody pressed it.
    const AtEnd hide{this, [skip] { skip->SetActive(false); }};
    skip->SetActive(true);
    _effectSkipButton->onClickAction = Action(this, [cutin, skip] {
        cutin->SkipCutIn();
        skip->SetActive(false);
    });
    co_await Until{isOver};
}

// ---- the result
void HomeUnitMenuScene::OpenResult(const Panels& panels, Action<> skip) {
    _resultSkipButton->Object()->SetActive(true);
    // BackFromResult calls this action too, so it must not be empty and must bear a second call
    // after the player has already skipped.
    _resultSkipButton->onClickAction = std::move(skip);
    Show(panels, true, {this, &HomeUnitMenuScene::BackFromResult});
    // Has to follow Show, which writes the usual word.
    _returnText->text = "とじる";
}

void HomeUnitMenuScene::BackFromResult() {
    _resultSkipButton->onClickAction(); // ends what still counts up
    StartRoutine(LeaveResult(true));
}

// Ends a result or a failed evolution. With keepsUnit the same unit goes on to its estimate if it
// still can; otherwise the list opens.
Routine HomeUnitMenuScene::LeaveResult(bool keepsUnit) {
    _selectedMaterialIdList.clear();
    _selectedItemIdList.clear();
    _backButtonAction = nullptr;
    // The data is fetched before the unit is looked up, so canGrow sees its new values: a unit
    // trained to its highest level goes back to the list, one below it returns to the estimate.
    co_await FetchUnits();
    SetBaseUnitList(_mode);
    const auto unit = _baseTrainingUnit.GetUserCharacterData();
    if (!keepsUnit || !unit || !CurrentGrowth().canGrow(*unit)) {
        BackToBaseUnitSelect();
    } else {
        // The estimate reads _baseTrainingUnit, so it gets the fetched values first.
        _baseTrainingUnit.SetStatus(*unit);
        ShowBackground();
        (this->*CurrentGrowth().openEstimate)();
    }
}

} // namespace Game
