// The task tree and the order of its transitions, pass by pass.
#include "framework/task/TaskNodeUtil.h"
#include "framework/task/TaskRootNode.h"
#include "harness/SceneTest.h"

#include <gmock/gmock.h>

using namespace Kesh;
using testing::ElementsAre;
using testing::EndsWith;

namespace {
// Follows transitions through a tree of tasks and compares the calls made in each pass. SetCurrent
// runs the first calls itself; the later phases, ready, then close and open, then leave and
// switched, each wait for a Step. All nodes write to this shared text, which Story() hands over
// and empties, so a check right after a Step shows that pass alone. Requests made during a
// transition are held, and the last one follows when it is over.
std::string course;

// Notes its calls. A phase named in `slow` ends when the test says so.
class Witness : public TaskNode {
public:
    explicit Witness(std::string name, std::string slow = "") : name(std::move(name)), slow(std::move(slow)) {}
    std::string name, slow;
    Ref<TaskNode> forward, next; // where to go instead, and afterwards
    std::function<void(const std::string& call)> act;

    bool Note(const std::string& call) {
        course += name + "." + call + " ";
        if (act) act(call);
        // False keeps the override from calling the base method, which is what ends a phase at
        // once. The test then has to end it with ReadyEnd or ClosingEnd.
        return slow != call;
    }
    Ref<TaskNode> OnForwardCurrentTask(Info) override { return forward; }
    void OnActive(Info) override { Note("active"); }
    void OnReady(Info info) override {
        if (Note("ready")) TaskNode::OnReady(info);
    }
    void OnOpening(Info info) override {
        if (Note("open")) TaskNode::OnOpening(info);
    }
    void OnSwitched(Info) override {
        Note("switched");
        // The transition is still running here, so this request is held until the node has also
        // been entered.
        if (next) next->SetCurrent();
    }
    void OnDeactive(Info) override { Note("deactive"); }
    void OnClosing(Info info) override {
        if (Note("close")) TaskNode::OnClosing(info);
    }
    void OnLeave(Info info) override {
        if (Note("leave")) TaskNode::OnLeave(info);
    }
    void OnExit(Info) override { Note("exit"); }
    void OnEnterCurrent(Info) override { Note("enter"); }
    void OnLeaveCurrent(Info) override { Note("left"); }
};
class Special : public Witness {
    using Witness::Witness;
};

// root: a (a1 (a2), b1), b, special c
struct Tasks : SceneTest {
    std::shared_ptr<TaskRootNode> root = std::make_shared<TaskRootNode>();
    std::shared_ptr<Witness> a = std::make_shared<Witness>("a"), a1 = std::make_shared<Witness>("a1"),
                             a2 = std::make_shared<Witness>("a2"), b1 = std::make_shared<Special>("b1"),
                             b = std::make_shared<Witness>("b"), c = std::make_shared<Special>("c");

    void SetUp() override {
        SceneTest::SetUp();
        for (auto& task : {a, b, c}) root->AddChildNode(task);
        a->AddChildNode(a1);
        a->AddChildNode(b1);
        a1->AddChildNode(a2);
        course.clear();
    }
    void TearDown() override {
        // The tree goes first, while the scene still stands.
        root = nullptr;
        SceneTest::TearDown();
    }
    static Ref<TaskNode> At(const std::shared_ptr<TaskNode>& task) { return task.get(); }
    static std::string Story() { return std::exchange(course, {}); }
    void GoTo(const std::shared_ptr<Witness>& task) {
        task->SetCurrent();
        // The bound keeps a transition that hangs from blocking the test: the check below fails
        // instead.
        for (int i = 0; i < 9 && root->nowTransition(); ++i) Step();
        EXPECT_EQ(root->currentTask(), At(task));
        course.clear();
    }
    // What happens inside the request, and then in each pass until nothing does.
    void ExpectMove(const std::shared_ptr<Witness>& task, const std::vector<std::string>& passes) {
        // The first entry is compared before any step and so holds the calls made inside the
        // request. Each entry is followed by one step, and the step after the last entry must add
        // nothing.
        task->SetCurrent();
        for (auto& expected : passes) {
            EXPECT_EQ(Story(), expected);
            Step();
        }
        EXPECT_EQ(Story(), "");
        EXPECT_FALSE(root->nowTransition());
    }
};
} // namespace

TEST_F(Tasks, EachMoveTakesItsPasses) {
    // Nothing is open yet, so there is no closing to wait for, and opened and switched fall into
    // the same pass.
    ExpectMove(a2, {"a.active a1.active a2.active ", "a.ready a1.ready a2.ready ",
                       "a.open a1.open a2.open a.switched a1.switched a2.switched a2.enter "});
    // a1 is already active as the parent of a2, so it is entered without getting ready or opening
    // again.
    ExpectMove(a1, {"a2.left a2.deactive ", "a2.close ", "a2.leave a2.exit a1.enter "});
    // The new branch gets ready while the old one is still open; after that both close and open in
    // the same pass. The old tasks are called from the bottom up.
    ExpectMove(b, {"a1.left a1.deactive a.deactive b.active ", "b.ready ", "a1.close a.close b.open ",
                      "a1.leave a.leave a1.exit a.exit b.switched b.enter "});
    // A request for the current task has no effect.
    ExpectMove(b, {""});
}

