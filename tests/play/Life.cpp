/*
 * Plays the game through its own screens, as somebody would who taps what he can reach. A deed
 * starts at home, finds its way with Push and Open, and returns through GoHome; its answer tells
 * whether there was anything to do, not whether it went well. Where skips, dialogs or battles may
 * come between, PassUntil taps them away and lets _hands fight. EndOfBattle keeps the score that
 * Standing prints, and FightQuest remembers in _weaker how far back to look for a quest that can
 * be won.
 */
#include "Life.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/data/Format.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "home/top/HomeTopScene.h"
#include "match/entrance/MatchEntranceScene.h"
#include "quest/select/QuestStageSelectScene.h"
#include "server/masters/MasterDataManager.h"
#include "server/save/UserSaveData.h"
#include "units/enhance/HomeUnitMenuScene.h"

#include <thread>

using namespace Game;

static Ref<UserDataManager> Player() {
    return UserDataManager::Get();
}

// Before Root is initialized there are no tasks to ask, so only loading counts as moving.
static bool IsMoving() {
    const auto tasks = Root::isInitialized() ? Root::Get()->taskRootNode : nullptr;
    return SceneLoad::IsLoading() || (tasks && tasks->nowTransition());
}

// A scene counts only once no transition runs, so nothing is tapped while it is still coming.
template <class Scene> static bool IsAt() {
    return !IsMoving() && As<Scene>(HomeSceneBase::scene());
}

void Life::SetUp() {
    if (!std::getenv("LOOK")) Screen::SetSize({90, 160}); // nobody looks: small pictures load sooner
    pace = 1 / 15.f;
    if (std::getenv("LIFE")) _hands = BattlePlayer(); // nobody is in a hurry
    Background::SetThreaded(true);
    PlayTest::SetUp();
    server.Change(R"({"greets": true, "battle_server": ""})"); // nobody else is there
}

// The server and the game get the same time, or they would disagree about the day. Each round is
// 28 days: round 2 sends 56 as days_before.
void Life::MoveClock(const std::string& now, int round) {
    today = now;
    server.Change(Format(R"({"now": "{0}", "days_before": {1}})", now, round * 28));
    SetNow(now);
}

