// Windows that grow out of a point, and what they answer.
#include "Fixture.h"

#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/input/Send.h"
#include "engine/motion/Tween.h"
#include "engine/store/StoreQuestion.h"
#include "engine/ui/Selectable.h"
#include "framework/sound/SoundUtil.h"
#include "home/rewards/PresentBox.h"
#include "shop/billing/stub/StubPurchaseDialog.h"
#include "ui/dialog/CommonDialogBase.h"
#include "ui/dialog/CommonInputDialog.h"
#include "ui/dialog/MenuDialog.h"
#include "ui/dialog/MessageDialog.h"
#include "ui/sound/SoundUISE.h"

using namespace Game;
using namespace Kesh::Billing;

// The tests open dialogs, tap their buttons and close them, and check when they answer, what they
// cover and where they stand. A window is made on the shared screen, opened with a point to grow
// from and a callback, and moved on by Step. Growing and shrinking take frames, so many
// expectations come in pairs, one during the movement and one after it. Answers are appended to
// one text, so that a second answer or a missing one shows; unlike the log, that text is emptied
// only where a test does it itself.
struct Windows : WidgetTest {
    std::string answer;
    Action<bool> Answer() {
        return {this, [this](bool yes) { answer += yes ? "yes " : "no "; }};
    }
    Ref<CommonConfirmDialog> MakeNotice() {
        auto notice = MessageDialog::MakeDialog2(screen);
        notice->SetConfirmDialog("売却", "この契約者を売却しますか？");
        return notice;
    }
    // The size of the first picture steers the loops, so the second must be at least as large.
    // Here both are shots of the same screen.
    static bool Looks(const Picture& a, const Picture& b) {
        for (int y = 0; y < a.Height(); ++y)
            if (!std::equal(a.Row(y), a.Row(y) + a.Width(), b.Row(y))) return false;
        return true;
    }
    // Needs LoadSe first, because only then does the id have a clip to look for.
    static bool IsHeard(const char* id) { return Kesh::SoundUtil::IsPlayingAudioClip(SoundUISE::Get()->GetSe(id)); }
};

TEST_F(Windows, AreNotSeenBeforeTheyGrow) {
    Put(R"({ "from": "Back/Night" })");
    Step(2);
    auto before = Shot();
    // Made when this frame's new objects have begun already: it is drawn once before it begins.
    Tween::Delay(screen, 0, {this, [this] { MakeNotice()->OpenWindow({100, 200}, Answer()); }});
    Step();
    // Without this the next line could pass because no window was made at all.
    ASSERT_TRUE(Scenes::Find("TitleCommonConfirmDialog/Window"));
    EXPECT_TRUE(Looks(before, Shot()));
    auto window = Find("TitleCommonConfirmDialog/Window");
    Step();
    EXPECT_EQ(Vector2(window->WorldPosition()), Vector2(100, 200)) << "grows out of the point";
    // By now it has moved from the point to the middle and reached its full size.
    Step(12);
    EXPECT_EQ(Vector2(window->WorldPosition()), Vector2(0, 0));
    EXPECT_EQ(window->Scale(), Vector3(1, 1, 1));
    EXPECT_FALSE(Looks(before, Shot()));
}

TEST_F(Windows, AnswerOnceWhenTheyHaveShrunk) {
    SoundUISE::Get()->LoadSe(nullptr);
    for (auto* button : {"Yes", "No"}) {
        auto notice = MakeNotice();
        notice->OpenWindow({300, 0}, Answer());
        Step(20);
        EXPECT_TRUE(IsHeard("ID_SE_004"));
        Tap(button);
        EXPECT_TRUE(IsHeard(*button == 'Y' ? "ID_SE_001" : "ID_SE_002"));
        Step(5);
        Tap("Window"); // it takes no more taps
        // Five frames after the tap the window still shrinks. The answer is held back until it has
        // gone, and the second tap neither hastens nor changes it.
        EXPECT_EQ(answer, "");
        Step(6);
        // The exchange empties the text, so the round with No doesn't find the answer of Yes.
        EXPECT_EQ(std::exchange(answer, ""), *button == 'Y' ? "yes " : "no ");
        // The reference turns empty when its object is destroyed, which this window does by itself
        // after its answer.
        EXPECT_FALSE(notice);
        Step(10);
    }
}

