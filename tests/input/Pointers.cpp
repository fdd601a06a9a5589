// Who hears of a pointer, and in which order.
#include "Fixture.h"

#include "engine/input/DragThreshold.h"
#include "engine/input/EventTrigger.h"

// Overrides a handler so that it notes the object's name and the word. The listeners write to the
// same log, which makes the order among several objects testable.
#define HEARS(method, word)                     \
    void method(const PointerEvent&) override { \
        InputTest::Say(*this, word);            \
    }
#define HEARS_PRESSES              \
    HEARS(OnPointerEnter, "enter") \
    HEARS(OnPointerExit, "exit")   \
    HEARS(OnPointerDown, "down")   \
    HEARS(OnPointerUp, "up")       \
    HEARS(OnPointerClick, "click")
#define HEARS_DRAGS             \
    HEARS(OnBeginDrag, "begin") \
    HEARS(OnDrag, "drag")       \
    HEARS(OnEndDrag, "end")

namespace Ears {
class Button : public Component, public HoverHandler, public PressHandler {
public:
    HEARS_PRESSES
};
class List : public Component, public DragHandler, public ScrollHandler {
public:
    HEARS_DRAGS
    bool OnScroll(const PointerEvent& event) override {
        InputTest::Say(*this, "scroll " + std::to_string(int(event.scroll.y)));
        return true;
    }
};
class Slot : public Component, public HoverHandler, public PressHandler, public DragHandler, public DropHandler {
public:
    HEARS_PRESSES
    HEARS_DRAGS
    void OnDrop(const PointerEvent& event) override { InputTest::Say(*this, "drop of " + event.dragged->Name()); }
};
class Selected : public Component, public PressHandler, public SelectHandler {
public:
    HEARS(OnPointerDown, "down")
    HEARS(OnSelect, "select")
    HEARS(OnDeselect, "deselect")
    HEARS(OnUpdateSelected, "update")
};
class Tapped : public Component, public PressHandler {
public:
    HEARS(OnPointerDown, "down")
};
class BadButton : public Component, public PressHandler {
public:
    // Fails between the press and the click, to show that the click still arrives.
    void OnPointerUp(const PointerEvent&) override { throw FatalError("bad"); }
    HEARS(OnPointerClick, "click")
};
// Passes drags on to the list around it, where EventTrigger keeps them; PassThroughTriggers
// compares the two.
class TriggerInList : public EventTriggerBase {};
CLASS(TriggerInList)
CLASS(Button)
CLASS(List)
CLASS(Slot)
CLASS(Selected)
CLASS(Tapped)
CLASS(BadButton)
} // namespace Ears
using namespace Ears;

struct Pointers : InputTest {
    struct Case {
        const char* what;
        std::vector<RawInput> inputs; // one a frame
        const char* heard;
    };
    void Try(const std::vector<Case>& cases) {
        for (auto& [what, inputs, heard] : cases) {
            for (auto& input : inputs) Frame({input});
            EXPECT_EQ(Log(), heard) << what;
            // Forgets the pointers without a word: after the mouse click the button has heard no
            // exit, yet the next case begins with its enter again.
            Input::Reset();
        }
    }
};

