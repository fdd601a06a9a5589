#pragma once
#include "engine/text/Text.h"
#include "shop/gacha/GachaResultIconContainer.h"

namespace Game {

// Who came in a draw, in their order.
class GachaResultDialog : public Component {
public:
    FIELDS(Component, _touchBlocker, _resultLines, _charaNumText, _buttonAgain, _buttonCancel, _buttonSellAll,
        _gachaResultIconContainerPrefab)

    void SetCharaList(const std::vector<GachaUnit>& drawn);
    void OpenWindow(Action<bool> closedCallback); // true when the player wants to draw again
    void CloseWindow(bool isAgain);

    void OnBegin() override;

private:
    Ref<TouchBlocker> _touchBlocker;
    std::vector<Ref<SceneObject>> _resultLines; // of four icons
    Ref<Text> _charaNumText;
    Ref<PushZoomButton> _buttonAgain, _buttonCancel, _buttonSellAll;
    Shared<Template> _gachaResultIconContainerPrefab;

    Action<bool> _closedCallback;
};

} // namespace Game
