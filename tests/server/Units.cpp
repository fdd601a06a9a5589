// The player's units, decks and status.
#include "server/GameData.h"
#include "server/player/AlbumListData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestStartData.h"
#include "server/records/units/SupporterData.h"
#include "server/records/units/UnitIconFilter.h"
#include "server/records/units/UnitIconStatus.h"

#include <gmock/gmock.h>

using namespace Game;
using testing::ElementsAre;

namespace {
constexpr auto main = ASSIST_TYPE::MAIN, hp = ASSIST_TYPE::HP;

// Kinds 1 to 9 with the character, cost, HP and ATK of their number, and a unit 10, 20 and so on of each.
class Units : public GameData {
protected:
    Units() {
        for (int kind = 1; kind <= 9; ++kind) {
            // The highest level is 1, so a unit of level 1 has its full values. The odd 1 in the
            // HP leaves a fraction when an assistant's part is taken, which shows how it is
            // rounded.
            AddKind({.character_card_id = kind,
                .character_personal_id = kind == 9 ? 1 : kind, // another form of the first
                .character_region = ATTRIBUTE::RED,
                .character_deck_cost = kind,
                .character_hp_max = 1000 * kind + 1,
                .character_atk_max = 100 * kind,
                .character_level_max = 1});
            AddUnit(kind * 10, kind);
        }
        // Both rates are in thousandths. Kind 1 as an assistant adds 1001 * 300 / 1000 = 300.3,
        // cut to 300 HP, and 100 * 500 / 1000 = 50 ATK.
        Masters().masterSettingData->assistHpRate = 300;
        Masters().masterSettingData->assistAtkRate = 500;
    }
    static std::shared_ptr<SupporterData> Supporter(int kind) {
        FriendListDataResponse row{.character_card_id = kind, .character_level = 1};
        return std::make_shared<SupporterData>(row);
    }
};
} // namespace

TEST_F(Units, DecksAreMadeOfTheirRows) {
    DeckListData decks(FromJson<UserDeckListResponse>(R"({"deck_list": [
        {"deck_type": 5, "deck_no": 1}, {"deck_type": 0}, {"deck_type": 4, "deck_no": 2, "deck_name": "q",
            "leader_no": 0, "support_no": 3, "user_character_card_id1": "9000000000", "user_character_card_id5": "x"},
        {"deck_type": 2, "deck_no": 2}],
        "assist_deck_list": [{"deck_type": 4, "deck_no": 1, "assist_target": 1, "user_character_card_id1": "1"},
            {"deck_type": 4, "deck_no": 2, "assist_target": 2, "user_character_card_id5": "50"},
            {"deck_type": 4, "deck_no": 2, "assist_target": 2, "user_character_card_id5": "60"}]})"));
    // Of the four deck rows only two end up in the lists checked here; the others are dropped
    // without harm to their neighbours.
    ASSERT_EQ(decks.questDeck.size(), 1u);
    EXPECT_EQ(decks.classMatchDeck.size(), 1u);
    EXPECT_EQ(decks.normalMatchDeck.size() + decks.cupMatchDeck.size(), 0u);
    auto& deck = *decks.questDeck[0];
    EXPECT_EQ(deck.leaderIdx, -1);
    // The rows count slots from 1 and use 0 for none, the deck counts from 0 and uses -1: leader 0
    // becomes -1 and supporter 3 becomes 2.
    EXPECT_EQ(deck.supporterIdx, 2);
    // The first id does not fit into 32 bits, so ids need a wider type. The "x" and the ids that
    // are left out become 0, an empty slot.
    EXPECT_THAT(deck.members, ElementsAre(9000000000, 0, 0, 0, 0));
    // The row with target 1 belongs to deck 1 of this kind, which is not in the list, so its unit
    // must not turn up here.
    EXPECT_THAT(deck.hpAssist, ElementsAre(0, 0, 0, 0, 0));
    // Two rows name the same deck and target. The first one counts, so 50 stays and 60 is ignored.
    EXPECT_THAT(deck.atkAssist, ElementsAre(0, 0, 0, 0, 50));
    EXPECT_TRUE(decks.CheckDeckInCharacter(50));
    // The member 9000000000 is missing here because the player has no such unit, while 50 counts
    // although it is just an assistant.
    EXPECT_THAT(decks.GetDeckInUnitList(nullptr), ElementsAre(50));
}

