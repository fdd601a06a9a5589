#pragma once
#include "engine/store/StoreProduct.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"

// Asks the player whether he wants to buy. It stands above the whole game, and stays when the scene changes.
class StoreQuestion : public Component {
public:
    FIELDS(Component, _window, _title, _price, _yes, _no)

    static Ref<StoreQuestion> Ask(const StoreProduct& product, Action<bool> answer);

    void OnFrame() override; // the back key is a no

private:
    void Answer(bool yes);

    Ref<SceneObject> _window;
    Ref<Text> _title, _price;
    Ref<Button> _yes, _no;
    Action<bool> _answer;
};
