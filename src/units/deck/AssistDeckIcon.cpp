/*
 * Shows what one unit adds as a helper, either HP or attack, depending on the row it stands in.
 */
#include "units/deck/AssistDeckIcon.h"
#include "engine/data/Format.h"
#include "server/records/units/DeckData.h"

namespace Game {
CLASS(AssistDeckIcon)

void AssistDeckIcon::RefreshStatus() {
    UnitDeckIcon::RefreshStatus();
    // The unit is put alone into a fresh deck, so the deck's totals are its own share. Format
    // writes 1234 as "+1,234".
    DeckData alone;
    alone.hpAssist[0] = alone.atkAssist[0] = Status.userCharacterId;
    const bool isHp = assistType == ASSIST_TYPE::HP;
    _hpTitleText->Object()->SetActive(isHp);
    _hpText->Object()->SetActive(isHp);
    _hpText->text = Format("+{0:#,0}", alone.GetAssistHp(false));
    _atkTitleText->Object()->SetActive(!isHp);
    _atkText->Object()->SetActive(!isHp);
    _atkText->text = Format("+{0:#,0}", alone.GetAssistAtk(false));
}

} // namespace Game
