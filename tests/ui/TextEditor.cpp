/*
 * Tests TextEditor on its own, without a scene or a field: keys go in through Press, entered text
 * through Type, and unfinished input through Compose. SetText replaces the text from code and
 * leaves the caret at its end. Carets and selections are byte offsets in UTF-8, whereas the limit
 * and the index given to check count UTF-16 units.
 */
#include "engine/ui/TextEditor.h"

#include "engine/input/Clipboard.h"

#include <gtest/gtest.h>

namespace {
// The text with its caret, or with its selection: "ab|c", "a[bc]".
std::string Describe(const TextEditor& editor) {
    std::string text = editor.Text();
    if (editor.SelectionBegin() == editor.SelectionEnd()) return text.insert(editor.Caret(), "|");
    // The later bracket goes in first, since inserting the earlier one would shift the end by a
    // byte.
    return text.insert(editor.SelectionEnd(), "]").insert(editor.SelectionBegin(), "[");
}

// "Left", "+Left" with the shift key, "^A" with the control key.
KeyInput Key(std::string name) {
    const bool shift = name[0] == '+', control = name[0] == '^';
    // The condition counts as 0 or 1, so just the leading sign is cut off: "+Left" becomes "Left"
    // with shift.
    return {.name = name.substr(shift || control), .control = control, .shift = shift};
}
} // namespace

TEST(TextEditor, EditsWithKeys) {
    const std::tuple<const char*, std::vector<const char*>, const char*> cases[]{
        {"名前", {"Backspace"}, "名|"},
        {"名前", {"Left", "Backspace"}, "|前"},
        {"名前", {"Left", "Left", "Left", "Delete"}, "|前"},
        {"名前", {"Delete", "Right"}, "名前|"},
        {"", {"Backspace", "Delete", "Left", "Right"}, "|"},
        {"a😀b", {"Left", "Backspace"}, "a|b"},
        {"abc", {"+Left", "+Left"}, "a[bc]"},
        {"abc", {"+Left", "+Left", "Backspace"}, "a|"},
        {"abc", {"^A", "Left"}, "|abc"},
        {"abc", {"^A", "Right"}, "abc|"},
        {"abc", {"^A", "^X", "^V", "^V"}, "abcabc|"},
        {"abc", {"Return", "Escape", "A"}, "abc|"},
    };
    for (const auto& [text, keys, expected] : cases) {
        // A new editor for each case, so that no text or selection is carried over.
        TextEditor editor;
        editor.SetText(text);
        for (const char* key : keys) editor.Press(Key(key));
        EXPECT_EQ(Describe(editor), expected);
    }
}

TEST(TextEditor, TypesInPlaceOfTheSelection) {
    TextEditor editor;
    editor.SetText("古い名前");
    editor.MoveTo(0);
    // Selects the first two letters, six bytes, which the typed text then replaces.
    editor.MoveTo(6, true);
    editor.Type("新しい\n");
    EXPECT_EQ(Describe(editor), "新しい|名前") << "one line takes no line break";
    editor.isMultiLine = true;
    // The pair \r\n becomes a single break, and the tab is dropped even with several lines.
    editor.Type("a\r\nb\t");
    editor.Press(Key("Return"));
    EXPECT_EQ(Describe(editor), "新しいa\nb\n|名前");
}

TEST(TextEditor, CountsItsLimitInUtf16Units) {
    TextEditor editor;
    editor.limit = 4;
    // 漢 and 字 count one unit each and the emoji two, which fills the limit of 4 and keeps あ out.
    editor.Type("漢字😀あ");
    EXPECT_EQ(editor.Text(), "漢字😀");
    editor.SetText("長すぎる名前");
    EXPECT_EQ(editor.Text(), "長すぎる名前") << "the game's own texts are not cut";
    editor.Type("x");
    EXPECT_EQ(editor.Text(), "長すぎる名前");
}

TEST(TextEditor, AsksForEveryTypedUnit) {
    TextEditor editor;
    std::string asked;
    editor.SetText("か");
    editor.check = [&](const std::string& text, int index, char16_t added) -> char16_t {
        asked += text + std::to_string(index) + (added >= 0xd800 && added < 0xe000 ? "! " : " ");
        // Returning 0 drops the unit, and any other value is entered in place of the one asked
        // about.
        return added >= 0xd800 && added < 0xe000 ? 0 : added == 'a' ? 'A' : added;
    };
    editor.Type("a😀b");
    EXPECT_EQ(editor.Text(), "かAb");
    // The emoji is asked about in two halves, at 2 and 3, while the text handed over stays かA. As
    // both are refused, b is asked about at 2 again.
    EXPECT_EQ(asked, "か1 かA2! かA3! かA2 ");
}

TEST(TextEditor, ShowsWhatTheInputMethodWorksOnAtTheCaret) {
    TextEditor editor;
    editor.limit = 3;
    editor.SetText("前後");
    editor.Press(Key("Left"));
    // The composition shows 6 letters in all despite the limit of 3, with the caret behind its
    // second letter.
    editor.Compose({"にほんご", 2});
    EXPECT_EQ(editor.ShownText(), "前にほんご後");
    EXPECT_EQ(editor.ShownCaret(), strlen("前にほ"));
    EXPECT_EQ(editor.Text(), "前後");
    editor.Press(Key("Backspace"));
    EXPECT_EQ(editor.Text(), "前後") << "keys belong to the input method meanwhile";
    // Ends the composition and enters what fits: with two letters there is room for one, so only 日
    // goes in.
    editor.Type("日本語");
    EXPECT_EQ(editor.ShownText(), "前日後") << "the limit holds for what is entered";
    EXPECT_EQ(editor.ComposingLength(), 0u);
}
