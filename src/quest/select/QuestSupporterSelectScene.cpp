/*
 * Offers a random choice of supporters and starts the quest with the one that is pressed. A press
 * stores the supporter in UserDataManager and runs MoveToBattleRoutine, which asks the server for
 * the start and then goes to the battle or to the story before it. The quest itself comes from the
 * QuestStageSelectSceneStack further down the stack, which also receives the start data.
 * Refreshing fetches a new list and loads its images before the rows are drawn again.
 */
#include "quest/select/QuestSupporterSelectScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/data/TextTools.h"
#include "engine/time/Random.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(QuestSupporterSelectScene)
SCREEN(QuestSupporterSelectSceneTask)

void QuestSupporterSelectScene::OnStart() {
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    ShowSupporters();
}

// ---- who is there
Routine QuestSupporterSelectScene::RefreshSuppoter() {
    const ServerWait wait;
    co_await UserDataManager::Get()->RequestSupportListData(nullptr);
    As<QuestSupporterSelectSceneTask>(task())->AddSupporterImages();
    co_await LoadAssets({this, &QuestSupporterSelectScene::ShowSupporters});
}

// Friends first, and others than the last time.
void QuestSupporterSelectScene::ShowSupporters() {
    SupporterListWindow::Supporters shown;
    // Up to 5 friends, then up to 10 others. With 3 friends and 20 others, 13 are shown; friends
    // that are lacking aren't made up for.
    for (const auto [isFriend, most] : {std::pair(true, 5), std::pair(false, 10)}) {
        SupporterListWindow::Supporters some;
        for (auto& supporter : UserDataManager::Get()->supporterListData->supporterList)
            if (supporter->isFriend == isFriend) some.push_back(supporter);
        for (int i = 0; i < most && !some.empty(); ++i) {
            const auto chosen = some.begin() + Random::Range(0, int(some.size()));
            shown.push_back(*chosen);
            // Removing the chosen one keeps it from being drawn twice. It has to be copied to
            // shown first, as erase invalidates the iterator.
            some.erase(chosen);
        }
    }
    _supporterListWindow->SetSupporterListFromQuestSupporterSelect(shown,
        {this, &QuestSupporterSelectScene::OnPressSupporterContent},
        {this, [this] { StartRoutine(RefreshSuppoter()); }});
}

// ---- the choice
void QuestSupporterSelectScene::OnPressSupporterContent(const Shared<SupporterData>& supporter) {
    SoundUISE::PlaySe(SEID::DECIDE);
    UserDataManager::Get()->selectedSupporterData = supporter;
    StartRoutine(MoveToBattleRoutine());
}

static bool HasOpponents(const ServerApiData& start) {
    // A code that is no number counts as 0 and so isn't a refusal; the enemy list then decides.
    // For 400 to 403 the data isn't read at all.
    const int code = TextTools::ToNumber<int>(start.ClientCode()).value_or(0);
    constexpr int firstRefusal = 400, lastRefusal = 403; // the quest can't be played any more
    return (code < firstRefusal || code > lastRefusal) && !start.Data<QuestStartResponse>()->enemy_deck_list.empty();
}

Routine QuestSupporterSelectScene::MoveToBattleRoutine() {
    const auto player = UserDataManager::Get();
    const auto choice = SearchStack<QuestStageSelectSceneStack>();
    Shared<ServerApiData> start;
    // The callback writes into this routine's local, so it must have run by the time start is
    // dereferenced below.
    co_await player->RequestQuestStart(choice->_questId, choice->_questSectionId, choice->_questDeliverId,
        player->GetCurrentDeck()->deckNo, {this, [&start](auto& call) { start = call; }});
    if (!HasOpponents(*start)) {
        OpenTermOverDialog();
        co_return;
    }
    // Put into the shared record, so that the battle finds it even when a story comes first.
    choice->_questSendData->questStartData = player->questStartData;
    Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    if (choice->_questBeforeSenario.empty())
        Root::Get()->WaitMoveTask<BattleSceneTask>(choice->_questSendData);
    else
        NextScene<AdvSceneTask>(std::make_shared<AdvSceneStack>(choice->_questBeforeSenario, true));
}

void QuestSupporterSelectScene::OpenTermOverDialog() {
    OpenNotice("クエスト", "このクエストは有効ではありません", [](bool) {
        // Set before going back, since OpenInitialList reads it: the player then starts from the
        // kinds instead of the deck panel of a quest that was refused.
        SearchStack<QuestStageSelectSceneStack>()->_questMode = QUEST_SELECT_MODE::QUEST_TYPE;
        BackScene();
    });
}

} // namespace Game
