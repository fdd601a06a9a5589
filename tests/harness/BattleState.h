#pragma once
#include "battle/scene/BattleScene.h"

// What both players of a battle must agree on: a side's HP, the cards in its circles, and what special cards have left.
inline std::string BattleState(bool enemy) {
    const auto battle = Game::BattleScene::GetScene();
    std::string text = std::to_string((enemy ? battle->EnemyHp : battle->UserHp)->GetCurrentLife());
    for (int place = 0; place < 5; ++place) {
        text += " |";
        const auto unit = Game::BattleScene::Unit(place, enemy);
        if (!unit) continue;
        for (auto& card : unit->Cards()) text += " " + Game::CardDeck::GetCardName(*card);
        for (auto& state : unit->specialStateList)
            text += fmt::format(" {}:{}:{}", int(state->type), state->count, state->effect);
    }
    return text;
}
