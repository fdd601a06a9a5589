#pragma once
#include "battle/rules/card/CardData.h"
#include "server/battle/GameSocket.h"

#include <functional>
#include <map>
#include <string>

namespace Game {
class DeckCharacter;
struct MasterSkillEffectList;

// The skills of a battle: the hands of cards that fire them, what they leave on the two sides, and what these states
// change in attacks, damage, healing and cards. `enemy` is the side as this player sees it, `pos` a position from 0
// to 4. With `count`, a question uses up the states that answered it.
class SkillBase {
public:
    // What a skill does. The thousands are its family, x001 are fired by hands, x101 at the start, x901 by leaders.
    enum class SKILL_ID : int {
        SKILL_NONE = 0,
        ACTIVE_ATTACKUP1 = 1001,
        ACTIVE_ATTACKUP2 = 1002,
        ACTIVE_ATTACKUP3 = 1003,
        ACTIVE_ATTACKUP5 = 1005,
        ACTIVE_ATTACKUP7 = 1007,
        ACTIVE_DAMAGE1 = 1008,
        ACTIVE_DAMAGE3 = 1010,
        ACTIVE_COUNTER1 = 1012,
        ACTIVE_COUNTER2 = 1013,
        ACTIVE_DOUBLEATTACK = 1014,
        ACTIVE_PROBABILITYUP1 = 2001,
        ACTIVE_PROBABILITYUP2 = 2002,
        ACTIVE_PROBABILITYUP3 = 2003,
        ACTIVE_PROBABILITYUP4 = 2004,
        ACTIVE_PROBABILITYUP5 = 2005,
        ACTIVE_PROBABILITYUP6 = 2006,
        ACTIVE_PROBABILITYUP7 = 2007,
        ACTIVE_PROBABILITYADD1 = 2008,
        ACTIVE_PROBABILITYADD2 = 2009,
        ACTIVE_PROBABILITYADD3 = 2010,
        ACTIVE_PROBABILITYADD4 = 2011,
        ACTIVE_PROBABILITYADD5 = 2012,
        ACTIVE_PROBABILITYADD6 = 2013,
        ACTIVE_PROBABILITYDOWN1 = 2015,
        ACTIVE_PROBABILITYDOWN2 = 2016,
        ACTIVE_PROBABILITYDOWN3 = 2017,
        ACTIVE_PROBABILITYDOWN4 = 2018,
        ACTIVE_PROBABILITYDOWN5 = 2019,
        ACTIVE_PROBABILITYDOWN6 = 2020,
        ACTIVE_PROBABILITYDOWN7 = 2021,
        ACTIVE_SPECIALINVALID = 2022,
        ACTIVE_PREVENT1 = 3001,
        ACTIVE_PREVENT2 = 3002,
        ACTIVE_HANDPREVENT1 = 3003,
        ACTIVE_HANDPREVENT2 = 3004,
        ACTIVE_HANDCHANGE1 = 3005,
        ACTIVE_HANDCHANGE2 = 3006,
        ACTIVE_HANDCHANGE3 = 3007,
        ACTIVE_HEAL1 = 4001,
        ACTIVE_HEAL2 = 4002,
        ACTIVE_DRAIN1 = 4003,
        ACTIVE_DRAIN2 = 4004,
        ACTIVE_ATTACKDOWN1 = 5001,
        ACTIVE_ATTACKDOWN4 = 5003,
        ACTIVE_DAMAGEDOWN = 5004,
        ACTIVE_DAMAGELIMIT = 5005,
        ACTIVE_DAMAGECUT = 5006,
        ACTIVE_CHARGEUP1 = 5007,
        ACTIVE_CHARGEUP2 = 5008,
        ACTIVE_CHARGEUP3 = 5009,
        ACTIVE_ATTACKDOWN5 = 6001,
        ACTIVE_DAMAGEDOWN2 = 6002,
        ACTIVE_HEAL3 = 6003,
        ACTIVE_HANDCHANGE4 = 6004,
        ACTIVE_HANDCHANGE5 = 6005,
        ACTIVE_PREVENT3 = 6006,
        ACTIVE_ADDDAMAGE2 = 6007,
        ACTIVE_ATTACKUP8 = 6008,
        ACTIVE_INVALIDHEAL = 6009,
        ACTIVE_ADDDAMAGE4 = 6010,
        ACTIVE_COMBODOWN = 6011,
        ACTIVE_REVERSEWALL = 6012,
        PASSIVE_ATTACKUP1 = 1101,
        PASSIVE_ATTACKUP2 = 1102,
        PASSIVE_ADDDAMAGE = 1103,
        PASSIVE_PROBABILITYUP1 = 2101,
        PASSIVE_PROBABILITYUP2 = 2102,
        PASSIVE_PROBABILITYUP3 = 2103,
        PASSIVE_PROBABILITYUP4 = 2104,
        PASSIVE_PROBABILITYUP5 = 2105,
        PASSIVE_PROBABILITYUP6 = 2106,
        PASSIVE_PROBABILITYUP7 = 2107,
        PASSIVE_PROBABILITYDOWN1 = 2108,
        PASSIVE_PROBABILITYDOWN2 = 2109,
        PASSIVE_PROBABILITYDOWN3 = 2110,
        PASSIVE_PROBABILITYDOWN4 = 2111,
        PASSIVE_PROBABILITYDOWN5 = 2112,
        PASSIVE_PROBABILITYDOWN6 = 2113,
        PASSIVE_PROBABILITYDOWN7 = 2114,
        PASSIVE_SPECIALUP1 = 2115,
        PASSIVE_SPECIALUP2 = 2116,
        PASSIVE_PREVENT1 = 3101,
        PASSIVE_PREVENT2 = 3102,
        PASSIVE_HANDPREVENT1 = 3103,
        PASSIVE_HANDPREVENT2 = 3104,
        PASSIVE_HEAL1 = 4101,
        PASSIVE_HEAL2 = 4102,
        PASSIVE_HPMAXUP1 = 4103,
        PASSIVE_HPMAXUP2 = 4104,
        PASSIVE_DRAIN1 = 4105,
        PASSIVE_DRAIN2 = 4106,
        PASSIVE_HEAL3 = 4107,
        PASSIVE_ATTACKDOWN = 5101,
        PASSIVE_DAMAGEDOWN = 5102,
        PASSIVE_CHARGEUP = 5103,
        PASSIVE_DECKSPECIAL = 6101,
        PASSIVE_RANDOMWALL = 6102,
        PASSIVE_HEAL4 = 6103,
        PASSIVE_ATTACKUP3 = 6104,
        PASSIVE_ADDDAMAGE2 = 6105,
        PASSIVE_ATTACKGUARD = 6106,
        PASSIVE_ATTACKDOWN2 = 6107,
        PASSIVE_DAMAGEDOWN2 = 6108,
        PASSIVE_ADDDAMAGE4 = 6110,
        PASSIVE_COMBODOWN = 6111,
        PASSIVE_INVALIDRELEASE = 6112,
        LEADER_ATTACKUP1 = 1901,
        LEADER_ATTACKUP2 = 2901,
        LEADER_ATTACKUP3 = 3901,
        LEADER_ATTACKUP4 = 4901,
        LEADER_ATTACKUP5 = 5901
    };

