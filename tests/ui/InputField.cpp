/*
 * Drives an InputField with raw pointer, key, text and input method events, one Frame at a time,
 * and compares the label's text and marks with what is expected. The first press on a field
 * selects all of its text, and Return, a press elsewhere or hiding the field ends the editing and
 * calls onEndEdit. Handlers write to a log that Log() hands out and empties, so each check sees
 * only what happened since the one before. Carets and selections are byte offsets in UTF-8, three
 * for each Japanese letter used here.
 */
#include "engine/ui/InputField.h"

#include "engine/core/Screen.h"
#include "engine/draw/Mask.h"
#include "engine/ui/Button.h"
#include "input/Fixture.h"

namespace {
struct InputFieldTest : InputTest {
    Ref<InputField> field;

    void SetUp() override {
        InputTest::SetUp();
        Screen::SetSize({720, 1280});
        // The field covers x 100 to 300 and y 1000 to 1040, so presses at y 1020 hit its middle.
        field = MakeField("field", {100, 1000, 200, 40});
        field->onEndEdit += {this, [this](std::string text) { Say(*field, "ended with " + text); }};
    }
    Ref<InputField> MakeField(const char* name, Rect place) {
        auto made = Put<InputField>(name, place);
        // Label and placeholder are built alike: both fill the field, so a pointer's x less 100 is
        // its x in the text, and neither takes touches, which leaves the presses to the field.
        for (auto* part : {&made->label, &made->placeholder}) {
            *part = SceneObject::Make("Text", made->Object())->Add<Text>();
            (*part)->Object()->FillParent();
            (*part)->size = 20;
            (*part)->align = TextAlign::left;
            (*part)->takesTouches = false;
        }
        return made;
    }
    void Click(float x, float y) {
        Frame({Down(x, y)});
        Frame({Up(x, y)});
    }
    void Press(std::string name, bool shift = false) { Frame({KeyInput{.name = std::move(name), .shift = shift}}); }
    // The label's text with the caret in it.
    std::string Shown() {
        std::string shown = *field->label->text;
        // The caret is set only while the field is edited. Without one the text comes back bare,
        // which is how the tests see that editing has ended.
        if (auto caret = field->label->marks->caret) shown.insert(*caret, "|");
        return shown;
    }
};
} // namespace

TEST_F(InputFieldTest, TakesWhatIsTypedFromThePressOnIt) {
    field->text = "<b>名前</b>";
    Frame({TextInput{"x"}});
    EXPECT_EQ(Shown(), "<b>名前</b>") << "plain, and without a press nothing is typed";
    EXPECT_EQ(field->label->Layout().Text(), "<b>名前</b>");
    field->text = "名前";
    Frame();
    Click(100 + 22, 1020);
    EXPECT_EQ(Shown(), "名前|");
    EXPECT_EQ(field->label->marks->selectionBegin, 0u);
    EXPECT_EQ(field->label->marks->selectionEnd, 6u) << "the first press selects all";
    // 22 into the text is nearest to the border at 20, between the first and the second letter, as
    // letters are 20 wide.
    Click(100 + 22, 1020);
    EXPECT_EQ(Shown(), "名|前");
    ASSERT_TRUE(TextEditing::place);
    EXPECT_EQ(TextEditing::place->Min(), (Vector2{120, 1007}));

    Frame({ComposingInput{"まえ", 1}});
    EXPECT_EQ(Shown(), "名ま|え前");
    // The events of one frame work in order: the empty composition clears まえ, the text is entered
    // at the caret and Backspace takes its last letter.
    Frame({ComposingInput{}, TextInput{"無し"}, KeyInput{.name = "Backspace"}});
    EXPECT_EQ(Shown(), "名無|前");
    EXPECT_EQ(field->text, "名無前");
    field->text = "他";
    Frame({TextInput{"人"}});
    EXPECT_EQ(Shown(), "他人|") << "code may change the text meanwhile";
    EXPECT_EQ(Log(), "");
    Press("Return");
    EXPECT_EQ(Log(), "field ended with 他人");
    EXPECT_EQ(Shown(), "他人");
    EXPECT_FALSE(TextEditing::place);
}

TEST_F(InputFieldTest, IsTypedAnewAfterTheFirstPress) {
    const std::tuple<std::vector<RawInput>, const char*, const char*> cases[]{
        {{TextInput{"翠"}}, "翠|", "翠"},
        {{ComposingInput{}}, "名前|", "名前"}, // an input method that begins
        {{ComposingInput{"みど", 2}}, "みど|", ""},
        {{ComposingInput{"みどり", 3}, ComposingInput{}, TextInput{"緑"}}, "緑|", "緑"},
        {{KeyInput{.name = "Backspace"}}, "|", ""},
    };
    for (const auto& [inputs, shown, text] : cases) {
        field->text = "名前";
        Click(150, 1020);
        Frame(inputs);
        EXPECT_EQ(Shown(), shown);
        EXPECT_EQ(field->text, text);
        // A press outside ends the editing, so that the next case starts with a first press again.
        Click(600, 100);
    }
}

