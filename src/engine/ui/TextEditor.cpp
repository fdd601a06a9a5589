/*
 * Edits a UTF-8 text through a caret and an anchor; what lies between them is the selection, and
 * when they are equal there is none. Typing, Return and pasting all run through Type, which asks
 * the check and keeps the limit. Text that an input method is still composing stays apart from the
 * real text until it is typed, and is only mixed in for showing.
 */
#include "engine/ui/TextEditor.h"
#include "engine/data/TextTools.h"
#include "engine/input/Clipboard.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

static size_t After(const std::string& text, size_t place) {
    // Steps over one whole character, so a place never lands inside its bytes. The end stays the
    // end.
    if (place < text.size()) U8_FWD_1(text.data(), place, text.size());
    return place;
}

static size_t Before(const std::string& text, size_t place) {
    auto result = int32_t(place);
    if (result > 0) U8_BACK_1(reinterpret_cast<const uint8_t*>(text.data()), 0, result);
    return size_t(result);
}

void TextEditor::SetText(std::string text) {
    _text = std::move(text);
    _composing = {};
    _caret = _anchor = _text.size();
}

void TextEditor::EraseSelection() {
    const size_t begin = SelectionBegin();
    _text.erase(begin, SelectionEnd() - begin);
    _caret = _anchor = begin;
}

// Without a selection, what lies between the caret and a place.
void TextEditor::Erase(size_t to) {
    // The anchor moves to the place, which makes a selection to erase. At the text's edge both are
    // equal and nothing goes.
    if (_anchor == _caret) _anchor = to;
    EraseSelection();
}

// In UTF-8; empty when it is refused.
std::string TextEditor::Accepted(char32_t character, size_t index) const {
    auto ask = [&](char16_t unit, size_t at) { return check ? check(_text, int(at), unit) : unit; };
    if (character <= 0xffff) {
        character = ask(char16_t(character), index);
    } else {
        // Both halves are asked before anything is entered, so the text that the check sees for
        // the second doesn't hold the first yet.
        const char16_t high = ask(U16_LEAD(character), index), low = ask(U16_TRAIL(character), index + 1);
        // One refused or replaced half that leaves no proper pair refuses the whole character.
        character = U16_IS_LEAD(high) && U16_IS_TRAIL(low) ? U16_GET_SUPPLEMENTARY(high, low) : 0;
    }
    if (character == 0 || U_IS_SURROGATE(character)) return {};
    char bytes[4];
    size_t length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    return {bytes, length};
}

void TextEditor::Type(std::string_view text) {
    _composing = {};
    EraseSelection();
    // The limit and the check count UTF-16 units, while the caret counts bytes. Measured after the
    // selection is gone, so replaced text frees its room.
    size_t length = TextTools::Length(_text), index = TextTools::Length(std::string_view(_text).substr(0, _caret));
    for (size_t at = 0; at < text.size();) {
        UChar32 character = 0;
        U8_NEXT(text.data(), at, text.size(), character);
        // Malformed bytes come out as a negative number and are dropped here too, like tabs. In a
        // single line, pasted line breaks vanish.
        if (character < ' ' && !(character == '\n' && isMultiLine)) continue;
        const std::string accepted = Accepted(char32_t(character), index);
        const size_t units = TextTools::Length(accepted);
        // The first character that doesn't fit ends the typing. With limit 5 and length 4, one of
        // two units stops it, even if a shorter one follows.
        if (limit > 0 && length + units > size_t(limit)) break;
        _text.insert(_caret, accepted);
        _caret = _anchor = _caret + accepted.size();
        length += units;
        index += units;
    }
}

void TextEditor::Compose(const ComposingInput& composing) {
    // An empty composition must not cost the player the selection.
    if (!composing.text.empty()) EraseSelection();
    _composing = composing;
}

bool TextEditor::Press(const KeyInput& key) {
    if (!key.down) return false;
    const bool hasSelection = _anchor != _caret;
    auto copy = [&] {
        if (hasSelection) Clipboard::SetText(_text.substr(SelectionBegin(), SelectionEnd() - SelectionBegin()));
    };
    if (!_composing.text.empty()) return true; // keys are the input method's now
    if (key.name == "Backspace") {
        Erase(Before(_text, _caret));
    } else if (key.name == "Delete") {
        Erase(After(_text, _caret));
    } else if (key.name == "Left") {
        // With a selection and no shift, the arrow goes to the selection's edge instead of one
        // character on.
        MoveTo(hasSelection && !key.shift ? SelectionBegin() : Before(_text, _caret), key.shift);
    } else if (key.name == "Right") {
        MoveTo(hasSelection && !key.shift ? SelectionEnd() : After(_text, _caret), key.shift);
    } else if (key.name == "Return" && isMultiLine) {
        Type("\n");
    } else if (key.control && key.name == "A") {
        SelectAll();
    } else if (key.control && key.name == "C") {
        copy();
    } else if (key.control && key.name == "X") {
        copy();
        EraseSelection();
    } else if (key.control && key.name == "V") {
        Type(Clipboard::Text());
    } else {
        return false;
    }
    return true;
}

void TextEditor::MoveTo(size_t place, bool selects) {
    _caret = std::min(place, _text.size());
    if (!selects) _anchor = _caret;
}

void TextEditor::SelectAll() {
    _anchor = 0;
    _caret = _text.size();
}

std::string TextEditor::ShownText() const {
    return std::string(_text).insert(_caret, _composing.text);
}

size_t TextEditor::ShownCaret() const {
    size_t inside = 0;
    // The cursor counts characters and the result bytes: 1 in "éa" gives 2.
    for (int i = 0; i < _composing.cursor; ++i) inside = After(_composing.text, inside);
    return _caret + inside;
}
