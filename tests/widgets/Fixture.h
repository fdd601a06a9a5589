#pragma once
#include "engine/draw/Canvas.h"
#include "engine/scene/LayoutFile.h"
#include "harness/SceneTest.h"
#include "harness/TestGame.h"

// A screen on which a test lays out widgets from the game's own templates.
struct WidgetTest : TestGame {
    Ref<SceneObject> screen;
    std::string log; // what the widgets told, in order

    void SetUp() override {
        screen = SceneObject::Make("Screen");
        screen->Add<Canvas>();
    }
    Ref<SceneObject> Put(const std::string& layout) {
        auto files = std::make_shared<TextFiles>();
        files->files["Test.template"] = layout;
        auto part = std::static_pointer_cast<Template>(Resources::LoadFrom(files, "Test", typeid(Template)));
        auto made = part->Make(screen);
        Resources::Close(*files);
        return made;
    }
    template <class T> Ref<T> Put(const std::string& layout) { return Put(layout)->Get<T>(); }

    Action<> Say(std::string what) {
        return {this, [this, what] { log += (log.empty() ? "" : ", ") + what; }};
    }
    std::string Log() { return std::exchange(log, {}); }
};
