// The tables of the game server: what is found in them, and what is worked out from their rows.
#include "server/GameData.h"
#include "server/masters/FriendlyConst.h"
#include "server/player/ItemTypeDataResponse.h"

#include <gmock/gmock.h>

using namespace Game;
using testing::ElementsAre;

namespace {
using Tables = GameData;
constexpr Color none{0, 0, 0, 0};
} // namespace

TEST_F(Tables, TheFirstRowOfAnIdWinsAndStays) {
    AddKind({.character_card_id = 7, .character_name = "first"});
    auto* first = MasterDataManager::GetMasterCharacterData(7);
    ASSERT_TRUE(first);
    // Adds id 7 again and makes the list grow a thousandfold. The pointer from before must stay
    // good, so rows may not move when others are added.
    for (int id = 0; id < 1000; ++id) AddKind({.character_card_id = id, .character_name = "later"});
    EXPECT_EQ(MasterDataManager::GetMasterCharacterData(7), first);
    EXPECT_EQ(MasterDataManager::GetMasterCharacterData(1000), nullptr);
    EXPECT_EQ(Masters().masterCharacterListData->cardList[1].unitMasterId, 0);

    // A screen may still show a row of a table that was replaced, or dropped with the whole store.
    Masters().masterCharacterListData = MasterDataManager::Make<MasterCharacterCardListData>();
    Find("ServerAPIManager")->Destroy();
    Step(2);
    EXPECT_EQ(first->unitName, "first");
    EXPECT_EQ(MasterDataManager::GetMasterCharacterData(7), nullptr);
}

// A value grows evenly from level 1 to maxLv, and the fraction is cut off: 1000 + 1000 * 24 / 49
// is 1489.8 and gives 1489. For 100 to 1001 the last level gives 1000, because float rounding ends
// just below 1001. Level 99 of 50 isn't capped and gives 3000. With a maxLv of 1 or 0 there is no
// span to divide by, and the upper value is taken.
TEST_F(Tables, UnitsGrowInSinglePrecision) {
    struct {
        int least, most, maxLv, level, value;
    } const cases[] = {
        {1000, 2000, 50, 1, 1000},
        {1000, 2000, 50, 25, 1489},
        {1000, 2000, 50, 50, 2000},
        {100, 1001, 50, 50, 1000},
        {1000, 2000, 50, 99, 3000},
        {5, 9, 1, 1, 9},
        {5, 9, 0, 3, 9},
    };
    for (auto& [least, most, maxLv, level, value] : cases) {
        MasterCharacterCardData kind({.character_card_id = 3,
            .character_hp_init = least,
            .character_hp_max = most,
            .character_atk_init = least,
            .character_atk_max = most,
            .character_level_max = maxLv});
        auto status = kind.GetUnitStatus(level);
        EXPECT_EQ(status.hpMax, value) << most << " at " << level;
        EXPECT_EQ(status.atk, value) << most << " at " << level;
    }
}

// The totals tried up to level 40 fit 10 * level * (level - 1), as in 10 * 40 * 39 = 15600. The
// levels end at 99 with 141270, even when maxLv is 120, and a smaller maxLv caps the level.
// Negative experience gives level 0.
TEST_F(Tables, LevelsFollowFromExperience) {
    for (auto [exp, maxLv, level] :
        {std::tuple(19, 99, 1), {20, 99, 2}, {15599, 99, 39}, {15600, 99, 40}, {16424, 99, 40}, {141269, 99, 98},
            {141270, 99, 99}, {141270, 120, 99}, {-1, 99, 0}, {10000000, 50, 50}, {0, -2, -2}})
        EXPECT_EQ(MasterCharacterCardData::GetUnitLv(exp, maxLv), level) << exp;
    for (auto [level, exp] : {std::pair(0, 0), {1, 0}, {2, 20}, {40, 15600}, {41, 16425}, {90, 111975}, {120, 141270}})
        EXPECT_EQ(MasterCharacterCardData::GetNeedExpFromUnitLv(level), exp) << level;
    const MasterCharacterCardData kind({.character_level_max = 40});
    // The ratio is the way from this level's total to the next one's: 30 lies 10 past level 2 at
    // 20, and level 3 is at 60, so 10 / 40. At the highest level it stays 1.
    for (auto [exp, ratio] : {std::pair(0, 0.f), {20, 0}, {30, 0.25f}, {15599, 779 / 780.f}, {15600, 1}, {20000, 1}})
        EXPECT_EQ(kind.GetExperienceRatio(exp), ratio) << exp;
}

