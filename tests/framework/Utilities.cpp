// Searches, components, resources and small text tools.
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "framework/util/SceneObjectEnumrate.h"
#include "framework/util/Touchable.h"
#include "framework/util/Util.h"
#include "harness/SceneTest.h"

#include <gmock/gmock.h>

using namespace Kesh;
using testing::ElementsAre;
using testing::EndsWith;

namespace {
// none is declared first but holds -1, and Texts expects it last: the names follow the values
// taken as unsigned, where -1 is the largest.
enum class Side : int { none = -1, left, right };

struct Badge : Component {};
CLASS(Badge)

struct Utilities : SceneTest {
    // "A(B(C)B)": objects by their one-letter names, with what is below them in brackets.
    static Ref<SceneObject> Make(std::string_view& tree, const Ref<SceneObject>& parent = nullptr) {
        // Each call reads one level. The view is taken by reference, so what a nested call
        // consumes is gone for its caller too. For "A(B)C" this makes A, goes down for B, comes
        // back at the ')' and makes C beside A. The result is the last object of the call's own
        // level, or null for an empty text.
        Ref<SceneObject> made;
        while (!tree.empty() && tree[0] != ')') {
            made = SceneObject::Make(std::string(tree.substr(0, 1)), parent);
            tree.remove_prefix(1);
            if (!tree.starts_with('(')) continue;
            tree.remove_prefix(1);
            Make(tree, made);
            // The brackets have to balance: this drops the ')' without a look, and an empty view
            // must not be shortened.
            tree.remove_prefix(1);
        }
        return made;
    }
    static Ref<SceneObject> Tree(std::string_view tree) { return Make(tree); }
    // Besides the throw, exactly one error must have been reported. Tests call this several times
    // in a row, so Errors() has to hand over just what is new.
    template <class Call> void ExpectError(Call&& call, const std::string& message) {
        EXPECT_THROW(call(), FatalError) << message;
        EXPECT_THAT(Errors(), ElementsAre(EndsWith(message)));
    }
};
} // namespace

TEST_F(Utilities, FindTheFirstWhosePathEndsSo) {
    auto root = SceneObject::Make("above");
    std::string_view text = "A(B(C(D))E(D)C(E))";
    auto top = Make(text, root);
    top->Child(0)->SetActive(false);
    // The search goes depth first: D is found at B/C/D before the shallower E/D, and below B
    // although that is inactive. C/E passes over B/C, which has no E. Names above the start, a
    // leading slash, another case and an empty pattern match nothing.
    const std::pair<std::string, std::string> cases[] = {
        {"A", "/above/A"}, // itself
        {"D", "/above/A/B/C/D"},
        {"E", "/above/A/E"},
        {"E/D", "/above/A/E/D"},
        {"A/B", "/above/A/B"},
        {"C/E", "/above/A/C/E"},
        {"above/A", "(null)"},
        {"/D", "(null)"},
        {"d", "(null)"},
        {"", "(null)"},
    };
    for (auto& [pattern, path] : cases)
        EXPECT_EQ(Util::GetHierarchyPath(Util::Find(top, pattern, false)), path) << pattern;
    // A destroyed branch is passed over at once, so the next D is the one below E.
    top->Find("B")->Destroy();
    EXPECT_EQ(Util::GetHierarchyPath(Util::Find(top, "D")), "/above/A/E/D");
    ExpectError(
        [&] { Util::Find(top, "X/Y"); }, "ゲームオブジェクトがみつからない。parent:\"/above/A\" namepattern:X/Y");
    ExpectError([&] { Util::Find(nullptr, "X"); }, "parentがnull");

    auto deepest = SceneObject::Make("1");
    auto start = deepest;
    // start is level 1 and deepest ends as level 128, the last that Find reaches; with a level 129
    // below it, the search throws.
    for (int level = 2; level <= 128; ++level) deepest = SceneObject::Make(std::to_string(level), deepest);
    EXPECT_EQ(Util::Find(start, "128"), deepest);
    SceneObject::Make("129", deepest);
    EXPECT_THROW(Util::Find(start, "129"), std::out_of_range);
}

