/*
 * Shows the current deck in one of several views and saves it before the player goes on to another
 * page, deck type or scene. Changes go straight into the current deck, while _tmpDeck keeps it as
 * last saved; comparing the two tells whether a request is needed and which of the two closing
 * buttons appears. After a change, SetDeckWindow loads the images and then draws the deck. Save
 * runs its action only for a deck that is unchanged or accepted, and otherwise _tmpDeck is copied
 * back. The tutorial leaves by a path of its own, without that comparison.
 */
#include "units/deck/HomeDeckSettingScene.h"
#include "app/media/BgmManager.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "framework/util/Util.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"
#include "units/deck/DeckSkillListContent.h"
#include "units/picker/DeckPages.h"

namespace Game {
CLASS(HomeDeckSettingScene)
SCREEN(HomeDeckSettingSceneTask)

using Direction = SlideHideObject::SlideOutDirection;
static constexpr auto ownWay = Direction::NONE;

static const struct Kind { // to the right one after the other
    DECK_TYPE deckType;
    const char* name;
} kinds[] = {{DECK_TYPE::CLASS_MATCH, "通常"}, {DECK_TYPE::CUP_MATCH, "カップ戦"}, {DECK_TYPE::QUEST, "クエスト"}};

// Adding the size of the table keeps the remainder from going negative: from CLASS_MATCH at 0, a
// step of -1 gives (0 + 3 - 1) % 3 = 2, which is QUEST. A step of 0 gives the entry of the type
// itself, which SetDeckHeader uses for its own title.
static const Kind& KindBeside(DECK_TYPE deckType, int step) {
    const auto found = std::ranges::find(kinds, deckType, &Kind::deckType);
    return kinds[(found - std::begin(kinds) + std::ssize(kinds) + step) % std::ssize(kinds)];
}

// A player without decks sees an empty one.
Shared<DeckData> HomeDeckSettingScene::CurrentDeck() {
    auto deck = UserDataManager::Get()->GetCurrentDeck();
    if (!deck) deck = std::make_shared<DeckData>();
    return deck;
}

bool HomeDeckSettingScene::IsTutorial() {
    return UserDataManager::Get()->userLoginData->tutorialNo > 0;
}

void HomeDeckSettingScene::OnStart() {
    sceneStackData = GetNowSceneStackData<HomeDeckSettingSceneStack>();
    const auto turn = [this](const Ref<PushZoomButton>& button, auto change, int step) {
        button->onClickAction = {this, [this, change, step] { (this->*change)(step); }};
    };
    turn(_buttonDeckPageLeft, &HomeDeckSettingScene::ChangePage, -1);
    turn(_buttonDeckPageRight, &HomeDeckSettingScene::ChangePage, 1);
    turn(_buttonDeckTypeLeft, &HomeDeckSettingScene::ChangeDeckType, -1);
    turn(_buttonDeckTypeRight, &HomeDeckSettingScene::ChangeDeckType, 1);
    _deckWindow->pageDragCallback = {this, &HomeDeckSettingScene::ChangePage};
    for (auto& button : {_buttonDecide, _buttonReturn})
        button->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &HomeDeckSettingScene::OnPressDeckDecide});
    BindEditing();
    SetDeckHeader();
    Show(View::deck);
    if (IsTutorial()) BgmManager::Play("ID_BGM_TUTORIAL");
    // The copy is taken before the deck is drawn, because ShowDeck compares against it to choose
    // between the two buttons.
    DeckCurrentToTemp();
    SetDeckWindow(nullptr);
}

// ---- what is shown
void HomeDeckSettingScene::Show(View view, Action<> shown) {
    const auto panelsOf = [this](View which) {
        return which == View::deck       ? _deckPanels
               : which == View::assist   ? _assistPanels
               : which == View::unitList ? _unitListPanels
                                         : SlideHideObject::List();
    };
    const View last = std::exchange(_view, view);
    // Asking for the view that is already open ends here, and the shown action is not run.
    if (last == view) return;
    // The assistants come from beside the deck. So does the list, for which they make way upwards.
    const bool isBesideDeck = last == View::deck || view == View::deck;
    // The direction has to be set before the slides below start. On the way from the assistants to
    // the list the view passes through View::none, so neither side is the deck and they leave
    // upwards.
    SlideHideObject::GetSlide(_assistDeckWindow->Object())
        ->SetSlideOutDirection(isBesideDeck ? Direction::RIGHT : Direction::UP);
    SlideHideObject::SlideOutFromList(panelsOf(last), ownWay, nullptr);
    SlideHideObject::SlideInFromList(panelsOf(view), ownWay, std::move(shown));
    Tween::Alpha(_unitListBack, view == View::unitList ? 1 : 0, 0.2f);
    // On the list, going back drops the choice of a unit; in the other views it does the same as
    // the deciding button.
    _backButtonAction = {this,
        view == View::unitList ? &HomeDeckSettingScene::OnPressReturnDeck : &HomeDeckSettingScene::OnPressDeckDecide};
}

void HomeDeckSettingScene::SetDeckHeader() {
    const DECK_TYPE deckType = sceneStackData->deckType;
    _deckHeaderText->text = _assistHeaderText->text = Format("◆{0}デッキ", KindBeside(deckType, 0).name);
    for (auto& [button, step] : {std::pair(_buttonDeckTypeLeft, -1), std::pair(_buttonDeckTypeRight, 1)}) {
        button->Object()->SetActive(sceneStackData->isTypeChange);
        button->Object()->GetBelow<Text>(true)->text = Format("{0}\nデッキ", KindBeside(deckType, step).name);
    }
}