// Operators have no precedence: [$1+2*3] is (10 + 2) * 3. Of two operators in a row the second
// counts, so [$1*-2] is 10 - 2. An operand that isn't a whole number counts as 0, which leaves
// [$1+1.5] at 10, and $12 is the number 12. Dividing by 0 gives 0, division cuts towards zero, and
// sums wrap at 32 bits.
TEST_F(Tables, PlacesInSkillTextsAreWorkedOutFromLeftToRight) {
    const std::pair<const char*, int> cases[] = {
        {"[$1]", 10},
        {"[$2]", 7},
        {"[$1/3]", 3},
        {"[$1-20]", -10},
        {"[$1+2*3]", 36},
        {"[$1*-2]", 8},
        {"[$12]", 12},
        {"[$1 * 2]", 20},
        {"[$1/0]", 0},
        {"[$1+1.5]", 10},
        {"[$1*x]", 0},
        {"[$1-$2*$2]", 21},
        {"[0-7/2]", -3},
        {"[2147483647+1]", -2147483647 - 1},

    };
    for (auto& [place, value] : cases) EXPECT_EQ(MasterSkillTextData::CalcEffectParam(place, 10, 7), value) << place;
    // The one quotient of two ints that doesn't fit: plain division would be undefined here, so
    // the result has to wrap to the same number.
    EXPECT_EQ(MasterSkillTextData::CalcEffectParam("[$1/$2]", -2147483647 - 1, -1), -2147483647 - 1);
}

TEST_F(Tables, SkillTextsShowTheNumbersOfALevel) {
    AddSkill({.skill_id = 5, .skill_name = "炎", .skill_effect_id = 50});
    // Id, level, then the values for $1 and $2. The third row repeats id 50 at level 1 and is
    // passed over, so $1 is 150 and not 9.
    std::vector effects{MasterSkillEffectList{50, 1, 150, 4}, {50, 2, 300, 0}, {50, 1, 9, 9}};
    Masters().masterSkillEffectData->skillEffectList.Add(std::move(effects));
    auto* skill = MasterDataManager::GetSkillData(5);
    EXPECT_EQ(skill->GetSkillEffectText(1, none), "炎の効果");
    EXPECT_EQ(skill->GetSkillConditionText(1, none), "炎の条件");

    // 150 * 10 / 100 gives 15; level 3 has no row, so its values are 0. The second place with $1
    // shows 150 too, not 151. Braces, percent signs and an unclosed bracket pass through
    // unchanged. A written \n becomes a line break even within brackets, and those are then no
    // place any more.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"ATK [$1*10/100]% UP", 1, "ATK 15% UP"},
        {"ATK [$1*10/100]% UP", 2, "ATK 30% UP"},
        {"ATK [$1*10/100]% UP", 3, "ATK 0% UP"},
        {"[$1] and [$1+1], [$2]", 1, "150 and 150, 4"},
        {"no place {5} %s %n [x] {{", 1, "no place {5} %s %n [x] {{"},
        {"[$1\\n] [$2]", 1, "[$1\n] 4"},
        {"[$1", 1, "[$1"},
    };
    MasterSkillTextData text;
    for (auto& [description, level, shown] : cases) {
        text = MasterSkillTextData(MasterSkillTextDataSerilizer{"5", description, ""});
        EXPECT_EQ(text.GetSkillEffectText(level, none), shown);
    }
    text = MasterSkillTextData({"5", "[$1]", "[$2]%"});
    EXPECT_EQ(text.GetSkillEffectText(1, {1, 0, 0, 1}), "<Color=#FF0000FF>150</color>");
    // Half of 255 is rounded up to 80 in hex, and the percent sign lies outside the place and so
    // outside the tag.
    EXPECT_EQ(text.GetSkillConditionText(1, {0, 0, 0, 0.5f}), "<Color=#00000080>4</color>%");
}

