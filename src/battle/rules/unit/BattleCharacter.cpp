#include "battle/rules/unit/BattleCharacter.h"
#include "engine/draw/Image.h"
#include "engine/scene/SceneObject.h"

namespace Game {
CLASS(BattleCharacter)

void BattleCharacter::SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool isLeader, int assist_atk) {
    DeckCharacter::SetDeckCard(data, pos, isLeader, assist_atk);
    if (!spec) return;
    Write("Text_atk", std::to_string(attack));
    Write("Text_lv", std::to_string(status.lv));
    SetAttackEffect(1);
    for (auto& skill : skill_list)
        if (skill->skill_type == 1) SetSkillHand(*skill);
}

void BattleCharacter::SetAttackEffect(double atk_effect) {
    const bool isUp = atk_effect >= 1;
    const int change = std::abs(int(attack * atk_effect) - attack);
    Write(isUp ? "Text_atk_up" : "Text_atk_down", std::to_string(change));
    Show("Text_atk_up", isUp);
    Show("Text_atk_down", !isUp);
}

// "3" is one rule for all cards, "234" a number for each. Numbers in a row or all alike are told in words when the
// colour is free but one for all.
void BattleCharacter::SetSkillHand(const SkillBase::SkillData& skill) {
    static constexpr const char* parts[] = {"Makingskill_parts", "Makingskill_parts2", "Makingskill_parts3"};
    const std::string& cards = skill.skill_activate_card;
    const int colour = skill.skill_activate_color;
    const bool isRule = cards.size() == 1;
    const int step = cards.size() > 1 ? cards[1] - cards[0] : 2;
    const bool isRow = std::abs(step) <= 1 && (cards.size() < 3 || cards[2] - cards[1] == step);
    const bool isTold = isRule || (isRow && colour == 6);

    Show("Making_skill", true);
    Show("MakingParts", true);
    for (size_t i = 0; i < 3; ++i) {
        const std::string part = parts[i], number = part + "/parts1_num";
        if (colour > 0) Paint(part, pictures->At(pictures->making_skill_list, colour - 1));
        const bool isNumber = !isTold && i < cards.size();
        if (isNumber) Write(number, cards.substr(i, 1));
        Show(number, isNumber);
        Show(part, isNumber || (isTold && i == 0 && colour > 0));
    }
    Show("Makingskill_parts/parts1_dousyoku", isTold && colour > 0);

    static constexpr const char* rules[] = {"全て", "同数", "昇順", "降順", "数字役"};
    static constexpr const char* rows[] = {"の降順", "の同数", "の昇順"};
    Show("Makingskill_Text", isTold);
    if (isRule)
        Write("Makingskill_Text", cards == "0" && colour > 0 ? "" : rules[std::min(cards[0] - '0', 4)]);
    else if (isTold)
        Write("Makingskill_Text", cards.substr(0, 1) + rows[step + 1]);
}

} // namespace Game