TEST_F(Tasks, AHeldRequestBeginsInThePassThatEndsTheTransition) {
    GoTo(a);
    b->next = c.get();
    // The pass that enters b also leaves it again and activates c, so the second transition costs
    // no extra pass.
    ExpectMove(b, {"a.left a.deactive b.active ", "b.ready ", "a.close b.open ",
                      "a.leave a.exit b.switched b.enter b.left b.deactive c.active ", "c.ready ", "b.close c.open ",
                      "b.leave b.exit c.switched c.enter "});
    b->next = nullptr;
    c->act = [&](const std::string& call) {
        if (call != "left") return;
        a->SetCurrent();
        a1->SetCurrent(std::string("the last one counts"));
    };
    // c is left inside this call, which is when both requests from its hook are held. The second
    // replaces the first together with its parameter.
    b->SetCurrent();
    a1->act = [&](const std::string& call) {
        if (call == "ready")
            EXPECT_EQ(std::any_cast<std::string>(root->taskTransitionInfo()->param), "the last one counts");
    };
    // Two transitions of three steps each need six, as the second begins in the last pass of the
    // first.
    for (int i = 0; i < 8; ++i) Step();
    EXPECT_EQ(root->currentTask(), At(a1));
}

TEST_F(Tasks, SlowPhasesAreWaitedFor) {
    GoTo(a);
    a->slow = "close";
    b->slow = "ready";
    b->SetCurrent();
    for (int i = 0; i < 3; ++i) Step();
    // Closing a does not begin before b is ready, however many passes go by.
    EXPECT_EQ(Story(), "a.left a.deactive b.active b.ready ");
    b->ReadyEnd();
    Step();
    // An end given from outside takes one pass to be noticed, and the next phase starts in the
    // pass after that.
    EXPECT_EQ(Story(), "");
    Step();
    Step();
    EXPECT_EQ(Story(), "a.close b.open ");
    a->ClosingEnd();
    Step();
    EXPECT_EQ(Story(), "");
    Step();
    EXPECT_EQ(Story(), "a.leave a.exit b.switched b.enter ");

    b->act = [&](const std::string& call) {
        // An end given before the closing phase is remembered: the slow close below takes no more
        // passes than a quick one.
        if (call == "deactive") b->ClosingEnd(); // ahead of its phase
    };
    b->slow = "close";
    ExpectMove(a, {"b.left b.deactive a.active ", "a.ready ", "b.close a.open ", "b.leave b.exit a.switched a.enter "});
    // With no transition running there is no phase to end, so the call is an error.
    EXPECT_THROW(a->ReadyEnd(), FatalError);
    EXPECT_THAT(Errors(), ElementsAre(EndsWith("ReadyEndのタイミングが異常")));
}

TEST_F(Tasks, EventsTellTheCurrentTask) {
    auto name = [](Ref<TaskNode> task) { return task ? As<Witness>(task)->name : "none"; };
    root->onTransition += {this,
        [&](bool starts, TaskNode::Info info) { course += (starts ? "[" : "]") + name(info->nextCurrentTask) + " "; }};
    root->onChangeCurrentTask += {this, [&](Ref<TaskNode> task) { course += "now:" + name(task) + " "; }};
    b->act = [&](const std::string& call) {
        EXPECT_TRUE(root->nowTransition());
        // From the first activation until it is entered itself, the target is not yet the current
        // task; there is none in between.
        EXPECT_EQ(root->currentTask(), call == "enter" ? At(b) : nullptr) << call;
    };
    ExpectMove(b, {"[b now:none b.active ", "b.ready ", "b.open b.switched b.enter now:b ]b "});
}

TEST_F(Tasks, RequestsAreForwarded) {
    std::vector<std::shared_ptr<Witness>> chain;
    // The nodes pass a request on from one to the next. From number 0 it takes 20 steps to reach
    // the last, which counts as a loop; from number 1 it takes 19, which is still allowed.
    for (int i = 0; i < 21; ++i) {
        chain.push_back(std::make_shared<Witness>(std::to_string(i)));
        root->AddChildNode(chain.back());
        if (i > 0) chain[i - 1]->forward = chain[i].get();
    }
    EXPECT_THROW(chain[0]->SetCurrent(), FatalError);
    EXPECT_THAT(Errors(), ElementsAre(EndsWith("ループ異常 loopcount:20")));
    // The chain is followed before anything is changed, so a refused request leaves no transition
    // behind.
    EXPECT_FALSE(root->nowTransition());
    chain[1]->SetCurrent();
    for (int i = 0; i < 3; ++i) Step();
    EXPECT_EQ(root->currentTask(), At(chain[20]));
    course.clear();
    ExpectMove(chain[5], {""}); // leads back to the current one
}

