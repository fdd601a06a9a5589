/*
 * Wires the buttons of the screen where a kind of battle is chosen. Battle buttons store their
 * deck type in the local settings and then change the scene; deck buttons open the deck screen and
 * hand the type over in its stack, without touching the settings.
 */
#include "quest/select/QuestModeSelectScene.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/save/UserSaveData.h"
#include "units/deck/HomeDeckSettingSceneTask.h"

namespace Game {
CLASS(QuestModeSelectScene)
SCREEN(QuestModeSelectSceneTask)

void QuestModeSelectScene::OnStart() {
    Bind<MatchEntranceSceneTask>(_buttonRankMatch, DECK_TYPE::CLASS_MATCH);
    Bind<MatchEntranceSceneTask>(_buttonEventMatch, DECK_TYPE::CUP_MATCH);
    Bind<QuestStageSelectSceneTask>(_buttonNormalQuest, DECK_TYPE::QUEST);
    Bind<QuestStageSelectSceneTask>(_buttonEventQuest, DECK_TYPE::QUEST);
    BindDeck(_buttonRankMatchDeck, DECK_TYPE::CLASS_MATCH);
    BindDeck(_buttonEventMatchDeck, DECK_TYPE::CUP_MATCH);
    BindDeck(_buttonQuestDeck, DECK_TYPE::QUEST);
    // The button on screen and the back button share one action, so both leave the same way.
    _buttonReturn->onClickAction = _backButtonAction = &HomeSceneBase::BackScene;
}

template <class Task> void QuestModeSelectScene::Bind(const Ref<PushZoomButton>& button, DECK_TYPE deckType) {
    button->onClickAction = {this, [deckType] {
                                 // Stored before the scene changes, so the choice already stands
                                 // when the next one starts.
                                 UserSaveData::GetUserLocalSetting().currentDeckType = deckType;
                                 NextScene<Task>();
                             }};
}

// The type is captured by value, as the parameter is gone by the time of a press.
void QuestModeSelectScene::BindDeck(const Ref<PushZoomButton>& button, DECK_TYPE deckType) {
    button->onClickAction = {this,
        [deckType] { NextScene<HomeDeckSettingSceneTask>(std::make_shared<HomeDeckSettingSceneStack>(deckType)); }};
}

} // namespace Game
