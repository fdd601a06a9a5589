/*
 * Searches for an opponent and hands the match to the battle's task. StartMatching runs two
 * routines side by side: one asks the server and passes on a player or a computer opponent, the
 * other counts down and then offers a retry. The battle reports back through MatchingStart,
 * LoadStart and Progress. matchingFlag, once set, stays set through a retry and decides how the
 * next match is handed over and how the scene ends. StopMatching halts both routines and the
 * socket before a dialog or the way out.
 */
#include "match/entrance/MatchingWaitScene.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "match/entrance/MatchTexts.h"
#include "server/battle/GameSocket.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/requests/UserDataManager.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/MessageDialog.h"
#include "ui/layout/HorizontalGauge.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(MatchingWaitScene)
SCREEN(MatchingWaitSceneTask)

void MatchingWaitScene::OnStart() {
    sceneStackData = GetNowSceneStackData<MatchingWaitSceneStack>();
    // Must be set before StartMatching, because SetCanLeave copies this action into
    // _backButtonAction.
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, &MatchingWaitScene::OnPressBackScene});
    StartMatching();
}

void MatchingWaitScene::OnOpening() {
    _playerInfoHeader->SetButtonEnable(false); // no shop while an opponent is searched for
}

static Ref<BattleSceneTask> BattleTask() {
    return Root::Get()->taskRootNode->FindChild<BattleSceneTask>();
}

// ---- the opponent
void MatchingWaitScene::StartMatching() {
    // A retry starts here too, so whatever StopMatching hid or halted is brought back.
    SetCanLeave(true);
    _counterArea->SetActive(true);
    _countDownRoutine = StartRoutine(CountDownRoutine());
    _matchingRoutine = StartRoutine(MatchingRoutine());
}

Routine MatchingWaitScene::MatchingRoutine() {
    std::string code;
    // The same callback serves both requests, so code holds the latest answer.
    const ServerApiCallback answered =
        Action(this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); });
    co_await RequestMatching(answered);
    if (code != "0") co_return OpenErrorDialog(code);
    // A cpuFlag of zero or less means another player was found; only a positive one goes on to the
    // computer's match.
    if (Matching().cpuFlag <= 0) co_return MatchingConnect();
    SetCanLeave(false); // the match is paid for now
    co_await RequestCpuStart(answered);
    // The computer's match needs both the code "0" and at least one enemy deck.
    if (code == "0" && !UserDataManager::Get()->matchingCpuStartData->enemyDeckList.empty()) co_return MatchingCpu();
    // Without a computer's match the button is released again. The countdown waits for exactly
    // that before it opens the retry dialog, so without this line it would never end.
    SetCanLeave(true);
}

// It stands still while the player is asked about a lost connection.
Routine MatchingWaitScene::CountDownRoutine() {
    constexpr int waits = 30;
    // Shows 30 down to 1. Each step lasts at least a second, and longer while a touch blocker is
    // up.
    for (int seconds = waits; seconds > 0; --seconds) {
        _countText->text = std::to_string(seconds);
        Tween::Punch(_countText->Object(), {0.1f, 0.1f, 0}, 0.4f, 2);
        co_await Seconds(1);
        co_await Until{[] { return !TouchBlocker::IsAny(); }};
    }
    // When the player can't leave any more, there is a match, and it is paid for.
    co_await Until{[this] { return _buttonReturn->Enable(); }};
    OpenRetryDialog();
}

void MatchingWaitScene::StopMatching() {
    _counterArea->SetActive(false);
    // Can run twice on one way out, as when the player declines a retry. The socket is dropped
    // after the first call, so the second one skips the disconnect.
    if (gameSocket) gameSocket->DisConnect();
    gameSocket = nullptr;
    _countDownRoutine.Stop();
    _matchingRoutine.Stop();
}

// Not a coroutine itself: it picks the request and returns its routine for MatchingRoutine to
// await. A current deck must exist, since its number is sent along.
Routine MatchingWaitScene::RequestMatching(ServerApiCallback answered) {
    const auto user = UserDataManager::Get();
    const int deck = user->GetCurrentDeck()->deckNo;
    const auto& [type, match, deliver] = *sceneStackData;
    if (type == MATCH_TYPE::CLASS_MATCH) return user->RequestClassMatchMatching(match, deck, answered);
    if (type == MATCH_TYPE::CUP_MATCH) return user->RequestCupMatchMatching(match, deliver, deck, answered);
    return user->RequestRewardMatchMatching(match, deck, answered);
}

Routine MatchingWaitScene::RequestCpuStart(ServerApiCallback answered) {
    const auto user = UserDataManager::Get();
    const int deck = user->GetCurrentDeck()->deckNo;
    const auto& [type, match, deliver] = *sceneStackData;
    if (type == MATCH_TYPE::CLASS_MATCH) return user->RequestClassMatchCpuStart(match, deck, answered);
    if (type == MATCH_TYPE::CUP_MATCH) return user->RequestCupMatchCpuStart(match, deliver, deck, answered);
    return user->RequestRewardMatchCpuStart(match, deck, answered);
}

