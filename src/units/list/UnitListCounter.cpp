/*
 * Writes the counts of a unit list, and of a choice among units, into their texts. The filtered
 * count has a text of its own, so that SetFilteredCountEnable can hide it and leave the count
 * before it.
 */
#include "units/list/UnitListCounter.h"
#include "engine/data/Format.h"

namespace Game {
CLASS(UnitListCounter)
CLASS(UnitSelectCounter)

void UnitListCounter::SetCounterType(COUNTER_TYPE counterType) {
    titleText->text = counterType == COUNTER_TYPE::ALBUM ? "取得済み契約者：" : "所持契約者：";
}

void UnitListCounter::SetPossessionCount(int nowNum, int maxNum) {
    _possessionNumText->text = Format("{0}/{1}", nowNum, maxNum);
}

void UnitListCounter::SetFilteredCount(int filteredNum) {
    _filteredNumText->text = Format(" ({0})", filteredNum);
}

// For the album: with 20 and 30 the whole reads, say, 120/200 (20/30).
void UnitListCounter::SetFilteredCount(int nowNum, int maxNum) {
    _filteredNumText->text = Format(" ({0}/{1})", nowNum, maxNum);
}

void UnitListCounter::SetFilteredCountEnable(bool enable) {
    _filteredNumText->Object()->SetActive(enable);
}

void UnitSelectCounter::SetSelectedCount(int nowNum, int maxNum) {
    _counterNumText->text = Format("{0}/{1}", nowNum, maxNum);
}

} // namespace Game
