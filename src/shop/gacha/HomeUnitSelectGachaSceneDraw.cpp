// A draw: from its price to its results.
#include "app/media/BgmManager.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/app/Analytics.h"
#include "engine/core/AtEnd.h"
#include "engine/time/Random.h"
#include "framework/sound/SoundUtil.h"
#include "server/player/AlbumListData.h"
#include "server/records/quest/TutorialNo.h"
#include "server/records/shop/GachaRollListData.h"
#include "server/requests/UserDataManager.h"
#include "shop/gacha/GachaCutIn.h"
#include "shop/gacha/GachaResultDialog.h"
#include "shop/gacha/HomeUnitSelectGachaScene.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"

#include <numeric>

namespace Game {

// Title for an offer without a usable price and for refusals by the server; a shortage is titled
// with what is missing.
static constexpr const char* warning = "<color=yellow>※警告※</color>";

// ---- the question
void HomeUnitSelectGachaScene::GacyaRun(int shot_type, Vector2 targetPos) {
    const auto player = UserDataManager::Get();
    // The comparison is strict, so a box that is just full still lets a draw through: 100 units in
    // 100 places go on, 101 do not.
    if (int(player->GetUserCharacterList().size()) > player->userInfoData->GetCharacterBoxTotal())
        _playerInfoHeader->OpenShopBuyConfirmDialogFrameLimit(targetPos);
    else
        OpenConfirmDialog(shot_type);
}

// Settles what the data at hand can tell before it asks: no price, then too little of the
// currency. The server still has its own say in RequestGachaRollCoroutine.
void HomeUnitSelectGachaScene::OpenConfirmDialog(int shot_type) {
    using enum GachaCost::Type;
    const GachaData& offer = Offer(current_page_index);
    const GachaCost cost(offer, shot_type);
    const auto refuse = [this](const std::string& title, const std::string& caption) {
        _playerInfoHeader->CommonDialogGacha(title, caption, 1, "閉じる", "", nullptr);
    };
    if (cost.type == NONE) return refuse(warning, "想定外のエラー");
    if (!cost.IsEnough()) {
        if (cost.type == STONE) return _playerInfoHeader->OpenStoneShortageDialog(DialogCenter());
        const std::string missing = cost.type == GOLD ? "ゴールド" : "アイテム";
        return refuse(missing, missing + "が足りないので\nこのガチャは引けません");
    }
    const auto question = [cost] {
        const std::string paying = cost.type == STONE  ? Format("魔宝珠を{0}個使って\n", cost.num)
                                   : cost.type == GOLD ? Format("ゴールドを{0}使って\n", cost.num)
                                                       : cost.Name() + " " + cost.Amount() + "を\n使って";
        return paying + "ガチャを引きますか？";
    };
    // The id is copied now, so the draw goes to the offer that was asked about even if
    // current_page_index changes meanwhile. It starts when the answer is false.
    const auto answer = [this, id = offer.character_gacha_id, shot_type, cost](bool stays) {
        if (!stays) StartRoutine(RequestGachaRollCoroutine(id, shot_type, cost));
    };
    const auto dialog = _playerInfoHeader->CommonDialogGacha("ガチャ", "", 2, "いいえ", "はい", Action(this, answer));
    // The dialog was made with an empty caption; its text is set in this callback, which holds
    // copies because it can outlive this function.
    dialog->ShowOwned({dialog, [dialog, question] { dialog->SetConfirmDialog({}, question()); }});
}

// ---- the draw
Routine HomeUnitSelectGachaScene::RequestGachaRollCoroutine(int character_gacha_id, int shot_type, GachaCost cost) {
    _isDrawing = true;
    // Clears the flag on both ways out, the early return after a refusal and the normal end.
    const AtEnd done{this, [this] { _isDrawing = false; }};
    {
        const ServerWait wait;
        const auto player = UserDataManager::Get();
        // This has to precede the roll: an album fetched afterwards could already hold the new
        // units, and GetDrawnUnits would not mark them as new.
        co_await player->RequestAlbumListData(nullptr); // tells who is new
        std::string code;
        co_await player->RequestGachaRoll(character_gacha_id, shot_type, int(cost.type),
            {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
        if (code != "0") co_return OpenRefusalDialog(code);
        // Indexed by the number of cost.type, so the order must follow that enum: type 2 on offer
        // 15 is recorded as "gold:15".
        constexpr const char* currencies[] = {"none", "stone", "gold", "item"};
        Analytics::Spending("gacha", Format("{0}:{1}", currencies[int(cost.type)], character_gacha_id), shot_type);
        co_await FetchDraw();
    }
    _touchBlocker->SetBlock(true);
    co_await ShowDraw();
    _touchBlocker->SetBlock(false);
}

void HomeUnitSelectGachaScene::OpenRefusalDialog(const std::string& code) {
    const auto tell = [this](const std::string& caption, Action<bool> closed) {
        _playerInfoHeader->CommonDialog(warning, caption, "OK", std::move(closed));
    };
    if (code == "320") return tell("現在は、このガチャをこれ以上引くことは出来ません。", nullptr);
    // The offer has gone, so closing the notice enters the scene anew, and its task fetches the
    // current list.
    if (code == "321")
        return tell("このガチャは現在配信されていません。", [](bool) { NextScene<HomeUnitSelectGachaSceneTask>(); });
    tell(Format("その他のエラー\n\nエラーコード:{0}", code), nullptr);
}

Routine HomeUnitSelectGachaScene::FetchDraw() {
    const auto player = UserDataManager::Get();
    const auto music = task()->assetResourceManager->GetAsset<SoundClip>("ID_BGM_GACHA", "bgm");
    Kesh::SoundUtil::PlayBGMIfNotPlaying(music, true);
    if (bTutorial) {
        player->userLoginData->tutorialNo = TUTORIAL_NO::Tutorial4;
        co_await player->RequestTutorialSave(TUTORIAL_NO::Tutorial4, nullptr);
    }
    co_await player->RequestUserInfo(nullptr);
    // GetDrawnUnits looks the drawn ids up among the player's units, so these must be fetched
    // again before it is called.
    co_await player->RequestUserCharacterListData(nullptr);
    ShowCosts();
    co_await LoadUnitAssets(GetDrawnUnits());
}

Routine HomeUnitSelectGachaScene::ShowDraw() {
    const std::vector<GachaUnit> drawn = GetDrawnUnits();
    co_await PlayGachaCutin(drawn);
    // Nothing waits for this dialog to close; the offers are renewed while it is open.
    OpenGachaResultDialog(drawn);
    co_await UserDataManager::Get()->RequestGachaList(nullptr); // this draw may have been the last one
    GachaDataInit();
    SetParam();
}

std::vector<GachaUnit> HomeUnitSelectGachaScene::GetDrawnUnits() {
    const auto player = UserDataManager::Get();
    const auto& album = player->albumListData->albumList;
    std::vector<GachaUnit> drawn;
    for (const int64_t id : player->gachaRollListData->userCharacterCardList) {
        const auto unit = player->GetUserCharacterData(id);
        // An id that is not among the player's units is left out, so the result can be shorter
        // than the draw, or empty.
        if (!unit) continue;
        const auto* master = unit->GetMasterCharacterData();
        // New means that the unit has an album number of at least 1 and is not yet in the album.
        // The album does not change within the loop, so two copies of one new unit in the same
        // draw are both marked.
        const bool isNew =
            master && master->albumId >= 1 &&
            std::ranges::find(album, unit->unitMasterId, &CharacterAlbumList::character_card_id) == album.end();
        drawn.push_back({unit, isNew});
    }
    return drawn;
}

// ---- the presentation
Routine HomeUnitSelectGachaScene::LoadUnitAssets(std::vector<GachaUnit> drawn) {
    for (auto& each : drawn)
        if (const auto* master = each.unit->GetMasterCharacterData()) {
            for (auto size : {CHARA_SIZE::S, CHARA_SIZE::L}) task()->AddAssetUnitImage(master->imageId, size);
            if (master->voiceId > 0) task()->AddAssetVoice(master->voiceId, GachaCutIn::voiceType, 0);
        }
    bool isLoaded = false;
    // The callback writes to a local of this routine, so it is bound to an object in the same
    // frame, declared later and destroyed first, and not to the scene.
    Watched here;
    task()->LoadAssetList({&here, [&isLoaded] { isLoaded = true; }});
    co_await Until{[&isLoaded] { return isLoaded; }};
}

Routine HomeUnitSelectGachaScene::PlayGachaCutin(std::vector<GachaUnit> drawn) {
    // Without a unit there is no best rarity to choose a presentation by.
    if (drawn.empty()) co_return;
    const int direction = GetGachaCutinDirection(GachaUnit::BestOf(drawn).Rarity());
    const auto& presentations = drawn.size() > 1 ? _gachaTenCutin : _gachaSingleCutin;
    const auto cutIn = presentations.at(size_t(direction))->Make<GachaCutIn>(_cutinCanvas);
    // Cleans up after a skip as well as after the natural end; otherwise a skipped cut-in would
    // stay on the canvas.
    const AtEnd clear{this, [this, cutIn] {
                          _cutinSkipButton->Object()->SetActive(false);
                          cutIn->Object()->Destroy();
                      }};
    cutIn->PlayCutIn(drawn);

    bool isSkipped = false;
    Watched here;
    _cutinSkipButton->onClickAction = SoundUISE::With(SEID::DECIDE, {&here, [&isSkipped] { isSkipped = true; }});
    _cutinSkipButton->Object()->SetActive(true);
    co_await Until{[&isSkipped, cutIn] { return isSkipped || cutIn->IsDone(); }};
}

// Draws an index by weight, taking each weight off the random number until it falls below zero.
// With weights 70, 20, 10 and a luck of 75, the first step leaves 5 and the second goes below
// zero, so the index is 1.
int HomeUnitSelectGachaScene::GetGachaCutinDirection(RARITY best) const {
    const bool isGreat = best >= RARITY::SSR;
    const auto& weights = isGreat              ? _gachaCutinLotSSR
                          : best == RARITY::SR ? _gachaCutinLotSR
                          : best == RARITY::R  ? _gachaCutinLotR
                                               : _gachaCutinLotN;
    int luck = Random::Range(0, std::max(0, std::reduce(weights.begin(), weights.end())));
    for (size_t i = 0; i < weights.size(); ++i)
        if ((luck -= weights[i]) < 0) return int(i);
    // Reached when no weight was hit, as with an empty list. The lists of presentations must reach
    // as far as index 2, since PlayGachaCutin reads them with at(), which throws beyond the end.
    return isGreat ? 0 : best == RARITY::SR ? 1 : 2;
}

// ---- the results
void HomeUnitSelectGachaScene::OpenGachaResultDialog(const std::vector<GachaUnit>& drawn) {
    const auto dialog = _gachaResultDialogPrefab->Make<GachaResultDialog>(_gachaResultArea);
    dialog->SetCharaList(drawn);
    dialog->OpenWindow(Action(this, [this](bool) { ClosedGachaResultDialog(); }));
}

void HomeUnitSelectGachaScene::ClosedGachaResultDialog() {
    BgmManager::Play(bTutorial ? "ID_BGM_TUTORIAL" : "ID_BGM_TOP");
    if (bTutorial) BackScene();
}

} // namespace Game