TEST_F(Windows, CanBeOpenedAgainWhenTheyAreKept) {
    // It starts hidden, so OpenWindow has to show it. Closing hides it again instead of destroying
    // it, and the second round uses the same object.
    const auto box = Put<PresentBox>(R"({ "from": "UI/Dialog/Window", "active": false,
        "PresentBox": { "_touchBlocker": "TouchBlocker", "_dialogWindowTf": "Window", "_buttonClose": "Window/Close" },
        "children": [ { "name": "Window", "children": [ { "from": "Window/Close" } ] } ] })");
    for (int i = 0; i < 2; ++i) {
        box->OpenWindow({300, 0}, Say("closed"));
        Step(26); // he sees it
        Tap("Close");
        Step(20);
        EXPECT_EQ(Log(), "closed");
        EXPECT_FALSE(box->Object()->IsActive());
    }
}

TEST_F(Windows, LetNoOtherTapThrough) {
    // At 560 from the middle, on a screen that reaches to 640, the button lies near the edge and
    // not under the notice. What keeps the tap from it is the blocker.
    Put<PushZoomButton>(R"({ "name": "Behind", "from": "Push/Large", "rect": { "at": [0, 560] } })")->onClickAction =
        Say("behind");
    MakeNotice()->OpenWindow({}, Answer());
    Step(20);
    Tap("Behind");
    Tap("Yes");
    Tap("No");
    Tap("Behind");
    Step(30);
    // Of the four taps only Yes counts: the first falls on the blocker, and the last two come
    // while the window shrinks.
    EXPECT_EQ(answer, "yes ");
    EXPECT_EQ(Log(), "");
    // With the window gone the same tap arrives, so the silence before came from the window and
    // not from the button.
    Tap("Behind");
    EXPECT_EQ(Log(), "behind");
}

TEST_F(Windows, LieOverEachOther) {
    auto lower = MakeNotice(), upper = MakeNotice();
    // Both are made with the same name, and the paths below have to tell them apart.
    lower->Object()->SetName("Lower");
    upper->Object()->SetName("Upper");
    upper->SetConfirmDialog("売却", "1\n2\n3\n4\n5\n6"); // higher than the lower one
    lower->SetNoButtonEnable(false);
    lower->OpenWindow({}, Answer());
    upper->OpenWindow({}, Answer());
    Step(20);
    Tap("Lower/Window/Buttons/Yes"); // the text of the upper one lies over that button
    Step(20);
    EXPECT_EQ(answer, "");
    Tap("Upper/Window/Buttons/No");
    Step(20);
    EXPECT_EQ(answer, "no ");
    Tap("Lower/Window/Buttons/Yes");
    Step(20);
    EXPECT_EQ(answer, "no yes ");
    // Each window has taken its blocker with it; one left behind would go on swallowing taps.
    EXPECT_FALSE(Scenes::Find("TouchBlocker"));
}

TEST_F(Windows, DoOnlyWhatWasAskedLastBeforeTheyBegin) {
    auto notice = MakeNotice();
    notice->OpenWindow({}, Answer());
    // Opened and closed within one frame, the window has not begun yet. It still has to give the
    // answer of the close, once, and then go.
    notice->CloseWindow(true);
    Step(20);
    EXPECT_EQ(answer, "yes ");
    EXPECT_FALSE(notice);
}

TEST_F(Windows, GoAwayAlsoWhenTheirAnswerFails) {
    auto notice = MakeNotice();
    // The error is thrown when the window has shrunk and gives its answer. The window must still
    // be destroyed, and the error must be reported exactly once.
    notice->OpenWindow({}, [](bool) { throw FatalError("no such unit"); });
    Step(20);
    notice->CloseWindow(true);
    Step(20);
    EXPECT_FALSE(notice);
    EXPECT_EQ(Reports(), std::vector<std::string>{"no such unit"});
}