TEST_F(Units, AUnitThatMovesLeavesItsPlace) {
    DeckData start;
    // The leader is kept as a slot and not as a unit. When 10 and 30 change places, slot 1 stays
    // the leader's and now holds 30. If that slot becomes empty, the first filled slot takes over,
    // as index 2 does when 10 goes to the HP row.
    start.leaderIdx = 1;
    start.members = {0, 10, 20, 30, 0};
    start.hpAssist = {40, 50, 0, 0, 0};
    struct {
        ASSIST_TYPE row;
        int slot, unit;
        DeckData::Row members, hpAssist;
        int leader;
    } const cases[] = {
        {main, 3, 10, {0, 30, 20, 10, 0}, {40, 50, 0, 0, 0}, 1},  // swaps with the one that stood there
        {main, 0, 10, {10, 0, 20, 30, 0}, {40, 50, 0, 0, 0}, 0},  // to an empty slot
        {main, 1, 10, {0, 10, 20, 30, 0}, {40, 50, 0, 0, 0}, 1},  // onto its own
        {main, 3, 40, {0, 10, 20, 40, 0}, {0, 50, 0, 0, 0}, 1},   // out of another row; the one there leaves the deck
        {hp, 1, 10, {0, 0, 20, 30, 0}, {40, 10, 0, 0, 0}, 2},     // the leader leaves
        {main, 1, 0, {0, 0, 20, 30, 0}, {40, 50, 0, 0, 0}, 2},    // emptied
        {main, 4, 60, {0, 10, 20, 30, 60}, {40, 50, 0, 0, 0}, 1}, // new
        {ASSIST_TYPE::NONE, 0, 60, {0, 10, 20, 30, 0}, {40, 50, 0, 0, 0}, 1},
    };
    for (auto& [row, slot, unit, members, hpAssist, leader] : cases) {
        // A fresh copy, so that no case builds on the moves of the one before.
        DeckData deck = start;
        deck.ChangeDeckCharacter(row, slot, unit);
        EXPECT_EQ(deck.members, members) << slot << ": " << unit;
        EXPECT_EQ(deck.hpAssist, hpAssist) << slot << ": " << unit;
        EXPECT_EQ(deck.leaderIdx, leader) << slot << ": " << unit;
    }
    // With no member left there is no slot to take over, and the leader becomes -1.
    start.members = {};
    start.CheckAndResetLeader();
    EXPECT_EQ(start.leaderIdx, -1);
}

TEST_F(Units, AssistantsAddAPartOfTheirValues) {
    DeckData deck;
    deck.members = {10, 20, 30, 0, 555}; // 555 is gone
    deck.hpAssist = {10, 20, 0, 0, 0};
    deck.atkAssist = {10, 0, 0, 0, 0};
    // 1001 and 2001 at 300 thousandths give 300.3 and 600.3, which are cut to 300 and 600.
    EXPECT_EQ(deck.GetAssistHp(false), 300 + 600); // each is cut by itself
    int totalHp, totalAtk;
    deck.GetBattleDeckStatus(true, false, totalHp, totalAtk);
    EXPECT_EQ(totalHp, 900 + 1001 + 2001 + 3001);
    // The members have 100 + 200 + 300 ATK. The assistant's 50 counts three times, once for each
    // unit that is really there, while the HP of the assistants is added a single time above.
    EXPECT_EQ(totalAtk, 600 + 3 * 50);
    deck.GetBattleDeckStatus(false, true, totalHp, totalAtk);
    EXPECT_EQ(totalAtk, 600);
    EXPECT_EQ(deck.GetTotalCost(main, -1), 6);
    // The second argument leaves out a slot: without unit 30 in slot 2, the costs 1 + 2 + 3 come
    // to 3. With -1 all slots count.
    EXPECT_EQ(deck.GetTotalCost(main, 2), 3);
    EXPECT_EQ(deck.GetTotalCost(ASSIST_TYPE::NONE, -1), 0);
    EXPECT_TRUE(deck.CheckDeckValid(6));
    EXPECT_FALSE(deck.CheckDeckValid(5));
    // Here 0 means that there is no limit, not that nothing may be spent.
    EXPECT_TRUE(deck.CheckDeckValid(0));
}

