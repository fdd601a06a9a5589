/*
 * Runs the home screen: it binds each button to a screen or a window, greets with the favourite
 * unit and keeps the badges up to date. OnStart empties the way back, binds everything and loads
 * the unit's picture and voices. The badges follow the homeInfoData of UserDataManager, which
 * requests replace in the background and OnFrame compares with the one last shown. Code that asks
 * for new home info therefore need not tell the screen.
 */
#include "home/top/HomeTopScene.h"
#include "app/media/BgmManager.h"
#include "app/media/GameResourceHelper.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/time/Random.h"
#include "framework/sound/SoundUtil.h"
#include "home/announce/InformationSceneTask.h"
#include "home/rewards/PresentListDialog.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "home/top/HomeTopMenuDialog.h"
#include "home/top/HomeTopSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/requests/UserDataManager.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/small/InfomationBadge.h"
#include "ui/sound/SoundUISE.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/item/ItemListDialog.h"
#include "units/picker/DeckSettingTypeDialog.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(HomeTopScene)
SCREEN(HomeTopSceneTask)

void HomeTopScene::OnStart() {
    sceneStacks->clear(); // the way back from everywhere ends here
    BindButtons();
    BindMenu();
    _playerInfoHeader->_refreshEndCallback += [] { // after a purchase there may be more presents and fewer banners
        const auto player = UserDataManager::Get();
        player->StartRoutine(player->RequestHomeInfo(nullptr));
    };
    RefreshBadge();
    // There may be no favourite unit. Then its button is hidden, and neither picture nor voices
    // are loaded.
    const auto* unit = HomeTopSceneTask::FavoriteUnit();
    _buttonFavoriteUnit->Object()->SetActive(unit != nullptr);
    if (unit) {
        SetTopUnitImage(unit->imageId);
        // Variations 0 to 3 are tried and those without a clip are left out, so the list holds
        // between none and four voices.
        for (int variation = 0; variation <= 3; ++variation)
            if (auto voice = task()->LoadAssetVoice(unit->voiceId, 1, variation))
                _favoriteCharaVoiceList.push_back(std::move(voice));
    }
    BgmManager::Play("ID_BGM_TOP");
}

void HomeTopScene::OnFrame() {
    HomeSceneBase::OnFrame();
    // The badges are redrawn only when the data is no longer what _info holds, not on every frame.
    if (_info != UserDataManager::Get()->homeInfoData) RefreshBadge();
}

void HomeTopScene::RefreshBadge() {
    // The data is remembered here, so the comparison in OnFrame rests until the next change. Menu
    // and message are set to 0; only presents and missions have a count.
    _info = UserDataManager::Get()->homeInfoData;
    _badgeMenu->SetBadgeNumber(0);
    _badgeMessage->SetBadgeNumber(0);
    _badgePresent->SetBadgeNumber(_info->presentBoxNum);
    _badgeMission->SetBadgeNumber(_info->missionRewardNum);
}

// ---- the buttons
void HomeTopScene::Bind(const Ref<PushAnimationButtonBase>& button, Action<> action) {
    // The sound is wrapped around the action here, so the actions passed in need not play it
    // themselves.
    button->onClickAction = SoundUISE::With(SEID::DECIDE, std::move(action));
}

