// Every request of the game against the real server, and what the stores hold after it.
#include "harness/ClientTest.h"
#include "server/player/AlbumListData.h"
#include "server/player/EpisodeListData.h"
#include "server/player/ExtendCharCardData.h"
#include "server/player/ProfileResponses.h"
#include "server/player/UnitResponses.h"
#include "server/records/home/AchievementListData.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/MissionListData.h"
#include "server/records/home/PresentListData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/records/match/RewardMatchData.h"
#include "server/records/quest/QuestEndData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/shop/GachaListData.h"
#include "server/records/shop/GachaRollListData.h"
#include "server/records/units/SupporterData.h"

#include <sstream>

using namespace Game;

// Compares the outcome of a request and the state after it with one text, such as "ok: 3". The
// callbacks put the outcome into code, DO makes the request, SEE reads the stores, and Try joins
// both.
struct Requests : ClientTest {
    Ref<UserDataManager> player;
    std::string code; // of the last request; "ok" or "failed" where only that is told
    std::string text; // what came with it
    std::vector<std::string> calls;
    ServerApiCallback done = {this, [this](const std::shared_ptr<ServerApiData>& call) { code = call->ClientCode(); }};
    Action<bool> ok = {this, [this](bool success) { code = success ? "ok" : "failed"; }};

    void SetUp() override {
        ClientTest::SetUp();
        // A hundred and one zeros take the place of chance, so that the draws below come out the
        // same in each run.
        std::string dice = "0";
        for (int i = 0; i < 100; ++i) dice += ",0";
        // Pages of 2 make even the short lists of these tests come in several parts. This is set
        // before Enter, so that the login already works with it.
        server.Change(R"({"greets": true, "battle_server": "", "page_size": 2, "dice": [)" + dice + "]}");
        Enter();
        player = UserDataManager::Get();
    }

    // Both are functions because a row is made long before its turn: the arguments of a request
    // and the state have to be read after the rows above have run.
    struct Row {
        std::function<Routine()> request;
        std::function<std::string()> state; // what came of it
        std::string expected;
    };
    // Runs the rows in order on one account. They build on each other, so moving one changes what
    // the later ones see.
    void Try(const std::vector<Row>& rows) {
        for (auto& row : rows) {
            // Without this, a request that tells nothing, such as RequestSessionRefresh, would
            // show the outcome of the row before.
            code = text = "";
            Run(row.request());
            // Has to come before state(), which may look at the calls. Each row must reach the
            // server at least once, because calls.back() needs an entry.
            calls = ServerCalls();
            EXPECT_EQ(code + ":" + row.state(), row.expected) << "after " << calls.back();
        }
    }
};

// Puts a space before each value, the first too, which is why the expected texts have one after
// the colon. Flags show as 0 or 1.
template <class... Values> static std::string Join(const Values&... values) {
    std::ostringstream text;
    ((text << ' ' << values), ...);
    return text.str();
}
// Captures by reference and makes the request when Try calls it. Commas are fine because they lie
// inside the call's own parentheses.
#define DO(call) [&] { return player->call; }
#define SEE(...) [&] { return Join(__VA_ARGS__); }

TEST_F(Requests, Player) {
    // A reference to the pointer in the store, not a copy of it: when a reply brings a new record,
    // the rows below see that one.
    auto& info = player->userInfoData;
    // The debug requests change the server alone, so gold, stones and items stay 0 until
    // RequestAllUserData. A refused name or comment, code 103, leaves the old one in place. The
    // item 101 that RequestRecoveryAp spends still shows 7 after it, and 6 once the last
    // RequestUserInfo has come.
    Try({
        {DO(RequestDebugSetGold(50000, ok)), SEE(info->userGold), "ok: 0"},
        {DO(RequestDebugSetFreeStone(500, ok)), SEE(info->userStoneTotal), "ok: 0"},
        {DO(RequestDebugSetItem(101, 7, ok)), SEE(player->GetUserItemNum(101)), "ok: 0"},
        {DO(RequestAllUserData(ok)),
            SEE(info->userGold, player->GetUserItemNum(9), player->GetUserItemNum(101),
                player->GetUserCharacterList().size(), player->GetDeck(DECK_TYPE::QUEST, 0)->members[3]),
            "ok: 50000 500 7 5 4"},
        {DO(RequestUserNameChange("月 & =+%", done)), SEE(UserDataManager::GetUserName()), "0: 月 & =+%"},
        {DO(RequestUserNameChange("公式運営", done)), SEE(UserDataManager::GetUserName()), "103: 月 & =+%"},
        {DO(RequestUserCommentChange("a b", done)), SEE(info->userComment), "0: a b"},
        {DO(RequestUserCommentChange("公式運営", done)), SEE(info->userComment), "103: a b"},
        {DO(RequestUserRegionChange(3, ok)), SEE(info->userRegion), "ok: 3"},
        {DO(RequestUserTitleList(ok)), SEE(player->userTitleListData->userTitleList.size()), "ok: 1"},
        {DO(RequestUserTitleChange(1, ok)), SEE(info->userTitleId), "ok: 1"},
        {DO(RequestUserInfo(ok)), SEE(info->userRegion, info->userComment, UserDataManager::GetUserName()),
            "ok: 3 a b 月 & =+%"},
        {DO(RequestRecoveryAp(2, 101, done)), SEE(player->GetUserItemNum(101)), "0: 7"},
        {DO(RequestExtendCharCard(done)), SEE(player->extendCharCardData->user_char_card_charge_add), "0: 5"},
        {DO(RequestTutorialSave(0, ok)), SEE(player->userLoginData->tutorialNo), "ok: 0"},
        {DO(RequestPassCode({this, [&](bool success, const std::string& passCode) { ok(success), text = passCode; }})),
            SEE(text.size()), "ok: 15"},
        {DO(RequestSessionRefresh()), SEE(player->isLogin()), ": 1"},
        {DO(RequestUserInfo(ok)), SEE(player->GetUserItemNum(101)), "ok: 6"},
    });
}

