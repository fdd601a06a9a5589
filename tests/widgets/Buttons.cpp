// When a press is a click, a long tap or a repeat, to the frame.
#include "Fixture.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "ui/button/PushSlideButton.h"
#include "ui/button/PushZoomButton.h"
#include "ui/button/TabBar.h"
#include "ui/layout/PageGuideGrid.h"

using namespace Game;

// Presses buttons, tabs and other small widgets with a pointer and checks what they report and how
// they move. PutButton ties each action of a button to Say, which adds a word to the log of the
// fixture; pointer input and frames make the buttons call these actions, and Log hands out the
// words and empties the log. An expectation therefore covers only what happened since the last
// Log, and some tests call it just to throw away what came before. Time passes only through Step,
// so the number and length of frames decide what a press becomes.
struct Buttons : WidgetTest {
    // The settings are pasted between the braces of the component, so they are members without
    // braces of their own. Buttons that share a test need different y, or they cover each other.
    Ref<PushZoomButton> PutButton(const std::string& name, const std::string& settings = "", int y = 0) {
        auto button = Put<PushZoomButton>(R"({ "name": ")" + name + R"(", "from": "Push/Large", "rect": { "at": [0, )" +
                                          std::to_string(y) + R"(] }, "PushZoomButton": { )" + settings + " } }");
        button->onClickAction = Say(name + " click");
        button->onLongTapAction = Say(name + " long");
        button->onRepeatableTapAction = Say(name + " again");
        button->onButtonDownAction = Say(name + " down");
        button->onButtonUpAction = Say(name + " up");
        return button;
    }
    // What is heard in each of the next frames.
    std::string Frames(int count, float seconds) {
        std::string all;
        for (int i = 0; i < count; ++i) {
            Step(1, seconds);
            // Log empties what it returns, so each frame shows only its own words, and "-" if
            // there were none.
            all += (i > 0 ? " | " : "") + (log.empty() ? "-" : Log());
        }
        return all;
    }
};

TEST_F(Buttons, FireALongTapInTheFrameThatCompletesHalfASecond) {
    auto button = PutButton("A", R"("_enableLongTap": true, "_enableRepeatableTap": true)");
    Step();
    Press("A");
    EXPECT_EQ(Log(), "A down");
    // Four frames of 0.125 make the half second. The long tap also ends the press, so no repeat
    // follows, though repeats are enabled.
    EXPECT_EQ(Frames(7, 0.125f), "- | - | - | A long, A up | - | - | -");
    EXPECT_EQ(button->zoomTarget()->Scale(), Vector3(1, 1, 1)) << "let go of while the finger is still down";
    Release();
    EXPECT_EQ(Log(), "") << "no click";
    Tap("A");
    EXPECT_EQ(Log(), "A down, A up, A click");
}

TEST_F(Buttons, RepeatInWholeFramesAfterHalfASecond) {
    PutButton("A", R"("_enableRepeatableTap": true)");
    PutButton("B", "", 300);
    Step();
    Press("A");
    Log();
    // 0.1 seconds are two frames of a sixteenth; what is left over does not count for the next step.
    EXPECT_EQ(Frames(14, 0.0625f), "- | - | - | - | - | - | - | - | - | A again | - | A again | - | A again");
    MoveTo(ScreenPointOf("B"));
    EXPECT_EQ(Frames(3, 0.0625f), "A up | - | -") << "it rests while the pointer is elsewhere";
    MoveTo(ScreenPointOf("A"));
    // Coming back does not start another half second: the next repeat is due two frames after the
    // new "down".
    EXPECT_EQ(Frames(4, 0.0625f), "A down | - | A again | -");
    Release();
    EXPECT_EQ(Log(), "A up") << "no click";
}

TEST_F(Buttons, IgnoreWhatComesWithin80MillisecondsOfTheLastClickOfAny) {
    PutButton("A", "", 300);
    PutButton("B");
    PutButton("C", R"("_disableShortIntervalBlock": true)", -300);
    Step();
    struct Case {
        int framesBetween; // from the click to the next press, each a sixtieth
        const char* next;
        const char* heard;
    };
    // Four frames are 67 milliseconds and too early, five are 83 and late enough. C has the block
    // switched off and is heard after four.
    for (auto& [framesBetween, next, heard] :
        {Case{4, "B", ""}, {5, "B", "B down, B up, B click"}, {4, "C", "C down, C up, C click"},
            // Its first tap has left it ready: the release is a click, though the press was none.
            {4, "A", "A up, A click"}}) {
        // A second's rest, so that the clicks of the case before block nothing here.
        Step(60);
        Tap("A");
        EXPECT_EQ(Log(), "A down, A up, A click");
        Step(framesBetween - 1);
        Tap(next);
        EXPECT_EQ(Log(), heard) << framesBetween << " frames to " << next;
    }
}

