#include "match/entrance/MatchingWaitScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "battle/scene/protocol/GameSocket.h"
#include "engine/text/Text.h"
#include "server/requests/UserDataManager.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/MessageDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(MatchingWaitScene)

void MatchingWaitScene::OnBegin() {
    sceneStackData = GetNowSceneStackData<MatchingWaitSceneStack>();
    _backButtonAction = SoundUISE::With(SEID::CANCEL, {this, &MatchingWaitScene::OnPressBackScene});
    _buttonReturn->onClickAction = _backButtonAction;
    HomeSceneBase::OnBegin();
    StartRoutine(MatchingRoutine());
}

static Ref<BattleSceneTask> BattleTask() {
    return Root::Get()->taskRootNode->FindChild<BattleSceneTask>();
}

// ---- the opponent
Routine MatchingWaitScene::MatchingRoutine() {
    std::string code;
    const ServerApiCallback answered =
        Action(this, [&code](const Shared<ServerApiData>& call) { code = call->isSucceed ? call->ClientCode() : ""; });
    while (!isFound) {
        co_await RequestMatching(answered);
        const bool isAgainstComputer = code == "0" && Matching().cpuFlag > 0;
        if (isAgainstComputer) co_await RequestCpuStart(answered);
        if (code.empty()) co_return; // the title is on its way
        if (code != "0") co_return OnPressBackScene();
        if (isAgainstComputer) co_return MatchingCpu();
        MatchingConnect();
        co_await WaitForOpponent();
    }
}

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

const BaseMatchingData& MatchingWaitScene::Matching() const {
    const auto user = UserDataManager::Get();
    switch (sceneStackData->_matchType) {
    case MATCH_TYPE::CLASS_MATCH: return *user->classMatchMatchingData;
    case MATCH_TYPE::CUP_MATCH: return *user->cupMatchMatchingData;
    default: return *user->rewardMatchMatchingData;
    }
}

Routine MatchingWaitScene::WaitForOpponent() {
    for (int seconds = 30; seconds > 0 && !isFound; --seconds) {
        _countText->text = std::to_string(seconds);
        co_await Seconds(1);
    }
    if (!isFound && gameSocket) gameSocket->DisConnect();
}

// ---- to the battle
void MatchingWaitScene::MatchingConnect() {
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING;
    const Shared<MatchingWaitSceneData> data =
        std::make_shared<MatchingWaitSceneData>(this, Matching(), sceneStackData->_matchType);
    matchingFlag ? BattleTask()->ConnectMatchingServer(data) : BattleTask()->SetCurrent(data);
}

void MatchingWaitScene::MatchingCpu() {
    Root::Get()->battle_mode = Root::BATTLE_MODE::CPU_MATCHING;
    const Shared<MatchingCpuStartData> data = UserDataManager::Get()->matchingCpuStartData;
    matchingFlag ? BattleTask()->ConnectMatchingCpu(data) : BattleTask()->SetCurrent(data);
}

void MatchingWaitScene::MatchingStart(Shared<GameSocket> socket) {
    matchingFlag = true;
    gameSocket = std::move(socket);
}

// The battle's scene opens below this one.
void MatchingWaitScene::LoadStart() {
    isFound = true;
    Object()->Persist();
    _titleText->text = "対戦相手が見つかりました";
    _countText->text = "";
    _buttonReturn->Object()->SetActive(false);
    _backButtonAction = nullptr;
}

void MatchingWaitScene::Progress(int cnt, int size) {
    _countText->text = size < 1 ? "" : Format("{0}/{1}", cnt, size);
}

// ---- and back
void MatchingWaitScene::DisconnectedDialog(Action<> end) {
    const auto dialog = MessageDialog::MakeDialog2(_dialogCanvas->Object());
    dialog->SetConfirmDialog("エラー", "切断されました");
    dialog->SetYesButtonText("戻る");
    dialog->SetNoButtonEnable(false);
    dialog->OpenWindow({0, 0}, {holdsAll, [end](bool) { end(); }});
}

void MatchingWaitScene::OnPressBackScene() {
    cancelFlag = true;
    if (gameSocket) gameSocket->DisConnect();
    if (matchingFlag) BattleTask()->ReadyEnd();
    BackScene();
}

} // namespace Game
