#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"

namespace Game {
struct GachaCost;

// Stands on a button that draws, and tells what that costs.
class GachaShotButton : public Component {
public:
    FIELDS(Component, shots, _costName, _cost, _icon, _sprite_Stone, _sprite_Gold, _sprite_Ticket)

    int shots = 1; // or 10

    void Show(const GachaCost& cost);
    const Ref<Image>& Icon() const { return _icon; }
    Ref<PushZoomButton> Button() const { return Object()->Get<PushZoomButton>(); }

private:
    Ref<Text> _costName, _cost;
    Ref<Image> _icon;
    Shared<Sprite> _sprite_Stone, _sprite_Gold, _sprite_Ticket;
};

} // namespace Game