TEST_F(InputFieldTest, EndsBeforeTheButtonThatTookTheFocusIsClicked) {
    // Keeps the first letter, three bytes. The handler from SetUp still logs the full text because
    // it gets it as an argument, and the button's log shows the cut one, which proves the order.
    field->onEndEdit += {this, [this](std::string text) { field->text = text.substr(0, 3); }};
    auto button = Put<Button>("button", {100, 500, 100, 50});
    button->onClick += {this, [&] { Say(*button, "clicked with " + field->text); }};
    Click(150, 1020);
    Frame({TextInput{"長い名前"}});
    Click(150, 520);
    EXPECT_EQ(Log(), "field ended with 長い名前, button clicked with 長");
    Click(150, 520);
    EXPECT_EQ(Log(), "button clicked with 長");

    Click(150, 1020);
    // No Frame follows: the end of editing has to be reported within SetActive itself.
    field->Object()->SetActive(false);
    EXPECT_EQ(Log(), "field ended with 長") << "a field that is hidden keeps nothing back";
    field->Object()->SetActive(true);
    field->SetInteractable(false);
    Click(150, 1020);
    EXPECT_FALSE(field->IsEditing());
    field->SetInteractable(true);
    Click(150, 1020);
    EXPECT_TRUE(field->IsEditing());

    Frame({TextInput{"長い名前"}});
    Press("Return");
    EXPECT_EQ(Log(), "field ended with 長い名前");
    EXPECT_EQ(field->text, "長") << "what a handler sets at the end stays";
}

TEST_F(InputFieldTest, ShowsItsPlaceholderWhileItIsEmpty) {
    Frame();
    EXPECT_TRUE(field->placeholder->IsEnabled());
    Click(150, 1020);
    // Letters being composed hide the placeholder although field->text is still empty.
    Frame({ComposingInput{"な", 1}});
    EXPECT_FALSE(field->placeholder->IsEnabled());
    Frame({ComposingInput{}});
    EXPECT_TRUE(field->placeholder->IsEnabled());
    field->text = "名前";
    Frame();
    EXPECT_FALSE(field->placeholder->IsEnabled());
}

TEST_F(InputFieldTest, KeepsTheCaretInSight) {
    auto caretIsSeen = [&] {
        const auto& label = *field->label;
        // Needs a field that is being edited, since the caret is read without a check. An empty
        // range gives the caret's own place, and the scroll turns it into a place within the 200
        // wide field, with 2 kept for the caret's width.
        const size_t at = *label.marks->caret;
        const Rect caret = field->label->Layout().PlacesOf(at, at).front();
        const Vector2 place = Vector2{caret.x, caret.y} + label.marks->scroll;
        return place.x >= 0 && place.x + 2 <= 200 && place.y >= -0.01f && place.y + caret.height <= 60.01f;
    };
    Click(150, 1020);
    // 14 letters of 20 make 280, more than the 200 of the field, so the label has to scroll and be
    // masked.
    Frame({TextInput{"十文字より長い名前は横に動く"}});
    EXPECT_TRUE(caretIsSeen());
    EXPECT_TRUE(field->label->Object()->Get<Mask>()->IsEnabled());
    Press("Home");
    EXPECT_TRUE(caretIsSeen());
    EXPECT_EQ(Shown().substr(0, 1), "|");

    // From here on Return enters a line break and no longer ends the editing, hence the empty log
    // below.
    field->multiLine = true;
    field->Object()->SetSize({200, 60});
    Press("End");
    Press("Return");
    Frame({TextInput{"二\n三"}});
    EXPECT_TRUE(caretIsSeen());
    EXPECT_EQ(Log(), "");
    Press("Up");
    Press("Up");
    Press("Up", true);
    EXPECT_TRUE(caretIsSeen());
    // The caret stood behind the single letter of the last line and keeps that distance on its way
    // up, so it arrives behind 十: three bytes and the mark.
    EXPECT_EQ(Shown().substr(0, 4), "十|");
}

TEST_F(InputFieldTest, SelectsWhereThePointerIsDragged) {
    field->text = "一二三四";
    Frame();
    Frame({Down(122, 1020)});
    // 62 into the text is nearest to the border at 60. The drag thus selects bytes 3 to 9, the
    // second and third letters, in place of the whole text.
    Frame({Move(162, 1020)});
    Frame({Up(162, 1020)});
    EXPECT_EQ(field->label->marks->selectionBegin, 3u);
    EXPECT_EQ(field->label->marks->selectionEnd, 9u);
    Frame({TextInput{"x"}});
    EXPECT_EQ(field->text, "一x四");
}
