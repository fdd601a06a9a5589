/*
 * Reads and writes the remembered deck index of whichever kind the local setting names, so a
 * change of currentDeckType turns these methods to another list and another index.
 */
#include "units/picker/DeckPages.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

namespace Game {

static int& CurrentIndex() {
    auto& setting = UserSaveData::GetUserLocalSetting();
    switch (setting.currentDeckType) {
    case DECK_TYPE::NORMAL_MATCH: return setting.currentNormalMatchDeckIdx;
    case DECK_TYPE::CLASS_MATCH: return setting.currentRankMatchDeckIdx;
    case DECK_TYPE::CUP_MATCH: return setting.currentEventMatchDeckIdx;
    default: return setting.currentQuestDeckIdx;
    }
}

int DeckPages::Count() {
    return int(UserDataManager::Get()->GetDeckList(UserSaveData::GetUserLocalSetting().currentDeckType).size());
}

int DeckPages::Current() {
    return CurrentIndex();
}

bool DeckPages::Turn(int step) {
    const int count = Count();
    // Adding count keeps a step of -1 from going negative: with 3 decks, index 0 turns back to (0
    // + 3 - 1) % 3 = 2.
    if (count > 0) CurrentIndex() = (CurrentIndex() + count + step) % count;
    return count > 0;
}

} // namespace Game