    // A skill of a unit on the field, at the unit's level. A firing works on a copy.
    struct SkillData {
        int skill_id = 0;
        std::string skill_name = "NO SKILL";
        int skill_type = 0; // 1: fired by a hand; 2: at the start
        SKILL_ID skill_kind = SKILL_ID::SKILL_NONE;
        int skill_activate_type = 0; // 100: once a battle, with a cut-in
        int skill_activate_color = 0;
        std::string skill_activate_card;
        int skill_level_max = 0, skill_effect_id = 0, skill_levelup_id = 0;
        std::vector<std::string> skill_hand; // that fire it: two letters a card, such as "r0r2r2"
        std::vector<int> val_param;          // what the pre-function chose
        int skill_level = 0;
        bool skill_up = false; // fired with a full gauge: one level stronger
        int skill_suit = 0;    // the colour of the circle

        void SkillIdSet(int id, int skill_level);
    };
    using SkillList = std::vector<Shared<SkillData>>;

    // What a skill has left on a side.
    struct SkillState {
        SKILL_ID skill_id = SKILL_ID::SKILL_NONE;
        int skill_type = 0;
        SKILL_ID skill_kind = SKILL_ID::SKILL_NONE;
        int skill_activate_type = 0, skill_activate_color = 0;
        int pos = -1; // -1: all positions
        int param0 = 0, param1 = 0;
        int count = 0; // uses left
        std::vector<int> options;
    };
    using StateList = std::vector<Shared<SkillState>>; // the oldest first

    // What is told of a skill while it acts: the words of Effect_typography.files.js, in their order.
    enum class Words {
        none,
        heal,
        drain,
        attackUp,
        moreDamage,
        counter,
        doubleAttack,
        attackDown,
        lessDamage,
        damageLimit,
        lessAddedDamage,
        oddsUp,
        allOddsUp,
        oddsDown,
        allOddsDown,
        noSpecials,
        skillSeal,
        placeSeal,
        recolour,
        charge,
        healBlock,
        wallBack
    };

    // The casting unit stands at `pos` of the side `enemy`.
    using SKILL_FUNC = void(SkillData& data, int pos, bool enemy);
    struct Kind {
        SKILL_FUNC* apply = nullptr;
        Words words = Words::none;    // those that act from the start say nothing
        SKILL_FUNC* choose = nullptr; // its values, before it is sent
    };
    static const std::map<SKILL_ID, Kind> skill_func_list; // all that the game knows
    static const Kind& KindOf(SKILL_ID id);                // one that does nothing for any other

