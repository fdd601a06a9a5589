// Evolution: a unit at its highest level becomes another one, for gold and what its country leaves behind.
#include "framework/sound/SoundUtil.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/detail/HomeUnitDetailScene.h"
#include "units/enhance/HomeUnitMenuScene.h"
#include "units/enhance/TrainingEvolutionCutIn.h"

namespace Game {

void HomeUnitMenuScene::BindEvolution() {
    _buttonEvolutionDecide->onClickAction = SoundUISE::With(SEID::DECIDE,
        {this, [this] {
             // The dialog and GetMaterialSprites both read the items from the selection, so it is
             // filled before the question is asked.
             _selectedItemIdList = GetEvolutionItems();
             OpenConfirmDialog(TrainingType::EVOLUTION, _baseTrainingUnit.GetMasterCharacterData()->evolutionMoney,
                 _buttonEvolutionDecide, &HomeUnitMenuScene::EvolutionRoutine);
         }});
}

// Serves both to open and to refresh the estimate. When its panels are already there, Show moves
// nothing and merely sets the return action again.
void HomeUnitMenuScene::OpenEvolutionEstimateWindow() {
    _evolutionEstimateWindow->SetEstimateStatus(*_baseTrainingUnit.GetUserCharacterData());
    _evolutionEstimateWindow->SetMoney(
        _baseTrainingUnit.GetMasterCharacterData()->evolutionMoney, UserDataManager::Get()->userInfoData->userGold);
    _buttonEvolutionDecide->Enable(CheckEvolutionEnable());
    Show(_evolutionEstimateSlideList, true, {this, &HomeUnitMenuScene::BackToBaseUnitSelect});
}

bool HomeUnitMenuScene::CheckEvolutionEnable() const {
    const auto player = UserDataManager::Get();
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    // The list lets units below their highest level through, so the level is tested here, together
    // with the gold. The test for null comes first because the others read the master data.
    if (!master || master->nextEvolutionId <= 0 || _baseTrainingUnit.lvNow < _baseTrainingUnit.lvMax ||
        player->userInfoData->userGold < master->evolutionMoney)
        return false;
    const std::vector<int> items = GetEvolutionItems();
    // The number needed is the number of entries with the same id: for 7, 7, 9 the player must
    // have two of item 7 and one of item 9. An id without item data doesn't stand in the way.
    return std::ranges::all_of(items, [&](int id) {
        return !MasterDataManager::GetItemData(id) || player->GetUserItemNum(id) >= std::ranges::count(items, id);
    });
}

// An entry for each piece.
std::vector<int> HomeUnitMenuScene::GetEvolutionItems() const {
    std::vector<int> items;
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    const auto* table = master ? MasterDataManager::GetEvolutionItemTable(master->evolutionItemTableId) : nullptr;
    // Ids {7, 0, 9} with numbers {2, 5, 1} give 7, 7, 9: an id of 0 is an empty slot, and a
    // negative number counts as none. Without a table the list stays empty and no item is asked
    // for.
    for (size_t i = 0; table && i < table->itemId.size(); ++i)
        if (table->itemId[i] > 0) items.insert(items.end(), size_t(std::max(0, table->itemNum[i])), table->itemId[i]);
    return items;
}

Routine HomeUnitMenuScene::EvolutionRoutine() {
    Shared<ServerApiData> call;
    co_await UserDataManager::Get()->RequestCharacterStrengthenEvolution(
        _baseTrainingUnit.userCharacterId, {this, [&call](const Shared<ServerApiData>& answer) { call = answer; }});
    // Any code but "0" means that the evolution did not take place; the presentation is skipped
    // and the player returns to the list.
    if (call->ClientCode() != "0") {
        co_await LeaveResult(false);
        co_return;
    }
    // The pictures of both forms and of the items are gathered before FetchUnits and SetStatus
    // renew the unit and before the selection is cleared.
    const auto* master = _baseTrainingUnit.GetMasterCharacterData();
    const auto after = GetUnitSprite(master->nextEvolutionId, CHARA_SIZE::L);
    const auto cutin = _evolutionCutinTemplate->Make<TrainingEvolutionCutIn>(_cutinCanvas);
    cutin->PlayCutIn(GetUnitSprite(master->unitMasterId, CHARA_SIZE::L), after, GetMaterialSprites(), master->rarity);
    // The test for the end also swaps the scene's own picture, which PlayEffect has faded out. The
    // new form is thus in place when HideBackground makes that picture visible again.
    co_await PlayEffect(cutin, [this, cutin, after] {
        if (cutin->IsCharaChangeTime()) _charaImage->sprite = after;
        return cutin->IsDone();
    });
    _selectedItemIdList.clear();
    co_await FetchUnits();
    co_await ShowEvolvedUnit();
}

// Shows the unit in its new form, which speaks.
Routine HomeUnitMenuScene::ShowEvolvedUnit() {
    // Filled from the fetched data now, so that the list is up to date when the player gets back
    // to it.
    SetBaseUnitList(_mode);
    const auto unit = _baseTrainingUnit.GetUserCharacterData();
    const auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
    if (!master) co_return BackToBaseUnitSelect();
    _baseTrainingUnit.SetStatus(*unit);

    constexpr int type = 11, variation = 0;
    // The voice has to be registered and loaded before it can be played; the routine waits for
    // that in between.
    task()->AddAssetVoice(master->voiceId, type, variation);
    co_await LoadAssets(nullptr);
    Kesh::SoundUtil::PlayVoice(task()->LoadAssetVoice(master->voiceId, type, variation));

    SoundUISE::PlaySe(SEID::DECIDE);
    // Touches stay blocked until the callback given to Open lifts the block and returns to the
    // list. Whoever changes this path must keep both steps in the callback.
    touchBlocker()->SetBlock(true);
    HomeUnitDetailScene::Open(_baseTrainingUnit, DialogCenter(), {this, [this] {
                                                                      touchBlocker()->SetBlock(false);
                                                                      BackToBaseUnitSelect();
                                                                  }});
}

} // namespace Game
