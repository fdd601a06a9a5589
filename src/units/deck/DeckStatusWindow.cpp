/*
 * Writes what a deck is worth and what it costs into text fields, reading the numbers anew from
 * DeckData at each call. The setters for the main deck and for an assist row share
 * _totalParamText, so the last one called on a window decides what that line shows. The setters
 * that take a maximum also renew the cost line through SetCost.
 */
#include "units/deck/DeckStatusWindow.h"
#include "engine/data/Format.h"
#include "units/enhance/window/UnitGrowthView.h"

namespace Game {
CLASS(DeckStatusWindow)

static std::string WithAssist(int total, int assist, const char* note) {
    // A total of 12345 with an assist of 678 gives "12,345 + 678" and the note in brackets, in
    // smaller coloured type; without a positive assist only "12,345" is left.
    const std::string value = Format("{0:#,0}", total);
    return assist > 0 ? value + Format("<size=27><color=#FFA04A> + {0:#,0}</color></size>"
                                       "<size=20><color=#FFC9A0> ({1})</color></size>",
                                    assist, note)
                      : value;
}

void DeckStatusWindow::SetStatus(const DeckData& deckData, int costMax) {
    int hp, atk;
    deckData.GetBattleDeckStatus(false, false, hp, atk);
    _totalHpText->text = Format("{0:#,0}", hp);
    _totalAtkText->text = Format("{0:#,0}", atk);
    SetCost(deckData, ASSIST_TYPE::MAIN, costMax);
}

void DeckStatusWindow::SetMainDeckHp(const DeckData& deckData, int costMax) {
    int hp, atk;
    deckData.GetBattleDeckStatus(false, false, hp, atk);
    _totalParamText->text = WithAssist(hp, deckData.GetAssistHp(false), "アシスト分");
    SetCost(deckData, ASSIST_TYPE::MAIN, costMax);
}

void DeckStatusWindow::SetMainDeckAtk(const DeckData& deckData) {
    int hp, atk;
    deckData.GetBattleDeckStatus(false, false, hp, atk);
    _totalParamText->text = WithAssist(atk, deckData.GetAssistAtk(false), "アシスト分 各契約者にプラス");
}

void DeckStatusWindow::SetAssistStatus(const DeckData& deckData, ASSIST_TYPE assistType, int costMax) {
    const bool isHp = assistType == ASSIST_TYPE::HP;
    _totalParamText->text = Format("{0:#,0}", isHp ? deckData.GetAssistHp(false) : deckData.GetAssistAtk(false));
    SetCost(deckData, assistType, costMax);
}

void DeckStatusWindow::SetCost(const DeckData& deckData, ASSIST_TYPE assistType, int costMax) {
    const int cost = deckData.GetTotalCost(assistType, -1);
    _totalCostText->text = Format("{0}/{1}", cost, costMax);
    // A cost equal to the maximum is still within it. The plain colour is set again too, so an
    // earlier warning does not stay.
    _totalCostText->color = cost > costMax ? UnitGrowthView::down : Color{}; // a member may have evolved
}

} // namespace Game