TEST_F(Tasks, QuitEndsEverythingAtOnce) {
    GoTo(a1);
    b->slow = "ready";
    b->SetCurrent();
    c->SetCurrent();
    Step();
    course.clear();
    root->Quit();
    // Every active task gets its exit, deepest first, even b, which was not ready yet. The other
    // phases are skipped and the held request for c is dropped.
    EXPECT_EQ(Story(), "a1.exit a.exit b.exit ");
    EXPECT_EQ(root->currentTask(), At(root));
    for (int i = 0; i < 3; ++i) Step();
    EXPECT_EQ(Story(), "");

    b->slow = "";
    b->act = [&](const std::string& call) {
        if (call == "active") root->Quit();
    };
    // Quit is refused while a task is being called, and its exception comes out through
    // SetCurrent, leaving the transition half done.
    EXPECT_THROW(b->SetCurrent(), FatalError);
    EXPECT_THAT(Errors(), ElementsAre(EndsWith("遷移関数呼び出し中にQuitはできない")));
    // A broken transition stands still until it is given up, whatever its tasks do then.
    EXPECT_TRUE(root->nowTransition());
    b->act = [&](const std::string& call) {
        if (call == "exit") throw FatalError("broken");
    };
    // An exit that throws is reported, but it does not stop Quit. The tree can be used again
    // afterwards, as the move to b shows.
    root->Quit();
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
    b->act = nullptr;
    GoTo(b);
}

TEST_F(Tasks, NodesFindOneAnother) {
    using Util = TaskNodeUtil;
    // GetChild looks at direct children only and takes the first that fits, while FindChild also
    // looks further down.
    EXPECT_EQ(root->GetChild<Witness>(), At(a));
    EXPECT_EQ(root->GetChild<Special>(), At(c));
    EXPECT_EQ(root->FindChild<Special>(), At(c)); // before the deeper one
    EXPECT_EQ(a->FindChild<Special>(), At(b1));
    // A node counts among its own siblings.
    EXPECT_EQ(b1->GetSibling<Special>(), At(b1));
    EXPECT_EQ(a2->FindParent<TaskRootNode>(), At(root));
    EXPECT_EQ(Util::FindChild(NodeType::Named("Special"), root.get()), At(c));
    EXPECT_EQ(Util::LeastCommonAncestor(a2.get(), b1.get()), At(a));
    // When one node lies above the other, it is the common ancestor itself.
    EXPECT_EQ(Util::LeastCommonAncestor(a.get(), a2.get()), At(a));
    // Gives the first node on the way down from root to a2. When both are the same there is no
    // such node, and false asks for null instead of an exception.
    EXPECT_EQ(Util::GetNextDepth(root.get(), a2.get(), true), At(a));
    EXPECT_EQ(Util::GetNextDepth(root.get(), root.get(), false), nullptr);
    // The root has depth 0, so a is 1, a1 is 2 and a2 is 3.
    EXPECT_EQ(Util::Depth(a2.get()), 3);
    // The path is made of type names, not of the names given to the nodes.
    EXPECT_EQ(Util::GetFullPath(b1.get()), "/[Kesh.TaskRootNode]/[Witness]/[Special]");
    EXPECT_EQ(Util::GetFullPath(nullptr), "[null]");

    auto alone = std::make_shared<Witness>("alone");
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { root->AddChildNode(a1); }, "すでに他のノードに接続済みのノードを追加しようとしている"},
        {[&] { alone->SetCurrent(); }, "ルートがTaskRootNodeではない"},
        {[&] { root->CurrentTo(nullptr, {}); }, "指定されたノードは管理されていない"},
        {[&] { a1->GetChild<Special>(); }, "type:Special"},
        {[&] { root->GetSibling<Special>(); }, "parentがnull"},
        {[&] { a1->GetParent<Special>(); }, "親ノードをSpecialにキャストできません"},
        {[&] { b->FindChild<TaskRootNode>(); }, "TaskRootNodeに対応するノードがみつからない"},
        {[&] { b->FindParent<Special>(); }, "Specialに対応する親ノードがみつからない"},
        {[&] { Util::GetNextDepth(b.get(), a.get(), true); }, "Failrue"},
    };
    // Errors() empties the list, so each row sees its own message alone.
    for (auto& [call, message] : cases) {
        EXPECT_THROW(call(), FatalError);
        EXPECT_THAT(Errors(), ElementsAre(EndsWith(message)));
    }
    EXPECT_EQ(b->FindParent<Special>(false), nullptr);
}
