// Handles, the tree, places and scenes.
#include "engine/scene/Changes.h"
#include "harness/SceneTest.h"

#include <cmath>

namespace {
// The number shows whether the data of a destroyed component can still be read.
struct Plain : Component {
    FIELDS(Component, number)
    int number = 0;
};
CLASS(Plain)
struct Special : Plain {};
CLASS(Special)

struct Objects : SceneTest {};

// With names of one letter the order of the children reads as a word, such as "bcda".
std::string ChildrenOf(Ref<SceneObject> object) {
    std::string names;
    for (size_t i = 0; i < object->ChildCount(); ++i) names += object->Child(i)->Name();
    return names;
}
// Turning and scaling leave small rounding errors, so exact comparison would fail.
void ExpectNear(Vector3 a, Vector3 b) {
    EXPECT_NEAR(a.x, b.x, 0.001f);
    EXPECT_NEAR(a.y, b.y, 0.001f);
    EXPECT_NEAR(a.z, b.z, 0.001f);
}
} // namespace

// Destroying has two stages: handles turn false and searches pass over the object at once, while
// the memory and the place among the children remain until the frame ends.
TEST_F(Objects, ADestroyedOneIsNoneAtOnceAndGoneAfterTheFrame) {
    auto top = SceneObject::Make("top"), a = SceneObject::Make("a", top), b = SceneObject::Make("b", a);
    auto plain = b->Add<Plain>();
    plain->number = 7;
    a->Destroy();
    // The whole branch goes with a: its child b and the component on b count as none too.
    EXPECT_FALSE(a || b || plain);
    EXPECT_EQ(plain->number, 7);
    // The parent still counts the child until the sweep, although Find no longer gives it and a
    // clone leaves it out.
    EXPECT_EQ(top->ChildCount(), 1u);
    EXPECT_FALSE(top->Find("a") || Scenes::Find("b") || top->GetBelow<Plain>(true));
    EXPECT_EQ(top->Clone(nullptr)->ChildCount(), 0u);
    auto late = SceneObject::Make("late", a); // goes with its parent
    EXPECT_FALSE(late);
    Step();
    EXPECT_EQ(top->ChildCount(), 0u);
    // After the frame, use through an old handle throws instead of touching freed memory.
    EXPECT_THROW(plain->number++, FatalError);
    EXPECT_THROW(SceneObject::Make("c", a), FatalError);
    EXPECT_THROW(top->Child(0), FatalError);
}

TEST_F(Objects, CallbacksEndWithTheirOwner) {
    auto owner = SceneObject::Make("owner");
    int calls = 0;
    // The copy is taken before the owner goes, so it shows that copies are bound to the same
    // owner.
    const Action<int> lambda = {owner, [&](int by) { calls += by; }}, copy = lambda;
    const Action<> method = {owner, &SceneObject::SetFirst};
    // Two actions are equal when copied from one another, or when they name the same owner and the
    // same method.
    EXPECT_TRUE(lambda == copy && method == Action<>(owner, &SceneObject::SetFirst));
    lambda(2);
    owner->Destroy();
    copy(3); // its data can still be read
    EXPECT_TRUE(copy.IsHeard());
    Step();
    EXPECT_FALSE(copy.IsHeard() || method.IsHeard());
    // Calling an action whose owner is gone does nothing and does not throw, so only 2 and 3 were
    // added.
    copy(4);
    method();
    EXPECT_EQ(calls, 5);
}

TEST_F(Objects, OneComponentGoesAndAnotherTakesItsPlace) {
    auto object = SceneObject::Make("a");
    auto plain = object->Add<Plain>();
    plain->Destroy();
    // The destroyed Plain still lies in the list until the Step, so Get has to pass over it to
    // reach the new one.
    auto special = object->Add<Special>();
    EXPECT_TRUE(object->Get<Plain>() == special); // a derived one is taken for its base
    Step();
    EXPECT_EQ(object->Components().size(), 1u);
}