// ---- what every way has
void Life::Pass() {
    Step(1, pace);
    // A millisecond of real sleep leaves other threads time to work while a scene changes or no
    // battle is shown. A battle runs on without it.
    if (IsMoving() || !Scenes::Find("BattleCanvas")) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// What closes, skips or leads on.
Ref<SceneObject> Life::WayOn(std::string& words) {
    // The words are set before each search, so they name what was found; after a null result they
    // only hold the last one tried. Objects go before words, and among words the earlier one wins
    // if several can be reached.
    for (const char* object :
        {"EffectSkip", "ResultSkip", "ClosenessUpDialog/Window/Touch", "RankUpDialog/Window/Touch"})
        if (const auto found = Scenes::Find(words = object)) return found;
    for (const char* each :
        {"スキップする", "スキップ", "次へ", "閉じる", "とじる", "ガチャへもどる", "OK", "はい", "タップしてスタート"})
        if (const auto found = Reachable(words = each)) return found;
    return nullptr;
}

bool Life::PassUntil(const std::function<bool()>& reached) {
    constexpr int apart = 5; // frames
    // The limit is five minutes of real time, not of the game's, so a slow machine gets through
    // fewer frames before this gives up with false.
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(5);
    for (int i = 0; std::chrono::steady_clock::now() < end; ++i) {
        if (reached()) return true;
        _hands.Play();
        std::string words;
        // Ways on are looked for in frames 0, 5, 10 and so on, but the goal is checked in every
        // frame and first. So a caller can wait for a button that WayOn would otherwise tap away.
        if (const auto way = i % apart == 0 ? WayOn(words) : nullptr) {
            Look(words);
            Tap(*way);
        }
        Pass();
    }
    return false;
}

void Life::GoHome() {
    int quiet = 0;
    ASSERT_TRUE(PassUntil([&] {
        // もどる is tapped only while nothing moves and home is not yet reached; dialogs on the way
        // are closed by PassUntil itself.
        if (const auto back = IsMoving() || IsAt<HomeTopScene>() ? nullptr : Reachable("もどる")) Tap(*back);
        // Home must show its menu in eleven checks in a row. A greeting that covers the menu sets
        // the count back to 0, so he doesn't stop between two dialogs.
        quiet = IsAt<HomeTopScene>() && Reachable("メニュー") ? quiet + 1 : 0;
        return quiet > 10;
    })) << "no way leads home";
}

void Life::Arrive() {
    // With an account there is nothing to enter: GoHome gets past the title, because タップしてスタート is
    // among the words of WayOn.
    if (!UserSaveData::Get().HasAccount()) Enter("すすまる");
    GoHome();
}

void Life::Leave() {
    Push("メニュー");
    Push("タイトルへもどる");
    ASSERT_TRUE(Reads("タップしてスタート"));
}

void Life::Push(const std::string& words) {
    // The words must still be reachable a quarter of a second after they first were. A failed
    // assertion leaves only Push, and the deed goes on with its next step unless a listener
    // throws, as Strict does in Losses.cpp.
    ASSERT_TRUE(WaitUntil([&] { // something may come over it at this very moment
        if (!Reaches(words)) return false;
        Pause(0.25f);
        return bool(Reachable(words));
    })) << words;
    Look(words);
    Tap(*Reachable(words));
    Pause(0.5f); // the next panel comes
}

void Life::PushObject(const std::string& path) {
    ASSERT_TRUE(WaitUntil([&] { return bool(Scenes::Find(path)); })) << path;
    Pause(0.3f);
    Push(Find(path));
}

void Life::Push(const Ref<SceneObject>& object) {
    // Callers hand over what Find or Child gave them without a check, so null is caught here.
    ASSERT_TRUE(object);
    // ScrollsTo is asked again until it has nothing left to scroll, so the tap doesn't meet a
    // moving list.
    ASSERT_TRUE(WaitUntil([&] { return !ScrollsTo(*object); }));
    Look(object->Name());
    Tap(*object);
    Pause(0.5f);
}

void Life::Open(const std::string& words, const std::string& shows) {
    Push(words);
    ASSERT_TRUE(Reads(shows)) << shows;
    Settle();
    Pause(0.5f);
}

// LOOK=folder: a picture of everything that he taps, the first time that he sees it.
void Life::Look(const std::string& words) {
    // This is checked at every tap, also when no pictures are wanted.
    EXPECT_EQ(LostPictures(), "") << words;
    static const char* const album = std::getenv("LOOK");
    const auto scene = HomeSceneBase::scene();
    std::string name = (scene ? scene->Object()->Name() : "other") + "-" + words;
    // A slash would lead into another folder: "RankUpDialog/Window/Touch" becomes
    // "RankUpDialog-Window-Touch".
    std::ranges::replace(name, '/', '-');
    // The same words in another scene give another picture. The name goes into _seen before the
    // file is written, so the first picture is number 001.
    if (!album || !_seen.insert(name).second) return;
    WriteFile(Format("{0}/{1:000}-{2}.png", album, int(_seen.size()), name), Shot().ToPng());
}

// ---- battles
bool Life::EndOfBattle(const std::function<bool()>& reached) {
    const bool ends = PassUntil(reached);
    EXPECT_TRUE(ends) << "the battle does not lead back";
    ++fought;
    const bool isWon = (*GameSocket::battleResultData)->state == GameSocket::BattleState::WIN;
    won += isWon;
    return isWon;
}

bool Life::FightQuest() {
    Push("クエスト");
    EXPECT_TRUE(WaitUntil([] { return IsAt<QuestStageSelectScene>() && Scenes::Find("Kinds/Main"); }));
    PushObject("Kinds/Main");
    const auto areas = Find("Areas/List/View/Content");
    // The last child is taken as the newest area, and below in the same way as the newest section.
    Push(areas->Child(areas->ChildCount() - 1));
    const auto sections = Find("Sections/List/View/Content");
    const int newest = int(sections->ChildCount()) - 1;
    // With eight sections the newest is 7; after two defeats in a row _weaker is 2 and section 5
    // is chosen. It never goes below the first.
    Push(sections->Child(size_t(std::max(0, newest - _weaker))));
    const int cost =
        HomeSceneBase::SearchStack<QuestStageSelectSceneStack>()->_questSendData->questSectionData->itemNum;
    const bool canPay = Player()->userInfoData->GetNowAp() >= cost;
    if (canPay) {
        Push("出発");
        EXPECT_TRUE(Reads("サポーター選択"));
        Settle();
        Push(Find("Supporters/List/View/Content")->Child(0));
        // A win moves one section nearer to the newest, a defeat one further back: 0, 1, 2 after
        // two defeats, then 1 after a win. The deed returns true either way, because AP was there
        // to fight.
        _weaker = EndOfBattle(&IsAt<QuestStageSelectScene>) ? std::max(0, _weaker - 1) : _weaker + 1;
    }
    GoHome();
    return canPay;
}

bool Life::FightMatch() {
    // This is checked before anything is tapped, so he is still at home and needs no GoHome.
    if (Player()->userInfoData->GetNowAp() < MasterDataManager::Get()->masterSettingData->userBattleCost) return false;
    Push("対戦");
    EXPECT_TRUE(WaitUntil([] { return !IsMoving() && Scenes::Find("Types/List"); }));
    Pause(0.5f);
    if (Reachable("閉じる")) Push("閉じる"); // about assist decks, the first time
    Push(Find("Types/List/View/Content")->Child(1));
    EXPECT_TRUE(WaitUntil(&IsAt<MatchEntranceScene>));
    Push("対戦");
    // The entrance must be left first. EndOfBattle waits for the same scene, and would otherwise
    // be content at once, before any battle.
    EXPECT_TRUE(PassUntil([] { return !As<MatchEntranceScene>(HomeSceneBase::scene()); }));
    EndOfBattle(&IsAt<MatchEntranceScene>);
    GoHome();
    return true;
}

// ---- units
bool Life::Draw() {
    const int stones = Player()->userInfoData->userStoneTotal;
    Open("ガチャ", "詳細");
    // The first offer has ten only, for 250 stones; one for tickets has no ten, and is there while he has some.
    const bool hasOne = bool(Reachable("1回")), hasTen = bool(Reachable("10回"));
    // Without a button for ten there is nothing to reckon. With both buttons 50 stones are enough,
    // with ten only it takes 250.
    const bool canPay = !hasTen || stones >= (hasOne ? 50 : 250);
    if (canPay) {
        // With both buttons and 300 stones he draws one, from 500 on ten. An offer of ten only is
        // drawn from 250 on.
        Push(!hasTen || (hasOne && stones < 500) ? "1回" : "10回");
        Push("はい");
        EXPECT_TRUE(PassUntil([this] { return Shows("ガチャ結果"); }));
        Pause(1);
        Look("result");
    }
    GoHome();
    return canPay;
}

std::vector<Ref<UnitIcon>> Life::Icons() {
    auto icons = Scenes::FindAll<UnitIcon>();
    std::erase_if(icons, [](auto& icon) {
        // An icon stays only if the foremost object at its point is the icon itself or something
        // within it. One that is covered, or that has nothing to touch there, is dropped.
        const auto front = Input::ObjectAt(ScreenPointOf(*icon->Object()));
        return icon->Object()->Parent()->Name() != "Icons" || !front ||
               (front != icon->Object() && !front->IsBelow(*icon->Object()));
    });
    // Callers take the first of equals, so the order must be that of the list and not of the
    // search.
    std::ranges::sort(icons, {}, [](auto& icon) { return icon->iconIdx; });
    return icons;
}

bool Life::IsFree(const UnitIcon& icon) {
    return icon.protectionTag == UnitIcon::ProtectionTag::NONE;
}

// Who is there to be learnt from.
static bool IsTeacher(const UnitIconStatus& unit) {
    return unit.rarity == RARITY::N || unit.GetMasterCharacterData()->unitType != UNIT_TYPE::NORMAL_UNIT;
}

// The rarest one whose evolution he can hope for, and then the one who has learnt most.
static std::pair<RARITY, int> Promise(const UnitIconStatus& unit) {
    // Pairs compare by rarity first, and the level decides only between equals: of two R units at
    // levels 12 and 30 the second is chosen. Teachers and units above SR fall back to NONE.
    return {IsTeacher(unit) || unit.rarity > RARITY::SR ? RARITY::NONE : unit.rarity, unit.lvNow};
}

bool Life::Train() {
    Open("契約者", "契約者一覧");
    Push("強化");
    Ref<UnitIcon> pupil; // the best one who can still learn
    for (auto& icon : Icons())
        if (IsFree(*icon) && (!pupil || Promise(icon->Status) > Promise(pupil->Status))) pupil = icon;
    Push(pupil->Object());
    Push("タップして素材を選ぶ");
    int chosen = 0;
    for (auto& icon : Icons()) {
        // At most ten are chosen; further ones are passed over.
        if (!IsFree(*icon) || !IsTeacher(icon->Status) || chosen == 10) continue;
        Tap(*icon->Object());
        Pause(0.2f);
        ++chosen;
    }
    if (chosen > 0) {
        Push("決定");
        PushObject("TrainingDecide/Action");
        PushObject("Buttons/Yes");
        // ResultSkip is only waited for here. GoHome taps it, as it is the first kind of thing
        // that WayOn looks for.
        EXPECT_TRUE(PassUntil([] { return bool(Scenes::Find("ResultSkip")); }));
    }
    GoHome();
    return chosen > 0;
}

bool Life::Evolve() {
    Open("契約者", "契約者一覧");
    Push("進化");
    bool evolves = false;
    for (auto& icon : Icons()) {
        if (!IsFree(*icon) || icon->Status.lvNow < icon->Status.lvMax) continue;
        Push(icon->Object());
        EXPECT_TRUE(Reads("進化に必要なゴールド"));
        evolves = Find("EvolutionDecide/Action")->Get<PushZoomButton>()->Enable();
        // Only the first free unit at its highest level is tried. If its button is off, the others
        // are not looked at.
        if (!evolves) break;
        PushObject("EvolutionDecide/Action");
        PushObject("Buttons/Yes");
        EXPECT_TRUE(PassUntil([] { return bool(Scenes::Find("Buttons/Close")); }));
        PushObject("Buttons/Close");
        break;
    }
    GoHome();
    return evolves;
}

bool Life::MakeRoom() {
    constexpr int most = 12; // of an evening's friends
    // With room for 100, 87 units make 99 and nothing is sold; with 88 the sum is 100 and he
    // sells.
    if (int(Player()->GetUserCharacterList().size()) + most < Player()->userInfoData->GetCharacterBoxTotal())
        return false;
    Open("契約者", "契約者一覧");
    Push("売却");
    Push("R以下をまとめて売却");
    PushObject("Buttons/Yes");
    GoHome();
    return true;
}

// The strongest one who may stand in each place, and the last one is for a friend.
bool Life::SetDeck() {
    Push("デッキ");
    Open("クエストデッキ", "◆クエストデッキ");
    // Attack counts four times: 1000 HP and 200 attack make 1800, more than the 1700 of 1300 HP
    // and 100 attack.
    const auto strength = [](const auto& status) { return status.hpMax + 4 * status.atk; };
    bool changes = false;
    for (int slot = 0; slot < 4; ++slot) {
        Push(Find(Format("Places/{0}/DeckIcon", slot)));
        EXPECT_TRUE(Reads("メンバー選択"));
        Pause(0.5f);
        Ref<UnitIcon> best, now;
        for (auto& icon : Icons()) {
            const bool stands =
                icon->Type == UnitIcon::IconType::SELECTED_MEMBER || icon->Type == UnitIcon::IconType::SELECTED_LEADER;
            if (stands) now = icon;
            // Whoever is marked as chosen stands in this place now and may stay; otherwise only
            // icons of type EMPTY may come in.
            if (!stands && icon->Type != UnitIcon::IconType::EMPTY) continue;
            if (!best || strength(icon->Status) > strength(best->Status)) best = icon;
        }
        if (best && best != now) {
            Push(best->Object());
            changes = true;
        } else {
            // Nobody better was found, so the list is left as it was; the decision at the end is
            // needed only after a change.
            Push("もどる");
        }
    }
    if (changes) Push("決定");
    GoHome();
    return changes;
}

// ---- what waits for him
bool Life::TakePresents() {
    Open("プレゼント", "/200");
    const bool any = Find("PresentListDialog/Window/All")->Get<PushZoomButton>()->Enable();
    if (any) {
        Push("すべて受取");
        Push("OK");
    }
    GoHome();
    return any;
}

bool Life::TakeRewards() {
    Open("ミッション", "達成したミッション");
    bool any = false;
    for (const char* tab : {"今日", "今月", "実績"}) {
        Push(tab);
        // The button is looked up anew after each tab, and its state tells whether this tab has
        // anything to collect.
        const auto all = Find("Footer/Action");
        if (!all->Get<PushZoomButton>()->Enable()) continue;
        Push(all);
        Push("OK");
        any = true;
    }
    GoHome();
    return any;
}

bool Life::Buy() {
    const int stones = Player()->userInfoData->userStoneTotal;
    PushObject("Stones/Plus");
    Push("購入");
    PushObject("Buttons/Yes");
    EXPECT_TRUE(WaitUntil([this] {
        // The question about his age may come or not, so it is answered inside the wait and not
        // expected as a step of its own.
        if (const auto answer = Reachable("20歳以上")) Tap(*answer);
        return bool(Scenes::Find("StoreQuestion"));
    }));
    Answer("Yes");
    EXPECT_TRUE(Reads("購入完了"));
    Push("OK");
    // The message can be read before the game's own count has grown. Going on sooner would leave
    // the next deed with the old number of stones.
    EXPECT_TRUE(WaitUntil([&] { return Player()->userInfoData->userStoneTotal > stones; }));
    GoHome();
    return true;
}

// What a unit of any colour needs to grow, so that nobody has to play for weeks.
void Life::ReceiveMaterials() {
    // The debug requests below need these paths, so they are opened first.
    server.Change(R"({"debug_paths": true})");
    const auto player = Player();
    for (int i = 0; i < 8; ++i) Run(player->RequestDebugGetCharacter(1091, nullptr));
    for (int colour = 0; colour < 5; ++colour)
        for (int size = 1; size <= 2; ++size) Run(player->RequestDebugSetItem(300 + colour * 10 + size, 20, nullptr));
    // User data and units are asked for again, so that the game's own copy shows what was just
    // given.
    Run(player->RequestUserInfo(nullptr));
    Run(player->RequestUserCharacterListData(nullptr));
}

std::string Life::Standing() const {
    const auto& user = *Player()->userInfoData;
    return Format("{0} level {1}, AP {2}/{3}, {4} stones, {5} gold, {6} units, {7}/{8} battles won", today,
        user.userLevel, user.GetNowAp(), user.userApMax, user.userStoneTotal, user.userGold,
        int(Player()->GetUserCharacterList().size()), won, fought);
}