TEST_F(Windows, CanBeKeptForTheNextTime) {
    auto kept = Put<CommonDialogBase>(
        R"({ "from": "UI/Dialog/Window", "active": false, "CommonDialogBase": { "_touchBlocker": "TouchBlocker", "_dialogWindowTf": "Window",
        "_scrollRectList": ["Window/Content/List"] }, "children": [ { "name": "Window", "children": [ { "name": "Content", "children": [ { "from": "Control/List" } ] } ] } ] })");
    auto list = kept->Object()->GetBelow<ScrollView>(true);
    // The same list is already named by its path in _scrollRectList. Being entered in both ways
    // must not keep it from resting and waking with the window.
    kept->AddScrollRect(list);
    for (int time = 0; time < 2; ++time) {
        kept->OpenWindow({}, Answer());
        Step(6);
        EXPECT_FALSE(list->IsEnabled()) << "a list rests while its window grows";
        Step(12);
        EXPECT_TRUE(list->IsEnabled());
        kept->CloseWindow(true);
        Step(14);
        // Unlike the present box, this dialog stays active when closed; only its window shrinks to
        // nothing, ready to grow again.
        EXPECT_TRUE(kept->Object()->IsActive());
        EXPECT_EQ(kept->Object()->Find("Window")->Scale(), Vector3());
        EXPECT_FALSE(kept->Object()->Find("TouchableObject"));
    }
    EXPECT_EQ(answer, "yes yes ");
}

TEST_F(Windows, TakeTapsWhenTheyAreOpenedAgainWhileTheyClose) {
    auto notice = MakeNotice();
    notice->OpenWindow({}, Answer());
    Step(20);
    notice->CloseWindow(false);
    Step(5);
    // The close is overtaken halfway. Its "no" must never come and the window must not be
    // destroyed at its end, so the tap on Yes gives the only answer.
    notice->OpenWindow({}, Answer());
    Step(20);
    Tap("Yes");
    Step(20);
    EXPECT_EQ(answer, "yes ");
}

TEST_F(Windows, TakeTextsUpToTheirLimit) {
    auto dialog = Put<CommonInputDialog>(R"({ "from": "UI/Dialog/CommonInputDialog" })");
    dialog->SetInputDialog("名前", std::nullopt, "翠", "名前を入力", 8);
    dialog->SetInputFieldLimitter(6); // the last one counts, and cuts once
    std::string typed;
    dialog->OpenWindow({}, {this, [&](bool yes, std::string text) { typed = (yes ? "yes " : "no ") + text; }});
    Step(20);
    Tap("Field");
    // The flag and the cup are dropped, the coloured heart becomes the plain one, and the e keeps
    // its combining accent.
    Type("翠の旅人🏳️‍🌈たちの❤️夜明け☕e\u0301");
    auto field = Find("Field")->Get<InputField>();
    EXPECT_EQ(field->text, "翠の旅人たちの♥夜明けe\u0301")
        << "in place of what stood there; nothing is cut while it is typed";
    Tap("No");
    // The cut comes when the field is left. Six characters remain; with the 8 given first, the
    // text would have gone on to the heart. The answer carries the text also when it is no.
    EXPECT_EQ(field->text, "翠の旅人たち");
    Step(20);
    EXPECT_EQ(typed, "no 翠の旅人たち");
}

TEST_F(Windows, AreAsHighAsTheTextThatTheyLetScroll) {
    for (int lines : {1, 5, 30}) {
        auto dialog = Put<CommonConfirmDialog>(R"({ "from": "UI/Dialog/CommonScrollConfirmDialog" })");
        std::string text;
        for (int i = 0; i < lines; ++i) text += "魔宝珠 5個\n";
        dialog->SetScrollText(text);
        dialog->OpenWindow({}, nullptr);
        Step(20);
        EXPECT_EQ(bool(Scenes::Find("List/Bar")), lines == 30) << lines;
        // The height doesn't grow in proportion: one line gets 170, five get 249, and thirty stop
        // at 560, where the bar appears because the rest has to be scrolled.
        EXPECT_NEAR(Find("Body/List")->Size().y, lines == 1 ? 170 : lines == 5 ? 249 : 560, 1);
        // Destroyed and stepped before the next round, so that Find doesn't meet the list of the
        // old dialog.
        dialog->Object()->Destroy();
        Step();
    }
}