TEST_F(Objects, SiblingsKeepTheOrderThatIsAskedFor) {
    auto top = SceneObject::Make("top");
    for (auto* name : {"a", "b", "c", "d"}) SceneObject::Make(name, top);
    top->Find("a")->SetLast();
    EXPECT_EQ(ChildrenOf(top), "bcda");
    top->Find("d")->SetFirst();
    EXPECT_EQ(ChildrenOf(top), "dbca");
    // The child is taken out first and then put in at the index: "dbca" without d is "bca", and d
    // at 2 gives "bcda".
    top->Find("d")->SetSiblingIndex(2);
    EXPECT_EQ(ChildrenOf(top), "bcda");
    EXPECT_EQ(top->Find("d")->SiblingIndex(), 2u);
    top->Find("c")->SetParent(top->Find("b"), Keep::local);
    EXPECT_EQ(ChildrenOf(top), "bda");
    // An object cannot go below its own descendant, as the tree would become a ring.
    EXPECT_THROW(top->SetParent(top->Find("b/c"), Keep::local), FatalError);
}

TEST_F(Objects, AreFoundByNameWhenActive) {
    auto first = SceneObject::Make("Blocker"), top = SceneObject::Make("top"),
         second = SceneObject::Make("Blocker", top);
    SceneObject::Make("Text", second);
    // Two objects bear this name; the one made first is found as long as it is active.
    EXPECT_EQ(Scenes::Find("Blocker"), first);
    EXPECT_EQ(Scenes::Find("Blocker/Text"), second->Child(0));
    first->SetActive(false);
    EXPECT_EQ(Scenes::Find("Blocker"), second);
    // A new name counts at once for searches, under the old name as well as the new.
    second->SetName("Other");
    EXPECT_FALSE(Scenes::Find("Blocker"));
    EXPECT_EQ(Scenes::Find("Other"), second);
    auto text = SceneObject::Make("Text", second);
    second->Child(0)->SetActive(false); // of the same name
    // The first Text on this path is hidden, so the search must go on to its sibling and not give
    // up there.
    EXPECT_EQ(Scenes::Find("top/Other/Text"), text);
}

TEST_F(Objects, SharedRecordsThatAreMissingEndOnlyTheCall) {
    struct Record {
        int id = 0;
    };
    Shared<Record> record;
    // Access through an empty Shared throws an error that can be caught, so a missing record does
    // not end the process.
    EXPECT_THROW(record->id++, FatalError);
    try {
        *record;
        ADD_FAILURE() << "used";
    } catch (const FatalError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("Record in Objects_SharedRecords")); // this function
    }
    record = std::make_shared<Record>();
    EXPECT_EQ(record->id, 0);
}

TEST_F(Objects, PointsGoThroughTurnedAndScaledParents) {
    auto top = SceneObject::Make("top"), a = SceneObject::Make("a", top), b = SceneObject::Make("b");
    top->SetPosition({100, 0, 0});
    top->SetAngles({0, 0, 90});
    top->SetScale({2, 2, 1});
    a->SetPosition({10, 5, 0});
    // From the inside out: (10, 5) doubled is (20, 10), turned by 90 degrees it is (-10, 20), and
    // moved by 100 it is (90, 20).
    ExpectNear(a->WorldPosition(), {90, 20, 0});
    ExpectNear(a->ToLocal(a->ToWorld({3, 4, 5})), {3, 4, 5});
    b->SetPosition({7, 8, 0});
    b->SetScale({-1, 1, 1});
    // Keep::world works out new local values, so that b stays where it is although its parent is
    // turned and doubled.
    b->SetParent(a, Keep::world);
    ExpectNear(b->WorldPosition(), {7, 8, 0});
    // The scale of -1 mirrors x, so one step to the right leads from 7 to 6, even under the new
    // parent.
    ExpectNear(b->ToWorld({1, 0, 0}), {6, 8, 0});
    b->SetParent(nullptr, Keep::world);
    ExpectNear(b->Position(), {7, 8, 0});
    // The sign must survive the way into the parent and out again; lengths of axes alone would
    // give 1.
    ExpectNear(b->Scale(), {-1, 1, 1});
    b->SetScale({1, 1, 1});
    b->SetAngles({20, 300, 40});
    // All three axes come back as they were set, with 300 and not -60.
    ExpectNear(b->WorldAngles(), {20, 300, 40});
}