TEST_F(Pointers, HearInOrder) {
    Put<Ears::Button>("button", {0, 0, 100, 100});
    auto list = Put<List>("list", {200, 0, 200, 400})->Object();
    Put<Ears::Button>("row", {0, 0, 200, 100}, list);
    Put<Slot>("a", {500, 0, 100, 100});
    Put<Slot>("b", {500, 200, 100, 100});
    // A finger leaves with its release and so brings an exit, while the mouse stays over the
    // button. A drag begins 10 pixels from the press: at 59 the row still gets its click, at 60
    // the list takes over, and the row hears an up but no click. On one object that handles both
    // presses and drags, the click comes all the same.
    Try({
        {"click with the mouse", {Move(50, 50), Down(50, 50), Up(50, 50)},
            "button enter, button down, button up, button click"},
        {"tap", {Down(50, 50, 1), Up(50, 50, 1)}, "button enter, button down, button up, button click, button exit"},
        {"left before the release", {Down(50, 50, 1), Move(150, 50, 1), Up(150, 50, 1)},
            "button enter, button down, button exit, button up"},
        {"left and come back", {Down(50, 50, 1), Move(150, 50, 1), Move(60, 50, 1), Up(60, 50, 1)},
            "button enter, button down, button exit, button enter, button up, button click, button exit"},
        {"taken away by the system", {Down(50, 50, 1), Cancel(50, 50, 1)},
            "button enter, button down, button exit, button up"},
        {"another window comes to the front", {Down(50, 50), FocusInput{false}, Up(50, 50)},
            "button enter, button down, button exit, button up, button enter"},
        {"a row moved less than the threshold", {Down(250, 50, 1), Move(250, 59, 1), Up(250, 59, 1)},
            "row enter, row down, row up, row click, row exit"},
        {"a row moved so far that the list takes it",
            {Down(250, 50, 1), Move(250, 60, 1), Move(250, 70, 1), Up(250, 70, 1)},
            "row enter, row down, list begin, row up, list drag, list drag, list end, row exit"},
        {"a drag on one object still clicks", {Down(550, 10, 1), Move(550, 50, 1), Up(550, 50, 1)},
            "a enter, a down, a begin, a drag, a up, a click, a drop of a, a end, a exit"},
        {"from one slot to another", {Down(550, 50, 1), Move(550, 250, 1), Up(550, 250, 1)},
            "a enter, a down, a exit, b enter, a begin, a drag, a up, b drop of a, a end, b exit"},
        {"a drag taken away by the system", {Down(550, 50, 1), Move(550, 250, 1), Cancel(550, 250, 1)},
            "a enter, a down, a exit, b enter, a begin, a drag, b exit, a up, a end"},
        {"the wheel over a row", {WheelInput{{250, 50}, {0, -3}}}, "row enter, list scroll -3"},
        {"a second finger", {Down(50, 50, 1), Down(550, 50, 2), Up(550, 50, 2), Up(50, 50, 1)},
            "button enter, button down, button up, button click, button exit"},
    });
    // Until here a second finger went unheard, as the last case shows; now each finger has its own
    // press.
    Input::SetMultiTouch(true);
    for (auto& input : {Down(50, 50, 1), Down(550, 50, 2), Up(50, 50, 1), Up(550, 50, 2)}) Frame({input});
    EXPECT_EQ(Log(), "button enter, button down, a enter, a down, button up, button click, button exit, "
                     "a up, a click, a exit");
}

TEST_F(Pointers, StartADragAtTheThresholdOfTheScreen) {
    Put<Slot>("a", {0, 0, 700, 100});
    auto threshold = screen->Add<DragThreshold>();
    threshold->pixels = 30;
    // 29 pixels are too few and 30 are enough. A single drag in the log proves that the drag began
    // with the last move and not one earlier.
    for (auto& input : {Down(50, 50), Move(79, 50), Move(80, 50)}) Frame({input});
    EXPECT_EQ(Log(), "a enter, a down, a begin, a drag");
    Input::Reset();
    threshold->Destroy();
    Step();
    for (auto& input : {Down(50, 50), Move(59, 50), Move(60, 50)}) Frame({input});
    EXPECT_EQ(Log(), "a enter, a down, a begin, a drag");
}

TEST_F(Pointers, ReachTheFrontMostThatTakesTouches) {
    auto below = Put<Ears::Button>("below", {0, 0, 200, 200});
    auto above = Put<Ears::Button>("above", {100, 0, 200, 200});
    auto inside = Put<Ears::Button>("inside", {0, 0, 50, 50}, above->Object())->Object();
    auto at = [](float x, float y) {
        auto found = Input::ObjectAt({x, y});
        return found ? found->Name() : "";
    };
    EXPECT_EQ(at(50, 50), "below");
    EXPECT_EQ(at(160, 60), "above");
    EXPECT_EQ(at(110, 10), "inside");
    // The right edge no longer belongs to an object: above reaches from 100 to 300.
    EXPECT_EQ(at(300, 10), "");
    above->Object()->GetGraphic()->color = Color{1, 1, 1, 0}; // still in the way
    EXPECT_EQ(at(160, 60), "above");
    above->Object()->GetGraphic()->takesTouches = false;
    EXPECT_EQ(at(160, 60), "below");
    // The child grows with its parent: twice as large, inside covers 100 to 200 across and 0 to
    // 100 up.
    above->Object()->SetScale({2, 2, 1});
    EXPECT_EQ(at(190, 90), "inside");
    above->Object()->SetAngles({0, 0, 90}); // about its lower left corner
    // The quarter turn takes inside from the right of x 100 to its left: it now covers 0 to 100
    // across, so 10, 90 hits it.
    EXPECT_EQ(at(10, 90), "inside");
    inside->SetActive(false);
    EXPECT_EQ(at(10, 90), "below");
    below->Object()->SetScale({0, 1, 1});
    EXPECT_EQ(at(10, 90), "");
}