TEST_F(Units, TheSupporterTakesTheSlotThatIsKeptForIt) {
    DeckData deck;
    deck.supporterIdx = 2;
    // The deck knows just the slot. The supporter itself is held by the player, and until one is
    // selected the slot gives null.
    EXPECT_EQ(deck.GetMemberUserCharacterData(2), nullptr);
    Player().selectedSupporterData = Supporter(4);
    auto unit = deck.GetAllMembersUserCharacterData()[2];
    ASSERT_TRUE(unit);
    // No unit of the player's own, which the id -1 tells.
    EXPECT_EQ(unit->userCharacterId, -1);
    EXPECT_EQ(deck.GetMemberMasterCharacterData(2)->unitMasterId, 4);
    EXPECT_EQ(deck.GetMemberUserCharacterData(1), nullptr);
    // Kind 4 has 4001 HP, of which 300 thousandths are 1200.3, cut to 1200. The argument decides
    // whether the supporter's part is counted.
    EXPECT_EQ(deck.GetAssistHp(true), 1200);
    EXPECT_EQ(deck.GetAssistHp(false), 0);
    // There is no limit here, yet a deck that holds nothing but the supporter is not valid.
    EXPECT_FALSE(deck.CheckDeckValid(0));

    deck.ChangeDeckCharacter(main, 0, 10);
    deck.ChangeDeckCharacter(main, 2, 10); // in the supporter's place, which leaves nothing behind
    EXPECT_EQ(deck.members[0], 0) << "the server takes nothing else for an empty slot";
    EXPECT_EQ(deck.GetMemberUserCharacterData(0), nullptr);
    // The supporter is still selected, but without a slot in this deck it must add nothing.
    deck.supporterIdx = -1;
    deck.members[2] = 0;
    EXPECT_EQ(deck.GetAssistHp(true), 0);
}

TEST_F(Units, ACharacterStandsOnceInADeck) {
    DeckData deck;
    deck.atkAssist[3] = 10;
    // Kinds 9 and 1 share one character_personal_id, so 9 clashes with unit 10 even though that is
    // an assistant. The second argument is the number of the kind to be replaced, neither its slot
    // 3 nor its unit 10; 0 replaces nobody.
    EXPECT_TRUE(deck.CheckDeckInSameName(9, 2));
    EXPECT_TRUE(deck.CheckDeckInSameName(9, 0));
    EXPECT_FALSE(deck.CheckDeckInSameName(9, 1)); // the one that it replaces
    EXPECT_FALSE(deck.CheckDeckInSameName(2, 0));
    EXPECT_FALSE(deck.CheckDeckInSameName(77, 0));
}

TEST_F(Units, AWorkingCopyKeepsItsKind) {
    DeckData deck, copy;
    deck.deckType = DECK_TYPE::CUP_MATCH;
    deck.deckNo = 4;
    deck.deckName = "a";
    deck.members[1] = 20;
    // With false the members come over but the number stays 0, so the two still differ. With true
    // they become equal.
    deck.CopyTo(copy, false);
    EXPECT_EQ(copy.members[1], 20);
    EXPECT_EQ(copy.deckNo, 0);
    EXPECT_FALSE(DeckData::Compare(deck, copy));
    deck.CopyTo(copy, true);
    EXPECT_TRUE(DeckData::Compare(deck, copy));
    copy.deckName = "b";
    EXPECT_FALSE(DeckData::Compare(deck, copy));
}