TEST_F(Objects, RectanglesFollowTheirParentAtOnce) {
    auto top = SceneObject::Make("top"), a = SceneObject::Make("a", top);
    top->SetSizeDelta({400, 300});
    a->FillParent();
    EXPECT_EQ(a->Rectangle(), (Rect{-200, -150, 400, 300}));
    // Both anchors lie on the upper edge and span its width. The width of the delta is therefore
    // added to the parent's, while the height stands alone.
    a->SetAnchors({0, 1}, {1, 1});
    a->SetPivot({0.5f, 1});
    a->SetSizeDelta({-20, 50});
    top->SetSizeDelta({500, 300});
    // 500 - 20 gives a width of 480. The pivot is in the middle of the upper edge, so the
    // rectangle runs from -240 and from -50 up to 0.
    EXPECT_EQ(a->Rectangle(), (Rect{-240, -50, 480, 50}));
    ExpectNear(a->Position(), {0, 150, 0});
    a->SetPosition({10, 140, 0});
    // At is measured from the anchor, which lies at (0, 150) from the parent's pivot: (10, 140)
    // less that is (10, -10).
    EXPECT_EQ(a->At(), (Vector2{10, -10}));
    // The size is the wanted result and the delta follows from it: 100 wide under a parent of 500
    // makes a delta of -400.
    a->SetSize({100, 60});
    EXPECT_EQ(a->Size(), (Vector2{100, 60}));
    EXPECT_EQ(a->OffsetMax() - a->OffsetMin(), a->SizeDelta());
}

TEST_F(Objects, TheSamePlaceAgainChangesNothing) {
    auto object = SceneObject::Make("a", SceneObject::Make("top"));
    // The object keeps what earlier entries did, so each entry must differ from the state it
    // finds, or its first call would change nothing.
    const std::function<void()> changes[]{[&] { object->SetAnchors({0, 0.1f}, {1, 0.3f}); },
        [&] { object->SetPivot({0.2f, 0}); }, [&] { object->SetSizeDelta({3, 1}); }, [&] { object->SetAt({7, 3}); },
        [&] { object->SetPosition({1, 2, 0}); }, [&] { object->SetAngles({0, 0, 5}); },
        [&] { object->SetScale({2, 2, 1}); }};
    for (auto& change : changes) {
        Changes::drawing = false;
        change();
        EXPECT_TRUE(Changes::drawing);
        // Both marks are cleared after the first call, so whatever is set now comes from the
        // repetition.
        Changes::drawing = Changes::layout = false;
        change();
        EXPECT_FALSE(Changes::drawing || Changes::layout);
    }
}

TEST_F(Objects, ScenesReplaceOneAnotherAndWhatPersistsStays) {
    // "Plane" in Broken.scene is no class, unlike "Plain" in Second.scene, so that scene can be
    // read but not built.
    files->files = {{"First.scene", R"({"name": "First"})"}, {"Second.scene", R"({"name": "Second", "Plain": {}})"},
        {"Top.scene", R"({"name": "Top"})"}, {"Broken.scene", R"({"name": "Broken", "Plane": {}})"}};
    auto kept = SceneObject::Make("kept"), made = SceneObject::Make("made");
    kept->Persist();
    SceneLoad::Start("First");
    Step();
    // The new scene took away what was made before it, except for what persists.
    EXPECT_TRUE(kept && !made && Scenes::Find("First"));
    made = SceneObject::Make("made");
    // With true the scene is added beside the present one and does not replace it.
    auto top = SceneLoad::Start("Top", true);
    auto second = SceneLoad::Start("Second");
    second->allowActivation = false;
    Step();
    Step();
    EXPECT_TRUE(top->IsDone() && Scenes::Find("Top") && Scenes::Find("First"));
    // Second has been read but waits for leave to open, and this does not hold up Top, which was
    // started before it.
    EXPECT_TRUE(second->IsRead() && !second->IsDone());
    auto part = SceneObject::Make("part", Scenes::Find("Top"));
    part->SetParent(nullptr, Keep::local); // it still goes with its scene
    SceneLoad::Unload("Top");
    EXPECT_FALSE(Scenes::Find("Top") || part);
    second->allowActivation = true;
    Step();
    // Opening Second clears away First and the object made meanwhile; kept outlives this change as
    // well.
    EXPECT_TRUE(second->IsDone() && kept && !made && Scenes::Find("Second") && !Scenes::Find("First"));
    EXPECT_EQ(SceneLoad::ActiveName(), "Second");
    for (auto* name : {"Missing", "Broken"}) {
        auto failing = SceneLoad::Start(name);
        Step();
        // A load that fails, be it for a missing file or a broken one, leaves the present scene
        // standing.
        EXPECT_TRUE(failing->HasFailed() && Scenes::Find("Second"));
    }
    EXPECT_EQ(Errors(), (std::vector<std::string>{"there is no scene \"Missing\"",
                            "Broken: Broken: Plane: there is no such component or setting"}));
}
