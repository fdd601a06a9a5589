#pragma once
#include "engine/core/Background.h"
#include "engine/core/PerRun.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

#include <gtest/gtest.h>

// Files that a test writes down.
struct TextFiles : AssetSource {
    std::map<std::string, std::string> files;
    std::optional<std::string> Read(const std::string& path) override {
        auto found = files.find(path);
        return found == files.end() ? std::nullopt : std::optional(found->second);
    }
    bool Has(const std::string& path) override { return files.contains(path); }
};

// An empty world whose frames are stepped by hand, without layout and drawing.
struct SceneTest : testing::Test, Watched {
    std::vector<std::string> errors;
    Shared<TextFiles> files = std::make_shared<TextFiles>();

    void SetUp() override {
        AnyPerRun::RenewAll();
        Report::Listen([this](Severity severity, const std::string& text) {
            if (severity != Severity::plain) errors.push_back(text);
        });
        Resources::SetBuiltIn(files);
        Background::SetThreaded(false);
    }
    void TearDown() override {
        SceneLoad::Reset();
        Step();
        EXPECT_EQ(RoutineRunner::Count(), 0u);
        EXPECT_EQ(errors, std::vector<std::string>{});
        Report::Listen(nullptr);
        Resources::SetBuiltIn(nullptr);
        AnyPerRun::RenewAll();
    }
    static void Step(float seconds = 1 / 60.f) {
        Clock::Advance(seconds);
        Pass();
    }
    static void Pass() { // the rest of a frame whose time has come
        Background::Deliver();
        SceneLoad::Step();
        Scenes::FixedFrame();
        Scenes::Begin();
        Scenes::Frame();
        RoutineRunner::Pass();
        Scenes::LateFrame();
        Scenes::Sweep();
    }
    // What was reported since the last call.
    std::vector<std::string> Errors() { return std::exchange(errors, {}); }
};
