// What every battle brings: experience, the rewards of a quest, and closeness to those who fought.
#include "engine/input/Input.h"
#include "engine/sound/SoundClip.h"
#include "framework/sound/SoundUtil.h"
#include "quest/result/ClosenessUpDialog.h"
#include "quest/result/QuestResultScene.h"
#include "quest/result/ResultExpWindow.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"

#include <algorithm>

namespace Game {

// The dialogs come one by one, each waiting until the one before is destroyed. ShowResult slides
// in the footer only after this routine returns, so the player cannot leave before the last notice
// is closed.
Routine QuestResultScene::SetExpResultRoutine() {
    co_await LoadExpResult();
    _expResultWindow->SetResult(_resultData);
    _expResultView->SetActive(true);
    Input::AwaitGlance();
    co_await Opened();
    _expResultWindow->OpenRewards();
    co_await CountExp();
    co_await Skippable(
        _expResultWindow->CountDownFriendlyRoutine(), {_expResultWindow, &ResultExpWindow::SkipCountDownFriendly});
    for (auto& friendly : _resultData.friendlyList)
        if (ClosenessUpDialog::IsFor(friendly)) co_await IsClosed(OpenClosenessUpDialog(friendly));
    if (HasTooManyItems()) co_await IsClosed(OpenItemMaxDialog());
    if (HasTooManyUnits()) co_await IsClosed(OpenUnitMaxDialog());
    // Ranks and groups stay 0 for quests, cups and reward matches, so only a class match can bring
    // this notice, for example when the group goes from 0 to 1 within the same rank.
    if (_resultData.HasMissedPromotion()) co_await IsClosed(OpenMissedPromotionDialog());
}

// The faces of the deck and of the rewards, and what the closeness windows need.
Routine QuestResultScene::LoadExpResult() {
    // Everything is added to the task before the single wait at the end. A missing deck, an empty
    // place in it or a unit without master data is passed over.
    for (auto& friendly : _resultData.friendlyList)
        if (ClosenessUpDialog::IsFor(friendly)) ClosenessUpDialog::AddAssets(*task(), friendly);
    if (const auto deck = UserDataManager::Get()->GetCurrentDeck())
        for (auto& unit : deck->GetAllMembersUserCharacterData())
            if (const auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
                task()->AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    co_await task()->LoadItemTypeListImageCoroutine(_resultData.AllRewards());
}

// A new level stops the count: the player hears of it, and then the rest is counted.
Routine QuestResultScene::CountExp() {
    // The bar counts what is missing to the next level, and experience plus missing gives the size
    // of the level. With 30 gained and 70 missing, a win of 20 counts from 70 to 50 out of 100.
    const auto& data = _resultData;
    auto& window = *_expResultWindow;
    const Action<> skip{_expResultWindow, &ResultExpWindow::SkipCountDownExp};
    const int before = data.beforeExpNext, after = data.afterExpNext;
    if (data.afterLv <= data.beforeLv) {
        co_await Skippable(window.CountDownExpRoutine(before, after, data.beforeExp + before, 0), skip);
        co_return;
    }
    co_await Skippable(window.CountDownExpRoutine(before, 0, data.beforeExp + before, data.afterLv), skip);
    Kesh::SoundUtil::PlaySE(_lvUpJingle);
    co_await IsClosed(OpenLevelUpDialog());
    // The start is what was missing in the new level before the rest of the gain. With 70 missing,
    // 100 won, and then 30 gained and 120 missing, it is 120 + 100 - 70 = 150, the whole new
    // level, and the count ends at 120.
    co_await Skippable(window.CountDownExpRoutine(after + data.getExp - before, after, data.afterExp + after, 0), skip);
}

// Needs the user info requested after the battle, or old and new values would be the same. A limit
// gets a line only if it rose: maximum AP from 20 to 22 is told, 20 to 20 is not.
Ref<CommonConfirmDialog> QuestResultScene::OpenLevelUpDialog() {
    const UserInfoData &before = *_beforeUserInfo, &after = *UserDataManager::Get()->userInfoData;
    std::string caption = Format("ユーザーレベルが{0}になりました。\n\nAPが全回復しました。", after.userLevel);
    const auto tell = [&caption](const char* text, int was, int is) {
        if (is > was) caption += "\n" + Format(text, is);
    };
    tell("最大APが{0}になりました。", before.userApMax, after.userApMax);
    tell("最大デッキコストが{0}になりました。", before.userDeckCost, after.userDeckCost);
    tell("契約者保持数が最大{0}になりました。", before.GetCharacterBoxTotal(), after.GetCharacterBoxTotal());
    const auto dialog = OpenResultNotice("レベルアップ", caption);
    dialog->enableDefaultOpenSE = false; // the jingle plays
    return dialog;
}

// Callers wait with IsClosed on the returned dialog, not for an answer.
Ref<CommonConfirmDialog> QuestResultScene::OpenResultNotice(const std::string& title, const std::string& caption) {
    const auto dialog = OpenNotice(title, caption, nullptr, "Quest/ResultNotice");
    dialog->SetAnswers("閉じる"); // which leads on, and sounds so
    return dialog;
}

// Looks only at the number held of each rewarded item, not at the amount won: 999 brings the
// notice, 998 does not.
bool QuestResultScene::HasTooManyItems() const {
    constexpr int most = 999;
    return std::ranges::any_of(_resultData.AllRewards(), [](const ItemTypeDataResponse& reward) {
        return reward.item_type == ITEM_TYPE::ITEM && UserDataManager::Get()->GetUserItemNum(reward.item_id) >= most;
    });
}

// The task requests the unit list before the scene starts. Requesting it again after the quest has
// ended would count the won units twice.
bool QuestResultScene::HasTooManyUnits() const {
    const auto player = UserDataManager::Get();
    int won = 0;
    for (auto& reward : _resultData.AllRewards())
        if (reward.item_type == ITEM_TYPE::CHARACTER) won += reward.item_num;
    // The list of units is older than the end of the quest: what was won is not in it.
    const int before = int(player->GetUserCharacterList().size());
    // A box that is exactly full is still fine: with room for 100 and 95 held, 5 won units fit and
    // 6 bring the notice. Without a won unit there is no notice, however full the box is.
    return won > 0 && before + won > player->userInfoData->GetCharacterBoxTotal();
}

Ref<CommonConfirmDialog> QuestResultScene::OpenItemMaxDialog() {
    // The 999 is written out in the text and must be changed together with the limit in
    // HasTooManyItems.
    return OpenResultNotice("警告", "進化素材の所持上限は999個です。\n超過している場合は受け取れません。\n\n"
                                    "受け取れない分は、\nプレゼントで待っています。");
}

Ref<CommonConfirmDialog> QuestResultScene::OpenUnitMaxDialog() {
    return OpenResultNotice("警告", "契約者の所持枠がいっぱいです。\n\n"
                                    "受け取れない契約者は、\nプレゼントで待っています。");
}

Ref<CommonConfirmDialog> QuestResultScene::OpenMissedPromotionDialog() {
    return OpenResultNotice(
        "昇格戦", Format("今回の昇格戦は、ここまでです。\nSクラスで{0}ポイントためると、\nもう一度挑めます。\n\n"
                         "契約者の強化と進化が、\n昇格への近道です。",
                      _resultData.afterNextPoint));
}

// LoadExpResult adds the assets under the same IsFor test that precedes this call; the two tests
// must stay alike.
Ref<ClosenessUpDialog> QuestResultScene::OpenClosenessUpDialog(const DeckFriendlyDataResponse& friendly) {
    const auto dialog = MakeDialog<ClosenessUpDialog>(_closenessUpDialogTemplate);
    dialog->SetDialog(friendly);
    dialog->OpenWindow(DialogCenter(), nullptr);
    return dialog;
}

} // namespace Game
