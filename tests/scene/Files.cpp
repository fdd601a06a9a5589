// Scene and template files, messages, copies.
#include "harness/Patience.h"
#include "harness/SceneTest.h"

#include "engine/files/TextFile.h"
#include "engine/scene/MessageCall.h"

#include <gmock/gmock.h>

namespace Shop {
class Price : public Component {
public:
    // The names given here are the keys that a file can fill under "Price". What a file leaves out
    // keeps the value from the declaration, such as "G".
    FIELDS(Component, amount, unit)
    int amount = 0;
    std::string unit = "G";
};
CLASS(Price)

enum class Mood : int { calm, loud };
// Not a component but a plain record inside a list, hence NoBase. Its mark is found by path and
// carried over in copies like a direct field of Window.
struct Row {
    std::string label;
    Ref<SceneObject> mark;
    FIELDS(NoBase, label, mark)
};
class Window : public Component {
public:
    // Covers the kinds of field a file can fill: a reference, a list of them, a list of records,
    // an enum, a number and a reference to the window itself.
    FIELDS(Component, _price, _prices, _rows, _mood, _speed, _self)
    MESSAGES(Component, OnOpening, OnNamed)
    Ref<Price> _price;
    std::vector<Ref<Price>> _prices;
    std::vector<Row> _rows;
    Mood _mood = Mood::calm;
    // Window.template says nothing of it, so 1.5 must still be there after loading.
    float _speed = 1.5f;
    Ref<Window> _self;
    // Not among the FIELDS, so a clone starts with it empty, whatever the first window has heard.
    std::string heard;

private:
    // Private, yet reached by its name through MESSAGES.
    void OnOpening() { heard += "opening "; }
    void OnNamed(const std::string& name) { heard += name; }
};
CLASS(Window)
class Board : public Component {
public:
    FIELDS(Component, note)
    Shared<TextFile> note;
};
CLASS(Board)
class Guest : public Component {
public:
    // Static, because it is read when the guest is already gone. The empty id means that none has
    // been destroyed since it was last reset.
    static inline std::thread::id leftOn;
    ~Guest() override { leftOn = std::this_thread::get_id(); }
};
CLASS(Guest)
} // namespace Shop
using namespace Shop;

namespace {
struct Files : SceneTest {
    void SetUp() override {
        SceneTest::SetUp();
        // The base for both buttons of the window. Price stands on the button and on its Label, so
        // the tests can tell which of the two a use has changed.
        files->files["Button/Large.template"] =
            R"({ "name": "Button", "rect": { "size": [320, 120] }, "Price": { "amount": 5 },
            "children": [ { "name": "Label", "Price": { "unit": "?" } }, { "name": "Frame" } ] })";
        // Paths such as "Hub/Buy" start at the object that holds the component, and "." is that
        // object. In a use of Button/Large, the child "Label" changes the one already there,
        // "Badge" with its own "rect" is added as a new one, and "Price": null takes the component
        // away.
        files->files["Window.template"] = R"({ "name": "Window", // the shop's
            "Window": { "_price": "Hub/Buy", "_prices": ["Hub/Buy", "Hub/Other/Label"], "_mood": "loud", "_self": ".",
                        "_rows": [ { "label": "一", "mark": "Hub/Other" } ] },
            "children": [ { "name": "Hub", "rect": { "anchor": "fill" }, "children": [
                { "name": "Buy", "from": "Button/Large", "rect": { "at": [0, 40] }, "Price": { "amount": 120 },
                  "children": [ { "name": "Label", "Price": { "unit": "石" } }, { "name": "Badge", "rect": {} } ] },
                { "name": "Other", "from": "Button/Large", "active": false, "Price": null } ] } ] })";
    }
    static Shared<Template> Load(std::string_view path) { return Resources::Load<Template>(path); }
};
} // namespace

