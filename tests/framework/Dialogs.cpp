// The stack of dialogs.
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "framework/dialog/DialogHideOnTouch.h"
#include "framework/dialog/DialogHideTimer.h"
#include "framework/dialog/DialogParent.h"
#include "harness/TestGame.h"

using namespace Kesh;

namespace {
// Global, because each Ear writes here without knowing the fixture. SetUp empties it before each
// test.
std::string heard;

// Hears what a dialog tells its components.
struct Ear : Component {
    MESSAGES(Component, OnDialogAdded, OnDialogShowAnimationStart, OnDialogShowAnimationEnd, OnDialogHideAnimationStart,
        OnDialogHideAnimationEnd, OnDialogRemoved)
    void Note(std::string what) { heard += Object()->Name() + what + " "; }
    // A "?" in the log would mean that a component was told about a dialog other than its own.
    void OnDialogAdded(Ref<SceneObject> dialog) { Note(dialog == Object() ? "+" : "?"); }
    void OnDialogShowAnimationStart() { Note("<"); }
    void OnDialogShowAnimationEnd() { Note("!"); }
    void OnDialogHideAnimationStart() { Note(">"); }
    void OnDialogHideAnimationEnd() { Note("."); }
    void OnDialogRemoved() { Note("-"); }
};
CLASS(Ear)

struct Dialogs : TestGame {
    Ref<DialogParent> stack = MakeStack();
    void SetUp() override { heard.clear(); }

    // A second stack can be made the same way, which the test of moving dialogs between stacks
    // needs.
    static Ref<DialogParent> MakeStack() {
        auto object = SceneObject::Make("Stack");
        object->Add<Canvas>();
        return object->Add<DialogParent>();
    }
    static Ref<Dialog> Make(std::string name) {
        auto object = SceneObject::Make(name);
        object->Add<Image>();
        object->SetSize({200, 100});
        object->Add<CanvasGroup>();
        object->Add<Ear>();
        return object->Add<Dialog>();
    }
    // Takes the text and leaves it empty, so each check sees just what was added since the one
    // before.
    static std::string Heard() { return std::exchange(heard, {}); }
    // Lists the children in order and marks the inactive ones with "(off)", so one string checks
    // both order and state.
    static std::string Children(const Ref<SceneObject>& object) {
        std::string names;
        for (size_t i = 0; i < object->ChildCount(); ++i)
            if (auto child = object->Child(i)) names += child->Name() + (child->IsActiveSelf() ? " " : "(off) ");
        return names;
    }
};
} // namespace

TEST_F(Dialogs, LieOverOneAnother) {
    auto first = Make("a"), second = Make("b");
    first->Show(stack);
    // Set before Show, so this dialog's container holds nothing but the dialog itself.
    second->backgroundGrayOut = second->foregroundGrayOutInAnimation = false;
    second->Show(stack);
    // Adding and the start of the animation are both told inside the call to Show, before any
    // step.
    EXPECT_EQ(Heard(), "a+ a< b+ b< ");
    EXPECT_EQ(stack->GetAt(1), second);
    EXPECT_EQ(Children(stack->Object()), "DialogContainer DialogContainer ");
    // The children lie in this order: the background under the dialog, and over it the cover that
    // stays while it is animated.
    EXPECT_EQ(Children(first->Object()->Parent()), "GrayOutBG a GrayOutFGInAnimation ");
    EXPECT_EQ(Children(second->Object()->Parent()), "b ");
    Step(15);
    EXPECT_EQ(Heard(), "a! b! ");
    // After the animation the front cover is switched off but kept.
    EXPECT_EQ(Children(first->Object()->Parent()), "GrayOutBG a GrayOutFGInAnimation(off) ");

    first->HideAndDestroy();
    // The second request must change nothing: the log below holds a single start, end and removal.
    first->HideAndDestroy(); // asked twice
    Step(15);
    EXPECT_EQ(Heard(), "a> a. a- ");
    // A Ref turns false once its object is destroyed.
    EXPECT_FALSE(first);
    EXPECT_EQ(stack->dialogCount(), 1);

    // One that is only hidden can come again.
    second->Hide(false);
    Step(15);
    // A hidden dialog leaves its container but lives on with alpha 0, so the next Show can put it
    // into the stack again.
    EXPECT_EQ(second->Object()->Parent(), nullptr);
    EXPECT_EQ(second->showHideAnim()->alpha(), 0);
    second->Show(stack);
    Step(15);
    EXPECT_EQ(second->showHideAnim()->alpha(), 1);
    EXPECT_EQ(Heard(), "b> b. b- b+ b< b! ");
}