TEST_F(Buttons, ClickOnlyWhereTheFingerIsLiftedOverThem) {
    PutButton("A");
    PutButton("B", "", 300);
    Step();
    Press("A");
    MoveTo(ScreenPointOf("B"));
    Release();
    // Leaving the button already tells "up", and the release over B is a click for neither.
    EXPECT_EQ(Log(), "A down, A up");
    Press("A");
    // Out and in again with the finger down: the button is pressed anew, and the release counts.
    for (auto* over : {"B", "A"}) {
        MoveTo(ScreenPointOf(over));
        Step();
    }
    Release();
    EXPECT_EQ(Log(), "A down, A up, A down, A up, A click");
}

TEST_F(Buttons, LetADragThroughToTheirList) {
    auto list = Put<ScrollView>(R"({ "name": "List", "from": "Control/List", "rect": { "size": [600, 600] } })");
    for (int i = 0; i < 12; ++i) PutButton("Row" + std::to_string(i))->Object()->SetParent(list->content, Keep::local);
    Step(2);
    // The drag scrolls the list down from 1, and the row it began on is let go of without a click.
    Drag("Row3", "Row1");
    EXPECT_EQ(Log(), "Row3 down, Row3 up");
    EXPECT_LT(list->VerticalPosition(), 1);
    // Back to the top, so that the row to tap is in its first place.
    list->SetVerticalPosition(1);
    Step(2);
    Tap("Row4");
    EXPECT_EQ(Log(), "Row4 down, Row4 up, Row4 click");
}

TEST_F(Buttons, AreDarkAndDeafWhileTheyAreOff) {
    auto button = PutButton("A", R"("_createDisableMask": true)");
    auto isDark = [&] { return button->Object()->Find("DisableMask")->IsActive(); };
    button->Enable(false);
    Step();
    EXPECT_TRUE(isDark()) << "also when it was off before it was seen";
    Tap("A");
    EXPECT_EQ(Log(), "");
    button->Enable(true);
    EXPECT_FALSE(isDark());
    // Switching off the control below the button darkens it too, from the next frame on.
    button->Object()->Get<Selectable>()->SetInteractable(false);
    Step();
    EXPECT_TRUE(isDark());
    button->SetEnable(true); // the control wins
    Step();
    EXPECT_FALSE(button->Enable());
    EXPECT_TRUE(isDark());
}

TEST_F(Buttons, AreLetGoOfWhenTheyGoOffUnderTheFinger) {
    auto button = PutButton("A", R"("_enableRepeatableTap": true)");
    button->onRepeatableTapAction = {button, [=] { button->Enable(false); }}; // there are no more of them
    // Two ways to go off: by the button's own first repeat, or by its object being switched off
    // and on while the finger rests on it.
    const std::function<void()> ends[] = {
        [] {}, [=] { button->Object()->SetActive(false), button->Object()->SetActive(true); }};
    for (auto& end : ends) {
        button->Enable(true);
        Step();
        Press("A");
        // Ten frames are enough to zoom but too few for a repeat. With the 40 after them it is
        // 0.83 seconds, and the repeat has come.
        Step(10);
        end();
        Step(40);
        EXPECT_EQ(button->zoomTarget()->Scale(), Vector3(1, 1, 1));
        Release();
        // Switched on again, so that the silence below is not just that of a button that is off.
        button->Enable(true);
        Log();
        // A button that still believed itself held would say "down" when the pointer comes back.
        MoveTo({10, 10});
        Step();
        MoveTo(ScreenPointOf("A"));
        Step();
        EXPECT_EQ(Log(), "") << "it is not held any more";
    }
}