TEST_F(Windows, TakeTwoTexts) {
    auto dialog = Put<CommonInputDialog2>(R"({ "from": "UI/Dialog/CommonInputDialog2" })");
    dialog->SetInputDialog("引継ぎ", "IDとパスワードを入力してください", {}, "ID", 8, {}, "パスワード", 7);
    std::string typed;
    dialog->OpenWindow({}, {this, [&](bool, std::string id, std::string password) { typed = id + "/" + password; }});
    Step(20);
    Tap("Field");
    Type("123456789");
    Tap("Field2");
    Type("abcdefgh");
    Tap("Yes");
    Step(20);
    // Each field has its own limit: nine digits are cut to 8, and eight letters to 7.
    EXPECT_EQ(typed, "12345678/abcdefg");
}

TEST_F(Windows, OfOneButtonTellTheirOwner) {
    auto dialog = MessageDialog::MakeDialog(screen);
    dialog->SetDialog("通信", "データをダウンロードしています", "中止",
        {this, [this](int button) { log += std::to_string(button); }});
    dialog->OpenDialog();
    Step(6);
    Tap("ButtonOk");
    // Six frames in, the dialog still grows and its button is deaf.
    EXPECT_EQ(Log(), "") << "live when it has grown";
    Step(10);
    Tap("ButtonOk");
    EXPECT_EQ(Log(), "1");
    // The button only tells its number; the dialog stays until its owner closes it. From this call
    // on it hears nothing more, even while it is still seen.
    dialog->CloseDialog();
    Tap("ButtonOk");
    EXPECT_EQ(Log(), "");
    Step(14);
    EXPECT_FALSE(dialog);

    // The same template with its MessageDialog taken out and a plain DialogBase in its place. That
    // one still reports a tap while it closes, so the silence above belongs to MessageDialog.
    auto twin = Put<DialogBase>(R"({ "from": "UI/Dialog/MessageDialog", "MessageDialog": null, "DialogBase": {} })");
    twin->SetDialog("通信", "", "中止", {this, [this](int) { log += "still heard"; }});
    twin->OpenDialog();
    Step(16);
    twin->CloseDialog();
    Tap("ButtonOk");
    EXPECT_EQ(Log(), "still heard");
    Step(14);
    EXPECT_FALSE(twin);
}

// A player who goes on tapping in one place answers no question, whatever the place, and also not while a window grows
// or slides in.
TEST_F(Windows, AskBesideTheFinger) {
    using Asks = std::function<Ref<SceneObject>()>; // makes and opens a window
    const auto make = [&](const char* prefab) { return Resources::Load<Template>(prefab)->Make(screen); };
    const auto ask = [&](const char* prefab) {
        // The name is captured by value because it is a parameter, gone when ask returns. The rest
        // lives in the test and can be held by reference.
        return [&, prefab] {
            const auto object = make(prefab);
            // The comma makes a true out of a call that returns nothing. A component that isn't
            // there gives false, so the line below tries the dialogs that answer with a bool first
            // and then those that answer with an int.
            const auto open = [&](auto window) { return window && (window->OpenWindow({}), true); };
            EXPECT_TRUE(open(object->Get<ZoomDialog<bool>>()) || open(object->Get<ZoomDialog<int>>()));
            return object->Find("Window");
        };
    };
    const std::pair<const char*, Asks> questions[] = {
        {"a notice", ask("UI/Dialog/CommonConfirmDialog")},
        {"an age", ask("Shop/Age")},
        {"a full box", ask("Shop/NoRoom")},
        {"a deck", ask("Unit/DeckDissolve")},
        {"a battle's menu",
            [&] {
                const auto menu = MenuDialog::MakeDialog(make("Battle/Menu"), screen);
                menu->OpenDialog();
                return menu->Object()->Find("MenuDialogWindow");
            }},
        {"the store", [] { return StoreQuestion::Ask({.price = "￥120"}, nullptr)->Object()->Find("Notice/Window"); }},
        {"the development store",
            [] {
                const auto question = StubPurchaseDialog::MakeDialog();
                question->Show(StubDialogCanvas::Get()->dialogParent(), "stones", nullptr);
                return question->Object();
            }},
    };
    // Seven questions are each opened at 56 places: 14 heights from 100 to 1270, and 4 columns.
    for (auto& [name, open] : questions)
        for (float y = 100; y < 1280; y += 90)
            for (float x : {100.f, 230.f, 360.f, 500.f}) {
                SCOPED_TRACE(Format("{0} at {1}, {2}", name, x, y));
                // The pointer has to be there before the window opens, because the window chooses
                // its place by it.
                MoveTo({x, y});
                Step();
                const auto window = open();
                for (int frame = 0; frame < 24; ++frame) {
                    Step();
                    const auto answer = engine::Taker<PressHandler>(Input::ObjectAt({x, y}));
                    // Something else may take the press, such as the blocker; only a control that
                    // can be selected would be an answer. Checked in each frame, since a button
                    // could also pass under the finger on its way.
                    ASSERT_FALSE(answer && answer->Get<Selectable>()) << answer->Name() << " after " << frame;
                }
                // Stepping aside must not push the window over the upper or lower edge: its middle
                // and half its height stay within 640.
                EXPECT_LE(std::abs(window->Position().y) + window->Size().y / 2, 640);
                window->Parent()->Destroy();
            }
}

