// From the home screen into a match, and back.
#include "BattleField.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "server/save/UserSaveData.h"

using namespace Game;

namespace {
struct MatchTest : BattleField {
    void OpenTypes() {
        Choose("対戦");
        Choose("閉じる"); // about assist decks
        Step(30);
    }
    void Enter(MATCH_TYPE matchType, int matchId) {
        HomeSceneBase::NextScene<MatchEntranceSceneTask>(std::make_shared<MatchEntranceSceneStack>(matchType, matchId));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
        Settle();
    }
    void Push(const SceneObject& object) {
        Tap(object);
        Step(30);
    }
};
} // namespace

TEST_F(MatchTest, LeadsToAnOpponentAndBack) {
    OpenTypes();
    Push(*Find("Types/List/View/Content")->Child(1));
    ASSERT_TRUE(Reads("リーフランク Cクラス"));
    Settle();
    Choose("対戦");
    ASSERT_TRUE(Reads("対戦相手を探しています"));
    Step(31, 1);
    Choose("はい"); // nobody else is there
    WaitForOpening();
    Battle()->SetDamage(Battle()->EnemyHp->GetCurrentLife(), true, GameSocket::DamageAttribute::OTHER);
    Step();
    Choose("次へ");
    ASSERT_TRUE(Reads("100pt"));
    for (int i = 0; i < 100 && !Reachable("とじる"); ++i) {
        if (Reachable("次へ")) Choose("次へ");
        if (Reachable("閉じる")) Choose("閉じる");
        if (Scenes::Find("ClosenessUpDialog/Window/Touch")) Tap("ClosenessUpDialog/Window/Touch");
        Step(30);
    }
    Choose("とじる");
    ASSERT_TRUE(Reads("あと200"));
    Settle();
    Choose("もどる");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Types/List")); }));
    Settle();
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(MatchTest, ListCupsAndSayWhyTheyCantBeFought) {
    OpenTypes();
    Push(*Find("Types/List/View/Content")->Child(0));
    Push(*Find("Matches/List/View/Content")->Child(1));
    ASSERT_TRUE(Reads("◆満月杯ルール"));
    Settle();
    server.Change(R"({"next": {"/cupmatch/matching": {"code": "462"}}})");
    Choose("対戦");
    ASSERT_TRUE(Reads("該当カップ戦は対戦回数の上限に達しました"));
    Choose("戻る");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Matches/List/View/Content")); }))
        << "the entrance is left too";
    Settle();
    EXPECT_EQ(Find("Matches/List/View/Content")->ChildCount(), 4u) << "the type, two cups, and the results of a third";
}

TEST_F(MatchTest, EndWhileTheyAreLookedAt) {
    Enter(MATCH_TYPE::REWARD_MATCH, 1);
    EXPECT_TRUE(Shows("1勝目"));
    SetNow("2038-01-01 00:00:00");
    Choose("対戦");
    EXPECT_TRUE(Shows("この報酬戦は開催期間外の為\n対戦できません"));
    Choose("閉じる");
    ASSERT_TRUE(IsHome());
    Settle();

    SetNow(today);
    Enter(MATCH_TYPE::CLASS_MATCH, 10001); // the last season
    EXPECT_TRUE(Reads("このランク戦は開催期間外の為\n対戦できません"));
}

TEST_F(MatchTest, ShowRankingsAndRewards) {
    Enter(MATCH_TYPE::CLASS_MATCH, 10002);
    Choose("順位と報酬");
    Step(30);
    EXPECT_TRUE(Shows("リーフ\nCクラス"));
    Choose("上位");
    EXPECT_TRUE(Reachable("1位"));
    Choose("報酬");
    EXPECT_TRUE(Shows("現在0勝"));
    Choose("順位報酬");
    EXPECT_TRUE(Shows("11位 ～\n100位"));
    Choose("最終報酬");
    Step(30);
    EXPECT_TRUE(Reachable("リーフランク\nCクラス")) << "the last row, in view";
    Choose("とじる");
    Step(30);
    EXPECT_FALSE(Scenes::Find("RankMatchRewardDialog"));
}

TEST_F(MatchTest, BeginWithANoticeOnce) {
    server.Change(R"({"greets": true})");
    const auto& told = UserSaveData::GetUserLocalSetting();
    UserSaveData::GetUserLocalSetting().prev_announce_id = 1000; // he has read the news
    Run(UserDataManager::Get()->RequestHomeInfo(nullptr));
    std::erase_if(UserDataManager::Get()->homeInfoData->stampBookList, [](auto&) { return true; });
    HomeSceneBase::scene()->Object()->SendMessage("OnOpening");
    ASSERT_TRUE(Reads("ランク戦 開幕"));
    Choose("とじる");
    Step(30);
    EXPECT_EQ(told.rankMatchStartId, 10002);
    HomeSceneBase::scene()->Object()->SendMessage("OnOpening");
    Step(30);
    EXPECT_FALSE(Shows("ランク戦 開幕"));
}
