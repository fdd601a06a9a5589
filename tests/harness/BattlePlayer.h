/*
 * Plays cards in the current battle, with one call of Play per frame. When the pause is over and
 * the battle takes cards, a move comes from Best or Any and goes to SetCard and DrawDeck.
 */
#pragma once
#include "battle/rules/card/DummyLine.h"
#include "battle/scene/BattleScene.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Random.h"

// Somebody who plays: every two seconds the best card of the hand falls where it serves most, or any card anywhere.
class BattlePlayer {
public:
    explicit BattlePlayer(bool isSensible = true, float pause = 2) : _isSensible(isSensible), _pause(pause) {}

    void Play() { // in every frame
        const auto battle = Game::BattleScene::GetScene();
        if (!battle || Clock::GameSeconds() < _next || !TakesCards(*battle)) return;
        // Set before the move is known, so a try without a move also waits for the full pause.
        _next = Clock::GameSeconds() + _pause;
        const auto [card, place] = _isSensible ? Best(*battle) : Any(*battle);
        if (!card) return;
        // SetCard gets a copy, not the CardData that the card in the hand points to.
        battle->SetCard(std::make_shared<Game::CardData>(*card->cardData), place);
        battle->DrawDeck(card, false);
    }

    using Move = std::pair<Ref<Game::CardDeck>, int>;
    static bool TakesCards(const Game::BattleScene& battle) {
        return battle.winnerState == Game::BattleScene::WINNER_STATE::NON && !battle.deck_list.empty() &&
               !Scenes::Find("NotInputFieldObj");
    }
    static bool Takes(const Game::BattleScene& battle, int place) {
        return Game::BattleScene::Unit(place, false) && battle.dummyLine->IsOpen(place);
    }
    static Move Best(const Game::BattleScene& battle) {
        Move best;
        // A move has to score at least -2, or best stays null and Play does nothing. Only a higher
        // score replaces it, so on a tie the earlier card and the lower place win.
        int most = -3;
        for (auto& card : battle.deck_list)
            for (int place = 0; place < 5; ++place)
                if (Takes(battle, place))
                    if (int points = Game::BattleScene::Unit(place, false)->CheckHandPoint(*card->cardData);
                        points > most)
                        most = points, best = {card, place};
        return best;
    }

private:
    // Tries a single random place; if that one isn't open, the move is empty.
    static Move Any(const Game::BattleScene& battle) {
        const int place = Random::Range(0, 5);
        return {Takes(battle, place) ? battle.deck_list.at(size_t(Random::Range(0, 3))) : nullptr, place};
    }

    bool _isSensible;
    float _pause;
    double _next = 0;
};