TEST_F(Dialogs, ChangeTheirStack) {
    auto other = MakeStack();
    std::vector<Ref<Dialog>> dialogs{Make("a"), Make("b"), Make("c")};
    for (auto& dialog : dialogs) stack->AddDialog(dialog);
    // When this is called the dialog is already out: the count has gone down and its dialogParent
    // is empty.
    stack->onDialogRemoved += [&](Ref<DialogParent> from, Ref<Dialog> dialog) {
        heard += std::to_string(from->dialogCount()) + " ";
        EXPECT_EQ(dialog->dialogParent, nullptr);
    };
    Heard();
    // Adding a dialog to another stack first takes it out of its old one. That is why "b-" and the
    // count of 2 come before "b+".
    other->AddDialog(dialogs[1]);
    EXPECT_EQ(Heard(), "b- 2 b+ ");
    // The dialogs go from first to last, each with its own message and a count that is already
    // lowered.
    stack->Clear();
    EXPECT_EQ(Heard(), "a- 1 c- 0 ");
    // Removing a dialog that the stack doesn't hold is reported as an error, and the dialog can
    // still be added elsewhere afterwards.
    Expect("ダイアログ dialog:a は管理されていません。");
    stack->RemoveDialog(dialogs[0]);
    other->AddDialog(dialogs[0]);
    dialogs[0]->Object()->Destroy(); // behind the stack's back
    Step();
    // The stack may still hold an entry for the destroyed dialog, and clearing has to cope with
    // that.
    other->Clear();
    EXPECT_EQ(other->dialogCount(), 0);
}

TEST_F(Dialogs, CloseWithATouchAnywhere) {
    auto dialog = Make("a");
    dialog->Object()->Add<DialogHideOnTouch>();
    dialog->foregroundGrayOutInAnimation = false;
    dialog->Show(stack);
    Step(2);
    MoveTo({10, 10});
    // One press, held for a step and then released. The caller's next steps let the release take
    // effect.
    auto touch = [&] {
        Send(PointerInput{PointerInput::Phase::down, PointerInput::mouse, {10, 10}});
        Step();
        Release();
    };
    touch(); // too early
    Step(15);
    // The touch during the show animation was ignored and not saved for later, as no hiding has
    // begun.
    EXPECT_EQ(Heard(), "a+ a< a! ");
    touch();
    Step(15);
    EXPECT_EQ(Heard(), "a> a. a- ");
    EXPECT_FALSE(dialog);
}

TEST_F(Dialogs, CloseAfterAWhile) {
    auto dialog = Make("a");
    // With this off the timer hides the dialog without destroying it, so the Ref is still valid at
    // the end.
    dialog->Object()->Add<DialogHideTimer>()->hideAndDestroy = false;
    dialog->Show(stack);
    // 15 steps show the dialog and 175 more, about 2.9 s, pass without hiding.
    Step(15 + 175);
    EXPECT_EQ(Heard(), "a+ a< a! ");
    // These 25 steps cover both the end of the waiting time and the whole hide animation.
    Step(25);
    EXPECT_EQ(Heard(), "a> a. a- ");
    EXPECT_TRUE(dialog);
}
