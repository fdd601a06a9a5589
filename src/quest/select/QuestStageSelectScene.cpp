/*
 * Leads the player through four nested panels: kind of quest, area, section and deck. The Set...
 * methods go through ChangeQuestMode, which moves the panels and stores the mode in both
 * _shownMode and the stack record, and then fill the new panel. Choices are written to the record
 * before the next panel opens, because the deeper panels read their area and section from it. On a
 * return to the scene, OpenInitialList uses the same record to find the panel again. Most
 * callbacks compare _shownMode first, so that a press on a panel that is sliding out does nothing.
 */
#include "quest/select/QuestStageSelectScene.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/draw/Atlas.h"
#include "engine/ui/ScrollView.h"
#include "quest/select/QuestAreaSelectWindow.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "server/records/quest/QuestListData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"
#include "units/picker/BeforeBattle.h"

#include <algorithm>

namespace Game {
CLASS(QuestStageSelectScene)
SCREEN(QuestStageSelectSceneTask)
using Mode = QUEST_SELECT_MODE;
using Direction = SlideHideObject::SlideOutDirection;

void QuestStageSelectScene::OnStart() {
    sceneStackData = GetNowSceneStackData<QuestStageSelectSceneStack>();
    UserSaveData::GetUserLocalSetting().currentDeckType = DECK_TYPE::QUEST;
    BindButtons();
    // Has to come before OpenInitialList, as the lists dereference the atlas while they are
    // filled.
    _questBannerAtlas = task()->assetResourceManager->GetAsset<Atlas>("QUEST_BANNER", "atlas");
    OpenInitialList();
}

void QuestStageSelectScene::BindButtons() {
    const auto bind = [](const Ref<PushZoomButton>& button, const char* sound, Action<> action) {
        button->onClickAction = SoundUISE::With(sound, std::move(action));
    };
    bind(_buttonMainQuest, SEID::DECIDE, {this, [this] { OnPressQuestType(QUEST_TYPE::NORMAL_QUEST); }});
    bind(_buttonDaily, SEID::DECIDE, {this, [this] { OnPressQuestType(QUEST_TYPE::WEEK_QUEST); }});
    bind(_buttonTypeChange, SEID::DECIDE, {this, &QuestStageSelectScene::OnClickTypeChange});
    bind(_buttonTop, SEID::CANCEL, &HomeSceneBase::BackToHomeScene);
    bind(_buttonDeckSetting, SEID::DECIDE, &BeforeBattle::MoveToDeckSetting);
    bind(_buttonStart, SEID::DECIDE, {this, &QuestStageSelectScene::OnPressQuestStart});
    // Bound without a sound, since OnPressBackScene plays the cancel sound itself; the banners
    // that call it get it that way too.
    for (auto& button : _buttonsReturn) button->onClickAction = {this, &QuestStageSelectScene::OnPressBackScene};
    _backButtonAction = {this, &QuestStageSelectScene::OnPressBackScene};

    BeforeBattle::BindDecks(_questDeckSelectWindow->deckSelecter(), _playerInfoHeader);
}

// Returns a reference into the server's list, so nothing is copied. Any kind other than event or
// week gets the main list.
const QuestListData::Areas& QuestStageSelectScene::Areas(QUEST_TYPE questType) {
    const auto& quests = *UserDataManager::Get()->questListData;
    return questType == QUEST_TYPE::EVENT_QUEST  ? quests.eventQuestList
           : questType == QUEST_TYPE::WEEK_QUEST ? quests.weekQuestList
                                                 : quests.mainQuestList;
}

// ---- the panels
// The server has listed all quests anew. What the record names may no longer be there; the kinds always are.
void QuestStageSelectScene::OpenInitialList() {
    // The ids in the record are looked up in the new list, and ChooseArea and ChooseSection
    // replace the old data objects with the ones found. A mode whose data is gone falls through to
    // the kinds: with DECK_SELECT stored and the section missing, the player lands there even if
    // the area still exists. QUEST_AREA needs just the kind, so it opens without a found area.
    auto& record = *sceneStackData;
    const auto area = UserDataManager::Get()->GetQuestAreaData(record._questId);
    const auto section = area ? area->GetSection(record._questSectionId) : nullptr;
    if (area) record.ChooseArea(record._questType, area);
    if (section) record.ChooseSection(section);
    if (record._questMode == Mode::QUEST_AREA) return SetQuestAreaList();
    if (record._questMode == Mode::QUEST_SECTION && area) return SetQuestSectionList();
    if (record._questMode == Mode::DECK_SELECT && section) return SetQuestDeckWindow();
    SetQuestTypeList();
}

const SlideHideObject::List& QuestStageSelectScene::Panels(QUEST_SELECT_MODE mode) const {
    switch (mode) {
    case Mode::QUEST_AREA: return _questAreaPanels;
    case Mode::QUEST_SECTION: return _questSectionPanels;
    case Mode::DECK_SELECT: return _deckSelectPanels;
    default: return _questTypePanels;
    }
}

// Deeper panels come from the right. The first one of a list is the page itself, the others belong to the footer.
void QuestStageSelectScene::ChangeQuestMode(QUEST_SELECT_MODE nextMode) {
    // _shownMode changes at once, before any panel has moved, which is what the checks in the
    // callbacks rely on.
    const auto lastMode = std::exchange(_shownMode, nextMode);
    sceneStackData->_questMode = nextMode;
    // The first panel after OnStart has nothing to replace, so it appears without a slide.
    if (!lastMode) {
        for (auto& panel : Panels(nextMode)) panel->SetSlideIn(true, Direction::NONE);
    } else if (*lastMode == nextMode) {
        // Reached when the kind changes within the area list: the same panel stays and turns its
        // page.
        Panels(nextMode).front()->TurnPage(true);
    } else {
        // From QUEST_AREA (1) to QUEST_SECTION (2) the way is LEFT: the old panels leave to the
        // left and the new ones get the reverse direction. Going back swaps the two.
        const auto way = nextMode > *lastMode ? Direction::LEFT : Direction::RIGHT;
        SlideHideObject::SlideOutFromList(Panels(*lastMode), way, nullptr);
        SlideHideObject::SlideInFromList(Panels(nextMode), SlideHideObject::GetReverseDirection(way), nullptr);
    }
    // An empty optional compares less than any mode, so the first panel of the scene is scrolled
    // to its top as well.
    if (nextMode > lastMode) ScrollView::ShowTops(*Panels(nextMode).front()->Object()); // the way back keeps its place
    // The kinds and the areas have no place behind them. On the first opening it vanishes at once
    // instead of fading.
    if (nextMode < Mode::QUEST_SECTION) Tween::Alpha(_placeBack, 0, lastMode ? 0.25f : 0);
}

// As soon as its picture is there.
void QuestStageSelectScene::ShowPlace() {
    const auto area = sceneStackData->_questSendData->questAreaData;
    // A backgroundId beyond the names falls back to entry 0. A negative one does too, since the
    // cast makes it huge. _placeNames therefore needs at least one entry, or at() throws.
    const size_t place = area->sectionList.empty() ? 0 : size_t(area->sectionList.front()->backgroundId);
    const std::string name = _placeNames.at(place < _placeNames.size() ? place : 0);
    task()->assetResourceManager->AddAsset(name, Format("/Archive/Adv/Place/{0}.png", name), "place");
    task()->LoadAssetList(Action(this, [this, name] {
        if (_shownMode < Mode::QUEST_SECTION) return; // the player went back meanwhile
        _placeImage->sprite = GetAssetSprite(name, "place");
        Tween::Alpha(_placeBack, 1, 0.25f);
    }));
}

void QuestStageSelectScene::SetQuestTypeList() {
    ChangeQuestMode(Mode::QUEST_TYPE);
    _buttonDaily->Enable(!Areas(QUEST_TYPE::WEEK_QUEST).empty());
    const auto& events = Areas(QUEST_TYPE::EVENT_QUEST);
    _topEventContent->GetButton()->Enable(!events.empty());
    // Without events the button stays disabled and the banner isn't filled, as min_element would
    // have no element to point to.
    if (events.empty()) return;
    // The event with the lowest questId stands for all of them.
    const auto& first = *std::ranges::min_element(events, {}, [](auto& area) { return area->questId; });
    _topEventContent->initTopEventContent(*_questBannerAtlas, *first,
        SoundUISE::With(SEID::DECIDE, {this, [this] { OnPressQuestType(QUEST_TYPE::EVENT_QUEST); }}));
}

void QuestStageSelectScene::SetQuestAreaList() {
    ChangeQuestMode(Mode::QUEST_AREA);
    constexpr int lastHidden = 10000; // the tutorial's areas come first
    const auto questType = sceneStackData->_questType;
    // The limit counts for normal quests alone: there 10000 is dropped and 10001 stays, while
    // event and week areas are copied whatever their id.
    QuestListData::Areas areas;
    std::ranges::copy_if(Areas(questType), std::back_inserter(areas),
        [questType](auto& area) { return questType != QUEST_TYPE::NORMAL_QUEST || area->questId > lastHidden; });
    _questAreaSelectWindow->SetQuestAreaList(
        *_questBannerAtlas, areas, questType, Action(this, [this, questType](const Shared<QuestAreaData>& area) {
            if (_shownMode != Mode::QUEST_AREA) return; // the panel is on its way out
            SoundUISE::PlaySe(SEID::DECIDE);
            // Comes before SetQuestSectionList, which dereferences the area in _questSendData.
            sceneStackData->ChooseArea(questType, area);
            SetQuestSectionList();
        }));
}

void QuestStageSelectScene::SetQuestSectionList() {
    ChangeQuestMode(Mode::QUEST_SECTION);
    const auto& quest = *sceneStackData->_questSendData;
    _questSectionSelectWindow->SetQuestSectionList(*_questBannerAtlas, *quest.questAreaData, quest.questType,
        Action(this,
            [this](const Shared<QuestSectionData>& section) {
                if (_shownMode != Mode::QUEST_SECTION) return;
                SoundUISE::PlaySe(SEID::DECIDE);
                // Likewise, the deck window dereferences the section chosen here.
                sceneStackData->ChooseSection(section);
                SetQuestDeckWindow();
            }),
        {this, &QuestStageSelectScene::OnPressBackScene});
    ShowPlace();
}

void QuestStageSelectScene::SetQuestDeckWindow() {
    ChangeQuestMode(Mode::DECK_SELECT);
    const auto& quest = *sceneStackData->_questSendData;
    const QuestSectionData& section = *quest.questSectionData;
    _questDeckSelectWindow->InitWindow(*_questBannerAtlas, section, *quest.questAreaData, quest.questType,
        {this, &QuestStageSelectScene::OnPressBackScene});
    _buttonStartText->text = BattleCost::Of(section).Text();
    ShowPlace();
}

// ---- what the player does
void QuestStageSelectScene::OnPressQuestType(QUEST_TYPE questType) {
    if (_shownMode != Mode::QUEST_TYPE) return;
    sceneStackData->_questType = questType;
    SetQuestAreaList();
}

void QuestStageSelectScene::OnClickTypeChange() {
    if (_shownMode != Mode::QUEST_AREA) return;
    // A reference into the record, so each step of the loop is stored there directly.
    auto& questType = sceneStackData->_questType;
    // Steps through the values 0, 1, 2 and round again, passing over kinds without areas.
    // NORMAL_QUEST ends the search even when its list is empty; otherwise the loop could run
    // forever.
    do questType = QUEST_TYPE((int(questType) + 1) % 3);
    while (questType != QUEST_TYPE::NORMAL_QUEST && Areas(questType).empty());
    SetQuestAreaList();
}

void QuestStageSelectScene::OnPressBackScene() {
    SoundUISE::PlaySe(SEID::CANCEL);
    // The mode is set by the time a button can call this, because OnStart opens a panel. Each case
    // goes up one level, and the topmost leaves the scene.
    switch (*_shownMode) {
    case Mode::QUEST_TYPE: return BackScene();
    case Mode::QUEST_AREA: return SetQuestTypeList();
    case Mode::QUEST_SECTION: return SetQuestAreaList();
    case Mode::DECK_SELECT: return SetQuestSectionList();
    }
}

void QuestStageSelectScene::OnPressQuestStart() {
    const auto& quest = *sceneStackData->_questSendData;
    // Asked at the press, as the screen may have been open for a while. An area that is over ends
    // in a notice and then BackScene, before the check for the battle is made.
    if (quest.questAreaData->isOver())
        OpenNotice("クエスト", "このクエストは有効ではありません", [](bool) { BackScene(); });
    else if (BeforeBattle::Check(_playerInfoHeader, _buttonStart, BattleCost::Of(*quest.questSectionData)))
        NextScene<QuestSupporterSelectSceneTask>();
}

} // namespace Game
