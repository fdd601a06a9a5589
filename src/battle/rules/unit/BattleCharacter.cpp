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
    ShowSkillHand();
}

// There is room for the cards of one skill: the last one that is fired by cards.
void BattleCharacter::ShowSkillHand() {
    Show("Making_skill", false);
    for (auto& skill : skill_list)
        if (!skill->skill_hand.empty()) SetSkillHand(*skill);
}

void BattleCharacter::SetAttackEffect(double atk_effect) {
    const bool isUp = atk_effect >= 1;
    const int change = std::abs(int(attack * atk_effect) - attack);
    Write(isUp ? "Text_atk_up" : "Text_atk_down", std::to_string(change));
    Show("Text_atk_up", isUp);
    Show("Text_atk_down", !isUp);
}

// "3" is one rule for all cards, "0333" the same for four of them, "234" a number for each.
static std::string RuleOf(const std::string& cards) {
    static constexpr const char* rules[] = {"", "同数", "昇順", "降順", "数字役"};
    if (cards.size() == 1) return rules[std::clamp(cards[0] - '0', 0, 4)];
    if (cards.size() == 4 && cards[0] == '0') return std::string("4枚") + rules[std::clamp(cards[1] - '0', 0, 3)];
    return {};
}

// Numbers in a row or all alike are told in words when the colour is free but one for all.
static std::string RowOf(const std::string& cards) {
    static constexpr const char* rows[] = {"の降順", "の同数", "の昇順"};
    const int step = cards.size() > 1 ? cards[1] - cards[0] : 2;
    const bool isRow = std::abs(step) <= 1 && (cards.size() < 3 || cards[2] - cards[1] == step);
    return isRow ? cards.substr(0, 1) + rows[step + 1] : "";
}

// A colour without numbers is told by its signs: three when it is all that counts.
void BattleCharacter::SetSkillHand(const SkillBase::SkillData& skill) {
    static constexpr const char* parts[] = {"Makingskill_parts", "Makingskill_parts2", "Makingskill_parts3"};
    constexpr int anyOneColour = 6;
    const std::string& cards = skill.skill_activate_card;
    const int colour = skill.skill_activate_color;
    std::string text = RuleOf(cards);
    if (text.empty() && colour == anyOneColour) text = RowOf(cards);
    const bool isColour = cards == "0", hasNumbers = text.empty() && !isColour;
    if (isColour && colour == 0) text = "全て";

    Show("Making_skill", true);
    for (size_t i = 0; i < 3; ++i) {
        const std::string part = parts[i], number = part + "/parts1_num";
        const bool isSign = !hasNumbers && colour > 0 && (i == 0 || (isColour && colour != anyOneColour));
        const bool isNumber = hasNumbers && i < cards.size();
        const auto& looks = isSign ? pictures->making_sign_list : pictures->making_skill_list;
        if (colour > 0) Paint(part, AtOrNone(looks, colour - 1));
        if (isSign && Part(part)) Part(part)->Get<Image>()->TakeSizeOfSprite();
        if (isNumber) Write(number, cards.substr(i, 1));
        Show(number, isNumber);
        Show(part, isSign || isNumber);
    }
    Write("Makingskill_Text", text);
    Show("Makingskill_Text", !text.empty());
}

} // namespace Game