// The one button of a notice may lie below the finger that has led to it. So it closes nothing before it can be read.
TEST_F(Windows, AreClosedByNobodyWhoCannotHaveReadThem) {
    Put(R"({ "rect": { "anchor": "fill" }, "TouchArea": {} })"); // of the same screen
    const auto open = [&] {
        const auto notice = MakeNotice();
        notice->SetNoButtonEnable(false);
        notice->OpenWindow({}, Answer());
        return notice;
    };
    // Opened only to learn where the button lies when the window has grown; it goes without an
    // answer.
    const auto first = open();
    Step(20);
    const Vector2 place = ScreenPointOf(*first->Object()->Find("Window/Buttons/Yes"));
    first->Object()->Destroy();
    // Gives back what this tap alone has brought: 14 frames let the window shrink and answer, and
    // the exchange clears the text for the next tap.
    const auto tap = [&](Vector2 at) {
        PressAt(at);
        Release();
        Step(14);
        return std::exchange(answer, "");
    };
    for (const float aside : {0.f, 110.f}) {
        // This tap comes before the window opens and stands for the one that led to it. At 0 it
        // lies on the later button, and the first tap on that is ignored; from 110 aside the first
        // one counts.
        tap(place + Vector2(aside, 0));
        open();
        Step(18);
        EXPECT_EQ(tap(place), aside > 0 ? "yes " : "") << "a moment after it has grown";
        if (aside == 0) EXPECT_EQ(tap(place), "yes ") << "then at once";
        Step(20);
    }
}

// An error may come up over a question. A player who closes it and goes on tapping there must not answer the question.
TEST_F(Windows, StepAsideWhenTheyComeToTheFront) {
    MakeNotice()->OpenWindow({}, {this, [this](bool) { answer += "below "; }});
    Step(20);
    const auto error = MakeNotice();
    error->OpenWindow({}, Answer());
    Step(20);
    Tap(*error->Object()->Find("Window/Buttons/Yes"));
    // Where the tap on the error has landed. The player's finger stays there for what follows.
    const Vector2 place = Input::PointerPosition();
    // Ten taps, ten frames apart, reach from the shrinking of the error until the question is long
    // in front again. A single "below " in the answer would mean that one of them hit it.
    for (int tap = 0; tap < 10; ++tap) {
        Step(10);
        PressAt(place);
        Release();
    }
    Step(20);
    EXPECT_EQ(answer, "yes ");
}

TEST_F(Windows, DarkenWhatLiesBehind) {
    auto object = TouchBlocker::AttachTouchBlocker(screen);
    auto blocker = object->Get<TouchBlocker>();
    EXPECT_EQ(object->Size(), screen->Size());
    blocker->SetBlock(true);
    Step(14);
    EXPECT_EQ(object->GetGraphic()->color->a, 0.5f);
    blocker->SetBlock(false);
    Step(6);
    EXPECT_TRUE(object->IsActive()) << "takes touches while it fades";
    // Six frames into the fade. The end of that fade would hide the object, and 20 frames are
    // enough for it to do so if it still ran.
    blocker->SetBlock(true); // the later one holds, whatever still runs
    Step(20);
    EXPECT_TRUE(object->IsActive());
    EXPECT_EQ(object->GetGraphic()->color->a, 0.5f);
    blocker->SetBlock(false);
    Step(14);
    // Hidden only when it has faded out fully, and from then on it is no longer in the way of
    // touches.
    EXPECT_FALSE(object->IsActive());
}