TEST_F(Requests, Units) {
    // Looks the unit up at each use, as a new list may bring new objects and drop units that were
    // used up.
    const auto unit = [&](int64_t id) { return player->GetUserCharacterData(id); };
    auto& drawn = player->gachaRollListData;
    auto& info = player->userInfoData;
    Run(player->RequestDebugSetGold(50000, ok));
    Run(player->RequestDebugSetFreeStone(500, ok));
    for (int item : {201, 301, 302}) Run(player->RequestDebugSetItem(item, 5, ok));
    // Ids run on: the starting units are 1 to 5, the extra one is 6 and the ten drawn are 7 to 16.
    // Selling two brings 20 gold; the composition costs 20, the skill 100 and the evolution 200.
    // Of 6 + 10 units four are gone in the end, which leaves 12. There is one favourite at a time:
    // choosing 3 takes it from 2.
    Try({
        {DO(RequestDebugGetCharacter(1900, ok)), SEE(player->GetUserCharacterList().size()), "ok: 0"},
        {DO(RequestUserCharacterListData(ok)), SEE(player->GetUserCharacterList().size(), unit(6)->unitMasterId),
            "ok: 6 1900"},
        {DO(RequestAlbumListData(ok)), SEE(player->albumListData->albumList.size()), "ok: 6"},
        {DO(RequestEpisodeListData(ok)), SEE(player->episodeListData->episodeList.size()), "ok: 0"},
        {DO(RequestCharacterFavorite(2, done)), SEE(unit(2)->favorite, player->GetFavoriteCharacterId()), "0: 1 2"},
        {DO(RequestCharacterFavorite(3, done)), SEE(unit(2)->favorite, unit(3)->favorite), "0: 0 1"},
        {DO(RequestCharacterLock(3, true, done)), SEE(unit(3)->lockUnit), "0: 1"},
        {DO(RequestCharacterLock(3, false, done)), SEE(unit(3)->lockUnit), "0: 0"},
        {DO(RequestGachaList(ok)), SEE(player->gachaListData->gachaList.at(0).character_gacha_id), "ok: 1001"},
        {DO(RequestGachaRoll(1001, 10, 1, done)),
            SEE(drawn->characterCardList.size(), drawn->userCharacterCardList.at(9)), "0: 10 16"},
        {DO(RequestCharacterSell({7, 8}, done)), SEE(info->userGold), "0: 50020"},
        {DO(RequestCharacterStrengthenComposition(1, {6, 9}, done)), SEE(info->userGold), "0: 50000"},
        {DO(RequestCharacterStrengthenSkill(1, {}, {201, 201}, done)), SEE(info->userGold), "0: 49900"},
        {DO(RequestCharacterStrengthenEvolution(1, done)), SEE(info->userGold), "0: 49700"},
        {DO(RequestUserCharacterListData(ok)),
            SEE(player->GetUserCharacterList().size(), unit(1)->unitExp, unit(6) != nullptr), "ok: 12 0 0"},
    });
}