TEST_F(Files, FillFieldsAndBuildOnTemplates) {
    auto window = Load("Window")->Make<Window>();
    EXPECT_EQ(window->_price->amount, 120);
    // The size comes from Button/Large and the place from its use: a "rect" that gives only "at"
    // leaves the size alone.
    EXPECT_EQ(window->_price->Object()->Size(), (Vector2{320, 120}));
    EXPECT_EQ(window->_price->Object()->At(), (Vector2{0, 40}));
    EXPECT_EQ(window->_price->Object()->Find("Label")->Get<Price>()->unit, "石");
    // Label and Frame from the template, and Badge from the use.
    EXPECT_EQ(window->_price->Object()->ChildCount(), 3u);
    // The other button does not mention its Label, so it keeps the template's "?", although the
    // first one changed its own to "石".
    EXPECT_EQ(window->_prices[1]->unit, "?");
    EXPECT_EQ(window->_rows[0].mark->Name(), "Other");
    EXPECT_FALSE(window->_rows[0].mark->IsActive());
    EXPECT_FALSE(window->_rows[0].mark->Get<Price>());
    EXPECT_EQ(window->_mood, Mood::loud);
    EXPECT_EQ(window->_speed, 1.5f);
    EXPECT_EQ(ClassInfo::Of(*window).fullName, "Shop.Window");
    // A class is found by its full name and by the short one, which is what the files use.
    EXPECT_EQ(ClassInfo::Find("Shop.Window"), ClassInfo::Find("Window"));
    // A template that does not exist gives none here and does not throw.
    EXPECT_FALSE(Load("Nothing"));
}

// References to objects within the copied tree are turned to their copies; those that lead out of
// it stay as they are.
TEST_F(Files, CopiesPointIntoThemselves) {
    auto window = Load("Window")->Make<Window>();
    auto outside = SceneObject::Make("outside");
    // Differs from the 120 in the file, so the 99 in the copy shows that the living object was
    // copied and not its template.
    window->_price->amount = 99; // what it shows now
    // This object also becomes the parent of the copy, but it is not part of what is copied, so
    // the mark must stay on it.
    window->_rows[0].mark = outside;
    window->heard = "code";
    auto copy = window->Object()->Clone(outside)->Get<Window>();
    EXPECT_EQ(copy->_price->amount, 99);
    EXPECT_FALSE(copy->_price == window->_price);
    EXPECT_EQ(copy->_self, copy);
    // Three steps up from the Label: Other, Hub, and then the copied window itself.
    EXPECT_EQ(copy->_prices[1]->Object()->Parent()->Parent()->Parent(), copy->Object());
    EXPECT_EQ(copy->_rows[0].mark, outside);
    EXPECT_EQ(copy->heard, "");
}

TEST_F(Files, MessagesFindMethodsByName) {
    auto window = Load("Window")->Make<Window>();
    window->Object()->SendMessage("OnOpening");
    window->Object()->SendMessage("OnNamed", std::string("翠"));
    // A message that no one knows passes in silence: the list of errors at the end holds only the
    // wrong argument.
    window->Object()->SendMessage("NoSuchThing");
    EXPECT_EQ(window->heard, "opening 翠");
    window->Object()->SendMessage("OnNamed", 1.0f);
    EXPECT_EQ(Errors(), std::vector<std::string>{"a message came with a wrong argument"});
}

TEST_F(Files, OneCanBeDropped) {
    // A weak pointer watches the template without keeping it alive. That lock() works on the next
    // line shows that Resources holds it.
    const std::weak_ptr<Template> kept = Load("Window");
    auto used = kept.lock();
    ASSERT_TRUE(used);
    // Resources gives up its own hold, but the template lives on as long as someone uses it.
    Resources::Free(*used);
    // Loading finds the living one again but does not hold it anew, else it would not be gone once
    // the last user lets go.
    EXPECT_EQ(Load("Window"), used) << "it is still in use";
    used = nullptr;
    EXPECT_TRUE(kept.expired());
}

TEST_F(Files, ObjectsEndOnTheMainThreadWhoeverDropsTheirFile) {
    files->files["Guest.template"] = R"({ "name": "Guest", "Guest": {} })";
    auto guest = Load("Guest");
    guest->Make()->Destroy();
    Resources::Free(*guest);
    // The guest made from the template goes here and writes leftOn, which is why leftOn is reset
    // afterwards: only what the template itself still holds must count.
    Step();
    Guest::leftOn = {};
    Background::SetThreaded(true);
    // The pointer is moved into the task, so the task has the last hold and lets go of it on the
    // other thread.
    Background::Run([last = std::exchange(guest, nullptr)]() mutable { last = nullptr; }, nullptr);
    // The main thread has to deliver while it waits, as the object is handed over to it to be
    // destroyed.
    WaitFor([] { return Guest::leftOn != std::thread::id(); }, Background::Deliver);
    EXPECT_EQ(Guest::leftOn, std::this_thread::get_id());
    Background::Finish();
}