void HomeTopScene::BindButtons() {
    // The window opens from the place of its button, and nothing has to happen when it closes.
    Bind(_buttonMenu, {this, [this] { _menuDialog->OpenWindow(_buttonMenu->Object()->WorldPosition(), nullptr); }});
    Bind(_buttonMessage, [] { NextScene<InformationSceneTask>(); });
    Bind(_buttonPresent, {this, &HomeTopScene::OpenPresentList});
    Bind(_buttonContractor, [] { NextScene<HomeUnitMenuSceneTask>(); });
    Bind(_buttonDeck, {this, &HomeTopScene::OpenDeckSettingTypeDialog});
    Bind(_buttonGacha, [] { NextScene<HomeUnitSelectGachaSceneTask>(); });
    Bind(_buttonShop, [] { NextScene<ShopEntranceSceneTask>(); });
    Bind(_buttonVersus, [] { NextScene<HomeUnitSelectMatchTypeSceneTask>(); });
    Bind(_buttonQuest, [] { NextScene<QuestStageSelectSceneTask>(); });
    Bind(_buttonMission, [] { NextScene<SelectMissionSceneTask>(); });
    // This one bypasses Bind, so the unit's voice is heard without the decision sound.
    _buttonFavoriteUnit->onClickAction = {this, &HomeTopScene::PlayFavoriteVoice};
    for (auto& button : {_buttonMenu, _buttonContractor, _buttonDeck, _buttonGacha, _buttonShop})
        button->onButtonDownAction = {
            // The parent is moved behind its siblings in order and so is drawn over them. The
            // button is captured by copy, because the list in the loop ends with it while the
            // handler stays.
            this, [button] { button->Object()->Parent()->SetLast(); }}; // above its neighbours
}

void HomeTopScene::OpenPresentList() {
    // The closing starts a coroutine, since what follows has to wait for the server.
    _presentListDialog->OpenWindow(
        _buttonPresent->Object()->WorldPosition(), {this, [this] { StartRoutine(ClosedPresentListCoroutine()); }});
}

// Something may have come meanwhile that greets the player.
Routine HomeTopScene::ClosedPresentListCoroutine() {
    // The fresh home info is awaited first, so the check for login bonuses runs after it. The
    // badges change through OnFrame.
    co_await UserDataManager::Get()->RequestHomeInfo(nullptr);
    co_await PreCheckLoginBonusAndAssetLoad();
}

void HomeTopScene::OpenDeckSettingTypeDialog() {
    const auto dialog = MakeDialog<DeckSettingTypeDialog>(_deckSettingTypeDialogPrefab);
    dialog->OpenWindow(_buttonDeck->Object()->WorldPosition(), [](DECK_TYPE deckType) {
        // NONE means that no deck type was chosen, and the player stays here. Otherwise the choice
        // travels to the deck screen in its stack record.
        if (deckType != DECK_TYPE::NONE)
            NextScene<HomeDeckSettingSceneTask>(std::make_shared<HomeDeckSettingSceneStack>(deckType, true));
    });
}

void HomeTopScene::AskForTitle() {
    const auto dialog = MakeDialog<CommonConfirmDialog>(_commonConfirmDialogPrefab);
    dialog->SetConfirmDialog("確認", "タイトルに戻りますか？");
    dialog->SetAnswers("いいえ", "はい"); // the button that is easier to hit keeps the player here
    // The answers are swapped: true belongs to the first label, "いいえ", and means staying. Whoever
    // changes the order of the labels has to turn this test round as well.
    dialog->OpenWindow(DialogCenter(), {this, [](bool stays) {
                                            if (!stays) Root::ReturnToTitle();
                                        }});
}

// ---- the favourite unit
void HomeTopScene::SetTopUnitImage(int imageId) {
    // The sprite is set before the image takes its size, or it would keep the measure of the
    // former one.
    _topUnitImage->sprite =
        GetAssetSprite(GameResourceHelper::GetCharacterImageAssetID(imageId, CHARA_SIZE::L), "character");
    _topUnitImage->TakeSizeOfSprite();
}

void HomeTopScene::PlayFavoriteVoice() {
    // A unit may have no voices, and then there is no index to draw: at() would throw on an empty
    // list.
    if (_favoriteCharaVoiceList.empty()) return;
    SoundUtil::StopVoiceAll();
    // The index must stay below the size. With three voices the valid ones are 0, 1 and 2. The
    // voice before is stopped, so quick presses don't overlap.
    SoundUtil::PlayVoice(_favoriteCharaVoiceList.at(size_t(Random::Range(0, int(_favoriteCharaVoiceList.size())))));
}

} // namespace Game