TEST_F(Requests, DecksAndQuests) {
    std::shared_ptr<DeckData> deck;
    Run(player->RequestAllUserData(nullptr));
    deck = player->GetDeck(DECK_TYPE::CUP_MATCH, 1);
    *deck = *player->GetDeck(DECK_TYPE::QUEST, 0);
    // The copy brought the quest deck's type and number along, so both are set back to those of
    // the second cup deck; otherwise the quest deck would be sent. The copied name stays, hence
    // the クエストデッキ1 below.
    deck->deckType = DECK_TYPE::CUP_MATCH;
    deck->deckNo = 2;
    const Action<const Shared<ServerApiData>&, const std::string&> name = {
        this, [&](auto& call, auto& newName) { done(call), text = newName; }};
    const auto section = [&] { return player->GetQuestAreaData(10001)->sectionList.at(0); };
    // The new name comes with the callback, but the deck in hand keeps its old one; the list from
    // RequestDeckListData has the new. Setting the decks of a type takes five calls in one
    // request. After the quest the section's status goes from 1 to 3, and completeClear[1] is 0,
    // since one of the flags given to RequestQuestEnd is false.
    Try({
        {DO(RequestSetDeck(deck, ok)), SEE(deck->deckNo), "ok: 2"},
        {DO(RequestDeckNameChange(deck, "一 番", name)), SEE(text, deck->deckName), "0: 一 番 クエストデッキ1"},
        {DO(RequestDeckListData(ok)),
            SEE(player->GetDeck(DECK_TYPE::CUP_MATCH, 1)->deckName,
                player->GetDeck(DECK_TYPE::CUP_MATCH, 1)->members[3]),
            "ok: 一 番 4"},
        {DO(RequestSetDeckFromType(DECK_TYPE::QUEST, ok)), SEE(calls.size()), "ok: 5"},
        {DO(RequestSupportListData(ok)), SEE(player->supporterListData->supporterList.size()), "ok: 30"},
        {DO(RequestQuestList(done)), SEE(section()->status), "0: 1"},
        {DO(RequestQuestStart(10001, 1, 0, 1, done)), SEE(player->questStartData->enemyDeckList.size()), "0: 1"},
        {DO(RequestQuestEnd(true, true, false, true, done)),
            SEE(player->questEndData->getExperience, player->questEndData->firstRewardList.size()), "0: 30 1"},
        {DO(RequestQuestList(done)), SEE(section()->status, section()->completeClear[1]), "0: 3 0"},
    });
}

TEST_F(Requests, Matches) {
    // One start record serves the three kinds of match, and its matchType tells them apart: 0, 1
    // and 2 in the order of the rows.
    auto& cpu = player->matchingCpuStartData;
    const auto kind = [&] { return Join(int(cpu->matchType), cpu->enemyDeckList.size()); };
    // Each kind goes from its list over info and matching to the start and the end. An end follows
    // its start directly, as it belongs to the match that is running.
    Try({
        {DO(RequestClassMatchList(done)), SEE(player->GetClassMatchData(10002)->classMatchName), "0: 第二期 級位戦"},
        {DO(RequestClassMatchInfo(10002, done)), SEE(player->classMatchInfoData->classRank), "0: 6"},
        {DO(RequestClassMatchMatching(10002, 1, done)), SEE(player->classMatchMatchingData->cpuFlag), "0: 1"},
        {DO(RequestClassMatchCpuStart(10002, 1, done)), kind, "0: 0 1"},
        {DO(RequestClassMatchCpuEnd(1, 1, done)), SEE(player->classMatchMatchingCpuEndData->totalWin), "0: 1"},
        {DO(RequestClassMatchRanking(10001, done)), SEE(player->classMatchRankingData->rankingList.size() > 3), "0: 1"},
        {DO(RequestClassMatchHistoryList(done)), SEE(player->classMatchHistoryListData->classMatchHistoryList.size()),
            "0: 0"},
        {DO(RequestCupMatchList(done)), SEE(player->cupMatchListData->cupMatchList.size()), "0: 4"},
        {DO(RequestCupMatchInfo(2, 1, done)), SEE(int(player->cupMatchInfoData->openKind)), "0: 2"},
        {DO(RequestCupMatchMatching(2, 1, 1, done)), SEE(player->cupMatchMatchingData->cpuFlag), "0: 1"},
        {DO(RequestCupMatchCpuStart(2, 1, 1, done)), kind, "0: 1 1"},
        {DO(RequestCupMatchCpuEnd(2, 3, done)), SEE(player->cupMatchMatchingCpuEndData->finalsTotalDraw), "0: 1"},
        {DO(RequestCupMatchRanking(1, done)), SEE(player->cupMatchRankingData->rankingList.size() > 3), "0: 1"},
        {DO(RequestCupMatchHistoryList(done)), SEE(player->cupMatchHistoryListData->cupMatchHistoryList.size()),
            "0: 0"},
        {DO(RequestRewardMatchList(done)), SEE(player->rewardMatchListData->rewardMatchList.size()), "0: 1"},
        {DO(RequestRewardMatchInfo(1, done)), SEE(player->rewardMatchInfoData->reachingRewardList.at(1).win_num),
            "0: 3"},
        {DO(RequestRewardMatchMatching(1, 1, done)), SEE(player->rewardMatchMatchingData->cpuFlag), "0: 1"},
        {DO(RequestRewardMatchCpuStart(1, 1, done)), kind, "0: 2 1"},
        {DO(RequestRewardMatchCpuEnd(0, 1, done)), SEE(player->rewardMatchMatchingCpuEndData->totalWin), "0: 0"},
    });
}