TEST_F(Tables, RewardsHaveNames) {
    AddKind({.character_card_id = 1, .character_name = "デライラ"});
    // Id 3 has the fixed name of gold, which wins over this row.
    std::vector<MasterItemDataResponse> items{{3, "hidden by gold", ""}, {20, "鍵", ""}};
    Masters().masterItemData->itemList.Add(std::move(items));
    std::vector<MasterUserTitleList> titles{{4, "眠そうな術士", ""}};
    Masters().masterUserTitleData->userTitleList.Add(std::move(titles));
    // A type without a name gives nothing, number or not; a known type with an unknown id still
    // shows its number. Titles leave the number out.
    const std::tuple<ItemTypeDataResponse, const char*, const char*> cases[] = {
        {{ITEM_TYPE::CHARACTER, 1, 2}, "デライラ", "デライラ 2個"},
        {{ITEM_TYPE::ITEM, 20, 1234567}, "鍵", "鍵 1,234,567個"},
        {{ITEM_TYPE::GOLD, 0, 2500}, "ゴールド", "2,500ゴールド"},
        {{ITEM_TYPE::USER_TITLE, 4, 1}, "称号「眠そうな術士」", "称号「眠そうな術士」"},
        {{ITEM_TYPE::MAGIC_STONE, 0, 0}, "魔宝珠", "魔宝珠 0個"},
        {{ITEM_TYPE(7), 0, 1}, "", ""},
        {{ITEM_TYPE::CHARACTER, 99, 1}, "", " 1個"},
        {{ITEM_TYPE::ITEM, 99, 1}, "", " 1個"},
    };
    for (auto& [reward, name, withNumber] : cases) {
        EXPECT_EQ(MasterDataManager::GetItemTypeDataName(reward, false), name);
        EXPECT_EQ(MasterDataManager::GetItemTypeDataName(reward, true), withNumber);
    }
    EXPECT_EQ(MasterDataManager::GetItemName(3), "ゴールド");
    EXPECT_EQ(MasterDataManager::GetItemName(99), "");
    EXPECT_EQ(MasterDataManager::GetUserTitleName(12), "ID:12");
    EXPECT_EQ(MasterItemData::GetItemDescription(501), "ItemId:501の説明文(データ無し)");
    EXPECT_EQ(Masters().masterUserLevelData->GetMaxLv(), 0);
}

TEST_F(Tables, SettingsAreReadFromTheirTexts) {
    // The two item lists are JSON texts inside the JSON and have to be parsed a second time. The
    // entries keep the order of the text, 102 before 101.
    MasterSettingData settings(FromJson<MasterSettingResponse>(
        R"({"ap_recovery_amount": 90, "charge_extend_character": "50,300,x", "assist_hp_rate": 300,
            "item_cure_ap_list": "{\"102\": 500, \"101\": 1000}", "item_skill_levelup_list": "{\"7\": [30, 20]}"})"));
    EXPECT_EQ(settings.apRecoveryAmount, 90);
    EXPECT_EQ(settings.chargeExtendCharacterBoxCost, 50);
    EXPECT_EQ(settings.chargeExtendCharacterBoxMax, 300);
    ASSERT_EQ(settings.itemCureApList.size(), 2u);
    EXPECT_EQ(settings.itemCureApList[0].itemId, 102);
    EXPECT_EQ(settings.itemCureApList[0].cureApValue, 500);
    EXPECT_THAT(settings.itemSkillLevelUpList.at(0).skillUpRateList, ElementsAre(30, 20));

    // A text that can't be read leaves its own fields at their defaults; the other settings are
    // still taken.
    MasterSettingData damaged(FromJson<MasterSettingResponse>(
        R"({"user_battle_cost": 5, "charge_extend_character": "50", "item_cure_ap_list": "[1]"})"));
    EXPECT_EQ(damaged.userBattleCost, 5);
    EXPECT_EQ(damaged.chargeExtendCharacterBoxMax, 0);
    EXPECT_TRUE(damaged.itemCureApList.empty());
    EXPECT_EQ(Reports().size(), 3u);
}

TEST_F(Tables, ClassesAndFriendshipHaveLevels) {
    EXPECT_EQ(MasterClassSettingData::GetClassRankName(2, true), "プラチナランク");
    EXPECT_EQ(MasterClassSettingData::GetClassRankName(6, false), "リーフ");
    EXPECT_EQ(MasterClassSettingData::GetClassGroupName(1, true), "Sクラス");
    EXPECT_EQ(MasterClassSettingData::GetClassGroupName(0, true), "昇格戦");
    for (int unknown : {-1, 7}) {
        EXPECT_EQ(MasterClassSettingData::GetClassRankName(unknown, true), "");
        EXPECT_EQ(MasterClassSettingData::GetClassGroupName(unknown, true), "");
    }

    // Level 3 begins at 80, so 5 more make 85. Levels above 10 count as 10, which begins at 1980,
    // and those below 0 as 0.
    for (auto [level, exp, total] : {std::tuple(3, 5, 85), {12, 0, 1980}, {0, 7, 7}, {-1, 7, 7}})
        EXPECT_EQ(FriendlyConst::GetTotalExp(level, exp), total);
    for (auto [total, level, rest] :
        {std::tuple(9, 0, 9), {10, 1, 0}, {85, 3, 5}, {1979, 9, 499}, {1980, 10, 0}, {99999, 10, 98019}}) {
        EXPECT_EQ(FriendlyConst::GetLvFromTotalExp(total), level);
        EXPECT_EQ(FriendlyConst::GetNowLvExp(total), rest);
    }
}