void HomeDeckSettingScene::LoadDeckImages(Action<> then) {
    As<HomeDeckSettingSceneTask>(task())->AddDeckImages();
    StartRoutine(LoadAssets(std::move(then)));
}

void HomeDeckSettingScene::SetDeckWindow(Action<> finishAction) {
    // The drawing waits for the images and takes the deck that is current by then. finishAction
    // comes last, so a view that it slides in already shows the change.
    LoadDeckImages(Action(this, [this, finishAction] {
        ShowDeck();
        finishAction();
    }));
}

void HomeDeckSettingScene::ShowDeck() {
    const auto deck = CurrentDeck();
    _deckWindow->SetDeckAllMembers(*deck);
    _assistDeckWindow->SetDeckAllMembers(*deck);
    _pageGuideGrid->SetPage(DeckPages::Current(), DeckPages::Count());
    SetSkillList(*deck);
    // In the tutorial the deciding button shows even for an untouched deck.
    const bool hasChanged = IsTutorial() || !DeckData::Compare(*deck, _tmpDeck);
    _buttonDecide->Object()->SetActive(hasChanged);
    _buttonReturn->Object()->SetActive(!hasChanged);
}

void HomeDeckSettingScene::SetSkillList(const DeckData& deck) {
    Kesh::Util::DestroyAllChildren(_skillListContent);
    // An id that finds no unit adds no entry, so the list can be shorter than the deck has places.
    for (const int64_t id : deck.members)
        if (const auto unit = UserDataManager::Get()->GetUserCharacterData(id))
            _skillListContentPrefab->Make<DeckSkillListContent>(_skillListContent)->InitContent(*unit);
}

// ---- saving, and what comes after it
Routine HomeDeckSettingScene::Save(Action<> then) {
    const auto deck = CurrentDeck();
    bool isSaved = DeckData::Compare(*deck, _tmpDeck);
    // An unchanged deck counts as saved and sends nothing. Otherwise isSaved stays false unless
    // the callback reports that the server accepted the deck.
    if (!isSaved)
        co_await UserDataManager::Get()->RequestSetDeck(
            deck, {this, [&isSaved](bool isAccepted) { isSaved = isAccepted; }});
    if (isSaved) {
        // The copy is renewed before then() runs, because that may make another deck the current
        // one.
        DeckCurrentToTemp();
        then();
    } else {
        // then() is dropped here, so the player stays on this deck, which the notice's action sets
        // back to the saved copy.
        OpenNotice("エラー", "通信に失敗しました。", Action(this, [this](bool) { RestoreDeck(); }));
    }
}

void HomeDeckSettingScene::RestoreDeck() {
    // The values go into the existing deck object, so whoever else holds the pointer sees them
    // too.
    _tmpDeck.CopyTo(*CurrentDeck(), false);
    SetDeckWindow(nullptr);
}

void HomeDeckSettingScene::OnPressDeckDecide() {
    // Only the tutorial asks here whether the deck can fight; otherwise it goes to Save as it
    // stands.
    if (!IsTutorial())
        StartRoutine(Save(&HomeSceneBase::BackScene));
    else if (CurrentDeck()->CheckDeckValid(0))
        StartRoutine(DecideTutorial());
    else
        OpenNotice("バトルできないデッキ", "このデッキではバトルできません");
}

// The next steps of the tutorial need the deck, so it is sent in any case.
Routine HomeDeckSettingScene::DecideTutorial() {
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    player->userLoginData->tutorialNo = TUTORIAL_NO::Tutorial5;
    // The requests run one after the other, and the scene closes after both. With null for the
    // callbacks, their results are not looked at here.
    co_await player->RequestTutorialSave(TUTORIAL_NO::Tutorial5, nullptr);
    co_await player->RequestSetDeckFromType(sceneStackData->deckType, nullptr);
    BackScene();
}

void HomeDeckSettingScene::ChangePage(int movePage) {
    // Saving comes first, because after the turn CurrentDeck would give another deck. When
    // DeckPages::Turn reports no move, the screen stays as it is.
    StartRoutine(Save({this, [this, movePage] {
                           if (DeckPages::Turn(movePage)) TurnTo(movePage);
                       }}));
}

void HomeDeckSettingScene::ChangeDeckType(int movePage) {
    StartRoutine(Save({this, [this, movePage] {
                           // SetDeckHeader reads the type from sceneStackData, so it changes
                           // before TurnTo draws. It is done inside the action, so a refused deck
                           // leaves the type alone.
                           sceneStackData->deckType = KindBeside(sceneStackData->deckType, movePage).deckType;
                           UserSaveData::GetUserLocalSetting().currentDeckType = sceneStackData->deckType;
                           TurnTo(movePage);
                       }}));
}

void HomeDeckSettingScene::TurnTo(int movePage) {
    SoundUISE::PlaySe(SEID::FLICK);
    // From here on _tmpDeck has to belong to the new deck, or ShowDeck would compare it with the
    // one just left and take it for changed.
    DeckCurrentToTemp();
    LoadDeckImages({this, [this, movePage] {
                        _deckPage->TurnPage(movePage > 0);
                        SetDeckHeader();
                        ShowDeck();
                        ScrollView::ShowTops(*Object());
                    }});
}

} // namespace Game
