/*
 * Shows a count as text; at zero or below it hides the object and leaves the old text.
 */
#include "ui/small/InfomationBadge.h"

namespace Game {
CLASS(InfomationBadge)

void InfomationBadge::SetBadgeNumber(int num) {
    Object()->SetActive(num > 0);
    if (num > 0) _badgeText->text = std::to_string(num);
}

} // namespace Game