TEST_F(Pointers, SelectWhatIsPressed) {
    Put<Selected>("first", {0, 0, 100, 100});
    Put<Selected>("second", {200, 0, 100, 100});
    Frame({Down(50, 50), Up(50, 50)}); // the release waits for the next frame
    EXPECT_EQ(Log(), "first select, first down");
    EXPECT_TRUE(Input::IsPointerDown());
    Frame();
    EXPECT_FALSE(Input::IsPointerDown());
    EXPECT_EQ(Log(), "first update");
    // The selected object hears its update before the input of the frame, therefore first is
    // updated once more before it loses the selection.
    Frame({Down(250, 50)});
    EXPECT_EQ(Log(), "first update, first deselect, second select, second down");
    // A release before a press need not wait, both are handled in this frame. Nothing lies at 600,
    // so the press only takes the selection away.
    Frame({Up(250, 50), Down(600, 50)});
    EXPECT_EQ(Log(), "second update, second deselect");
    EXPECT_FALSE(Input::Selected());
}

// The next screen has something in the place of the last press.
TEST_F(Pointers, HearNobodyWhoCannotHaveSeenTheNextScreen) {
    Put<Tapped>("old", {0, 0, 720, 100});
    auto top = std::make_unique<SceneObject>("next");
    // Taken before the move below, which leaves top empty.
    const Ref<SceneObject> next = top.get();
    Scenes::Open(std::move(top), Scenes::Current() + 1, false);
    next->Add<Canvas>();
    Put<Tapped>("new", {0, 0, 720, 100}, next);
    // Which presses are heard depends on the frames shown since LookAgain. In the second case they
    // fall in frames 5, 17, 29 and 35, and only the last two are heard. 60 still counts as the
    // place of the last press at 50; 250 does not, and there even frame 5 is heard.
    const std::tuple<const char*, std::vector<float>, float, const char*> cases[] = {
        {"who taps on", {0.1f, 0.1f, 0.1f}, 50, ""},
        {"who taps on and sees it at last", {0.1f, 0.2f, 0.2f, 0.1f}, 60, "new down, new down"},
        {"who has looked first", {0.5f}, 50, "new down"},
        {"who taps elsewhere", {0.1f, 0.1f}, 250, "new down, new down"},
    };
    for (auto& [who, pauses, x, heard] : cases) {
        // Hidden, so that the taps at 50 go to old; shown again, it lies in the same place.
        next->SetActive(false);
        for (auto& input : {Down(50, 50, 1), Up(50, 50, 1)}) Frame({input});
        next->SetActive(true);
        Input::LookAgain();
        Log();
        for (const float pause : pauses) {
            // A whole second passes on the clock, yet the first case hears nothing: leaps are not
            // looking time.
            Clock::Skip(1); // nothing is shown meanwhile
            // Starts at 2 because the press and the release are two of the frames: a pause of 0.1
            // makes 6, of which 4 are empty.
            for (int frame = 2; frame < std::lround(pause * 60); ++frame) Frame();
            for (auto& input : {Down(x, 50, 1), Up(x, 50, 1)}) Frame({input});
        }
        EXPECT_EQ(Log(), heard) << who;
    }
    next->Destroy();
}