TEST_F(Utilities, WalkAndNumber) {
    auto top = Tree("A(B(C)D(E)F)");
    std::string names;
    SceneObjectEnumrate walk;
    // NoPush at B keeps the walk out of C, and Break at E ends it before F.
    walk.Preorder(top, true, [&](auto& object) {
        using enum SceneObjectEnumrate::Status;
        names += object->Name();
        return object->Name() == "B" ? NoPush : object->Name() == "E" ? Break : Push;
    });
    EXPECT_EQ(names, "ABDE");
    EXPECT_EQ(Util::GetChildrenRecursive(top, false).size(), 5u);
    EXPECT_EQ(Util::ParentCount(top->Find("B/C")), 2);
    EXPECT_EQ(Util::FindRoot(top->Find("B/C")), top);
    // A grandparent counts as a parent, and so does null for a root, but neither an object nor
    // null is its own parent.
    EXPECT_TRUE(Util::IsParent(top, top->Find("B/C")) && Util::IsParent(nullptr, top));
    EXPECT_FALSE(Util::IsParent(top, top) || Util::IsParent(nullptr, nullptr));

    for (const char* name : {"Slot01", "Slot02", "Slot04"}) SceneObject::Make(name, top)->Add<Badge>();
    // Counting ends at the gap: without Slot03, Slot04 is not reached.
    EXPECT_EQ(Util::FindSceneObjectsNumbering(top, "Slot{0:d2}").size(), 2u);
    EXPECT_EQ(Util::FindComponentsNumbering<Badge>(top, "Slot{0:d2}").size(), 2u);
    ExpectError([&] { Util::FindSceneObjectsNumbering(top, "X{0}"); }, "prefix:X{0} オブジェクトが見つからない");
    // This pattern has no placeholder, so each number gives the name B again and the count would
    // not end by itself.
    ExpectError([&] { Util::FindSceneObjectsNumbering(top, "B"); }, "オブジェクトの数が多すぎ");
}

TEST_F(Utilities, ComponentsAreFoundOrMissed) {
    auto top = Tree("A(B(C))");
    auto middle = top->Find("B"), leaf = top->Find("B/C");
    auto badge = Util::AddComponentIfNotExist<Badge>(middle);
    EXPECT_EQ(Util::FindAndAddComponentIfNotExist<Badge>(top, "B"), badge);
    EXPECT_EQ(Util::FindAndGetComponent<Badge>(top, "B"), badge);
    middle->SetActive(false);
    // The first flag lets inactive objects count; a false after it gives null for a miss instead
    // of an error.
    EXPECT_EQ(Util::GetComponentInParent<Badge>(leaf, true), badge);
    EXPECT_EQ(Util::GetComponentInParent<Badge>(leaf, false, false), nullptr);
    EXPECT_EQ(Util::GetComponentInParent<Badge>(middle, true, false), nullptr); // itself doesn't count
    EXPECT_EQ(Util::GetCompontInChildren<Badge>(top, true), badge);
    ExpectError([&] { Util::GetCompontInChildren<Badge>(top, false); }, "Failure T:Badge");
    ExpectError([&] { Util::GetComponent<Badge>(top); }, "Failure T:Badge obj:A hierarchy:/A");
    ExpectError([&] { Util::GetComponentInParent<Badge>(top, true); },
        "/Aの親オブジェクトからコンポーネントBadgeが見つからない");
}

TEST_F(Utilities, ChildrenMoveAndGo) {
    auto top = Tree("A(BC)"), other = Tree("D");
    top->SetPosition({100, 0});
    auto child = top->Find("B");
    child->SetPosition({5, 5});
    // B keeps its place in the world, 100 + 5, which is also its local position below D at the
    // origin.
    Util::AddChildNormal(other, child);
    EXPECT_EQ(child->Position(), Vector3(105, 5));
    // Here the local (105, 5) is kept instead, so in the world B moves on by top's 100.
    Util::AddChildKeepLocalParam(top, child);
    EXPECT_EQ(child->Position(), Vector3(105, 5));
    EXPECT_EQ(Util::LocalToLocal(top, {1, 2}, other), Vector3(101, 2));
    Util::AddChildIdentity(nullptr, child);
    EXPECT_EQ(child->WorldPosition(), Vector3());
    Util::DestroyAllChildren(top);
    // B has left, so this is C: destroyed, but still a child of top. The call with MoveRoot takes
    // it off at once.
    EXPECT_EQ(top->ChildCount(), 1u);
    Util::DestroyAllChildrenAndMoveRoot(top);
    EXPECT_EQ(top->ChildCount(), 0u);
    Util::DestroyAndMoveRoot(nullptr);

    auto catcher = Touchable::AttachTouchableObject(other);
    EXPECT_EQ(Touchable::AttachTouchableObject(other), catcher);
    Touchable::DetachTouchableObject(other);
    // A second detach must do nothing. The Ref tests false once its object is gone.
    Touchable::DetachTouchableObject(other);
    EXPECT_FALSE(catcher);
}