    static const MasterSkillEffectList* SkillSetLevel(const SkillData& data); // null when no row fits
    // What the skill amounts to. Above the highest level it is that of the highest; null, and a warning, without any.
    static const MasterSkillEffectList* EffectOf(const SkillData& data);
    // Null when the skill has no effect.
    static Shared<SkillState> AddState(const SkillData& data, int pos, bool enemy);

    // ---- hands, and firing
    static bool HandCheck(const std::string& skill_hand, int idx, const CardData& card, const CardData& card0);
    static int SkillHandCheck(const SkillData& skill, const CardList& card_list); // the cards of the hand that fits
    static int SkillHandCheck(const SkillList& skill_list, const CardList& card_list);
    static CardList SkillHandHint(const SkillData& skill, const CardList& card_list); // what would go on with it
    static CardList SkillHandHint(const SkillList& skill_list, const CardList& card_list);
    static bool SkillCheck(Ref<DeckCharacter> character, const CardList& card_list, bool skill_up); // fires one at most
    static bool SkillCheck(SkillData& skill, const CardList& card_list, bool skill_up, int pos, bool enemy);
    static void PassiveSkill(); // those of the start, of both sides
    static void PassiveSkillCheck(Ref<DeckCharacter> dc);
    static void SkillFunc(int pos, int suit, int skill_no, std::vector<int> skill_param, bool skill_up, bool enemy);
    static void SkillEffect(int pos, bool enemy);

    static int CalcMaxHp(const std::vector<Shared<GameSocket::UserCardData>>& unit_list, int assist_hp);

    // ---- attacks and damage
    static float AttackEffectCheck(int pos, bool up, bool enemy, bool count);
    static float AttackFactor(int pos, bool up, bool enemy); // the same to look at: it costs and uses up nothing
    static void AttackAfterCheck(int pos, int damage, bool enemy);
    static float SpecialBombEffectCheck(int pos, bool enemy);
    static float SpecialPoisonEffectCheck(int pos, bool enemy);
    static int SkillDamageReduceCheck(int pos, int damage, bool enemy, bool count, int attribute);
    static int SkillDamageLimitCheck(int pos, int damage, bool enemy);

    // ---- healing, gauges, seals and hands
    static void SkillHealCheck(int pos, bool enemy);
    static void SkillSpChargeCheck(int pos, bool enemy);
    static void SkillDamageHealCheck(int pos, int damage, bool enemy, int attribute);
    static void SkillHpHealCheck(int pos, bool enemy);
    static void SkillSpChargeUpCheck(int pos, bool enemy);
    static void SkillStartPassiveCheck(int pos, bool enemy);
    static bool SkillSealCharacterCheck(int pos, bool enemy, bool count);
    static bool SkillSealCardCheck(int pos, bool enemy, bool count);
    static void SkillHandChangeCheck(int pos, bool enemy);
    static void SkillSealInvokeCheck(bool enemy);
    static std::vector<int> CheckMagicSeal(bool side); // the positions that still take cards
    // Gives each card of a circle another colour and places it again, which may complete the circle.
    static void SkillChangeHand(int pos, bool side, std::function<int(int suit)> recolour);

private:
    static constexpr int hitsToHeal = 5; // that PASSIVE_HEAL1 waits for

    static SkillData Fired(const SkillData& record, int suit, std::vector<int> values, bool skill_up);
    static void ChooseShifts(SkillData& data, bool enemy, bool differ);
    static void Send(SkillData& data, int suit, int pos, bool enemy);
    static std::vector<std::string> HandsOf(int colour, const std::string& digits);

    // ---- what a skill leaves; kinds that differ in nothing else share one
    static SKILL_FUNC ForUnit, ForSide, ForOthers, ForSideWithChosen;
    static SKILL_FUNC ActiveAttackUp1, ActiveAttackUp5, ActiveCounter1, ActiveSpecialProtect, ActiveDamageProtect,
        ActiveAttackDown5, ActivePrevent3, ActiveInvalidHeal, RaiseOdds, LowerOdds;
    static SKILL_FUNC ActiveAttackUp2, ActiveDrain2, ActiveAttackDown1, ActiveSkillSeal1, ActiveMagicSeal1,
        ActiveMagicChange1, ActiveMagicChange2, ActiveHandChange4, ActiveHandChange5, ActiveReverseWall;
    static SKILL_FUNC PassiveAttackUp1, PassiveAttackGuard, PassiveHeal1, PassiveDeckSpecial, PassiveInvalidRelease,
        LeaderAttackUp;

    // ---- whom it is to hit
    static SKILL_FUNC ChooseOther, ChooseOthers, ChooseOwnCircles, ChooseOtherCircles;
    static SKILL_FUNC PreActiveAttackUp2, PreActiveDrain2, PreActiveAttackDown4, PreActiveSkillSeal2,
        PreActiveMagicSeal1, PreActiveMagicSeal2, PreActiveMagicChange2, PreActiveMagicChange3, PreActiveCharge2,
        PreActiveReverseWall, PrePassiveDeckSpecial;
};

} // namespace Game