TEST_F(Requests, HomeAndShop) {
    // The history is read from the callback's argument and not from a store, so its length is left
    // in text.
    const Action<bool, const PresentHistoryData&> history = {
        this, [&](bool success, auto& data) { ok(success), text = std::to_string(data.presentList.size()); }};
    const std::string article = "stone_5";
    Run(player->RequestDebugSetFreeStone(10, ok));
    Run(player->RequestGachaRoll(1001, 10, 1, done)); // an achievement
    // RequestHomeInfo leaves missions and achievements in one list, 3 + 2 = 5. One present is
    // taken by its id and the rest with id 0, after which the list is empty and the history has
    // five. A reservation is refused with 853 before the age is saved, so the two age requests
    // have to stand between the reservations.
    Try({
        {DO(RequestMissionList(ok)), SEE(player->missionListData->missionDataList.size()), "ok: 3"},
        {DO(RequestAchievementList(ok)), SEE(player->achievementListData->achievementDataList.size()), "ok: 2"},
        {DO(RequestHomeInfo(ok)),
            SEE(player->homeInfoData->presentBoxNum, player->homeInfoData->missionRewardNum,
                player->missionListData->missionDataList.size()),
            "ok: 5 2 5"},
        {DO(RequestGetMissionReward(1, done)), SEE(""), "0: "},
        {DO(RequestGetMissionAllReward(2, done)), SEE(""), "0: "},
        {DO(RequestGetAchievementReward(1, done)), SEE(""), "0: "},
        {DO(RequestGetAchievementAllReward(done)), SEE(""), "0: "},
        {DO(RequestPresentList(ok)),
            SEE(player->presentListData->presentList.size(), player->homeInfoData->presentBoxNum), "ok: 5 5"},
        {DO(RequestGetPresent(player->presentListData->presentList.at(0).userPresentBoxId, done)), SEE(""), "0: "},
        {DO(RequestGetPresent(0, done)), SEE(""), "0: "},
        {DO(RequestPresentHistory(history)), SEE(text), "ok: 5"},
        {DO(RequestPresentList(ok)),
            SEE(player->presentListData->presentList.size(), player->homeInfoData->presentBoxNum), "ok: 0 0"},
        {DO(RequestPayment_Android_Reserve(article, done)), SEE(""), "853: "},
        {DO(RequestPaymentAgeSave(2, ok)), SEE(""), "ok: "},
        {DO(RequestPaymentAgeCheck(article, ok)), SEE(""), "ok: "},
        {DO(RequestPayment_Android_Reserve(article, done)), SEE(""), "0: "},
        {DO(RequestPayment_iOS_Reserve(article, done)), SEE(""), "0: "},
        {DO(RequestPayment_Android_Execute(1, article, "", "", 600, done)), SEE(""), "0: "},
        {DO(RequestPayment_iOS_Execute(0, article, "1", "+/=", 600, done)), SEE(""), "850: "},
    });
}

namespace {
// Waits for two requests in turn and notes what it hears. The routine holds its own copy of
// player, while heard belongs to the test and outlives the asker.
struct Asker : Component {
    Routine Ask(Ref<UserDataManager> player, std::string& heard) {
        // Captured by reference, so a callback that ran after the routine's end would write to
        // freed memory.
        int answers = 0; // gone with this routine
        co_await player->RequestDeckListData({this, [&](bool) { ++answers, heard += "list "; }});
        co_await player->RequestHomeInfo({this, [&](bool) { ++answers, heard += "home "; }});
        heard += "end";
    }
};
CLASS(Asker)
} // namespace

TEST_F(Requests, AreKeptAlsoWhenNobodyWaitsAnyMore) {
    auto asker = SceneObject::Make("Screen")->Add<Asker>();
    const auto& decks = player->deckListData;
    // Both rounds use the same asker, so stopping has to come first and destroying last.
    for (bool destroys : {false, true}) {
        server.Change(R"({"next": {"/deck/list": {"delay": 0.1}}})"); // it could be there at once
        // Holding the old list keeps its address taken, so the new one is sure to differ in the
        // comparison below.
        const auto before = decks;
        auto asking = asker->StartRoutine(asker->Ask(player, text));
        // In the first round the routine goes while the callback's owner lives on; in the second
        // the owner goes too.
        destroys ? asker->Object()->Destroy() : asking.Stop();
        ASSERT_TRUE(WaitUntil([&] { return decks != before; }));
        // Gives a late callback, or the home request that would follow, time to show up in text.
        Step(5);
        EXPECT_EQ(text, "");
    }
}
