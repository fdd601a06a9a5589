/*
 * Writes a cost's name and amount onto a button and picks the sprite by its type. A cost of type
 * NONE gets no sprite.
 */
#include "shop/gacha/GachaShotButton.h"
#include "shop/gacha/GachaCost.h"

namespace Game {
CLASS(GachaShotButton)

void GachaShotButton::Show(const GachaCost& cost) {
    using enum GachaCost::Type;
    _costName->text = cost.Name();
    _cost->text = cost.Amount();
    _icon->sprite = cost.type == STONE  ? _sprite_Stone
                    : cost.type == GOLD ? _sprite_Gold
                    : cost.type == ITEM ? _sprite_Ticket
                                        : nullptr;
}

} // namespace Game
