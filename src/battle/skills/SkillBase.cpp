#include "battle/skills/SkillBase.h"
#include "battle/scene/BattleScene.h"
#include "framework/log/Log.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

using enum SkillBase::SKILL_ID;

const std::map<SkillBase::SKILL_ID, SkillBase::SKILL_FUNC*> SkillBase::skill_func_list{
    {SKILL_NONE, nullptr},
    {ACTIVE_ATTACKUP1, ActiveAttackUp1},
    {ACTIVE_ATTACKUP2, ActiveAttackUp2},
    {ACTIVE_ATTACKUP3, ActiveAttackUp1},
    {ACTIVE_ATTACKUP5, ActiveAttackUp5},
    {ACTIVE_ATTACKUP7, ActiveAttackUp5},
    {ACTIVE_DAMAGE1, ForUnit},
    {ACTIVE_DAMAGE3, ForUnit},
    {ACTIVE_COUNTER1, ActiveCounter1},
    {ACTIVE_COUNTER2, ActiveCounter1},
    {ACTIVE_DOUBLEATTACK, ForUnit},
    {ACTIVE_PROBABILITYUP1, RaiseOdds},
    {ACTIVE_PROBABILITYUP2, RaiseOdds},
    {ACTIVE_PROBABILITYUP3, RaiseOdds},
    {ACTIVE_PROBABILITYUP4, RaiseOdds},
    {ACTIVE_PROBABILITYUP5, RaiseOdds},
    {ACTIVE_PROBABILITYUP6, RaiseOdds},
    {ACTIVE_PROBABILITYUP7, RaiseOdds},
    {ACTIVE_PROBABILITYADD1, RaiseOdds},
    {ACTIVE_PROBABILITYADD2, RaiseOdds},
    {ACTIVE_PROBABILITYADD3, RaiseOdds},
    {ACTIVE_PROBABILITYADD4, RaiseOdds},
    {ACTIVE_PROBABILITYADD5, RaiseOdds},
    {ACTIVE_PROBABILITYADD6, RaiseOdds},
    {ACTIVE_PROBABILITYDOWN1, LowerOdds},
    {ACTIVE_PROBABILITYDOWN2, LowerOdds},
    {ACTIVE_PROBABILITYDOWN3, LowerOdds},
    {ACTIVE_PROBABILITYDOWN4, LowerOdds},
    {ACTIVE_PROBABILITYDOWN5, LowerOdds},
    {ACTIVE_PROBABILITYDOWN6, LowerOdds},
    {ACTIVE_PROBABILITYDOWN7, LowerOdds},
    {ACTIVE_SPECIALINVALID, ActiveSpecialProtect},
    {ACTIVE_PREVENT1, ActiveSkillSeal1},
    {ACTIVE_PREVENT2, ActiveSkillSeal1},
    {ACTIVE_HANDPREVENT1, ActiveMagicSeal1},
    {ACTIVE_HANDPREVENT2, ActiveMagicSeal1},
    {ACTIVE_HANDCHANGE1, ActiveMagicChange1},
    {ACTIVE_HANDCHANGE2, ActiveMagicChange2},
    {ACTIVE_HANDCHANGE3, ActiveMagicChange2},
    {ACTIVE_HEAL1, ForSide},
    {ACTIVE_HEAL2, ForSide},
    {ACTIVE_DRAIN1, ForSide},
    {ACTIVE_DRAIN2, ActiveDrain2},
    {ACTIVE_ATTACKDOWN1, ActiveAttackDown1},
    {ACTIVE_ATTACKDOWN4, ActiveAttackDown1},
    {ACTIVE_DAMAGEDOWN, ActiveDamageProtect},
    {ACTIVE_DAMAGELIMIT, ActiveDamageProtect},
    {ACTIVE_DAMAGECUT, ActiveDamageProtect},
    {ACTIVE_CHARGEUP1, ForSide},
    {ACTIVE_CHARGEUP2, ForSideWithChosen},
    {ACTIVE_CHARGEUP3, ForUnit},
    {ACTIVE_ATTACKDOWN5, ActiveAttackDown5},
    {ACTIVE_DAMAGEDOWN2, ActiveAttackDown5},
    {ACTIVE_HEAL3, ForSide},
    {ACTIVE_HANDCHANGE4, ActiveHandChange4},
    {ACTIVE_HANDCHANGE5, ActiveHandChange5},
    {ACTIVE_PREVENT3, ActivePrevent3},
    {ACTIVE_ADDDAMAGE2, ForSide},
    {ACTIVE_ATTACKUP8, ForSide},
    {ACTIVE_INVALIDHEAL, ActiveInvalidHeal},
    {ACTIVE_ADDDAMAGE4, ForSide},
    {ACTIVE_COMBODOWN, ForOthers},
    {ACTIVE_REVERSEWALL, ActiveReverseWall},
    {PASSIVE_ATTACKUP1, PassiveAttackUp1},
    {PASSIVE_ATTACKUP2, LeaderAttackUp},
    {PASSIVE_ADDDAMAGE, ForSide},
    {PASSIVE_PROBABILITYUP1, RaiseOdds},
    {PASSIVE_PROBABILITYUP2, RaiseOdds},
    {PASSIVE_PROBABILITYUP3, RaiseOdds},
    {PASSIVE_PROBABILITYUP4, RaiseOdds},
    {PASSIVE_PROBABILITYUP5, RaiseOdds},
    {PASSIVE_PROBABILITYUP6, RaiseOdds},
    {PASSIVE_PROBABILITYUP7, RaiseOdds},
    {PASSIVE_PROBABILITYDOWN1, LowerOdds},
    {PASSIVE_PROBABILITYDOWN2, LowerOdds},
    {PASSIVE_PROBABILITYDOWN3, LowerOdds},
    {PASSIVE_PROBABILITYDOWN4, LowerOdds},
    {PASSIVE_PROBABILITYDOWN5, LowerOdds},
    {PASSIVE_PROBABILITYDOWN6, LowerOdds},
    {PASSIVE_PROBABILITYDOWN7, LowerOdds},
    {PASSIVE_SPECIALUP1, ForSide},
    {PASSIVE_SPECIALUP2, ForSide},
    {PASSIVE_PREVENT1, ActiveSkillSeal1},
    {PASSIVE_PREVENT2, ForSideWithChosen},
    {PASSIVE_HANDPREVENT1, ActiveMagicSeal1},
    {PASSIVE_HANDPREVENT2, ForSideWithChosen},
    {PASSIVE_HEAL1, PassiveHeal1},
    {PASSIVE_HEAL2, ForSide},
    {PASSIVE_HPMAXUP1, ForSide},
    {PASSIVE_HPMAXUP2, ForSide},
    {PASSIVE_DRAIN1, ForSide},
    {PASSIVE_DRAIN2, ForSide},
    {PASSIVE_HEAL3, ForSide},
    {PASSIVE_ATTACKDOWN, ForOthers},
    {PASSIVE_DAMAGEDOWN, ForSide},
    {PASSIVE_CHARGEUP, ForSide},
    {PASSIVE_DECKSPECIAL, PassiveDeckSpecial},
    {PASSIVE_RANDOMWALL, ForSideWithChosen},
    {PASSIVE_HEAL4, ForSide},
    {PASSIVE_ATTACKUP3, ForSide},
    {PASSIVE_ADDDAMAGE2, ForSide},
    {PASSIVE_ATTACKGUARD, PassiveAttackGuard},
    {PASSIVE_ATTACKDOWN2, ForOthers},
    {PASSIVE_DAMAGEDOWN2, ForOthers},
    {PASSIVE_ADDDAMAGE4, ForSide},
    {PASSIVE_COMBODOWN, ForOthers},
    {PASSIVE_INVALIDRELEASE, PassiveInvalidRelease},
    {LEADER_ATTACKUP1, LeaderAttackUp},
    {LEADER_ATTACKUP2, LeaderAttackUp},
    {LEADER_ATTACKUP3, LeaderAttackUp},
    {LEADER_ATTACKUP4, LeaderAttackUp},
    {LEADER_ATTACKUP5, LeaderAttackUp},
};

