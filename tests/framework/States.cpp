// The state tree, whose moves are over when the call returns.
#include "framework/state/StateNodeUtil.h"
#include "framework/state/StateRootNode.h"
#include "harness/SceneTest.h"

using namespace Kesh;

namespace {
// Records every call that the nodes of a small state tree receive and compares the whole course as
// one string. The nodes and the listeners of the root append to this shared text, and Story()
// hands it over and empties it. No step is needed between a request and its check, because
// SetCurrent runs the transition to its end before it returns.
std::string story;

class Mood : public StateNode {
public:
    explicit Mood(std::string name) : name(std::move(name)) {}
    std::string name;
    std::function<void(const std::string& call, Info info)> act;

    void Note(const std::string& call, const Info& info) {
        story += name + "." + call + " ";
        // The note is written before the hook runs, so whatever the hook sets off appears after it
        // in the story.
        if (act) act(call, info);
    }
    void OnActive(Info info) override { Note("active", info); }
    void OnSwitched(Info info) override { Note("switched", info); }
    void OnDeactive(Info info) override { Note("deactive", info); }
    void OnExit(Info info) override { Note("exit", info); }
    void OnEnterCurrent(Info info) override { Note("enter", info); }
    void OnLeaveCurrent(Info info) override { Note("left", info); }
};

struct States : SceneTest {
    std::shared_ptr<StateRootNode> root = std::make_shared<StateRootNode>();
    std::shared_ptr<Mood> a = std::make_shared<Mood>("a"), a1 = std::make_shared<Mood>("a1"),
                          b = std::make_shared<Mood>("b"), b1 = std::make_shared<Mood>("b1");
    void SetUp() override {
        SceneTest::SetUp();
        root->AddChildNode(a);
        root->AddChildNode(b);
        a->AddChildNode(a1);
        b->AddChildNode(b1);
        // The text outlives a single test, so it has to be emptied before each one.
        story.clear();
        root->onChangeCurrentState += [](Ref<StateNode> state) { story += "now:" + state->ToString() + " "; };
        root->onTransition += [](bool starts, StateNode::Info info) {
            story += (starts ? "[" : "]") + std::string(NameOf(info->transitionType)) + " ";
        };
    }
    static std::string Story() { return std::exchange(story, {}); }
};
} // namespace

TEST_F(States, MovesRunInOneCall) {
    a1->SetCurrent();
    EXPECT_EQ(Story(), "[Active a.active a1.active a.switched a1.switched a1.enter now:[Mood] ]Active ");
    EXPECT_TRUE(a->isActive() && a1->isActive() && !b->isActive());
    // Asking for the state that is already current does nothing, not even a transition event.
    a1->SetCurrent();
    EXPECT_EQ(Story(), "");

    a1->act = [&](const std::string& call, StateNode::Info info) {
        if (call == "exit") {
            // Between leaving the old state and entering the new one there is no current state.
            EXPECT_EQ(root->currentState(), nullptr);
            EXPECT_EQ(info->GetNextDepthDeactiveState(a1.get()), Ref<StateNode>(a.get())); // upwards here
            EXPECT_EQ(info->GetNextDepthDeactiveState(a.get()), nullptr);
        }
    };
    // The way leads over the root: a1 and a are deactivated from the bottom up, b and b1 activated
    // from the top down, and only then do the old ones exit.
    b1->SetCurrent();
    EXPECT_EQ(Story(), "[ActiveDeactive a1.left a1.deactive a.deactive b.active b1.active a1.exit a.exit b.switched "
                       "b1.switched b1.enter now:[Mood] ]ActiveDeactive ");
    root->SetCurrent();
    EXPECT_EQ(Story(), "[Deactive b1.left b1.deactive b.deactive b1.exit b.exit now:[Kesh.StateRootNode] ]Deactive ");
    EXPECT_EQ(StateNodeUtil::GetCurrent(root.get()), Ref<StateNode>(root.get()));
}

TEST_F(States, TheLastHeldRequestFollows) {
    a->act = [&](const std::string& call, StateNode::Info) {
        if (call != "active") return;
        // Both requests fall into a running transition and are held. The second replaces the
        // first, so b is activated on the way to b1 but never entered itself.
        b->SetCurrent();
        b1->SetCurrent();
    };
    a->SetCurrent();
    EXPECT_EQ(root->currentState(), Ref<StateNode>(b1.get()));
    EXPECT_EQ(Story(),
        "[Active a.active a.switched a.enter now:[Mood] ]Active [ActiveDeactive a.left a.deactive b.active "
        "b1.active a.exit b.switched b1.switched b1.enter now:[Mood] ]ActiveDeactive ");

    a->ClearAllChildNode();
    // A node that was cleared out of its parent is not accepted by another one.
    EXPECT_THROW(b->AddChildNode(a1), FatalError);
    EXPECT_EQ(Errors().size(), 1u);
}
