#include "units/picker/BeforeBattle.h"
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/picker/DeckSelecterWindow.h"

namespace Game {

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

bool BeforeBattle::Check(const Ref<HomePlayerInfoHeader>& header, const Ref<PushZoomButton>& buttonStart, bool canPay,
    const std::string& item) {
    const auto player = UserDataManager::Get();
    const auto deck = player->GetCurrentDeck();
    if (!deck || !deck->CheckDeckValid(0))
        HomeSceneBase::OpenNotice("バトルできないデッキ", "このデッキではバトルできません");
    else if (!canPay && !item.empty())
        HomeSceneBase::OpenNotice(item, item + "が足りないので\nこのクエストには行けません");
    else if (!canPay)
        header->OpenApRecoverDialog(HomeSceneBase::DialogCanvas()->Object(), HomeSceneBase::DialogCenter());
    else if (int(player->GetUserCharacterList().size()) > player->userInfoData->GetCharacterBoxTotal())
        header->OpenShopBuyConfirmDialogFrameLimit(buttonStart->Object()->WorldPosition());
    else
        return true;
    return false;
}

} // namespace Game