const std::map<SkillBase::SKILL_ID, SkillBase::SKILL_FUNC*> SkillBase::skill_prefunc_list{
    {ACTIVE_ATTACKUP2, PreActiveAttackUp2},
    {ACTIVE_PREVENT1, ChooseOther},
    {ACTIVE_PREVENT2, PreActiveSkillSeal2},
    {ACTIVE_HANDPREVENT1, PreActiveMagicSeal1},
    {ACTIVE_HANDPREVENT2, PreActiveMagicSeal2},
    {ACTIVE_HANDCHANGE1, ChooseOwnCircles},
    {ACTIVE_HANDCHANGE2, PreActiveMagicChange2},
    {ACTIVE_HANDCHANGE3, PreActiveMagicChange3},
    {ACTIVE_DRAIN2, PreActiveDrain2},
    {ACTIVE_ATTACKDOWN1, ChooseOther},
    {ACTIVE_ATTACKDOWN4, PreActiveAttackDown4},
    {ACTIVE_CHARGEUP2, PreActiveCharge2},
    {ACTIVE_HANDCHANGE4, ChooseOwnCircles},
    {ACTIVE_HANDCHANGE5, ChooseOtherCircles},
    {ACTIVE_REVERSEWALL, PreActiveReverseWall},
    {PASSIVE_PREVENT1, ChooseOthers},
    {PASSIVE_PREVENT2, ChooseOthers},
    {PASSIVE_HANDPREVENT1, ChooseOther},
    {PASSIVE_HANDPREVENT2, ChooseOther},
    {PASSIVE_DECKSPECIAL, PrePassiveDeckSpecial},
    {PASSIVE_RANDOMWALL, ChooseOthers},
};