TEST_F(Units, AUnitIsWorthWhatItsKindAndLevelSay) {
    AddKind({.character_card_id = 50,
        .character_region = ATTRIBUTE::BLUE,
        .skill_id1 = 5,
        .skill_id2 = 6,
        .character_level_max = 50,
        .composition_experience = 500,
        .base_sell_gold = 30});
    // A sell_gold of its own wins over the level: 500 here, where 30 * 10 would give 300 as it
    // does for kind 50.
    AddKind({.character_card_id = 51, .sell_gold = 500, .character_level_max = 50, .base_sell_gold = 30});
    AddSkill({.skill_id = 5, .skill_level_max = 3});
    auto unit = AddUnit(1, 50, 10);
    EXPECT_EQ(unit->unitLv(), 10);
    EXPECT_EQ(unit->GetUnitSellMoney(), 300);
    EXPECT_EQ(AddUnit(2, 51, 10)->GetUnitSellMoney(), 500);
    unit->unitExp = 100;
    // As material for its own attribute the unit is worth 100 more than for another.
    EXPECT_EQ(unit->GetUnitMaterialExp(ATTRIBUTE::BLUE), 533);
    EXPECT_EQ(unit->GetUnitMaterialExp(ATTRIBUTE::RED), 433);
    unit->skillLv = {2, 0, 0, 0};
    EXPECT_FALSE(unit->IsSkillMax());
    unit->skillLv[0] = 3;
    EXPECT_TRUE(unit->IsSkillMax()); // the second slot's skill is unknown

    auto& kind = *MasterDataManager::GetMasterCharacterData(50);
    CharacterAlbumList album{50, 4, 5, 6};
    EXPECT_EQ(UserCharacterCardData::GetDummyData(kind, 1)->unitLv(), 1);
    // Without an album entry the dummy gets the highest level of its kind. With one, its
    // friendlyExp comes from the entry.
    EXPECT_EQ(UserCharacterCardData::GetAlbumDummyData(kind, nullptr)->unitLv(), 50);
    EXPECT_EQ(UserCharacterCardData::GetAlbumDummyData(kind, &album)->friendlyExp, 5);
}

TEST_F(Units, AUnitOfAnUnknownKindIsHarmless) {
    auto unit = AddUnit(1, 12345);
    EXPECT_EQ(unit->GetMasterCharacterData(), nullptr);
    EXPECT_EQ(unit->unitLv() + unit->GetStatus().hpMax + unit->GetUnitSellMoney(), 0);
    EXPECT_EQ(unit->GetUnitMaterialExp(ATTRIBUTE::RED), 0);
    // An unknown kind counts as fully grown, so nothing offers to raise it further.
    EXPECT_TRUE(unit->IsLevelMax() && unit->IsSkillMax());
    DeckData deck;
    deck.members[0] = 1;
    EXPECT_EQ(deck.GetTotalCost(main, -1), 0);
    EXPECT_FALSE(deck.CheckDeckInSameName(1, 0));
}

TEST_F(Units, ApGrowsBackWithTime) {
    SetNow("2019-05-20 12:00:00");
    // The AP follow from the seconds that are left until full, not from the 40. One point takes
    // 180 seconds: 600 full seconds are 4 points short, rounded up, which gives 96. After 60
    // seconds 540 are left, exactly 3 points, so it is 97.
    UserInfoData info(UserInfoResponse{.user_ap_max = 100, .user_ap_now = 40, .user_ap_max_remain = 600.5f});
    const auto start = Clock::Now();
    struct {
        int seconds, ap;
        float rest;
    } const cases[] = {
        {0, 96, 600.5f}, {59, 96, 541.5f}, {60, 97, 540.5f}, {600, 100, 0.5f}, {9999, 100, 0}, {-3600, 96, 600.5f}};
    // The last case sets the clock back by an hour, which must not make the wait longer than it
    // was at the start.
    for (auto& [seconds, ap, rest] : cases) {
        Clock::SetNow(start + std::chrono::seconds(seconds));
        EXPECT_EQ(info.GetNowAp(), ap) << seconds;
        EXPECT_EQ(info.GetRestApRecoverSec(), rest) << seconds;
    }
    // More than the maximum of 100 is kept as it is and not cut down.
    info.userApNow = 120;
    EXPECT_EQ(info.GetNowAp(), 120);

    const int most = std::numeric_limits<int>::max();
    // 180 seconds for each of about two thousand million points go far beyond an int, so turning
    // them into one unchecked would be undefined.
    UserInfoData huge(UserInfoResponse{.user_ap_max = most, .user_ap_max_remain = 180.0f * float(most)});
    EXPECT_LT(huge.GetNowAp(), 1000) << "and not below 0";
    // The rest must stay at least 59 below the greatest int, or adding 59 to round up to minutes
    // would overflow.
    EXPECT_GT(int(huge.GetRestApRecoverSec()) + 59, 0) << "as screens ask";
}