TEST_F(Files, WhatWasReadForASceneStaysUntilItOpens) {
    // Counts how often the note is read, as a second reading would show that it had been dropped
    // in between.
    struct CountedFiles : TextFiles {
        int notes = 0;
        std::optional<std::string> Read(const std::string& path) override {
            notes += path == "Note.txt";
            return TextFiles::Read(path);
        }
    };
    auto counted = std::make_shared<CountedFiles>();
    counted->files = {{"Hall.scene", R"({ "name": "Hall", "Board": { "note": "Note" } })"}, {"Note.txt", "hello"}};
    Resources::SetBuiltIn(counted);
    auto load = SceneLoad::Start("Hall");
    // The scene may be read but not opened, so for now no Board exists that could hold the note.
    load->allowActivation = false;
    for (int i = 0; i < 5; ++i) {
        Step();
        // Each round would drop the note if the waiting load did not keep it.
        Resources::FreeUnused(); // the memory is low
    }
    load->allowActivation = true;
    Step();
    ASSERT_TRUE(load->IsDone());
    EXPECT_EQ(Scenes::Find("Hall")->Get<Board>()->note->text, "hello");
    EXPECT_EQ(counted->notes, 1);
}

TEST_F(Files, MisspeltNamesAreTold) {
    // "Hub" is found in Window, but "Bye" is in neither template. It carries only a Price and no
    // "rect", unlike Badge, so it is told as a misspelling and not added.
    files->files["Shop.template"] = R"({ "from": "Window", "children": [ { "name": "Hub", "children": [
        { "name": "Bye", "Price": { "amount": 1 } } ] } ] })";
    auto window = Load("Shop")->Make<Window>();
    // The error is told, yet the window is still made and can be used below.
    EXPECT_THAT(Errors(), testing::ElementsAre(testing::HasSubstr("Shop.template: the template has no child \"Bye\"")));
    MessageCall{window->Object(), "OnOpening"}.Send();
    // Unlike SendMessage, a MessageCall tells when no component has such a method. The right
    // spelling just before leaves no error.
    MessageCall{window->Object(), "OnOpenning"}.Send();
    EXPECT_THAT(Errors(), testing::ElementsAre("Window has no component with a method \"OnOpenning\""));
}

// Each case spoils one spot of a good template, and the message must begin with the file and
// contain the object's path or the cause.
TEST_F(Files, DamagedOnesNameFileAndObject) {
    struct Case {
        std::string from, to, error;
    };
    Case cases[] = {
        {"_mood", "_mod", "Window: Window: no field \"_mod\""},
        {"Hub/Other/Label", "Hub/Gone", "Window: no object at \"Hub/Gone\""},
        {"\"Hub/Buy\",", "\"Hub\",", "Window: \"Hub\" is of another kind"},
        {"\"loud\"", "\"noisy\"", "Window: Window: _mood: a number is wanted, not a text"},
        {"[0, 40]", "[0]", "Window/Hub/Buy: rect: a list of 2 numbers is wanted"},
        {"\"fill\"", "\"full\"", "Window/Hub: rect: there is no anchor \"full\""},
        {"Button/Large", "Button/Small", "there is no \"Button/Small\" of that kind"},
        {"Button/Large", "Broken", "Broken.template: contains itself"},
        {"\"Price\": null", "\"Prize\": {}", "Window/Hub/Other: Prize: there is no such component or setting"},
        {"\"Hub/Other\" } ]", "\"Hub/Other\" }", "parse error at line 3"},
    };
    for (auto& [from, to, error] : cases) {
        std::string text = files->files["Window.template"];
        // Only the first match is replaced. With "Button/Large" turned into "Broken", the Buy
        // button alone is built on the file it stands in, which gives "contains itself".
        auto at = text.find(from);
        ASSERT_NE(at, text.npos) << from;
        files->files["Broken.template"] = text.replace(at, from.size(), to);
        // Loading and making are tried together, as a case may fail in either.
        try {
            Load("Broken")->Make();
            ADD_FAILURE() << "taken: " << to;
        } catch (const FatalError& problem) {
            // rfind from position 0 finds the word only at the very start, so this asks whether
            // the message begins with "Broken".
            EXPECT_EQ(std::string(problem.what()).rfind("Broken", 0), 0u) << problem.what();
            EXPECT_NE(std::string(problem.what()).find(error), std::string::npos) << problem.what();
        }
        // A new store with the same texts takes the place of the old one, so the next case reads
        // its own Broken.template and not the one from before.
        Resources::SetBuiltIn(nullptr);
        auto fresh = std::make_shared<TextFiles>();
        fresh->files = files->files;
        files = fresh;
        Resources::SetBuiltIn(files);
    }
}
