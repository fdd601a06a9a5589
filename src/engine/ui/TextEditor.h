#pragma once
#include "engine/input/RawInput.h"

#include <algorithm>
#include <functional>

// A text while a player edits it. All places are bytes of the text, between characters.
class TextEditor {
public:
    // Sees every typed UTF-16 unit with the text and the unit's place in it. It gives the unit to be entered, or 0 to
    // refuse it. A character of two units is offered as both.
    using Check = std::function<char16_t(const std::string& text, int index, char16_t added)>;

    Check check;
    int limit = 0; // in UTF-16 units; 0: none
    bool isMultiLine = false;

    const std::string& Text() const { return _text; }
    void SetText(std::string text); // not checked; the caret goes to the end

    void Type(std::string_view text); // in place of the selection
    void Compose(const ComposingInput& composing);
    bool Press(const KeyInput& key); // false for a key that edits nothing

    size_t Caret() const { return _caret; }
    size_t SelectionBegin() const { return std::min(_caret, _anchor); }
    size_t SelectionEnd() const { return std::max(_caret, _anchor); }
    void MoveTo(size_t place, bool selects = false);
    void SelectAll();

    // What is to be seen: the text with what the input method still works on, at the caret.
    std::string ShownText() const;
    size_t ShownCaret() const;
    size_t ComposingLength() const { return _composing.text.size(); } // from Caret() on

private:
    std::string Accepted(char32_t character, size_t index) const;
    void EraseSelection();
    void Erase(size_t to);

    std::string _text;
    size_t _caret = 0, _anchor = 0;
    ComposingInput _composing;
};