TEST_F(Pointers, PassThroughTriggers) {
    auto list = Put<List>("list", {0, 0, 100, 300})->Object();
    auto inList = Put<TriggerInList>("through", {0, 0, 100, 100}, list);
    auto plain = Put<EventTrigger>("taking", {0, 100, 100, 100}, list);
    for (Ref<EventTriggerBase> trigger : {Ref<EventTriggerBase>(inList), Ref<EventTriggerBase>(plain)}) {
        auto add = [trigger](PointerEventType type, const char* word) {
            trigger->Add(type, {holdsAll, [trigger, word](const PointerEvent&) { Say(*trigger, word); }});
        };
        add(PointerEventType::click, "click");
        add(PointerEventType::up, "up");
        add(PointerEventType::beginDrag, "begin");
        // Adds an entry while a click is being sent. The word late never shows, as the new entry
        // is not called for that click, but "click again", added after this one, still is.
        trigger->Add(
            PointerEventType::click, {holdsAll, [add](const PointerEvent&) { add(PointerEventType::click, "late"); }});
        add(PointerEventType::click, "click again");
    }
    // Both triggers have an entry for the start of a drag, but only taking gets it; the list hears
    // the other drag. The scroll has no entry and passes through taking.
    Try({
        {"a press in a list", {Down(50, 50), Up(50, 50)}, "through up, through click, through click again"},
        {"a drag through it", {Down(50, 50), Move(50, 70), Up(50, 70)}, "list begin, through up, list drag, list end"},
        {"a drag that it takes", {Down(50, 150), Move(50, 170), Up(50, 170)},
            "taking begin, taking up, taking click, taking click again"},
        {"the wheel, which no entry asks for", {WheelInput{{50, 150}, {0, 1}}}, "list scroll 1"},
    });
}

TEST_F(Pointers, BearHandlersThatFailOrDestroy) {
    Put<BadButton>("bad", {0, 0, 100, 100});
    for (auto& input : {Down(50, 50), Up(50, 50)}) Frame({input});
    EXPECT_EQ(Log(), "bad click");
    EXPECT_EQ(Errors(), std::vector<std::string>{"bad"});

    auto a = Put<Slot>("a", {0, 0, 100, 100});
    for (auto& input : {Down(50, 50), Move(80, 50)}) Frame({input});
    Log();
    // Destroyed in the middle of its drag, it hears no more drag, up or end.
    a->Object()->Destroy();
    for (auto& input : {Move(90, 50), Up(90, 50)}) Frame({input});
    EXPECT_EQ(Log(), "");
}

TEST_F(Pointers, TellWhetherSomethingInAListIsPressed) {
    const auto list = Put<List>("list", {0, 0, 100, 100})->Object();
    Put<Button>("button", {0, 0, 100, 40}, list);
    for (const float y : {20.f, 70.f}) { // the button, and the list beside it
        Frame({Down(50, y)});
        // A press on a child counts for the list. At 70 the list itself lies under the pointer,
        // but it handles only drags and scrolls, so nothing is pressed.
        EXPECT_EQ(Input::IsPressed(*list), y == 20);
        Frame({Up(50, y)});
        EXPECT_FALSE(Input::IsPressed(*list));
    }
}

TEST_F(Pointers, CanBeAskedFor) {
    EXPECT_FALSE(Input::HasTouch());
    Frame({Down(10, 20, 1)});
    EXPECT_TRUE(Input::HasTouch());
    EXPECT_TRUE(Input::IsPointerDown());
    EXPECT_EQ(Input::PointerPosition(), (Vector2{10, 20}));
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, Touch::Phase::began);
    Frame();
    EXPECT_EQ(Input::Touches()[0].phase, Touch::Phase::held);
    Frame({Up(12, 20, 1)});
    // A touch that ends stays in the list for this frame, with its last phase, and is gone in the
    // next.
    EXPECT_EQ(Input::Touches()[0].phase, Touch::Phase::ended);
    Frame({KeyInput{"Escape"}, KeyInput{"Escape", true, true}});
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_TRUE(Input::IsBackKeyPressed());
    Frame({KeyInput{"Escape", true, true}});
    EXPECT_FALSE(Input::IsBackKeyPressed());
    // While a text is edited, Escape does not count as the back key. The place is static and must
    // be reset for the tests that follow.
    TextEditing::place = Rect();
    Frame({KeyInput{"Escape"}});
    TextEditing::place.reset();
    EXPECT_FALSE(Input::IsBackKeyPressed());
}
