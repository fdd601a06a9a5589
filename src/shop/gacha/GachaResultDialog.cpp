/*
 * Shows the units of a draw as a grid of icons and reports through one callback whether the player
 * wants to draw again. SetCharaList also gathers the ids that the sale later chooses from. Every
 * way out goes through CloseWindow, which fades the window, calls back and then destroys it.
 */
#include "shop/gacha/GachaResultDialog.h"
#include "engine/data/Format.h"
#include "framework/util/Touchable.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(GachaResultDialog)

void GachaResultDialog::OnBegin() {
    _buttonCancel->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    _buttonAgain->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }});
    _buttonSellAll->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &GachaResultDialog::OpenSellUnitConfirmDialog});
    // Any tutorial number but 0 means that the tutorial is running. Then only the button that
    // answers true is left, with a new label.
    if (UserDataManager::Get()->userLoginData->tutorialNo == 0) return;
    for (auto& button : {_buttonSellAll, _buttonCancel}) button->Object()->SetActive(false); // the tutorial leads on
    _buttonAgain->Object()->Find("Text")->Get<Text>()->text = "次へ";
}

void GachaResultDialog::ShowRoom() {
    const auto player = UserDataManager::Get();
    _charaNumText->text =
        Format("{0}/{1}", player->GetUserCharacterList().size(), player->userInfoData->GetCharacterBoxTotal());
}

void GachaResultDialog::SetCharaList(const std::vector<GachaUnit>& drawn) {
    constexpr size_t inLine = 4;
    constexpr float interval = 0.08f; // seconds
    ShowRoom();
    // BestOf needs at least one unit, so an empty draw falls back to N.
    const RARITY best = drawn.empty() ? RARITY::N : GachaUnit::BestOf(drawn).Rarity();
    for (size_t i = 0; i < drawn.size(); ++i) {
        // Four icons fill a line, and what is too much goes into the last one. With two lines, the
        // tenth unit has 9 / 4 = 2, which is cut to index 1.
        const auto& line = _resultLines.at(std::min(i / inLine, _resultLines.size() - 1));
        line->SetActive(true);
        const auto icon = _gachaResultIconContainerPrefab->Make<GachaResultIconContainer>(line);
        // The light is for the highest rarity of this draw, and only from SSR on. When a UR is
        // among them an SSR gets none, and a draw with SR at best has no light at all.
        icon->SetIcon(
            drawn[i], best >= RARITY::SSR && drawn[i].Rarity() == best, {this, &GachaResultDialog::RefreshSale});
        // Icons come one after another: the first at once, the tenth after 9 * 0.08 = 0.72
        // seconds.
        icon->Appear(float(i) * interval);
        _gachaCharaIdList.push_back(drawn[i].unit->userCharacterId);
    }
}

void GachaResultDialog::OpenWindow(Action<bool> closedCallback) {
    _closedCallback = std::move(closedCallback);
    Object()->SetActive(true);
    _touchBlocker->SetBlock(true);
}

void GachaResultDialog::CloseWindow(bool isAgain) {
    constexpr float seconds = 0.5f;
    Kesh::Touchable::AttachTouchableObject(Object());
    _touchBlocker->SetBlock(false);
    // The callback waits for the end of the fade. The window is held in a local before the call,
    // so that destroying it does not depend on this object afterwards.
    Tween::Alpha(Object()->Get<CanvasGroup>(), 0, seconds).OnComplete(Action(this, [this, isAgain] {
        const auto window = Object();
        Guard([&] { _closedCallback(isAgain); });
        window->Destroy();
    }));
}

} // namespace Game
