/*
 * Decides whether the player can set out for a battle, and leads to the deck screen when he wants
 * another deck. Check goes through deck, cost and room for units, and opens a window for what is
 * lacking; for an item, SourceOf looks for an area that rewards it. Taps bound by BindDecks ask
 * first, and only a yes reaches MoveToDeckSetting. Nothing is kept here: each call reads the
 * player's current data.
 */
#include "units/picker/BeforeBattle.h"
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/data/Format.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/quest/QuestListData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/picker/DeckSelecterWindow.h"

#include <algorithm>

namespace Game {

// Covers all decks of the type, assist rows included. Null units and units without master data are
// passed over.
void BeforeBattle::AddDeckImages(HomeSceneBaseTask& task, DECK_TYPE deckType) {
    for (auto& deck : UserDataManager::Get()->GetDeckList(deckType))
        for (auto& unit : deck->GetAllDeckAndAssistMembersUserCharacterData())
            if (const auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
                task.AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
}

static void AskForDeckSetting(const Ref<HomePlayerInfoHeader>& header) {
    SoundUISE::PlaySe(SEID::DECIDE);
    header->TestDialog("デッキ編成", "デッキ編成画面に移動しますか？", "はい", "いいえ", [](bool yes) {
        if (yes) BeforeBattle::MoveToDeckSetting();
    });
}

void BeforeBattle::BindDecks(const Ref<DeckSelecterWindow>& decks, const Ref<HomePlayerInfoHeader>& header) {
    decks->iconTapCallback = {header, [header](const Ref<UnitIcon>&) { AskForDeckSetting(header); }};
    decks->iconLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };
    decks->emptyTapCallback = {header, [header] { AskForDeckSetting(header); }};
}

void BeforeBattle::MoveToDeckSetting() {
    HomeSceneBase::NextScene<HomeDeckSettingSceneTask>(
        std::make_shared<HomeDeckSettingSceneStack>(UserSaveData::GetUserLocalSetting().currentDeckType));
}

// The latest area that is open to the player and may bring him one; null for none.
static Shared<QuestAreaData> SourceOf(int itemId) {
    const auto& quests = *UserDataManager::Get()->questListData;
    const auto brings = [itemId](const Shared<QuestSectionData>& section) {
        return section->status >= 1 && std::ranges::any_of(section->rewardItemList, [itemId](auto& reward) {
            return reward.item_type == ITEM_TYPE::ITEM && reward.item_id == itemId;
        });
    };
    Shared<QuestAreaData> source;
    // There is no stop at the first match, so the last one wins: an event area replaces a main
    // one, and a week area replaces both.
    for (auto* areas : {&quests.mainQuestList, &quests.eventQuestList, &quests.weekQuestList})
        for (auto& area : *areas)
            if (std::ranges::any_of(area->sectionList, brings)) source = area;
    return source;
}

static void TellOfMissing(int itemId) {
    const std::string item = MasterDataManager::GetItemName(itemId);
    const auto source = SourceOf(itemId);
    // Without an open source the notice just says that the item is lacking.
    const std::string advice = source ? Format("\n\n「{0}」の\n報酬で手に入ることがあります。", source->questName) : "";
    HomeSceneBase::OpenNotice(item, item + "が足りないので\n出発できません。" + advice);
}

// Only the first obstacle opens a window, and true means that none was opened. A cost that is not
// held leads to the item notice, or to the AP dialog when itemId is 0. A full box is no obstacle:
// with room for 100, 100 units pass and 101 do not.
bool BeforeBattle::Check(
    const Ref<HomePlayerInfoHeader>& header, const Ref<PushZoomButton>& buttonStart, const BattleCost& cost) {
    const auto player = UserDataManager::Get();
    const auto deck = player->GetCurrentDeck();
    if (!deck || !deck->CheckDeckValid(0))
        HomeSceneBase::OpenNotice("バトルできないデッキ", "このデッキではバトルできません");
    else if (!cost.IsHeld() && cost.itemId != 0)
        TellOfMissing(cost.itemId);
    else if (!cost.IsHeld())
        header->OpenApRecoverDialog(HomeSceneBase::DialogCanvas()->Object(), HomeSceneBase::DialogCenter());
    else if (int(player->GetUserCharacterList().size()) > player->userInfoData->GetCharacterBoxTotal())
        header->OpenShopBuyConfirmDialogFrameLimit(buttonStart->Object()->WorldPosition());
    else
        return true;
    return false;
}

} // namespace Game