// Call it only after RequestMatching has been answered with "0", since it dereferences the data
// kept for the match type.
const BaseMatchingData& MatchingWaitScene::Matching() const {
    const auto user = UserDataManager::Get();
    switch (sceneStackData->_matchType) {
    case MATCH_TYPE::CLASS_MATCH: return *user->classMatchMatchingData;
    case MATCH_TYPE::CUP_MATCH: return *user->cupMatchMatchingData;
    default: return *user->rewardMatchMatchingData;
    }
}

// ---- to the battle
void MatchingWaitScene::MatchingConnect() {
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING;
    // The handover holds its own copy of the matching data, so it doesn't depend on what a later
    // search stores in UserDataManager.
    const Shared<MatchingWaitSceneData> data =
        std::make_shared<MatchingWaitSceneData>(this, Matching(), sceneStackData->_matchType);
    // On the first search the battle is made current with the data; once it has reported through
    // MatchingStart, the running one is connected instead.
    matchingFlag ? BattleTask()->ConnectMatchingServer(data) : BattleTask()->SetCurrent(data);
}

void MatchingWaitScene::MatchingCpu() {
    Root::Get()->battle_mode = Root::BATTLE_MODE::CPU_MATCHING;
    const Shared<MatchingCpuStartData> data = UserDataManager::Get()->matchingCpuStartData;
    matchingFlag ? BattleTask()->ConnectMatchingCpu(data) : BattleTask()->SetCurrent(data);
}

void MatchingWaitScene::MatchingStart(Shared<GameSocket> socket) {
    // From here on, leaving must also end the battle, and the scene closes through a fade.
    matchingFlag = true;
    gameSocket = std::move(socket);
}

// The battle's scene opens below this one.
void MatchingWaitScene::LoadStart(const std::string& ownName, const std::string& enemyName) {
    Object()->Persist();
    _countDownRoutine.Stop();
    _counterArea->SetActive(false);
    _loadingGaugeArea->SetActive(true);
    Progress(0, 0);
    _titleText->text = "対戦相手が見つかりました";
    _ownNameText->text = ownName;
    _enemyNameText->text = enemyName;
    _buttonReturn->Object()->SetActive(false);
    // Hiding the button is not enough: this also removes the back action, which would still work
    // without it.
    SetCanLeave(false);
    SoundUISE::PlaySe(SEID::MATCHING);
}

void MatchingWaitScene::Progress(int cnt, int size) {
    // A size below 1 gives an empty gauge and no text, which avoids dividing by zero; LoadStart
    // uses that as its starting state. With 3 of 12 the ratio is 0.25 and the text "3/12".
    _loadingGauge->SetGaugeRatio(size < 1 ? 0 : float(cnt) / float(size));
    _loadingText->text = size < 1 ? "" : Format("{0}/{1}", cnt, size);
}

// ---- and back
void MatchingWaitScene::SetCanLeave(bool canLeave) {
    // The button's enabled state is also what CountDownRoutine watches, so the button and the back
    // action must change together here.
    _buttonReturn->Enable(canLeave);
    _backButtonAction = canLeave ? _buttonReturn->onClickAction : nullptr;
}

void MatchingWaitScene::DisconnectedDialog(Action<> end) {
    StopMatching();
    const auto dialog = MessageDialog::MakeDialog2(_dialogCanvas->Object());
    dialog->SetConfirmDialog("エラー", "切断されました");
    dialog->SetYesButtonText("戻る");
    dialog->SetNoButtonEnable(false);
    dialog->OpenWindow({0, 0}, {holdsAll, [end](bool) { end(); }});
}

void MatchingWaitScene::OpenRetryDialog() {
    StopMatching();
    const auto dialog = MessageDialog::MakeDialog2(_dialogCanvas->Object());
    dialog->SetConfirmDialog("対戦相手が見つかりませんでした", "もう一度対戦相手を探しますか?");
    dialog->OpenWindow(DialogCenter(), {this, [this](bool again) { again ? StartMatching() : OnPressBackScene(); }});
}

void MatchingWaitScene::OpenErrorDialog(const std::string& clientCode) {
    const MATCH_TYPE type = sceneStackData->_matchType;
    const std::string refusal = MatchTexts::Refusal(type, clientCode);
    // A code without a text of its own, such as "999", leads to the retry dialog, which stops the
    // search itself.
    if (refusal.empty()) return OpenRetryDialog();
    StopMatching();
    const auto leave = [this](bool) {
        // Removes the entrance's entry from the stacks, so that going back passes over it.
        sceneStacks->pop_back(); // the entrance has nothing more to offer
        OnPressBackScene();
    };
    OpenNotice(MatchTexts::Name(type), refusal, {this, leave}, "Quest/WideNotice")->SetAnswers("戻る");
}

void MatchingWaitScene::OnPressBackScene() {
    EndMatching();
    BackScene();
}

// A battle that waits for its opponent must end first: before that, no other screen can open.
void MatchingWaitScene::EndMatching() {
    StopMatching();
    // Set before the scene goes back, because the task's OnDark reads it to decide whether to fade
    // in again.
    cancelFlag = true;
    if (matchingFlag) BattleTask()->ReadyEnd();
}

} // namespace Game
