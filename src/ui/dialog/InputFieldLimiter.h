#pragma once
#include "engine/ui/InputField.h"

namespace Game {

// Cuts what was typed to a length when the typing ends, not before it, so that an input method can work on more. It
// keeps out what the game's texts can't hold, like emoji.
class InputFieldLimiter : public Component {
public:
    FIELDS(Component, _characterLimit, _isInitilized)

    static Ref<InputFieldLimiter> AddInputFieldLimitter(const Ref<InputField>& target); // with the field's own limit
    static Ref<InputFieldLimiter> AddInputFieldLimitter(const Ref<InputField>& target, int characterLimit);
    void SetCharacterLimit(int limit); // in UTF-16 units; below 1 there is none

    void OnCreated() override;
    void OnEndEditCharacterLimit(std::string inputText);

private:
    int _characterLimit = 0;
    bool _isInitilized = false;
};

} // namespace Game