TEST_F(Buttons, MoveWhatTheyAreToldTo) {
    auto wide = PutButton("A", R"("_xZoom": false, "_zoomScale": 1.5)");
    wide->Object()->SetScale({0.5f, 1, 1});
    auto slide = Put<PushSlideButton>(
        R"({ "name": "B", "from": "Button/Large", "rect": { "at": [0, 300] }, "EventTriggerWithoutDrag": {},
        "PushSlideButton": { "_slideTarget": "Text", "_slideVec": [-60, 4] } })");
    Step();
    Press("A");
    Step(10);
    // Without _xZoom the width keeps the 0.5 it was given, and only the height grows.
    EXPECT_EQ(wide->zoomTarget()->Scale(), Vector3(0.5f, 1.5f, 1));
    Release();
    Step(10);
    Press("B");
    Step(10);
    EXPECT_EQ(slide->Object()->Find("Text")->Position(), Vector3(-60, 4, 0));
    Release();
    Step(10);
    EXPECT_EQ(slide->Object()->Find("Text")->Position(), Vector3());
    // The 0.5 was set after the button was made, so it is not the size to come back to: x ends at
    // 1 as well.
    EXPECT_EQ(wide->zoomTarget()->Scale(), Vector3(1, 1, 1));
}

TEST_F(Buttons, ComeBackToTheSizeOfTheirTemplate) {
    const auto button = Put<PushZoomButton>(
        R"({ "name": "A", "from": "Push/Large", "rect": { "scale": 0.5 }, "PushZoomButton": { "_zoomScale": 1.5 } })");
    Step();
    Press("A");
    Step(10);
    // The zoom multiplies the scale from the template: 0.5 * 1.5.
    EXPECT_EQ(button->zoomTarget()->Scale().x, 0.75f);
    Release();
    Step(10);
    EXPECT_EQ(button->zoomTarget()->Scale().x, 0.5f);
}

TEST_F(Buttons, ShowOneDotForEachPage) {
    auto dots = Put<PageGuideGrid>(R"({ "from": "UI/PageGuide" })");
    auto shown = [&] {
        std::string all;
        for (size_t i = 0; i < dots->Object()->ChildCount(); ++i)
            all += dots->Object()->Child(i)->Name() == "Front" ? '#' : '.';
        return all;
    };
    struct Case {
        int page, pages;
        const char* dots;
    };
    // Pages count from 0. Even with no pages one dot stays. The same grid is used throughout, so
    // dots have to be added and taken away.
    for (auto& [page, pages, expected] :
        {Case{2, 5, "..#.."}, {4, 5, "....#"}, {0, 3, "#.."}, {1, 4, ".#.."}, {0, 0, "#"}}) {
        dots->SetPage(page, pages);
        EXPECT_EQ(shown(), expected);
    }
}

TEST_F(Buttons, OpenOneTabAtATime) {
    auto tabs = Put<TabBar>(R"({ "name": "Tabs", "rect": { "size": [600, 66] }, "HorizontalLayout": {}, "TabBar": {},
        "children": [ { "name": "A", "from": "Push/Tab" }, { "name": "B", "from": "Push/Tab",
            "children": [ { "name": "Face", "children": [ { "name": "Badge", "active": true } ] } ] } ] })");
    const auto list = Put<ScrollView>(R"({ "from": "Control/List", "rect": { "at": [0, -300] }, "children": [
        { "name": "View", "children": [ { "name": "Content", "children": [ { "name": "Row", "rect": { "size": [600, 900] } } ] } ] } ] })");
    auto isOn = [&](const char* tab) { return tabs->Object()->Find(tab)->Find("Face")->Get<Toggle>()->IsOn(); };
    // Adds the bare number without the commas of Say, so three changes read as "212".
    tabs->onChange = {this, [this](int tab) { log += std::to_string(tab); }};
    // Tabs count from 1, so this opens B, and it is told like a tap.
    tabs->Open(2);
    Step();
    for (const char* tap : {"A", "A", "B"}) {
        const bool isOpen = isOn(tap);
        // At the lower end, so that a jump to the beginning can be seen. The list is no child of
        // the tabs and is moved all the same.
        list->SetVerticalPosition(0);
        Tap(tap);
        Step(10);
        EXPECT_EQ(list->VerticalPosition(), isOpen ? 0 : 1) << "what a tab brings is seen from its beginning";
        EXPECT_EQ(isOn("A"), std::string_view(tap) == "A");
        EXPECT_EQ(isOn("B"), std::string_view(tap) == "B");
    }
    // 2 from Open, 1 from the first tap on A, nothing from the second, 2 from B.
    EXPECT_EQ(Log(), "212") << "the open one has nothing new";

    Tap("A");
    Step(10);
    // The badge lies inside B's face, so the tap has to pass from it to the tab.
    Tap("Badge");
    EXPECT_EQ(Log(), "12");
    EXPECT_TRUE(isOn("B") && !isOn("A")) << "whoever taps the number of new things opens the tab";
}