TEST_F(Units, HoldingsAndCostsAreCounted) {
    auto& info = *Player().userInfoData;
    info.userGold = 70;
    info.userStoneTotal = 8;
    info.userApNow = 5;
    info.userItemList.push_back(UserItemData(UserItemDataResponse{21, 3}));
    // Items 3 and 9 stand for gold and stones and are read from the player's info. 4 and 5 have no
    // number to give, hence -1, which differs from the 0 of an item that the player could hold but
    // does not.
    for (auto [item, number] : {std::pair(3, 70), {9, 8}, {4, -1}, {5, -1}, {21, 3}, {22, 0}})
        EXPECT_EQ(Player().GetUserItemNum(item), number) << item;
    // A cost of exactly what the player has can be paid, one more cannot. Type 2 is the one that
    // looks at itemId.
    for (auto [type, item, most] : {std::tuple(1, 0, 5), {2, 21, 3}, {3, 0, 70}, {4, 0, 8}}) {
        QuestSectionData section;
        section.costItemType = type;
        section.itemId = item;
        section.itemNum = most;
        EXPECT_TRUE(section.CheckQuestCost()) << type;
        ++section.itemNum;
        EXPECT_FALSE(section.CheckQuestCost()) << type;
        // A type outside 1 to 4 asks for nothing, so it passes even with a number that was too
        // high before.
        section.costItemType = 5;
        EXPECT_TRUE(section.CheckQuestCost());
    }
}

TEST_F(Units, ADeckThatIsNotThereIsTheFirst) {
    Player().deckListData->questDeck = {std::make_shared<DeckData>(), std::make_shared<DeckData>()};
    auto& decks = Player().GetDeckList(DECK_TYPE::NONE);
    EXPECT_EQ(Player().GetDeck(DECK_TYPE::QUEST, 1), decks[1]);
    // One past the end and one before the start both give the first deck, and neither is reported:
    // the single report below is that of the empty cup match list.
    for (int index : {2, -1}) EXPECT_EQ(Player().GetDeck(DECK_TYPE::QUEST, index), decks[0]);
    EXPECT_EQ(Player().GetDeck(DECK_TYPE::CUP_MATCH, 0), nullptr);
    EXPECT_EQ(Reports().size(), 1u);
}

TEST_F(Units, FiltersShowWhatPassesAllOfThem) {
    AddKind({.character_card_id = 50,
        .character_rarity = RARITY::UR,
        .character_category = UNIT_TYPE::MATERIAL_UNIT,
        .character_region = ATTRIBUTE::BLUE,
        .character_level_max = 20});
    UnitIconStatus material, unknown;
    material.SetStatus(*AddUnit(1, 50, 20));
    // Its kind is not known, so the icon shows 0 for the kind. It still has to go through the
    // filters without harm.
    unknown.SetStatus(*AddUnit(2, 12345));
    EXPECT_EQ(material.lvNow, 20);
    EXPECT_EQ(unknown.masterCharacterId, 0);
    struct {
        UnitIconFilter filter;
        bool material, unknown;
    } const cases[] = {
        {{}, true, true},
        {{.rarityFilter = UnitIconFilter::RARITY_ALL}, false, false},
        {{.rarityFilter = 32}, true, false},
        {{.attributeFilter = 1 << 2}, true, false},
        {{.attributeFilter = 1 << 1}, false, false},
        {{.notLvMaxFilter = true}, false, false},
        {{.onlyLvOneFilter = true}, false, true},
        {{.onlyMaterialUnitFilter = true}, true, false},
        {{.notMaterialUnitFilter = true}, false, true},
        {{.onlyMaterialUnitFilter = true, .notMaterialUnitFilter = true}, false, false},
        {{.notProtectedUnitFilter = true}, true, true},
    };
    // A unit has to pass all the filters that are set, so asking for material and for no material
    // at once shows nothing. The material unit is at level 20 of 20 and the unknown one counts as
    // fully grown, which is why notLvMaxFilter hides both.
    for (auto& [filter, showsMaterial, showsUnknown] : cases) {
        EXPECT_EQ(filter.checkIconStatus(material), showsMaterial) << ToJson(filter);
        EXPECT_EQ(filter.checkIconStatus(unknown), showsUnknown) << ToJson(filter);
    }
}