void SkillBase::SkillData::SkillIdSet(int id, int level) {
    auto* master = MasterDataManager::GetSkillData(id);
    if (!master) return Kesh::Log::Warning("There is no skill {0}", id);
    skill_id = master->skillId;
    skill_name = master->skillName;
    skill_type = master->skillType;
    skill_kind = SKILL_ID(master->skillKind);
    skill_activate_type = master->skillActivateType;
    skill_activate_color = master->skillActivateColor;
    skill_activate_card = master->skillActivateCard;
    skill_level_max = master->skillLevelMax;
    skill_effect_id = master->skillEffectId;
    skill_levelup_id = master->skillLevelUpId;
    skill_level = level;
    skill_hand = skill_type == 1 ? HandsOf(skill_activate_color, skill_activate_card) : std::vector<std::string>{};
}

const MasterSkillEffectList* SkillBase::SkillSetLevel(const SkillData& data) {
    const MasterSkillEffectList* reached = nullptr;
    for (auto& row : MasterDataManager::Get()->masterSkillEffectData->skillEffectList) {
        if (row.skill_effect_id != data.skill_effect_id) continue;
        if (!data.skill_up && row.skill_level <= data.skill_level) reached = &row;
        if (data.skill_up && row.skill_level > data.skill_level) return &row;
    }
    return reached;
}

const MasterSkillEffectList* SkillBase::EffectOf(const SkillData& data) {
    auto* row = SkillSetLevel(data);
    if (!row && data.skill_up) {
        auto plain = data;
        plain.skill_up = false;
        row = SkillSetLevel(plain);
    }
    if (!row) Kesh::Log::Warning("Skill {0} has no effect at level {1}", data.skill_id, data.skill_level);
    return row;
}

Shared<SkillBase::SkillState> SkillBase::AddState(const SkillData& data, int pos, bool enemy) {
    auto* row = EffectOf(data);
    if (!row) return nullptr;
    auto state = std::make_shared<SkillState>();
    state->skill_id = state->skill_kind = data.skill_kind;
    state->skill_type = data.skill_type;
    state->skill_activate_type = data.skill_activate_type;
    state->skill_activate_color = data.skill_activate_color;
    state->pos = pos;
    state->param0 = row->skill_effect_param1;
    state->param1 = state->count = row->skill_effect_param2;
    return BattleScene::GetSkillState(enemy).emplace_back(state);
}

} // namespace Game
