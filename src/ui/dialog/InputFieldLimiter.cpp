#include "ui/dialog/InputFieldLimiter.h"
#include "engine/data/TextTools.h"
#include "engine/text/Font.h"

#include <algorithm>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace Game {
CLASS(InputFieldLimiter)

// The game's font lacks many signs, like ☕: an empty box would stand there.
static bool IsInFont(char16_t character) {
    if (u_getCombiningClass(character) != 0) return true; // an accent, which becomes one with the letter before it
    char bytes[4];
    size_t length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    std::vector<Font::Glyph> glyphs;
    Font::Regular().Shape({bytes, length}, 0, length, glyphs);
    return std::ranges::all_of(glyphs, &Font::Glyph::id);
}

// Half of a character that takes two units is refused, and so is the other half. What joins several emoji to one goes
// with them: nobody would see it, and the server would refuse the text.
static char16_t ValidateInputDeleteSurrogatePair(const std::string&, int, char16_t addedChar) {
    if (addedChar == u'❤') return u'♥'; // which the font has
    const bool isHalf = addedChar >= 0xD800 && addedChar <= 0xDFFF;
    const bool isSeen = !isHalf && !u_hasBinaryProperty(addedChar, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    return isSeen && IsInFont(addedChar) ? addedChar : u'\0';
}

Ref<InputFieldLimiter> InputFieldLimiter::AddInputFieldLimitter(const Ref<InputField>& target) {
    auto limiter = target->Object()->GetOrAdd<InputFieldLimiter>();
    target->check = ValidateInputDeleteSurrogatePair;
    Action<std::string> cut(limiter.Get(), &InputFieldLimiter::OnEndEditCharacterLimit);
    target->onEndEdit -= cut; // once only, however often it is asked for
    target->onEndEdit += cut;
    return limiter;
}

Ref<InputFieldLimiter> InputFieldLimiter::AddInputFieldLimitter(const Ref<InputField>& target, int characterLimit) {
    auto limiter = AddInputFieldLimitter(target);
    limiter->SetCharacterLimit(characterLimit);
    return limiter;
}

void InputFieldLimiter::OnCreated() {
    auto field = Object()->Get<InputField>();
    if (field && !_isInitilized) SetCharacterLimit(field->characterLimit);
}

void InputFieldLimiter::SetCharacterLimit(int limit) {
    if (auto field = Object()->Get<InputField>()) field->characterLimit = 0;
    _characterLimit = limit;
    _isInitilized = true;
}

void InputFieldLimiter::OnEndEditCharacterLimit(std::string inputText) {
    if (_characterLimit < 1 || int(TextTools::Length(inputText)) <= _characterLimit) return;
    Object()->Get<InputField>()->text = std::string(TextTools::Cut(inputText, 0, size_t(_characterLimit)));
}

} // namespace Game
