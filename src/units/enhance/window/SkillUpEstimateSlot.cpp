/*
 * Fills one row with a skill, its level and its chance to rise, and later turns the chance into a
 * result. SetSkill has to run first: it clears an earlier stamp and stores the shown level and the
 * highest one. SetStamp builds its text from these two but changes neither, so the caller moves
 * the level on with SetSkillText.
 */
#include "units/enhance/window/SkillUpEstimateSlot.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SkillUpEstimateSlot)

static constexpr const char *rising = "FFE27AFF", *highest = "9DFFB4FF"; // colours of chances and levels
static constexpr Color number{1, 0.886f, 0.478f, 1};

// With a highest level of 5, level 4 gets the first colour and level 5 the second.
static std::string Level(int lv, int most) {
    return Format("Lv.<color=#{0}>{1}</color>", lv < most ? rising : highest, lv);
}

void SkillUpEstimateSlot::SetSkill(int skillId, int beforeLv, int skillUpRate) {
    Kesh::Util::DestroyAllChildren(_stampContainer);
    _stampContainer->SetActive(false);
    const auto* skill = MasterDataManager::GetSkillData(skillId);
    _content->SetActive(skill != nullptr);
    if (!skill) return;
    _skillNameText->text = skill->skillName;
    SetSkillText(skillId, beforeLv);

    _mostLv = skill->skillLevelMax;
    const bool canRise = beforeLv < _mostLv;
    _skillUpArrow->SetActive(canRise);
    if (canRise) {
        // Capped only for display, since the computed rate can go beyond it: 130 appears as 100%
        // in the colour of the highest level.
        const int rate = std::min(100, skillUpRate);
        _beforeLvText->text =
            Format("<size=26><color=#{0}>{1}%</color></size>でLv.{2}", rate >= 100 ? highest : rising, rate, beforeLv);
        _afterLvText->text = Level(beforeLv + 1, _mostLv) + "に上昇";
    } else {
        _beforeLvText->text = Level(beforeLv, _mostLv);
        _afterLvText->text = Format("<color=#{0}>MAX</color>", highest);
    }
}

void SkillUpEstimateSlot::SetSkillText(int skillId, int skillLv) {
    // Stored even when there is no text to fill, because SetStamp counts from it.
    _dispLv = skillLv;
    const auto* skill = MasterDataManager::GetSkillData(skillId);
    if (!skill || !_skillEffectText) return;
    std::string effect = skill->GetSkillEffectText(skillLv, number);
    std::erase(effect, '\n'); // there is one line for most of them
    _skillEffectText->text = effect;
}

// The chance has become a level, with the stamp beside it.
void SkillUpEstimateSlot::SetStamp(bool isSuccess) {
    _beforeLvText->text = Format("Lv.{0}", _dispLv);
    _skillUpArrow->SetActive(isSuccess);
    _afterLvText->text = isSuccess ? Level(_dispLv + 1, _mostLv) : "";
    _stampContainer->SetActive(true);
    (isSuccess ? _successEffect : _failureEffect)->Make(_stampContainer);
    SoundUISE::PlaySe(isSuccess ? SEID::SKILL_UP_THUNDER : SEID::SKILL_UP_MISS);
}

} // namespace Game