TEST_F(Utilities, ResourcesComeByPath) {
    files->files = {{"Setting.txt", "one\n"}, {"Mark.template", R"({ "name": "Mark", "Badge": {} })"}};
    EXPECT_EQ(Util::ResourceLoadString("Setting"), "one\n");
    EXPECT_TRUE(Util::ResourceInstantiate<Badge>("Mark"));
    EXPECT_EQ(Util::ResourceInstantiate<SceneObject>("Missing", false), nullptr);
    EXPECT_EQ(Util::ResourceInstantiate<Camera>("Mark", false), nullptr);
    ExpectError([] { Util::ResourceLoadString("Missing"); }, "リソースのロードに失敗しました。Path:Missing t:TextFile");
    ExpectError([] { Util::ResourceInstantiate<Camera>("Mark"); }, "Failure Obj:Template T:Camera");
}

TEST_F(Utilities, Texts) {
    EXPECT_EQ(Util::AddSlashHead("a") + Util::AddSlashHead("/b") + Util::AddSlashHead(""), "/a/b");
    EXPECT_EQ(Util::AddSlashTail("a") + Util::AddSlashTail("b/") + Util::AddSlashTail(""), "a/b/");
    EXPECT_EQ(Util::RemoveSlashTail("a//") + Util::RemoveSlashTail("b") + Util::RemoveSlashTail(""), "a/b");
    EXPECT_EQ(Util::RemoveUTF8BOM(Util::AddUTF8BOM(Util::AddUTF8BOM("a"))), "a");

    // With the flag, names are lowered before the lookup, so ${Dir} gives /home. A value goes in
    // as it is: the $$ from Dir isn't read again. In the text itself $$ gives one $, so $$${dir}
    // becomes $/home. Unknown names and broken brackets stay as written.
    const std::map<std::string, std::string> names{{"dir", "/home"}, {"Dir", "$$"}};
    const std::tuple<std::string, bool, std::string> cases[] = {
        {"no names", false, "no names"},
        {"${dir}/a/${Dir}", false, "/home/a/$$"},
        {"${Dir}${DIR}", true, "/home/home"},
        {"${None} $$${dir} $$$", true, "${None} $/home $$"},
        {"$ ${dir ${} ${a$b} ${", false, "$ ${dir ${} ${a$b} ${"},
    };
    for (auto& [text, lower, expected] : cases) EXPECT_EQ(Util::ReplaceMapString(text, names, lower), expected) << text;

    EXPECT_EQ(Util::StringToIntDef(" +12 ", 5), 12);
    EXPECT_EQ(Util::StringToIntDef("x", 5), 5);
    EXPECT_EQ(Util::StringToIntDef("2147483648", 5), 5);
    // No text at all gives 0, not the default.
    EXPECT_EQ(Util::StringToIntDef(std::nullopt, 5), 0);
    EXPECT_EQ(Util::StringToFloatDef("1.5e2", 5), 150);
    EXPECT_EQ(Util::Clamp(3, 1, 3) + Util::Clamp(9, 1, 3) + Util::Clamp(0, 1, 3), 7);
    // NaN ends at the lower bound.
    EXPECT_EQ(Util::Clamp(NAN, 1.f, 3.f), 1);
    EXPECT_EQ(Util::ArrayToString<std::string>({"", "a"}) + Util::ArrayToString<int>({}), "[,a][]");
    EXPECT_THAT(Util::EnumNameArray<Side>(), ElementsAre("left", "right", "none"));
}
